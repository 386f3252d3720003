/*
 * Draws twinkling stars straight from the clock, without storing anything for a single star.
 * OnUpdate asks for a new picture at the pace of _pace, and Draw gets each star's place, size and
 * light from its index and the time. Star and Glint draw the same shape for other graphics too:
 * Star as a fresh path each time, Glint through the painter's cache.
 */
using SkiaSharp;

namespace Tarvello;

/// <summary>Small stars that come and go in a part of its rectangle.</summary>
/// <param name="area">In shares of the rectangle.</param>
internal sealed class Sparkle(SKRect area, int count) : Graphic
{
    private static readonly SKColor[] Colors = [SKColors.White, SKColor.Parse("#FFE9A0"), SKColor.Parse("#FFC98A")];

    private Pace _pace = new(12);

    protected override void OnUpdate()
    {
        if (_pace.IsDue())
            MarkDirty();
    }

    protected override void Draw(Painter painter, SKRect bounds)
    {
        for (var i = 0; i < count; i++)
        {
            // Each shines in its own time, and every time somewhere else.
            var life = (Time.UnscaledNow / (1.8 + Spread(i, 0.618))) + Spread(i, 0.414);
            // The whole part counts the star's lives and picks its place; the fraction is how far
            // this life has come. At 7.5 it is in round 7 and at its brightest. The place changes
            // only where the light is 0, so no jump is seen.
            var round = (int)(life % 1000);
            var light = MathF.Sin((float)(life % 1) * MathF.PI);
            var x = bounds.Left + (bounds.Width * (area.Left + (area.Width * Chance(i, round, 1))));
            var y = bounds.Top + (bounds.Height * (area.Top + (area.Height * Chance(i, round, 2))));
            Star(painter, x, y, (4 + (8 * Spread(i, 0.236))) * light, Colors[i % Colors.Length]);
        }
    }

    /// <summary>The same as a small picture that is only copied, for places with many of them.</summary>
    internal static void Glint(Painter painter, float x, float y, float radius, SKColor color)
    {
        // Whole sizes and places: radius 10.3 gives a square of 21. Below a size of 2 nothing is
        // drawn.
        var size = MathF.Round(radius * 2);
        if (size >= 2)
            painter.Cached((nameof(Glint), color), SKRect.Create(MathF.Round(x - (size / 2)), MathF.Round(y - (size / 2)), size, size), (canvas, place) => DrawStar(canvas, place.Width / 2, color));
    }

    /// <summary>
    /// Fills a square of twice the radius from its own corner. Every curve bends towards the
    /// middle, which makes the points thin.
    /// </summary>
    private static void DrawStar(SKCanvas canvas, float radius, SKColor color)
    {
        using var outline = new SKPathBuilder();
        outline.MoveTo(radius, 0);
        outline.QuadTo(new SKPoint(radius, radius), new SKPoint(2 * radius, radius));
        outline.QuadTo(new SKPoint(radius, radius), new SKPoint(radius, 2 * radius));
        outline.QuadTo(new SKPoint(radius, radius), new SKPoint(0, radius));
        outline.QuadTo(new SKPoint(radius, radius), new SKPoint(radius, 0));
        outline.Close();
        using var star = outline.Detach();
        using var paint = new SKPaint { IsAntialias = true, Color = color };
        canvas.DrawPath(star, paint);
    }

    /// <summary>With four points.</summary>
    internal static void Star(Painter painter, float x, float y, float radius, SKColor color)
    {
        // Also catches the tiny negative radius that the sine can give at the end of a life.
        if (radius < 0.5f)
            return;
        using var outline = new SKPathBuilder();
        outline.MoveTo(x, y - radius);
        outline.QuadTo(new SKPoint(x, y), new SKPoint(x + radius, y));
        outline.QuadTo(new SKPoint(x, y), new SKPoint(x, y + radius));
        outline.QuadTo(new SKPoint(x, y), new SKPoint(x - radius, y));
        outline.QuadTo(new SKPoint(x, y), new SKPoint(x, y - radius));
        outline.Close();
        using var star = outline.Detach();
        painter.Path(star, color);
    }

    /// <summary>
    /// A number from 0 up to, but not including, 1 that looks random but is the same for the same
    /// star, round and axis, so a star stays put while it shines. It counts on uint multiplication
    /// wrapping around.
    /// </summary>
    private static float Chance(int star, int round, int axis)
    {
        var mixed = ((uint)star * 2654435761u) ^ ((uint)round * 2246822519u) ^ ((uint)axis * 3266489917u);
        mixed = (mixed ^ (mixed >> 15)) * 2246822519u;
        return (mixed ^ (mixed >> 13)) % 4096 / 4096f;
    }

    /// <summary>
    /// The fraction of index * step: 2 * 0.618 = 1.236 gives 0.236. Neighbours get quite different
    /// values, and each index keeps its own.
    /// </summary>
    private static float Spread(int index, double step) => (float)(index * step % 1);
}
