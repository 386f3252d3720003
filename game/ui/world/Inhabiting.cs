/*
 * Moves one inhabitant's Box as a function of the clock, not by adding steps, so no drift builds
 * up. OnCreate records the resting place and a phase from its coordinates, and OnEnable restarts
 * its age. In each update Move sets position, rotation or scale first, and the growing spring may
 * then replace the scale. _side carries the facing from Roam into that spring.
 */
using System.Numerics;
using OrrisKit.Tweens;

namespace Tarvello;

/// <summary>Keeps a creature or thing of the world in its gentle motion.</summary>
internal sealed class Inhabiting(Inhabitant thing) : Component
{
    private const float SecondsToGrow = 0.6f;

    private float _phase;
    private double _arrival;
    private Vector2 _home;
    private float _side = 1;

    protected override void OnCreate()
    {
        // Motions add their offset to this point, so it is read before Move first changes
        // Box.Position.
        _home = Box.Position;
        // Neighbours must not move in step.
        _phase = (thing.X * 0.037f) + (thing.Y * 0.011f);
    }

    protected override void OnEnable() => _arrival = Time.Now;

    protected override void OnUpdate()
    {
        Move();
        // Must follow Move, because the spring overwrites the scale that Breathe or Roam has just
        // set; with Research 0 nothing grows.
        if (thing.Research > 0 && Time.Now - _arrival is var age and < SecondsToGrow)
            Box.Scale = new Vector2(_side, 1) * Curves.Spring((float)age / SecondsToGrow);
        else if (thing.Motion is not (Motion.Breathe or Motion.Swim or Motion.Wander))
            Box.Scale = Vector2.One;
    }

    private void Move()
    {
        var t = (float)Time.Now + _phase;
        switch (thing.Motion)
        {
            case Motion.Breathe:
                Box.Scale = new Vector2(_side * (1 - (0.012f * MathF.Sin(t * 2.1f))), 1 + (0.022f * MathF.Sin(t * 2.1f)));
                break;
            case Motion.Sway:
                Box.Rotation = 2.4f * MathF.Sin(t * 1.1f);
                break;
            case Motion.Hover:
                Box.Position = _home + new Vector2(4 * MathF.Sin(t * 0.5f), 7 * MathF.Sin(t * 0.9f));
                break;
            case Motion.Swim:
                Roam(t, 0.11f, 90, 6 * MathF.Sin(t * 1.3f));
                break;
            case Motion.Wander:
                Roam(t, 0.07f, 34, 2.5f * Math.Abs(MathF.Sin(t * 2.4f)));
                break;
            case Motion.Drift:
                Box.Position = _home + new Vector2(60 * MathF.Sin(t * 0.07f), 0);
                break;
            case Motion.Fall:
                Box.Position = _home + new Vector2(8 * MathF.Sin(t * 0.4f), 8 * MathF.Sin((t * 0.4f) + 0.6f));
                break;
        }
    }

    /// <summary>To and fro, looking the way it goes. The pictures look to the left.</summary>
    private void Roam(float t, float pace, float way, float rise)
    {
        Box.Position = _home + new Vector2(way * MathF.Sin(t * pace * MathF.Tau), rise);
        // The cosine is the slope of the sine above, so its sign tells the direction; pace 0.11
        // makes one round in about 9 seconds.
        var isGoingRight = MathF.Cos(t * pace * MathF.Tau) > 0;
        _side = isGoingRight ? -1 : 1;
        Box.Scale = new Vector2(_side, 1);
    }
}
