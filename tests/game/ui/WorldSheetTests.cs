using SkiaSharp;

namespace Tarvello.Tests;

public sealed class WorldSheetTests
{
    /// <summary>One color has to come out as one color: the sky, which hides what lies behind it, and the water's edge, which doesn't.</summary>
    [Theory]
    [InlineData(255)]
    [InlineData(120)]
    public void WhereTheLandGoesOnThereIsNoCut(byte opacity)
    {
        var place = new WorldPlace(200, 0.1f);
        var kind = opacity == 255 ? SKAlphaType.Opaque : SKAlphaType.Premul;
        using var sheet = new SKBitmap(new SKImageInfo(256, 128, SKImageInfo.PlatformColorType, kind));
        sheet.Erase(SKColors.White.WithAlpha(opacity));
        using var image = SKImage.FromBitmap(sheet);
        using var window = new SKBitmap(400, 128);
        using (var canvas = new SKCanvas(window))
            WorldSheet.Paint(canvas, new SKSize(window.Width, window.Height), image, place);

        for (var x = 0; x < window.Width; x++)
            Assert.InRange(window.GetPixel(x, 64).Alpha, opacity - 3, opacity + 3);
    }
}
