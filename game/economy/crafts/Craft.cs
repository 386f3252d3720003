namespace TarvelLogic;

/// <summary>A recipe of the player's book. All that it remembers is in his record, so it goes on after a big bang.</summary>
public sealed class Craft(CraftModel? model, bool dontWarnAboutMissingData = false) : AbstractCraft<CraftModel>(model, dontWarnAboutMissingData), ICraft
{
    /// <summary>Gems by the number of times that it was crafted today.</summary>
    private static readonly int[] _resetCooldownPrices = [10, 10, 20, 30, 50, 75, 100];

    public int Id => Data.Id;

    public bool IsLeaderCraft => false;

    public bool IsToGuildInventory => false;

    public int SecondsOfCooldown => (int)Data.Cooldown;

    public int SecondsOfCooldownLeft() => (int)Math.Round(CooldownLeft(), MidpointRounding.ToEven);

    public bool HaveCooldown() => SecondsOfCooldownLeft() > 0;

    public float CooldownProgress() => Data.Cooldown > 0 ? Math.Clamp((float)(CooldownLeft() / Data.Cooldown), 0, 1) : 0;

    public bool IsAbleToBeCrafted() => !HaveCooldown() && Array.TrueForAll([.. GetRequiredItems().GetItems()], static item => item?.IsEnough(false) == true);

    public int GetResetCooldownPrice() =>
        GameManager.Player.CraftsToday is { } today ? _resetCooldownPrices[Math.Clamp(today.GetValueOrDefault(Id), 0, _resetCooldownPrices.Length - 1)] : 0;

    public bool ResetCooldown()
    {
        var price = GetResetCooldownPrice();
        if (!GameManager.Pocket.Premium.IsEnough(price))
            return false;
        GameManager.Pocket.Premium.Spend(price);
        GameManager.Player.CraftsCooldowns?.Remove(Id);
        GameManager.SaveSoon();
        return true;
    }

    public Reward GetRequiredItems() => GetRequiredItems(GameManager.Crafts.AmountToCraft);

    public Reward GetReward() => GetReward(GameManager.Crafts.AmountToCraft);

    public int GetMainRewardItemId()
    {
        if (Data.Reward is not { } reward)
            Log.Error($"Reward of the craft with id {Id} is Null");
        else if (reward.ItemIdsAmount.Count == 0)
            Log.Error("Reward items are null or empty");
        else
            return reward.ItemIdsAmount.First().Key;
        return 0;
    }

    public int GetLimit() => int.MaxValue;

    public bool IsLimitReached() => false;

    public int GetCraftCount() => 0;

    public int GetEventId() => 0;

    public void MakeCraft(Action? onFinish)
    {
        var amount = GameManager.Crafts.AmountToCraft;
        if (!IsAbleToBeCrafted() || GameManager.Items.GetItem(GetMainRewardItemId()) is not { } main)
        {
            onFinish?.Invoke();
        }
        else if (main.IsServerItem)
        {
            // What goes in and comes out here is booked together with the answer, see CraftsFeature.
            GameManager.Backend.SoulOfTheGod.CraftEnhanceStone(main.Id, (int)amount, isCrafted =>
            {
                if (isCrafted)
                    Announce(GetReward(amount));
                onFinish?.Invoke();
            });
        }
        else
        {
            Book(amount);
            Announce(GetReward(amount));
            onFinish?.Invoke();
        }
    }

    /// <summary>
    /// Takes what goes in and gives what comes out, in one step of the game, so that a save holds both or neither. Items of the server
    /// are its own to give.
    /// </summary>
    internal void Book(uint amount)
    {
        var player = GameManager.Player;
        player.CraftsToday ??= [];
        player.CraftsToday[Id] = player.CraftsToday.GetValueOrDefault(Id) + 1;
        player.NumberOfCrafts += amount;
        (player.CraftsCooldowns ??= [])[Id] = Timer.Timestamp();
        foreach (var item in GetRequiredItems(amount).GetItems())
        {
            // The server may answer late, when a part of it has gone into something else.
            if (item != null && Math.Min(item.Amount, Math.Floor(item.GetOwnedAmount())) is >= 1 and var owned)
                Item.Create(owned, item.Id)!.Spend();
        }

        GetReward(amount).Claim(true, 1, true);
        GameManager.SaveSoon();
        player.IncrementTaskProgress(TaskType.CraftItem, amount);
        GameMaster.Events.RefreshCraftsPanel.Invoke();
        EventManager.OnCraftDone.Invoke();
    }

    protected override Dictionary<int, double> GetSlots() => Data.Slots ?? [];

    private static void Announce(Reward reward)
    {
        foreach (var item in reward.GetItems())
        {
            if (item != null)
                EventManager.OnItemClaimed.Invoke(item, item.Amount);
        }
    }

    private Reward GetRequiredItems(uint amount)
    {
        var required = Multiply(GetSlots(), amount);
        // A recipe may ask for gems itself: they have to be there for both.
        if (Crafts.GemsPrice(amount) is > 0 and var gems)
            required.SumReward(new Reward { ItemIdsAmount = { [GameManager.Items.GetCurrencyTemplateId(CurrencyType.Premium)] = gems } });
        return required;
    }

    private Reward GetReward(uint amount) => Multiply(Data.Reward?.ItemIdsAmount ?? [], amount);

    private static Reward Multiply(Dictionary<int, double> items, uint amount) =>
        new() { ItemIdsAmount = items.ToDictionary(static item => item.Key, item => Math.Round(item.Value * amount, MidpointRounding.ToEven)) };

    private double CooldownLeft()
    {
        if (GameManager.Player.CraftsCooldowns is not { } cooldowns || !cooldowns.TryGetValue(Id, out var last))
            return 0;
        // After the clock was set back it would rest for as long as that: so it begins anew.
        if (last > Timer.Timestamp())
            last = cooldowns[Id] = Timer.Timestamp();
        return Math.Max(0, last + Data.Cooldown - Timer.Timestamp());
    }
}
