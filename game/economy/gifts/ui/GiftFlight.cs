using System.Numerics;
using SkiaSharp;

namespace Tarvello;

/// <summary>The way of a gift into the picture: from the left, once around in a loop, to its place at the upper right.</summary>
internal static class GiftFlight
{
    public const double Seconds = 2.4;

    private const float LoopBegins = 0.38f;
    private const float LoopEnds = 0.68f;
    private const float Radius = 62;

    private static readonly Vector2 Loop = new(184, 306);

    /// <summary>Where it waits, from the upper left corner, y growing downwards: between the boosts and the offers.</summary>
    public static readonly Vector2 Rest = new(363, 284);

    /// <param name="at">From 0 at the edge to 1 at its place.</param>
    public static Vector2 PlaceAt(float at)
    {
        if (at < LoopBegins)
            return Curve(at / LoopBegins, new(-170, 500), new(60, 480), new(Loop.X + Radius, 430), Loop + new Vector2(Radius, 0));
        if (at >= LoopEnds)
            return Curve((at - LoopEnds) / (1 - LoopEnds), Loop + new Vector2(0, Radius), Loop + new Vector2(90, Radius), new(312, 350), Rest);
        // Three quarters of a circle, so that it leaves to the right.
        var (sin, cos) = MathF.SinCos((at - LoopBegins) / (LoopEnds - LoopBegins) * MathF.PI * 1.5f);
        return Loop + (Radius * new Vector2(cos, -sin));
    }

    private static Vector2 Curve(float at, Vector2 a, Vector2 b, Vector2 c, Vector2 d)
    {
        var rest = 1 - at;
        return (rest * rest * rest * a) + (3 * rest * rest * at * b) + (3 * rest * at * at * c) + (at * at * at * d);
    }
}

/// <summary>The gold that a flying gift leaves behind, and that fades in the air.</summary>
internal sealed class GiftTrail : Graphic
{
    private const double Fades = 1.2;
    private const int Grains = 110;

    private static readonly SKColor Gold = SKColor.Parse("#FFC44D");
    private static readonly SKColor Bright = SKColor.Parse("#FFF1B8");

    private double _time = double.PositiveInfinity;

    /// <param name="time">Seconds since the flight began.</param>
    public void Show(double time)
    {
        if (time > GiftFlight.Seconds + Fades && _time > GiftFlight.Seconds + Fades)
            return;
        _time = time;
        MarkDirty();
    }

    protected override void Draw(Painter painter, SKRect bounds)
    {
        for (var i = 0; i < Grains; i++)
        {
            var passed = GiftFlight.Seconds * i / Grains;
            var age = _time - passed;
            if (age < 0 || age > Fades)
                continue;
            // Bright for long, and gone at once.
            var left = 1 - (float)Math.Pow(age / Fades, 2.4);
            var place = GiftFlight.PlaceAt((float)(passed / GiftFlight.Seconds));
            var (x, y) = (bounds.Left + place.X + Scatter(i, 0.618f), bounds.Top + place.Y + Scatter(i, 0.414f) + (float)(age * 14));
            var next = GiftFlight.PlaceAt((i + 1f) / Grains);
            painter.Line(bounds.Left + place.X, bounds.Top + place.Y, bounds.Left + next.X, bounds.Top + next.Y, Gold.WithAlpha((byte)(46 * left)), 20 * left);
            painter.Line(bounds.Left + place.X, bounds.Top + place.Y, bounds.Left + next.X, bounds.Top + next.Y, Gold.WithAlpha((byte)(200 * left)), 7 * left);
            if (i % 3 == 0)
                Sparkle.Star(painter, x, y, (9 + (i * 7 % 11)) * left, i % 2 == 0 ? Bright : Gold);
            else
                painter.Circle(x, y, (2.5f + (i % 4)) * left, i % 2 == 0 ? SKColors.White : Gold);
        }
    }

    private static float Scatter(int index, float step) => 20 * ((index * step % 1) - 0.5f);
}
