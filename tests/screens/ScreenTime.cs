namespace Tarvello.Tests;

/// <summary>Time for samples: always the same noon, however late it is, and no second more than the test lets pass.</summary>
internal static class ScreenTime
{
    /// <summary>Nobody watches the way there.</summary>
    private const double FrameSeconds = 0.1;

    private static readonly DateTimeOffset Noon = new(2027, 3, 1, 12, 0, 0, TimeSpan.Zero);
    private static readonly ManualClock Clock = new(Noon);

    public static void Begin()
    {
        Clock.Set(Noon);
        Time.Clock = Clock;
        Runtime.Start();
    }

    public static void Steps(double seconds)
    {
        for (var passed = 0.0; passed < seconds; passed += FrameSeconds)
        {
            Clock.Advance(FrameSeconds);
            Runtime.Step(FrameSeconds);
        }
    }
}
