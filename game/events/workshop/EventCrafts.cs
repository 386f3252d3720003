namespace TarvelLogic;

/// <summary>What a workshop makes, and for whom.</summary>
public sealed class EventCrafts(int eventId, EventCraftsConfig? model) : DataObject<EventCraftsConfig>(model)
{
    /// <summary>For the player himself.</summary>
    public List<EventCraft> Crafts => field ??= Make(static one => one is { IsLeaderOnlyCraft: false, ToGuildInventory: false });

    /// <summary>What any member makes for the guild.</summary>
    public List<EventCraft> GuildCrafts => field ??= Make(static one => one is { IsLeaderOnlyCraft: false, ToGuildInventory: true });

    /// <summary>What only the guild's leader makes, for whomever it is.</summary>
    public List<EventCraft> GuildLeaderCrafts => field ??= Make(static one => one.IsLeaderOnlyCraft);

    public List<EventCraft> GuildAndNormalCrafts => field ??= [.. GuildCrafts, .. Crafts];

    public ServerItem? Token => Event.GetToken(eventId, Data?.TokenId);

    private List<EventCraft> Make(Func<EventCraftModel, bool> belongs) => [.. (Data?.Crafts ?? []).Where(belongs).Select(one => new EventCraft(eventId, one))];
}
