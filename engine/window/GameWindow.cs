using System.Diagnostics;
using System.Runtime.CompilerServices;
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

    /// <summary>A picture's id.</summary>
    public string? Icon { get; init; }

    /// <summary>The window opens where it was closed, as the preferences tell.</summary>
    public bool KeepsPlace { get; init; }

    public WindowDrawing Drawing { get; init; }

    /// <summary>None takes the design size, or what the display has room for.</summary>
    public (int Width, int Height)? Size { get; init; }
}

/// <summary>
/// The game's window and its loop. Minimising pauses the game, closing ends it, F11 and Alt+Enter fill the screen. Frames come at the wanted rate, asleep in
/// between, and a frame in which nothing visible changed is neither drawn nor shown.
/// </summary>
public sealed unsafe class GameWindow : IDisposable
{
    private const int IconSize = 128;
    private const int SmallestWidth = 288;
    private const int SmallestHeight = 512;
    // After a gap, as when the computer slept, the game goes on as if little time had passed.
    private const double LongestFrame = 0.25;
    private const double SecondsBetweenHurriedPictures = 1 / 30.0;
    private const ulong HurriedRest = 100_000;

    /// <summary>Not every system tells a window that others lie over it. Who has been at them for so long looks at them.</summary>
    private const double SecondsUntilCovered = 60;

    private readonly SDL_Window* _window;
    private readonly WindowTarget _target;
    private readonly WindowInput _input;
    private WindowGamepads? _gamepads;
    private readonly WindowCursor _cursor = new();
    private readonly WindowPlace? _place;
    private readonly string? _icon;
    private readonly SceneRenderer _renderer;
    private readonly List<PosixSignalRegistration> _signals = [];
    private readonly CalmPicture _calm = new();
    private bool _isLost = true;
    private bool _isShown;
    private bool _isOccluded;
    private double _leftAt;
    private volatile bool _isWanted;
    private double _lastPicture = double.NegativeInfinity;
    private long _nextFrame;
    private long _last;

    /// <summary>The one that events outside a frame belong to.</summary>
    private static GameWindow? _live;

    public GameWindow(WindowOptions options)
    {
        if (!TryWakeUp())
            throw new InvalidOperationException($"No window can be opened here: {SDL_GetError()}");
        _target = Open(options, out _window);
        _input = new WindowInput(_window);
        _renderer = new SceneRenderer(_target.Context);
        _icon = options.Icon;
        if (options.KeepsPlace)
        {
            _place = new WindowPlace(_window);
            _place.Restore();
        }

        TakeSize();

        // A shell or a shutdown that ends the process must not cost the player the last minutes.
        foreach (var signal in new[] { PosixSignal.SIGINT, PosixSignal.SIGTERM, PosixSignal.SIGHUP })
        {
            _signals.Add(PosixSignalRegistration.Create(signal, static context =>
            {
                context.Cancel = true;
                Runtime.Quit();
            }));
        }

        _live = this;
        SDL_AddEventWatch(&OnEvent, 0);
        if (OperatingSystem.IsWindows())
            WindowsSession.Watch(_window);
    }

    /// <summary>Finds the screen, which can be done while files are read. Call it on the thread that will open the window.</summary>
    public static void WakeUp() => TryWakeUp();

    private static bool TryWakeUp()
    {
        // Whoever comes back from other work has clicked on something, and not only on the window.
        SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1"u8);
        // A game that stays open all day must not keep the computer awake and unlocked all day.
        SDL_SetHint(SDL_HINT_VIDEO_ALLOW_SCREENSAVER, "1"u8);
        return SDL_Init(SDL_InitFlags.SDL_INIT_VIDEO);
    }

    /// <summary>Says who draws, for the log.</summary>
    public string Drawing => _target.Description;

    public FrameCounter Frames { get; } = new();

    public bool IsFullScreen
    {
        get => (SDL_GetWindowFlags(_window) & SDL_WindowFlags.SDL_WINDOW_FULLSCREEN) != 0;
        set => SDL_SetWindowFullscreen(_window, value);
    }

    /// <summary>From one frame to the next, as the window keeps them now.</summary>
    public double SecondsOfFrame => 1.0 / Math.Clamp(Time.TargetFrameRate, 1, _calm.IsCalm(Time.UnscaledNow) ? _calm.PicturesASecond : 240);

    /// <summary>Plays until somebody ends the game. Its last calls are left to whoever started it.</summary>
    public void Run() => RunWhile(static () => true);

