using System.Globalization;
using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Engine;

/// <summary>Where the window stood when the game was last closed. A place on a screen that is gone by now is moved to one that is there.</summary>
internal sealed unsafe class WindowPlace(SDL_Window* window)
{
    private const string Key = "window_place";
    // Part of the window that must be in reach of the mouse, above all its title bar.
    private const int LeastSeen = 120;
    // The place is the picture's; the title bar stands above it.
    private const int TitleBar = 40;

    private SKRectI _ordinary;

    /// <summary>Takes note of a new size or place; a maximised or full window has an ordinary one to go back to.</summary>
    public void Note()
    {
        if ((SDL_GetWindowFlags(window) & (SDL_WindowFlags.SDL_WINDOW_FULLSCREEN | SDL_WindowFlags.SDL_WINDOW_MAXIMIZED | SDL_WindowFlags.SDL_WINDOW_MINIMIZED)) != 0)
            return;
        _ordinary = Current() ?? _ordinary;
    }

    public void Restore()
    {
        var (kept, titleBar) = (Read(Preferences.Current.Get(Key)), TitleBar);
        if (OperatingSystem.IsWindows())
        {
            // Other desktops find a place for a new window. Windows leaves its title bar above the screen.
            kept ??= Current() is { } current ? (current, 'o') : null;
            int height;
            if (SDL_GetWindowBordersSize(window, &height, null, null, null))
                titleBar = height;
        }

        if (kept is not var (place, look))
            return;
        place = OnAScreen(place, Screens(), titleBar);
        SDL_SetWindowSize(window, place.Width, place.Height);
        SDL_SetWindowPosition(window, place.Left, place.Top);
        if (look == 'm')
            SDL_MaximizeWindow(window);
        if (look == 'f')
            SDL_SetWindowFullscreen(window, true);
    }

    public void Save()
    {
        if (_ordinary.IsEmpty)
            return;
        var flags = SDL_GetWindowFlags(window);
        var look = (flags & SDL_WindowFlags.SDL_WINDOW_FULLSCREEN) != 0 ? 'f' : (flags & SDL_WindowFlags.SDL_WINDOW_MAXIMIZED) != 0 ? 'm' : 'o';
        try
        {
            Preferences.Current.Set(Key, string.Create(CultureInfo.InvariantCulture, $"{_ordinary.Left} {_ordinary.Top} {_ordinary.Width} {_ordinary.Height} {look}"));
        }
        catch (IOException fault)
        {
            EngineLog.Warning($"The window's place is forgotten: {fault.Message}");
        }
    }

    /// <summary>The same place when the window can be moved there and all of it somewhere seen, else as much of it as the nearest screen has room for.</summary>
    internal static SKRectI OnAScreen(SKRectI place, IReadOnlyList<SKRectI> screens, int titleBar = TitleBar)
    {
        if (screens.Count == 0)
            return place;
        var all = screens.Aggregate(SKRectI.Union);
        if (place.Width <= all.Width && place.Height <= all.Height - titleBar && screens.Any(screen => IsInReach(place, screen, titleBar)))
            return place;
        var screen = screens.MinBy(screen => Math.Abs(screen.MidX - place.MidX) + Math.Abs(screen.MidY - place.MidY));
        var (width, height) = (Math.Min(place.Width, screen.Width), Math.Min(place.Height, screen.Height - titleBar));
        return SKRectI.Create(Math.Clamp(place.Left, screen.Left, screen.Right - width), Math.Clamp(place.Top, screen.Top + titleBar, screen.Bottom - height), width, height);
    }

    private static bool IsInReach(SKRectI place, SKRectI screen, int titleBar) =>
        place.Top >= screen.Top + titleBar && place.Top <= screen.Bottom - LeastSeen && Math.Min(place.Right, screen.Right) - Math.Max(place.Left, screen.Left) >= LeastSeen;

    private SKRectI? Current()
    {
        int x, y, width, height;
        return SDL_GetWindowPosition(window, &x, &y) && SDL_GetWindowSize(window, &width, &height) ? SKRectI.Create(x, y, width, height) : null;
    }

    private static (SKRectI Place, char Look)? Read(string? text)
    {
        var parts = text?.Split(' ') ?? [];
        var numbers = parts.Take(4).Select(static part => int.TryParse(part, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var number) ? number : 0).ToArray();
        return parts.Length == 5 && numbers[2] > 0 && numbers[3] > 0 ? (SKRectI.Create(numbers[0], numbers[1], numbers[2], numbers[3]), parts[4].FirstOrDefault()) : null;
    }

    private static List<SKRectI> Screens()
    {
        var screens = new List<SKRectI>();
        using var displays = SDL_GetDisplays();
        for (var i = 0; i < (displays?.Count ?? 0); i++)
        {
            SDL_Rect room;
            if (SDL_GetDisplayUsableBounds(displays![i], &room))
                screens.Add(SKRectI.Create(room.x, room.y, room.w, room.h));
        }

        return screens;
    }
}
