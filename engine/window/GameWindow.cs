using System.Diagnostics;
using System.Runtime.InteropServices;
using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Engine;

public enum WindowDrawing
{
    /// <summary>The graphics card where there is one, else the processor.</summary>
    Automatic,
    OpenGl,
    Software,
}

public sealed record WindowOptions
{
    public required string Title { get; init; }

    public SKImage? Icon { get; init; }

    public WindowDrawing Drawing { get; init; }
}

/// <summary>
/// The game's window and its loop. Minimising pauses the game, closing ends it. Frames come at the wanted rate, asleep in
/// between, and a frame in which nothing visible changed is neither drawn nor shown.
/// </summary>
public sealed unsafe class GameWindow : IDisposable
{
    private const int SmallestWidth = 288;
    private const int SmallestHeight = 512;
    // After a gap, as when the computer slept, the game goes on as if little time had passed.
    private const double LongestFrame = 0.25;

    private readonly SDL_Window* _window;
    private readonly WindowTarget _target;
    private readonly WindowInput _input;
    private readonly SceneRenderer _renderer;
    private readonly List<PosixSignalRegistration> _signals = [];
    private readonly CalmPicture _calm = new();
    private bool _isLost = true;
    private long _nextFrame;

    public GameWindow(WindowOptions options)
    {
        if (!SDL_Init(SDL_InitFlags.SDL_INIT_VIDEO))
            throw new InvalidOperationException($"No window can be opened here: {SDL_GetError()}");
        _target = Open(options, out _window);
        _input = new WindowInput(_window);
        _renderer = new SceneRenderer(_target.Context);
        if (options.Icon != null)
            SetIcon(options.Icon);
        TakeSize();
        SDL_ShowWindow(_window);

        // A shell or a shutdown that ends the process must not cost the player the last minutes.
        foreach (var signal in new[] { PosixSignal.SIGINT, PosixSignal.SIGTERM, PosixSignal.SIGHUP })
        {
            _signals.Add(PosixSignalRegistration.Create(signal, static context =>
            {
                context.Cancel = true;
                Runtime.Quit();
            }));
        }
    }

    /// <summary>Says who draws, for the log.</summary>
    public string Drawing => _target.Description;

    public FrameCounter Frames { get; } = new();

    public bool IsFullScreen
    {
        get => (SDL_GetWindowFlags(_window) & SDL_WindowFlags.SDL_WINDOW_FULLSCREEN) != 0;
        set => SDL_SetWindowFullscreen(_window, value);
    }

    /// <summary>Plays until somebody ends the game. Its last calls are left to whoever started it.</summary>
    public void Run() => RunWhile(static () => true);

    /// <summary>Plays as long as a condition holds and nobody ends the game.</summary>
    public void RunWhile(Func<bool> condition)
    {
        var last = Stopwatch.GetTimestamp();
        _nextFrame = last;
        while (!Runtime.IsQuitting && condition())
        {
            if (!HandleEvents())
            {
                // Minimised: nothing to do until the player comes back.
                SDL_WaitEventTimeout(null, 500);
                last = _nextFrame = Stopwatch.GetTimestamp();
                continue;
            }

            var now = Stopwatch.GetTimestamp();
            Step(Math.Min(Stopwatch.GetElapsedTime(last, now).TotalSeconds, LongestFrame));
            last = now;
            WaitForNextFrame();
        }
    }

    /// <summary>One frame of the game, with its picture when there is something new to see.</summary>
    public void Step(double seconds)
    {
        var start = Stopwatch.GetTimestamp();
        Runtime.BeginFrame(seconds);
        _input.ServeTextField();
        var updated = Stopwatch.GetTimestamp();
        var draws = _isLost || (_renderer.HasWork && _calm.IsDue(Time.UnscaledNow));
        if (draws)
            Draw();
        Frames.Add(Stopwatch.GetElapsedTime(start, updated), Stopwatch.GetElapsedTime(updated), draws);
        Runtime.EndFrame();
    }

    /// <summary>Saves what is really in the window.</summary>
    public void SaveScreenshot(string path)
    {
        if (_isLost)
            Draw();
        using var picture = _target.Capture();
        picture.SavePng(path);
    }

    public void Minimize() => SDL_MinimizeWindow(_window);

