/*
 * Wraps one log entry and gives it an order, so that a plain Sort puts the newest line at the
 * head.
 */
namespace TarvelLogic;

/// <summary>Somebody has thrown something in. The latest come first.</summary>
public sealed class GuildPartyLogLine(GuildPartyLogLineModel? model) : DataObject<GuildPartyLogLineModel>(model), IComparable<GuildPartyLogLine>
{
    public string UserId => Data.Id;

    public int ItemId => Data.I;

    public double Amount => Data.A;

    public double Timestamp => Data.Ts;

    public bool IsBoosted => Data.B;

    public int CompareTo(GuildPartyLogLine? other)
    {
        if (other == null)
            return -1;
        // The operands are swapped to sort downwards: 160 stands before 100. Equal times are
        // settled by user id, also downwards.
        var order = other.Timestamp.CompareTo(Timestamp);
        return order != 0 ? order : string.Compare(other.UserId, UserId, StringComparison.InvariantCulture);
    }
}
