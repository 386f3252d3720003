/*
 * Moves a reusable icon along a slightly random curve and reports when it lands. The panel that
 * owns the icons resets one, launches it and gets it back hidden, because landing deactivates the
 * object instead of destroying it. At most one tween is kept per icon, and cutting it short drops
 * its landing callback.
 */
using System.Numerics;
using OrrisKit.Tweens;

namespace Tarvello;

/// <summary>One icon on its way to a balance.</summary>
public sealed class ClickAnimationBehaviour : Component
{
    private const float Shiver = 20;

    /// <summary>
    /// The two axes follow different curves, so the path bends instead of running straight to the
    /// balance.
    /// </summary>
    internal AnimationCurve _xCurve = Curves.EaseInOut;
    internal AnimationCurve _yCurve = Curves.EaseIn;

    /// <summary>How much of the random offset applies: none where the icon starts and lands.</summary>
    internal AnimationCurve _randomizerWetDry = static t => MathF.Sin(Math.Clamp(t, 0, 1) * MathF.PI) * 2.4f;

    internal float _animationTime = 0.65f;

    private Tween? _tween;

    internal static SceneObject Create(string picture)
    {
        var icon = Look.Icon(picture, 46, "Flying").At(Anchor.Center);
        icon.Add(new ClickAnimationBehaviour());
        return icon;
    }

    public void LaunchAnimation(Vector2 from, Vector2 to, Action? onFinish)
    {
        SceneObject.Activate();
        // An icon launched again in mid-flight drops its old flight without calling that flight's
        // callback.
        _tween?.StopAndDestroy(dontInvokeOnFinishDelegate: true);
        Box.LocalPosition = from;
        _tween = new TweenPositionCurveControlled(Box, from, to)
        {
            Creator = this,
            Time = _animationTime,
            XCurve = _xCurve,
            YCurve = _yCurve,
            RandomizerWetDry = _randomizerWetDry,
            XModiierRandomizer = Offset(),
            YModiierRandomizer = Offset(),
            OnFinished = () =>
            {
                onFinish?.Invoke();
                OnFinish();
            },
        };
        _tween.Play();
    }

    public void OnFinish() => SceneObject.Deactivate();

    /// <summary>
    /// Also used when the panel prepares its icons, so it has to work before any flight has begun.
    /// An interrupted flight is not reported as landed.
    /// </summary>
    public void Reset()
    {
        if (IsDestroyed)
            return;
        _tween?.StopAndDestroy(dontInvokeOnFinishDelegate: true);
        _tween = null;
        SceneObject.Deactivate();
    }

    /// <summary>
    /// Gives a value from -20 up to but not including 20: a roll of 0 yields -20, 0.5 yields 0 and
    /// 0.75 yields 10.
    /// </summary>
    private static float Offset() => Shiver * ((2 * Luck.Dice.NextSingle()) - 1);
}
