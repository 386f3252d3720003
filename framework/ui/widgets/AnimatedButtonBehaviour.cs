using System.Numerics;
using Engine;
using OrrisKit.Tweens;
using SkiaSharp;

namespace OrrisKit;

/// <summary>Catches the pointer over its rectangle and squeezes something else while it is pressed. It can tell a long press from a click.</summary>
public sealed class AnimatedButtonBehaviour : Graphic, IPointerDown, IPointerUp, IPointerEnter, IPointerExit
{
    /// <summary>Seconds that turn a press into a hold.</summary>
    public const float HOLD_TIME = 0.3f;

    private const float SqueezeTime = 0.15f;
    private const float Squeezed = 0.8f;

    internal SceneObject? AnimationTarget;
    internal Action? OnClick;
    internal Action? OnButtonDown;
    internal bool HoldFunctionalityEnabled;
    internal Action? OnHold;
    internal Action? OnHoldFinished;

    private bool _isInteractable = true;
    private bool _isClicked;
    private bool _isOnTarget;
    private bool _isHolding;
    private float _time;
    private Tween? _tween;

    public bool IsInteractable
    {
        get => _isInteractable;
        set
        {
            if (_isInteractable == value)
                return;
            _isInteractable = value;
            if (value)
                return;
            FinishHolding();
            AnimateOut();
        }
    }

    public void AnimateIn() => Animate(isClicked: true);

    public void AnimateOut()
    {
        _isClicked = false;
        Animate(isClicked: false);
    }

    public void Animate(bool isClicked)
    {
        if (AnimationTarget == null || !IsRunning)
            return;
        _tween?.StopAndDestroy();
        _tween = new TweenScale(AnimationTarget, AnimationTarget.Box.Scale, new Vector2(isClicked ? Squeezed : 1)) { Creator = this, Time = SqueezeTime, UnscaledTime = true };
        _tween.Play();
    }

    /// <summary>Ends a hold before the finger lifts, which then does nothing more.</summary>
    public void FinishHolding()
    {
        if (!_isHolding)
            return;
        _isHolding = _isClicked = false;
        OnHoldFinished?.Invoke();
    }

    public void OnPointerDown(PointerEvent pointer)
    {
        if (pointer.IsDragging || !_isInteractable)
        {
            AnimateOut();
            return;
        }

        _time = 0;
        _isClicked = _isOnTarget = true;
        AnimateIn();
        OnButtonDown?.Invoke();
    }

    public void OnPointerUp(PointerEvent pointer)
    {
        // A hold ends when no finger is left. When holding was switched off meanwhile, this is a release like any other.
        if (_isHolding && HoldFunctionalityEnabled)
            return;
        _isHolding = false;
        var isClick = !pointer.IsDragging && _isInteractable && _isClicked && _isOnTarget;
        AnimateOut();
        if (isClick)
            OnClick?.Invoke();
    }

    public void OnPointerEnter(PointerEvent pointer) => _isOnTarget = true;

    public void OnPointerExit(PointerEvent pointer) => _isOnTarget = false;

    protected override void Draw(Painter painter, SKRect bounds)
    {
    }

    protected override void OnUpdate()
    {
        if (!HoldFunctionalityEnabled || !_isInteractable || !_isClicked)
            return;
        if (_isHolding)
        {
            if (Input.Touches.Count > 0)
                return;
            FinishHolding();
            AnimateOut();
            return;
        }

        _time += Time.UnscaledDelta;
        if (_time < HOLD_TIME)
            return;
        _isHolding = true;
        OnHold?.Invoke();
    }

    /// <summary>The release will not reach it any more.</summary>
    protected override void OnDisable()
    {
        base.OnDisable();
        FinishHolding();
        _isClicked = false;
        if (_tween == null)
            return;
        _tween.StopAndDestroy();
        AnimationTarget?.Box.Scale = Vector2.One;
    }
}
