/*
 * Lets a player claim the daily login once per day: visits keep ClockBehindSince up to date,
 * IsClaimable weighs it with the time of the last claim, and a claim writes both.
 */
using Tarvello.Contract;

namespace Tarvello.Server;

/// <summary>Once a day, from midnight UTC. Which day's present it is, the game knows.</summary>
internal sealed class DailyLogin : IFeature
{
    public static bool IsClaimable(Player player, double now) =>
        OnceADay.IsOpen(player.User.DailyLoginClaimTs, player.ClockBehindSince, OnceADay.BeginOf(now));

    public void Map(Api api)
    {
        api.OnVisit(call => call.Player.ClockBehindSince =
            OnceADay.BehindSince(call.Player.User.DailyLoginClaimTs, call.Player.ClockBehindSince, OnceADay.BeginOf(call.Now)));
        api.Get("users/claimDailyLogin", Claim);
    }

    private static Reply Claim(Call call)
    {
        if (!IsClaimable(call.Player, call.Now))
            throw Refusal.Conflict("Today's present is claimed already.").With(Carry.User);
        (call.Player.User.DailyLoginClaimTs, call.Player.ClockBehindSince) = (call.Now, 0);
        // IsClaimable reads both values, so they change together. The reply carries the user but
        // no reward.
        return new Reply(Carry: Carry.User);
    }
}
