/*
 * Prints frame times, processor share and memory of the main screen, once for each way of drawing,
 * and compares them with no bound. Each turn starts the runtime and a new window, and measures the
 * same screen twice: with its panel, then with the panel switched off.
 */
using System.Diagnostics;
using Engine;

namespace Tarvello.Benchmarks;

/// <summary>The main screen in a real window: what a frame takes while its panel is open, and what an idle world costs.</summary>
internal static class MainScreen
{
    private const double Seconds = 10;

    public static Task RunAsync()
    {
        foreach (var drawing in new[] { WindowDrawing.OpenGl, WindowDrawing.Software })
        {
            Runtime.Start();
            using var window = new GameWindow(new WindowOptions { Title = "Benchmark", Drawing = drawing });
            FontStore.Current.ServeTexts();
            TextIcons.Install();
            var screen = Scenes.Keep(EconomySamples.World());
            Console.WriteLine(window.Drawing);
            Measure(window, "panel open");
            screen.Find("World Panel")!.SetActive(false);
            Measure(window, "world only");
        }

        return Task.CompletedTask;
    }

    private static void Measure(GameWindow window, string name)
    {
        using var process = Process.GetCurrentProcess();
        // Two seconds run before the counters are cleared, so that the change just made stays out
        // of the figures.
        Play(window, 2);
        window.Frames.Clear();
        process.Refresh();
        var busy = process.TotalProcessorTime;
        Play(window, Seconds);
        process.Refresh();
        // Processor time of all threads: half a second within the ten gives 5 %, and several busy
        // threads can pass 100 %.
        var share = (process.TotalProcessorTime - busy).TotalSeconds / Seconds;
        Console.WriteLine($"  {name}: {window.Frames.Drawn} drawn, {window.Frames.Skipped} skipped; draw {window.Frames.DrawTime(0.5):0.0} ms median, {window.Frames.DrawTime(0.95):0.0} ms 95th; "
            + $"update {window.Frames.UpdateTime(0.5):0.00} ms; {share:P1} of a core; {process.WorkingSet64 >> 20} MB");
    }

    private static void Play(GameWindow window, double seconds)
    {
        var end = Time.UnscaledNow + seconds;
        window.RunWhile(() => Time.UnscaledNow < end);
    }
}
