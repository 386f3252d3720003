using OrrisKit.Tweens;

namespace Tarvello;

/// <summary>An on-off switch, drawn as a slider with two places. <see cref="Look.Toggle"/> makes its picture.</summary>
public sealed class FancyToggle : Component
{
    private const float SlideTime = 0.12f;

    internal Slider? _slider;

    private bool _isOn;
    private Tween? _slide;

    /// <summary>Only the player's own taps raise these, in this order.</summary>
    public event Action? OnStateChanged;

    public event Action<bool>? OnStateChangedWithBoolValue;

    public bool IsOn
    {
        get => _isOn;
        set
        {
            _isOn = value;
            Refresh();
        }
    }

    public void OnClickChange()
    {
        var from = _slider!.Value;
        IsOn = !IsOn;
        _slide = new TweenFloat(value => _slider.SetSilently(value), from, _slider.Value) { Creator = this, Time = SlideTime, UnscaledTime = true };
        _slider.SetSilently(from);
        _slide.Play();
        OnStateChanged?.Invoke();
        OnStateChangedWithBoolValue?.Invoke(IsOn);
    }

    protected override void OnCreate() => Refresh();

    private void Refresh()
    {
        _slide?.StopAndDestroy();
        _slider?.SetSilently(_isOn ? 1 : 0);
    }
}
