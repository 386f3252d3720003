/*
 * Paints thirty drifting flakes without storing any of them: every position is computed anew from
 * the clock and the flake's index, and OnUpdate only asks for a redraw when the pace is due.
 */
using SkiaSharp;

namespace Tarvello;

/// <summary>Few and quiet flakes.</summary>
internal sealed class Snow : Graphic
{
    private const int Flakes = 30;
    private const int Sizes = 4;

    private Pace _pace = new(15);

    protected override void OnUpdate()
    {
        if (_pace.IsDue())
            MarkDirty();
    }

    protected override void Draw(Painter painter, SKRect bounds)
    {
        for (var i = 0; i < Flakes; i++)
        {
            var size = 2 + (i % Sizes);
            // Larger flakes fall faster: size 2 covers 0.038 of the height per second, about 26
            // seconds for all of it, size 5 0.062. Spread staggers the starts.
            var fallen = (float)(((Time.UnscaledNow * (0.022 + (0.008 * size))) + Spread(i, 0.618)) % 1);
            var x = (bounds.Width * Spread(i, 0.414)) + (16 * MathF.Sin((float)((Time.UnscaledNow / 3 % 1) + Spread(i, 0.236)) * MathF.Tau));
            painter.Cached((nameof(Snow), size), SKRect.Create(bounds.Left + x, bounds.Top + (fallen * bounds.Height), 2 * size, 2 * size), DrawFlake);
        }
    }

    private static void DrawFlake(SKCanvas canvas, SKSize size)
    {
        using var white = new SKPaint { IsAntialias = true, Color = SKColors.White.WithAlpha(0xA8) };
        canvas.DrawCircle(size.Width / 2, size.Height / 2, size.Width / 2, white);
    }

    private static float Spread(int index, double step) => (float)(index * step % 1);
}
