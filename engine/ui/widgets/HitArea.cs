using SkiaSharp;

namespace Engine;

/// <summary>Catches the pointer over its rectangle and shows nothing.</summary>
public sealed class HitArea : Graphic
{
    protected internal override void Draw(Painter painter, SKRect bounds)
    {
    }
}
