using SkiaSharp;

namespace Tarvello;

/// <summary>The stem that leaves with lines grow on.</summary>
internal static class PlantArt
{
    private static readonly (float Wide, string Color)[] Layers = [(20, "#1C6A3C"), (16, "#4FB45A"), (5, "#B8F07A")];

    /// <summary>Beside the newest lines: from the screen's upper edge into the ground, with a stalk to each leaf.</summary>
    public static void Draw(Painter painter, SKRect bounds) => painter.Cached(nameof(PlantArt), bounds, static (canvas, size) =>
    {
        foreach (var (x, y, toX, toY) in (ReadOnlySpan<(float, float, float, float)>)[(78, 138, 122, 106), (58, 206, 116, 174), (42, 274, 96, 242), (36, 344, 50, 342)])
            Stalk(canvas, x, y, toX, toY);
        using var path = new SKPathBuilder();
        path.MoveTo(72, -10);
        path.CubicTo(new SKPoint(78, 60), new SKPoint(92, 110), new SKPoint(70, 170));
        path.CubicTo(new SKPoint(44, 240), new SKPoint(38, 330), new SKPoint(36, size.Height));
        using var stem = path.Detach();
        Stroke(canvas, stem);
    });

    /// <summary>One row of a long list. Where the next begins, this one ends, so that the stem runs on.</summary>
    public static void DrawRow(SKCanvas canvas, SKSize size, int row)
    {
        using var path = new SKPathBuilder();
        // The youngest leaf is the stem's end.
        var from = row == 0 ? 0.5f : -0.03f;
        path.MoveTo(StemAt(row, from), size.Height * from);
        for (var at = from; at < 1.1f; at += 0.1f)
            path.LineTo(StemAt(row, at), size.Height * at);
        using var stem = path.Detach();
        Stalk(canvas, StemAt(row, 0.8f), size.Height * 0.8f, StemAt(row, 0.5f) + 52, size.Height * 0.46f);
        Stroke(canvas, stem);
    }

    public static void DrawFoot(Painter painter, SKRect bounds)
    {
        foreach (var (wide, color) in Layers)
            painter.Fill(new SKRect(bounds.MidX - (wide / 2), bounds.Top, bounds.MidX + (wide / 2), bounds.Bottom), SKColor.Parse(color));
    }

    /// <summary>It bends once in so many rows.</summary>
    public const int Bend = 12;

    public static float StemAt(int row, float at) => 54 + (14 * MathF.Sin((row + at) / Bend * MathF.Tau));

    private static void Stalk(SKCanvas canvas, float x, float y, float toX, float toY)
    {
        using var stalk = new SKPaint { IsAntialias = true, IsStroke = true, StrokeWidth = 9, StrokeCap = SKStrokeCap.Round, Color = SKColor.Parse("#2A7C46") };
        using var path = new SKPathBuilder();
        path.MoveTo(x, y);
        path.QuadTo(new SKPoint((x + toX) / 2, y - 4), new SKPoint(toX, toY));
        using var line = path.Detach();
        canvas.DrawPath(line, stalk);
    }

    private static void Stroke(SKCanvas canvas, SKPath stem)
    {
        using var line = new SKPaint { IsAntialias = true, IsStroke = true };
        foreach (var (wide, color) in Layers)
        {
            (line.StrokeWidth, line.Color) = (wide, SKColor.Parse(color));
            canvas.DrawPath(stem, line);
        }
    }
}
