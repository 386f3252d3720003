using System.Numerics;
using Engine;
using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Tarvello.Engine.Tests;

/// <summary>The real window on a display that exists only in memory.</summary>
public sealed unsafe class GameWindowTests : IDisposable
{
    private readonly GameWindow _window;

    public GameWindowTests()
    {
        SDL_SetHint(SDL_HINT_VIDEO_DRIVER, "dummy");
        Runtime.Start();
        _window = new GameWindow(new WindowOptions { Title = "Test", Drawing = WindowDrawing.Software });
    }

    public void Dispose()
    {
        _window.Dispose();
        Runtime.Start();
        Screen.SetPixels(720, 1280);
    }

    [Fact]
    public void ATapInTheWindowReachesTheButtonUnderItAndClosingEndsTheLoop()
    {
        var taps = 0;
        Scenes.Root.Add(new SceneObject("button", new Panel(SKColors.Red), new Button(() => taps++)).Size(100, 100).At(Anchor.TopLeft, 50, -50));
        var scale = Screen.PixelScale;
        Routine.Start(Play());
        _window.Run();
        Assert.Equal(1, taps);

        System.Collections.IEnumerator Play()
        {
            Push(SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN, 100 * scale, 100 * scale);
            yield return null;
            Push(SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP, 100 * scale, 100 * scale);
            yield return Wait.Seconds(0.1f);
            Push(SDL_EventType.SDL_EVENT_QUIT, 0, 0);
        }
    }

    [Fact]
    public void AClickOfNoLengthThatTheDesktopTellsTwiceIsOneClick()
    {
        var taps = 0;
        Scenes.Root.Add(new SceneObject("button", new HitArea(), new Button(() => taps++)).Fill());
        foreach (var (press, release) in new (ulong, ulong)[] { (1000, 1000), (1000, 1001), (1080, 1081) })
        {
            Push(SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN, 50, 50, press);
            Push(SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP, 50, 50, release);
        }

        Routine.Start(Close());
        _window.Run();
        Assert.Equal(2, taps);

        static System.Collections.IEnumerator Close()
        {
            yield return Wait.Seconds(0.3f);
            Push(SDL_EventType.SDL_EVENT_QUIT, 0, 0);
        }
    }

    [Fact]
    public void TwoFingersTapInTurnAndOneThatDragsIsNotDisturbed()
    {
        var (taps, way) = (new List<string>(), Vector2.Zero);
        foreach (var (name, anchor) in new[] { ("left", Anchor.TopLeft), ("right", Anchor.TopRight) })
            Scenes.Root.Add(new SceneObject(name, new HitArea(), new Button(() => taps.Add(name))).Size(200, 200).At(anchor));
        Scenes.Root.Add(new SceneObject("sheet", new HitArea(), new Sheet(step => way += step)).FillBottom(400));
        Finger(SDL_EventType.SDL_EVENT_FINGER_DOWN, 1, 0.1f, 0.05f);
        Finger(SDL_EventType.SDL_EVENT_FINGER_DOWN, 2, 0.9f, 0.05f);
        Finger(SDL_EventType.SDL_EVENT_FINGER_UP, 1, 0.1f, 0.05f);
        Finger(SDL_EventType.SDL_EVENT_FINGER_DOWN, 1, 0.1f, 0.05f);
        Finger(SDL_EventType.SDL_EVENT_FINGER_UP, 2, 0.9f, 0.05f);
        Finger(SDL_EventType.SDL_EVENT_FINGER_UP, 1, 0.1f, 0.05f);
        Assert.Equal(["left", "right", "left"], taps);
        Assert.All(Scenes.Root.GetInChildren<Button>(), static button => Assert.Equal(ControlState.Normal, button.State));

        Finger(SDL_EventType.SDL_EVENT_FINGER_DOWN, 1, 0.5f, 0.9f);
        Finger(SDL_EventType.SDL_EVENT_FINGER_MOTION, 1, 0.5f, 0.85f);
        Finger(SDL_EventType.SDL_EVENT_FINGER_DOWN, 2, 0.9f, 0.05f);
        Finger(SDL_EventType.SDL_EVENT_FINGER_UP, 2, 0.9f, 0.05f);
        Finger(SDL_EventType.SDL_EVENT_FINGER_MOTION, 1, 0.5f, 0.8f);
        Finger(SDL_EventType.SDL_EVENT_FINGER_UP, 1, 0.5f, 0.8f);
        Assert.Equal((3, Screen.Size.Y / 10), (taps.Count, way.Y), (one, other) => one.Item1 == other.Item1 && Math.Abs(one.Item2 - other.Item2) < 1);

        // The system has taken it for a gesture of its own.
        Finger(SDL_EventType.SDL_EVENT_FINGER_DOWN, 1, 0.1f, 0.05f);
        Finger(SDL_EventType.SDL_EVENT_FINGER_CANCELED, 1, 0.1f, 0.05f);
        Assert.Equal((3, false), (taps.Count, Input.IsPointerDown));

        void Finger(SDL_EventType type, ulong finger, float x, float y)
        {
            var one = new SDL_Event { tfinger = new SDL_TouchFingerEvent { type = type, touchID = (SDL_TouchID)7, fingerID = (SDL_FingerID)finger, x = x, y = y } };
            SDL_PushEvent(&one);
            var frames = 0;
            _window.RunWhile(() => frames++ < 4);
        }
    }

