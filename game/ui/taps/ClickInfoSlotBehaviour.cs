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

    internal CanvasGroup _canvasGroup = null!;
    internal Label _text = null!;
    internal Box _toMove = null!;
    internal Vector2 _vectorToMoveUp = new(0, 130);
    internal SKColor _basicColor = SKColors.White;
    internal float _animationTime = 1;

    private Tween? _currentMoveTween;
    private Tween? _currentCanvasGroupTween;

    public static SceneObject Create()
    {
        var (text, group) = (new Label("", Look.Floating), new CanvasGroup { BlocksRaycasts = false });
        var slot = new SceneObject("Gain", text, group).Size(440, 64).At(Anchor.BottomLeft).PivotAt(0.5f, 0.5f);
        slot.Add(new ClickInfoSlotBehaviour { _canvasGroup = group, _text = text, _toMove = slot.Box });
        return slot;
    }

    /// <param name="place">In the rectangle below which the text hangs, from its lower left corner.</param>
    public void Set(Vector2 place, string text, SKColor? color)
    {
        _text.Color = color ?? _basicColor;
        _canvasGroup.Alpha = 1;
        SceneObject.Activate();
        _text.Text = text;
        _toMove.Position = place;
    }

    public void Animate()
    {
        _currentCanvasGroupTween = _canvasGroup.TweenAlpha(this, 1, 0, _animationTime, animationCurve: Curves.EaseIn);
        _currentMoveTween = _toMove.TweenPosition(this, _toMove.Position, _toMove.Position + _vectorToMoveUp + new Vector2(Drift * ((2 * Luck.Dice.NextSingle()) - 1), 0), _animationTime, Reset, unscaledTime: true, Curves.EaseOut);
        new TweenScale(_toMove, new Vector2(0.6f), Vector2.One) { Creator = this, Time = PopTime, UnscaledTime = true, AnimationCurve = Curves.EaseOut }.Play();
    }

    public void Reset()
    {
        if (IsDestroyed)
            return;
        _text.Text = "";
        _canvasGroup.Alpha = 0;
        _currentMoveTween?.StopAndDestroy(dontInvokeOnFinishDelegate: true);
        _currentCanvasGroupTween?.StopAndDestroy(dontInvokeOnFinishDelegate: true);
        _currentMoveTween = _currentCanvasGroupTween = null;
        SceneObject.Deactivate();
    }
}
