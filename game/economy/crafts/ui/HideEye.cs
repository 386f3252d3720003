/*
 * Draws an eye on a small button, and dims it and strikes it through when closed. A tap only runs
 * the action given to Create; the eye does not change by itself, so its owner has to set IsClosed.
 */
using SkiaSharp;

namespace Tarvello;

/// <summary>Takes a recipe out of the player's sight; closed, it brings it back.</summary>
internal sealed class HideEye : Graphic
{
    private bool _isClosed;

    public bool IsClosed
    {
        get => _isClosed;
        set => Set(ref _isClosed, value);
    }

    public SceneObject Create(Action onClick) => new SceneObject("Hide", new Panel(Look.Hollow with { Corners = 12 }), new Button(onClick) { IsMeantOnce = true }) { new SceneObject("Eye", this).Fill() }.Size(42, 38);

    protected override void Draw(Painter painter, SKRect bounds)
    {
        var (x, y) = (bounds.MidX, bounds.MidY);
        using var outline = new SKPathBuilder();
        // A quadratic curve rises only half as far as its control point, so 17 gives 8.5 above and
        // below the middle: an eye 28 wide and 17 high.
        outline.MoveTo(x - 14, y);
        outline.QuadTo(new SKPoint(x, y - 17), new SKPoint(x + 14, y));
        outline.QuadTo(new SKPoint(x, y + 17), new SKPoint(x - 14, y));
        outline.Close();
        using var eye = outline.Detach();
        painter.Path(eye, _isClosed ? Look.Lilac.WithAlpha(0x80) : SKColor.Parse("#E3D8FF"), 3);
        painter.Circle(x, y, 4.5f, _isClosed ? Look.Lilac.WithAlpha(0x80) : SKColors.White);
        if (_isClosed)
            painter.Line(x - 12, y + 11, x + 12, y - 11, Look.Bad, 3.5f);
    }
}
