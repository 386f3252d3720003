namespace OrrisKit;

/// <summary>The one client for every call to the game's own server, so that all of them find it or none does.</summary>
public static class ServerHttp
{
    /// <summary>
    /// Goes past the system's proxy, which would look for a server of this very machine elsewhere. It follows no redirection: the
    /// calls carry what opens the player's account, and that is meant for this server only. Callers end their calls earlier.
    /// </summary>
    public static HttpClient Client { get; } = new(new SocketsHttpHandler
    {
        UseProxy = false,
        UseCookies = false,
        AllowAutoRedirect = false,
        ConnectTimeout = TimeSpan.FromSeconds(10),
        PooledConnectionLifetime = TimeSpan.FromMinutes(10),
    })
    {
        Timeout = TimeSpan.FromMinutes(1),
        MaxResponseContentBufferSize = 4 * 1024 * 1024,
    };
}
