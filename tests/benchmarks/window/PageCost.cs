using Engine;
using Tarvello.Play;

namespace Tarvello.Benchmarks;

/// <summary>
/// What every screen takes to open for the first time, and what it costs while it is left open and nobody touches it. Time goes as
/// fast as the frames can be drawn, and only the main thread's own work counts, so that a busy machine changes little.
/// </summary>
internal static class PageCost
{
    public const double LongestOpening = 50;
    private const double MostAtRest = 5;
    private const double SecondsOfOpening = 0.5;
    private const double SecondsUntilRest = 20;
    private const double SecondsAtRest = 10;

    /// <summary>Somebody plays in them, or the server is about to answer; and all worlds at once are a picture for their painters.</summary>
    private static readonly string[] NeverLeftOpen = ["flyer", "runner", "soul enhancing", "worlds"];

    private static readonly ManualClock Clock = new(DateTimeOffset.UtcNow);

    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(2);

    /// <param name="words">Only screens with one of them in their name. None measures all.</param>
    public static Task RunAsync(string[] words)
    {
        Time.Clock = Clock;
        NativeMemory.GiveBackWhatIsFree();
        using var window = new GameWindow(new WindowOptions { Title = "Benchmark", Size = (720, 1280) });
        var unseen = Screens.Popups.Select(static popup => popup.Type).ToHashSet();
        // Every game has shown this before somebody opens a page. What the earliest pages need besides is measured after a real start.
        foreach (var name in (ReadOnlySpan<string>)["loading", "settings"])
        {
            Runtime.Start();
            Samples.All.First(sample => sample.Name == name).Show();
            Play(window, 2, settles: true);
            Runtime.Shutdown();
        }

        foreach (var sample in Samples.All.Where(sample => words.Length == 0 || words.Any(sample.Name.Contains)))
            Measure(sample, window, unseen);
        if (words.Length > 0)
            return Task.CompletedTask;
        FirstPages.Run();
        Bound.Check("screens without a sample: " + string.Join(", ", unseen), unseen.Count, 0, "");
        return Task.CompletedTask;
    }

    private static void Measure(Sample sample, GameWindow window, HashSet<PopAbleType> unseen)
    {
        Runtime.Start();
        PictureStore.Current.Dispose();
        PictureStore.Current = new PictureStore();
        double? opening = null;
        // Opened before the sample goes on, since what it does next concerns the open screen.
        SampleGame.Opener = open =>
        {
            Play(window, 1, settles: true);
            PictureStore.Current.IsImmediate = false;
            var start = ThreadTime.Milliseconds;
            open();
            opening = ThreadTime.Milliseconds - start;
            // The frame that shows it belongs to its opening.
            opening += Play(window, 0.001, settles: false).Longest;
        };
        sample.Show();
        if (opening is { } time)
            Bound.Check($"{sample.Name}: first opening", Math.Max(time, Play(window, SecondsOfOpening, settles: false).Longest), LongestOpening, "ms");

        // Some go by themselves.
        unseen.RemoveWhere(GameMaster.PopupManager.IsOpened);
        Play(window, SecondsUntilRest, settles: true);
        if (!NeverLeftOpen.Contains(sample.Name))
            Bound.Check($"{sample.Name}: left open", Play(window, SecondsAtRest, settles: false).Total / SecondsAtRest / 10, MostAtRest, "%");
        Runtime.Shutdown();
    }

    /// <param name="settles">Waits for pictures and other work outside the frames, so that none of it is left for later.</param>
    private static (double Total, double Longest) Play(GameWindow window, double seconds, bool settles)
    {
        var (total, longest) = (0.0, 0.0);
        PictureStore.Current.IsImmediate = settles;
        for (var passed = 0.0; passed < seconds;)
        {
            // What takes longer waits for something that never comes to a game without a server.
            settles = settles && OutsideWork.Settle(Patience);
            var length = window.SecondsOfFrame;
            passed += length;
            Clock.Advance(length);
            var start = ThreadTime.Milliseconds;
            window.Step(length);
            var used = ThreadTime.Milliseconds - start;
            total += used;
            longest = Math.Max(longest, used);
        }

        return (total, longest);
    }
}
