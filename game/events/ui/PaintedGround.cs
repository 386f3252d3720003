using SkiaSharp;

namespace Tarvello;

/// <summary>A painted place that covers its whole rectangle; what does not fit is cut off on both sides.</summary>
internal sealed class PaintedGround(string picture) : Graphic
{
    protected override void Draw(Painter painter, SKRect bounds)
    {
        if (painter.Again(picture, bounds) || PictureStore.Current.Get(picture, bounds.Height * painter.Scale, out var isFitting) is not { } image)
            return;
        painter.Cached(isFitting ? picture : (picture, image.UniqueId), bounds, (canvas, size) =>
        {
            var scale = Math.Max(size.Width / image.Width, size.Height / image.Height);
            var (width, height) = (image.Width * scale, image.Height * scale);
            canvas.DrawImage(image, SKRect.Create((size.Width - width) / 2, (size.Height - height) / 2, width, height), new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
        });
    }
}
