using SDL;
using SkiaSharp;

namespace Engine;

/// <summary>
/// Where the window's picture is drawn. It keeps the picture between frames, so that only what changed is drawn and shown.
/// </summary>
internal abstract unsafe class WindowTarget(SDL_Window* window) : IDisposable
{
    protected SDL_Window* Window => window;

    public abstract string Description { get; }

    public abstract GRContext? Context { get; }

    /// <summary>
    /// The canvas for a frame of this size. Another one than last time means that the old picture is lost. Nothing while the
    /// system has no room for the window, as in the middle of a change of displays.
    /// </summary>
    public abstract SKCanvas? Begin(int width, int height);

    /// <summary>Shows what was drawn in these rectangles.</summary>
    public abstract void Present(IReadOnlyList<SKRectI> places);

    /// <summary>Reads back what the window shows.</summary>
    public abstract SKImage Capture();

    public abstract void Dispose();
}
