using System.Numerics;
using OrrisKit.Tweens;

namespace Tarvello;

/// <summary>How it answers a tap and a greeting.</summary>
internal sealed partial class WorldView
{
    private const float ReachOfTouch = 120;
    private const double SecondsOfTouch = 1.75;
    private const double SecondsOfGreeting = 1.2;
    private const float SecondsOfHop = 0.35f;

    private Vector2 _touch;
    private double _touchTime = double.NegativeInfinity;
    private Vector2 _ring;
    private double _ringTime = double.NegativeInfinity;
    private Func<float, float>? _ringRadius;

    /// <summary>Everything near makes way, hops or shakes.</summary>
    public void Touch(Vector2 worldPoint)
    {
        _touch = ToScene(worldPoint);
        _touchTime = Time.Now;
    }

    /// <summary>A ring of light runs out over the world: whoever it passes hops once.</summary>
    /// <param name="middle">In the painted world, X from its middle.</param>
    /// <param name="radius">After so many seconds.</param>
    public void Greet(Vector2 middle, Func<float, float> radius) => (_ring, _ringTime, _ringRadius) = (middle, Time.Now, radius);

    private Pose AnswerRing(WorldThing thing, Pose pose, float since)
    {
        if (thing.Motion is Motion.Still or Motion.Sway or Motion.Turn)
            return pose;
        var distance = (pose.Place - _ring).Length();
        // The moment at which it came by lies between two of its radii.
        var passed = since - SecondsOfHop;
        while (passed < since && _ringRadius!(passed) < distance)
            passed += SecondsOfHop / 12;
        return passed >= since ? pose : pose with { Place = pose.Place - new Vector2(0, 18 * MathF.Sin(MathF.PI * Math.Clamp((since - passed) / SecondsOfHop, 0, 1))) };
    }

    private Pose AnswerTouch(WorldThing thing, Pose pose, float since)
    {
        var away = pose.Place - _touch;
        if (thing.IsStanding)
            away.Y -= thing.Height * pose.Scale.Y / 2;
        var distance = away.Length();
        if (distance >= ReachOfTouch || distance < 1)
            return pose;
        var near = 1 - (distance / ReachOfTouch);
        switch (thing.Motion)
        {
            case Motion.Swim or Motion.School or Motion.Fly or Motion.Hover:
                // Aside within a quarter of a second, and slowly back.
                var way = since < 0.25f ? Curves.EaseOut(since / 0.25f) : 1 - Curves.EaseInOut((since - 0.25f) / 1.5f);
                return pose with { Place = pose.Place + (away / distance * 60 * near * way) };
            case Motion.Sway or Motion.Still when thing.Family is 4 or 5:
                return pose with { Turn = pose.Turn + (5 * near * MathF.Sin(since * 22) * MathF.Exp(-since * 4)) };
            case Motion.Walk or Motion.Breathe when since < 0.35f:
                return pose with { Place = pose.Place - new Vector2(0, 16 * near * MathF.Sin(MathF.PI * since / 0.35f)) };
            default:
                return pose;
        }
    }
}
