using System.Diagnostics;

namespace Tarvello.Benchmarks;

/// <summary>
/// Plays the first ten hours of a new game on the real model and tells when something new came and how fast the world grew: for a
/// player who reckons well, and for one who does not reckon at all.
/// </summary>
internal static class BalanceRun
{
    private const double Hours = 10;

    /// <summary>A little more than the model's shortest tick.</summary>
    private const double Tick = 0.101;

    public static Task RunAsync()
    {
        var watch = Stopwatch.StartNew();
        Play("greedy", new GreedyPlayer().Play);
        Play("spendthrift", new SpendthriftPlayer().Play);
        Console.WriteLine($"\nplayed twice {Hours} hours in {watch.Elapsed.TotalSeconds:0.0} s");
        return Task.CompletedTask;
    }

    private static void Play(string name, Action<double, double> play)
    {
        using var game = ContentGame.CreateNew();
        var news = new News();
        var nextLine = 60.0;
        Console.WriteLine($"\nThe {name} player");
        Console.WriteLine("  time     income  eon     level after a big bang  [objects of each family]  what was new");
        for (var second = 0.0; second < Hours * 3600; second += Tick)
        {
            game.Clock.Advance(Tick);
            GameManager.Update();
            play(second, Tick);
            news.Look(second);
            if (second < nextLine)
                continue;
            Console.WriteLine(news.Describe(nextLine));
            nextLine += nextLine switch { < 600 => 60, < 3600 => 300, _ => 1800 };
        }

        Console.WriteLine(news.Summary());
    }
}
