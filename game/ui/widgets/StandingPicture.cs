using SkiaSharp;

namespace Tarvello;

/// <summary>A picture as large as its rectangle allows, with its feet on the lower edge, whatever its shape.</summary>
internal sealed class StandingPicture : Graphic
{
    private static readonly SKColor Dark = SKColor.Parse("#1E1350");
    private static readonly SKColor Edge = SKColor.Parse("#5A46A6");

    private string _id = "";
    private bool _isShape;
    private PictureStyle _style = PictureStyle.Default;

    /// <summary>Empty shows nothing.</summary>
    public string Id
    {
        get => _id;
        set => Set(ref _id, value);
    }

    /// <summary>Nothing but its dark outline: what is still missing.</summary>
    public bool IsShape
    {
        get => _isShape;
        set => Set(ref _isShape, value);
    }

    public bool IsGrey
    {
        get => _style.IsGrey;
        set => Set(ref _style, _style with { IsGrey = value });
    }

    protected override void Draw(Painter painter, SKRect bounds)
    {
        if (_id.Length == 0 || PictureStore.Current.Get(_id, Math.Max(bounds.Width, bounds.Height) * painter.Scale) is not { } image)
            return;
        var place = Painter.Fit(bounds, image.Width, image.Height);
        place.Offset(0, bounds.Bottom - place.Bottom);
        if (_isShape)
        {
            painter.Cached((nameof(StandingPicture), image.UniqueId), place, (canvas, size) => DrawShape(canvas, size, image));
            return;
        }

        if (_style.Tint != Color)
            _style = _style with { Tint = Color };
        painter.Picture(image, place, _style);
    }

    private static void DrawShape(SKCanvas canvas, SKSize size, SKImage image)
    {
        foreach (var (color, inset) in (ReadOnlySpan<(SKColor, float)>)[(Edge, 0), (Dark, 1.5f)])
        {
            using var filter = SKColorFilter.CreateBlendMode(color, SKBlendMode.SrcIn);
            using var paint = new SKPaint { ColorFilter = filter };
            canvas.DrawImage(image, new SKRect(inset, inset, size.Width - inset, size.Height - inset),
                Sampling.Small, paint);
        }
    }
}
