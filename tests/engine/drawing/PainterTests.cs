using Engine;
using SkiaSharp;

namespace Tarvello.Engine.Tests;

public sealed class PainterTests : IDisposable
{
    private static readonly SKColor Red = new(255, 0, 0);
    private static readonly SKColor Blue = new(0, 0, 255);

    private readonly SKSurface _surface = SKSurface.Create(new SKImageInfo(200, 200, SKImageInfo.PlatformColorType, SKAlphaType.Premul));
    private readonly PictureCache _cache = new(capacity: 400_000);
    private readonly Painter _painter;

    public PainterTests() => _painter = new Painter(_surface.Canvas, _cache);

    public void Dispose()
    {
        _painter.Dispose();
        _cache.Dispose();
        _surface.Dispose();
    }

    [Fact]
    public void OneKeptPanelServesEveryWidth()
    {
        var style = new PanelStyle { Fill = Red, FillBottom = Blue, Corners = 10, Border = SKColors.White, BorderWidth = 2 };
        _painter.Panel(new SKRect(0, 0, 100, 40), style);
        _painter.Panel(new SKRect(0, 50, 190, 90), style);
        Assert.Equal(1, _cache.Count);
        Assert.Equal(0, At(0, 50).Alpha);
        Assert.Equal(SKColors.White, At(100, 50));
        Assert.Equal(SKColors.White, At(189, 70));
        Assert.Equal(0, At(191, 70).Alpha);
        Assert.True(At(95, 53).Red > 200 && At(95, 87).Blue > 200);
    }

    [Fact]
    public void AShadowDoesNotMoveItsPanelOffThePixels()
    {
        _painter.Scale = 2 / 3f;
        _surface.Canvas.Scale(_painter.Scale);
        _painter.Panel(new SKRect(60, 60, 240, 240), new PanelStyle { Fill = Red, Shadow = SKColors.Black, ShadowBlur = 14, ShadowDrop = -4 });
        Assert.Equal((Red, Red), (At(40, 100), At(159, 100)));
    }

    [Fact]
    public void PicturesKeepTheirShapeAndTakeTintGreyAndOpacity()
    {
        using var tall = Picture(20, 40, Red);
        _painter.Picture(tall, new SKRect(0, 0, 40, 40));
        Assert.Equal((0, 255, 0), (At(5, 20).Alpha, At(20, 20).Red, At(35, 20).Alpha));

        _painter.Picture(tall, new SKRect(50, 0, 90, 40), new PictureStyle { KeepsAspect = false, IsGrey = true });
        var grey = At(55, 20);
        Assert.True(grey.Alpha == 255 && grey.Red == grey.Green && grey.Green == grey.Blue);

        using var white = Picture(10, 10, SKColors.White);
        _painter.Opacity = 0.5f;
        _painter.Picture(white, new SKRect(100, 0, 110, 10), new PictureStyle { Tint = Blue });
        Assert.Equal((0, 0), (At(105, 5).Red, At(105, 5).Green));
        Assert.InRange(At(105, 5).Alpha, 126, 129);
    }

    [Fact]
    public void WhatIsDrawnStraightOntoTheCanvasCanFadeAsOne()
    {
        using var red = new SKPaint { Color = Red };
        _painter.Opacity = 0.5f;
        using (_painter.FadeAsOne(SKRect.Create(100, 100)))
        {
            _painter.Canvas.DrawRect(0, 0, 60, 60, red);
            _painter.Canvas.DrawRect(40, 40, 60, 60, red);
        }

        Assert.All((SKColor[])[At(20, 20), At(50, 50), At(80, 80)], static color => Assert.InRange(color.Alpha, 126, 129));
    }

    [Theory]
    [InlineData(20, false, true)]
    [InlineData(20, true, false)]
    // Uneven squares would look torn.
    [InlineData(3, true, true)]
    public void PixelsStaySquaresWhereThePictureAsksForIt(int size, bool keepsPixels, bool isBlended)
    {
        using var pixels = new SKBitmap(2, 2);
        pixels.Erase(Red);
        pixels.SetPixel(1, 0, Blue);
        pixels.SetPixel(1, 1, Blue);
        using var picture = SKImage.FromBitmap(pixels);
        _painter.Picture(picture, SKRect.Create(size, size), new PictureStyle { KeepsPixels = keepsPixels });
        Assert.Equal(isBlended, Enumerable.Range(0, size).Select(x => At(x, 1)).Any(static color => color.Red is > 20 and < 235));
    }

    [Theory]
    [InlineData(0, 0)]
    [InlineData(0.02f, 2)]
    [InlineData(0.5f, 50)]
    [InlineData(1, 100)]
    [InlineData(float.NaN, 0)]
    [InlineData(7, 100)]
    public void BarsAreFilledUpToTheirValue(float fraction, int end)
    {
        var style = new BarStyle { Track = new PanelStyle { Fill = Red, Corners = 5 }, Fill = new PanelStyle { Fill = Blue, Corners = 5 } };
        _painter.Bar(new SKRect(0, 0, 100, 10), fraction, style);
        if (end > 1)
            Assert.True(At(end - 2, 5).Blue > 100);
        if (end < 99)
            Assert.Equal(Red, At(end + 1, 5));
    }

    [Fact]
    public void TheCacheStaysWithinItsBound()
    {
        for (var i = 0; i < 60; i++)
        {
            _painter.Cached(i, new SKRect(0, 0, 100, 100), static (canvas, _) => canvas.Clear(SKColors.Green));
            _cache.Trim();
        }

        Assert.InRange(_cache.Bytes, 1, 400_000);
    }

    private static SKImage Picture(int width, int height, SKColor color)
    {
        using var surface = SKSurface.Create(new SKImageInfo(width, height, SKImageInfo.PlatformColorType, SKAlphaType.Premul));
        surface.Canvas.Clear(color);
        return surface.Snapshot();
    }

    private SKColor At(int x, int y)
    {
        using var pixels = _surface.PeekPixels();
        return pixels.GetPixelColor(x, y);
    }
}
