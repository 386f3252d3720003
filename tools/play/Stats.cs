using System.Diagnostics;
using Engine;
using SkiaSharp;

namespace Tarvello.Play;

/// <summary>Draws as the window would, as fast as it can, and measures.</summary>
internal static class Stats
{
    public static string Measure(Game game, double seconds)
    {
        using var surface = SKSurface.Create(new SKImageInfo(Screen.PixelWidth, Screen.PixelHeight));
        using var renderer = new SceneRenderer();
        renderer.Render(surface.Canvas, everything: true);
        var updates = new List<double>();
        var draws = new List<double>();
        var skipped = 0;
        var allocated = GC.GetAllocatedBytesForCurrentThread();
        for (var passed = 0.0; passed < seconds; passed += Game.FrameSeconds)
        {
            var start = Stopwatch.GetTimestamp();
            game.Begin();
            updates.Add(Stopwatch.GetElapsedTime(start).TotalMilliseconds);
            if (Screen.IsDirty)
            {
                start = Stopwatch.GetTimestamp();
                renderer.Render(surface.Canvas);
                draws.Add(Stopwatch.GetElapsedTime(start).TotalMilliseconds);
                Screen.MarkDrawn();
            }
            else
            {
                skipped++;
            }

            Runtime.EndFrame();
        }

        allocated = GC.GetAllocatedBytesForCurrentThread() - allocated;
        using var process = Process.GetCurrentProcess();
        return $"""
            frames   {draws.Count} drawn, {skipped} skipped
            update   {Summary(updates)}
            draw     {Summary(draws)}
            memory   {process.WorkingSet64 >> 20} MB working set, {GC.GetTotalMemory(false) >> 20} MB managed, {allocated / 1024.0 / Math.Max(1, updates.Count):0.0} KB allocated a frame
            """;
    }

    private static string Summary(List<double> times)
    {
        if (times.Count == 0)
            return "none";
        times.Sort();
        return $"{times[times.Count / 2]:0.00} ms median, {times[times.Count * 95 / 100]:0.00} ms 95th percentile";
    }
}
