/*
 * Wraps one log entry of a guild's workshop for showing and sorting. Most values are read straight
 * from the model, while the item and the maker's profile are made or fetched when first asked for
 * and then kept.
 */
namespace TarvelloLogic;

/// <summary>A member of the guild has made something.</summary>
public sealed class CraftEventLogLine(int eventId, GuildCraftEventLogLineModel? model) : DataObject<GuildCraftEventLogLineModel>(model), IEventLogLine, IComparable<CraftEventLogLine>
{
    private SafeUser? _user;

    public int EventId => eventId;

    public string UserId => Data.Id;

    public string NickName => ShownName.Of(Data.N);

    public int ItemId => Data.I;

    public double Amount => Data.A;

    public double Timestamp => Data.Ts;

    public Item? Item => field ??= Item.Create(Amount, ItemId);

    /// <summary>
    /// The profile is asked for only while none is kept. When no profile comes back, the action
    /// gets null and the next call asks again.
    /// </summary>
    public async void GetUser(Action<SafeUser?>? action)
    {
        if (_user == null && await new GetProfileRequest(UserId).AskAsync<SafeUserModel>() is { } profile)
            _user = new SafeUser(profile);
        action?.Invoke(_user);
    }

    /// <summary>A name is only text, whatever it holds.</summary>
    public string Describe() => GameManager.Language.Get("EVENT_CRAFT_LOG_FORMAT", NickName.Replace('<', '‹'), Item?.GetName() ?? "", StringFormat.FormatCurrency(Amount));

    /// <summary>The latest first.</summary>
    public int CompareTo(CraftEventLogLine? other)
    {
        // A line stands before null.
        if (other == null)
            return -1;
        // The operands are swapped to turn the order round: a line of 200 comes before one of 100.
        // Equal times fall back to the user ids, also in descending order.
        var order = other.Timestamp.CompareTo(Timestamp);
        return order != 0 ? order : string.Compare(other.UserId, UserId, StringComparison.InvariantCulture);
    }
}
