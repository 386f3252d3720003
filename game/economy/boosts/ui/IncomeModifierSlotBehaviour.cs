using OrrisKit.Tweens;

namespace Tarvello;

/// <summary>One running multiplier with the time that it has left.</summary>
public sealed class IncomeModifierSlotBehaviour : Component
{
    internal Label? _timerLabel;
    internal Picture _icon = null!;
    internal CanvasGroup _canvasGroup = null!;
    internal float _fadeTime = 0.2f;

    private IncomeModyfier? _incomeModifier;
    private int _lastSeconds = -1;
    private Tween? _fadeTween;
    private bool _isDeactivated;

    /// <summary>Also brings back a slot that had begun to fade away.</summary>
    public void Show(IncomeModyfier modifier)
    {
        if (!SceneObject.IsActiveSelf)
            _canvasGroup.Alpha = 0;
        Setup(modifier);
        SetupIcon();
        SceneObject.SetActive(true);
        _isDeactivated = false;
        AnimateIn();
    }

    public void Setup(IncomeModyfier? modifier)
    {
        _incomeModifier = modifier;
        _lastSeconds = -1;
    }

    public void SetupIcon() =>
        _icon.Id = _incomeModifier == null ? "" : GameMaster.ScriptableObjectConfigsManager.Items.GetGraphic(_incomeModifier.ItemId) ?? "";

    public void AnimateIn() => Fade(1, null);

    public void Deactivate()
    {
        _isDeactivated = true;
        Fade(0, SceneObject.Deactivate);
    }

    public void UpdateTimer()
    {
        if (_timerLabel == null || _isDeactivated)
            return;
        if (_incomeModifier == null)
        {
            _timerLabel.Text = "";
            return;
        }

        var seconds = _incomeModifier.SecondsLeft();
        if (seconds <= 0)
            Deactivate();
        else if (seconds != _lastSeconds)
            _timerLabel.Text = StringFormat.Duration(_lastSeconds = seconds);
    }

    protected override void OnUpdate() => UpdateTimer();

    private void Fade(float to, Action? onFinish)
    {
        _fadeTween?.StopAndDestroy(dontInvokeOnFinishDelegate: true);
        _fadeTween = null;
        // Tweens of what is switched off never end.
        if (IsRunning && _canvasGroup.Alpha != to)
        {
            _fadeTween = _canvasGroup.TweenAlpha(this, _canvasGroup.Alpha, to, _fadeTime, onFinish, unscaledTime: true);
            return;
        }

        _canvasGroup.Alpha = to;
        onFinish?.Invoke();
    }
}
