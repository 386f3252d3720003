using SkiaSharp;

namespace Engine;

public static class PictureFiles
{
    private const int Quality = 90;

    /// <summary>As a PNG file, or as a WebP file of a tenth of the size where the path says so.</summary>
    public static void Save(this SKImage picture, string path)
    {
        if (Path.GetDirectoryName(Path.GetFullPath(path)) is { } folder)
            Directory.CreateDirectory(folder);
        using var data = path.EndsWith(".webp", StringComparison.OrdinalIgnoreCase) ? picture.Encode(SKEncodedImageFormat.Webp, Quality) : picture.Encode(SKEncodedImageFormat.Png, 100);
        using var file = File.Create(path);
        data.SaveTo(file);
    }
}
