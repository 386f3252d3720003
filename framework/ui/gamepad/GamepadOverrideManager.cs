/*
 * Listens to the pad and runs what the pressed button means at that moment. A press goes from
 * OnButton through that button's handler to OnGamepadInputApplied, which looks it up in the merged
 * table inherited from the base class, where stacked places and the chosen selectable come before
 * the manager's own buttons. It also sets the shared IsGamepadConnected, on which the registering
 * of selectables and the showing of helpers depend, and stores whether a gamepad has been used
 * before.
 */
using Engine;

namespace OrrisKit;

/// <summary>When a button was pressed, held long enough, and let go.</summary>
public enum InputActionPhase
{
    Started,
    Performed,
    Canceled,
}

/// <summary>Turns every press of a gamepad's button into the one thing that it does now.</summary>
public sealed class GamepadOverrideManager : BaseGamepadOverride
{
    private const string UsedKey = "gamepad_used_v3";

    private bool? _gamepadUsed;

    /// <summary>One was plugged in before, on this device.</summary>
    public bool GamepadUsed
    {
        // Storage is read once and the answer kept. Anything but the exact text "true", or nothing
        // at all, counts as not used.
        get => _gamepadUsed ??= PlayerData.LoadData(UsedKey) == "true";
        set
        {
            _gamepadUsed = value;
            PlayerData.SaveData(UsedKey, value ? "true" : "false");
        }
    }

    public void OnGamepadStateChaged(bool isConnected)
    {
        Log.Info($"Gamepad connection state changed: ${isConnected}.");
        // Set before the event goes out, because listeners such as RefreshHelpers read this flag
        // and must see the new state.
        IsGamepadConnected = isConnected;
        // The mark is stored at the first connection, so later ones don't send the analytics event
        // again.
        if (isConnected && !GamepadUsed)
        {
            GamepadUsed = true;
            Log.Info("Sended gamepad used for the first time");
            GameMaster.Analytics?.SendEvent("gamepad_used");
        }

        EventManager.OnGamepadStateChanged.Invoke(isConnected);
    }

    public void OnGamepadInputApplied(GamePadButton button, InputActionPhase phase)
    {
        // Only the press acts; the release arrives as Canceled and ends here, so one push gives
        // one action.
        if (phase != InputActionPhase.Started)
            return;
        // The tables are built anew for each press, so that changes which don't clear the cache
        // themselves, such as setting MuteOtherButtons, still count.
        ClearCache();
        Log.Info($"On Input Applied {button}");
        // A button with no config, or a config with no action, does nothing.
        OverridenButtons[(int)button]?.GetClickAction()?.Invoke();
    }

    public void OnGamePadLeftStickLeft(InputActionPhase phase) => OnGamepadInputApplied(GamePadButton.LeftStickLeft, phase);

    public void OnGamePadLeftStickRight(InputActionPhase phase) => OnGamepadInputApplied(GamePadButton.LeftStickRight, phase);

    public void OnGamePadLeftStickUp(InputActionPhase phase) => OnGamepadInputApplied(GamePadButton.LeftStickUp, phase);

    public void OnGamePadLeftStickDown(InputActionPhase phase) => OnGamepadInputApplied(GamePadButton.LeftStickDown, phase);

    public void OnGamePadInputA(InputActionPhase phase) => OnGamepadInputApplied(GamePadButton.A, phase);

    public void OnGamePadInputB(InputActionPhase phase) => OnGamepadInputApplied(GamePadButton.B, phase);

    public void OnGamePadInputX(InputActionPhase phase) => OnGamepadInputApplied(GamePadButton.X, phase);

    public void OnGamePadInputY(InputActionPhase phase) => OnGamepadInputApplied(GamePadButton.Y, phase);

    public void OnGamePadInputRB(InputActionPhase phase) => OnGamepadInputApplied(GamePadButton.RB, phase);

    public void OnGamePadInputLB(InputActionPhase phase) => OnGamepadInputApplied(GamePadButton.LB, phase);

