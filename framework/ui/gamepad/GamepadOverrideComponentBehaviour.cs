/*
 * Puts a place onto the global manager's stack when its object is enabled or when told to from
 * outside; the extension component adds its buttons to the manager's own instead. Both wait in a
 * routine for a manager that may not exist yet, the first for a limited time, the second without
 * limit.
 */
using System.Collections;
using Engine;

namespace OrrisKit;

/// <summary>A screen's own place: it comes onto the stack with its object, or when its popup says so.</summary>
public class GamepadOverrideComponentBehaviour : BaseGamepadOverride
{
    private const double TIME_FOR_REGISTER_PASSED = 2;

    internal bool RegisterOnEnable;

    public void RegisterMyselfOnControlManager() => GameMaster.GamepadControlsOverrideManager?.RegisterOverrideController(this);

    public void UnregisterMyselfOnControlManager() => GameMaster.GamepadControlsOverrideManager?.UnregisterOverrideController(this);

    protected override void OnEnable()
    {
        if (RegisterOnEnable)
            StartRoutine(RegisterWhenPossible());
    }

    protected override void OnDisable()
    {
        if (RegisterOnEnable)
            UnregisterMyselfOnControlManager();
    }

    private IEnumerator RegisterWhenPossible()
    {
        // Looks once a frame until Time.Now has moved on by more than 2; if there is still no
        // manager then, the call below does nothing.
        for (var start = Time.Now; GameMaster.GamepadControlsOverrideManager == null && Time.Now - start <= TIME_FOR_REGISTER_PASSED;)
            yield return null;
        RegisterMyselfOnControlManager();
    }
}

/// <summary>Adds buttons to those that work everywhere.</summary>
public sealed class GamepadOverrideBaseControlsExtensionComponent : GamepadOverrideComponentBehaviour
{
    internal bool ExtendBaseControllsOnCreation;

    private int _originalExtensionKey;
    private bool _isRegistered;

    public void SetupControlsExtensionState(bool isEnabled)
    {
        if (!_isRegistered)
            Log.Error("Controls extension component is not registered to main gamepad override manager");
        else if (isEnabled)
            GameMaster.GamepadControlsOverrideManager?.ExtendBaseButtons(_originalExtensionKey, _baseButtons);
        else
            GameMaster.GamepadControlsOverrideManager?.RemoveBaseButtonsExtension(_originalExtensionKey, _baseButtons);
    }

    /// <summary>
    /// The base OnCreate is not called, so the helpers are not refreshed here; the manager does it
    /// when it takes the buttons in.
    /// </summary>
    protected override void OnCreate() => StartRoutine(Register());

    private IEnumerator Register()
    {
        while (GameMaster.GamepadControlsOverrideManager == null)
            yield return null;
        // The id differs for each component, so the manager can ignore a second request to add the
        // same buttons.
        _originalExtensionKey = GetOriginalId();
        _isRegistered = true;
        if (ExtendBaseControllsOnCreation)
            SetupControlsExtensionState(true);
    }
}
