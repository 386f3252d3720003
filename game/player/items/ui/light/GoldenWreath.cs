/*
 * Draws a wreath of two mirrored twigs whose leaves appear step by step, and a ribbon with a word
 * on it. Grown and Unrolled are set from outside and drive the two apart from each other: the
 * wreath is kept as one finished picture for each step, while the ribbon is a Drawing of its own
 * that is redrawn as it widens. Whoever shows the wreath must also place Ribbon.
 */
using SkiaSharp;

namespace Tarvello;

/// <summary>Golden leaves that grow from below on both sides of a thing which the player has never had before, and a ribbon that says so.</summary>
internal sealed class GoldenWreath : Graphic
{
    public const float Width = 520;
    public const float Height = 460;

    /// <summary>
    /// Steps on each twig. Every step carries a pair of leaves, so the full wreath has 2 * 2 * 13 =
    /// 52.
    /// </summary>
    private const int Leaves = 13;

    private static readonly SKColor Dark = SKColor.Parse("#4A2408");

    private readonly Drawing _ribbon;
    private int _grown;
    private float _unrolled;

    public GoldenWreath() => _ribbon = new Drawing(DrawRibbon) { CatchesPointer = false };

    /// <summary>From 0 to 1, leaf by leaf.</summary>
    public float Grown
    {
        // Whole steps only, so the picture changes at most 13 times on the way from 0 to 1. A
        // value of 0.3 gives 3.9 and thus 4 steps.
        set => Set(ref _grown, (int)MathF.Round(value * Leaves));
    }

    public float Unrolled
    {
        set
        {
            if (_unrolled == value)
                return;
            _unrolled = value;
            _ribbon.Redraw();
        }
    }

    /// <summary>Lies before the thing.</summary>
    public Graphic Ribbon => _ribbon;

    protected override void Draw(Painter painter, SKRect bounds)
    {
        // The step is all that tells the kept pictures apart, so Paint may depend on nothing else
        // but the size.
        if (_grown > 0)
            painter.Cached((nameof(GoldenWreath), _grown), bounds, Paint);
    }

    private void Paint(SKCanvas canvas, SKSize size)
    {
        // From here on everything is measured in the 520 by 460 of the constants, with the origin
        // 10 above the middle.
        canvas.Scale(size.Width / Width, size.Height / Height);
        canvas.Translate(Width / 2, (Height / 2) - 10);
        using var twig = new SKPaint { IsAntialias = true, IsStroke = true, StrokeWidth = 7, StrokeCap = SKStrokeCap.Round, Color = SKColor.Parse("#B06A14") };
        foreach (var side in (ReadOnlySpan<int>)[-1, 1])
        {
            canvas.Save();
            // The right side is drawn as it is, the left one mirrored. Restore at the end of the
            // loop undoes this before the other side.
            canvas.Scale(side, 1);
            using (var outline = new SKPathBuilder())
            {
                // Angles run clockwise from the right, so 78 is almost at the bottom, and the
                // negative sweep climbs on the outer side to -60 when all has grown.
                outline.AddArc(new SKRect(-215, -212, 215, 212), 78, -(138f * _grown / Leaves));
                using var way = outline.Detach();
                canvas.DrawPath(way, twig);
            }

            for (var i = 0; i < _grown; i++)
            {
                // From below upwards; the youngest are the smallest.
                var angle = (78 - (138f * (i + 0.6f) / Leaves)) * MathF.PI / 180;
                // The 0.6 sets a pair a little past the middle of its step, so the twig always
                // reaches beyond its newest leaves. The first pair sits at about 71.6 degrees, the
                // last at about -55.7.
                var (sin, cos) = MathF.SinCos(angle);
                // From 62 for the lowest pair down to 42.8 for the thirteenth.
                var length = 62 - (1.6f * i);
                foreach (var inside in (ReadOnlySpan<int>)[1, -1])
                {
                    canvas.Save();
                    canvas.Translate(cos * 215, sin * 212);
                    // Less 90 degrees is the way the twig grows; one leaf leans 34 degrees inwards
                    // from it, the other as much outwards.
                    canvas.RotateDegrees((angle * 180 / MathF.PI) - 90 + (inside * 34));
                    DrawLeaf(canvas, length);
                    canvas.Restore();
                }
            }

            canvas.Restore();
        }
    }

