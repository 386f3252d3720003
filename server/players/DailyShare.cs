using Tarvello.Contract;

namespace Tarvello.Server;

/// <summary>What a player can have once a day, whatever his clock has been through: see <see cref="OnceADay"/>.</summary>
public sealed class DailyShare
{
    /// <summary>When he had the last one.</summary>
    public double Last { get; set; }

    public double BehindSince { get; set; }

    /// <summary>Notices a clock that lies behind the last share. Call it on every visit.</summary>
    public void Look(double now) => BehindSince = OnceADay.BehindSince(Last, BehindSince, OnceADay.BeginOf(now));

    public bool TryTake(double now)
    {
        if (!OnceADay.IsOpen(Last, BehindSince, OnceADay.BeginOf(now)))
            return false;
        (Last, BehindSince) = (now, 0);
        return true;
    }
}
