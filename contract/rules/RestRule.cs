namespace Tarvello.Contract;

/// <summary>What was taken rests for a while. Game and server reckon the time alike.</summary>
public static class RestRule
{
    /// <summary>So far two clocks may be apart, or one may be set right.</summary>
    private const double Slack = 60;

    /// <summary>Seconds until it can be had again. A moment that lies ahead was noted by a wrong clock, and nobody waits for it.</summary>
    public static double SecondsLeft(double takenAt, double rest, double now) => takenAt > now + Slack ? 0 : Math.Max(0, takenAt + rest - now);

    /// <summary>When something began that lasts for a while. Noted by a clock that ran ahead, it begins now, and lasts no longer than it should.</summary>
    public static double BegunAt(double noted, double now) => noted > now + Slack ? now : noted;
}
