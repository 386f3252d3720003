using SkiaSharp;

namespace Tarvello;

/// <summary>The grounds on which great moments stand.</summary>
internal static partial class Look
{
    /// <summary>A night full of stars, a little lighter around the hero.</summary>
    /// <param name="middle">Of the hero, in shares of the height from the top.</param>
    /// <param name="isBursting">He is about to go off: warm, sharp light fans out from behind him.</param>
    public static SceneObject NightSky(float middle = 0.45f, bool isBursting = false) =>
        new SceneObject("Sky", new Drawing((painter, bounds) =>
            painter.Cached((nameof(NightSky), middle, isBursting), bounds, (canvas, size) => DrawNightSky(canvas, size, middle, isBursting))));

    private static void DrawNightSky(SKCanvas canvas, SKSize size, float middle, bool isBursting)
    {
        var center = new SKPoint(size.Width / 2, size.Height * middle);
        const float blur = 1.5f;
        canvas.DrawSoftly(SKRect.Create(size), isBursting ? blur : SoftDrawing.Haze, soft =>
        {
            using var sky = new SKPaint
            {
                Shader = SKShader.CreateRadialGradient(center, size.Height * 0.75f,
                    [SKColor.Parse(isBursting ? "#5B3FB0" : "#3C2A90"), SKColor.Parse(isBursting ? "#34227C" : "#261A6C"), SKColor.Parse("#1A0F4A")],
                    [0, 0.45f, 1], SKShaderTileMode.Clamp),
            };
            soft.DrawPaint(sky);
            if (!isBursting)
                return;
            // No two alike where they can be told apart.
            using var fan = Rays.Fan(center, size.Height, 26, static i => 0.2f + (0.11f * MathF.Sin(i * 2.4f)), turn: 0.2f);
            using var ray = new SKPaint
            {
                IsAntialias = true, MaskFilter = soft.Blur(blur), Shader = SKShader.CreateRadialGradient(center, size.Height * 0.8f,
                    [SKColor.Parse("#FFC890").WithAlpha(0x62), SKColor.Parse("#B060E0").WithAlpha(0)], SKShaderTileMode.Clamp),
            };
            soft.DrawPath(fan, ray);
        });

        var chance = new Random(7);
        using var star = new SKPaint { IsAntialias = true };
        for (var i = 0; i < size.Width * size.Height / 9000; i++)
        {
            star.Color = SKColors.White.WithAlpha((byte)chance.Next(60, 210));
            canvas.DrawCircle(chance.NextSingle() * size.Width, chance.NextSingle() * size.Height, 0.6f + (chance.NextSingle() * 1.5f), star);
        }
    }
}
