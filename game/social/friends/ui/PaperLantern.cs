/*
 * Builds and paints a paper lantern, either alone or tied to a string. Tied puts the lantern from
 * Loose above a string in one swaying object, and Loose adds the icon to the paper. The painting
 * depends on nothing but the size it is given, so fixed cache keys are enough, and Paint can also
 * be called directly on a canvas.
 */
using SkiaSharp;

namespace Tarvello;

/// <summary>A lantern of thin paper with a flame in it, light enough to fly.</summary>
internal static class PaperLantern
{
    public const float Width = 66;
    public const float Height = 88;

    private const float StringLength = 52;

    /// <summary>It hangs in the air on a string, the lower end of which is tied to something.</summary>
    public static SceneObject Tied() => new SceneObject("Lantern", new LampMotion(LampLife.Sways) { IsTied = true })
    {
        // The string is 60 high in a box of 140, so it begins at 80 and overlaps the lantern,
        // which ends at 88, by 8. Without that a gap could show between them.
        new SceneObject("String", new Drawing(static (painter, bounds) => painter.Cached("Lantern's string", bounds, DrawString)) { CatchesPointer = false })
            .Size(16, StringLength + 8).At(Anchor.Bottom),
        Loose().At(Anchor.Top),
    }.Size(Width, Height + StringLength);

    /// <summary>With the sign of the wish that it carries.</summary>
    public static SceneObject Loose(float size = 1) => new SceneObject("Paper",
        new Drawing(static (painter, bounds) => painter.Cached(nameof(PaperLantern), bounds, Paint)) { CatchesPointer = false })
    {
        Look.Icon("bless", 35 * size, "Wish").At(Anchor.Center, 0, -1),
    }.Size(Width * size, Height * size);

    /// <summary>For those that fly in the distance.</summary>
    public static void Paint(SKCanvas canvas, SKSize size)
    {
        canvas.Save();
        // Everything below is in units of a 66 by 88 box. A size of 33 by 44 halves the strokes as
        // well as the shapes.
        canvas.Scale(size.Width / Width, size.Height / Height);
        using var outline = new SKPathBuilder();
        outline.MoveTo(15, 81);
        outline.CubicTo(13, 62, 1, 44, 1, 26);
        outline.CubicTo(1, 6, 16, 1, 33, 1);
        outline.CubicTo(50, 1, 65, 6, 65, 26);
        outline.CubicTo(65, 44, 55, 62, 53, 81);
        outline.Close();
        using var paper = outline.Detach();
        using var paint = new SKPaint { IsAntialias = true, Shader = Shades.Down(0, 84, "#DC5C28", "#F6903A", "#FFC468", "#FFF0B8") };
        canvas.DrawPath(paper, paint);
        // The flame shines through the middle; the sides turn away.
        canvas.Save();
        // The shading is drawn as whole rectangles and the ribs run past the lower edge, so this
        // clip is what keeps them on the paper.
        canvas.ClipPath(paper, SKClipOperation.Intersect, true);
        // Darkens the sides only: the colour fades out by x = 18.5 (0.28 of 66) and returns from x
        // = 46.2 (0.7 of 66).
        paint.Shader = SKShader.CreateLinearGradient(default, new SKPoint(Width, 0),
            [SKColor.Parse("#B4401C").WithAlpha(0xA0), SKColor.Parse("#E8702C").WithAlpha(0), SKColor.Parse("#E8702C").WithAlpha(0), SKColor.Parse("#B4401C").WithAlpha(0xA0)],
            [0, 0.28f, 0.7f, 1], SKShaderTileMode.Clamp);
        canvas.DrawRect(0, 0, Width, Height, paint);
        paint.Shader = SKShader.CreateRadialGradient(new SKPoint(34, 66), 36,
            [SKColor.Parse("#FFFBE0").WithAlpha(0xE0), SKColor.Parse("#FFE9A0").WithAlpha(0)], SKShaderTileMode.Clamp);
        canvas.DrawRect(0, 0, Width, Height, paint);
        // A shader takes the place of the paint's colour, so it must go before the ribs. The
        // translucent colour waits until after the gradients, since its alpha would weaken them
        // too.
        paint.Shader = null;
        (paint.Style, paint.StrokeWidth, paint.Color) = (SKPaintStyle.Stroke, 1.4f, SKColor.Parse("#C8602C").WithAlpha(0x80));
        foreach (var (top, foot) in (ReadOnlySpan<(float, float)>)[(20, 27), (45, 42)])
        {
            using var rib = new SKPathBuilder();
            rib.MoveTo(top, 1);
            rib.CubicTo(top - 2, 30, foot - 3, 56, foot, 82);
            using var line = rib.Detach();
            canvas.DrawPath(line, paint);
        }

        // Ends the clip to the paper. The opening below reaches down to y = 87 while the outline
        // stops at 81, so it would be cut off otherwise.
        canvas.Restore();
        paint.Style = SKPaintStyle.Fill;
        paint.Color = SKColor.Parse("#7A2E18");
        canvas.DrawOval(34, 82, 19.5f, 5, paint);
        paint.Color = SKColor.Parse("#FFF6D0");
        // Smaller and a little higher than the dark oval, it ends at 84.4 and leaves 2.6 units of
        // that one as a rim.
        canvas.DrawOval(34, 80.6f, 18.4f, 3.8f, paint);
        (paint.Style, paint.StrokeWidth, paint.StrokeCap, paint.Color) = (SKPaintStyle.Stroke, 3.4f, SKStrokeCap.Round, SKColors.White.WithAlpha(0xA8));
        using var shine = new SKPathBuilder();
        shine.MoveTo(7, 17);
        shine.CubicTo(11, 9, 19, 5, 31, 5);
        using var light = shine.Detach();
        canvas.DrawPath(light, paint);
        canvas.Restore();
    }

    private static void DrawString(SKCanvas canvas, SKSize size)
    {
        using var line = new SKPaint { IsAntialias = true, IsStroke = true, StrokeWidth = 2.2f, Color = SKColor.Parse("#FFD79A") };
        using var outline = new SKPathBuilder();
        outline.MoveTo(size.Width / 2, 0);
        // Stops 6 short of the lower edge to make room for the knot of radius 5: at a height of 60
        // the knot is centred on 54 and ends at 59.
        outline.CubicTo((size.Width / 2) - 4, size.Height * 0.4f, size.Width * 0.7f, size.Height * 0.6f, size.Width / 2, size.Height - 6);
        using var path = outline.Detach();
        canvas.DrawPath(path, line);
        using var knot = new SKPaint { IsAntialias = true, Color = SKColor.Parse("#8A4A2C") };
        canvas.DrawCircle(size.Width / 2, size.Height - 6, 5, knot);
    }
}
