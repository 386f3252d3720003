/*
 * Draws an arrow that is dull when empty and golden when full, with a spark that can run along it.
 * Fill and Flash change two numbers, and Draw turns them into a picture: the dull arrow, the
 * golden one clipped to the filled share, shavings when it is full, and the spark on top. The
 * shapes themselves come from static methods that know just the size, so the cached pictures don't
 * depend on how full the arrow is.
 */
using OrrisKit.Tweens;
using SkiaSharp;

namespace Tarvello;

/// <summary>Fills from the left as a recipe comes together.</summary>
internal sealed class CraftArrow : Graphic
{
    public const float Height = 72;

    private const float Shaft = 26;
    private const float Head = 36;

    private static readonly SKColor Edge = SKColor.Parse("#2A1238");

    private float _filled;
    /// <summary>
    /// Goes from 0 to 1 with the spark. Draw shows nothing at either end, so it can stay at 1
    /// afterwards.
    /// </summary>
    private float _flash;

    /// <summary>
    /// Steps of a fiftieth keep tiny changes from counting as new values: 0.333 becomes 17 / 50 =
    /// 0.34. A share of 1 stays exactly 1, which the comparison in Draw needs.
    /// </summary>
    public void Fill(float share) => Set(ref _filled, MathF.Round(share * 50) / 50);

    /// <summary>Something runs through it.</summary>
    public void Flash() => new TweenFloat(at => Set(ref _flash, at), 0, 1) { Creator = this, Time = 0.45f, UnscaledTime = true }.Play();

    protected override void Draw(Painter painter, SKRect bounds)
    {
        painter.Cached("Craft arrow", bounds, static (canvas, size) => Draw(canvas, size, isFull: false));
        // The golden arrow is drawn at full size and cut off at the right. Drawing it narrower
        // would squeeze its head into the filled part.
        using (painter.Clip(bounds with { Right = bounds.Left + (bounds.Width * _filled) }))
            painter.Cached("Full craft arrow", bounds, static (canvas, size) => Draw(canvas, size, isFull: true));
        if (_filled == 1)
            painter.Cached("Shavings", SKRect.Create(bounds.Left, bounds.Bottom - 6, bounds.Width, 30), DrawShavings);
        if (_flash is <= 0 or >= 1)
            return;
        // The spark grows and shrinks on its way: its reach is about 42 at a quarter, 60 in the
        // middle, and 0 at the ends.
        var (x, reach) = (bounds.Left + (bounds.Width * _flash), 60 * MathF.Sin(_flash * MathF.PI));
        painter.Spark(SKRect.Create(x - reach, bounds.MidY - reach, 2 * reach, 2 * reach), SKColor.Parse("#FFE08A").WithAlpha(0xC0));
    }

    private static void Draw(SKCanvas canvas, SKSize size, bool isFull)
    {
        // Half of the outline's width of 6 lies outside the path, so 3 are kept free at the tip.
        var (right, middle, half) = (size.Width - 3, size.Height / 2, Shaft / 2);
        // An arrow 148 long has its tip at 145 and its neck at 109. A very short one keeps its
        // neck at 8, and is nearly all head.
        var neck = Math.Max(8, right - Head);
        using var outline = new SKPathBuilder();
        outline.MoveTo(4, middle);
        outline.LineTo(10, middle - half);
        outline.LineTo(neck, middle - half);
        outline.LineTo(neck, 4);
        outline.LineTo(right, middle);
        outline.LineTo(neck, size.Height - 4);
        outline.LineTo(neck, middle + half);
        outline.LineTo(10, middle + half);
        outline.Close();
        using var arrow = outline.Detach();
        using var edge = new SKPaint { IsAntialias = true, IsStroke = true, StrokeWidth = 6, StrokeJoin = SKStrokeJoin.Round, Color = Edge };
        // The fill comes later and covers the inner half of this line, which leaves a rim of 3.
        canvas.DrawPath(arrow, edge);
        using var fill = new SKPaint
        {
            IsAntialias = true,
            Shader = SKShader.CreateLinearGradient(new SKPoint(0, middle - 26), new SKPoint(0, middle + 26), isFull
                ? [SKColor.Parse("#FFD76A"), SKColor.Parse("#F7981F")]
                : [SKColor.Parse("#6A4256"), SKColor.Parse("#4A2C48")], SKShaderTileMode.Clamp),
        };
        canvas.DrawPath(arrow, fill);
        // A smooth stick has a gleam.
        using var gleam = new SKPaint { IsAntialias = true, Color = SKColors.White.WithAlpha((byte)(isFull ? 0x50 : 0x18)) };
        // The gleam ends 2 before the neck, and is at least 1 wide however short the arrow is.
        canvas.DrawRoundRect(12, middle - half + 3, Math.Max(1, neck - 14), 5, 2.5f, 2.5f, gleam);
    }

    /// <summary>Somebody has been at work.</summary>
    private static void DrawShavings(SKCanvas canvas, SKSize size)
    {
        using var curl = new SKPaint { IsAntialias = true, IsStroke = true, StrokeWidth = 4.5f, StrokeCap = SKStrokeCap.Round, Color = SKColor.Parse("#FFE3B8") };
        // One curl per 46, at two heights in turn. A width of 148 gives three, at 24, 70 and 116.
        for (var (x, i) = (24f, 0); x < size.Width - 20; x += 46, i++)
        {
            using var outline = new SKPathBuilder();
            var y = i % 2 == 0 ? 9 : 17;
            outline.MoveTo(x - 12, y - 3);
            outline.CubicTo(x - 10, y + 8, x, y + 7, x, y);
            outline.CubicTo(x, y + 7, x + 10, y + 8, x + 12, y - 3);
            using var shaving = outline.Detach();
            canvas.DrawPath(shaving, curl);
        }
    }
}
