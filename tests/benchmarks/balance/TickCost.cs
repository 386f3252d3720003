/*
 * Advances a rich game's clock in fixed steps and measures the time and the allocated bytes of
 * each update. Sorting the times afterwards gives the median, which goes to the bound check, and
 * the 99 % mark.
 */
using System.Diagnostics;

namespace Tarvello.Benchmarks;

/// <summary>What one tick of the whole model costs a player who owns everything. The save every 30 seconds is told apart.</summary>
internal static class TickCost
{
    private const double Tick = 0.101;
    private const int Ticks = 50_000;
    /// <summary>
    /// 30 seconds / 0.101 is about 297, so 50,000 ticks make 168 saves due.
    /// </summary>
    private const int TicksBetweenSaves = 297;

    public static Task RunAsync()
    {
        using var game = ContentGame.CreateRich();
        var times = new List<double>(Ticks);
        var allocated = 0L;
        var savingTicks = 0;
        var income = game.Pocket.Jules.Amount;
        // The 5000 negative rounds warm up the code and are left out of times and allocations.
        for (var i = -5000; i < Ticks; i++)
        {
            game.Clock.Advance(Tick);
            var bytes = GC.GetAllocatedBytesForCurrentThread();
            var start = Stopwatch.GetTimestamp();
            GameManager.Update();
            var time = Stopwatch.GetElapsedTime(start).TotalMicroseconds;
            bytes = GC.GetAllocatedBytesForCurrentThread() - bytes;
            if (i < 0)
                continue;
            times.Add(time);
            allocated += bytes;
            // Any allocation marks a tick as a saving one, so this count can be held against the
            // saves due.
            if (bytes > 0)
                savingTicks++;
        }

        times.Sort();
        Console.WriteLine($"{Ticks} ticks earned {game.Pocket.Jules.Amount - income:0.0e0} Jules");
        Console.WriteLine($"99 % of the ticks take less than {times[Ticks * 99 / 100]:0.0} µs");
        Bound.Check("one tick of the whole game", times[Ticks / 2], 10, "µs");
        Console.WriteLine($"{savingTicks} ticks allocated, {Ticks / TicksBetweenSaves} saves were due; {allocated / Math.Max(1, savingTicks)} bytes each");
        return Task.CompletedTask;
    }
}