    [Fact]
    public void MinimisingPausesTheGameUntilThePlayerComesBack()
    {
        var notices = new List<bool>();
        Scenes.Root.Add(new SceneObject("listener", new PauseListener(isPaused =>
        {
            notices.Add(isPaused);
            // The loop is asleep while paused: what wakes it comes from outside.
            if (isPaused)
                Task.Run(static () => Push(SDL_EventType.SDL_EVENT_WINDOW_RESTORED, 0, 0));
            else
                Push(SDL_EventType.SDL_EVENT_QUIT, 0, 0);
        })));
        Push(SDL_EventType.SDL_EVENT_WINDOW_MINIMIZED, 0, 0);
        _window.Run();
        Assert.Equal([true, false], notices);
    }

    [Fact]
    public void AMinimisedGameStillHearsWhatComesFromOutside()
    {
        var isHeard = false;
        Push(SDL_EventType.SDL_EVENT_WINDOW_MINIMIZED, 0, 0);
        MainThread.Post(() => isHeard = Runtime.IsPaused);
        var start = System.Diagnostics.Stopwatch.GetTimestamp();
        _window.RunWhile(() => !isHeard && System.Diagnostics.Stopwatch.GetElapsedTime(start) < BusyMachine.Longest);
        Assert.True(isHeard);
    }

    [Fact]
    public void AGameThatIsLeftForOtherWindowsCountsAsCovered()
    {
        // It comes with the first picture, and is the one in front then.
        Frame();
        Push(SDL_EventType.SDL_EVENT_WINDOW_FOCUS_LOST, 0, 0);
        Assert.False(IsCoveredAfter(50));
        // A part of it comes into sight again, which says nothing about the player.
        Push(SDL_EventType.SDL_EVENT_WINDOW_EXPOSED, 0, 0);
        Assert.True(IsCoveredAfter(11));
        Push(SDL_EventType.SDL_EVENT_WINDOW_FOCUS_GAINED, 0, 0);
        Assert.False(IsCoveredAfter(0));

        bool IsCoveredAfter(double seconds)
        {
            Frame();
            _window.Step(seconds);
            Frame();
            return Screen.IsCovered;
        }

        void Frame()
        {
            var frames = 0;
            _window.RunWhile(() => frames++ == 0);
        }
    }

    [Fact]
    public void NothingIsDrawnWhileNothingChangesAndTheScreenshotShowsTheWindow()
    {
        var square = new SceneObject("square", new Panel(SKColors.Red)).Size(100, 100);
        Scenes.Root.Add(square);
        _window.Step(0.02);
        _window.Frames.Clear();
        for (var i = 0; i < 10; i++)
            _window.Step(0.02);
        Assert.Equal((0, 10), (_window.Frames.Drawn, _window.Frames.Skipped));
        square.Box.Position += Vector2.One;
        _window.Step(0.02);
        Assert.Equal(1, _window.Frames.Drawn);

        var file = Path.Combine(Path.GetTempPath(), Path.GetRandomFileName() + ".png");
        _window.SaveScreenshot(file);
        using var picture = SKBitmap.Decode(file);
        File.Delete(file);
        Assert.Equal((Screen.PixelWidth, Screen.PixelHeight), (picture.Width, picture.Height));
        Assert.Equal(SKColors.Red, picture.GetPixel(picture.Width / 2, picture.Height / 2));
        Assert.Equal(SceneRenderer.Background, picture.GetPixel(5, 5));
    }

