using Engine;

namespace Tarvello.Benchmarks;

/// <summary>
/// What every screen takes to open for the first time, and what it costs while it is left open and nobody touches it. Time goes as
/// fast as the frames can be drawn, and only the main thread's own work counts, so that a busy machine changes little.
/// </summary>
internal static class PageCost
{
    private const double LongestOpening = 50;
    private const double MostAtRest = 5;
    private const double SecondsOfOpening = 0.5;
    private const double SecondsUntilRest = 20;
    private const double SecondsAtRest = 10;

    private static readonly ManualClock Clock = new(DateTimeOffset.UtcNow);

    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(2);

    private static Action? _open;

    /// <param name="words">Only screens with one of them in their name. None measures all.</param>
    public static Task RunAsync(string[] words)
    {
        Time.Clock = Clock;
        SampleGame.Opener = static open => _open = open;
        Runtime.Start();
        using var window = new GameWindow(new WindowOptions { Title = "Benchmark", Size = (720, 1280) });
        var unseen = Screens.Popups.Select(static popup => popup.Type).ToHashSet();
        foreach (var sample in Samples.All.Where(sample => words.Length == 0 || words.Any(sample.Name.Contains)))
            Measure(sample, window, unseen);
        if (words.Length == 0)
            Bound.Check("screens without a sample: " + string.Join(", ", unseen), unseen.Count, 0, "");
        return Task.CompletedTask;
    }

    private static void Measure(Sample sample, GameWindow window, HashSet<PopAbleType> unseen)
    {
        Runtime.Start();
        PictureStore.Current.Dispose();
        PictureStore.Current = new PictureStore();
        _open = null;
        sample.Show();
        if (_open != null)
        {
            Play(window, 1, settles: true);
            PictureStore.Current.IsImmediate = false;
            var start = ThreadTime.Milliseconds;
            _open();
            var opening = ThreadTime.Milliseconds - start;
            // The frame that shows it belongs to its opening.
            opening = Math.Max(opening + Play(window, 0.001, settles: false).Longest, Play(window, SecondsOfOpening, settles: false).Longest);
            Bound.Check($"{sample.Name}: first opening", opening, LongestOpening, "ms");
        }

        // Some go by themselves.
        unseen.RemoveWhere(GameMaster.PopupManager.IsOpened);
        Play(window, SecondsUntilRest, settles: true);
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
