/*
 * Turns the answer to a coupon into a status and a reward.
 */
namespace TarvelLogic;

/// <summary>Reads the answer to a coupon.</summary>
public static class ReedemCodeExtensions
{
    /// <summary>
    /// The match is exact, so "OK" or null counts as Wrong.
    /// </summary>
    public static RedeemCodeStatus GetStatus(this ReedemCode code) => code.Status switch
    {
        "ok" => RedeemCodeStatus.Ok,
        "claimed" => RedeemCodeStatus.Claimed,
        _ => RedeemCodeStatus.Wrong,
    };

    /// <summary>
    /// An answer without items gives null, not an empty reward.
    /// </summary>
    public static Reward? GetReward(this ReedemCode code) => code.Reward is { } items ? new Reward { ItemIdsAmount = items } : null;
}