    [Fact]
    public void APlayerWhoOnlyWatchesGetsFewerPicturesUntilSomethingLargeMoves()
    {
        var calm = new CalmPicture();
        Assert.Equal(60, PicturesIn(0, 1, 100));
        Assert.InRange(PicturesIn(10, 11, 100), 29, 31);
        calm.HasFocus = false;
        Assert.InRange(PicturesIn(12, 13, 100), 14, 16);
        Assert.InRange(PicturesIn(20, 21, 700), 55, 60);
        calm.Wake(30);
        Assert.Equal(60, PicturesIn(30, 31, 100));
        Runtime.Start();
        Screen.ShowEveryPicture(41);
        Assert.Equal(60, PicturesIn(40, 41, 100));

        int PicturesIn(double from, double to, int size)
        {
            var count = 0;
            for (var now = from; now < to - 0.001; now += 1 / 60.0)
            {
                if (!calm.IsDue(now))
                    continue;
                count++;
                calm.Drawn(now, [new SKRectI(0, 0, size, size)]);
            }

            return count;
        }
    }

    [Theory]
    [InlineData("100 100 540 960", "100 100 540 960")]
    // The second screen is gone; the window was half above the first one; it is larger than what is left.
    [InlineData("2500 200 720 1000", "1200 80 720 1000")]
    [InlineData("300 -900 720 900", "300 40 720 900")]
    [InlineData("5000 5000 4000 3000", "0 40 1920 1040")]
    [InlineData("1850 50 720 900", "1200 50 720 900")]
    // Its title bar stood above the screen.
    [InlineData("300 0 720 900", "300 40 720 900")]
    // It came from a taller screen, and its lower half could not be seen.
    [InlineData("300 60 720 1280", "300 40 720 1040")]
    // A new one on Windows, and the same at its next start.
    [InlineData("667 20 585 1040", "667 31 585 1040", 31)]
    [InlineData("667 31 585 1040", "667 31 585 1040", 31)]
    public void AWindowIsNeverOpenedOutOfReach(string kept, string opened, int titleBar = 40)
    {
        Assert.Equal(Place(opened), WindowPlace.OnAScreen(Place(kept), [new SKRectI(0, 0, 1920, 1080)], titleBar));

        static SKRectI Place(string text) => text.Split(' ').Select(int.Parse).ToArray() is [var x, var y, var width, var height] ? SKRectI.Create(x, y, width, height) : default;
    }

    [Fact]
    public void TheMousePointerSaysWhatCanBePressedAndWritten()
    {
        var (button, field) = (new Button(), new TextField());
        var (press, write) = (new SceneObject("button", button, new HitArea()) { new SceneObject("picture", new HitArea()) }, new SceneObject("field", field));
        Scenes.Root.Add(press);
        Scenes.Root.Add(write);
        Assert.Equal(SDL_SystemCursor.SDL_SYSTEM_CURSOR_POINTER, WindowCursor.Wanted(press.Children[0]));
        Assert.Equal(SDL_SystemCursor.SDL_SYSTEM_CURSOR_TEXT, WindowCursor.Wanted(write));
        button.IsInteractable = field.IsInteractable = false;
        Assert.All([press, write, null], static target => Assert.Equal(SDL_SystemCursor.SDL_SYSTEM_CURSOR_DEFAULT, WindowCursor.Wanted(target)));
    }

    private static void Push(SDL_EventType type, float x, float y, ulong milliseconds = 0)
    {
        var one = new SDL_Event { type = (uint)type };
        if (type is SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN or SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP)
        {
            one.button.button = 1;
            one.button.down = type == SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN;
            one.button.x = x;
            one.button.y = y;
            one.button.timestamp = milliseconds * 1_000_000;
        }

        SDL_PushEvent(&one);
    }

    private sealed class Sheet(Action<Vector2> onDrag) : Component, IDrag
    {
        public void OnDrag(PointerEvent pointer) => onDrag(pointer.Delta);
    }

    private sealed class PauseListener(Action<bool> onPause) : Component
    {
        protected internal override void OnPause(bool isPaused) => onPause(isPaused);
    }
}
