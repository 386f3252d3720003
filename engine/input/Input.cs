using System.Numerics;

namespace Engine;

public enum Key
{
    None, Escape, Enter, Tab, Backspace, Delete, Left, Right, Up, Down, Home, End, PageUp, PageDown, Space,
    A, C, V, X, Z, F11, F12,
}

public enum TouchPhase
{
    Began, Moved, Stationary, Ended, Canceled,
}

public readonly record struct Touch(int Id, Vector2 Position, Vector2 Delta, TouchPhase Phase);

/// <summary>
/// What the player does, as the window or a script reports it. Reports are gathered between frames and taken over at the
/// beginning of the next one, so that every part of a frame sees the same state. Positions are design units from the picture's lower left corner.
/// </summary>
public static class Input
{
    private static readonly Queue<Action> Reports = new();
    private static readonly HashSet<Key> Down = [];
    private static readonly HashSet<Key> PressedNow = [];
    private static readonly HashSet<Key> ReleasedNow = [];
    private static readonly List<Touch> TouchesNow = [];

    public static Vector2 PointerPosition { get; private set; }

    public static bool IsPointerDown { get; private set; }

    public static bool WasPointerPressed { get; private set; }

    public static bool WasPointerReleased { get; private set; }

    /// <summary>When the pointer was last pressed or released, by <see cref="Time.UnscaledNow"/>.</summary>
    public static double LastTap { get; private set; } = double.NegativeInfinity;

    public static Vector2 Wheel { get; private set; }

    /// <summary>Fingers on the screen; a held mouse button counts as one.</summary>
    public static IReadOnlyList<Touch> Touches => TouchesNow;

    public static bool IsShiftDown { get; private set; }

    public static bool IsControlDown { get; private set; }

    /// <summary>Keys and text in the order in which they came, for text fields.</summary>
    internal static event Action<Key>? KeyTyped;

    internal static event Action<string>? TextTyped;

    /// <summary>Text that an input method is still composing.</summary>
    internal static event Action<string>? TextComposing;

    public static bool WasKeyPressed(Key key) => PressedNow.Contains(key);

    public static bool WasKeyReleased(Key key) => ReleasedNow.Contains(key);

    public static void ReportPointer(Vector2 position) => Reports.Enqueue(() => PointerPosition = position);

    /// <summary>A press and its release never share a frame, so that no tap is lost.</summary>
    public static void ReportButton(bool isDown) => Reports.Enqueue(() =>
    {
        if (IsPointerDown == isDown)
            return;
        IsPointerDown = isDown;
        LastTap = Time.UnscaledNow;
        WasPointerPressed |= isDown;
        WasPointerReleased |= !isDown;
    });

    public static void ReportWheel(Vector2 notches) => Reports.Enqueue(() => Wheel += notches);

    public static void ReportKey(Key key, bool isDown, bool isShiftDown = false, bool isControlDown = false) => Reports.Enqueue(() =>
    {
        IsShiftDown = isShiftDown;
        IsControlDown = isControlDown;
        if (isDown)
        {
            if (Down.Add(key))
                PressedNow.Add(key);
            KeyTyped?.Invoke(key);
        }
        else if (Down.Remove(key))
        {
            ReleasedNow.Add(key);
        }
    });

    public static void ReportText(string text) => Reports.Enqueue(() => TextTyped?.Invoke(text));

    public static void ReportComposing(string text) => Reports.Enqueue(() => TextComposing?.Invoke(text));

    /// <summary>Other devices report in the same row.</summary>
    internal static void Report(Action report) => Reports.Enqueue(report);

    internal static void BeginFrame()
    {
        WasPointerPressed = WasPointerReleased = false;
        Wheel = Vector2.Zero;
        PressedNow.Clear();
        ReleasedNow.Clear();
        var before = PointerPosition;
        while (Reports.TryDequeue(out var report))
        {
            // A text field passes on at once what was typed.
            EngineLog.Shield("A key or text was not taken", report);
            if (WasPointerPressed || WasPointerReleased)
                break;
        }

        EngineLog.Shield("A button of the gamepad was not taken", Gamepad.BeginFrame);
        RefreshTouch(PointerPosition - before);
    }

    internal static void Reset()
    {
        Reports.Clear();
        Down.Clear();
        Gamepad.Reset();
        TouchesNow.Clear();
        IsPointerDown = false;
        LastTap = double.NegativeInfinity;
        BeginFrame();
    }

    private static void RefreshTouch(Vector2 delta)
    {
        TouchesNow.Clear();
        if (!IsPointerDown && !WasPointerReleased)
            return;
        var phase = WasPointerPressed ? TouchPhase.Began
            : WasPointerReleased ? TouchPhase.Ended
            : delta != Vector2.Zero ? TouchPhase.Moved
            : TouchPhase.Stationary;
        TouchesNow.Add(new Touch(0, PointerPosition, delta, phase));
    }
}
