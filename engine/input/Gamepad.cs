using System.Numerics;

namespace Engine;

/// <summary>Buttons of a game controller. Its left stick counts as four of them.</summary>
public enum PadButton
{
    None, Up, Down, Left, Right, StickUp, StickDown, StickLeft, StickRight,
    A, B, X, Y, LeftShoulder, RightShoulder, LeftTrigger, RightTrigger, LeftStick, RightStick, Select,
}

/// <summary>
/// A game controller, as the window or a script reports it. Like all input it is taken over at the beginning of a frame. A direction
/// that is held goes on by itself.
/// </summary>
public static class Gamepad
{
    private const double SecondsToRepeat = 0.4;
    private const double BetweenRepeats = 0.11;
    private const float StickIsPushed = 0.6f;
    private const float StickIsHome = 0.35f;

    private static readonly PerGame<State> Current = new(static () => new State());

    /// <summary>True when one was plugged in, false when the last one is gone.</summary>
    public static event Action<bool>? ConnectionChanged;

    /// <summary>The button, and whether it went down.</summary>
    public static event Action<PadButton, bool>? ButtonChanged;

    public static bool IsConnected => Current.Value.IsConnected;

    /// <summary>The left stick: right and up are positive.</summary>
    public static Vector2 Stick => Current.Value.Stick;

    public static void ReportConnection(bool isConnected) => Input.Report(() =>
    {
        if (IsConnected == isConnected)
            return;
        Current.Value.IsConnected = isConnected;
        // What was held when the cable came off is held no longer.
        foreach (var button in isConnected ? [] : Current.Value.Down.ToArray())
            Change(button, false);
        ConnectionChanged?.Invoke(isConnected);
    });

    public static void ReportButton(PadButton button, bool isDown) => Input.Report(() => Change(button, isDown));

    public static void ReportStick(Vector2 stick) => Input.Report(() =>
    {
        var state = Current.Value;
        state.Stick = stick;
        var reach = Math.Max(Math.Abs(stick.X), Math.Abs(stick.Y));
        var direction = Math.Abs(stick.X) > Math.Abs(stick.Y)
            ? stick.X > 0 ? PadButton.StickRight : PadButton.StickLeft
            : stick.Y > 0 ? PadButton.StickUp : PadButton.StickDown;
        // A stick that trembles at the border is pushed once.
        if (state.Pushed != PadButton.None && (reach < StickIsHome || (reach > StickIsPushed && direction != state.Pushed)))
            Change(state.Pushed, false);
        if (reach > StickIsPushed)
            Change(direction, true);
    });

    internal static void BeginFrame()
    {
        var state = Current.Value;
        if (state.Held == PadButton.None || Time.UnscaledNow < state.NextRepeat)
            return;
        state.NextRepeat = Time.UnscaledNow + BetweenRepeats;
        ButtonChanged?.Invoke(state.Held, true);
    }

    private static void Change(PadButton button, bool isDown)
    {
        var state = Current.Value;
        if (!(isDown ? state.Down.Add(button) : state.Down.Remove(button)))
            return;
        if (button is >= PadButton.StickUp and <= PadButton.StickRight)
            state.Pushed = isDown ? button : PadButton.None;
        if (button is >= PadButton.Up and <= PadButton.StickRight)
            (state.Held, state.NextRepeat) = (isDown ? button : PadButton.None, Time.UnscaledNow + SecondsToRepeat);
        ButtonChanged?.Invoke(button, isDown);
    }

    private sealed class State
    {
        public readonly HashSet<PadButton> Down = [];
        public PadButton Held;
        public PadButton Pushed;
        public double NextRepeat;
        public bool IsConnected;
        public Vector2 Stick;
    }
}
