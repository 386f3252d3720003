/*
 * Draws a street lamp with its glow and four moths circling the light. The glow and the cached
 * post stand still, while OnUpdate moves _time on at each due step and redraws just the moths.
 * DrawMoths works out their places from _time alone, so no moth has a state of its own to keep.
 */
using SkiaSharp;

namespace Tarvello;

/// <summary>The lamp beside the mailbox, and the moths that think it is for them.</summary>
internal sealed class StreetLamp : Component
{
    private const int PicturesPerSecond = 20;
    private const float Width = 130;
    private const float Height = 290;
    private const float Reach = 330;

    /// <summary>Of the light, from the upper left corner.</summary>
    private const float X = 42;
    private const float Y = 62;

    /// <summary>Seconds of a round, its two reaches, and where it begins.</summary>
    private static readonly (float Seconds, float Wide, float High, float Start)[] Moths = [(3.1f, 46, 20, 0), (4.3f, 34, 34, 0.4f), (2.6f, 58, 26, 0.7f), (5.2f, 28, 44, 0.2f)];

    private readonly Drawing _moths;
    private Liveliness _pace = new(PicturesPerSecond);
    private double _time;

    private StreetLamp() => _moths = new Drawing(DrawMoths) { CatchesPointer = false };

    public static SceneObject Create()
    {
        // Glow and moths are centered on the light at X and Y. The moths' field of 160 by 130
        // therefore starts at 42 - 80 = -38 from the left and 65 - 62 = 3 above the top. Whoever
        // resizes the field has to change both halves, 80 and 65, with it.
        var lamp = new StreetLamp();
        return new SceneObject("Street Lamp", lamp)
        {
            new Glow(SKColor.Parse("#FFD678").WithAlpha(0xC0)).Create(Reach).At(Anchor.TopLeft, X - Reach, Reach - Y),
            new SceneObject("Post", new Drawing(static (painter, bounds) => painter.Cached(nameof(StreetLamp), bounds, DrawPost)) { CatchesPointer = false }).Fill(),
            new SceneObject("Moths", lamp._moths).Size(160, 130).At(Anchor.TopLeft, X - 80, 65 - Y),
        }.Size(Width, Height);
    }

    protected override void OnEnable() => _pace.Begin();

    protected override void OnUpdate()
    {
        if (!_pace.IsDue(out var speed))
            return;
        // At a speed of 1 a step adds 1 / 20 = 0.05 to the time.
        _time += speed / PicturesPerSecond;
        _moths.Redraw();
    }

    private void DrawMoths(Painter painter, SKRect bounds)
    {
        foreach (var (index, (seconds, wide, high, start)) in Moths.Index())
        {
            // The share of the round as an angle: the second moth takes 4.3 seconds and starts at
            // 0.4 of it, which is 144 degrees.
            var (sin, cos) = MathF.SinCos((float)(((_time / seconds) + start) % 1 * Math.Tau));
            var (x, y) = (bounds.MidX + (cos * wide), bounds.MidY + (sin * high) + (4 * MathF.Sin((float)(_time * 7) + index)));
            // The wing tips lie 2 to 5.5 above the body, and the index keeps the moths from
            // beating in step.
            var flap = 2 + (3.5f * MathF.Abs(MathF.Sin((float)(_time * 16) + index)));
            painter.Line(x - 5, y - flap, x, y, SKColor.Parse("#6A4A3C"), 4);
            painter.Line(x + 5, y - flap, x, y, SKColor.Parse("#8A6450"), 4);
        }
    }

    private static void DrawPost(SKCanvas canvas, SKSize size)
    {
        using var paint = new SKPaint { IsAntialias = true, IsStroke = true, StrokeWidth = 9, StrokeCap = SKStrokeCap.Round, Color = SKColor.Parse("#1A1440") };
        using var outline = new SKPathBuilder();
        outline.MoveTo(96, size.Height - 4);
        outline.LineTo(96, 58);
        outline.CubicTo(96, 14, 46, 4, X, 38);
        using var post = outline.Detach();
        canvas.DrawPath(post, paint);
        (paint.StrokeWidth, paint.Color) = (2.5f, SKColor.Parse("#6A5A9C"));
        canvas.Save();
        // The thin light line runs over the thick dark one. Moved by 2.5 and 2.5 wide, it reaches
        // 3.75 from the middle and stays within the dark stroke's 4.5.
        canvas.Translate(-2.5f, 0);
        canvas.DrawPath(post, paint);
        canvas.Restore();
        paint.Style = SKPaintStyle.Fill;
        paint.Color = SKColor.Parse("#1A1440");
        canvas.DrawRoundRect(82, size.Height - 14, 28, 12, 5, 5, paint);
        using var shade = new SKPathBuilder();
        shade.AddPoly([new(X - 14, 42), new(X + 14, 42), new(X + 25, 74), new(X - 25, 74)], true);
        using var glass = shade.Detach();
        paint.Shader = Shades.Down(42, 76, "#FFF8DC", "#FFE9A0");
        canvas.DrawPath(glass, paint);
        // While a shader is set it paints in place of the color, so it has to go before the dark
        // cap is drawn.
        paint.Shader = null;
        paint.Color = SKColor.Parse("#1A1440");
        canvas.DrawRoundRect(X - 19, 34, 38, 10, 5, 5, paint);
    }
}