    /// <summary>Plays as long as a condition holds and nobody ends the game.</summary>
    public void RunWhile(Func<bool> condition)
    {
        _last = _nextFrame = Stopwatch.GetTimestamp();
        while (!Runtime.IsQuitting && condition())
        {
            if (!HandleEvents())
            {
                // Minimised: no frame until the player comes back. What others have to say to him is heard all the same.
                SDL_WaitEventTimeout(null, 500);
                MainThread.Drain();
                _last = _nextFrame = Stopwatch.GetTimestamp();
                continue;
            }

            StepOn();
            WaitForNextFrame();
        }

        _place?.Save();
    }

    private void StepOn()
    {
        var now = Stopwatch.GetTimestamp();
        var passed = Stopwatch.GetElapsedTime(_last, now).TotalSeconds;
        _last = now;
        Step(Math.Min(passed, LongestFrame));
    }

    /// <summary>While a border of the window is pulled, some systems give the game no turn but this.</summary>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static SDLBool OnEvent(nint data, SDL_Event* one)
    {
        const int whilePulled = 1;
        if (one->Type != SDL_EventType.SDL_EVENT_WINDOW_EXPOSED || one->window.data1 != whilePulled || _live is not { } window || Runtime.IsPaused || Runtime.IsQuitting)
            return true;
        window.TakeSize();
        window.StepOn();
        return true;
    }

    /// <summary>One frame of the game, with its picture when there is something new to see.</summary>
    public void Step(double seconds)
    {
        var start = Stopwatch.GetTimestamp();
        Runtime.BeginFrame(seconds);
        _input.ServeTextField();
        _cursor.Follow();
        var updated = Stopwatch.GetTimestamp();
        var draws = _isLost || (_renderer.HasWork && IsPictureDue());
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
        picture.Save(path);
    }

    public void Minimize() => SDL_MinimizeWindow(_window);

    /// <summary>Shows the window in front of all others, from any thread.</summary>
    public void ComeForward() => _isWanted = true;

