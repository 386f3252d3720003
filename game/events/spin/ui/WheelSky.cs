using SkiaSharp;

namespace Tarvello;

/// <summary>The evening around the wheel: warm light that fans out from behind it.</summary>
internal static class WheelSky
{
    private const int Rays = 18;

    public static void Draw(SKCanvas canvas, SKSize size)
    {
        var middle = new SKPoint(size.Width / 2, (size.Height / 2) - 62);
        var reach = size.Height * 0.75f;
        canvas.DrawSoftly(SKRect.Create(size), SoftDrawing.Haze, evening =>
        {
            using var air = new SKPaint { Shader = SKShader.CreateRadialGradient(middle, reach, [SKColor.Parse("#E87C6C"), SKColor.Parse("#8E4490"), SKColor.Parse("#482A88"), SKColor.Parse("#281866"), SKColor.Parse("#160C44")], [0.33f, 0.43f, 0.56f, 0.78f, 1], SKShaderTileMode.Clamp) };
            evening.DrawPaint(air);
        });
        using var light = new SKPaint
        {
            IsAntialias = true,
            Shader = SKShader.CreateRadialGradient(middle, reach, [SKColor.Parse("#FFDC98").WithAlpha(0xB0), SKColor.Parse("#FFB088").WithAlpha(0x50), SKColor.Parse("#E090C0").WithAlpha(0x28), SKColor.Parse("#C080E0").WithAlpha(0x10)], [0.36f, 0.47f, 0.7f, 1], SKShaderTileMode.Clamp),
        };
        using (var fan = Tarvello.Rays.Fan(middle, size.Height, Rays, static _ => 0.24f, turn: -MathF.PI / 2))
            canvas.DrawPath(fan, light);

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
            using var shadow = new SKPaint { IsAntialias = true, Color = SKColor.Parse("#2A0F4A").WithAlpha(0xA0), MaskFilter = soft.Blur(blur) };
            soft.DrawCircle(middle.X, middle.Y + 12, wheel, shadow);
        });
    }

    /// <summary>Night rises from below, so that the buttons can be read whatever is behind them.</summary>
    public static void DrawFoot(SKCanvas canvas, SKSize size)
    {
        using var night = new SKPaint { Shader = SKShader.CreateLinearGradient(default, new SKPoint(0, size.Height), [Look.Night.WithAlpha(0), Look.Night.WithAlpha(0xD0), Look.Night.WithAlpha(0xF0)], [0, 0.55f, 1], SKShaderTileMode.Clamp) };
        canvas.DrawRect(SKRect.Create(size), night);
    }
}
