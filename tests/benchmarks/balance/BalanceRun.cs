using System.Diagnostics;

namespace Tarvello.Benchmarks;

internal static class BalanceRun
{
    public static Task RunAsync(string[] args)
    {
        var watch = Stopwatch.StartNew();
        var all = new List<Diary>();
        foreach (var (growth, days) in new[] { (2.5, 0.1), (5, 0.1), (2.5, 0.3), (5, 0.3), (5, 1) })
        {
            using var game = new SixtyDays(Habit.Get(args[0]), Enum.Parse<Without>(args[1]), new Patience(growth, days));
            var diary = game.Play(double.Parse(args[2]));
            all.Add(diary);
            Console.WriteLine($"{growth} {days}: " + string.Join("  ", diary.Eons.Skip(5).Select(static eon => $"{eon.Key}:{eon.Value:0.0}")) + $" visits {diary.FullVisits}/{diary.Visits} waits {diary.LongestWaitInTenMinutes} {diary.LongestWaitInTwoHours}");
            Console.WriteLine("     " + string.Join("  ", diary.BigBangs.Select(static b => $"d{b.Day:0.0} e{b.Eon} l{b.Level}+{b.ExtraLevel} x{b.Multiplier}")));
        }
        Console.WriteLine("MEDIAN " + string.Join(" ", Enumerable.Range(7, 9).Select(e => $"{e}:" + all.Select(d => d.Eons.GetValueOrDefault(e, 999)).Order().ElementAt(2).ToString("0"))));
        Console.WriteLine($"{watch.Elapsed.TotalSeconds:0} s");
        return Task.CompletedTask;
    }
}
