using SkiaSharp;

namespace Engine;

/// <summary>For light and haze without sharp edges: painted small and enlarged they look the same, and are there many times as soon.</summary>
public static class SoftDrawing
{
    /// <summary>Pixels by which a picture's edges grow soft when it is enlarged, turned or moved by parts of a pixel.</summary>
    private const float BlurOfSmoothing = 0.5f;

    /// <summary>A smaller picture of a wide blur would show its pixels.</summary>
    private const float LeastBlur = 1.5f;

    /// <summary>Units of blur that stand for gradients over a whole sky.</summary>
    public const float Haze = 6;

    /// <summary>Draws in the canvas' own units, as if on the canvas itself.</summary>
    /// <param name="place">Outside it nothing is drawn.</param>
    /// <param name="blur">Of the sharpest thing in it, in units.</param>
    /// <param name="draw">Takes its blur from <see cref="Blur"/>.</param>
    public static void DrawSoftly(this SKCanvas canvas, SKRect place, float blur, Action<SKCanvas> draw)
    {
        var scale = canvas.TotalMatrix.ScaleX;
        var small = Sharpness(scale, blur);
        if (small >= scale)
        {
            draw(canvas);
            return;
        }

        using var surface = Surfaces.Create((int)MathF.Ceiling(place.Width * small) + 1, (int)MathF.Ceiling(place.Height * small) + 1);
        surface.Canvas.Scale(small);
        surface.Canvas.Translate(-place.Left, -place.Top);
        draw(surface.Canvas);
        using var picture = surface.Snapshot();
        canvas.DrawImage(picture, SKRect.Create(place.Left, place.Top, picture.Width / small, picture.Height / small), Sampling.Smooth);
    }

    /// <summary>Air from one color to another behind a whole page.</summary>
    public static void DrawAir(this SKCanvas canvas, SKSize size, SKPaint paint) => canvas.DrawSoftly(SKRect.Create(size), Haze, air => air.DrawPaint(paint));

    /// <summary>What is left to do of a blur in units on a canvas whose picture will be enlarged or turned.</summary>
    public static SKMaskFilter? Blur(this SKCanvas canvas, float blur)
    {
        var pixels = blur * canvas.TotalMatrix.ScaleX;
        var left = (pixels * pixels) - (BlurOfSmoothing * BlurOfSmoothing);
        return left < 0.1f ? null : SKMaskFilter.CreateBlur(SKBlurStyle.Normal, MathF.Sqrt(left) / canvas.TotalMatrix.ScaleX);
    }

    /// <summary>Pixels for a unit that are enough to show it.</summary>
    internal static float Sharpness(float scale, float blur)
    {
        var pixels = Math.Max(blur * scale, 0.01f);
        return scale * Math.Min(1, Math.Max(BlurOfSmoothing / pixels, Math.Min(0.5f, LeastBlur / pixels)));
    }
}
