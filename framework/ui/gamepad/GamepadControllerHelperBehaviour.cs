using Engine;

namespace OrrisKit;

/// <summary>A small picture that says which button does something.</summary>
public sealed class GamepadControllerHelperBehaviour : Component
{
    /// <summary>Shown as long as a gamepad is connected; otherwise whoever uses the button says when.</summary>
    internal bool _isStandaloneHelper;

    internal Picture? _helperImage;
    internal GamePadButton _button;

    private string? _cachedSprite;

    public string? Sprite => _cachedSprite ??= GamepadOverrideControlsConfig.Config.GetButtonSprite(_button);

    public void Setup(GamePadButton button, bool show)
    {
        _button = button;
        _helperImage?.Id = Sprite ?? "";
        SceneObject.SetActive(show);
    }

    protected override void OnCreate()
    {
        if (!_isStandaloneHelper)
            return;
        // Also while it is hidden: that is when it has to hear that a gamepad has come.
        ListenAlways(EventManager.OnGamepadStateChanged, Refresh);
        Refresh(BaseGamepadOverride.IsGamepadConnected);
    }

    protected override void OnEnable()
    {
        if (_isStandaloneHelper)
            Refresh(BaseGamepadOverride.IsGamepadConnected);
    }

    private void Refresh(bool isConnected) => Setup(_button, isConnected);
}
