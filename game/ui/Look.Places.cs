using SkiaSharp;

namespace Tarvello;

/// <summary>The grounds on which great moments stand.</summary>
internal static partial class Look
{
    /// <summary>A night full of stars, with light that fans out from behind the hero.</summary>
    /// <param name="middle">Where the light comes from, in shares of the height from the top.</param>
    public static SceneObject NightSky(float middle = 0.45f) =>
        new SceneObject("Sky", new Drawing((painter, bounds) => painter.Cached((nameof(NightSky), middle), bounds, (canvas, size) => DrawNightSky(canvas, size, middle))));

    private static void DrawNightSky(SKCanvas canvas, SKSize size, float middle)
    {
        var center = new SKPoint(size.Width / 2, size.Height * middle);
        using (var sky = new SKPaint { Shader = SKShader.CreateRadialGradient(center, size.Height * 0.75f, [SKColor.Parse("#5B3FB0"), SKColor.Parse("#34227C"), SKColor.Parse("#1A0F4A")], [0, 0.45f, 1], SKShaderTileMode.Clamp) })
            canvas.DrawRect(SKRect.Create(size), sky);
        using (var ray = new SKPaint { IsAntialias = true, MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 12) })
        {
            const int rays = 14;
            var reach = size.Height;
            ray.Shader = SKShader.CreateRadialGradient(center, reach * 0.8f, [SKColor.Parse("#E9D8FF").WithAlpha(0x44), SKColor.Parse("#B79BF0").WithAlpha(0)], SKShaderTileMode.Clamp);
            for (var i = 0; i < rays; i++)
            {
                using var outline = new SKPathBuilder();
                outline.MoveTo(center);
                outline.LineTo(At(i - 0.17f));
                outline.LineTo(At(i + 0.17f));
                outline.Close();
                using var path = outline.Detach();
                canvas.DrawPath(path, ray);
            }

            SKPoint At(float number)
            {
                var (sin, cos) = MathF.SinCos((number / rays * MathF.Tau) + 0.2f);
                return new SKPoint(center.X + (cos * reach), center.Y + (sin * reach));
            }
        }

        var chance = new Random(7);
        using var star = new SKPaint { IsAntialias = true };
        for (var i = 0; i < size.Width * size.Height / 9000; i++)
        {
            star.Color = SKColors.White.WithAlpha((byte)chance.Next(60, 210));
            canvas.DrawCircle(chance.NextSingle() * size.Width, chance.NextSingle() * size.Height, 0.6f + (chance.NextSingle() * 1.5f), star);
        }
    }
}
