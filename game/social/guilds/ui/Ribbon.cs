/*
 * Draws the ribbon in code, with colours and shape that depend on nothing but its size, so the
 * picture can be cached by name and bounds. The two dark tails come first and the bright front
 * covers their inner ends.
 */
using SkiaSharp;

namespace Tarvello;

/// <summary>The ribbon that a guild's name is written on.</summary>
internal static class Ribbon
{
    private const float Tail = 52;

    public static void Draw(Painter painter, SKRect bounds) => painter.Cached(nameof(Ribbon), bounds, static (canvas, size) =>
    {
        using var dark = new SKPaint { IsAntialias = true, Shader = Shades.Down(0, size.Height, "#B02850", "#8C1C44") };
        foreach (var side in (ReadOnlySpan<int>)[0, 1])
        {
            using var outline = new SKPathBuilder();
            // Each tail reaches 24 under the front, which begins at 52, so no gap shows. The notch
            // lies halfway between the tail's edges at 20 and height - 2.
            var (edge, inner, notch) = side == 0 ? (0f, Tail + 24, 24f) : (size.Width, size.Width - Tail - 24, size.Width - 24);
            outline.MoveTo(edge, 20);
            outline.LineTo(inner, 20);
            outline.LineTo(inner, size.Height - 2);
            outline.LineTo(edge, size.Height - 2);
            outline.LineTo(notch, (size.Height + 18) / 2);
            outline.Close();
            using var tail = outline.Detach();
            canvas.DrawPath(tail, dark);
        }

        var front = new SKRect(Tail, 2, size.Width - Tail, size.Height - 4);
        using var fill = new SKPaint { IsAntialias = true, Shader = Shades.Down(2, size.Height, "#F0708C", "#D83C64") };
        using var edgePaint = new SKPaint { IsAntialias = true, Color = SKColor.Parse("#94204A") };
        using var shine = new SKPaint { IsAntialias = true, Color = SKColors.White.WithAlpha(0x30) };
        canvas.DrawRoundRect(front, 12, 12, edgePaint);
        // The fill ends 5 higher than the edge drawn before it, which stays visible as a dark rim
        // below.
        front.Bottom -= 5;
        canvas.DrawRoundRect(front, 12, 12, fill);
        canvas.DrawRoundRect(new SKRect(front.Left + 6, front.Top + 5, front.Right - 6, front.MidY - 6), 9, 9, shine);
    });
}
