using SkiaSharp;

namespace Engine;

/// <summary>What pictures are painted on beside the window.</summary>
public static class Surfaces
{
    /// <summary>
    /// In the processor's memory, and clear. It is wiped once more, for drawing begins with a look at what lies below: the system hands out
    /// memory that is read before it is written twice, and for a picture of the whole window that takes longer than all of its drawing.
    /// </summary>
    public static SKSurface Create(int width, int height)
    {
        var surface = SKSurface.Create(new SKImageInfo(width, height, SKImageInfo.PlatformColorType, SKAlphaType.Premul));
        surface.Canvas.Clear();
        return surface;
    }
}
