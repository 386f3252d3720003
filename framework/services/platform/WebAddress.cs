using System.Text;

namespace OrrisKit;

/// <summary>Addresses of web pages that learn something from the game.</summary>
internal static class WebAddress
{
    /// <summary>So begin the addresses of pages that the game's own server brings.</summary>
    public const string OwnPages = "pages/";

    /// <summary>Adds the parameters to the query that the address has, or begins one. What follows a "#" stays behind them: no server reads it.</summary>
    public static string WithQuery(string address, IEnumerable<KeyValuePair<string, string>>? parameters)
    {
        var query = new StringBuilder();
        foreach (var (name, value) in parameters ?? [])
            query.Append(Uri.EscapeDataString(name)).Append('=').Append(Uri.EscapeDataString(value)).Append('&');
        if (query.Length == 0)
            return address;
        var end = address.IndexOf('#', StringComparison.Ordinal) is >= 0 and var mark ? mark : address.Length;
        return address[..end] + (address.AsSpan(0, end).Contains('?') ? '&' : '?') + query + address[end..];
    }

    /// <summary>One of the game's own pages, on a way that nobody reads along.</summary>
    public static bool IsOwn(string address) =>
        address.StartsWith(OwnPages, StringComparison.Ordinal)
        || (Uri.TryCreate(address, UriKind.Absolute, out var page) && (page.Scheme == Uri.UriSchemeHttps || (page.Scheme == Uri.UriSchemeHttp && page.IsLoopback))
        && GameMaster.OrriskitConfig?.OwnWebHosts.Contains(page.Host, StringComparer.OrdinalIgnoreCase) == true);
}