    public void Dispose()
    {
        foreach (var signal in _signals)
            signal.Dispose();
        _input.Dispose();
        _renderer.Dispose();
        _target.Dispose();
        SDL_DestroyWindow(_window);
        SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_VIDEO);
    }

    private static WindowTarget Open(WindowOptions options, out SDL_Window* window)
    {
        var (width, height) = FittingSize();
        if (options.Drawing != WindowDrawing.Software)
        {
            OpenGlTarget.SetAttributes();
            window = Create(SDL_WindowFlags.SDL_WINDOW_OPENGL);
            var target = window == null ? null : OpenGlTarget.TryCreate(window);
            if (target != null && (options.Drawing == WindowDrawing.OpenGl || !target.IsEmulated))
                return target;
            target?.Dispose();
            if (window != null)
                SDL_DestroyWindow(window);
        }

        // Without this the window's memory would go through the emulated card after all.
        SDL_SetHint(SDL_HINT_FRAMEBUFFER_ACCELERATION, "0");
        window = Create(0);
        return window != null ? new SoftwareTarget(window) : throw new InvalidOperationException($"No window can be opened here: {SDL_GetError()}");

        SDL_Window* Create(SDL_WindowFlags flags)
        {
            var created = SDL_CreateWindow(options.Title, width, height,
                flags | SDL_WindowFlags.SDL_WINDOW_RESIZABLE | SDL_WindowFlags.SDL_WINDOW_HIGH_PIXEL_DENSITY | SDL_WindowFlags.SDL_WINDOW_HIDDEN);
            if (created != null)
                SDL_SetWindowMinimumSize(created, Math.Min(SmallestWidth, width), Math.Min(SmallestHeight, height));
            return created;
        }
    }

    /// <summary>The design size, enlarged as the player has set up the display, or as much of it as there is room for beside a title bar.</summary>
    private static (int Width, int Height) FittingSize()
    {
        const int titleBar = 40;
        var display = SDL_GetPrimaryDisplay();
        var wanted = Math.Max(1, SDL_GetDisplayContentScale(display));
        SDL_Rect room;
        if (SDL_GetDisplayUsableBounds(display, &room))
            wanted = Math.Min(wanted, Math.Min(room.w / Screen.DesignSize.X, (room.h - (titleBar * wanted)) / Screen.DesignSize.Y));
        wanted = Math.Max(0.2f, wanted);
        return ((int)(Screen.DesignSize.X * wanted), (int)(Screen.DesignSize.Y * wanted));
    }

    private void SetIcon(SKImage icon)
    {
        using var bitmap = new SKBitmap(new SKImageInfo(icon.Width, icon.Height, SKColorType.Rgba8888, SKAlphaType.Unpremul));
        if (!icon.ReadPixels(bitmap.Info, bitmap.GetPixels()))
            return;
        var surface = SDL_CreateSurfaceFrom(icon.Width, icon.Height, SDL_PixelFormat.SDL_PIXELFORMAT_ABGR8888, bitmap.GetPixels(), bitmap.RowBytes);
        SDL_SetWindowIcon(_window, surface);
        SDL_DestroySurface(surface);
    }

    /// <summary>False while the window is minimised.</summary>
    private bool HandleEvents()
    {
        SDL_Event one;
        while (SDL_PollEvent(&one))
        {
            if (_input.Handle(one))
            {
                _calm.Wake(Time.UnscaledNow);
                continue;
            }

            switch (one.Type)
            {
                case SDL_EventType.SDL_EVENT_QUIT or SDL_EventType.SDL_EVENT_WINDOW_CLOSE_REQUESTED:
                    Runtime.Quit();
                    break;
                case SDL_EventType.SDL_EVENT_WINDOW_MINIMIZED:
                    Runtime.SetPaused(true);
                    break;
                case SDL_EventType.SDL_EVENT_WINDOW_RESTORED or SDL_EventType.SDL_EVENT_WINDOW_MAXIMIZED:
                    Runtime.SetPaused(false);
                    _isLost = true;
                    break;
                case SDL_EventType.SDL_EVENT_WINDOW_PIXEL_SIZE_CHANGED:
                    TakeSize();
                    break;
                case SDL_EventType.SDL_EVENT_WINDOW_EXPOSED:
                    _isLost = true;
                    break;
            }
        }

        return !Runtime.IsPaused;
    }

    private void TakeSize()
    {
        int width, height;
        if (SDL_GetWindowSizeInPixels(_window, &width, &height))
            Screen.SetPixels(width, height);
        _isLost = true;
    }

    private void Draw()
    {
        if (_target.Begin(Screen.PixelWidth, Screen.PixelHeight) is not { } canvas)
        {
            _isLost = true;
            return;
        }

        var places = _renderer.Render(canvas, everything: _isLost);
        _isLost = false;
        _calm.Drawn(Time.UnscaledNow, places);
        if (places.Count > 0)
            _target.Present(places);
    }

    private void WaitForNextFrame()
    {
        var length = Stopwatch.Frequency / Math.Clamp(Time.TargetFrameRate, 1, 240);
        var now = Stopwatch.GetTimestamp();
        // A late frame does not make the following ones hurry.
        _nextFrame = Math.Max(_nextFrame + length, now);
        if (_nextFrame > now)
            SDL_DelayNS((ulong)((_nextFrame - now) * (1_000_000_000.0 / Stopwatch.Frequency)));
    }
}
