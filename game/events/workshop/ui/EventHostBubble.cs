/*
 * Builds a speech bubble around an event's cloud text and draws its shape. The row fits its width
 * to the text, and the drawing covers that area plus a margin for the tail and the shadow. Draw
 * takes the margin off again and makes one outline of bubble and tail, used for both the shadow
 * and the paper. The caller keeps the cloud and uses it for its content as well.
 */
using SkiaSharp;

namespace Tarvello;

/// <summary>The bubble in which an event's host speaks. It is as wide as what he says.</summary>
internal static class EventHostBubble
{
    private const float Height = 58;
    private const float Tail = 26;
    private const float Blur = 10;

    private static readonly SKColor Paper = SKColor.Parse("#FFF6E4");
    private static readonly SKColor Ink = SKColor.Parse("#3A2270");

    /// <param name="isBelow">The host sits below it, and not at its left.</param>
    public static SceneObject Create(EventCloudHolderComponent cloud, bool isBelow)
    {
        cloud._cloudComponentText.Style = cloud._cloudComponentText.Style with { Color = Ink, Size = 21, MaxLines = 1 };
        // The width of 0 is a start that the row widens to fit its text. The cache key holds
        // isBelow because the two tails are different pictures.
        return new SceneObject("Says", cloud, new Row { FitsContent = true, Padding = new Padding(24, 0), CrossAlign = Align.Stretch },
            new Drawing((painter, bounds) => painter.Cached((nameof(EventHostBubble), isBelow),
                SKRect.Inflate(bounds, Tail + Blur, Tail + Blur), (canvas, size) => Draw(canvas, size, isBelow))) { CatchesPointer = false })
        {
            new SceneObject("Text", cloud._cloudComponentText),
        }.Size(0, Height);
    }

    private static void Draw(SKCanvas canvas, SKSize size, bool isBelow)
    {
        // The margin is 36 on each side, so a bubble 58 high is drawn on 130. After the shift
        // below, 0, 0 is the bubble's own corner.
        const float edge = Tail + Blur;
        var (width, height) = (size.Width - (2 * edge), size.Height - (2 * edge));
        canvas.Translate(edge, edge);
        // The tail goes round the same way as the bubble, or there is a hole where they meet.
        using var outline = new SKPathBuilder();
        outline.AddRoundRect(new SKRoundRect(new SKRect(0, 0, width, height), 20));
        if (isBelow)
        {
            // From right to left, as the lower edge runs. At a width of 200 it goes from 154 over
            // the tip at 134 to 124. It starts 2 inside the bubble, so no gap shows.
            outline.MoveTo((width * 0.62f) + 30, height - 2);
            outline.LineTo((width * 0.62f) + 10, height + Tail - 4);
            outline.LineTo(width * 0.62f, height - 2);
        }
        else
        {
            // Upwards, as the left edge runs, with the tip 26 outside the bubble.
            outline.MoveTo(8, height * 0.84f);
            outline.LineTo(-Tail, height * 0.86f);
            outline.LineTo(4, height * 0.48f);
        }

        outline.Close();
        using var bubble = outline.Detach();
        using var shade = new SKPaint { IsAntialias = true, Color = Look.Night.WithAlpha(0x80), MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, Blur / 2) };
        // Moves just the shadow down by 5; it must be undone before the paper is drawn.
        canvas.Translate(0, 5);
        canvas.DrawPath(bubble, shade);
        canvas.Translate(0, -5);
        using var paper = new SKPaint
        {
            IsAntialias = true, Shader = SKShader.CreateLinearGradient(default, new SKPoint(0, height), [SKColors.White, Paper], SKShaderTileMode.Clamp),
        };
        canvas.DrawPath(bubble, paper);
    }
}
