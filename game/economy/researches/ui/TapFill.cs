using SkiaSharp;

namespace Tarvello;

/// <summary>How much of a price is paid already, as green that rises in the grey button from its left edge.</summary>
internal sealed class TapFill : Graphic
{
    private float _share;

    /// <summary>0 shows nothing.</summary>
    public float Share
    {
        get => _share;
        set => Set(ref _share, Math.Clamp(value, 0, 1));
    }

    protected override void Draw(Painter painter, SKRect bounds)
    {
        if (_share <= 0)
            return;
        using (painter.Clip(new SKRect(bounds.Left, bounds.Top, bounds.Left + (bounds.Width * _share), bounds.Bottom)))
            painter.Panel(bounds, Tarvello.Look.Green.Normal);
    }
}
