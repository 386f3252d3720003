using SkiaSharp;

namespace Engine;

/// <summary>
/// Draws the running tree: canvases by their order, groups' opacities multiplied, masks, layers and off-screen views. The
/// target keeps its picture from frame to frame, and only the places where something changed are drawn again.
/// </summary>
public sealed class SceneRenderer(GRContext? context = null, PictureCache? cache = null) : IDisposable
{
    /// <summary>Of the window, where the processor draws: a shot of it has hardly anything to paint anew.</summary>
    private static PictureCache? _shown;

    private readonly PictureCache _cache = cache ?? new(context);
    private DisplayList? _list;
    private Painter? _painter;
    private SKCanvas? _canvas;
    private int _pictures;

    /// <summary>Behind everything.</summary>
    public static SKColor Background { get; set; } = new(0x12, 0x0B, 0x2B);

    /// <summary>Something changed since the last picture. A picture that arrives from the disk changes the screen without any graphic having changed.</summary>
    public bool HasWork => Screen.IsDirty || _pictures != PictureStore.Current.Version;

    public PictureCache Cache => _cache;

    /// <summary>Brings a canvas of the screen's pixel size up to date and returns the rectangles that were drawn, in pixels.</summary>
    public IReadOnlyList<SKRectI> Render(SKCanvas canvas, bool everything = false)
    {
        if (_canvas != canvas)
        {
            _painter?.Dispose();
            _painter = new Painter(canvas, _cache);
            _canvas = canvas;
            everything = true;
        }

        _list ??= new DisplayList(_cache);
        if (context == null)
            _shown = _cache;
        Screen.MarkDrawn();
        _pictures = PictureStore.Current.Version;
        _list.UpdateScreen(new SKRectI(0, 0, Screen.PixelWidth, Screen.PixelHeight), Screen.PixelScale, _pictures);
        if (everything)
            _list.DamageAll();
        foreach (var place in _list.Damage.Places)
            _list.Paint(_painter!, place, SKPoint.Empty, Background);
        _cache.Trim();
        return _list.Damage.Places;
    }

    /// <summary>A picture of the whole screen as it stands, without any window.</summary>
    public static SKImage Shot()
    {
        using var renderer = new SceneRenderer(cache: _shown);
        var wasDirty = Screen.IsDirty;
        var shot = PixelMemory.Paint(Screen.PixelWidth, Screen.PixelHeight, canvas => renderer.Render(canvas));
        if (wasDirty)
            Screen.MarkDirty();
        return shot;
    }

    /// <summary>A picture of one object with all below it, as it stands but by itself, with a margin for what reaches out of it.</summary>
    public static SKImage Shot(SceneObject part, float margin)
    {
        var size = part.Box.ActualSize;
        var scale = Screen.PixelScale;
        var place = new SKRectI((int)(-margin * scale), (int)(-margin * scale), (int)((size.X + margin) * scale), (int)((size.Y + margin) * scale));
        using var surface = Surfaces.Create(place.Width, place.Height);
        using var cache = new PictureCache();
        using var list = new DisplayList(cache);
        using var painter = new Painter(surface.Canvas, cache, scale);
        list.UpdatePart(part, place, scale, 0, ownsCanvases: true);
        list.Paint(painter, place, place.Location, SKColors.Transparent);
        return surface.Snapshot();
    }

    /// <summary>Saves the whole screen.</summary>
    public static void SaveShot(string path)
    {
        using var shot = Shot();
        shot.Save(path);
    }

    public void Dispose()
    {
        _list?.Dispose();
        _painter?.Dispose();
        if (cache != null)
            return;
        _cache.Dispose();
        if (_shown == _cache)
            _shown = null;
    }
}
