/*
 * Paints the light bulb that stands for a skill, hanging from its socket with the glass below.
 * Draw goes through the painter's cache, and Paint does the work on a canvas in a fixed space of
 * 140 by 164 that is scaled to the wanted size. The light picks the radius, the colours and the
 * strength of the shine. One paint object serves all layers, so each step has to reset what the
 * step before left in it.
 */
using SkiaSharp;

namespace Tarvello;

internal enum BulbLight
{
    /// <summary>Another idea of the same level was better.</summary>
    Out,

    /// <summary>It could be chosen.</summary>
    Glimmers,
    Burns,
}

/// <summary>An idea: a bulb in its brass socket.</summary>
internal static class SkillBulb
{
    public const float Width = 140;
    public const float Height = 164;

    /// <summary>Of the glass, below the upper edge.</summary>
    public const float Middle = 94;

    private static readonly SKColor Brass = SKColor.Parse("#F4B45C");

    /// <summary>
    /// The key holds the light alone besides the name, so whatever else may come to change the
    /// picture has to join the key.
    /// </summary>
    public static void Draw(Painter painter, SKRect bounds, BulbLight light) => painter.Cached((nameof(SkillBulb), light), bounds, (canvas, size) => Paint(canvas, size, light));

    public static void Paint(SKCanvas canvas, SKSize size, BulbLight light)
    {
        canvas.Save();
        // All numbers below are in the space of Width by Height; at 280 by 328 they are doubled.
        // Other proportions stretch the bulb.
        canvas.Scale(size.Width / Width, size.Height / Height);
        // More light makes the glass larger. The largest reaches down to 94 + 61 = 155, which
        // leaves room for its stroke within the height of 164.
        var radius = light switch { BulbLight.Out => 56, BulbLight.Glimmers => 58, _ => 61 };
        const float middle = Width / 2;
        using var outline = new SKPathBuilder();
        outline.MoveTo(middle - 21, 28);
        outline.CubicTo(middle - 24, 46, middle - radius, 54, middle - radius, Middle);
        // Runs from the left side through the bottom to the right side; a positive sweep would
        // pass over the top and cut through the neck.
        outline.ArcTo(new SKRect(middle - radius, Middle - radius, middle + radius, Middle + radius), 180, -180, false);
        outline.CubicTo(middle + radius, 54, middle + 24, 46, middle + 21, 28);
        outline.Close();
        using var glass = outline.Detach();
        using var paint = new SKPaint { IsAntialias = true };
        var (inner, outer, edge) = light switch
        {
            BulbLight.Out => (SKColor.Parse("#4A3CA0").WithAlpha(0xA0), SKColor.Parse("#2A1F70").WithAlpha(0xC0), SKColor.Parse("#7464CC")),
            BulbLight.Glimmers => (SKColor.Parse("#FFCB5E").WithAlpha(0xF6), SKColor.Parse("#7E4058").WithAlpha(0xB0), SKColor.Parse("#FFE09A")),
            _ => (SKColor.Parse("#FFF3B4"), SKColor.Parse("#FFAE2C"), SKColor.Parse("#FFF6D2")),
        };
        paint.Shader = SKShader.CreateRadialGradient(new SKPoint(middle, Middle + 4), radius * 1.06f,
            [inner, Shades.Mixed(inner, outer, 0.35f).WithAlpha(inner.Alpha), outer], [0, light == BulbLight.Glimmers ? 0.56f : 0.4f, 1], SKShaderTileMode.Clamp);
        canvas.DrawPath(glass, paint);
        // A shader takes precedence over the colour, so it has to go before the edge is stroked.
        paint.Shader = null;
        (paint.Style, paint.StrokeWidth, paint.Color) = (SKPaintStyle.Stroke, light == BulbLight.Burns ? 4 : 3, edge);
        canvas.DrawPath(glass, paint);
        (paint.StrokeWidth, paint.StrokeCap, paint.Color) = (6, SKStrokeCap.Round, SKColors.White.WithAlpha((byte)(light == BulbLight.Out ? 0x48 : 0xD0)));
        using (var shine = new SKPathBuilder())
        {
            shine.AddArc(new SKRect(middle - radius + 13, Middle - radius + 9, middle + radius - 13, Middle + radius - 17), 186, 62);
            using var gleam = shine.Detach();
            canvas.DrawPath(gleam, paint);
        }

        paint.Style = SKPaintStyle.Fill;
        canvas.DrawCircle(middle - radius + 15, Middle + 8, 3.4f, paint);
        paint.Color = SKColor.Parse("#2E2068");
        canvas.DrawRoundRect(middle - 15, 0, 30, 12, 4, 4, paint);
        paint.Shader = SKShader.CreateLinearGradient(new SKPoint(middle - 26, 0), new SKPoint(middle + 26, 0),
            [SKColor.Parse("#8A5426"), Brass, SKColor.Parse("#FFD890"), SKColor.Parse("#B06E30"), SKColor.Parse("#6E3E1C")], [0, 0.3f, 0.42f, 0.74f, 1], SKShaderTileMode.Clamp);
        // Painted after the glass, because the neck starts at 28 and the socket reaches down to
        // 34, covering the join.
        canvas.DrawRoundRect(middle - 26, 8, 52, 26, 6, 6, paint);
        paint.Shader = null;
        paint.Color = SKColor.Parse("#5A3012").WithAlpha(0xA0);
        foreach (var top in (ReadOnlySpan<float>)[15, 23])
            canvas.DrawRect(middle - 26, top, 52, 2.4f, paint);
        // Darkens the brass as well, since the socket's gradient is the same for every light.
        if (light == BulbLight.Out)
        {
            paint.Color = SKColor.Parse("#1C1254").WithAlpha(0x60);
            canvas.DrawRoundRect(middle - 26, 8, 52, 26, 6, 6, paint);
        }

        canvas.Restore();
    }
}
