using System.Numerics;
using Engine;
using OrrisKit.Tweens;

namespace OrrisKit;

/// <summary>
/// Shows a value from 0 to 1: by the <see cref="Bar"/> on the same object, or by any other object that is cut to that part of
/// the bar's width or height.
/// </summary>
public class UIProgressBar : Component
{
    /// <summary>The fill, a child of this object.</summary>
    internal SceneObject? _image;

    /// <summary>Distance of the fill from the bar's edges.</summary>
    internal float _marginOfMask;

    /// <summary>While <see cref="_animated"/> is set, the bar follows this value every frame.</summary>
    internal float _animatedVal;

    internal bool _animated;
    internal bool _vertical;

    private float _value;
    private Bar? _bar;
    private Tween? _tween;

    /// <summary>Setting it ends an animation without its completion action.</summary>
    public float Value
    {
        get => _value;
        set
        {
            StopTween();
            Show(float.IsNaN(value) ? 0 : Math.Clamp(value, 0, 1));
        }
    }

    public bool IsPaused => _tween?.IsPaused() == true;

    public void TweenToValue(float value, float seconds, Action? onFinish = null)
    {
        StopTween();
        _tween = new TweenFloat(Show, _value, value) { Creator = this, Time = seconds, OnFinished = onFinish };
        _tween.Play();
    }

    public void StopTween()
    {
        _tween?.StopAndDestroy();
        _tween = null;
    }

    public void PauseTween(bool pause)
    {
        if (pause)
            _tween?.Pause();
        else
            _tween?.Play();
    }

    public void UpdateAnimation()
    {
        if (_animated)
            Value = _animatedVal;
    }

    protected override void OnCreate() => _bar = Get<Bar>();

    protected override void OnEnable() => Show(_value);

    protected override void OnUpdate() => UpdateAnimation();

    protected override void OnDisable() => StopTween();

    private void Show(float value)
    {
        _value = value;
        _bar?.Fraction = value;
        if (_image is not { IsDestroyed: false })
            return;
        // Hung on the anchors, the fill keeps its part when the bar is resized.
        var fill = _image.Box;
        fill.AnchorMin = Vector2.Zero;
        fill.AnchorMax = _vertical ? new Vector2(1, value) : new Vector2(value, 1);
        fill.OffsetMin = new Vector2(_marginOfMask);
        fill.OffsetMax = new Vector2(-_marginOfMask);
    }
}

public class UIProgressBarWithLabel : UIProgressBar
{
    internal Label? _label;

    public void SetLabel(string text)
    {
        _label?.Text = text;
    }
}
