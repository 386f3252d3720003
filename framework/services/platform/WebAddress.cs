using System.Text;

namespace OrrisKit;

/// <summary>Addresses of web pages that learn something from the game.</summary>
internal static class WebAddress
{
    /// <summary>Adds the parameters to the query that the address has, or begins one.</summary>
    public static string WithQuery(string address, IEnumerable<KeyValuePair<string, string>>? parameters)
    {
        var query = new StringBuilder();
        foreach (var (name, value) in parameters ?? [])
            query.Append(Uri.EscapeDataString(name)).Append('=').Append(Uri.EscapeDataString(value)).Append('&');
        return query.Length == 0 ? address : address + (address.Contains('?') ? '&' : '?') + query;
    }

    /// <summary>One of the game's own pages, on a way that nobody reads along.</summary>
    public static bool IsOwn(string address) =>
        Uri.TryCreate(address, UriKind.Absolute, out var page) && (page.Scheme == Uri.UriSchemeHttps || (page.Scheme == Uri.UriSchemeHttp && page.IsLoopback))
        && GameMaster.OrriskitConfig?.OwnWebHosts.Contains(page.Host, StringComparer.OrdinalIgnoreCase) == true;
}
