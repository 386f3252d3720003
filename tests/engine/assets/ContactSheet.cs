using Engine;
using SkiaSharp;

namespace Tarvello.Engine.Tests;

/// <summary>Pictures side by side with their names, for a person to look at.</summary>
internal sealed class ContactSheet : IDisposable
{
    private const int Columns = 16;

    private readonly int _cell;
    private readonly SKSurface _surface;
    private readonly SKFont _font = new(FontStore.Current.Get(), 12);
    private readonly SKPaint _ink = new() { Color = SKColors.White, IsAntialias = true };
    private int _count;

    public ContactSheet(int count, int size)
    {
        _cell = size + 20;
        _surface = SKSurface.Create(new SKImageInfo(Columns * _cell, (count + Columns - 1) / Columns * (_cell + 4)));
        _surface.Canvas.Clear(new SKColor(0x35, 0x24, 0x6B));
    }

    public void Add(string name, SKImage picture)
    {
        var x = _count % Columns * _cell;
        var y = _count++ / Columns * (_cell + 4);
        _surface.Canvas.DrawImage(picture, x + 10, y + 2, SKSamplingOptions.Default);
        var width = _font.MeasureText(name);
        _surface.Canvas.Save();
        _surface.Canvas.Translate(x + _cell / 2f, y + _cell);
        _surface.Canvas.Scale(Math.Min(1, (_cell - 4) / width), 1);
        _surface.Canvas.DrawText(name, 0, 0, SKTextAlign.Center, _font, _ink);
        _surface.Canvas.Restore();
    }

    public void Save(string name)
    {
        var folder = Directory.CreateDirectory(Path.Combine(ContentFolder.Path, "../artifacts"));
        using var image = _surface.Snapshot();
        using var png = image.Encode(SKEncodedImageFormat.Png, 90);
        using var file = File.Create(Path.Combine(folder.FullName, name));
        png.SaveTo(file);
    }

    public void Dispose()
    {
        _surface.Dispose();
        _font.Dispose();
        _ink.Dispose();
    }
}
