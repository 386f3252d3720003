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
            ShowWithFade(_trueObject, _trueObjectCanvasGroup, value);
            ShowWithFade(_falseObject, _falseObjectCanvasGroup, !value);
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
        _trueObject.ChangeActive(_value);
        _falseObject.ChangeActive(!_value);
        this.Fade(_trueObjectCanvasGroup, _value, time: 0);
        this.Fade(_falseObjectCanvasGroup, !_value, time: 0);
    }

    protected override void OnCreate() => Refresh();

    private void ShowWithFade(SceneObject? look, CanvasGroup? group, bool isShown)
    {
        if (group == null)
            return;
        if (isShown)
            look.Activate();
        this.Fade(group, isShown, _fadeTime, then: Refresh);
    }
}
