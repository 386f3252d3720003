/*
 * Draws a leaf shape of any width behind a line of text, in brighter colours when it is young. The
 * instance only holds that flag and passes it to the static drawing through the painter's cache.
 * The layers go from back to front: shadow, fill, veins clipped to the outline, edge and shine.
 * Nearly all measures are shares of the height, so a wider leaf gets a longer middle and more
 * veins, not stretched ends.
 */
using SkiaSharp;

namespace Tarvello;

/// <summary>A long leaf that something is written on.</summary>
internal sealed class Leaf : Graphic
{
    private const float Blur = 8;

    private static readonly SKColor Edge = SKColor.Parse("#0B3F2C");

    private bool _isYoung;

    /// <summary>The newest of a plant is the brightest.</summary>
    public bool IsYoung
    {
        get => _isYoung;
        set => Set(ref _isYoung, value);
    }

    protected override void Draw(Painter painter, SKRect bounds)
    {
        var isYoung = _isYoung;
        // The flag is part of the key because it changes the colours. The area grows by 16 on each
        // side, so the blurred shadow and the edge's outer half are not cut off.
        painter.Cached((nameof(Leaf), isYoung), SKRect.Inflate(bounds, Blur * 2, Blur * 2), (canvas, size) => Draw(canvas, size, isYoung));
    }

    private static void Draw(SKCanvas canvas, SKSize size, bool isYoung)
    {
        // Takes the added 16 per side off again and moves the origin to the leaf's own corner;
        // this must match the inflation in the caller.
        var (width, height) = (size.Width - (4 * Blur), size.Height - (4 * Blur));
        canvas.Translate(Blur * 2, Blur * 2);
        using var outline = new SKPathBuilder();
        // Runs clockwise from the stem end on the left. The rounded start takes 0.9 heights and
        // the tip 1.3, so a leaf needs a width of at least 2.2 heights; below that the straight
        // edges would run backwards.
        outline.MoveTo(0, height / 2);
        outline.CubicTo(new SKPoint(height * 0.06f, height * 0.16f), new SKPoint(height * 0.42f, 0), new SKPoint(height * 0.9f, 0));
        outline.LineTo(width - (height * 1.3f), 0);
        outline.CubicTo(new SKPoint(width - (height * 0.6f), 0), new SKPoint(width - (height * 0.24f), height * 0.3f), new SKPoint(width, height / 2));
        outline.CubicTo(new SKPoint(width - (height * 0.24f), height * 0.7f), new SKPoint(width - (height * 0.6f), height), new SKPoint(width - (height * 1.3f), height));
        outline.LineTo(height * 0.9f, height);
        outline.CubicTo(new SKPoint(height * 0.42f, height), new SKPoint(height * 0.06f, height * 0.84f), new SKPoint(0, height / 2));
        outline.Close();
        using var leaf = outline.Detach();
        using (var shade = new SKPaint
        {
            IsAntialias = true, Color = SKColor.Parse("#0A0628").WithAlpha(0x90), MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, Blur * 0.8f),
        })
        {
            // Drops only the shadow by 6; the shift is undone before the leaf itself is filled.
            canvas.Translate(0, 6);
            canvas.DrawPath(leaf, shade);
            canvas.Translate(0, -6);
        }

        using (var fill = new SKPaint
        {
            IsAntialias = true,
            Shader = SKShader.CreateLinearGradient(default, new SKPoint(0, height), isYoung
                ? [SKColor.Parse("#62C85A"), SKColor.Parse("#2A9048"), SKColor.Parse("#14683C")]
                : [SKColor.Parse("#36A05A"), SKColor.Parse("#1A7444"), SKColor.Parse("#0F5538")], SKShaderTileMode.Clamp),
        })
            canvas.DrawPath(leaf, fill);
        canvas.Save();
        // Side veins run to the full top and bottom, beyond the curved tip; the clip trims them.
        // It is lifted before the edge is drawn, which would otherwise lose its outer half.
        canvas.ClipPath(leaf, antialias: true);
        using (var vein = new SKPaint
        {
            IsAntialias = true, IsStroke = true, StrokeWidth = Math.Max(1.6f, height * 0.03f), StrokeCap = SKStrokeCap.Round,
            Color = SKColor.Parse("#9CF08A").WithAlpha(isYoung ? (byte)0x48 : (byte)0x34),
        })
        {
            canvas.DrawLine(0, height / 2, width - (height * 0.3f), height / 2, vein);
            // At a height of 50 the veins start at 35 and follow every 39, ending 35 before the
            // tip.
            for (var x = height * 0.7f; x < width - (height * 0.7f); x += height * 0.78f)
            {
                foreach (var side in (ReadOnlySpan<float>)[0, height])
                {
                    using var line = new SKPathBuilder();
                    line.MoveTo(x, height / 2);
                    // With side as 0 or the height, the control point lies at 0.32 or 0.68 of the
                    // height, so both veins mirror each other.
                    line.QuadTo(new SKPoint(x + (height * 0.34f), (height * 0.32f) + (side * 0.36f)), new SKPoint(x + (height * 0.6f), side));
                    using var side1 = line.Detach();
                    canvas.DrawPath(side1, vein);
                }
            }
        }

        canvas.Restore();
        using (var edge = new SKPaint { IsAntialias = true, IsStroke = true, StrokeWidth = 2.6f, Color = Edge })
            canvas.DrawPath(leaf, edge);
        using var shine = new SKPaint
        {
            IsAntialias = true, IsStroke = true, StrokeWidth = Math.Max(2.4f, height * 0.035f), StrokeCap = SKStrokeCap.Round,
            Color = SKColor.Parse("#D8FFC0").WithAlpha(0x90),
        };
        canvas.DrawLine(height * 0.62f, height * 0.1f, width - (height * 1.5f), height * 0.09f, shine);
    }
}
