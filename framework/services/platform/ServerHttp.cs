using System.Net.Security;
using System.Net.Sockets;
using System.Security.Cryptography;

namespace OrrisKit;

/// <summary>The one client for every call to the game's own server, so that all of them find it or none does.</summary>
public static class ServerHttp
{
    /// <summary>
    /// Goes past the system's proxy, which would look for a server of this very machine elsewhere. It follows no redirection: the
    /// calls carry what opens the player's account, and that is meant for this server only. Callers end their calls earlier.
    /// </summary>
    public static HttpClient Client { get; } = CreateClient(CreateLine(ConnectAsync));

    /// <summary>Asks on a line of its own, and tells the fingerprint of the certificate at its other end; none where nothing is encrypted.</summary>
    public static async Task<(string Answer, string? Certificate)> AskAloneAsync(Uri address, CancellationToken end)
    {
        string? certificate = null;
        var line = CreateLine();
        line.SslOptions.RemoteCertificateValidationCallback = (_, shown, _, faults) =>
        {
            certificate = shown?.GetCertHashString(HashAlgorithmName.SHA256);
            return faults == SslPolicyErrors.None;
        };
        using var client = CreateClient(line);
        using var response = await client.GetAsync(address, end).ConfigureAwait(false);
        return (await response.Content.ReadAsStringAsync(end).ConfigureAwait(false), certificate);
    }

    private static async ValueTask<Stream> ConnectAsync(SocketsHttpConnectionContext connection, CancellationToken end)
    {
        if (!await PlatformServices.Current.Server.IsStillThereAsync().WaitAsync(end).ConfigureAwait(false))
            throw new HttpRequestException("The server does not answer there any more.");
        var socket = new Socket(SocketType.Stream, ProtocolType.Tcp) { NoDelay = true };
        try
        {
            await socket.ConnectAsync(connection.DnsEndPoint, end).ConfigureAwait(false);
            return new NetworkStream(socket, ownsSocket: true);
        }
        catch
        {
            socket.Dispose();
            throw;
        }
    }

    private static SocketsHttpHandler CreateLine(Func<SocketsHttpConnectionContext, CancellationToken, ValueTask<Stream>>? connect = null) => new()
    {
        ConnectCallback = connect,
        UseProxy = false,
        UseCookies = false,
        AllowAutoRedirect = false,
        ConnectTimeout = TimeSpan.FromSeconds(10),
        PooledConnectionLifetime = TimeSpan.FromMinutes(10),
    };

    private static HttpClient CreateClient(SocketsHttpHandler line) => new(line) { Timeout = TimeSpan.FromMinutes(1), MaxResponseContentBufferSize = 4 * 1024 * 1024 };
}
