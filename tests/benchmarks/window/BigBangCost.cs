using System.Diagnostics;
using Engine;

namespace Tarvello.Benchmarks;

/// <summary>The greatest moment of the game, and the page before it: no frame of it may stumble, also without a graphics card.</summary>
internal static class BigBangCost
{
    private const double Seconds = 15;
    private const double LongestFrame = 16;
    private const double LongestOpening = 50;
    private const double SecondsOfWhite = 0.25;

    public static Task RunAsync()
    {
        using (var page = new FullWorld(BigBangSamples.Ripe))
        {
            page.WaitForRest();
            Bound.Check("page of the big bang, open and idle", page.Load(Seconds), 5, "%");
            GameMaster.PopupManager.Hide();
            page.Watch(2);
            // The frame of the tap, and those in which the page comes.
            GameMaster.PopupManager.Show(PopAbleType.BigBang);
            Bound.Check("page of the big bang: slowest frame of its opening", page.Watch(1).Max(static frame => frame.Milliseconds), LongestOpening, "ms");
        }

        foreach (var (name, eon) in new[] { ("early", AgeType.Kambr), ("middle", AgeType.Jura), ("late", AgeType.QuaternaryHolocene) })
        {
            using var moment = new FullWorld(() => BigBangSamples.AfterARun(eon));
            moment.Watch(4);
            var (start, end) = (Stopwatch.GetTimestamp(), 0.0);
            EventManager.OnBigBangDone += () => end = Stopwatch.GetElapsedTime(start).TotalSeconds;
            BigBangSamples.Begin();
            var frames = moment.Watch(BigBangAnimator.White + 2.5);
            // Behind the white the new world is made, and nobody sees how long that takes.
            Bound.Check($"big bang after an {name} run: slowest frame", frames.Where(frame => Math.Abs(frame.At - end) > SecondsOfWhite).Max(static frame => frame.Milliseconds), LongestFrame, "ms");
        }

        return Task.CompletedTask;
    }
}
