/*
 * Runs the game's frames back to back and times the update and the drawing of each in ThreadTime's
 * milliseconds. Frame fills the two lists, Play repeats it for a stretch of game time, and the
 * medians and percentiles are read from the lists afterwards. Call Clear after the first frame or
 * a lead-in, or their times count too. The surface and the renderer are held until Dispose.
 */
using System.Diagnostics;
using Engine;
using SkiaSharp;

namespace Tarvello.Play;

/// <summary>Draws as the window would, as fast as it can, and measures.</summary>
internal sealed class Stats : IDisposable
{
    private readonly Game _game;
    private readonly SKSurface _surface = SKSurface.Create(new SKImageInfo(Screen.PixelWidth, Screen.PixelHeight));
    private readonly SceneRenderer _renderer = new();
    private readonly List<double> _updates = [];
    private readonly List<double> _draws = [];
    private bool _isNew = true;

    public Stats(Game game) => _game = game;

    /// <summary>Milliseconds of a frame that has something new to show.</summary>
    public double MedianFrame => Share(_updates, 0.5) + Share(_draws, 0.5);

    public static string Measure(Game game, double seconds)
    {
        using var stats = new Stats(game);
        stats.Frame();
        stats.Clear();
        var allocated = GC.GetAllocatedBytesForCurrentThread();
        stats.Play(seconds);
        allocated = GC.GetAllocatedBytesForCurrentThread() - allocated;
        using var process = Process.GetCurrentProcess();
        return $"""
            frames   {stats._draws.Count} drawn, {stats._updates.Count - stats._draws.Count} skipped
            update   {Summary(stats._updates)}
            draw     {Summary(stats._draws)}
            memory   {process.WorkingSet64 >> 20} MB working set, {GC.GetTotalMemory(false) >> 20} MB managed, {PictureStore.Current.MemoryUsed >> 20} MB pictures, {stats._renderer.Cache.Bytes >> 20} MB painted, {allocated / 1024.0 / Math.Max(1, stats._updates.Count):0.0} KB allocated a frame
            """;
    }

    /// <summary>
    /// Seconds are game time, counted in steps of Game.FrameSeconds, however long the frames really
    /// take; zero plays none.
    /// </summary>
    public void Play(double seconds)
    {
        for (var passed = 0.0; passed < seconds; passed += Game.FrameSeconds)
            Frame();
    }

    /// <summary>Answers the milliseconds that it took.</summary>
    public double Frame()
    {
        // Settled before the clock is read, so this is in neither list nor the answer.
        _game.Settle();
        var start = ThreadTime.Milliseconds;
        _game.Begin();
        var updated = ThreadTime.Milliseconds;
        _updates.Add(updated - start);
        // A frame with nothing new adds an update but no draw, which is how Measure counts the
        // skipped ones.
        if (_isNew || Screen.IsDirty)
        {
            _renderer.Render(_surface.Canvas, everything: _isNew);
            _draws.Add(ThreadTime.Milliseconds - updated);
            Screen.MarkDrawn();
            _isNew = false;
        }

        Runtime.EndFrame();
        // Includes EndFrame, which neither list does.
        return ThreadTime.Milliseconds - start;
    }

    /// <summary>
    /// Leaves _isNew alone, so the next frame isn't forced to draw everything again.
    /// </summary>
    public void Clear()
    {
        _updates.Clear();
        _draws.Clear();
    }

    public void Dispose()
    {
        _renderer.Dispose();
        _surface.Dispose();
    }

    private static string Summary(List<double> times) =>
        times.Count == 0 ? "none" : $"{Share(times, 0.5):0.00} ms median, {Share(times, 0.95):0.00} ms 95th percentile, {times.Max():0.0} ms at most";

    /// <summary>
    /// Of 20 times, 0.5 takes index 10 in rising order and 0.95 index 19, the longest. A share of 1
    /// would run past the end.
    /// </summary>
    private static double Share(List<double> times, double share) => times.Count == 0 ? 0 : times.Order().ElementAt((int)(times.Count * share));
}
