/*
 * Measures the game's memory after an hour of play in a run of its own. RunAsync asks for the
 * measurement "hour", which leads to RunOnce in the measured program; there Play works as a
 * routine beside the game and feeds it taps and keys. The two sides meet only in the printed text.
 */
using System.Collections;
using System.Diagnostics;
using System.Globalization;
using System.Numerics;
using Engine;

namespace Tarvello.Benchmarks;

/// <summary>Somebody plays for an hour in real time: he taps, opens one panel after another and watches in between. How much memory does the game hold then?</summary>
internal static class LongPlay
{
    private const double Minutes = 60;

    public static Task RunAsync()
    {
        using var saved = new SavedGame();
        var printed = saved.Measure("hour");
        // Only the last line is parsed, so the number of megabytes must be the last thing printed.
        Bound.Check($"memory after {Minutes} minutes of play", double.Parse(printed.Split('\n')[^1], CultureInfo.InvariantCulture), 250, "MB");
        return Task.CompletedTask;
    }

    public static void RunOnce(string folder) => Program.Play(["--data", folder], static _ => RoutineInvoker.Run(Play()));

    private static IEnumerator Play()
    {
        var start = Stopwatch.GetTimestamp();
        using var process = Process.GetCurrentProcess();
        // One visit waits about 25 seconds: 3 for taps, 20 on the page, 2 after closing. The hour
        // is checked only between visits, so the last may run over.
        for (var visits = 0; Stopwatch.GetElapsedTime(start).TotalMinutes < Minutes; visits++)
        {
            for (var tap = 0; tap < 10; tap++)
            {
                Press(Screen.Size / 2);
                yield return Wait.Seconds(0.3f);
            }

            // Along the menu, from left to right.
            Press(new Vector2(Screen.Size.X * (0.1f + (0.2f * (visits % 5))), 40));
            yield return Wait.Seconds(20);
            Input.ReportKey(Key.Escape, true);
            yield return null;
            Input.ReportKey(Key.Escape, false);
            yield return Wait.Seconds(2);
            // Process keeps its old figures until it is refreshed.
            process.Refresh();
            if (visits % 10 == 0)
                Console.Error.WriteLine($"{Stopwatch.GetElapsedTime(start).TotalMinutes:0} min: {process.WorkingSet64 >> 20} MB");
        }

        Console.WriteLine(process.WorkingSet64 >> 20);
        Runtime.Quit();
    }

    private static void Press(Vector2 place)
    {
        Input.ReportPointer(place);
        Input.ReportButton(true);
        Input.ReportButton(false);
    }
}
