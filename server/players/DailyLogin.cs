namespace Tarvello.Server;

/// <summary>Once a day, from midnight UTC. Which day's reward it is, the game knows.</summary>
internal sealed class DailyLogin : IFeature
{
    private const double Day = 86400;

    public static bool IsClaimable(Player player, double now) => Math.Floor(player.User.DailyLoginClaimTs / Day) != Math.Floor(now / Day);

    public void Map(Api api) => api.Get("users/claimDailyLogin", Claim);

    private static Reply Claim(Call call)
    {
        if (!IsClaimable(call.Player, call.Now)) throw Refusal.Conflict("Today's reward is claimed already.");
        call.Player.User.DailyLoginClaimTs = call.Now;
        return new Reply(Carry: Carry.User);
    }
}
