/*
 * Shows stamina as thirty fireflies in a jar, flying or asleep. Show turns stamina into a number
 * of awake ones and staggers the start of each change; OnUpdate then advances the flight clock and
 * moves each wakeness towards 0 or 1. Draw blends each firefly between its bed and its flight path
 * by that wakeness, and paints the inside, the sleepers, the awake ones and the glass in that
 * order. Indices below _awake are the ones awake.
 */
using System.Numerics;
using SkiaSharp;

namespace Tarvello;

/// <summary>Each firefly is a point of stamina: the awake ones fly, the others sleep on the branch and in the moss.</summary>
internal sealed class FireflyJar : Graphic
{
    /// <summary>The jar holds no more. Who has more stamina sees the share.</summary>
    private const int Most = 30;

    private const int OnBranch = 9;
    private const double SecondsToWake = 0.5;
    private const double BetweenTwo = 0.03;
    private const float Loop = 12;
    private const int PicturesPerSecond = 24;
    private const string Inside = "things/mine/jar-inside";
    private const string Glass = "things/mine/jar-glass";
    private const string Awake = "things/mine/firefly";
    private const string Asleep = "things/mine/firefly-asleep";

    /// <summary>How much each of them is awake.</summary>
    private readonly float[] _wakeness = new float[Most];
    /// <summary>
    /// The moment from which a firefly may begin to change.
    /// </summary>
    private readonly double[] _startsAt = new double[Most];
    private Liveliness _flying = new(PicturesPerSecond);
    private Pace _pace = new(PicturesPerSecond);
    /// <summary>
    /// Flight time, advanced by the current speed, so a change of speed bends the loops without
    /// making anyone leap.
    /// </summary>
    private double _flown;
    private double _last;
    private int _awake;

    public void Show(int stamina, int most, bool atOnce)
    {
        // All thirty fly only at full stamina, and none only at zero: 1 of 100 gives 1, 50 gives
        // 15, and 99 is held at 29. A maximum of zero or less gives none.
        var awake = most <= 0 ? 0 : stamina >= most ? Most : Math.Clamp((int)Math.Ceiling((double)Most * stamina / most), stamina > 0 ? 1 : 0, Most - 1);
        // Only those between the old and the new count change. From 15 to 20, numbers 15 to 19
        // start 0.03 seconds apart.
        for (int i = Math.Min(_awake, awake), next = 0; i < Math.Max(_awake, awake); i++, next++)
            _startsAt[i] = Time.UnscaledNow + (next * BetweenTwo);
        _awake = awake;
        for (var i = 0; atOnce && i < Most; i++)
            _wakeness[i] = i < awake ? 1 : 0;
        MarkDirty();
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        _flying.Begin();
    }

    protected override void OnUpdate()
    {
        if (_flying.IsDue(out var speed))
        {
            _flown += speed / PicturesPerSecond;
            MarkDirty();
        }

        if (!_pace.IsDue())
            return;
        // Capped at 0.2 seconds, so after a long pause a firefly moves on by at most 0.4 in one
        // step.
        var step = (float)(Math.Min(0.2, Time.UnscaledNow - _last) / SecondsToWake);
        _last = Time.UnscaledNow;
        for (var i = 0; i < Most; i++)
        {
            if (Time.UnscaledNow >= _startsAt[i])
                Set(ref _wakeness[i], Math.Clamp(_wakeness[i] + (i < _awake ? step : -step), 0, 1));
        }
    }

    protected override void Draw(Painter painter, SKRect bounds)
    {
        Paint(painter, Inside, bounds.Left, bounds.Top);
        for (var i = 0; i < Most; i++)
        {
            // Same threshold as in DrawOne, so the drawing order and the picture switch together
            // and the awake ones pass in front.
            if (_wakeness[i] <= 0.5f)
                DrawOne(painter, bounds, i);
        }

        for (var i = 0; i < Most; i++)
        {
            if (_wakeness[i] > 0.5f)
                DrawOne(painter, bounds, i);
        }

        Paint(painter, Glass, bounds.Left, bounds.Top);
    }

    private static void Paint(Painter painter, string id, float x, float y)
    {
        var place = PaintedThing.PlaceOf(id);
        place.Offset(x, y);
        painter.Picture(PictureStore.Current.Get(id, Math.Max(place.Width, place.Height) * painter.Scale), place);
    }

    /// <summary>Who falls asleep first takes the best places: on the branch and in the moss by turns.</summary>
    private static Vector2 BedOf(int index)
    {
        var turn = Most - 1 - index;
        // Nine odd turns go to the branch. Steps of 4 modulo 9 visit 0, 4, 8, 3, 7, 2, 6, 1, 5, so
        // each place is used once and neighbours in turn sit apart.
        if (turn % 2 == 1 && turn / 2 < OnBranch)
            return new Vector2(34 + (turn / 2 * 4 % OnBranch * 36), 352 - (16 * MathF.Sin(turn / 2 * 4 % OnBranch * 0.42f)));
        // Even turns up to 16 take moss places 0 to 8 and turns 18 to 29 take 9 to 20, so no
        // number is given twice.
        var place = turn / 2 < OnBranch ? turn / 2 : turn - OnBranch;
        return new Vector2(36 + (place * 0.618f % 1 * 288), 462 + (place * 0.414f % 1 * 34));
    }

    /// <summary>Slow loops, each in its own time.</summary>
    private Vector2 FlightOf(int index)
    {
        // No two fly close together.
        var (a, b) = (((index + 1) * 0.755f) % 1, ((index + 1) * 0.570f) % 1);
        // One sideways loop takes 2 to 4 units of flight time. The vertical swing below runs 1.4
        // times as fast, which keeps the path from being a plain ellipse.
        var time = _flown / (2 + (2 * a));
        return new Vector2(64 + (232 * a) + (Loop * MathF.Sin((float)(time + a) * MathF.Tau)), 34 + (262 * b) + (Loop * MathF.Sin((float)((time * 1.4) + b) * MathF.Tau)));
    }

    private void DrawOne(Painter painter, SKRect bounds, int index)
    {
        var (bed, wakeness) = (BedOf(index), _wakeness[index]);
        // Eased at both ends; at wakeness 0.5, where the picture changes, the firefly is exactly
        // halfway.
        var place = wakeness <= 0 ? bed : Vector2.Lerp(bed, FlightOf(index), wakeness * wakeness * (3 - (2 * wakeness)));
        var (x, y) = (bounds.Left + place.X, bounds.Top + place.Y);
        painter.Canvas.Save();
        // The tilt is fixed by the index, so it does not flicker: -30 to 30 degrees in flight, -8
        // to 7 asleep.
        painter.Canvas.RotateDegrees(wakeness > 0.5f ? (index * 37 % 61) - 30 : (index * 37 % 16) - 8, x, y);
        // Mirrors every second one around its own place, so that two pictures do for the whole
        // swarm.
        painter.Canvas.Scale(index % 2 == 0 ? 1 : -1, 1, x, y);
        Paint(painter, wakeness > 0.5f ? Awake : Asleep, x, y);
        painter.Canvas.Restore();
    }
}