    public void Dispose()
    {
        SDL_RemoveEventWatch(&OnEvent, 0);
        _live = null;
        foreach (var signal in _signals)
            signal.Dispose();
        _input.Dispose();
        _cursor.Dispose();
        _renderer.Dispose();
        _target.Dispose();
        SDL_DestroyWindow(_window);
        _gamepads?.Dispose();
        SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_VIDEO);
    }

    private static WindowTarget Open(WindowOptions options, out SDL_Window* window)
    {
        if (options.Drawing == WindowDrawing.OpenGl || (options.Drawing == WindowDrawing.Automatic && OpenGlTarget.IsPossible))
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
        LeaveWayland();
        window = Create(0);
        return window != null ? new SoftwareTarget(window) : throw new InvalidOperationException($"No window can be opened here: {SDL_GetError()}");

        SDL_Window* Create(SDL_WindowFlags flags)
        {
            var (width, height) = options.Size ?? FittingSize();
            var created = SDL_CreateWindow(options.Title, width, height,
                flags | SDL_WindowFlags.SDL_WINDOW_RESIZABLE | SDL_WindowFlags.SDL_WINDOW_HIGH_PIXEL_DENSITY | SDL_WindowFlags.SDL_WINDOW_HIDDEN);
            if (created != null)
                SDL_SetWindowMinimumSize(created, Math.Min(SmallestWidth, width), Math.Min(SmallestHeight, height));
            return created;
        }
    }

    /// <summary>
    /// On Wayland the window's memory reaches the screen through OpenGL only, and an emulated one costs more than all else in the idle
    /// game. X11, which nearly all these desktops speak too, takes it as it is. Where displays are enlarged its windows would be blurred.
    /// </summary>
    private static void LeaveWayland()
    {
        // Whoever has named a way has his reasons.
        if (SDL_GetCurrentVideoDriver() != "wayland" || SDL_GetHint(SDL_HINT_VIDEO_DRIVER) != null
            || string.IsNullOrEmpty(Environment.GetEnvironmentVariable("DISPLAY")) || IsAnyDisplayEnlarged())
            return;
        SDL_SetHint(SDL_HINT_VIDEO_DRIVER, "x11,wayland");
        while (SDL_WasInit(SDL_InitFlags.SDL_INIT_VIDEO) != 0)
            SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_VIDEO);
        TryWakeUp();
    }

    private static bool IsAnyDisplayEnlarged()
    {
        using var displays = SDL_GetDisplays();
        for (var i = 0; i < (displays?.Count ?? 0); i++)
        {
            var mode = SDL_GetDesktopDisplayMode(displays![i]);
            if (mode != null && mode->pixel_density != 1)
                return true;
        }

        return false;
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

    private void SetIcon()
    {
        if (PictureStore.Current.Get(_icon!, IconSize) is not { } icon)
            return;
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
        // Looking for them takes a moment, for which nobody waits with the first picture.
        if (_isShown)
            _gamepads ??= new WindowGamepads();
        if (_isWanted)
        {
            _isWanted = false;
            if ((SDL_GetWindowFlags(_window) & SDL_WindowFlags.SDL_WINDOW_MINIMIZED) != 0)
            {
                // On Windows the window library leaves a full one minimised.
                if (OperatingSystem.IsWindows() && IsFullScreen)
                    WindowsSession.Restore(_window);
                else
                    SDL_RestoreWindow(_window);
            }

            SDL_RaiseWindow(_window);
        }

        var isClosed = false;
        SDL_Event one;
        while (SDL_PollEvent(&one))
        {
            if (IsForFullScreen(one))
            {
                IsFullScreen = !IsFullScreen;
                continue;
            }

            if (_input.Handle(one) || _gamepads?.Handle(one) == true)
            {
                _calm.Wake(Time.UnscaledNow);
                continue;
            }

            switch (one.Type)
            {
                case SDL_EventType.SDL_EVENT_QUIT or SDL_EventType.SDL_EVENT_WINDOW_CLOSE_REQUESTED:
                    // The last window is closed by two events, which are one wish.
                    if (isClosed)
                        break;
                    isClosed = true;
                    Runtime.Close();
                    // Who closes it from the taskbar has to see what he is asked.
                    _isWanted = !Runtime.IsQuitting;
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
                case SDL_EventType.SDL_EVENT_WINDOW_MOVED or SDL_EventType.SDL_EVENT_WINDOW_RESIZED:
                    _place?.Note();
                    break;
                case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_GAINED or SDL_EventType.SDL_EVENT_WINDOW_FOCUS_LOST:
                    _calm.HasFocus = one.Type == SDL_EventType.SDL_EVENT_WINDOW_FOCUS_GAINED;
                    _leftAt = Time.UnscaledNow;
                    Screen.FocusChanged.Invoke(_calm.HasFocus);
                    break;
                case SDL_EventType.SDL_EVENT_WINDOW_OCCLUDED:
                    _isOccluded = true;
                    break;
                case SDL_EventType.SDL_EVENT_WINDOW_EXPOSED:
                    _isOccluded = false;
                    _isLost = true;
                    break;
            }
        }

        Screen.SetCovered(_isOccluded || (!_calm.HasFocus && Time.UnscaledNow - _leftAt > SecondsUntilCovered));
        return !Runtime.IsPaused;
    }

    private static bool IsForFullScreen(in SDL_Event one) =>
        one.Type == SDL_EventType.SDL_EVENT_KEY_DOWN && !one.key.repeat
        && (one.key.key == SDL_Keycode.SDLK_F11 || (one.key.key == SDL_Keycode.SDLK_RETURN && (one.key.mod & SDL_Keymod.SDL_KMOD_ALT) != 0));

    /// <summary>While the game hurries its frames, as when it loads, pictures would only hold it up.</summary>
    private bool IsPictureDue() => Runtime.IsHurried ? Time.UnscaledNow - _lastPicture >= SecondsBetweenHurriedPictures : _calm.IsDue(Time.UnscaledNow);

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
        _lastPicture = Time.UnscaledNow;
        _calm.Drawn(_lastPicture, places);
        if (!_isShown)
            Show();
        if (places.Count > 0)
            _target.Present(places);
    }

    /// <summary>The window comes with its first picture: until then it would be black.</summary>
    private void Show()
    {
        _isShown = true;
        SDL_ShowWindow(_window);
        _place?.Note();
        if (_icon != null)
            PictureStore.Current.PreloadAsync([_icon], IconSize).ContinueWith(_ => MainThread.Post(SetIcon), TaskScheduler.Default);
    }

    private void WaitForNextFrame()
    {
        if (Runtime.IsHurried)
        {
            SDL_DelayNS(HurriedRest);
            return;
        }

        var isCalm = _calm.IsCalm(Time.UnscaledNow);
        var length = (long)(Stopwatch.Frequency * SecondsOfFrame);
        var now = Stopwatch.GetTimestamp();
        // A late frame does not make the following ones hurry.
        _nextFrame = Math.Max(_nextFrame + length, now);
        if (_nextFrame <= now)
            return;
        // In the longer rest between calm frames the player is heard at once.
        if (isCalm)
            SDL_WaitEventTimeout(null, (int)((_nextFrame - now) * 1000 / Stopwatch.Frequency));
        else
            SDL_DelayNS((ulong)((_nextFrame - now) * (1_000_000_000.0 / Stopwatch.Frequency)));
    }
}
