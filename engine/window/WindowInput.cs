using System.Numerics;
using SDL;
using static SDL.SDL3;

namespace Engine;

/// <summary>Turns the window's events into the engine's input, and serves text fields with input methods and the clipboard.</summary>
internal sealed unsafe class WindowInput : IDisposable
{
    private static readonly Vector2 Outside = new(-1000);

    /// <summary>Some X11 desktops tell twice of a click that had no length at all. Nobody presses again within five milliseconds.</summary>
    private const long LongestEcho = 5_000_000;

    private readonly SDL_Window* _window;
    private readonly Func<string> _readBefore = Clipboard.Read;
    private readonly Action<string> _writeBefore = Clipboard.Write;
    private bool _takesText;
    private ulong _released;
    private bool _isEcho;
    private SDL_FingerID _finger;

    public WindowInput(SDL_Window* window)
    {
        _window = window;
        Clipboard.Read = static () => SDL_GetClipboardText() ?? "";
        Clipboard.Write = static text => SDL_SetClipboardText(text);
    }

    public void Dispose()
    {
        Clipboard.Read = _readBefore;
        Clipboard.Write = _writeBefore;
    }

    /// <summary>True when the event was one of the player's.</summary>
    public bool Handle(in SDL_Event one)
    {
        switch (one.Type)
        {
            case SDL_EventType.SDL_EVENT_FINGER_DOWN or SDL_EventType.SDL_EVENT_FINGER_MOTION or SDL_EventType.SDL_EVENT_FINGER_UP or SDL_EventType.SDL_EVENT_FINGER_CANCELED:
                // A mouse and a pen report themselves.
                if (one.tfinger.touchID != SDL_MOUSE_TOUCHID && one.tfinger.touchID != SDL_PEN_TOUCHID)
                    HandleFinger(one.tfinger);
                return true;
            // Made from the first finger alone.
            case SDL_EventType.SDL_EVENT_MOUSE_MOTION when one.motion.which == SDL_TOUCH_MOUSEID:
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN or SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP when one.button.which == SDL_TOUCH_MOUSEID:
                return true;
            case SDL_EventType.SDL_EVENT_MOUSE_MOTION:
                Input.ReportPointer(ToUnits(one.motion.x, one.motion.y));
                return true;
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN or SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP when one.button.button == 1:
                if (IsEcho(one.button))
                    return true;
                Input.ReportPointer(ToUnits(one.button.x, one.button.y));
                Input.ReportButton(one.button.down);
                return true;
            case SDL_EventType.SDL_EVENT_WINDOW_MOUSE_LEAVE when !Input.IsPointerDown:
                Input.ReportPointer(Outside);
                return true;
            case SDL_EventType.SDL_EVENT_MOUSE_WHEEL:
                Input.ReportWheel(new Vector2(one.wheel.x, one.wheel.y));
                return true;
            case SDL_EventType.SDL_EVENT_KEY_DOWN or SDL_EventType.SDL_EVENT_KEY_UP:
                var modifiers = one.key.mod;
                if (KeyOf(one.key.key) is var key and not Key.None)
                {
                    Input.ReportKey(key, one.key.down, (modifiers & SDL_Keymod.SDL_KMOD_SHIFT) != 0,
                        (modifiers & (SDL_Keymod.SDL_KMOD_CTRL | SDL_Keymod.SDL_KMOD_GUI)) != 0);
                }

                return true;
            case SDL_EventType.SDL_EVENT_TEXT_INPUT:
                Input.ReportText(one.text.GetText() ?? "");
                return true;
            case SDL_EventType.SDL_EVENT_TEXT_EDITING:
                Input.ReportComposing(one.edit.GetText() ?? "");
                return true;
            default:
                return false;
        }
    }

