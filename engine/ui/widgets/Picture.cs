/*
 * Draws the image that code has set, or else the one that the store gives for the id, asked for
 * anew at each draw and at the size then needed.
 */
using SkiaSharp;

namespace Engine;

/// <summary>A picture by its id in content/pictures.json or its path in content/art, or one that code has made.</summary>
public sealed class Picture : Graphic
{
    private string _id = "";
    private SKImage? _image;
    private PictureStyle _style = PictureStyle.Default;

    public Picture()
    {
    }

    public Picture(string id) => _id = id;

    /// <summary>Empty shows nothing.</summary>
    public string Id
    {
        get => _id;
        set => Set(ref _id, value);
    }

    /// <summary>Shown instead of <see cref="Id"/> when present.</summary>
    public SKImage? Image
    {
        get => _image;
        set => Set(ref _image, value);
    }

    public bool IsGrey
    {
        get => _style.IsGrey;
        set => Set(ref _style, _style with { IsGrey = value });
    }

    public bool KeepsAspect
    {
        get => _style.KeepsAspect;
        set => Set(ref _style, _style with { KeepsAspect = value });
    }

    public bool KeepsPixels
    {
        get => _style.KeepsPixels;
        set => Set(ref _style, _style with { KeepsPixels = value });
    }

    public SKRectI? Slices
    {
        get => _style.Slices;
        set => Set(ref _style, _style with { Slices = value });
    }

    protected internal override void Draw(Painter painter, SKRect bounds)
    {
        // The tint follows Color only here, written past Set because the drawing that needs it is
        // already under way.
        if (_style.Tint != Color)
            _style = _style with { Tint = Color };
        // The longer side times the scale is asked for: 200 by 100 at scale 2 gives 400. With no
        // image and an empty id, null goes to the painter.
        var image = _image ?? (_id.Length == 0 ? null : PictureStore.Current.Get(_id, Math.Max(bounds.Width, bounds.Height) * painter.Scale));
        painter.Picture(image, bounds, _style);
    }
}
