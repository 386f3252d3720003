using SkiaSharp;

namespace Tarvello;

/// <summary>A thing in a dark edge, or some of them in a heap: who gets more sees more. It is painted once for each size.</summary>
internal sealed class RewardHeap(string picture, double amount = 1) : Graphic
{
    private const int EdgeSteps = 24;

    private static readonly SKColor Edge = SKColor.Parse("#1D0F3C");

    /// <summary>Middle and size of each piece in shares of the whole, from the farthest to the nearest.</summary>
    private static readonly (float X, float Y, float Size)[][] Heaps =
    [
        [(0, 0, 1)],
        [(-0.19f, -0.05f, 0.62f), (0.14f, 0.04f, 0.72f)],
        [(-0.23f, 0.05f, 0.54f), (0.23f, 0.05f, 0.54f), (0, 0, 0.8f)],
        [(-0.2f, -0.19f, 0.56f), (0.22f, -0.18f, 0.56f), (-0.2f, 0.17f, 0.6f), (0.2f, 0.19f, 0.66f)],
        [(-0.165f, -0.18f, 0.42f), (0.19f, -0.165f, 0.42f), (-0.29f, 0.1f, 0.42f), (0.29f, 0.1f, 0.42f), (0, 0.12f, 0.6f)],
    ];

    private readonly int _pieces = amount switch { >= 20 => 5, >= 10 => 4, >= 5 => 3, >= 2 => 2, _ => 1 };

    protected override void Draw(Painter painter, SKRect bounds)
    {
        var pieces = Heaps[_pieces - 1];
        var largest = pieces.Max(static piece => piece.Size) * bounds.Width * painter.Scale;
        if (PictureStore.Current.Get(PictureStore.Current.PlainOf(picture), Math.Max(largest, 130), out var isFitting) is { } image)
            painter.Cached(isFitting ? (nameof(RewardHeap), picture, _pieces) : (nameof(RewardHeap), image.UniqueId, _pieces), bounds, (canvas, size) => Paint(canvas, size, image, pieces));
    }

    private static void Paint(SKCanvas canvas, SKSize size, SKImage image, (float X, float Y, float Size)[] pieces)
    {
        using var dark = new SKPaint { ColorFilter = SKColorFilter.CreateBlendMode(Edge, SKBlendMode.SrcIn) };
        var sharpness = canvas.TotalMatrix.ScaleX;
        foreach (var (x, y, share) in pieces)
        {
            var edge = size.Width * share;
            var width = Math.Max(2.6f, edge * 0.016f) + 1;
            var place = Painter.Fit(SKRect.Create((size.Width * (0.5f + x)) - (edge / 2), (size.Height * (0.5f + y)) - (edge / 2), edge, edge), image.Width, image.Height);
            place.Inflate(-width, -width);
            // Brought to its size once: shrinking it again for each step would take ten times as long.
            using var surface = Surfaces.Create((int)MathF.Ceiling(place.Width * sharpness) + 1, (int)MathF.Ceiling(place.Height * sharpness) + 1);
            surface.Canvas.DrawImage(image, SKRect.Create(place.Width * sharpness, place.Height * sharpness), Sampling.Small, dark);
            using var shadow = surface.Snapshot();
            for (var i = 0; i < EdgeSteps; i++)
            {
                var (sin, cos) = MathF.SinCos(i * MathF.Tau / EdgeSteps);
                canvas.DrawImage(shadow, SKRect.Create(place.Left + (cos * width), place.Top + ((sin + 0.25f) * width), shadow.Width / sharpness, shadow.Height / sharpness), Sampling.Smooth);
            }

            canvas.DrawImage(image, place, Sampling.Small);
        }
    }
}
