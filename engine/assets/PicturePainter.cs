using SkiaSharp;

namespace Engine;

/// <summary>Paints a picture of the content at the size at which the screen shows it.</summary>
internal static class PicturePainter
{
    private static readonly SKColor Edge = new(0x1D, 0x0F, 0x3C);

    public static SKImage Paint(PictureEntry entry, SKImage picture, SKImage? badge, SKSizeI size)
    {
        using var surface = Surfaces.Create(size.Width, size.Height);
        var canvas = surface.Canvas;
        canvas.Save();
        if (entry.Mirrored)
            canvas.Scale(-1, 1, size.Width / 2f, 0);
        using (var paint = new SKPaint { ColorFilter = Colours(entry) })
        {
            var place = SKRect.Create(size.Width * (1 - entry.Scale) / 2, size.Height * (1 - entry.Scale) / 2, size.Width * entry.Scale, size.Height * entry.Scale);
            canvas.DrawImage(picture, place, Sampling.Small, paint);
        }

        canvas.Restore();
        if (badge is not null)
        {
            var edge = Math.Min(size.Width, size.Height) * 0.5f;
            using var rim = new SKPaint { ImageFilter = SKImageFilter.CreateDropShadow(0, 0, edge / 32, edge / 32, new SKColor(20, 10, 45, 220)) };
            canvas.DrawImage(badge, SKRect.Create(size.Width - edge, size.Height - edge, edge, edge), Sampling.Small, rim);
        }
        return surface.Snapshot();
    }

    /// <summary>The same picture within its size, in a dark edge that reaches a little lower than the thing.</summary>
    /// <param name="scale">Pixels a unit: the edge of a large thing is hardly wider than that of a small one.</param>
    public static SKImage PaintEdge(SKImage picture, float scale)
    {
        const int steps = 24;
        var width = EdgeOf(Math.Max(picture.Width, picture.Height) / scale) * scale;
        var place = SKRect.Inflate(SKRect.Create(picture.Width, picture.Height), -width, -width);
        place.Offset(0, -width * 0.1f);
        using var surface = Surfaces.Create(picture.Width, picture.Height);
        using (var dark = new SKPaint { ColorFilter = SKColorFilter.CreateBlendMode(Edge, SKBlendMode.SrcIn) })
        {
            for (var i = 0; i < steps; i++)
            {
                var (sin, cos) = MathF.SinCos(i * MathF.Tau / steps);
                var copy = place;
                copy.Offset(cos * width, (sin + 0.25f) * width);
                surface.Canvas.DrawImage(picture, copy, Sampling.Small, dark);
            }
        }

        surface.Canvas.DrawImage(picture, place, Sampling.Finest);
        return surface.Snapshot();
    }

    private static float EdgeOf(float size) => size < 72 ? Math.Max(1.6f, 0.05f * size) : 3.6f + ((size - 72) * 0.006f);

    /// <summary>What the player sees where a picture is missing: plainly not meant to be there, yet it breaks no screen.</summary>
    public static SKImage PaintStandIn(int size)
    {
        using var surface = Surfaces.Create(size, size);
        var canvas = surface.Canvas;
        canvas.Scale(size / 100f);
        using var card = new SKPaint { Color = new SKColor(0xD9, 0x3B, 0xA6), IsAntialias = true };
        canvas.DrawRoundRect(10, 10, 80, 80, 18, 18, card);
        using var line = new SKPaint { Color = SKColors.White, IsAntialias = true, IsStroke = true, StrokeWidth = 9, StrokeCap = SKStrokeCap.Round };
        using var hook = new SKPathBuilder();
        hook.AddArc(new SKRect(36, 25, 64, 53), 180, 235);
        hook.LineTo(50, 61);
        using var path = hook.Detach();
        canvas.DrawPath(path, line);
        canvas.DrawPoint(50, 76, line);
        return surface.Snapshot();
    }

    private static SKColorFilter? Colours(PictureEntry entry)
    {
        if (entry is { Tint: null, Hue: 0, Light: 1 })
            return null;
        var matrix = entry.Tint is { } tint ? TintMatrix(tint) : HueMatrix(entry.Hue);
        for (var i = 0; i < 15; i++)
            matrix[i] *= entry.Light;
        return SKColorFilter.CreateColorMatrix(matrix);
    }

    private static float[] TintMatrix(SKColor tint)
    {
        // Light and shade come from the picture, the colour from the tint; a little above 1 keeps highlights bright.
        var brightest = Math.Max(1f, Math.Max(tint.Red, Math.Max(tint.Green, tint.Blue)));
        float[] Row(float part) => [0.36f * part, 0.72f * part, 0.13f * part, 0, 0];
        return [.. Row(tint.Red / brightest), .. Row(tint.Green / brightest), .. Row(tint.Blue / brightest), 0, 0, 0, 1, 0];
    }

    private static float[] HueMatrix(float degrees)
    {
        var (sin, cos) = MathF.SinCos(degrees * MathF.PI / 180);
        const float r = 0.213f, g = 0.715f, b = 0.072f;
        return
        [
            r + cos * (1 - r) - sin * r, g - cos * g - sin * g, b - cos * b + sin * (1 - b), 0, 0,
            r - cos * r + sin * 0.143f, g + cos * (1 - g) + sin * 0.140f, b - cos * b - sin * 0.283f, 0, 0,
            r - cos * r - sin * (1 - r), g - cos * g + sin * g, b + cos * (1 - b) + sin * b, 0, 0,
            0, 0, 0, 1, 0,
        ];
    }
}
