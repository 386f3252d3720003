/*
 * Paints the backdrop in layers, each over the one before: evening haze, stars, then the wheel's
 * blurred shadow. Haze and shadow are placed from one shared middle, 62 units above the picture's
 * own, so they have to move together. DrawFoot is a separate layer that darkens towards its lower
 * edge.
 */
using SkiaSharp;

namespace Tarvello;

/// <summary>The night around the wheel. Nothing lights it but the bulbs on the rim.</summary>
internal static class WheelSky
{
    public static void Draw(SKCanvas canvas, SKSize size)
    {
        var middle = new SKPoint(size.Width / 2, (size.Height / 2) - 62);
        var reach = size.Height * 0.75f;
        canvas.DrawSoftly(SKRect.Create(size), SoftDrawing.Haze, evening =>
        {
            // Up to a third of the reach the first colour stays flat; the change to night lies
            // outside that.
            using var air = new SKPaint
            {
                Shader = SKShader.CreateRadialGradient(middle, reach,
                    [SKColor.Parse("#F0A878"), SKColor.Parse("#8A4A90"), SKColor.Parse("#3C2680"), SKColor.Parse("#221662"), SKColor.Parse("#140B42")],
                    [0.33f, 0.4f, 0.52f, 0.76f, 1], SKShaderTileMode.Clamp),
            };
            evening.DrawPaint(air);
        });
        // The fixed seed gives the same stars at every painting. Another order or number of draws
        // from it moves them.
        var chance = new Random(4);
        using var star = new SKPaint { IsAntialias = true };
        for (var i = 0; i < 90; i++)
        {
            star.Color = SKColors.White.WithAlpha((byte)chance.Next(50, 190));
            canvas.DrawCircle(chance.NextSingle() * size.Width, chance.NextSingle() * size.Height, 0.6f + (chance.NextSingle() * 1.3f), star);
        }

        // What the wheel throws onto the sky behind it.
        const float blur = 20;
        const float wheel = 344;
        canvas.DrawSoftly(SKRect.Create(size), blur, soft =>
        {
            // Comes after the stars, so it also dims those close to the wheel's edge.
            using var shadow = new SKPaint { IsAntialias = true, Color = SKColor.Parse("#2A0F4A").WithAlpha(0xA0), MaskFilter = soft.Blur(blur) };
            soft.DrawCircle(middle.X, middle.Y + 12, wheel, shadow);
        });
    }

    /// <summary>Night rises from below, so that the buttons can be read whatever is behind them.</summary>
    public static void DrawFoot(SKCanvas canvas, SKSize size)
    {
        // More than half of the darkening is done at 0.55 of the height.
        using var night = new SKPaint
        {
            Shader = SKShader.CreateLinearGradient(default, new SKPoint(0, size.Height),
                [Look.Night.WithAlpha(0), Look.Night.WithAlpha(0xD0), Look.Night.WithAlpha(0xF0)], [0, 0.55f, 1], SKShaderTileMode.Clamp),
        };
        canvas.DrawRect(SKRect.Create(size), night);
    }
}
