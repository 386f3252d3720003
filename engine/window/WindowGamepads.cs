/*
 * Translates SDL's gamepad events into calls on Gamepad. Handle opens a pad when it is added and
 * closes it when it is removed, with _open holding the handles in between, and passes buttons
 * through ButtonOf and axes through Move. Which pad a button or axis event came from is not looked
 * at, so several pads act as one. Dispose closes what is still open before it shuts the subsystem
 * down.
 */
using System.Numerics;
using SDL;
using static SDL.SDL3;

namespace Engine;

/// <summary>Listens to the game controllers that are plugged in, now or later. Without their library the game is played as ever.</summary>
internal sealed unsafe class WindowGamepads : IDisposable
{
    /// <summary>
    /// Axis values run from -32768 to 32767, so dividing by this gives about -1 to 1; the lowest
    /// value ends a hair beyond, at -1.00003.
    /// </summary>
    private const float Full = 32767;
    private const float TriggerIsPulled = 0.5f;

    private readonly bool _isOn = SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_GAMEPAD);
    private readonly Dictionary<SDL_JoystickID, nint> _open = [];
    /// <summary>
    /// An axis event carries one coordinate only, so the other one's last value is kept here to
    /// report both together.
    /// </summary>
    private Vector2 _stick;

    public void Dispose()
    {
        foreach (var pad in _open.Values)
            SDL_CloseGamepad((SDL_Gamepad*)pad);
        // SDL counts the starts of a subsystem, so only a start that succeeded may be paired with
        // a quit.
        if (_isOn)
            SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_GAMEPAD);
    }

    /// <summary>True when the event was one of theirs.</summary>
    public bool Handle(in SDL_Event one)
    {
        switch (one.Type)
        {
            case SDL_EventType.SDL_EVENT_GAMEPAD_ADDED:
                // Opening the same pad again would raise SDL's reference count, and the single
                // close on removal would no longer free it. A pad that fails to open is not stored
                // and doesn't count as connected.
                if (!_open.ContainsKey(one.gdevice.which) && SDL_OpenGamepad(one.gdevice.which) is var pad && pad != null)
                    _open[one.gdevice.which] = (nint)pad;
                Gamepad.ReportConnection(_open.Count > 0);
                return true;
            case SDL_EventType.SDL_EVENT_GAMEPAD_REMOVED:
                if (_open.Remove(one.gdevice.which, out var gone))
                    SDL_CloseGamepad((SDL_Gamepad*)gone);
                // Stays true while another pad is open: with two plugged in, pulling one leaves a
                // count of 1.
                Gamepad.ReportConnection(_open.Count > 0);
                return true;
            case SDL_EventType.SDL_EVENT_GAMEPAD_BUTTON_DOWN or SDL_EventType.SDL_EVENT_GAMEPAD_BUTTON_UP:
                if (ButtonOf((SDL_GamepadButton)one.gbutton.button) is var button and not PadButton.None)
                    Gamepad.ReportButton(button, one.gbutton.down);
                return true;
            case SDL_EventType.SDL_EVENT_GAMEPAD_AXIS_MOTION:
                Move((SDL_GamepadAxis)one.gaxis.axis, one.gaxis.value / Full);
                return true;
            default:
                return false;
        }
    }

    private void Move(SDL_GamepadAxis axis, float value)
    {
        switch (axis)
        {
            case SDL_GamepadAxis.SDL_GAMEPAD_AXIS_LEFTX:
                Gamepad.ReportStick(_stick = _stick with { X = value });
                break;
            case SDL_GamepadAxis.SDL_GAMEPAD_AXIS_LEFTY:
                // SDL's vertical axis grows downwards, so the sign is turned: a stick pushed fully
                // up reads -32768 and is reported as about +1.
                Gamepad.ReportStick(_stick = _stick with { Y = -value });
                break;
            case SDL_GamepadAxis.SDL_GAMEPAD_AXIS_LEFT_TRIGGER:
                // A trigger is an axis from 0 to 32767 treated as a button: 20000 gives 0.61 and
                // counts as pressed, 16000 gives 0.49 and doesn't. Each motion event reports the
                // state, even when it hasn't changed.
                Gamepad.ReportButton(PadButton.LeftTrigger, value > TriggerIsPulled);
                break;
            case SDL_GamepadAxis.SDL_GAMEPAD_AXIS_RIGHT_TRIGGER:
                Gamepad.ReportButton(PadButton.RightTrigger, value > TriggerIsPulled);
                break;
        }
    }

    /// <summary>
    /// Face buttons are matched by position, not by the letter printed on them. Back and Start both
    /// become Select, and a button without a match gives None, which Handle swallows without a
    /// report.
    /// </summary>
    private static PadButton ButtonOf(SDL_GamepadButton button) => button switch
    {
        SDL_GamepadButton.SDL_GAMEPAD_BUTTON_SOUTH => PadButton.A,
        SDL_GamepadButton.SDL_GAMEPAD_BUTTON_EAST => PadButton.B,
        SDL_GamepadButton.SDL_GAMEPAD_BUTTON_WEST => PadButton.X,
        SDL_GamepadButton.SDL_GAMEPAD_BUTTON_NORTH => PadButton.Y,
        SDL_GamepadButton.SDL_GAMEPAD_BUTTON_BACK or SDL_GamepadButton.SDL_GAMEPAD_BUTTON_START => PadButton.Select,
        SDL_GamepadButton.SDL_GAMEPAD_BUTTON_LEFT_STICK => PadButton.LeftStick,
        SDL_GamepadButton.SDL_GAMEPAD_BUTTON_RIGHT_STICK => PadButton.RightStick,
        SDL_GamepadButton.SDL_GAMEPAD_BUTTON_LEFT_SHOULDER => PadButton.LeftShoulder,
        SDL_GamepadButton.SDL_GAMEPAD_BUTTON_RIGHT_SHOULDER => PadButton.RightShoulder,
        SDL_GamepadButton.SDL_GAMEPAD_BUTTON_DPAD_UP => PadButton.Up,
        SDL_GamepadButton.SDL_GAMEPAD_BUTTON_DPAD_DOWN => PadButton.Down,
        SDL_GamepadButton.SDL_GAMEPAD_BUTTON_DPAD_LEFT => PadButton.Left,
        SDL_GamepadButton.SDL_GAMEPAD_BUTTON_DPAD_RIGHT => PadButton.Right,
        _ => PadButton.None,
    };
}
