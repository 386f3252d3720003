namespace TarvelLogic;

/// <summary>A recipe of an event. The server keeps all that it takes, and counts how often it was made.</summary>
public sealed class EventCraft(int eventId, EventCraftModel? model) : AbstractCraft<EventCraftModel>(model, false), ICraft
{
    internal const string LacksIngredients = "CRAFT_NOT_ENOUGH_MATERIALS_ALERT";

    private Reward? _required;
    private Reward? _reward;

    public int Id => Data.Id;

    public bool IsLeaderCraft => Data.IsLeaderOnlyCraft;

    public bool IsToGuildInventory => Data.ToGuildInventory;

    /// <summary>One at a time, whatever the player's own book is set to.</summary>
    protected override uint Amount => 1;

    private static Guilds Guilds => GameManager.Backend.Guilds;

    public float CooldownProgress() => 0;

    public int SecondsOfCooldownLeft() => 0;

    public bool HaveCooldown() => false;

    public int GetResetCooldownPrice() => 0;

    public bool ResetCooldown() => false;

    public int GetLimit() => Data?.Limit ?? 0;

    public int GetCraftCount() => GameManager.Backend.NewEvents.EventsProgress.GetById(eventId)?.CraftProgress.GetCraftedAmount(Id) ?? 0;

    public bool IsLimitReached() => GetLimit() != 0 && GetCraftCount() >= GetLimit();

    public int GetEventId() => eventId;

    public Reward GetRequiredItems() => _required ??= Reward.FromRewardModel(new RewardModel { Items = Data.Ingredients });

    public Reward GetReward() => _reward ??= Reward.FromRewardModel(new RewardModel { Items = Data.Rewards });

    public int GetMainRewardItemId() => GetReward().ItemIdsAmount.Keys.FirstOrDefault();

    public bool IsEnoughIngredients() => GetRequiredItems().GetItems().TrueForAll(static item => item?.IsEnough(false) == true);

    /// <summary>Names the first ingredient of which the player has too little.</summary>
    public bool TellWhatIsMissing() => GetRequiredItems().GetItems().Exists(static item => item?.IsEnough(true) == false);

    public bool IsAbleToBeCrafted() => WhyNot() == null;

    /// <summary>What stands in the way, for the player to read; none when it can be made.</summary>
    public string? WhyNot() =>
        IsLimitReached() ? "ALERT_CRAFT_LIMIT_REACHED"
        : (IsLeaderCraft || IsToGuildInventory) && !Guilds.IsInGuild ? "EVENT_CRAFT_NEEDS_GUILD"
        : IsLeaderCraft && !Guilds.IsLeader ? "EVENT_CRAFT_NEEDS_LEADER"
        : IsEnoughIngredients() ? null : LacksIngredients;

    public async void MakeCraft(Action? onFinish)
    {
        // What goes in and comes out, and the new count, are booked together with the answer.
        if (!IsAbleToBeCrafted())
            AlertManager.Show("ALERT_CRAFT_LIMIT_REACHED", GetLimit());
        else if (await new CraftEventItemRequest(Id, eventId).AskAsync() is not { Status: ResponseStatus.Ok })
            AlertManager.Show("ALERT_COULDNT_MAKE_EVENT_CRAFT");
        onFinish?.Invoke();
    }

    protected override Dictionary<int, double> GetSlots() => GetRequiredItems().ItemIdsAmount;
}
