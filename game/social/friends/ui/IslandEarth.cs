/*
 * Draws the picture named by Id, tinted by moonlight or, when IsLit, in its own colours with a
 * warm glow from the knot. Draw fetches the picture at the width needed on screen and caches what
 * Paint makes of it, separately for lit and unlit.
 */
using SkiaSharp;

namespace Tarvello;

/// <summary>A friend's island: in moonlight, or lit by the lantern that is tied to it.</summary>
internal sealed class IslandEarth : Graphic
{
    private static readonly SKColor Moonlight = SKColor.Parse("#B4BEDC");
    private static readonly SKColor Flame = SKColor.Parse("#FFF2A0");

    /// <summary>Of its width, from where the lantern is tied.</summary>
    private const float Reach = 0.95f;
    /// <summary>
    /// Also a part of the width: at 312 wide the glow starts 62 from the left and reaches 296.
    /// </summary>
    private const float Knot = 0.2f;

    private string _id = "";
    private bool _isLit;

    public string Id
    {
        get => _id;
        set => Set(ref _id, value);
    }

    public bool IsLit
    {
        get => _isLit;
        set => Set(ref _isLit, value);
    }

    protected override void Draw(Painter painter, SKRect bounds)
    {
        // Without an id or a picture nothing is drawn, and no empty image gets into the cache.
        if (_id.Length == 0 || PictureStore.Current.Get(_id, bounds.Width * painter.Scale) is not { } picture)
            return;
        painter.Cached((nameof(IslandEarth), picture.UniqueId, _isLit), bounds, (canvas, size) => Paint(canvas, size, picture, _isLit));
    }

    private static void Paint(SKCanvas canvas, SKSize size, SKImage picture, bool isLit)
    {
        var place = SKRect.Create(size);
        // Modulate multiplies: white changes nothing, while moonlight turns a red of 200 into 200
        // * 180 / 255 = 141.
        using var light = SKColorFilter.CreateBlendMode(isLit ? SKColors.White : Moonlight, SKBlendMode.Modulate);
        using var paint = new SKPaint { ColorFilter = light };
        canvas.DrawImage(picture, place, Sampling.Small, paint);
        if (!isLit)
            return;
        // SrcATop colours only what is already painted, so the glow keeps to the island's outline
        // and doesn't fill the rectangle.
        using var flame = new SKPaint
        {
            BlendMode = SKBlendMode.SrcATop,
            Shader = SKShader.CreateRadialGradient(new SKPoint(size.Width * Knot, 0), size.Width * Reach,
                [Flame.WithAlpha(0xB0), Flame.WithAlpha(0x60), Flame.WithAlpha(0)], [0, 0.3f, 1], SKShaderTileMode.Clamp),
        };
        canvas.DrawRect(place, flame);
    }
}
