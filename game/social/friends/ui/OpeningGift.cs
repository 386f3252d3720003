using SkiaSharp;

namespace Tarvello;

/// <summary>A gift whose lid lifts a little. Whatever is in it shines.</summary>
internal sealed class OpeningGift : Graphic
{
    /// <summary>Of the picture's height that is lid and bow.</summary>
    private const float Lid = 0.46f;
    private const float Rise = 0.12f;

    private static readonly SKColor Light = SKColor.Parse("#FFE082");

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
        var middle = new SKPoint(size.Width / 2, gap - (size.Height * Rise * 0.42f));
        canvas.Save();
        canvas.Translate(middle.X, middle.Y);
        canvas.Scale(1, 0.26f);
        Glow.Paint(canvas, default, size.Width * 0.5f, SKColor.Parse("#FFF8D8"));
        Glow.Paint(canvas, default, size.Width * 0.5f, Light);
        canvas.Restore();
        canvas.Save();
        canvas.Translate(0, -size.Height * Rise * 0.8f);
        canvas.RotateDegrees(-3, middle.X, gap);
        canvas.ClipRect(new SKRect(0, -size.Height, size.Width, gap));
        canvas.DrawImage(picture, place, Sampling.Small);
        canvas.Restore();
    }
}
