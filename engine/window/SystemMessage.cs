using static SDL.SDL3;

namespace Engine;

/// <summary>A message in the system's own window, for when the game can't show one of its own.</summary>
public static class SystemMessage
{
    public static unsafe void Show(string title, string text)
    {
        Console.Error.WriteLine(text);
        // Without a screen the line above must do.
        SDL_ShowSimpleMessageBox(SDL.SDL_MessageBoxFlags.SDL_MESSAGEBOX_ERROR, title, text, null);
    }
}
