namespace Engine;

/// <summary>The time of the frame: how long it took, how long the game runs, and the one wall clock that everything asks.</summary>
public static class Time
{
    private static readonly PerGame<Moment> Present = new(static () => new Moment());

    /// <summary>Length of the present fixed step in seconds.</summary>
    public static double FixedDelta { get => Present.Value.FixedDelta; internal set => Present.Value.FixedDelta = value; }

    /// <summary>The wall clock. Tests and the play tool put their own in its place.</summary>
    public static TimeProvider Clock { get; set; } = TimeProvider.System;

    public static DateTimeOffset UtcNow => Clock.GetUtcNow();

    /// <summary>1 is normal speed, 0 stops scaled waits and animations.</summary>
    public static double Scale { get => Present.Value.Scale; set => Present.Value.Scale = value; }

    public static float Delta => Present.Value.Delta;

    public static float UnscaledDelta => Present.Value.UnscaledDelta;

    /// <summary>Scaled seconds since the start.</summary>
    public static double Now => Present.Value.Now;

    public static double UnscaledNow => Present.Value.UnscaledNow;

    public static long Frame => Present.Value.Frame;

    public static int TargetFrameRate { get => Present.Value.TargetFrameRate; set => Present.Value.TargetFrameRate = value; }

    internal static void Advance(double seconds)
    {
        var now = Present.Value;
        now.Frame++;
        now.UnscaledDelta = (float)seconds;
        now.Delta = (float)(seconds * now.Scale);
        now.UnscaledNow += seconds;
        now.Now += seconds * now.Scale;
    }

    private sealed class Moment
    {
        public double FixedDelta = 0.02;
        public double Scale = 1;
        public float Delta;
        public float UnscaledDelta;
        public double Now;
        public double UnscaledNow;
        public long Frame;
        public int TargetFrameRate = 60;
    }
}
