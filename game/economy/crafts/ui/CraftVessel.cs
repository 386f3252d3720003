using SkiaSharp;

namespace Tarvello;

/// <summary>A round glass that fills as a recipe comes together, and empties while the recipe rests.</summary>
internal sealed class CraftVessel : Graphic
{
    private float _level;
    private Liquid _liquid = Liquid.Missing;
    private Pace _waves = new(12);

    /// <summary>What is in it tells how things stand.</summary>
    public enum Liquid
    {
        Missing,
        Ready,
        Resting,
    }

    public void Fill(float level, Liquid liquid)
    {
        Set(ref _level, MathF.Round(level * 200) / 200);
        Set(ref _liquid, liquid);
    }

    internal static (SKColor Light, SKColor Dark) ColorsOf(Liquid liquid) => liquid switch
    {
        Liquid.Ready => (SKColor.Parse("#FFD76A"), SKColor.Parse("#F7981F")),
        Liquid.Resting => (SKColor.Parse("#6CCBFF"), SKColor.Parse("#2C82D2")),
        _ => (SKColor.Parse("#B08CF8"), SKColor.Parse("#7A50D8")),
    };

    protected override void OnUpdate()
    {
        if (_level is > 0 and < 1 && _waves.IsDue())
            MarkDirty();
    }

    protected override void Draw(Painter painter, SKRect bounds)
    {
        var isReady = _liquid == Liquid.Ready;
        painter.Cached(("Vessel's hollow", isReady), bounds, (canvas, size) => DrawHollow(canvas, size, isReady));
        var inside = SKRect.Inflate(bounds, -5, -5);
        if (_level > 0)
        {
            using (painter.Clip(inside, inside.Width / 2))
                DrawLiquid(painter, inside);
        }

        painter.Cached("Vessel's shine", bounds, DrawShine);
    }

    private static void DrawHollow(SKCanvas canvas, SKSize size, bool isReady)
    {
        var middle = new SKPoint(size.Width / 2, size.Height / 2);
        using var rim = new SKPaint { IsAntialias = true, Color = isReady ? SKColor.Parse("#FFF0B8") : SKColor.Parse("#C9B4FF") };
        canvas.DrawCircle(middle, size.Width / 2, rim);
        using var hollow = new SKPaint { IsAntialias = true, Shader = SKShader.CreateRadialGradient(middle, size.Width / 2, [SKColor.Parse("#2B1B68"), SKColor.Parse("#170C42")], SKShaderTileMode.Clamp) };
        canvas.DrawCircle(middle, (size.Width / 2) - 4, hollow);
    }

    private static void DrawShine(SKCanvas canvas, SKSize size)
    {
        using var path = new SKPathBuilder();
        path.AddArc(new SKRect(size.Width * 0.11f, size.Height * 0.11f, size.Width * 0.89f, size.Height * 0.89f), 200, 62);
        using var arc = path.Detach();
        using var shine = new SKPaint { IsAntialias = true, IsStroke = true, StrokeWidth = size.Width * 0.05f, StrokeCap = SKStrokeCap.Round, Color = SKColors.White.WithAlpha(0x58) };
        canvas.DrawPath(arc, shine);
    }

    private void DrawLiquid(Painter painter, SKRect inside)
    {
        var (light, dark) = ColorsOf(_liquid);
        // The last drop stays in sight, and so does the surface of a full vessel.
        var surface = inside.Bottom - (inside.Height * (0.06f + (0.86f * _level)));
        using var outline = new SKPathBuilder();
        outline.MoveTo(inside.Left, inside.Bottom);
        for (var x = 0f; x <= 1.001f; x += 0.0625f)
            outline.LineTo(inside.Left + (x * inside.Width), surface + (inside.Height * 0.018f * MathF.Sin((x * 9) + (float)(Time.UnscaledNow * 2.2))));
        outline.LineTo(inside.Right, inside.Bottom);
        outline.Close();
        using var liquid = outline.Detach();
        using var paint = new SKPaint { IsAntialias = true, Shader = SKShader.CreateLinearGradient(new SKPoint(0, surface), new SKPoint(0, inside.Bottom), [light, dark], SKShaderTileMode.Clamp) };
        painter.Canvas.DrawPath(liquid, paint);
        painter.Path(liquid, SKColors.White.WithAlpha(0x90), 2);
        foreach (var (x, depth, radius) in (ReadOnlySpan<(float, float, float)>)[(0.2f, 0.5f, 0.03f), (0.74f, 0.4f, 0.045f), (0.62f, 0.82f, 0.022f), (0.3f, 0.78f, 0.02f)])
            painter.Circle(inside.Left + (x * inside.Width), surface + (depth * (inside.Bottom - surface)), radius * inside.Width, SKColors.White.WithAlpha(0x50));
    }
}
