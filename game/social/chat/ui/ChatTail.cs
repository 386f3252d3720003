using SkiaSharp;

namespace Tarvello;

/// <summary>The corner of a bubble that points at who speaks.</summary>
internal sealed class ChatTail : Graphic
{
    private bool _isRight;

    public ChatTail() => CatchesPointer = false;

    /// <summary>Stands at the side of its bubble, which it touches.</summary>
    /// <param name="middle">Of the speaker, below the bubble's upper edge.</param>
    public void Point(SKColor color, bool isRight, bool isLarge, float middle)
    {
        (Color, _isRight) = (color, isRight);
        var (width, height) = isLarge ? (24, 38) : (11, 20);
        SceneObject.Size(width, height).At(isRight ? Anchor.TopRight : Anchor.TopLeft, isRight ? width - 1 : 1 - width, (height / 2f) - middle);
        MarkDirty();
    }

    protected override void Draw(Painter painter, SKRect bounds)
    {
        var (color, isRight) = (Color, _isRight);
        painter.Cached((nameof(ChatTail), isRight, color), bounds, (canvas, size) =>
        {
            var (tip, side) = isRight ? (size.Width, 0f) : (0f, size.Width);
            using var outline = new SKPathBuilder();
            outline.AddPoly([new(side, 0), new(tip, size.Height / 2), new(side, size.Height)], true);
            using var tail = outline.Detach();
            using var paint = new SKPaint { IsAntialias = true, Color = color };
            canvas.DrawPath(tail, paint);
        });
    }
}
