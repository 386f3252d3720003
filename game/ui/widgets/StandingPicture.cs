using SkiaSharp;

namespace Tarvello;

/// <summary>A picture as large as its rectangle allows, with its feet on the lower edge, whatever its shape.</summary>
internal sealed class StandingPicture : Graphic
{
    private static readonly SKColor Dark = SKColor.Parse("#1E1350");
    private static readonly SKColor Edge = SKColor.Parse("#5A46A6");

    private const int Rows = 64;
    private static readonly Dictionary<string, float> Empty = [];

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

    /// <summary>For graphics that put a thing on something of their own.</summary>
    public static void Paint(Painter painter, string id, SKRect bounds, PictureStyle style, bool isShape = false)
    {
        if (id.Length == 0 || PictureStore.Current.Get(id, Math.Max(bounds.Width, bounds.Height) * painter.Scale) is not { } image)
            return;
        var place = Painter.Fit(bounds, image.Width, image.Height);
        place.Offset(0, bounds.Bottom - place.Bottom + (place.Height * RoomBelow(id, image)));
        if (isShape)
            painter.Cached((nameof(StandingPicture), image.UniqueId), place, (canvas, size) => DrawShape(canvas, size, image));
        else
            painter.Picture(image, place, style);
    }

    protected override void Draw(Painter painter, SKRect bounds)
    {
        if (_style.Tint != Color)
            _style = _style with { Tint = Color };
        Paint(painter, _id, bounds, _style, _isShape);
    }

    /// <summary>Pictures of things are squares, and a ticket fills only the middle of its own. The share that is empty below it.</summary>
    private static float RoomBelow(string id, SKImage image)
    {
        if (Empty.TryGetValue(id, out var empty))
            return empty;
        using var small = new SKBitmap(Rows / 4, Rows);
        using (var canvas = new SKCanvas(small))
            canvas.DrawImage(image, new SKRect(0, 0, small.Width, Rows), Sampling.Small);
        var last = Rows - 1;
        while (last > 0 && !IsAnything(last))
            last--;
        return Empty[id] = last == 0 ? 0 : (Rows - 1f - last) / Rows;

        bool IsAnything(int row)
        {
            for (var x = 0; x < small.Width; x++)
            {
                if (small.GetPixel(x, row).Alpha > 40)
                    return true;
            }

            return false;
        }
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
