/*
 * Draws an arched golden recess with rays of light and a stand at its foot, and lays sparks over
 * it. Create builds the scene object; its drawing goes through the painter's cache, which is
 * handed Draw. Draw works from back to front: gold body, bright line, then everything inside the
 * rim under one clip, with the stand last. Arch supplies each contour, so the layers differ only
 * in their inset.
 */
using SkiaSharp;

namespace Tarvello;

/// <summary>The golden niche of the trophy cabinet with its stand, where a thing is shown alone.</summary>
internal static class GoldenNiche
{
    /// <summary>
    /// The arch follows the size, but the stand's 280 across and the rim are fixed, so another
    /// width changes their proportions.
    /// </summary>
    public const float Width = 440;
    public const float Height = 444;

    /// <summary>Where a thing's feet are, from the lower edge.</summary>
    public const float Stand = 46;

    private const float Rim = 18;

    /// <summary>
    /// Draw depends on nothing but the size, so one cache name serves whatever name the object is
    /// given.
    /// </summary>
    public static SceneObject Create(string name = "Niche") => new SceneObject(name, new Drawing(static (painter, bounds) => painter.Cached(nameof(GoldenNiche), bounds, Draw)) { CatchesPointer = false })
    {
        new SceneObject("Sparks", new Sparkle(new SKRect(0.16f, 0.14f, 0.84f, 0.7f), 14)).Fill(Rim, Rim, Rim, Rim),
    }.Size(Width, Height);

    private static void Draw(SKCanvas canvas, SKSize size)
    {
        using (var outline = Arch(size, 0))
        using (var gold = new SKPaint { IsAntialias = true, Shader = Down(size.Height, "#FFF0B8", "#F5B53C", "#B9701A") })
            canvas.DrawPath(outline, gold);
        using (var bright = Arch(size, 5))
        using (var shine = new SKPaint { IsAntialias = true, IsStroke = true, StrokeWidth = 3, Color = SKColors.White.WithAlpha(0xA8) })
            canvas.DrawPath(bright, shine);
        // Both the clip and the path of the inner shadow below, so it has to live until that is
        // drawn.
        using var hollow = Arch(size, Rim);
        canvas.Save();
        canvas.ClipPath(hollow, SKClipOperation.Intersect, true);
        var sun = new SKPoint(size.Width / 2, size.Height * 0.54f);
        using (var ground = new SKPaint { Shader = SKShader.CreateRadialGradient(sun, size.Height * 0.62f, [SKColor.Parse("#FFF0B4"), SKColor.Parse("#F7B27A"), SKColor.Parse("#B24F9C"), SKColor.Parse("#6A2F98")], [0, 0.32f, 0.74f, 1], SKShaderTileMode.Clamp) })
            canvas.DrawRect(SKRect.Create(size), ground);
        using (var ray = new SKPaint { IsAntialias = true, Shader = SKShader.CreateRadialGradient(sun, size.Height * 0.66f, [SKColor.Parse("#FFF6D0").WithAlpha(0xC0), SKColor.Parse("#FFD9C0").WithAlpha(0x40)], SKShaderTileMode.Clamp) })
        {
            const int rays = 18;
            // Each ray fills half of its step: number 1 goes from 20 to 30 degrees. The outer
            // points lie a full height from the sun, beyond the hollow, so the clip hides the
            // ends.
            for (var i = 0; i < rays; i++)
            {
                using var outline = new SKPathBuilder();
                outline.AddPoly([sun, At(i), At(i + 0.5f)], true);
                using var path = outline.Detach();
                canvas.DrawPath(path, ray);
            }

            SKPoint At(float number)
            {
                var (sin, cos) = MathF.SinCos(number / rays * MathF.Tau);
                return new SKPoint(sun.X + (cos * size.Height), sun.Y + (sin * size.Height));
            }
        }

        // The stroke is centred on the clip's edge, so only its inner half shows, as a soft shadow
        // along the rim.
        using (var depth = new SKPaint { IsAntialias = true, IsStroke = true, StrokeWidth = 22, Color = SKColor.Parse("#3A1360").WithAlpha(0x90), MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 9) })
            canvas.DrawPath(hollow, depth);
        DrawStand(canvas, size);
        canvas.Restore();
    }

    private static void DrawStand(SKCanvas canvas, SKSize size)
    {
        var (middle, top) = (size.Width / 2, size.Height - Stand);
        using (var side = new SKPaint { IsAntialias = true, Shader = SKShader.CreateLinearGradient(new SKPoint(middle - 140, 0), new SKPoint(middle + 140, 0), [SKColor.Parse("#5B34AC"), SKColor.Parse("#7B52CC"), SKColor.Parse("#4B2896")], SKShaderTileMode.Clamp) })
        {
            canvas.DrawRect(new SKRect(middle - 140, top, middle + 140, size.Height), side);
        }

        using var face = new SKPaint { IsAntialias = true, Color = SKColor.Parse("#9A6BE6") };
        // Covers the straight upper edge of the side: with a height of 444 its centre is at 398,
        // and it reaches from 375 to 421.
        canvas.DrawOval(middle, top, 140, 23, face);
        using var shadow = new SKPaint { IsAntialias = true, Color = SKColor.Parse("#3B1C80").WithAlpha(0xB0), MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 6) };
        canvas.DrawOval(middle, top, 82, 11, shadow);
        using var edge = new SKPaint { IsAntialias = true, IsStroke = true, StrokeWidth = 3, Color = SKColor.Parse("#E3CCFF") };
        canvas.DrawOval(middle, top, 140, 23, edge);
    }

    /// <summary>
    /// The round part begins at half the width for every inset (18 + 202 = 220), which keeps the
    /// arches concentric. The lower end is not inset, so the rim has no bar there. Needs a height
    /// of at least half the width. The caller disposes the path.
    /// </summary>
    private static SKPath Arch(SKSize size, float inset)
    {
        var half = (size.Width / 2) - inset;
        using var outline = new SKPathBuilder();
        outline.MoveTo(inset, size.Height);
        outline.LineTo(inset, inset + half);
        outline.ArcTo(new SKRect(inset, inset, size.Width - inset, inset + (2 * half)), 180, 180, false);
        outline.LineTo(size.Width - inset, size.Height);
        outline.Close();
        return outline.Detach();
    }

    private static SKShader Down(float height, params ReadOnlySpan<string> colors)
    {
        var parsed = new SKColor[colors.Length];
        for (var i = 0; i < colors.Length; i++)
            parsed[i] = SKColor.Parse(colors[i]);
        // Without positions the colours are spread evenly: three of them lie at 0, half and the
        // full height.
        return SKShader.CreateLinearGradient(default, new SKPoint(0, height), parsed, SKShaderTileMode.Clamp);
    }
}
