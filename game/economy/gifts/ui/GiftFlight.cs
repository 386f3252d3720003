using System.Numerics;
using SkiaSharp;

namespace Tarvello;

/// <summary>
/// The way of a gift through the sky: in from the left with a loop, a rest beside the hero's head, then on across the window, and back
/// from the left. Measured from where it rests, y growing downwards.
/// </summary>
internal static class GiftFlight
{
    /// <summary>Until it rests for the first time.</summary>
    public const double Seconds = 2.4;

    private const float LoopBegins = 0.38f;
    private const float LoopEnds = 0.68f;
    private const float Radius = 50;

    private const double SecondsOfRest = 4;
    private const double SecondsAcross = 14;

    /// <summary>So much of the way across lies before the place of rest.</summary>
    private const double ShareBefore = 0.3;

    /// <summary>Beyond the window's edge it can't be seen.</summary>
    private const float Beyond = 110;

    private static readonly Vector2 Loop = new(-6, 66);

    /// <param name="at">Of the first way, from 0 beyond the edge to 1 at its place.</param>
    public static Vector2 PlaceAt(float at)
    {
        if (at < LoopBegins)
            return Curve(at / LoopBegins, new(-360, 240), new(-160, 230), new(Loop.X + Radius, 170), Loop + new Vector2(Radius, 0));
        if (at >= LoopEnds)
            return Curve((at - LoopEnds) / (1 - LoopEnds), Loop + new Vector2(0, Radius), Loop + new Vector2(80, Radius), new(70, 30), default);
        // Three quarters of a circle, so that it leaves to the right.
        var (sin, cos) = MathF.SinCos((at - LoopBegins) / (LoopEnds - LoopBegins) * MathF.PI * 1.5f);
        return Loop + (Radius * new Vector2(cos, -sin));
    }

    /// <summary>Where it is once it has been at its place.</summary>
    /// <param name="since">Seconds since then.</param>
    /// <param name="left">From the place of rest to the window's left edge.</param>
    /// <param name="right">And to its right edge.</param>
    public static Vector2 Cross(double since, float left, float right)
    {
        var time = since % (SecondsOfRest + SecondsAcross);
        if (time < SecondsOfRest)
            return default;
        var way = (time - SecondsOfRest) / SecondsAcross;
        var isLeaving = way < 1 - ShareBefore;
        var share = (float)(isLeaving ? way / (1 - ShareBefore) : (way - 1 + ShareBefore) / ShareBefore);
        // It sets off and arrives gently, and at the edges it is fastest.
        var x = isLeaving ? (right + Beyond) * share * share : -(left + Beyond) * (1 - share) * (1 - share);
        return new Vector2(x, 16 * MathF.Sin(share * MathF.Tau));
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

    /// <summary>Where the gift rests, from the upper left corner.</summary>
    public Vector2 Rest { get; set; }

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
            var place = Rest + GiftFlight.PlaceAt((float)(passed / GiftFlight.Seconds));
            var (x, y) = (bounds.Left + place.X + Scatter(i, 0.618f), bounds.Top + place.Y + Scatter(i, 0.414f) + (float)(age * 14));
            var next = Rest + GiftFlight.PlaceAt((i + 1f) / Grains);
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
