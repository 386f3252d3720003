namespace Tarvello.Server;

/// <summary>A clock that starts at another moment and goes on from there: tomorrow's rewards, today.</summary>
internal sealed class ShiftedClock(DateTimeOffset start) : TimeProvider
{
    private readonly TimeSpan _ahead = start - DateTimeOffset.UtcNow;

    public override DateTimeOffset GetUtcNow() => DateTimeOffset.UtcNow + _ahead;
}
