using SkiaSharp;

namespace Tarvello;

/// <summary>A picture as large as its rectangle allows, with its feet on the lower edge, whatever its shape.</summary>
internal sealed class StandingPicture : Graphic
{
    private string _id = "";
    private PictureStyle _style = PictureStyle.Default;

    /// <summary>Empty shows nothing.</summary>
    public string Id
    {
        get => _id;
        set => Set(ref _id, value);
    }

    protected override void Draw(Painter painter, SKRect bounds)
    {
        if (_id.Length == 0 || PictureStore.Current.Get(_id, Math.Max(bounds.Width, bounds.Height) * painter.Scale) is not { } image)
            return;
        var place = Painter.Fit(bounds, image.Width, image.Height);
        place.Offset(0, bounds.Bottom - place.Bottom);
        if (_style.Tint != Color)
            _style = _style with { Tint = Color };
        painter.Picture(image, place, _style);
    }
}
