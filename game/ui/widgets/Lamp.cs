using SkiaSharp;

namespace Tarvello;

/// <summary>The lamp at the upper edge of a shelf, with its cone of light down to the board.</summary>
internal static class Lamp
{
    public static Drawing Light() => new(static (painter, bounds) => painter.Cached(nameof(Lamp), bounds, DrawLight)) { CatchesPointer = false };

    private static void DrawLight(SKCanvas canvas, SKSize size)
    {
        var middle = size.Width / 2;
        using var floor = new SKPaint { IsAntialias = true, Color = SKColor.Parse("#FFE9B0").WithAlpha(0x78), MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 3) };
        canvas.DrawOval(middle, size.Height - 10, (size.Width / 2) - 14, 10, floor);
        using var outline = new SKPathBuilder();
        outline.MoveTo(middle - 28, 4);
        outline.LineTo(middle + 28, 4);
        outline.LineTo(size.Width - 18, size.Height - 10);
        outline.LineTo(18, size.Height - 10);
        outline.Close();
        using var cone = outline.Detach();
        using var beam = new SKPaint
        {
            IsAntialias = true,
            Shader = SKShader.CreateLinearGradient(default, new SKPoint(0, size.Height), [SKColor.Parse("#FFF6D8").WithAlpha(0x90), SKColor.Parse("#FFE9B0").WithAlpha(0x40)], SKShaderTileMode.Clamp),
        };
        canvas.DrawPath(cone, beam);
        using var lamp = new SKPaint { IsAntialias = true, Color = SKColor.Parse("#FFF6D8") };
        canvas.DrawRoundRect(new SKRect(middle - 29, 0, middle + 29, 8), 4, 4, lamp);
    }
}
