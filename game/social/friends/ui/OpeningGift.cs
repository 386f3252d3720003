/*
 * Draws a gift picture cut in two at a fixed height, with the upper part raised and tilted and a
 * glow over the gap. Draw fetches the picture for Id and has Paint run through the painter's
 * cache. Paint lays down the lower part, then the lid, then the light, because the light has to
 * cover both cut edges.
 */
using SkiaSharp;

namespace Tarvello;

/// <summary>A gift whose lid lifts a little. Whatever is in it shines.</summary>
internal sealed class OpeningGift : Graphic
{
    /// <summary>Of the picture's height that is lid and bow.</summary>
    private const float Lid = 0.58f;
    /// <summary>
    /// Share of the height kept free above the picture so that the lid has room. At a height of 234
    /// that is 25.7, and the lid goes up by 0.8 of it, 20.6.
    /// </summary>
    private const float Rise = 0.11f;

    private static readonly SKColor Light = SKColor.Parse("#FFE082").WithAlpha(0x90);
    private static readonly SKColor Core = SKColor.Parse("#FFFBE4");

    private string _id = "";

    public string Id
    {
        get => _id;
        set => Set(ref _id, value);
    }

    protected override void Draw(Painter painter, SKRect bounds)
    {
        if (_id.Length > 0 && PictureStore.Current.Get(_id, bounds.Height * painter.Scale) is { } picture)
            painter.Cached((nameof(OpeningGift), picture.UniqueId), bounds, (canvas, size) => Paint(canvas, size, picture));
    }

    private static void Paint(SKCanvas canvas, SKSize size, SKImage picture)
    {
        var height = size.Height * (1 - Rise);
        var place = Painter.Fit(SKRect.Create(0, size.Height - height, size.Width, height), picture.Width, picture.Height);
        var gap = place.Top + (place.Height * Lid);
        canvas.Save();
        canvas.ClipRect(new SKRect(0, gap, size.Width, size.Height));
        canvas.DrawImage(picture, place, Sampling.Small);
        canvas.Restore();
        canvas.Save();
        canvas.Translate(0, -size.Height * Rise * 0.8f);
        canvas.RotateDegrees(-2, size.Width / 2, gap);
        // The clip comes after the move and the turn, so the cut edge travels with the lid.
        canvas.ClipRect(new SKRect(0, -size.Height, size.Width, gap));
        canvas.DrawImage(picture, place, Sampling.Small);
        canvas.Restore();
        // So bright that nobody sees where the lid ends.
        foreach (var (color, wide, high) in (ReadOnlySpan<(SKColor, float, float)>)[(Light, 0.56f, 0.15f), (Core, 0.5f, 0.075f), (Core, 0.44f, 0.05f)])
        {
            using var ray = new SKPaint { Shader = SKShader.CreateRadialGradient(default, 1, [color, color, color.WithAlpha(0)], [0, 0.5f, 1], SKShaderTileMode.Clamp) };
            canvas.Save();
            canvas.Translate(size.Width / 2, gap - (size.Height * Rise * 0.42f));
            // Turns the unit circle into a flat ellipse: at 256 by 234 the widest ray has radii of
            // 143 and 35.
            canvas.Scale(size.Width * wide, size.Height * high);
            canvas.DrawCircle(0, 0, 1, ray);
            canvas.Restore();
        }
    }
}
