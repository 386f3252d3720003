using System.Runtime.InteropServices;
using SkiaSharp;

namespace Engine;

/// <summary>Memory outside of .NET, where pictures and texts are made.</summary>
public static partial class NativeMemory
{
    private const int TrimThreshold = -1;
    private const int MapThreshold = -3;
    private const int MostArenas = -8;

    /// <summary>Small pieces lie between those still in use, and only a look through all of them finds the free pages.</summary>
    private static readonly TimeSpan BetweenLooks = TimeSpan.FromMinutes(1);

    private static Timer? _looks;

    /// <summary>Half-finished pictures that the drawing library keeps for itself. Ours are kept by <see cref="PictureCache"/> and <see cref="PictureStore"/>.</summary>
    private const long MostForDrawing = 3 << 20;

    /// <summary>The C library of Linux keeps what was freed, in a heap for each thread. Call this first: the game gives back what it no longer needs.</summary>
    public static void GiveBackWhatIsFree()
    {
        SKGraphics.SetResourceCacheTotalByteLimit(MostForDrawing);
        if (!OperatingSystem.IsLinux())
            return;
        try
        {
            SetOption(MostArenas, 2);
            SetOption(TrimThreshold, 1 << 20);
            SetOption(MapThreshold, 512 << 10);
            _looks = new Timer(static _ => GiveBack(0), null, BetweenLooks, BetweenLooks);
        }
        catch (Exception fault) when (fault is EntryPointNotFoundException or DllNotFoundException)
        {
            // Another C library, which needs no telling.
        }
    }

    [LibraryImport("libc", EntryPoint = "mallopt")]
    private static partial int SetOption(int option, int value);

    [LibraryImport("libc", EntryPoint = "malloc_trim")]
    private static partial int GiveBack(nint kept);
}
