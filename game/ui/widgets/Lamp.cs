/*
 * Draws a shelf lamp in one cached picture, from back to front: a pool of light on the board, two
 * soft cones one in the other, and the lamp itself. Everything is measured from the middle of the
 * width and from a floor 10 above the lower edge. All lamps share one cache key, so the drawing
 * may depend on size alone.
 */
using SkiaSharp;

namespace Tarvello;

/// <summary>The lamp at the upper edge of a shelf, with its cone of light down to the board.</summary>
internal static class Lamp
{
    private static readonly SKColor Warm = SKColor.Parse("#FFF6D8");
    private static readonly SKColor Gold = SKColor.Parse("#FFD98A");

    public static Drawing Light() => new(static (painter, bounds) => painter.Cached(nameof(Lamp), bounds, DrawLight)) { CatchesPointer = false };

    private static void DrawLight(SKCanvas canvas, SKSize size)
    {
        var middle = size.Width / 2;
        var floor = size.Height - 10;
        canvas.Save();
        canvas.Translate(middle, floor);
        // Flattens the circle around the floor line, because the move came first: at a width of
        // 300 the pool is 150 to each side but only 24 up and down.
        canvas.Scale(1, 0.16f);
        using var pool = new SKPaint
        {
            Shader = SKShader.CreateRadialGradient(default, middle, [Gold.WithAlpha(0xB0), Gold.WithAlpha(0x50), Gold.WithAlpha(0)], [0, 0.55f, 1], SKShaderTileMode.Clamp),
        };
        canvas.DrawCircle(0, 0, middle, pool);
        canvas.Restore();
        // Two cones, one in the other, with edges that nobody can find.
        foreach (var (share, strength) in ((float, byte)[])[(1, 0x48), (0.62f, 0x58)])
        {
            using var outline = new SKPathBuilder();
            outline.MoveTo(middle - 24, 4);
            outline.LineTo(middle + 24, 4);
            // At a width of 300 the outer cone reaches 150 - 26 = 124 to each side and the inner
            // 0.62 of that, about 77. The 26 leaves room for the blur.
            outline.LineTo(middle + ((middle - 26) * share), floor);
            outline.LineTo(middle - ((middle - 26) * share), floor);
            outline.Close();
            using var cone = outline.Detach();
            using var beam = new SKPaint
            {
                MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 7),
                Shader = SKShader.CreateLinearGradient(default, new SKPoint(0, floor), [Warm.WithAlpha(strength), Gold.WithAlpha((byte)(strength / 3))], SKShaderTileMode.Clamp),
            };
            canvas.DrawPath(cone, beam);
        }

        using var lamp = new SKPaint { IsAntialias = true, Color = Warm };
        // Comes last to cover the blurred upper ends of the cones, which begin at 4, within its
        // height of 8.
        canvas.DrawRoundRect(new SKRect(middle - 29, 0, middle + 29, 8), 4, 4, lamp);
    }
}
