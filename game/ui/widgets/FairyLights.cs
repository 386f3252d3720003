/*
 * Draws a string of bulbs through the painter's cache, while LampMotion sways the finished picture
 * as a whole. Create lays the drawing 64 beyond its box on all sides, and Draw counts the same
 * margin in again, so that the glow of the outermost bulbs isn't cut off. The box starts with no
 * width: whoever places it has to give it one.
 */
using SkiaSharp;

namespace Tarvello;

/// <summary>Coloured bulbs on a string that hangs from edge to edge in shallow arcs.</summary>
internal static class FairyLights
{
    /// <summary>Of each bulb's light.</summary>
    private const float Reach = 64;
    /// <summary>
    /// Holds the lowest bulb: 16 of sag, 11.7 down to its place, then 3 + 9.6 to the tip of the
    /// glass, about 40.
    /// </summary>
    private const float Height = 46;
    private const float Sag = 16;
    private const float Bulb = 13;

    private static readonly SKColor[] Colors = [SKColor.Parse("#FFE08A"), SKColor.Parse("#FF9AC0"), SKColor.Parse("#8AE0FF"), SKColor.Parse("#A8F0A8")];

    /// <param name="arcs">Between its nails.</param>
    /// <param name="perArc">Bulbs.</param>
    public static SceneObject Create(int arcs, int perArc) => new SceneObject("Fairy Lights", new LampMotion(LampLife.Sways))
    {
        new SceneObject("Bulbs", new Drawing((painter, bounds) =>
            painter.Cached((nameof(FairyLights), arcs, perArc), bounds, (canvas, size) => Draw(canvas, size, arcs, perArc))) { CatchesPointer = false })
            .Fill(-Reach, -Reach, -Reach, -Reach),
    }.Size(0, Height);

    private static void Draw(SKCanvas canvas, SKSize size, int arcs, int perArc)
    {
        var (wide, bulbs) = ((size.Width - (2 * Reach)) / arcs, new List<SKPoint>());
        using var outline = new SKPathBuilder();
        for (var arc = 0; arc < arcs; arc++)
        {
            var left = Reach + (arc * wide);
            outline.MoveTo(left, Reach);
            // A quadratic curve sinks only half as deep as its control point, so twice the sag
            // there gives the sag itself in the middle.
            outline.QuadTo(left + (wide / 2), Reach + (2 * Sag), left + wide, Reach);
            for (var i = 0; i < perArc; i++)
            {
                var t = (i + 0.5f) / perArc;
                // The string's own curve at t, so the bulbs follow it: at t = 0.125 it hangs 64 *
                // 0.125 * 0.875 = 7 low. The last term drops the bulb below the string.
                bulbs.Add(new SKPoint(left + (t * wide), Reach + (4 * Sag * t * (1 - t)) + (Bulb * 0.9f)));
            }
        }

        // All glows come before the string and the glass, or they would wash them out.
        foreach (var (index, place) in bulbs.Index())
            Glow.Paint(canvas, place, Reach, Colors[index % Colors.Length].WithAlpha(0x98));
        using var line = outline.Detach();
        using var paint = new SKPaint { IsAntialias = true, IsStroke = true, StrokeWidth = 2.6f, Color = SKColor.Parse("#241858") };
        canvas.DrawPath(line, paint);
        paint.Style = SKPaintStyle.Fill;
        foreach (var (index, place) in bulbs.Index())
        {
            var color = Colors[index % Colors.Length];
            paint.Color = SKColor.Parse("#3A2A70");
            // The cap begins 1.3 above the string and ends behind the glass, which is painted over
            // the joint.
            canvas.DrawRoundRect(place.X - 4, place.Y - Bulb, 8, 9, 2, 2, paint);
            paint.Color = Shades.Mixed(color, SKColors.White, 0.35f);
            canvas.DrawOval(place.X, place.Y + 3, Bulb * 0.56f, Bulb * 0.74f, paint);
            paint.Color = SKColors.White.WithAlpha(0xD0);
            canvas.DrawOval(place.X - 1.5f, place.Y + 1, Bulb * 0.22f, Bulb * 0.32f, paint);
        }
    }
}
