/*
 * Scales each picture to one height and fills sheets with them row by row, from left to right.
 * Save keeps the place of the next picture in x and y, and SaveSheet, which shares these and the
 * surface, writes a sheet whenever the next row would not fit, and once more at the end.
 */
using System.Globalization;
using Engine;
using SkiaSharp;

namespace Tarvello.Play;

/// <summary>Lays many pictures beside each other, small and with their names, so that one can look through hundreds of screens in a minute.</summary>
internal static class Sheets
{
    private const int Width = 1640;
    private const int Height = 1300;
    private const int Gap = 8;
    private const int NameHeight = 18;
    private const int PictureHeight = 400;

    /// <summary>Saves the sheets of a folder's pictures in a folder below it.</summary>
    public static string Save(string folder, string part)
    {
        var target = Path.Combine(folder, "sheets");
        // Goes before the new ones are made, so that no sheet of an earlier, longer run stays
        // among them.
        if (Directory.Exists(target))
            Directory.Delete(target, recursive: true);
        string[] files = Directory.Exists(folder)
            ? [.. Directory.GetFiles(folder, "*.png").Where(file => Path.GetFileName(file).Contains(part, StringComparison.OrdinalIgnoreCase)).Order(StringComparer.Ordinal)]
            : [];
        if (files.Length == 0)
            throw new CommandFailed($"There are no such pictures in {Path.GetFullPath(folder)}");
        using var font = new SKFont(FontStore.Current.Get(), 14);
        using var ink = new SKPaint { Color = SKColors.White, IsAntialias = true };
        using var surface = SKSurface.Create(new SKImageInfo(Width, Height));
        var (x, y, right, count) = (Gap, Gap, 0, 0);
        surface.Canvas.Clear(SKColors.Black);
        foreach (var file in files)
        {
            using var picture = SKImage.FromEncodedData(file);
            // Multiplies first, as these are whole numbers: 1080x1920 gives 400 * 1080 / 1920 =
            // 225, and seven of them fill a row. The limit lets even the widest picture fit into
            // an empty row.
            var width = Math.Min(Width - (2 * Gap), PictureHeight * picture.Width / picture.Height);
            if (x + width > Width)
                (x, y) = (Gap, y + PictureHeight + NameHeight + Gap);
            // Rows start at 8, 434 and 860; a fourth at 1286 would pass the lower edge, so a sheet
            // holds three.
            if (y + PictureHeight + NameHeight > Height)
            {
                SaveSheet();
                (x, y) = (Gap, Gap);
            }

            surface.Canvas.DrawImage(picture, SKRect.Create(x, y + NameHeight, width, PictureHeight), new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
            surface.Canvas.Save();
            // Keeps a long name from running into its neighbour's. Restore must follow, or the
            // later pictures would be clipped, too.
            surface.Canvas.ClipRect(SKRect.Create(x, y, width, NameHeight));
            surface.Canvas.DrawText(Path.GetFileNameWithoutExtension(file), x, y + NameHeight - 5, SKTextAlign.Left, font, ink);
            surface.Canvas.Restore();
            x += width + Gap;
            right = Math.Max(right, x);
        }

        SaveSheet();
        return $"{files.Length} pictures on {count} sheets in {Path.GetFullPath(target)}";

        void SaveSheet()
        {
            // Cuts off what is unused: a single row leaves a height of 434. The width is that of
            // the widest row so far, on earlier sheets as well.
            using var sheet = surface.Snapshot(new SKRectI(0, 0, Math.Min(Width, right), Math.Min(Height, y + PictureHeight + NameHeight + Gap)));
            sheet.Save(Path.Combine(target, string.Create(CultureInfo.InvariantCulture, $"{++count:00}.png")));
            surface.Canvas.Clear(SKColors.Black);
        }
    }
}
