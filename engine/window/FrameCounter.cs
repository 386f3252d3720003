namespace Engine;

/// <summary>Counts frames and remembers how long the latest of them took.</summary>
public sealed class FrameCounter
{
    private const int Kept = 600;

    private readonly Queue<double> _updates = new();
    private readonly Queue<double> _draws = new();

    public long Drawn { get; private set; }

    /// <summary>Frames in which nothing visible changed.</summary>
    public long Skipped { get; private set; }

    public void Add(TimeSpan update, TimeSpan draw, bool wasDrawn)
    {
        Remember(_updates, update);
        if (wasDrawn)
        {
            Drawn++;
            Remember(_draws, draw);
        }
        else
        {
            Skipped++;
        }
    }

    /// <summary>Milliseconds of updating that this share of the latest frames stayed below; 0.5 is the median.</summary>
    public double UpdateTime(double share) => At(_updates, share);

    /// <summary>The same for drawing, over the frames that were drawn.</summary>
    public double DrawTime(double share) => At(_draws, share);

    public void Clear()
    {
        _updates.Clear();
        _draws.Clear();
        Drawn = Skipped = 0;
    }

    private static void Remember(Queue<double> times, TimeSpan time)
    {
        times.Enqueue(time.TotalMilliseconds);
        if (times.Count > Kept)
            times.Dequeue();
    }

    private static double At(Queue<double> times, double share)
    {
        if (times.Count == 0)
            return 0;
        var sorted = times.Order().ToArray();
        return sorted[Math.Min(sorted.Length - 1, (int)(sorted.Length * share))];
    }
}
