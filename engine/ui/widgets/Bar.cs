using SkiaSharp;

namespace Engine;

/// <summary>A progress bar drawn in one piece.</summary>
public sealed class Bar(BarStyle style) : Graphic
{
    private BarStyle _style = style;
    private float _fraction;

    /// <summary>0 to 1; other values are shown as the nearer end.</summary>
    public float Fraction
    {
        get => _fraction;
        set => Set(ref _fraction, float.IsNaN(value) ? 0 : Math.Clamp(value, 0, 1));
    }

    public BarStyle Style
    {
        get => _style;
        set => Set(ref _style, value);
    }

    protected internal override void Draw(Painter painter, SKRect bounds) => painter.Bar(bounds, _fraction, _style);
}
