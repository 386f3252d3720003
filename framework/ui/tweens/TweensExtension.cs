/*
 * Builds a tween, fills in its settings and plays it at once, returning it so that the caller can
 * pause or stop it. TweenAlpha leaves taps and earlier fades of the group alone, but a later
 * Fades.Fade on that group stops it and drops its onFinish.
 */
using System.Numerics;
using Engine;

namespace OrrisKit.Tweens;

/// <summary>The two most frequent animations in one call.</summary>
public static class TweensExtension
{
    public static Tween TweenPosition(
        this Box rect, Component Creator, Vector2 from, Vector2 to, float time,
        Action? onFinish = null, bool unscaledTime = false, AnimationCurve? animationCurve = null) =>
        Start(new TweenRectTransformPosition(from, to, rect), Creator, time, onFinish, unscaledTime, animationCurve);

    public static Tween TweenAlpha(
        this CanvasGroup canvasGroup, Component Creator, float from, float to, float time,
        Action? onFinish = null, bool unscaledTime = false, AnimationCurve? animationCurve = null, float delay = 0) =>
        Start(new TweenCanvasGroup(canvasGroup, from, to) { Delay = delay }, Creator, time, onFinish, unscaledTime, animationCurve);

    private static Tween Start(Tween tween, Component creator, float time, Action? onFinish, bool unscaledTime, AnimationCurve? curve)
    {
        tween.Creator = creator;
        tween.Time = time;
        tween.OnFinished = onFinish;
        tween.UnscaledTime = unscaledTime;
        tween.AnimationCurve = curve;
        // Comes last because Play refuses a tween whose Creator is missing or destroyed; the tween
        // is returned even then.
        tween.Play();
        return tween;
    }
}
