using SkiaSharp;

namespace Engine;

/// <summary>A part of the tree with a picture of its own. Only what changes inside is drawn again; moving, fading or scaling the whole costs nothing.</summary>
internal sealed class SubPicture(Component owner, PictureCache cache) : IDisposable
{
    // A layer of more pixels than this is not worth its memory.
    private const long MostPixels = 12_000_000;
    private static readonly SKRectI Everywhere = new(-16000, -16000, 16000, 16000);

    private readonly DisplayList _list = new(cache);
    private readonly List<SKRect> _changes = [];
    private SKSurface? _surface;
    private Painter? _painter;
    private SKRectI _place;

    public Component Owner => owner;

    /// <summary>Grows whenever something inside was drawn.</summary>
    public int Version { get; private set; }

    /// <summary>What the picture covers, in units from the part's upper left corner.</summary>
    public SKRect Extent { get; private set; }

    /// <summary>What was drawn again in the last update, in the same units.</summary>
    public IReadOnlyList<SKRect> Changes => _changes;

    /// <summary>Brings the picture up to date. False when the part is too large for a picture of its own.</summary>
    public bool Update(SceneObject top, float scale, int epoch, bool ownsCanvases, SKRect? frame = null)
    {
        _changes.Clear();
        var limits = frame is { } fixedFrame ? Whole(fixedFrame, scale) : Everywhere;
        _list.UpdatePart(top, limits, scale, epoch, ownsCanvases);
        var needed = frame != null ? limits : Whole(_list.Reach, 1);
        if ((long)needed.Width * needed.Height > MostPixels)
            return false;
        if (_surface == null || _list.IsAllNew || !_place.Contains(needed) || Area(_place) > Area(needed) * 3)
            Resize(needed);
        if (_list.Damage.IsEmpty && _changes.Count == 0)
            return true;

        Version++;
        if (_changes.Count > 0)
        {
            Redraw(_place);
            return true;
        }

        foreach (var place in _list.Damage.Places)
        {
            Redraw(place);
            _changes.Add(new SKRect(place.Left / scale, place.Top / scale, place.Right / scale, place.Bottom / scale));
        }

        return true;

        void Resize(SKRectI place)
        {
            _surface?.Dispose();
            _painter?.Dispose();
            _place = place;
            _surface = cache.NewSurface(Math.Max(1, place.Width), Math.Max(1, place.Height));
            _painter = new Painter(_surface.Canvas, cache, scale);
            Extent = new SKRect(place.Left / scale, place.Top / scale, place.Right / scale, place.Bottom / scale);
            _changes.Add(Extent);
        }
    }

    public void Draw(Painter painter) => painter.Surface(_surface!, Extent.Left, Extent.Top, _list.Scale);

    public void Dispose()
    {
        _surface?.Dispose();
        _surface = null;
        _painter?.Dispose();
        _painter = null;
        _list.Dispose();
    }

    private void Redraw(SKRectI place) => _list.Paint(_painter!, place, new SKPoint(_place.Left, _place.Top), SKColors.Transparent);

    private static SKRectI Whole(SKRect place, float scale) => new(
        (int)MathF.Floor(place.Left * scale), (int)MathF.Floor(place.Top * scale), (int)MathF.Ceiling(place.Right * scale), (int)MathF.Ceiling(place.Bottom * scale));

    private static long Area(SKRectI place) => (long)place.Width * place.Height;
}
