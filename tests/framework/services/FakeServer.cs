using System.Net;
using System.Text;
using Newtonsoft.Json;

namespace OrrisKit.Tests;

/// <summary>Answers over real HTTP in the envelope of the game's server.</summary>
internal sealed class FakeServer : ICloudServer, IDisposable
{
    private readonly HttpListener _listener = new();
    private readonly Uri _address;

    public FakeServer()
    {
        using (var free = new System.Net.Sockets.TcpListener(IPAddress.Loopback, 0))
        {
            free.Start();
            _address = new Uri($"http://127.0.0.1:{((IPEndPoint)free.LocalEndpoint).Port}/");
        }

        _listener.Prefixes.Add(_address.AbsoluteUri);
        _listener.Start();
        _ = Listen();
    }

    /// <summary>What the server sends as remote configuration.</summary>
    public string RemoteConfig { get; set; } = "{}";

    public string UserId { get; set; } = "user-1";

    public List<string> Calls { get; } = [];

    public Task<Uri?> GetAddressAsync() => Task.FromResult<Uri?>(_address);

    public void Dispose() => _listener.Close();

    private async Task Listen()
    {
        try
        {
            while (true)
            {
                var call = await _listener.GetContextAsync().ConfigureAwait(false);
                var route = call.Request.HttpMethod + " " + call.Request.Url!.AbsolutePath;
                lock (Calls)
                    Calls.Add(route + (call.Request.Headers["deviceId"] is { Length: > 0 } ? "" : " without a device"));
                var data = route switch
                {
                    "GET /api/remoteConfig" => RemoteConfig,
                    "POST /api/signIn" => JsonConvert.SerializeObject(new { Id = UserId, Token = "token of " + UserId, ValidUntil = 4600.0 }),
                    _ => null,
                };
                var body = Encoding.UTF8.GetBytes(JsonConvert.SerializeObject(new { status = data == null ? 404 : 200, data, serverTimestamp = 1000.0 }));
                await call.Response.OutputStream.WriteAsync(body).ConfigureAwait(false);
                call.Response.Close();
            }
        }
        catch (Exception exception) when (exception is HttpListenerException or ObjectDisposedException)
        {
            // The test is over.
        }
    }
}

/// <summary>A server that is configured but does not answer: nothing listens there.</summary>
internal sealed class DeadServer : ICloudServer
{
    public Task<Uri?> GetAddressAsync() => Task.FromResult<Uri?>(new Uri("http://127.0.0.1:1/"));
}

internal sealed class LateServer : ICloudServer
{
    private readonly TaskCompletionSource<Uri?> _address = new();

    public void Come(Uri address) => _address.TrySetResult(address);

    public Task<Uri?> GetAddressAsync() => _address.Task;
}
