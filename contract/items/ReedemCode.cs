namespace TarvelLogic;

public enum RedeemCodeStatus
{
    Wrong = 0,
    Ok = 1,
    Claimed = 2,
}

/// <summary>The answer to a coupon. The game claims the reward itself.</summary>
public sealed class ReedemCode
{
    /// <summary>"ok", "wrong" or "claimed", in small letters.</summary>
    public string Status { get; set; } = "wrong";

    public Dictionary<int, double>? Reward { get; set; }
    public int Id { get; set; }
}
