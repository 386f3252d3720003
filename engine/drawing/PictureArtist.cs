using SkiaSharp;

namespace Engine;

/// <summary>Brings pictures to the size at which they are shown.</summary>
internal static class PictureArtist
{
    /// <summary>From so many pixels on nobody sees a finer filter, which takes ten times as long: a whole landscape would hold up the screen that shows it.</summary>
    private const float Large = 150_000;

    private static readonly SKColorFilter Greyscale = SKColorFilter.CreateColorMatrix(
    [
        0.3f, 0.55f, 0.15f, 0, 0,
        0.3f, 0.55f, 0.15f, 0, 0,
        0.3f, 0.55f, 0.15f, 0, 0,
        0, 0, 0, 1, 0,
    ]);

    /// <summary>Halves a picture until it is less than twice too large, then fits it: smooth, but not soft.</summary>
    public static void Shrink(SKCanvas target, SKImage picture, float width, float height, bool isGrey)
    {
        using var paint = new SKPaint { ColorFilter = isGrey ? Greyscale : null };
        var from = picture;
        while (from.Width >= width * 2 && from.Height >= height * 2)
        {
            using var half = Surfaces.Create(from.Width / 2, from.Height / 2);
            half.Canvas.DrawImage(from, new SKRect(0, 0, from.Width / 2, from.Height / 2), Sampling.Smooth);
            if (from != picture)
                from.Dispose();
            from = half.Snapshot();
        }

        target.DrawImage(from, new SKRect(0, 0, width, height), width * height > Large ? Sampling.Smooth : Sampling.Finest, paint);
        if (from != picture)
            from.Dispose();
    }
}
