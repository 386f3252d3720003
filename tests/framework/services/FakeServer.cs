/*
 * Answers real HTTP requests on a local port, so that the code under test uses its own network
 * path. Listen takes requests in a loop, and Answer handles each on its own: Find picks the reply,
 * and its Trouble says how the sending goes wrong. Routes set with On come first and are recorded
 * in Asked; the others go to Calls and get the built-in replies. Requests arrive on other threads
 * than the test's, so routes and records are locked when they are used here. DeadServer and
 * LateServer replace only the address, for a server that is down or not yet known.
 */
using System.Collections.Specialized;
using System.Net;
using System.Text;
using System.Web;
using Newtonsoft.Json;

namespace OrrisKit.Tests;

/// <summary>How a server can fail whoever asks it.</summary>
public enum Trouble
{
    None,

    /// <summary>It takes the call and never answers.</summary>
    Silent,

    /// <summary>The connection breaks in the middle of the answer.</summary>
    CutOff,

    /// <summary>A gigabyte, or what seems like it.</summary>
    Endless,
}

/// <summary>
/// Api sends its data as a text of JSON inside the JSON envelope: new { Exist = true } travels as
/// the text {"Exist":true}. Data that is a string already is taken as finished text and not
/// serialized again.
/// </summary>
internal sealed record FakeAnswer(byte[] Body, int Code = 200, Trouble Trouble = Trouble.None)
{
    public FakeAnswer(string body, int code = 200, Trouble trouble = Trouble.None)
        : this(Encoding.UTF8.GetBytes(body), code, trouble)
    {
    }

    /// <summary>The envelope of the framework's own API.</summary>
    public static FakeAnswer Api(object? data, double ts = 1000, bool refreshToken = false) =>
        new(JsonConvert.SerializeObject(new { Ts = ts, Data = data as string ?? JsonConvert.SerializeObject(data), RefreshToken = refreshToken }));
}

internal sealed record FakeCall(string Route, NameValueCollection Values, NameValueCollection Headers);

/// <summary>Answers over real HTTP in the envelope of the game's server, and to other routes as the test says.</summary>
internal sealed class FakeServer : ICloudServer, IDisposable
{
    private readonly HttpListener _listener = new();
    private readonly Dictionary<string, Func<FakeCall, FakeAnswer>> _routes = [];

    public FakeServer()
    {
        // Port 0 lets the system choose a free port. The probe is closed at the end of the block,
        // because the listener below cannot take the port before that.
        using (var free = new System.Net.Sockets.TcpListener(IPAddress.Loopback, 0))
        {
            free.Start();
            Address = new Uri($"http://127.0.0.1:{((IPEndPoint)free.LocalEndpoint).Port}/");
        }

        // HttpListener demands a prefix that ends in a slash, as this address does.
        _listener.Prefixes.Add(Address.AbsoluteUri);
        _listener.Start();
        _ = Listen();
    }

    public Uri Address { get; }

    /// <summary>What the server sends as remote configuration.</summary>
    public string RemoteConfig { get; set; } = "{}";

    /// <summary>
    /// Read at each sign-in, so a test can change the user between two calls.
    /// </summary>
    public string UserId { get; set; } = "user-1";

    public List<string> Calls { get; } = [];

    /// <summary>Calls of the routes that the test answers.</summary>
    public List<FakeCall> Asked { get; } = [];

    /// <param name="route">For example "GET /news".</param>
    public FakeServer On(string route, Func<FakeCall, FakeAnswer> answer)
    {
        // A route set again replaces the earlier answer, also while the server is running.
        lock (_routes)
            _routes[route] = answer;
        return this;
    }

    public FakeServer On(string route, params FakeAnswer[] answers)
    {
        // Counts the calls of this route: with answers A and B, the calls get A, B, B and so on.
        // At least one answer must be given.
        var count = 0;
        return On(route, _ => answers[Math.Min(count++, answers.Length - 1)]);
    }

    public Task<Uri?> GetAddressAsync() => Task.FromResult<Uri?>(Address);

    /// <summary>
    /// Closing makes the waiting GetContextAsync throw, which ends the loop in Listen.
    /// </summary>
    public void Dispose() => _listener.Close();

