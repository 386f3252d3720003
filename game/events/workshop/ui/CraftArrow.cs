using OrrisKit.Tweens;
using SkiaSharp;

namespace Tarvello;

/// <summary>Fills from the left as a recipe comes together.</summary>
internal sealed class CraftArrow : Graphic
{
    private static readonly SKColor Edge = SKColor.Parse("#2A1238");

    private float _filled;
    private float _flash;

    public void Fill(float share) => Set(ref _filled, MathF.Round(share * 50) / 50);

    /// <summary>Something runs through it.</summary>
    public void Flash() => new TweenFloat(at => Set(ref _flash, MathF.Sin(at * MathF.PI)), 0, 1) { Creator = this, Time = 0.45f, UnscaledTime = true }.Play();

    protected override void Draw(Painter painter, SKRect bounds)
    {
        painter.Cached("Craft arrow", bounds, static (canvas, size) => Draw(canvas, size, isFull: false));
        using (painter.Clip(bounds with { Right = bounds.Left + (bounds.Width * _filled) }))
            painter.Cached("Full craft arrow", bounds, static (canvas, size) => Draw(canvas, size, isFull: true));
        if (_flash > 0)
            painter.Spark(SKRect.Inflate(bounds, 22, 22), SKColor.Parse("#FFE08A").WithAlpha((byte)(200 * _flash)));
    }

    private static void Draw(SKCanvas canvas, SKSize size, bool isFull)
    {
        var (width, height) = (size.Width - 4, size.Height - 4);
        canvas.Translate(2, 2);
        using var outline = new SKPathBuilder();
        outline.MoveTo(0, height * 0.28f);
        outline.LineTo(width * 0.46f, height * 0.28f);
        outline.LineTo(width * 0.46f, 0);
        outline.LineTo(width, height / 2);
        outline.LineTo(width * 0.46f, height);
        outline.LineTo(width * 0.46f, height * 0.72f);
        outline.LineTo(0, height * 0.72f);
        outline.Close();
        using var arrow = outline.Detach();
        using var fill = new SKPaint { IsAntialias = true, Shader = SKShader.CreateLinearGradient(default, new SKPoint(0, height), isFull ? [SKColor.Parse("#FFD76A"), SKColor.Parse("#F7981F")] : [SKColor.Parse("#6A4A6E"), SKColor.Parse("#4A3058")], SKShaderTileMode.Clamp) };
        canvas.DrawPath(arrow, fill);
        using var edge = new SKPaint { IsAntialias = true, IsStroke = true, StrokeWidth = 3.5f, StrokeJoin = SKStrokeJoin.Round, Color = Edge };
        canvas.DrawPath(arrow, edge);
    }
}
