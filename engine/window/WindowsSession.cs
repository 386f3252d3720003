using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using System.Runtime.Versioning;
using SDL;
using static SDL.SDL3;

namespace Engine;

/// <summary>
/// When Windows shuts down or the player logs off, a program with a window hears of it by one message, which the window library keeps to
/// itself. The process may end as soon as the message is answered, so the game saves before that, as it does when it is minimised.
/// </summary>
[SupportedOSPlatform("windows")]
internal static unsafe partial class WindowsSession
{
    private const int Procedure = -4;
    private const uint SessionEnds = 0x16;
    private const int AsItWas = 9;

    private static nint _before;

    public static void Watch(SDL_Window* window)
    {
        var handle = HandleOf(window);
        if (handle != 0)
            _before = Exchange(handle, Procedure, (nint)(delegate* unmanaged<nint, uint, nint, nint, nint>)&Hear);
    }

    /// <summary>Brings a minimised window back, as a click on it in the taskbar does.</summary>
    public static void Restore(SDL_Window* window) => Show(HandleOf(window), AsItWas);

    private static nint HandleOf(SDL_Window* window) => SDL_GetPointerProperty(SDL_GetWindowProperties(window), SDL_PROP_WINDOW_WIN32_HWND_POINTER, 0);

    [UnmanagedCallersOnly]
    private static nint Hear(nint window, uint message, nint first, nint second)
    {
        if (message == SessionEnds && first != 0)
            Runtime.SetPaused(true);
        return PassOn(_before, window, message, first, second);
    }

    [LibraryImport("user32.dll", EntryPoint = "SetWindowLongPtrW")]
    private static partial nint Exchange(nint window, int what, nint value);

    [LibraryImport("user32.dll", EntryPoint = "ShowWindow")]
    private static partial int Show(nint window, int how);

    [LibraryImport("user32.dll", EntryPoint = "CallWindowProcW")]
    private static partial nint PassOn(nint before, nint window, uint message, nint first, nint second);
}
