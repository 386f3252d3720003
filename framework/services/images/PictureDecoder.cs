/*
 * Turns PNG or JPEG bytes into an SKImage, checking byte count, format and measures before it
 * reserves memory for pixels, and throws InvalidDataException at the first check that fails.
 */
using SkiaSharp;

namespace OrrisKit;

/// <summary>Reads pictures that came from outside: only kinds and sizes that a screen can have use for.</summary>
internal static class PictureDecoder
{
    public const int MostBytes = 8 * 1024 * 1024;
    private const int LongestSide = 4096;

    public static SKImage Decode(byte[] bytes)
    {
        if (bytes.Length > MostBytes)
            throw new InvalidDataException($"The picture has more than {MostBytes} bytes.");
        using var data = SKData.CreateCopy(bytes);
        using var codec = SKCodec.Create(data);
        if (codec?.EncodedFormat is not (SKEncodedImageFormat.Png or SKEncodedImageFormat.Jpeg))
            throw new InvalidDataException("This is neither a PNG nor a JPEG picture.");
        var info = codec.Info;
        // Checked before the bitmap is made: at 4096 x 4096 and 4 bytes a pixel it takes 64 MB.
        if (info.Width is < 1 or > LongestSide || info.Height is < 1 or > LongestSide)
            throw new InvalidDataException($"The picture measures {info.Width} x {info.Height}, at most {LongestSide} a side are shown.");
        using var pixels = new SKBitmap(
            new SKImageInfo(info.Width, info.Height, SKImageInfo.PlatformColorType, info.IsOpaque ? SKAlphaType.Opaque : SKAlphaType.Premul));
        if (codec.GetPixels(pixels.Info, pixels.GetPixels()) != SKCodecResult.Success)
            throw new InvalidDataException("The picture is damaged.");
        // An immutable bitmap lets FromBitmap share its pixels instead of copying them; the image
        // keeps them alive after the bitmap is disposed.
        pixels.SetImmutable();
        return SKImage.FromBitmap(pixels);
    }
}
