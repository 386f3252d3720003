namespace Tarvello;

internal static class WebPages
{
    /// <summary>A page that the publisher named, else the one that the game's own server shows; empty while no server is known.</summary>
    public static string AddressOf(string configured, string page)
    {
        if (configured.Length > 0)
            return configured;
        var server = PlatformServices.Current.Server.GetAddressAsync();
        return server is { IsCompletedSuccessfully: true, Result: { } address } ? new Uri(address, "pages/" + page).AbsoluteUri : "";
    }
}
