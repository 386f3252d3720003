/*
 * Paints a panel back to front: shadow, glow, lower edge, fill, sheen, border. Shadow and glow
 * follow the whole rectangle, while fill, sheen and border share the body, which is shorter when
 * there is a lower edge. From the lower edge on one paint serves all layers, so its state carries
 * over, and the border, which turns it to strokes, comes last.
 */
using SkiaSharp;

namespace Engine;

/// <summary>Draws a panel the slow way, once for each look and size.</summary>
internal static class PanelArtist
{
    public static void Draw(SKCanvas canvas, SKRect place, PanelStyle style)
    {
        using var paint = new SKPaint { IsAntialias = true };
        var body = place;
        if (style.LowerEdge.Alpha > 0)
            body.Bottom -= style.LowerEdgeHeight;

        if (style.Shadow.Alpha > 0)
            DrawBlurred(canvas, place, style.Corners, style.Shadow, style.ShadowBlur, style.ShadowDrop);
        if (style.Glow.Alpha > 0)
            DrawBlurred(canvas, place, style.Corners, style.Glow, style.GlowSize, 0);

        if (style.LowerEdge.Alpha > 0)
        {
            paint.Color = style.LowerEdge;
            // As tall as the body but shifted down: with height 60 and edge 6 the body spans 0 to
            // 54 and this 6 to 60, so only the rim shows.
            using var edge = Round(new SKRect(place.Left, place.Top + style.LowerEdgeHeight, place.Right, place.Bottom), style.Corners);
            canvas.DrawRoundRect(edge, paint);
        }

        using (var shape = Round(body, style.Corners))
        {
            paint.Color = style.Fill;
            if (style.FillBottom is { } bottom)
            {
                // The paint's alpha multiplies the shader's, so a translucent Fill would otherwise
                // count twice.
                paint.Color = SKColors.White;
                paint.Shader = SKShader.CreateLinearGradient(new SKPoint(0, body.Top), new SKPoint(0, body.Bottom), [style.Fill, bottom], SKShaderTileMode.Clamp);
                paint.IsDither = true;
            }

            if (style.FillBottom != null || style.Fill.Alpha > 0)
                canvas.DrawRoundRect(shape, paint);
            // A shader overrides the paint's colour; left in place it would colour sheen and
            // border too.
            paint.Shader = null;
        }

        if (style.Highlight.Alpha > 0)
        {
            var inset = style.HighlightInset;
            var sheen = new SKRect(body.Left + inset, body.Top + (inset * 0.8f), body.Right - inset, body.Top + (body.Height * 0.47f));
            paint.Color = style.Highlight;
            using var shape = Round(sheen, style.Corners.Inset(inset));
            canvas.DrawRoundRect(shape, paint);
        }

        if (style.Border.Alpha > 0 && style.BorderWidth > 0)
        {
            // A stroke straddles its line: at width 4 the line runs 2 inside, and the stroke
            // covers 0 to 4.
            var half = style.BorderWidth / 2;
            paint.Color = style.Border;
            paint.Style = SKPaintStyle.Stroke;
            paint.StrokeWidth = style.BorderWidth;
            using var line = Round(SKRect.Inflate(body, -half, -half), style.Corners.Inset(half));
            canvas.DrawRoundRect(line, paint);
        }
    }

    public static SKRoundRect Round(SKRect place, Corners corners)
    {
        // Radii stop at half the shorter side: 999 on 100 by 40 becomes 20, a pill. The caller
        // disposes the result.
        var most = Math.Max(0, Math.Min(place.Width, place.Height) / 2);
        var round = new SKRoundRect();
        round.SetRectRadii(place,
        [
            Corner(corners.TopLeft), Corner(corners.TopRight), Corner(corners.BottomRight), Corner(corners.BottomLeft),
        ]);
        return round;

        SKPoint Corner(float radius) => new(Math.Min(radius, most), Math.Min(radius, most));
    }

    private static void DrawBlurred(SKCanvas canvas, SKRect place, Corners corners, SKColor color, float size, float drop)
    {
        place.Offset(0, drop);
        using var shape = Round(place, corners);
        // Sigma is half the size, and a blur fades out at about three sigma, hence the 1.5 in
        // PanelStyle.Reach.
        using var blur = size > 0 ? SKMaskFilter.CreateBlur(SKBlurStyle.Normal, size / 2) : null;
        using var paint = new SKPaint { IsAntialias = true, Color = color, MaskFilter = blur };
        canvas.DrawRoundRect(shape, paint);
    }
}
