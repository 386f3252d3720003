/*
 * Wraps the pixels of the window's surface in a Skia surface, so drawing lands there without a
 * copy. Begin fetches the window's surface and rebuilds the wrapper when its address or size has
 * changed; Present then shows the given rectangles, and Capture copies the picture out. For a
 * pixel format outside the four it matches, Skia draws into a second surface and Present converts
 * from that. Present uses the _memory stored by the last Begin, so Begin must come first.
 */
using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Engine;

/// <summary>
/// The processor draws straight into the window's memory and hands over only the rectangles that changed. Without a graphics
/// card this costs a fraction of what an emulated one does.
/// </summary>
internal sealed unsafe class SoftwareTarget(SDL_Window* window) : WindowTarget(window)
{
    private SDL_Surface* _memory;
    /// <summary>
    /// Null while Skia draws into the window's own memory; Present blits only when it is set.
    /// </summary>
    private SDL_Surface* _own;
    private SKSurface? _surface;
    private nint _pixels;
    private int _width;
    private int _height;

    public override string Description => "drawn by the processor";

    public override GRContext? Context => null;

    public override SKCanvas? Begin(int width, int height)
    {
        _memory = SDL_GetWindowSurface(Window);
        if (_memory == null)
            return null;
        // SDL replaces the window's surface after a resize, and a canvas over the old pixels would
        // write to memory that is gone.
        if (_surface != null && _memory->pixels == _pixels && _memory->w == _width && _memory->h == _height)
            return _surface.Canvas;

        Release();
        (_pixels, _width, _height) = (_memory->pixels, _memory->w, _memory->h);
        // SDL names channels from the highest bit down, Skia by their order in memory: on a
        // little-endian processor XRGB8888 lies as B, G, R, X, hence Bgra8888.
        SKColorType? order = _memory->format switch
        {
            SDL_PixelFormat.SDL_PIXELFORMAT_XRGB8888 or SDL_PixelFormat.SDL_PIXELFORMAT_ARGB8888 => SKColorType.Bgra8888,
            SDL_PixelFormat.SDL_PIXELFORMAT_XBGR8888 or SDL_PixelFormat.SDL_PIXELFORMAT_ABGR8888 => SKColorType.Rgba8888,
            _ => null,
        };
        if (order is { } same)
        {
            _surface = SKSurface.Create(new SKImageInfo(_width, _height, same, SKAlphaType.Opaque), _memory->pixels, _memory->pitch);
            return _surface.Canvas;
        }

        // An unusual screen format: drawn beside the window and converted on the way.
        _own = SDL_CreateSurface(_width, _height, SDL_PixelFormat.SDL_PIXELFORMAT_XRGB8888);
        _surface = SKSurface.Create(new SKImageInfo(_width, _height, SKColorType.Bgra8888, SKAlphaType.Opaque), _own->pixels, _own->pitch);
        return _surface.Canvas;
    }

    public override void Present(IReadOnlyList<SKRectI> places)
    {
        var rectangles = stackalloc SDL_Rect[places.Count];
        for (var i = 0; i < places.Count; i++)
        {
            rectangles[i] = new SDL_Rect { x = places[i].Left, y = places[i].Top, w = places[i].Width, h = places[i].Height };
            if (_own != null)
                SDL_BlitSurface(_own, rectangles + i, _memory, rectangles + i);
        }

        SDL_UpdateWindowSurfaceRects(Window, rectangles, places.Count);
    }

    public override SKImage Capture()
    {
        using var pixels = new SKPixmap();
        return _surface != null && _surface.PeekPixels(pixels) ? SKImage.FromPixelCopy(pixels) : throw new InvalidOperationException("The window's memory can't be read.");
    }

    public override void Dispose() => Release();

    private void Release()
    {
        // The wrapper goes before the pixels it points to. _memory belongs to the window and is
        // left alone.
        _surface?.Dispose();
        _surface = null;
        if (_own != null)
            SDL_DestroySurface(_own);
        _own = null;
    }
}
