/*
 * Paints one styled area, taking only the alpha of the inherited colour, as a fade over it.
 */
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
        // Alpha 128 about halves the opacity already set; the saved value goes back for whatever
        // is drawn next.
        painter.Opacity *= Color.Alpha / 255f;
        painter.Panel(bounds, _style);
        painter.Opacity = opacity;
    }
}
