namespace Tarvello;

internal static class WebPages
{
    /// <summary>A page that the publisher named, else the one that the game's own server shows, wherever that may turn out to be.</summary>
    public static string AddressOf(string configured, string page) => configured.Length > 0 ? configured : "pages/" + page;
}
