using System.Numerics;
using Engine;
using OrrisKit.Tweens;
using SkiaSharp;

namespace OrrisKit;

/// <summary>Animates an object without any code of its own. One that starts anew or is switched off leaves its last animation without its callback.</summary>
public abstract class TweenComponent : Component
{
    /// <summary>Seconds for one way.</summary>
    internal float Time;

    internal bool RunOnEnable;
    internal bool Loop;

    private protected Tween? _tween;

    private protected void Run(Tween tween, Action onFinish)
    {
        Stop();
        _tween = tween;
        tween.Creator = this;
        tween.Time = Time;
        tween.OnFinished = onFinish;
        tween.Play();
    }

    private protected void Stop()
    {
        _tween?.StopAndDestroy();
        _tween = null;
    }
}

/// <summary>Goes from one colour to another, and back again when it loops.</summary>
public sealed class TweenCycleColorComponent : TweenComponent
{
    /// <summary>Something of the world; <see cref="ToChange"/> goes before it.</summary>
    internal Graphic ToChange2 = null!;

    internal Graphic? ToChange;
    internal SKColor To;
    internal SKColor From;

    /// <param name="fadeDirection">False begins at the end.</param>
    /// <param name="onFinish">Called once, after the first way.</param>
    public void Play(bool fadeDirection, Action? onFinish = null)
    {
        var (from, to) = fadeDirection ? (From, To) : (To, From);
        Run(new TweenColor(ToChange ?? ToChange2, from, to), () =>
        {
            if (Loop)
                Play(!fadeDirection);
            onFinish?.Invoke();
        });
    }

    protected override void OnEnable()
    {
        if (RunOnEnable)
            Play(fadeDirection: true);
    }

    protected override void OnDisable() => Stop();
}

/// <summary>Turns an object, again and again until it is switched off.</summary>
public sealed class TweenRotationComponent : TweenComponent
{
    internal SceneObject ToRotate = null!;

    /// <summary>Degrees, counter-clockwise.</summary>
    internal float To;

    internal float From;
    internal bool BackAndForth;

    private bool _isInverted;

    /// <param name="onFinish">Called once, after the first turn, unless the component loops.</param>
    public void Play(Action? onFinish = null)
    {
        var (from, to) = _isInverted ? (To, From) : (From, To);
        Run(new TweenRotation(from, to, ToRotate, useLocal: false), () =>
        {
            if (!Loop)
                onFinish?.Invoke();
            _isInverted ^= BackAndForth;
            Play();
        });
    }

    protected override void OnEnable()
    {
        if (RunOnEnable)
            Play();
    }
}

/// <summary>Moves an object between two places. It remembers which way comes next, also while it is switched off.</summary>
public abstract class TweenMoveComponent : TweenComponent
{
    internal Vector2 To;
    internal Vector2 From;

    /// <summary>The next way leads back.</summary>
    internal bool LoopBackAndForth;

    private bool _isInverted;

    /// <param name="onFinish">Called once, after the first way.</param>
    public void Play(Action? onFinish = null) => Run(_isInverted ? GetTween(To, From) : GetTween(From, To), () =>
    {
        _isInverted ^= LoopBackAndForth;
        if (Loop)
            Play();
        onFinish?.Invoke();
    });

    public abstract Tween GetTween(Vector2 from, Vector2 to);

    public void Pause() => _tween?.Pause();

    /// <summary>Goes on after a pause.</summary>
    public void StopPause() => _tween?.Play();

    public bool IsFinished() => _tween?.IsFinished() ?? true;

    /// <summary>Holds until the end of this way.</summary>
    public void MultiplySpeed(float timeMultiplication) => _tween?.MultiplySpeed(timeMultiplication);

    /// <summary>The last frame may lie beyond the end, where nothing must come to rest.</summary>
    private protected static float Limit(float progress) => Math.Min(1, progress);

    protected override void OnEnable()
    {
        if (RunOnEnable)
            Play();
    }

    protected override void OnDisable() => Stop();
}

/// <summary>Moves along two curves, one for each direction, with a shiver on top.</summary>
public sealed class TweenRectTransformWhichAnimationCurve : TweenMoveComponent
{
    internal Box ToMove = null!;
    internal AnimationCurve _animationCurveX = Curves.Linear;
    internal AnimationCurve _animationCurveY = Curves.Linear;
    internal AnimationCurve _animationRandomizerWetDry = static _ => 0;

    public override Tween GetTween(Vector2 from, Vector2 to) =>
        new TweenPositionCurveControlled(ToMove, from, to) { XCurve = _animationCurveX, YCurve = _animationCurveY, RandomizerWetDry = _animationRandomizerWetDry, AnimationCurve = Limit };
}

/// <summary>Moves in a straight line.</summary>
public sealed class TweenTransformPosition : TweenMoveComponent
{
    /// <summary>Moved by its place from its anchors, when there is no <see cref="ToMoveTransform"/>.</summary>
    internal Box ToMove = null!;

    /// <summary>Moved by its place in its parent.</summary>
    internal SceneObject? ToMoveTransform;

    internal AnimationCurve _animationCurve = Curves.Linear;

    public override Tween GetTween(Vector2 from, Vector2 to)
    {
        Tween tween = ToMoveTransform != null ? new TweenPosition(ToMoveTransform, from, to, local: true) : new TweenRectTransformPosition(from, to, ToMove);
        tween.AnimationCurve = progress => _animationCurve(Limit(progress));
        return tween;
    }
}
