using System.Numerics;
using OrrisKit.Tweens;

namespace Tarvello;

/// <summary>A short text that rises over its place and fades, such as a gain.</summary>
public sealed class TextAnimation(TextStyle style) : Component
{
    internal readonly CanvasGroup _canvasGroup = new() { Alpha = 0, BlocksRaycasts = false };
    internal readonly Label _text = new("", style);
    internal Vector2 _vectorToMoveUp = new(0, 15);
    internal float _animationTime = 1;

    private Tween? _currentMoveTween;

    internal SceneObject Create(string name) => new(name, _canvasGroup, this) { new SceneObject("Text", _text).Fill() };

    /// <param name="icon">Without a known one it is that of the Jules.</param>
    public void Set(string text, bool withIcon, TextIcon icon)
    {
        Reset();
        _canvasGroup.Alpha = 1;
        _text.Text = withIcon ? text + IconStringGetter.GetIcon(icon == TextIcon.Unknown ? TextIcon.Jule : icon) : text;
        _text.Box.Position = Vector2.Zero;
        this.Fade(_canvasGroup, false, _animationTime);
        _currentMoveTween = _text.Box.TweenPosition(this, Vector2.Zero, _vectorToMoveUp, _animationTime, unscaledTime: true);
    }

    public void Reset()
    {
        if (IsDestroyed)
            return;
        _text.Text = "";
        this.Fade(_canvasGroup, false, time: 0);
        _currentMoveTween?.StopAndDestroy(dontInvokeOnFinishDelegate: true);
    }

    /// <summary>What was still rising when its screen closed must not hang there when it opens again.</summary>
    protected override void OnDisable() => Reset();
}
