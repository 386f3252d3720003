using System.Diagnostics;
using Engine;
using SDL;

namespace Tarvello.Benchmarks;

/// <summary>The whole game of a late player in a real window, with its server and its sounds, as he leaves it open beside his work.</summary>
internal sealed class FullWorld : IDisposable
{
    private readonly GameWindow _window;
    private readonly OwnServer _server;

    public FullWorld(Template screen, int width = 720, int height = 1280)
    {
        Runtime.Start();
        _window = new GameWindow(new WindowOptions { Title = "Benchmark", Size = (width, height) });
        TextIcons.Install();
        Scenes.Keep(screen());
        Scenes.Keep(new SceneObject("Sound", new AudioManagerBehaviour()));
        AudioManagerBehaviour.Open();
        AudioManagerBehaviour.SetupCorrectSoundtrack(Soundtrack.Standard, true);
        _server = new OwnServer();
    }

    public string Drawing => _window.Drawing;

    /// <summary>Milliseconds of updating and drawing for a frame in which everything moves.</summary>
    public double MedianFrame(double seconds)
    {
        Play(2, isCalm: false);
        _window.Frames.Clear();
        Play(seconds, isCalm: false);
        return _window.Frames.UpdateTime(0.5) + _window.Frames.DrawTime(0.5);
    }

    /// <summary>Each frame of so many seconds, with its time since the first one.</summary>
    public List<(double At, double Milliseconds)> Watch(double seconds)
    {
        var frames = new List<(double, double)>();
        var start = Stopwatch.GetTimestamp();
        _window.Frames.Clear();
        _window.RunWhile(() =>
        {
            if (_window.Frames.Drawn + _window.Frames.Skipped > 0)
                frames.Add((Stopwatch.GetElapsedTime(start).TotalSeconds, _window.Frames.UpdateTime(0.5) + _window.Frames.DrawTime(0.5)));
            _window.Frames.Clear();
            Screen.ShowEveryPicture(1);
            return Stopwatch.GetElapsedTime(start).TotalSeconds < seconds;
        });
        return frames;
    }

    /// <summary>Percent of one core.</summary>
    public double Load(double seconds)
    {
        // What was touched last has come to rest by then.
        Play(6, isCalm: true);
        using var process = Process.GetCurrentProcess();
        var (busy, start) = (process.TotalProcessorTime, Stopwatch.GetTimestamp());
        Play(seconds, isCalm: true);
        process.Refresh();
        return (process.TotalProcessorTime - busy).TotalSeconds / Stopwatch.GetElapsedTime(start).TotalSeconds * 100;
    }

    /// <summary>The soundtrack is made, and the first rush of the compiler is over.</summary>
    public void WaitForRest() => Play(45, isCalm: true);

    /// <summary>Also on a screen without a window manager, which would have to say so.</summary>
    public unsafe void Minimize()
    {
        _window.Minimize();
        var minimized = new SDL_Event { type = (uint)SDL_EventType.SDL_EVENT_WINDOW_MINIMIZED };
        SDL3.SDL_PushEvent(&minimized);
    }

    public void Dispose()
    {
        Runtime.Shutdown();
        _server.Stop();
        _window.Dispose();
        SoundSystem.Current.Dispose();
    }

    private void Play(double seconds, bool isCalm)
    {
        var start = Stopwatch.GetTimestamp();
        _window.RunWhile(() =>
        {
            if (!isCalm)
                Screen.ShowEveryPicture(1);
            return Stopwatch.GetElapsedTime(start).TotalSeconds < seconds;
        });
    }
}
