/*
 * Shows the picture parts of an article and sizes them once the picture has arrived. Setup starts
 * the loading with a provisional size; the loader's OnLoaded then leads to Fit, which applies the
 * limits and tells derived classes the result through ImageSizeChanged. The linked variant uses
 * that to make its button cover the picture.
 */
using System.Numerics;
using Engine;
using SkiaSharp;

namespace OrrisKit;

/// <summary>A picture in an article, as large as it is unless that is too large.</summary>
/// <param name="frame">Takes the picture's size and stands in this part's row, which becomes as high.</param>
public class ImageNewsComponentBehaviour(ImageAssetLoaderBehaviour imageBundleLoader, SceneObject frame) : ComponentBaseBehaviour
{
    /// <summary>
    /// How far width divided by height may drift from the picture's own before the height is worked
    /// out again.
    /// </summary>
    private const float SameShape = 0.005f;

    internal readonly ImageAssetLoaderBehaviour _imageBundleLoader = imageBundleLoader;
    internal Vector2 _imageSizeDuringLoading;

    /// <summary>0 or less for no limit.</summary>
    internal Vector2 _maxImageSize;
    internal int _imageSizeMultiplier = 1;

    private ImageBundle? _image;

    public override void Setup(NewsComponent component)
    {
        var image = component.Image;
        // The same picture again is not reloaded and keeps the size it was fitted to. Without a
        // picture the setup goes on, which clears what a reused part showed before.
        if (image != null && _image == image)
            return;
        _image = image;
        // Holds the place until Fit knows the real size.
        SetSize(_imageSizeDuringLoading);
        _imageBundleLoader.SetupBundle(image);
        // A value outside the nine places is moved to the nearest end.
        frame.At((Anchor)Math.Clamp(component.ImageAlignment, (int)Anchor.TopLeft, (int)Anchor.BottomRight));
    }

    protected virtual void ImageSizeChanged(int width, int height)
    {
    }

    protected override void OnCreate() => _imageBundleLoader.OnLoaded += Fit;

    protected override void OnDestroy() => _imageBundleLoader.OnLoaded -= Fit;

    /// <summary>
    /// Shrinks by width first, then by height, and never enlarges beyond the multiplied size. A
    /// picture of 1000 by 500 with limits of 400 by 100 becomes 400 by 200, then 200 by 100.
    /// </summary>
    private void Fit(SKImage texture)
    {
        var (width, height) = (texture.Width * _imageSizeMultiplier, texture.Height * _imageSizeMultiplier);
        if (width <= 0 || height <= 0)
            return;
        var shape = width / (float)height;
        if (_maxImageSize.X > 0 && _maxImageSize.X < width)
            (width, height) = ((int)_maxImageSize.X, (int)(_maxImageSize.X * height / width));
        if (_maxImageSize.Y > 0 && _maxImageSize.Y < height)
            (width, height) = ((int)(_maxImageSize.Y * width / height), (int)_maxImageSize.Y);
        // Each step drops fractions, so small pictures can lose their shape; the height is then
        // taken afresh from the picture's own proportions.
        if (MathF.Abs(width / (float)height - shape) > SameShape)
            height = (int)(width / (float)texture.Width * texture.Height);
        SetSize(new Vector2(width, height));
        ImageSizeChanged(width, height);
    }

    private void SetSize(Vector2 size)
    {
        frame.Size(size.X, size.Y);
        // Only the row's height follows the picture; its width stays, so the frame can be aligned
        // within it.
        SceneObject.Box.ActualSize = SceneObject.Box.ActualSize with { Y = size.Y };
    }
}

/// <summary>A picture that opens a web page.</summary>
public sealed class UrlImageNewsComponentBehaviour(ImageAssetLoaderBehaviour imageBundleLoader, SceneObject frame, SceneObject button)
    : ImageNewsComponentBehaviour(imageBundleLoader, frame)
{
    internal readonly SceneObject _button = button;
    private string _url = "";

    public override void Setup(NewsComponent component)
    {
        base.Setup(component);
        // For this kind of part the text is the address. It is set after the base call, which may
        // return early for a known picture.
        _url = component.Text;
    }

    public void OnClickGoButton() => PlatformServices.Current.Browser.OpenPage(_url);

    protected override void ImageSizeChanged(int width, int height) => _button.Size(width, height);
}
