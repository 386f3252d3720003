using SkiaSharp;

namespace Engine;

/// <summary>Drawn by a function: landscapes, rays, ornaments. Call <see cref="Redraw"/> when the function's picture has changed.</summary>
public sealed class Drawing(Action<Painter, SKRect> draw) : Graphic
{
    public void Redraw() => MarkDirty();

    protected internal override void Draw(Painter painter, SKRect bounds) => draw(painter, bounds);
}
