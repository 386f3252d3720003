using SkiaSharp;

namespace Tarvello;

/// <summary>A being that is not quite there yet: out of focus in a few steps, each of which is drawn once.</summary>
internal sealed class BlurredPicture : Graphic
{
    private const int Steps = 8;
    private const float Strongest = 13;

    private string _id = "";
    private bool _isPlace;
    private int _step;

    /// <summary>1 is a cloud of colours, 0 is clear.</summary>
    public float Blur
    {
        set => Set(ref _step, (int)MathF.Ceiling(Math.Clamp(value, 0, 1) * Steps));
    }

    public void Show(int graphicId, Component owner) => BeingWindow.Find(graphicId, owner, (id, isPlace) =>
    {
        (_id, _isPlace) = (id, isPlace);
        MarkDirty();
    });

    protected override void Draw(Painter painter, SKRect bounds)
    {
        if (_id.Length == 0 || PictureStore.Current.Get(_id, bounds.Width * painter.Scale) is not { } image)
            return;
        var inset = _isPlace ? 0 : bounds.Height * 0.14f;
        painter.Cached((nameof(BlurredPicture), _id, _step), bounds, (canvas, size) =>
        {
            var place = _isPlace ? SKRect.Create(size) : Painter.Fit(SKRect.Inflate(SKRect.Create(size), -inset, -inset), image.Width, image.Height);
            var blur = Strongest * _step / Steps;
            using var filter = blur > 0 ? SKImageFilter.CreateBlur(blur, blur) : null;
            using var paint = new SKPaint { ImageFilter = filter };
            canvas.DrawImage(image, place, Sampling.Finest, paint);
        });
    }
}
