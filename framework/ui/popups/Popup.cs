using Engine;

namespace OrrisKit.PopupSystem;

/// <summary>
/// A screen on a canvas of its own. It is created once, registered with the popup manager under its kind, and lives for the
/// whole run; the manager switches it on and off through the animations that the derived class supplies.
/// </summary>
public abstract class Popup : Component, IPopup
{
    private const float LeastAlphaForBackKey = 0.25f;

    protected object? _lastParameter;
    protected object? _popupType;

    private CanvasGroup? _canvasGroup;
    private Canvas? _canvas;

    internal bool HideAll { get; set; }

    internal bool DontConceal { get; set; }

    internal bool HaveExitButton { get; set; }

    internal bool ShowBackground { get; set; }

    internal bool IsNotAbleToCloseWithBackButton { get; set; }

    internal SceneObject? MainExitButtonParent { get; set; }

    public CanvasGroup? CanvasGroup => _canvasGroup ??= Get<CanvasGroup>();

    public Canvas? Canvas => _canvas ??= Get<Canvas>();

    public Box RectTransform => Box;

    /// <summary>The popup's own place for the gamepad, if it has one.</summary>
    public GamepadOverrideComponentBehaviour? GamepadOverrideComponent => Get<GamepadOverrideComponentBehaviour>();

    public Button? ExitButton { get; private set; }

    public virtual bool IsVisible { get; set; }

    public virtual bool IsBackgroundRequired() => ShowBackground;

    public virtual bool GetDontConceal() => DontConceal;

    /// <summary>A popup that was last shown without a parameter takes every parameter for the same.</summary>
    public virtual bool IsSameParameter(object? parameter) => _lastParameter == null || _lastParameter.Equals(parameter);

    public virtual void SetParameter(object? parameter) => _lastParameter = parameter;

    public virtual bool GetHideAll() => HideAll;

    public virtual void SetPopupType(object popupType) => _popupType = popupType;

    public virtual bool IsAbleToCloseWithBackBtn() => IsVisible && !IsNotAbleToCloseWithBackButton;

    public abstract void AnimateShow(Action onEnabled);

    public abstract void AnimateHide(Action onFinish);

    public abstract void Setup(object? parameter);

    public abstract void OnClickExit();

    public abstract void OnClickAndroidBackBtn();

    public abstract void ResetState();

    protected abstract Button? InstantiateExitButton(SceneObject? parent);

    public virtual void SetDepth(int depth)
    {
        if (Canvas is { } canvas)
            canvas.SetDepth(depth);
        else
            Log.Error("Popup doesn't have canvas");
    }

    /// <summary>Puts the popup's place for the gamepad on top of the others, or takes it away.</summary>
    public virtual void SetupOverrideGamepadControls(bool isEnabled)
    {
        if (GamepadOverrideComponent is not { } place)
            return;
        if (isEnabled)
            place.RegisterMyselfOnControlManager();
        else
            place.UnregisterMyselfOnControlManager();
    }

    protected override void OnEnable()
    {
        CreateExitButton();
        SetupOverrideGamepadControls(true);
    }

    protected override void OnDisable() => SetupOverrideGamepadControls(false);

    protected override void OnLateUpdate() => CheckBackBtn();

    protected virtual void CheckBackBtn()
    {
        if (Input.WasKeyReleased(Key.Escape) && CanvasGroup is { Alpha: > LeastAlphaForBackKey })
            OnClickAndroidBackBtn();
    }

    private void CreateExitButton()
    {
        if (ExitButton != null || !HaveExitButton)
            return;
        ExitButton = InstantiateExitButton(MainExitButtonParent);
        if (ExitButton == null)
        {
            Log.Error("Exit button is null");
            return;
        }

        ExitButton.Box.LocalPosition = default;
        ExitButton.RemoveAllListeners();
        ExitButton.Clicked += OnClickExit;
    }
}
