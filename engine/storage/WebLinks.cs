using SDL;

namespace Engine;

/// <summary>Hands web and mail addresses to the program that the player uses for them.</summary>
public static class WebLinks
{
    /// <summary>Opens a checked address. Games without a window, and tests, only take note of it.</summary>
    public static Func<string, bool> Opener { get; set; } = address => SDL3.SDL_OpenURL(address);

    /// <summary>An address for which this machine has no program.</summary>
    public static Notice<string> NotOpened { get; } = new();

    /// <summary>False when nothing was opened. Other kinds of address could start programs or show files, so they are refused.</summary>
    public static bool Open(string? address)
    {
        if (!Uri.TryCreate(address, UriKind.Absolute, out var uri)
            || !(uri.Scheme == Uri.UriSchemeMailto || (uri.Scheme == Uri.UriSchemeHttp || uri.Scheme == Uri.UriSchemeHttps) && uri.Host.Length > 0))
        {
            EngineLog.Warning($"\"{address}\" was not opened: only http, https and mailto addresses are");
            return false;
        }
        if (Opener(uri.AbsoluteUri))
            return true;
        // The query may say who the player is.
        EngineLog.Warning($"This machine has no program for {uri.GetLeftPart(UriPartial.Path)}");
        NotOpened.Invoke(uri.AbsoluteUri);
        return false;
    }
}
