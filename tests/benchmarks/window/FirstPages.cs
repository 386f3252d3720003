using System.Collections;
using System.Globalization;
using System.Numerics;
using Engine;
using Tarvello.Play;

namespace Tarvello.Benchmarks;

/// <summary>
/// The first pages that somebody opens after the start, one after another along the menu: the earliest of them need what no page has needed
/// before. Each measurement is the slowest frame from the tap until the page stands.
/// </summary>
internal static class FirstPages
{
    private const int Buttons = 6;

    public static void Run()
    {
        using var saved = new SavedGame();
        foreach (var (place, time) in saved.Measure("first-pages").Split(' ').Index())
            Bound.Check($"page {place + 1} after the start: first opening", double.Parse(time, CultureInfo.InvariantCulture), PageCost.LongestOpening, "ms");
    }

    public static void RunOnce(string folder) => Program.Play(["--data", folder], static window => RoutineInvoker.Run(Play(window)));

    private static IEnumerator Play(GameWindow window)
    {
        yield return Wait.Seconds(8);
        var slowest = new List<double>();
        for (var button = 0; button < Buttons; button++)
        {
            window.Frames.Clear();
            Input.ReportPointer(new Vector2(Screen.Size.X * (button + 0.5f) / (Buttons + 1), 40));
            Input.ReportButton(true);
            Input.ReportButton(false);
            var longest = 0.0;
            for (var end = Time.UnscaledNow + 1; Time.UnscaledNow < end;)
            {
                var lost = ThreadTime.SlowMemory;
                yield return null;
                longest = Math.Max(longest, window.Frames.UpdateTime(0.5) + window.Frames.DrawTime(0.5) - (ThreadTime.SlowMemory - lost));
                window.Frames.Clear();
            }

            slowest.Add(longest);
            yield return Wait.Seconds(2);
            Input.ReportKey(Key.Escape, true);
            yield return null;
            Input.ReportKey(Key.Escape, false);
            yield return Wait.Seconds(2);
        }

        Console.WriteLine(string.Join(' ', slowest.Select(static time => time.ToString("0.0", CultureInfo.InvariantCulture))));
        Runtime.Quit();
    }
}
