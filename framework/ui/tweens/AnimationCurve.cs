using System.Numerics;

namespace OrrisKit.Tweens;

/// <summary>
/// How far an animation has come at a moment, both from 0 to 1; some curves swing beyond their end. A slow frame may ask for a moment after
/// the last one, and whatever has arrived by then stays.
/// </summary>
public delegate float AnimationCurve(float time);

public static class Curves
{
    public static AnimationCurve Linear { get; } = static t => t;

    /// <summary>Sets off gently and comes to rest gently.</summary>
    public static AnimationCurve EaseInOut { get; } = Keys((0, 0), (1, 1));

    public static AnimationCurve EaseIn { get; } = static t => t >= 1 ? 1 : t * t;

    public static AnimationCurve EaseOut { get; } = static t => t >= 1 ? 1 : 1 - ((1 - t) * (1 - t));

    /// <summary>Overshoots a little and settles, as things do that pop up.</summary>
    public static AnimationCurve Spring { get; } = static t => t >= 1 ? 1 : 1 + (2.7f * MathF.Pow(t - 1, 3)) + (1.7f * MathF.Pow(t - 1, 2));

    /// <summary>A smooth line through points given in the order of time; before the first and after the last it stays level.</summary>
    public static AnimationCurve Keys(params (float Time, float Value)[] keys) => time =>
    {
        if (time <= keys[0].Time)
            return keys[0].Value;
        for (var i = 1; i < keys.Length; i++)
        {
            if (time > keys[i].Time)
                continue;
            var (from, to) = (keys[i - 1], keys[i]);
            var t = (time - from.Time) / (to.Time - from.Time);
            return from.Value + ((to.Value - from.Value) * t * t * (3 - (2 * t)));
        }

        return keys[^1].Value;
    };
}

public sealed record Vector3AnimationCurve(AnimationCurve _CurveX, AnimationCurve _CurveY, AnimationCurve _CurveZ)
{
    public Vector3 Evaluate(float time) => new(_CurveX(time), _CurveY(time), _CurveZ(time));
}
