using System.Runtime.InteropServices;
using SkiaSharp;

namespace Engine;

/// <summary>
/// Memory for large pictures. A page's pictures take the place of those of the page before: the system hands out fresh memory piece by
/// piece as it is written to, which takes longer than most of the drawing.
/// </summary>
internal static unsafe class PixelMemory
{
    /// <summary>Smaller ones come from the heap, where they are as quick.</summary>
    private const int LeastBytes = 256 << 10;

    /// <summary>Spare memory never holds more than so many pictures of the whole window: each game pays for it all day.</summary>
    private const int MostSpare = 1;

    private static readonly Lock Gate = new();
    private static readonly List<Block> Spare = [];

    /// <summary>An image that owns its pixels.</summary>
    public static SKImage Paint(int width, int height, Action<SKCanvas> draw)
    {
        var info = new SKImageInfo(width, height, SKImageInfo.PlatformColorType, SKAlphaType.Premul);
        var block = Rent(info.BytesSize64);
        try
        {
            using var surface = SKSurface.Create(info, block.Start, info.RowBytes);
            surface.Canvas.Clear();
            draw(surface.Canvas);
        }
        catch
        {
            Return(block);
            throw;
        }

        // What nothing shines through, above all landscapes, is copied to the screen instead of blended.
        var isOpaque = IsOpaque(new ReadOnlySpan<uint>((void*)block.Start, width * height));
        using var pixels = new SKPixmap(isOpaque ? info.WithAlphaType(SKAlphaType.Opaque) : info, block.Start, info.RowBytes);
        return SKImage.FromPixels(pixels, (_, _) => Return(block));
    }

    /// <summary>For a picture that is drawn on again and again, and of which nobody takes a snapshot: that would be a copy.</summary>
    public static SKSurface Surface(int width, int height)
    {
        var info = new SKImageInfo(width, height, SKImageInfo.PlatformColorType, SKAlphaType.Premul);
        var block = Rent(info.BytesSize64);
        var surface = SKSurface.Create(info, block.Start, info.RowBytes, (_, _) => Return(block), null);
        surface.Canvas.Clear();
        return surface;
    }

    /// <summary>Gives back what no picture has needed since the last call.</summary>
    public static void Tidy()
    {
        lock (Gate)
        {
            foreach (var block in Spare.Where(static block => block.IsOld))
                Marshal.FreeHGlobal(block.Start);
            Spare.RemoveAll(static block => block.IsOld);
            foreach (var block in Spare)
                block.IsOld = true;
        }
    }

    private static Block Rent(long bytes)
    {
        lock (Gate)
        {
            var fitting = Spare.Where(block => block.Bytes >= bytes && block.Bytes <= bytes * 3 / 2).MinBy(static block => block.Bytes);
            if (fitting != null)
            {
                Spare.Remove(fitting);
                fitting.IsOld = false;
                return fitting;
            }
        }

        return new Block(Marshal.AllocHGlobal((nint)bytes), bytes);
    }

    private static void Return(Block block)
    {
        lock (Gate)
        {
            if (block.Bytes >= LeastBytes && Spare.Sum(static spare => spare.Bytes) + block.Bytes <= 4L * Screen.PixelWidth * Screen.PixelHeight * MostSpare)
            {
                Spare.Add(block);
                return;
            }
        }

        Marshal.FreeHGlobal(block.Start);
    }

    private static bool IsOpaque(ReadOnlySpan<uint> pixels)
    {
        foreach (var pixel in pixels)
        {
            if (pixel >> 24 != 0xFF)
                return false;
        }

        return true;
    }

    private sealed class Block(nint start, long bytes)
    {
        public nint Start => start;

        public long Bytes => bytes;

        public bool IsOld { get; set; }
    }
}
