namespace OrrisKit;

/// <summary>Shows web pages outside the game.</summary>
public interface IWebBrowser
{
    void Open(Uri page);
}

internal static class WebBrowserExtensions
{
    /// <summary>
    /// Opens an address that came from a configuration. The system would start programs and open files just as well, so
    /// anything but a web page is refused. One that begins with "pages/" lies on the game's own server.
    /// </summary>
    public static async void OpenPage(this IWebBrowser browser, string? address)
    {
        if (address?.StartsWith(WebAddress.OwnPages, StringComparison.Ordinal) == true)
            address = await FindOwn(address);
        if (Uri.TryCreate(address, UriKind.Absolute, out var page) && (page.Scheme == Uri.UriSchemeHttp || page.Scheme == Uri.UriSchemeHttps))
            browser.Open(page);
        else
            Log.Warning("Only web pages can be opened, this address is none: " + address);
    }

    /// <summary>The server may still be starting when the player asks.</summary>
    private static async Task<string?> FindOwn(string page)
    {
        try
        {
            return await PlatformServices.Current.Server.GetAddressAsync().Within(Patience.Seconds, "The game's server") is { } server ? new Uri(server, page).AbsoluteUri : null;
        }
        catch (Exception exception)
        {
            Log.Warning(exception.Message);
            return null;
        }
    }
}
