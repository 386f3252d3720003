using System.Numerics;
using OrrisKit.Tweens;
using SkiaSharp;

namespace Tarvello;

/// <summary>One text that rises from where the world was tapped.</summary>
public sealed class ClickInfoSlotBehaviour : Component
{
    private const float PopTime = 0.16f;

    /// <summary>To either side, so that quick taps can be told apart.</summary>
    private const float Drift = 60;

    internal readonly CanvasGroup _canvasGroup = new() { BlocksRaycasts = false };
    internal readonly Label _text = new("", Look.Floating);
    internal Vector2 _vectorToMoveUp = new(0, 130);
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

    public void Animate()
    {
        this.Fade(_canvasGroup, false, _animationTime);
        _currentMoveTween = Box.TweenPosition(this, Box.Position, Box.Position + _vectorToMoveUp + new Vector2(Drift * ((2 * Luck.Dice.NextSingle()) - 1), 0), _animationTime, Reset, unscaledTime: true, Curves.EaseOut);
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