    private async Task Listen()
    {
        try
        {
            // The answer is not awaited, so a silent or endless one does not hold up the requests
            // after it.
            while (true)
                _ = Answer(await _listener.GetContextAsync().ConfigureAwait(false));
        }
        catch (Exception exception) when (exception is HttpListenerException or ObjectDisposedException)
        {
            // The test is over.
        }
    }

    private async Task Answer(HttpListenerContext call)
    {
        var answer = Find(call.Request);
        try
        {
            call.Response.StatusCode = answer.Code;
            switch (answer.Trouble)
            {
                case Trouble.Silent:
                    // Leaves without closing the response, so the caller keeps waiting on an open
                    // connection.
                    return;
                case Trouble.CutOff:
                    // Promises 100 bytes more than follow, so the caller can tell that the answer
                    // is incomplete. The flush sends the part before Abort breaks the connection.
                    call.Response.ContentLength64 = answer.Body.Length + 100;
                    await call.Response.OutputStream.WriteAsync(answer.Body).ConfigureAwait(false);
                    await call.Response.OutputStream.FlushAsync().ConfigureAwait(false);
                    call.Response.Abort();
                    return;
                case Trouble.Endless:
                    var part = new byte[1024 * 1024];
                    // 1024 parts of 1 MiB make 1 GiB, sent from one buffer so that the server
                    // itself needs little memory. A caller who hangs up ends the loop by an
                    // exception.
                    for (var i = 0; i < 1024; i++)
                        await call.Response.OutputStream.WriteAsync(part).ConfigureAwait(false);
                    break;
                default:
                    await call.Response.OutputStream.WriteAsync(answer.Body).ConfigureAwait(false);
                    break;
            }

            call.Response.Close();
        }
        catch (Exception exception) when (exception is HttpListenerException or ObjectDisposedException or InvalidOperationException)
        {
            // Whoever asked has hung up.
        }
    }

    private FakeAnswer Find(HttpListenerRequest request)
    {
        // The query is not part of the route, and a slash at the end makes no difference: GET
        // /news/?a=1 becomes GET /news.
        var route = request.HttpMethod + " " + request.Url!.AbsolutePath.TrimEnd('/');
        Func<FakeCall, FakeAnswer>? answer;
        lock (_routes)
            _routes.TryGetValue(route, out answer);
        if (answer != null)
        {
            using var reader = new StreamReader(request.InputStream);
            // A GET carries its values in the query, other methods in the body as a form.
            var call = new FakeCall(route, HttpUtility.ParseQueryString(request.HttpMethod == "GET" ? request.Url.Query : reader.ReadToEnd()), request.Headers);
            lock (Asked)
                Asked.Add(call);
            // Runs outside the locks, so the test's function may call On or take its time without
            // blocking other requests.
            return answer(call);
        }

        // The note marks requests whose deviceId header is missing or empty, so tests can find
        // them in the list.
        lock (Calls)
            Calls.Add(route + (request.Headers["deviceId"] is { Length: > 0 } ? "" : " without a device"));
        // The token's ValidUntil lies 3600 above the serverTimestamp of 1000. An unknown route
        // gives null, which becomes status 404 inside the envelope while the HTTP code stays 200.
        var data = route switch
        {
            "GET /api/remoteConfig" => RemoteConfig,
            "POST /api/signIn" => JsonConvert.SerializeObject(new { Id = UserId, Token = "token of " + UserId, ValidUntil = 4600.0 }),
            _ => null,
        };
        return new FakeAnswer(JsonConvert.SerializeObject(new { status = data == null ? 404 : 200, data, serverTimestamp = 1000.0 }));
    }
}

/// <summary>A server that is configured but does not answer: nothing listens there.</summary>
internal sealed class DeadServer : ICloudServer
{
    public Task<Uri?> GetAddressAsync() => Task.FromResult<Uri?>(new Uri("http://127.0.0.1:1/"));
}

/// <summary>
/// Holds back its address until Come is called, so that requests can be made before the server is
/// known. A second call of Come changes nothing.
/// </summary>
internal sealed class LateServer : ICloudServer
{
    private readonly TaskCompletionSource<Uri?> _address = new();

    public void Come(Uri address) => _address.TrySetResult(address);

    public Task<Uri?> GetAddressAsync() => _address.Task;
}
