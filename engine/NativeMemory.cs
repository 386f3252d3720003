using System.Runtime.InteropServices;
using SkiaSharp;

namespace Engine;

/// <summary>Memory outside of .NET, where pictures and texts are made.</summary>
public static partial class NativeMemory
{
    private const int TrimThreshold = -1;
    private const int MapThreshold = -3;
    private const int MostArenas = -8;

    /// <summary>Half-finished pictures that the drawing library keeps for itself. Ours are kept by <see cref="PictureCache"/> and <see cref="PictureStore"/>.</summary>
    private const long MostForDrawing = 8 << 20;

    /// <summary>The C library of Linux keeps what was freed, in a heap for each thread. Call this first: the game gives back what it no longer needs.</summary>
    public static void GiveBackWhatIsFree()
    {
        SKGraphics.SetResourceCacheTotalByteLimit(MostForDrawing);
        if (!OperatingSystem.IsLinux())
            return;
        try
        {
            SetOption(MostArenas, 2);
            SetOption(TrimThreshold, 128 * 1024);
            SetOption(MapThreshold, 128 * 1024);
        }
        catch (Exception fault) when (fault is EntryPointNotFoundException or DllNotFoundException)
        {
            // Another C library, which needs no telling.
        }
    }

    [LibraryImport("libc", EntryPoint = "mallopt")]
    private static partial int SetOption(int option, int value);
}
