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

    private static readonly HashSet<PadButton> Down = [];
    private static PadButton _held;
    private static PadButton _pushed;
    private static double _nextRepeat;

    /// <summary>True when one was plugged in, false when the last one is gone.</summary>
    public static event Action<bool>? ConnectionChanged;

    /// <summary>The button, and whether it went down.</summary>
    public static event Action<PadButton, bool>? ButtonChanged;

    public static bool IsConnected { get; private set; }

    /// <summary>The left stick: right and up are positive.</summary>
    public static Vector2 Stick { get; private set; }

    public static void ReportConnection(bool isConnected) => Input.Report(() =>
    {
        if (IsConnected == isConnected)
            return;
        IsConnected = isConnected;
        // What was held when the cable came off is held no longer.
        foreach (var button in isConnected ? [] : Down.ToArray())
            Change(button, false);
        ConnectionChanged?.Invoke(isConnected);
    });

    public static void ReportButton(PadButton button, bool isDown) => Input.Report(() => Change(button, isDown));

    public static void ReportStick(Vector2 stick) => Input.Report(() =>
    {
        Stick = stick;
        var reach = Math.Max(Math.Abs(stick.X), Math.Abs(stick.Y));
        var direction = Math.Abs(stick.X) > Math.Abs(stick.Y)
            ? stick.X > 0 ? PadButton.StickRight : PadButton.StickLeft
            : stick.Y > 0 ? PadButton.StickUp : PadButton.StickDown;
        // A stick that trembles at the border is pushed once.
        if (_pushed != PadButton.None && (reach < StickIsHome || (reach > StickIsPushed && direction != _pushed)))
            Change(_pushed, false);
        if (reach > StickIsPushed)
            Change(direction, true);
    });

    internal static void BeginFrame()
    {
        if (_held == PadButton.None || Time.UnscaledNow < _nextRepeat)
            return;
        _nextRepeat = Time.UnscaledNow + BetweenRepeats;
        ButtonChanged?.Invoke(_held, true);
    }

    internal static void Reset()
    {
        Down.Clear();
        _held = _pushed = PadButton.None;
        Stick = Vector2.Zero;
        IsConnected = false;
    }

    private static void Change(PadButton button, bool isDown)
    {
        if (!(isDown ? Down.Add(button) : Down.Remove(button)))
            return;
        if (button is >= PadButton.StickUp and <= PadButton.StickRight)
            _pushed = isDown ? button : PadButton.None;
        if (button is >= PadButton.Up and <= PadButton.StickRight)
            (_held, _nextRepeat) = (isDown ? button : PadButton.None, Time.UnscaledNow + SecondsToRepeat);
        ButtonChanged?.Invoke(button, isDown);
    }
}
