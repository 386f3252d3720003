using SkiaSharp;

namespace Tarvello;

/// <summary>The golden box with its red ribbon: the open box, on whose front the buttons stand, and the lid that flies away.</summary>
internal static class GiftBox
{
    public const float Width = 624;
    public const float Height = 432;

    /// <summary>So far the light reaches down behind the box.</summary>
    public const float LightBelow = 200;

    private const float RimTop = 34;
    private const float RimHeight = 62;

    public static SceneObject Create() => new SceneObject("Front", new Drawing(static (painter, bounds) => painter.Cached(nameof(GiftBox), bounds, DrawBox)) { CatchesPointer = false }).Size(Width, Height);

    public static SceneObject CreateLid() => new SceneObject("Lid")
    {
        Wings.Create(0.96f, 250).Size(10, 10).At(Anchor.Center, 0, -8),
        new SceneObject("Cover", new Drawing(static (painter, bounds) => painter.Cached("Gift lid", bounds, DrawLid)) { CatchesPointer = false }).Fill(),
    }.Size(308, 150);

    /// <summary>What shines out of the open box, widening upwards.</summary>
    public static SceneObject CreateLight() =>
        new SceneObject("Beam", new Drawing(static (painter, bounds) => painter.Cached("Gift light", bounds, DrawLight)) { CatchesPointer = false });

    private static void DrawBox(SKCanvas canvas, SKSize size)
    {
        var (width, middle) = (size.Width, size.Width / 2);
        Quad(canvas, 14, RimTop + 6, 34, 0, width - 34, 0, width - 14, RimTop + 6, Flat("#C7701A"));
        Quad(canvas, 34, RimTop + 2, 48, 8, width - 48, 8, width - 34, RimTop + 2, Down(8, RimTop, "#FFFFFF", "#FFF6D8"));
        var (top, bottom) = (RimTop + RimHeight - 6, size.Height);
        using (var outline = new SKPathBuilder())
        {
            outline.MoveTo(32, top);
            outline.LineTo(width - 32, top);
            outline.LineTo(width - 52, bottom - 30);
            outline.QuadTo(new SKPoint(width - 54, bottom), new SKPoint(width - 84, bottom));
            outline.LineTo(84, bottom);
            outline.QuadTo(new SKPoint(54, bottom), new SKPoint(52, bottom - 30));
            outline.Close();
            using var body = outline.Detach();
            using var gold = Across(width, "#F7A933", "#FFCB4E", "#FFC445", "#EF9A25");
            canvas.DrawPath(body, gold);
            canvas.Save();
            canvas.ClipPath(body, SKClipOperation.Intersect, true);
            Quad(canvas, middle - 62, top, middle - 62, bottom, middle + 62, bottom, middle + 62, top, Across(width, "#D82A55", "#E83A5F", "#D82A55", "#C11F4A"));
            using (var shadow = Down(top, top + 34, "#66502008", "#00502008"))
                canvas.DrawRect(new SKRect(0, top, width, top + 34), shadow);
            using (var ground = Down(bottom - 150, bottom, "#00A04E10", "#50A04E10"))
                canvas.DrawRect(new SKRect(0, bottom - 150, width, bottom), ground);
            canvas.Restore();
        }

        var rim = new SKRect(0, RimTop, width, RimTop + RimHeight);
        using (var gold = Across(width, "#FFB53C", "#FFD867", "#FFD05A", "#F6A52E"))
            canvas.DrawRoundRect(rim, 16, 16, gold);
        using (var red = Across(width, "#C81F4E", "#EE4468", "#D82A55"))
            canvas.DrawRect(new SKRect(middle - 66, RimTop, middle + 66, RimTop + RimHeight), red);
        using var shine = new SKPaint { IsAntialias = true, Color = SKColors.White.WithAlpha(0x78) };
        canvas.DrawRoundRect(new SKRect(12, RimTop + 5, width - 12, RimTop + 12), 4, 4, shine);
    }

