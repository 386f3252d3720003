/*
 * Paints the underwater backdrop as a scene object that fills its parent, in three variants that
 * differ in palette, strength of the slanting light and glow at the bottom. The public factories
 * hand these values to Create, which puts the painting into a cached drawing. There Draw lays down
 * the water, the shafts of light, the glows and the bubbles, in that order, and the festive
 * variant adds a fan of rays on top. Nothing in it moves or depends on the time.
 */
using SkiaSharp;

namespace Tarvello.MiniGames;

/// <summary>The early sea, in which all of this happens: by day, on a feast day, and at night.</summary>
internal static class Sea
{
    private const float DesignWidth = 720;

    /// <summary>
    /// Five colours from the surface down, one for each stop of the gradient in Draw. A palette of
    /// another length would not match the stops.
    /// </summary>
    private static readonly SKColor[] Day = [.. new[] { "#38988C", "#26707C", "#1F4A78", "#221B58", "#2A1646" }.Select(SKColor.Parse)];
    private static readonly SKColor[] Feast = [.. new[] { "#2C8880", "#2A7C84", "#285E86", "#1E1C5A", "#150A3E" }.Select(SKColor.Parse)];
    private static readonly SKColor[] Night = [.. new[] { "#1E4C62", "#243F74", "#2A3A74", "#241B5C", "#150A3E" }.Select(SKColor.Parse)];

    public static SceneObject ByDay() => Create(nameof(Day), Day, 0x30, 0x40);

    /// <summary>With light around whoever is in its middle.</summary>
    public static SceneObject Festive() => Create(nameof(Feast), Feast, 0x2C, 0, DrawRays);

    public static SceneObject ByNight() => Create(nameof(Night), Night, 0x12, 0);

    private static SceneObject Create(string name, SKColor[] colors, byte light, byte embers, Action<SKCanvas, SKSize>? more = null) =>
        new SceneObject("Sea", new Drawing((painter, bounds) =>
        {
            // Its colour is never seen. It says that nothing beneath has to be drawn.
            painter.Fill(bounds, Look.Night);
            // The name is part of the key, so that the three seas do not share one picture. Light,
            // embers and the extra layer are not, so a new variant needs a name of its own.
            painter.Cached((nameof(Sea), name), bounds, (canvas, size) =>
            {
                Draw(canvas, size, colors, light, embers);
                more?.Invoke(canvas, size);
            });
        })).Fill();

    private static void Draw(SKCanvas canvas, SKSize size, SKColor[] colors, byte light, byte embers)
    {
        canvas.DrawSoftly(SKRect.Create(size), SoftDrawing.Haze, soft =>
        {
            using var water = new SKPaint
            {
                Shader = SKShader.CreateLinearGradient(default, new SKPoint(0, size.Height), colors, [0, 0.24f, 0.52f, 0.78f, 1], SKShaderTileMode.Clamp),
            };
            soft.DrawPaint(water);
        });
        // One paint serves all shafts, as its gradient runs over the canvas and not over each
        // shape. It is transparent from 80% of the height down.
        using var ray = new SKPaint
        {
            IsAntialias = true, Shader = SKShader.CreateLinearGradient(default, new SKPoint(0, size.Height * 0.8f),
                [SKColor.Parse("#D0FFF0").WithAlpha(light), SKColors.Transparent], SKShaderTileMode.Clamp),
        };
        // Seven shafts, from -0.2 to 1.42 of the width. They lean to the left, so one that starts
        // outside at 1.15 still comes into view further down.
        for (var x = -0.2f; x < 1.5f; x += 0.27f)
        {
            using var outline = new SKPathBuilder();
            outline.MoveTo(size.Width * x, 0);
            outline.LineTo(size.Width * (x + 0.11f), 0);
            outline.LineTo(size.Width * (x - 0.2f), size.Height);
            outline.LineTo(size.Width * (x - 0.42f), size.Height);
            outline.Close();
            using var path = outline.Detach();
            canvas.DrawPath(path, ray);
        }

        // Far below, the smokers glow.
        foreach (var x in (ReadOnlySpan<float>)[0.08f, 0.94f])
        {
            // With embers at 0, as at night and on the feast day, both ends of this gradient are
            // transparent and the circle leaves no trace.
            using var glow = new SKPaint
            {
                Shader = SKShader.CreateRadialGradient(new SKPoint(size.Width * x, size.Height), size.Width * 0.5f,
                    [SKColor.Parse("#B05A48").WithAlpha(embers), SKColors.Transparent], SKShaderTileMode.Clamp),
            };
            canvas.DrawCircle(size.Width * x, size.Height, size.Width * 0.5f, glow);
        }

        // The fixed seed puts the bubbles in the same places at each painting. Each takes four
        // numbers in turn, so one more draw in the loop would move all that follow.
        var chance = new Random(5);
        using var bubble = new SKPaint { IsAntialias = true };
        // The count grows with the width: 46 at 720, 92 at 1440.
        for (var i = 0; i < 46 * size.Width / DesignWidth; i++)
        {
            bubble.Color = SKColor.Parse("#C8F0F4").WithAlpha((byte)chance.Next(0x18, 0x70));
            // The cube favours small bubbles: radii go from 1 to 6, but half of them stay below
            // about 1.6.
            canvas.DrawCircle(chance.NextSingle() * size.Width, chance.NextSingle() * size.Height, 1 + (5 * MathF.Pow(chance.NextSingle(), 3)), bubble);
        }
    }

    private static void DrawRays(SKCanvas canvas, SKSize size)
    {
        const int count = 17;
        var (middle, reach) = (new SKPoint(size.Width / 2, size.Height * 0.35f), size.Height);
        using var light = new SKPaint
        {
            IsAntialias = true, Shader = SKShader.CreateRadialGradient(middle, reach * 0.7f,
                [SKColor.Parse("#D0FFF4").WithAlpha(0x38), SKColor.Parse("#D0FFF4").WithAlpha(0x58), SKColor.Parse("#B0F0F0").WithAlpha(0x30), SKColors.Transparent],
                [0, 0.24f, 0.6f, 1], SKShaderTileMode.Clamp),
        };
        using var fan = Rays.Fan(middle, reach, count, static _ => 0.24f);
        canvas.DrawPath(fan, light);
    }
}