    /// <summary>
    /// Draws a leaf from the origin along the x axis, so the caller has to move and turn the canvas
    /// first.
    /// </summary>
    private static void DrawLeaf(SKCanvas canvas, float length)
    {
        var half = length * 0.2f;
        using var outline = new SKPathBuilder();
        outline.MoveTo(0, 0);
        outline.CubicTo(new SKPoint(length * 0.3f, -half * 1.5f), new SKPoint(length * 0.7f, -half * 1.2f), new SKPoint(length, 0));
        outline.CubicTo(new SKPoint(length * 0.7f, half * 1.2f), new SKPoint(length * 0.3f, half * 1.5f), new SKPoint(0, 0));
        outline.Close();
        using var leaf = outline.Detach();
        using var paint = new SKPaint { IsAntialias = true, IsStroke = true, StrokeWidth = 5, Color = Dark, StrokeJoin = SKStrokeJoin.Round };
        // The dark stroke goes first; the gold then covers its inner half and leaves an edge of
        // 2.5.
        canvas.DrawPath(leaf, paint);
        paint.IsStroke = false;
        using (var gold = SKShader.CreateLinearGradient(new SKPoint(0, -half), new SKPoint(0, half),
            [SKColor.Parse("#FFF0A0"), SKColor.Parse("#FFC83C"), SKColor.Parse("#E08A14")], SKShaderTileMode.Clamp))
        {
            paint.Shader = gold;
            canvas.DrawPath(leaf, paint);
        }

        // A shader outweighs the colour, so without this the vein would be drawn in the gold of
        // the leaf. It must also go before the shader's using has ended its use in later drawing.
        paint.Shader = null;
        (paint.IsStroke, paint.StrokeWidth, paint.Color) = (true, 1.6f, SKColor.Parse("#B86C10"));
        canvas.DrawLine(length * 0.1f, 0, length * 0.86f, 0, paint);
    }

    private void DrawRibbon(Painter painter, SKRect bounds)
    {
        if (_unrolled <= 0)
            return;
        // Half the width of the front, which is 244 when fully unrolled.
        var half = 122 * _unrolled;
        var (x, y) = (bounds.MidX, bounds.Top);
        foreach (var side in (ReadOnlySpan<int>)[-1, 1])
        {
            using var outline = new SKPathBuilder();
            // One end of the ribbon with a notch 20 deep. Its inner 26 lie under the front, which
            // is drawn afterwards and hides the seam.
            outline.AddPoly([
                new(x + (side * (half - 26)), y + 18), new(x + (side * (half + 50)), y + 18), new(x + (side * (half + 30)), y + 47),
                new(x + (side * (half + 50)), y + 76), new(x + (side * (half - 26)), y + 76),
            ], true);
            using var end = outline.Detach();
            painter.Path(end, SKColor.Parse("#8E1238"));
        }

        painter.Panel(new SKRect(x - half, y, x + half, y + 64), Front);
        // Only at full width, since the words are laid out for all 244 and would not fit a
        // narrower front.
        if (_unrolled >= 1)
            painter.Text(TextLayout.Get(GameManager.Language.Get("REWARD_NEW"), Words, half * 2, 64), new SKRect(x - half, y - 2, x + half, y + 60));
    }

    private static readonly PanelStyle Front = new()
    {
        Fill = SKColor.Parse("#FF4A66"), FillBottom = SKColor.Parse("#D81E4E"), Corners = 6, Shadow = new SKColor(0x30, 0, 0x20, 0x80), ShadowBlur = 6, ShadowDrop = 3,
    };
    private static readonly TextStyle Words = Look.Title with { Size = 42, Outline = 5, Shadow = 2 };
}
