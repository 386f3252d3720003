using Engine;
using OrrisKit.Tweens;

namespace OrrisKit;

/// <summary>Shows one of two looks, the one for true or the one for false, at once or with a fade between them.</summary>
public class SwitchBehaviour : Component
{
    internal SceneObject? _trueObject;
    internal SceneObject? _falseObject;
    internal CanvasGroup? _trueObjectCanvasGroup;
    internal CanvasGroup? _falseObjectCanvasGroup;
    internal bool _animateCanvasGroup;
    internal float _fadeTime = 0.2f;

    private Tween? _fadeAnimationOfTrueObject;
    private Tween? _fadeAnimationOfFalseObject;
    private bool _wasSet;
    private bool _value;

    public bool IsAnimated => _animateCanvasGroup;

    public bool Value
    {
        get => _value;
        set
        {
            if (_value == value && _wasSet)
                return;
            _wasSet = true;
            _value = value;
            // What is switched off has nobody to fade for, and its fade would never end.
            if (!_animateCanvasGroup || !IsRunning)
            {
                Refresh();
                return;
            }

            if (_trueObjectCanvasGroup == null && _falseObjectCanvasGroup == null)
                Log.Info($"The switch '{SceneObject.Name}' is to fade, but has no canvas group set up.");
            Fade(_trueObject, _trueObjectCanvasGroup, ref _fadeAnimationOfTrueObject, value);
            Fade(_falseObject, _falseObjectCanvasGroup, ref _fadeAnimationOfFalseObject, !value);
        }
    }

    public void SetValue(bool value, bool animate)
    {
        _animateCanvasGroup = animate;
        Value = value;
    }

    /// <summary>Shows the value at once.</summary>
    public void Refresh()
    {
        if (IsDestroyed)
            return;
        _fadeAnimationOfTrueObject?.StopAndDestroy();
        _fadeAnimationOfFalseObject?.StopAndDestroy();
        _trueObject.ChangeActive(_value);
        _falseObject.ChangeActive(!_value);
        _trueObjectCanvasGroup.Enable(_value);
        _falseObjectCanvasGroup.Enable(!_value);
    }

    protected override void OnCreate() => Refresh();

    // Its fades end with it, and must not leave both looks half shown.
    protected override void OnDisable() => Refresh();

    private void Fade(SceneObject? faded, CanvasGroup? group, ref Tween? fade, bool isShown)
    {
        fade?.StopAndDestroy();
        fade = null;
        if (group == null)
            return;
        if (isShown)
            faded.Activate();
        else
            group.BlocksRaycasts = group.IsInteractable = false;
        fade = group.TweenAlpha(this, group.Alpha, isShown ? 1 : 0, _fadeTime, Refresh, unscaledTime: true);
    }
}
