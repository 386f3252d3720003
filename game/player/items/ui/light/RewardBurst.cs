/*
 * Draws a short burst in code, with nothing stored per star: Play notes the moment and the
 * settings, and each Draw works out flash, ring and stars anew from the seconds since then.
 * OnUpdate asks for new frames only while a burst runs. A second Play replaces the first, since
 * both share the same fields.
 */
using SkiaSharp;

namespace Tarvello;

/// <summary>How a thing is born: a white star opens and closes, a ring of light runs away from it, and small stars fly.</summary>
internal sealed class RewardBurst : Graphic
{
    private const double Flash = 0.16;
    private const double RingFrom = 0.08;
    private const double RingSeconds = 0.5;
    private const double StarsSeconds = 0.95;

    private static readonly SKColor[] Colors = [SKColors.White, SKColor.Parse("#8AE8F8"), SKColor.Parse("#FFE9A0"), SKColor.Parse("#6EA0F0"), SKColor.Parse("#D8B8FF")];

    /// <summary>
    /// Before the first Play the age is infinite, so every time check fails and nothing is drawn.
    /// </summary>
    private double _start = double.NegativeInfinity;
    private int _stars;
    private float _reach = 1;
    private bool _hasFlash;
    private bool _hasRing;

    /// <param name="reach">Of the ring and the stars; 1 is as far as a thing of the usual size throws them.</param>
    public void Play(int stars, float reach = 1, bool hasFlash = true, bool hasRing = true)
    {
        (_start, _stars, _reach, _hasFlash, _hasRing) = (Time.UnscaledNow, stars, reach, hasFlash, hasRing);
        MarkDirty();
    }

    protected override void OnUpdate()
    {
        // The stars end at 0.08 + 0.95 = 1.03 seconds; the extra 0.1 leaves time for a last, empty
        // frame that wipes them away.
        if (Time.UnscaledNow - _start < StarsSeconds + RingFrom + 0.1)
            MarkDirty();
    }

    protected override void Draw(Painter painter, SKRect bounds)
    {
        var age = Time.UnscaledNow - _start;
        var (x, y) = (bounds.MidX, bounds.MidY);
        if (_hasFlash && age is > 0 and < Flash)
            DrawStar(painter, x, y, 260 * MathF.Sin((float)(age / Flash * Math.PI)), SKColors.White);
        // From here on age counts from the ring's start, for the stars too.
        age -= RingFrom;
        if (_hasRing && age is > 0 and < RingSeconds)
        {
            var share = (float)(age / RingSeconds);
            var flown = 1 - MathF.Pow(1 - share, 2.2f);
            painter.Circle(x, y, (90 + (390 * flown)) * _reach, SKColor.Parse("#FFF6C0").WithAlpha((byte)(235 * (1 - (share * share)))), 1 + (33 * (1 - flown)));
        }

        if (age is <= 0 or >= StarsSeconds)
            return;
        // Min holds the stars at full distance after 0.75 seconds; without it the cube would turn
        // negative and drive them on.
        var away = 1 - MathF.Pow(1 - (float)Math.Min(1, age / 0.75), 3);
        var rest = (float)Math.Clamp((StarsSeconds - age) / 0.35, 0, 1);
        for (var i = 0; i < _stars; i++)
        {
            // Each star keeps to its own sector: of 12, each has 30 degrees and strays by less
            // than 21, so neighbours never meet.
            var (sin, cos) = MathF.SinCos((i + (0.7f * Spread(i, 0.414))) / _stars * MathF.Tau);
            var distance = (150 + (270 * Spread(i, 0.618))) * away * _reach;
            DrawStar(painter, x + (cos * distance), y + (sin * distance) + (float)(age * age * 70), (5 + (11 * Spread(i, 0.732))) * rest, Colors[i % Colors.Length]);
        }
    }

    /// <summary>With four points and a body that catches the eye.</summary>
    private static void DrawStar(Painter painter, float x, float y, float radius, SKColor color)
    {
        if (radius < 0.5f)
            return;
        var waist = radius * 0.13f;
        using var outline = new SKPathBuilder();
        outline.MoveTo(x, y - radius);
        outline.QuadTo(new SKPoint(x + waist, y - waist), new SKPoint(x + radius, y));
        outline.QuadTo(new SKPoint(x + waist, y + waist), new SKPoint(x, y + radius));
        outline.QuadTo(new SKPoint(x - waist, y + waist), new SKPoint(x - radius, y));
        outline.QuadTo(new SKPoint(x - waist, y - waist), new SKPoint(x, y - radius));
        outline.Close();
        using var star = outline.Detach();
        painter.Path(star, color);
    }

    /// <summary>
    /// The fraction of index * step, such as 0.854 for 3 * 0.618: scattered, yet the same in every
    /// frame, so that no star jumps.
    /// </summary>
    private static float Spread(int index, double step) => (float)(index * step % 1);
}
