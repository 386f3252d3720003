using SkiaSharp;

namespace Engine;

/// <summary>A card, plaque, pill or plain area.</summary>
public sealed class Panel : Graphic
{
    private PanelStyle _style;

    public Panel(PanelStyle style) => _style = style;

    public Panel(SKColor fill, Corners corners = default) : this(new PanelStyle { Fill = fill, Corners = corners })
    {
    }

    public PanelStyle Style
    {
        get => _style;
        set => Set(ref _style, value);
    }

    protected internal override void Draw(Painter painter, SKRect bounds)
    {
        var opacity = painter.Opacity;
        painter.Opacity *= Color.Alpha / 255f;
        painter.Panel(bounds, _style);
        painter.Opacity = opacity;
    }
}

/// <summary>Catches the pointer over its rectangle and shows nothing.</summary>
public sealed class HitArea : Graphic
{
    protected internal override void Draw(Painter painter, SKRect bounds)
    {
    }
}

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

/// <summary>Drawn by a function: landscapes, rays, ornaments. Call <see cref="Redraw"/> when the function's picture has changed.</summary>
public sealed class Drawing(Action<Painter, SKRect> draw) : Graphic
{
    public void Redraw() => MarkDirty();

    protected internal override void Draw(Painter painter, SKRect bounds) => draw(painter, bounds);
}
