using System.Numerics;
using Engine;
using SkiaSharp;

namespace OrrisKit.Tweens;

public class TweenCanvasGroup(CanvasGroup canvasGroup, float from, float to) : Tween
{
    internal CanvasGroup Group => canvasGroup;

    protected float End => to;

    protected override void DoProgress(float progress) => canvasGroup.Alpha = Lerp(from, to, progress);
}

public sealed class TweenFloat(Action<float> onChange, float from, float to) : Tween
{
    protected override void DoProgress(float progress) => onChange(Lerp(from, to, progress));
}

public sealed class TweenColor(Action<SKColor> onColorChanged, SKColor from, SKColor to) : Tween
{
    public TweenColor(Graphic graphic, SKColor from, SKColor to) : this(color => graphic.Color = color, from, to)
    {
    }

    protected override void DoProgress(float progress) => onColorChanged(Shades.Mixed(from, to, progress));
}

/// <summary>Brings several graphics to one colour together.</summary>
public sealed class TweenRendererColor(Graphic[] targets, SKColor from, SKColor to) : Tween
{
    public TweenRendererColor(Graphic[] targets, SKColor to) : this(targets, targets[0].Color, to)
    {
    }

    public TweenRendererColor(Graphic target, SKColor from, SKColor to) : this([target], from, to)
    {
    }

    protected override void DoProgress(float progress)
    {
        var color = Shades.Mixed(from, to, progress);
        foreach (var target in targets)
            target.Color = color;
    }
}

/// <summary>Moves an object in a straight line. It may end a little beyond; set the end value in <see cref="Tween.OnFinished"/> where that shows.</summary>
public sealed class TweenPosition(SceneObject transform, Vector2 from, Vector2 to, bool local) : Tween
{
    /// <summary>Gives the coordinates themselves, both alike.</summary>
    public AnimationCurve? TimeToValueCurve { get; set; }

    protected override void DoProgress(float progress)
    {
        var place = TimeToValueCurve is { } curve ? new Vector2(curve(progress)) : from + (progress * (to - from));
        if (local)
            transform.Box.LocalPosition = place;
        else
            transform.Box.WorldPosition = place;
    }
}

/// <summary>Moves a rectangle along two curves of its own, with a shiver on top that fades in and out.</summary>
public sealed class TweenPositionCurveControlled(Box target, Vector2 from, Vector2 to) : Tween
{
    private readonly float _xDistance = to.X - from.X;
    private readonly float _yDistance = to.Y - from.Y;

    public AnimationCurve XCurve { get; set; } = Curves.Linear;

    public AnimationCurve YCurve { get; set; } = Curves.Linear;

    public AnimationCurve RandomizerWetDry { get; set; } = static _ => 0;

    public float XModiierRandomizer { get; set; } = 1;

    public float YModiierRandomizer { get; set; } = 1;

    protected override void DoProgress(float progress)
    {
        var shiver = RandomizerWetDry(Progress);
        target.LocalPosition = new Vector2(
            from.X + (_xDistance * XCurve(progress)) + (shiver * XModiierRandomizer),
            from.Y + (_yDistance * YCurve(progress)) + (shiver * YModiierRandomizer));
    }
}

/// <summary>Moves a rectangle between two places measured from its anchors.</summary>
public sealed class TweenRectTransformPosition(Vector2 from, Vector2 to, Box target) : Tween
{
    protected override void DoProgress(float progress) => target.Position = from + (Limit(progress) * (to - from));
}

/// <summary>Turns an object about the axis that points out of the screen, the only one that a flat picture has.</summary>
public sealed class TweenRotation(AnimationCurve angle, SceneObject target, bool useLocal) : Tween
{
    public TweenRotation(float from, float to, SceneObject target, bool useLocal) : this(progress => Lerp(from, to, progress), target, useLocal)
    {
    }

    public TweenRotation(SceneObject target, Vector3AnimationCurve rotationAnimation, bool useLocal)
        : this(progress => rotationAnimation.Evaluate(progress).Z, target, useLocal)
    {
    }

    protected override void DoProgress(float progress)
    {
        var degrees = angle(progress);
        for (var above = useLocal ? null : target.Parent; above != null; above = above.Parent)
            degrees -= above.Box.Rotation;
        target.Box.Rotation = degrees;
    }
}

public sealed class TweenScale(Box rectangle, Vector2 from, Vector2 to) : Tween
{
    public TweenScale(SceneObject transform, Vector2 from, Vector2 to) : this(transform.Box, from, to)
    {
    }

    /// <summary>Gives the scale itself, alike in both directions.</summary>
    public AnimationCurve? TimeToValueCurve { get; set; }

    protected override void DoProgress(float progress) =>
        rectangle.Scale = TimeToValueCurve is { } curve ? new Vector2(curve(progress)) : from + (Limit(progress) * (to - from));
}
