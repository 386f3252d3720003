using System.Numerics;
using OrrisKit.Tweens;
using SkiaSharp;

namespace Tarvello;

/// <summary>One text that rises from where the world was tapped.</summary>
public sealed class ClickInfoSlotBehaviour : Component
{
    private const float PopTime = 0.16f;

    /// <summary>Steps aside at once, for the next text may already begin in its place.</summary>
    private static readonly AnimationCurve Aside = static t => Curves.EaseOut(Math.Min(1, t * 4));

    /// <summary>Slows down a little, but never so much that the next one catches up with it.</summary>
    private static readonly AnimationCurve Rise = static t => t * (1.4f - (0.4f * t));

    internal readonly CanvasGroup _canvasGroup = new() { BlocksRaycasts = false };
    internal readonly Label _text = new("", Look.Floating) { FitsWidth = true };
    internal Vector2 _vectorToMoveUp = new(0, 190);
    internal SKColor _basicColor = SKColors.White;
    internal float _animationTime = 1;

    private Tween? _currentMoveTween;

    public static SceneObject Create()
    {
        var slot = new ClickInfoSlotBehaviour();
        return new SceneObject("Gain", slot._text, slot._canvasGroup, slot).Size(440, 64).At(Anchor.BottomLeft).PivotAt(0.5f, 0.5f);
    }

    /// <param name="place">In the rectangle below which the text hangs, from its lower left corner.</param>
    public void Set(Vector2 place, string text, SKColor? color)
    {
        _text.Color = color ?? _basicColor;
        _canvasGroup.Alpha = 1;
        SceneObject.Activate();
        _text.Text = text;
        Box.Position = place;
    }

    /// <param name="side">-1 passes to the left of the texts before it, 1 to the right, 0 goes straight up.</param>
    public void Animate(int side)
    {
        this.Fade(_canvasGroup, false, _animationTime);
        var place = Box.LocalPosition;
        _currentMoveTween = new TweenPositionCurveControlled(Box, place, place + _vectorToMoveUp + new Vector2(side * Box.Width / 2, 0))
        {
            Creator = this,
            Time = _animationTime,
            UnscaledTime = true,
            XCurve = Aside,
            YCurve = Rise,
            OnFinished = Reset,
        };
        _currentMoveTween.Play();
        new TweenScale(Box, new Vector2(0.6f), Vector2.One) { Creator = this, Time = PopTime, UnscaledTime = true, AnimationCurve = Curves.EaseOut }.Play();
    }

    public void Reset()
    {
        if (IsDestroyed)
            return;
        _text.Text = "";
        this.Fade(_canvasGroup, false, time: 0);
        _currentMoveTween?.StopAndDestroy(dontInvokeOnFinishDelegate: true);
        _currentMoveTween = null;
        SceneObject.Deactivate();
    }
}
