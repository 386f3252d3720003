using SkiaSharp;

namespace Tarvello;

/// <summary>A thin ring that closes around a thing: when it is whole, the thing goes on by itself.</summary>
internal sealed class RewardRing : Graphic
{
    private const float Width = 6;

    private float _share;

    public float Share
    {
        // In steps of a pixel or two.
        set => Set(ref _share, MathF.Round(Math.Clamp(value, 0, 1) * 120) / 120);
    }

    protected override void Draw(Painter painter, SKRect bounds)
    {
        if (_share <= 0)
            return;
        using var outline = new SKPathBuilder();
        outline.AddArc(SKRect.Inflate(bounds, -Width, -Width), -90, Math.Min(359.9f, 360 * _share));
        using var ring = outline.Detach();
        painter.Path(ring, SKColors.White.WithAlpha(0xE0), Width);
    }
}