    /// <summary>Input methods are on only while a text field has the focus, and open beside its caret.</summary>
    public void ServeTextField()
    {
        var field = TextField.Focused;
        if (field != null)
        {
            var density = SDL_GetWindowPixelDensity(_window);
            var scale = Screen.PixelScale / (density > 0 ? density : 1);
            var (caret, height) = field.CaretPlace;
            var area = new SDL_Rect { x = (int)(caret.X * scale), y = (int)((Screen.Size.Y - caret.Y - height) * scale), w = 2, h = (int)(height * scale) };
            SDL_SetTextInputArea(_window, &area, 0);
        }

        if (_takesText == (field != null))
            return;
        _takesText = field != null;
        if (_takesText)
            SDL_StartTextInput(_window);
        else
            SDL_StopTextInput(_window);
    }

    /// <summary>The newest finger is the pointer, unless another one drags, and leaves with it. Whoever taps with two in turn loses no tap.</summary>
    private void HandleFinger(in SDL_TouchFingerEvent finger)
    {
        var place = new Vector2(finger.x, 1 - finger.y) * Screen.Size;
        if (finger.type == SDL_EventType.SDL_EVENT_FINGER_DOWN && Pointers.Dragged == null)
        {
            // Its tap ends where the other finger is.
            Input.ReportButton(false);
            _finger = finger.fingerID;
            Input.ReportPointer(place);
            Input.ReportButton(true);
        }
        else if (finger.fingerID == _finger)
        {
            // What the system has taken for a gesture of its own is no tap.
            if (finger.type == SDL_EventType.SDL_EVENT_FINGER_CANCELED)
                Input.Report(Pointers.LetGo);
            else
                Input.ReportPointer(place);
            if (finger.type == SDL_EventType.SDL_EVENT_FINGER_MOTION)
                return;
            _finger = default;
            Input.ReportButton(false);
            Input.ReportPointer(Outside);
        }
    }

    private bool IsEcho(in SDL_MouseButtonEvent button)
    {
        if (button.down)
            _isEcho = _released > 0 && (long)(button.timestamp - _released) < LongestEcho;
        else if (!_isEcho)
            _released = button.timestamp;
        return _isEcho;
    }

    /// <summary>The window counts from its upper left corner in its own points, the engine from the lower left in design units.</summary>
    private Vector2 ToUnits(float x, float y)
    {
        var density = SDL_GetWindowPixelDensity(_window);
        var scale = (density > 0 ? density : 1) / Screen.PixelScale;
        return new Vector2(x * scale, Screen.Size.Y - (y * scale));
    }

    private static Key KeyOf(SDL_Keycode key) => key switch
    {
        SDL_Keycode.SDLK_ESCAPE or SDL_Keycode.SDLK_AC_BACK => Key.Escape,
        SDL_Keycode.SDLK_RETURN or SDL_Keycode.SDLK_KP_ENTER => Key.Enter,
        SDL_Keycode.SDLK_TAB => Key.Tab,
        SDL_Keycode.SDLK_BACKSPACE => Key.Backspace,
        SDL_Keycode.SDLK_DELETE => Key.Delete,
        SDL_Keycode.SDLK_LEFT => Key.Left,
        SDL_Keycode.SDLK_RIGHT => Key.Right,
        SDL_Keycode.SDLK_UP => Key.Up,
        SDL_Keycode.SDLK_DOWN => Key.Down,
        SDL_Keycode.SDLK_HOME => Key.Home,
        SDL_Keycode.SDLK_END => Key.End,
        SDL_Keycode.SDLK_PAGEUP => Key.PageUp,
        SDL_Keycode.SDLK_PAGEDOWN => Key.PageDown,
        SDL_Keycode.SDLK_INSERT => Key.Insert,
        SDL_Keycode.SDLK_SPACE => Key.Space,
        SDL_Keycode.SDLK_A => Key.A,
        SDL_Keycode.SDLK_C => Key.C,
        SDL_Keycode.SDLK_V => Key.V,
        SDL_Keycode.SDLK_X => Key.X,
        SDL_Keycode.SDLK_Y => Key.Y,
        SDL_Keycode.SDLK_Z => Key.Z,
        SDL_Keycode.SDLK_F11 => Key.F11,
        SDL_Keycode.SDLK_F12 => Key.F12,
        _ => Key.None,
    };
}
