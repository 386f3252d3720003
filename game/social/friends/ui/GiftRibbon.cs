/*
 * Paints a ribbon and the gift labels it runs through, as separate drawings that have to line up.
 * DrawCurve comes down at X, and DrawLabel puts its hole at the same X, while DrawStraight runs
 * through the middle of its own bounds, so whoever places it must centre those on X. The drawings
 * are cached under their method names and depend on nothing but the size.
 */
using SkiaSharp;

namespace Tarvello;

/// <summary>The ribbon from the gift's bow down through the labels, and the labels themselves.</summary>
internal static class GiftRibbon
{
    /// <summary>Where it runs, from the left edge of a label.</summary>
    public const float X = 34;

    /// <summary>
    /// Of the widest stroke; the lighter one on top is 5 narrower.
    /// </summary>
    private const float Width = 18;

    public static void DrawCurve(Painter painter, SKRect bounds) => painter.Cached(nameof(DrawCurve), bounds, static (canvas, size) =>
    {
        using var outline = new SKPathBuilder();
        outline.MoveTo(334, 132);
        // The curves meet without a kink because the control points around (214, 84) lie on one
        // line: the steps are (-48, 28) and (-96, 56). The second curve ends straight downwards,
        // from (X, 200) to (X, 310), and so runs smoothly into the line. The bounds should be
        // higher than 310, or that line would turn back up.
        outline.CubicTo(new SKPoint(318, 80), new SKPoint(262, 56), new SKPoint(214, 84));
        outline.CubicTo(new SKPoint(118, 140), new SKPoint(X, 200), new SKPoint(X, 310));
        outline.LineTo(X, size.Height);
        using var path = outline.Detach();
        Draw(canvas, path);
    });

    public static void DrawStraight(Painter painter, SKRect bounds) => painter.Cached(nameof(DrawStraight), bounds, static (canvas, size) =>
    {
        using var outline = new SKPathBuilder();
        outline.MoveTo(size.Width / 2, 0);
        outline.LineTo(size.Width / 2, size.Height);
        using var path = outline.Detach();
        Draw(canvas, path);
    });

    public static void DrawLabel(Painter painter, SKRect bounds) => painter.Cached(nameof(DrawLabel), bounds, static (canvas, size) =>
    {
        var middle = size.Height / 2;
        // Painted from the back to the front: shadow, paper, inner line, ring. The paper ends 5
        // above the bottom, which leaves the shadow room to show.
        using (var shadow = new SKPaint { IsAntialias = true, Color = Look.Ink.WithAlpha(0x60), MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 4) })
        using (var below = Shape(4, 7, size.Width - 4, size.Height))
            canvas.DrawPath(below, shadow);
        using (var paper = new SKPaint { IsAntialias = true, Shader = Shades.Down(0, size.Height, "#FFFAEC", "#F7E2B8") })
        using (var label = Shape(2, 2, size.Width - 2, size.Height - 5))
            canvas.DrawPath(label, paper);
        using (var line = new SKPaint { IsAntialias = true, IsStroke = true, StrokeWidth = 2, Color = SKColor.Parse("#E2BD7E") })
        using (var inner = Shape(10, 9, size.Width - 10, size.Height - 12))
            canvas.DrawPath(inner, line);
        using var ring = new SKPaint { IsAntialias = true, Color = SKColor.Parse("#D9A55C") };
        // The hole is a dark disc of radius 13 painted on one of 19, leaving a rim of 6. Nothing
        // is cut out of the paper.
        canvas.DrawCircle(X, middle, 19, ring);
        ring.Color = SKColor.Parse("#7E2C4C");
        canvas.DrawCircle(X, middle, 13, ring);
    });

    /// <summary>A luggage label with its point to the left.</summary>
    private static SKPath Shape(float left, float top, float right, float bottom)
    {
        // Only the right corners are round. The left edge runs from top + 34 to bottom - 34, so a
        // label must be higher than 68 or its point would cross itself.
        const float slant = 34, round = 12;
        using var outline = new SKPathBuilder();
        outline.MoveTo(left + slant + 8, top);
        outline.LineTo(right - round, top);
        outline.QuadTo(new SKPoint(right, top), new SKPoint(right, top + round));
        outline.LineTo(right, bottom - round);
        outline.QuadTo(new SKPoint(right, bottom), new SKPoint(right - round, bottom));
        outline.LineTo(left + slant + 8, bottom);
        outline.LineTo(left, bottom - slant);
        outline.LineTo(left, top + slant);
        outline.Close();
        return outline.Detach();
    }

    private static void Draw(SKCanvas canvas, SKPath path)
    {
        // From wide to narrow, so each stroke leaves a rim of the one before: 18, then 13, then a
        // highlight of 4 moved 2 to the left.
        foreach (var (color, width, x) in (ReadOnlySpan<(string, float, float)>)[("#8E1E44", Width, 0), ("#E14A68", Width - 5, 0), ("#F58A9C", 4, -2)])
        {
            using var stroke = new SKPaint { IsAntialias = true, IsStroke = true, StrokeWidth = width, Color = SKColor.Parse(color) };
            canvas.Save();
            canvas.Translate(x, 0);
            canvas.DrawPath(path, stroke);
            canvas.Restore();
        }
    }
}
