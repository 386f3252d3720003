using System.Numerics;

namespace Engine;

public enum Key
{
    None, Escape, Enter, Tab, Backspace, Delete, Left, Right, Up, Down, Home, End, PageUp, PageDown, Insert, Space,
    A, C, V, X, Y, Z, F11, F12,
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
    private static readonly PerGame<State> Current = new(static () => new State());

    public static Vector2 PointerPosition => Current.Value.PointerPosition;

    public static bool IsPointerDown => Current.Value.IsPointerDown;

    public static bool WasPointerPressed => Current.Value.WasPointerPressed;

    public static bool WasPointerReleased => Current.Value.WasPointerReleased;

    /// <summary>When the pointer was last pressed or released, by <see cref="Time.UnscaledNow"/>.</summary>
    public static double LastTap => Current.Value.LastTap;

    /// <summary>Where that was. A finger leaves the screen afterwards, and with it the pointer.</summary>
    public static Vector2 TapPosition => Current.Value.TapPosition;

    /// <summary>When the player last did anything at all, by <see cref="Time.UnscaledNow"/>: until then he was there.</summary>
    public static double LastSign => Current.Value.LastSign;

    public static Vector2 Wheel => Current.Value.Wheel;

    /// <summary>Fingers on the screen; a held mouse button counts as one.</summary>
    public static IReadOnlyList<Touch> Touches => Current.Value.Touches;

    public static bool IsShiftDown => Current.Value.IsShiftDown;

    public static bool IsControlDown => Current.Value.IsControlDown;

    /// <summary>Keys and text in the order in which they came, for text fields.</summary>
    internal static event Action<Key>? KeyTyped;

    internal static event Action<string>? TextTyped;

    /// <summary>Text that an input method is still composing.</summary>
    internal static event Action<string>? TextComposing;

    public static bool WasKeyPressed(Key key) => Current.Value.Pressed.Contains(key);

    public static bool WasKeyReleased(Key key) => Current.Value.Released.Contains(key);

    /// <summary>Whether the key was pressed. Whoever asks so has it for himself: for all others it was not.</summary>
    public static bool TakeKey(Key key) => Current.Value.Pressed.Remove(key);

    public static void ReportPointer(Vector2 position) => Report(state => state.PointerPosition = position);

    /// <summary>A press and its release never share a frame, so that no tap is lost.</summary>
    public static void ReportButton(bool isDown) => Report(state =>
    {
        if (state.IsPointerDown == isDown)
            return;
        state.IsPointerDown = isDown;
        (state.LastTap, state.TapPosition) = (Time.UnscaledNow, state.PointerPosition);
        state.WasPointerPressed |= isDown;
        state.WasPointerReleased |= !isDown;
    });

    public static void ReportWheel(Vector2 notches) => Report(state => state.Wheel += notches);

    public static void ReportKey(Key key, bool isDown, bool isShiftDown = false, bool isControlDown = false) => Report(state =>
    {
        state.IsShiftDown = isShiftDown;
        state.IsControlDown = isControlDown;
        if (isDown)
        {
            if (state.Down.Add(key))
                state.Pressed.Add(key);
            KeyTyped?.Invoke(key);
        }
        else if (state.Down.Remove(key))
        {
            state.Released.Add(key);
        }
    });

    public static void ReportText(string text) => Report(_ => TextTyped?.Invoke(text));

    public static void ReportComposing(string text) => Report(_ => TextComposing?.Invoke(text));

    /// <summary>Other devices report in the same row.</summary>
    internal static void Report(Action report) => Current.Value.Reports.Enqueue(report);

    internal static void BeginFrame()
    {
        var state = Current.Value;
        state.WasPointerPressed = state.WasPointerReleased = false;
        state.Wheel = Vector2.Zero;
        state.Pressed.Clear();
        state.Released.Clear();
        var before = state.PointerPosition;
        if (state.Reports.Count > 0)
            state.LastSign = Time.UnscaledNow;
        while (state.Reports.TryDequeue(out var report))
        {
            // A text field passes on at once what was typed.
            EngineLog.Shield("A key or text was not taken", report);
            if (state.WasPointerPressed || state.WasPointerReleased)
                break;
        }

        EngineLog.Shield("A button of the gamepad was not taken", Gamepad.BeginFrame);
        RefreshTouch(state, state.PointerPosition - before);
    }

    private static void Report(Action<State> report) => Report(() => report(Current.Value));

    private static void RefreshTouch(State state, Vector2 delta)
    {
        state.Touches.Clear();
        if (!state.IsPointerDown && !state.WasPointerReleased)
            return;
        var phase = state.WasPointerPressed ? TouchPhase.Began
            : state.WasPointerReleased ? TouchPhase.Ended
            : delta != Vector2.Zero ? TouchPhase.Moved
            : TouchPhase.Stationary;
        state.Touches.Add(new Touch(0, state.PointerPosition, delta, phase));
    }

    private sealed class State
    {
        public readonly Queue<Action> Reports = new();
        public readonly HashSet<Key> Down = [];
        public readonly HashSet<Key> Pressed = [];
        public readonly HashSet<Key> Released = [];
        public readonly List<Touch> Touches = [];
        public Vector2 PointerPosition;
        public Vector2 TapPosition;
        public Vector2 Wheel;
        public double LastTap = double.NegativeInfinity;
        public double LastSign = double.NegativeInfinity;
        public bool IsPointerDown;
        public bool WasPointerPressed;
        public bool WasPointerReleased;
        public bool IsShiftDown;
        public bool IsControlDown;
    }
}
