using SkiaSharp;

namespace Tarvello;

/// <summary>
/// A painted place as wide as its rectangle, so that things on it keep their places. In a high window its uppermost and lowest line go
/// on, in a low one they are cut off.
/// </summary>
internal sealed class PaintedGround(string picture) : Graphic
{
    protected override void Draw(Painter painter, SKRect bounds)
    {
        if (painter.Again(picture, bounds) || PictureStore.Current.Get(picture, bounds.Height * painter.Scale, out var isFitting) is not { } image)
            return;
        painter.Cached(isFitting ? picture : (picture, image.UniqueId), bounds, (canvas, size) =>
        {
            var height = image.Height * size.Width / image.Width;
            var top = (size.Height - height) / 2;
            if (top > 0)
            {
                canvas.DrawImage(image, SKRect.Create(image.Width, 1), SKRect.Create(size.Width, top + 1), Sampling.Small);
                canvas.DrawImage(image, SKRect.Create(0, image.Height - 1, image.Width, 1), SKRect.Create(0, size.Height - top - 1, size.Width, top + 1), Sampling.Small);
            }

            canvas.DrawImage(image, SKRect.Create(0, top, size.Width, height), Sampling.Small);
        });
    }
}
