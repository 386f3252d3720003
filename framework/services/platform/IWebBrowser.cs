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
    /// anything but a web page is refused.
    /// </summary>
    public static void OpenPage(this IWebBrowser browser, string? address)
    {
        if (Uri.TryCreate(address, UriKind.Absolute, out var page) && (page.Scheme == Uri.UriSchemeHttp || page.Scheme == Uri.UriSchemeHttps))
            browser.Open(page);
        else
            Log.Warning("Only web pages can be opened, this address is none: " + address);
    }
}