    public void OnGamePadInputDPadUp(InputActionPhase phase) => OnGamepadInputApplied(GamePadButton.DPadUp, phase);

    public void OnGamePadInputDPadDown(InputActionPhase phase) => OnGamepadInputApplied(GamePadButton.DPadDown, phase);

    public void OnGamePadInputDPadRight(InputActionPhase phase) => OnGamepadInputApplied(GamePadButton.DPadRight, phase);

    public void OnGamePadInputDPadLeft(InputActionPhase phase) => OnGamepadInputApplied(GamePadButton.DPadLeft, phase);

    public void OnGamePadInputLeftStickPress(InputActionPhase phase) => OnGamepadInputApplied(GamePadButton.LeftStickPress, phase);

    public void OnGamePadInputRightStickPress(InputActionPhase phase) => OnGamepadInputApplied(GamePadButton.RightStickPress, phase);

    public void OnGamePadInputRightTriggerPress(InputActionPhase phase) => OnGamepadInputApplied(GamePadButton.RT, phase);

    public void OnGamePadInputLeftTriggerPress(InputActionPhase phase) => OnGamepadInputApplied(GamePadButton.LT, phase);

    public void OnGamePadInputSelect(InputActionPhase phase) => OnGamepadInputApplied(GamePadButton.Select, phase);

    public void OnGamepadLeftStickAxisX() => Log.Info($"left stick X value{Gamepad.Stick.X}");

    public void OnGamepadLeftStickAxisY() => Log.Info($"left stick Y value{Gamepad.Stick.Y}");

    protected override void OnEnable()
    {
        // Listening begins before the state is compared below, so that a change found there
        // reaches the helpers too.
        Listen(EventManager.OnGamepadStateChanged, _ => RefreshHelpers());
        Gamepad.ConnectionChanged += OnGamepadStateChaged;
        Gamepad.ButtonChanged += OnButton;
        // A gamepad may have come or gone while this was not subscribed; the difference is handled
        // as if it had just happened. When both agree, no event is sent.
        if (Gamepad.IsConnected != IsGamepadConnected)
            OnGamepadStateChaged(Gamepad.IsConnected);
    }

    protected override void OnDisable()
    {
        // Takes off what OnEnable added, or enabling again would run each press twice.
        Gamepad.ConnectionChanged -= OnGamepadStateChaged;
        Gamepad.ButtonChanged -= OnButton;
    }

    private void OnButton(PadButton button, bool isDown)
    {
        // The pad tells only down from up, so Performed is not produced here.
        var phase = isDown ? InputActionPhase.Started : InputActionPhase.Canceled;
        // A button without a handler gives null and is dropped before the tables are touched.
        Action<InputActionPhase>? handler = button switch
        {
            PadButton.Up => OnGamePadInputDPadUp,
            PadButton.Down => OnGamePadInputDPadDown,
            PadButton.Left => OnGamePadInputDPadLeft,
            PadButton.Right => OnGamePadInputDPadRight,
            PadButton.StickUp => OnGamePadLeftStickUp,
            PadButton.StickDown => OnGamePadLeftStickDown,
            PadButton.StickLeft => OnGamePadLeftStickLeft,
            PadButton.StickRight => OnGamePadLeftStickRight,
            PadButton.A => OnGamePadInputA,
            PadButton.B => OnGamePadInputB,
            PadButton.X => OnGamePadInputX,
            PadButton.Y => OnGamePadInputY,
            PadButton.LeftShoulder => OnGamePadInputLB,
            PadButton.RightShoulder => OnGamePadInputRB,
            PadButton.LeftTrigger => OnGamePadInputLeftTriggerPress,
            PadButton.RightTrigger => OnGamePadInputRightTriggerPress,
            PadButton.LeftStick => OnGamePadInputLeftStickPress,
            PadButton.RightStick => OnGamePadInputRightStickPress,
            PadButton.Select => OnGamePadInputSelect,
            _ => null,
        };
        handler?.Invoke(phase);
    }
}
