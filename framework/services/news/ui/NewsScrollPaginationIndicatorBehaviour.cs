/*
 * Animates one page dot between its resting and its active look. The carousel gives it a page
 * through SetIndex and later switches IsActive; a change of that value starts Animate, which
 * replaces running tweens with new ones. A dot that becomes active also scrolls the list of dots
 * to itself, through a tween that all dots share.
 */
using System.Numerics;
using Engine;
using OrrisKit.Tweens;

namespace OrrisKit;

/// <summary>The dot of one page. The one of the shown page is larger, brighter and kept in view.</summary>
public sealed class NewsScrollPaginationIndicatorBehaviour(CanvasGroup canvas) : Component
{
    /// <summary>The dots' own list moves one way at a time.</summary>
    private static TweenFloat? _scrollTween;

    internal readonly CanvasGroup _canvas = canvas;
    internal Vector2 _scale = new(1.4f);
    internal float _alpha = 0.5f;
    internal float _tweenTime = 0.25f;
    internal ScrollView? _scrollView;
    internal int _paginationCount;

    private int _index;
    private TweenCanvasGroup? _alphaTween;
    private TweenScale? _scaleTween;
    private bool _isActive;

    public int Index => _index;

    public bool IsActive
    {
        get => _isActive;
        set
        {
            // Setting the same value again must not restart the animation.
            if (_isActive == value)
                return;
            _isActive = value;
            Animate();
        }
    }

    public void SetIndex(int index, bool active)
    {
        // The index comes first, because activating the dot scrolls to the place worked out from
        // it.
        _index = index;
        IsActive = active;
    }

    public void Animate()
    {
        // Running tweens are stopped first, or two would write to the same value. The new ones
        // start from the present look, so a quick change doesn't jump.
        _alphaTween?.StopAndDestroy(dontInvokeOnFinishDelegate: true);
        _scaleTween?.StopAndDestroy(dontInvokeOnFinishDelegate: true);
        if (_isActive)
            BringIntoView();
        var scale = _isActive ? _scale : Vector2.One;
        _scaleTween = new TweenScale(SceneObject, SceneObject.Box.Scale, scale) { Creator = this, Time = _tweenTime, UnscaledTime = true };
        _scaleTween.Play();
        _alphaTween = new TweenCanvasGroup(_canvas, _canvas.Alpha, _isActive ? 1 : _alpha) { Creator = this, Time = _tweenTime, UnscaledTime = true };
        _alphaTween.Play();
    }

    public void UpdateNormalizedPos(float value) => _scrollView?.HorizontalPosition = value;

    private void BringIntoView()
    {
        // The tween may belong to another dot; it is stopped so that the newest active dot decides
        // the position.
        _scrollTween?.StopAndDestroy(dontInvokeOnFinishDelegate: true);
        // With fewer than two dots there is nowhere to scroll, and one dot would make the divisor
        // below zero.
        if (_paginationCount < 2 || _scrollView == null)
            return;
        // Spreads the dots from 0 to 1: of five, index 0 gives 0, index 2 gives 0.5 and index 4
        // gives 1.
        var place = _index / (_paginationCount - 1f);
        _scrollTween = new TweenFloat(UpdateNormalizedPos, _scrollView.HorizontalPosition, place) { Creator = this, Time = _tweenTime, UnscaledTime = true };
        _scrollTween.Play();
    }
}