    private static void DrawLid(SKCanvas canvas, SKSize size)
    {
        var (width, middle, top) = (size.Width, size.Width / 2, size.Height - 74);
        using (var red = Down(0, top + 10, "#F04A6C", "#C81F4E"))
        {
            foreach (var side in (ReadOnlySpan<int>)[-1, 1])
            {
                using var outline = new SKPathBuilder();
                outline.MoveTo(middle, top + 4);
                outline.CubicTo(new SKPoint(middle + (side * 30), top - 74), new SKPoint(middle + (side * 122), top - 78), new SKPoint(middle + (side * 116), top - 22));
                outline.CubicTo(new SKPoint(middle + (side * 112), top + 14), new SKPoint(middle + (side * 40), top + 6), new SKPoint(middle, top + 4));
                outline.Close();
                using var bow = outline.Detach();
                canvas.DrawPath(bow, red);
                using var hollow = new SKPaint { IsAntialias = true, Color = SKColor.Parse("#A3173D") };
                canvas.Save();
                canvas.Translate(middle + (side * 74), top - 24);
                canvas.RotateDegrees(side * -22);
                canvas.DrawOval(0, 0, 26, 13, hollow);
                canvas.Restore();
            }
        }

        using (var gold = Across(width, "#FFB53C", "#FFDB6E", "#FFD05A", "#F0982A"))
            canvas.DrawRoundRect(new SKRect(0, top, width, size.Height), 14, 14, gold);
        using (var red = Across(width, "#C81F4E", "#EE4468", "#D82A55"))
            canvas.DrawRect(new SKRect(middle - 30, top, middle + 30, size.Height), red);
        using (var knot = Down(top - 30, top + 8, "#FF7A90", "#E23A60"))
            canvas.DrawRoundRect(new SKRect(middle - 24, top - 30, middle + 24, top + 6), 12, 12, knot);
        using var shine = new SKPaint { IsAntialias = true, Color = SKColors.White.WithAlpha(0x78) };
        canvas.DrawRoundRect(new SKRect(12, top + 5, width - 12, top + 12), 4, 4, shine);
    }

    private static void DrawLight(SKCanvas canvas, SKSize size)
    {
        var (middle, opening) = (size.Width / 2, size.Height - LightBelow);
        using (var soft = new SKPaint { Shader = SKShader.CreateRadialGradient(new SKPoint(middle, opening - 190), middle, [SKColor.Parse("#FFF3C4").WithAlpha(0xF4), SKColor.Parse("#FFE39A").WithAlpha(0xA0), SKColor.Parse("#FFD890").WithAlpha(0)], [0, 0.5f, 1], SKShaderTileMode.Clamp) })
            canvas.DrawRect(SKRect.Create(size), soft);
        using var blur = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 9);
        using var ray = new SKPaint { IsAntialias = true, MaskFilter = blur, Shader = SKShader.CreateLinearGradient(new SKPoint(0, opening), default, [SKColor.Parse("#FFF8DC").WithAlpha(0xA0), SKColor.Parse("#FFF0C0").WithAlpha(0)], SKShaderTileMode.Clamp) };
        for (var i = -3; i <= 3; i++)
        {
            using var outline = new SKPathBuilder();
            outline.AddPoly([new(middle + (i * 76) - 22, opening), new(middle + (i * 98) - 34, 0), new(middle + (i * 98) + 34, 0), new(middle + (i * 76) + 22, opening)], true);
            using var path = outline.Detach();
            canvas.DrawPath(path, ray);
        }
    }

    private static void Quad(SKCanvas canvas, float x1, float y1, float x2, float y2, float x3, float y3, float x4, float y4, SKPaint paint)
    {
        using var outline = new SKPathBuilder();
        outline.AddPoly([new(x1, y1), new(x2, y2), new(x3, y3), new(x4, y4)], true);
        using var path = outline.Detach();
        using (paint)
            canvas.DrawPath(path, paint);
    }

    private static SKPaint Flat(string color) => new() { IsAntialias = true, Color = SKColor.Parse(color) };

    private static SKPaint Across(float width, params string[] colors) => new()
    {
        IsAntialias = true, Shader = SKShader.CreateLinearGradient(default, new SKPoint(width, 0), Array.ConvertAll(colors, SKColor.Parse), SKShaderTileMode.Clamp),
    };

    private static SKPaint Down(float from, float to, params string[] colors) => new()
    {
        IsAntialias = true, Shader = SKShader.CreateLinearGradient(new SKPoint(0, from), new SKPoint(0, to), Array.ConvertAll(colors, SKColor.Parse), SKShaderTileMode.Clamp),
    };
}
