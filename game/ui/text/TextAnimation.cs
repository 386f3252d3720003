using System.Numerics;
using OrrisKit.Tweens;

namespace Tarvello;

/// <summary>A short text that rises over its place and fades, such as a gain. <see cref="Look.FloatingText"/> makes its picture.</summary>
public sealed class TextAnimation : Component
{
    internal CanvasGroup _canvasGroup = null!;
    internal Label _text = null!;
    internal Box _toMove = null!;
    internal Vector2 _vectorToMoveUp = new(0, 15);
    internal float _animationTime = 1;

    private Tween? _currentMoveTween;
    private Tween? _currentCanvasGroupTween;

    /// <param name="icon">Without a known one it is that of the Jules.</param>
    public void Set(string text, bool withIcon, TextIcon icon)
    {
        Reset();
        _canvasGroup.Alpha = 1;
        _text.Text = withIcon ? text + IconStringGetter.GetIcon(icon == TextIcon.Unknown ? TextIcon.Jule : icon) : text;
        _toMove.Position = Vector2.Zero;
        _currentCanvasGroupTween = _canvasGroup.TweenAlpha(this, 1, 0, _animationTime);
        _currentMoveTween = _toMove.TweenPosition(this, Vector2.Zero, _vectorToMoveUp, _animationTime, () =>
        {
            if (!IsDestroyed)
                _canvasGroup.Enable(false);
        }, unscaledTime: true);
    }

    public void Reset()
    {
        if (IsDestroyed)
            return;
        _text.Text = "";
        _canvasGroup.Alpha = 0;
        _currentMoveTween?.StopAndDestroy(dontInvokeOnFinishDelegate: true);
        _currentCanvasGroupTween?.StopAndDestroy(dontInvokeOnFinishDelegate: true);
    }

    /// <summary>What was still rising when its screen closed must not hang there when it opens again.</summary>
    protected override void OnDisable() => Reset();
}
