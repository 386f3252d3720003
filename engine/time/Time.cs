namespace Engine;

/// <summary>The time of the frame: how long it took, how long the game runs, and the one wall clock that everything asks.</summary>
public static class Time
{
    /// <summary>Length of the present fixed step in seconds.</summary>
    public static double FixedDelta { get; internal set; } = 0.02;

    /// <summary>The wall clock. Tests and the play tool put their own in its place.</summary>
    public static TimeProvider Clock { get; set; } = TimeProvider.System;

    public static DateTimeOffset UtcNow => Clock.GetUtcNow();

    /// <summary>1 is normal speed, 0 stops scaled waits and animations.</summary>
    public static double Scale { get; set; } = 1;

    public static float Delta { get; private set; }

    public static float UnscaledDelta { get; private set; }

    /// <summary>Scaled seconds since the start.</summary>
    public static double Now { get; private set; }

    public static double UnscaledNow { get; private set; }

    public static long Frame { get; private set; }

    public static int TargetFrameRate { get; set; } = 60;

    internal static void Advance(double seconds)
    {
        Frame++;
        UnscaledDelta = (float)seconds;
        Delta = (float)(seconds * Scale);
        UnscaledNow += seconds;
        Now += seconds * Scale;
    }

    internal static void Reset()
    {
        Scale = 1;
        Now = UnscaledNow = 0;
        Delta = UnscaledDelta = 0;
        Frame = 0;
        TargetFrameRate = 60;
    }
}
