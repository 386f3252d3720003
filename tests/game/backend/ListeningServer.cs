using System.Collections.Concurrent;
using System.Net;
using System.Net.Sockets;
using System.Text;
using Newtonsoft.Json;

namespace Tarvello.Tests;

/// <summary>What reached the server: method, address as it was sent, form, and headers.</summary>
internal sealed record Arrived(string Method, string Address, string Form, WebHeaderCollection Headers)
{
    public override string ToString() => $"{Method} {Address} {Form}".TrimEnd();
}

/// <summary>A real HTTP server that notes every call and answers as the test wishes; by itself it lets everybody play.</summary>
internal sealed class ListeningServer : IDisposable
{
    private HttpListener _listener = new();

    /// <param name="at">None takes a free port of this machine.</param>
    public ListeningServer(Uri? at = null)
    {
        using (var free = new TcpListener(IPAddress.Loopback, 0))
        {
            free.Start();
            Address = at ?? new Uri($"http://127.0.0.1:{((IPEndPoint)free.LocalEndpoint).Port}/");
        }

        Listen();
    }

    public Uri Address { get; }

    public ConcurrentQueue<Arrived> Calls { get; } = [];

    /// <summary>Answers by route; none takes the usual answer, an empty text a connection that breaks.</summary>
    public Func<string, object?> Answer { get; set; } = static _ => null;

    /// <summary>The same for answers that depend on more than the route.</summary>
    public Func<Arrived, object?> AnswerCall { get; set; } = static _ => null;

    public void Listen()
    {
        _listener = new HttpListener();
        _listener.Prefixes.Add(Address.AbsoluteUri);
        _listener.Start();
        var listener = _listener;
        Task.Run(async () =>
        {
            while (listener.IsListening)
            {
                try
                {
                    _ = Task.Run(Serve(await listener.GetContextAsync()));
                }
                catch (Exception exception) when (exception is HttpListenerException or ObjectDisposedException)
                {
                    return;
                }
            }
        });
    }

    /// <summary>From now on nobody answers here.</summary>
    public void Vanish() => _listener.Close();

    public void Dispose() => Vanish();

    private Action Serve(HttpListenerContext call) => () =>
    {
        var request = call.Request;
        using var reader = new StreamReader(request.InputStream);
        var arrived = new Arrived(request.HttpMethod, request.RawUrl!, reader.ReadToEnd(), (WebHeaderCollection)request.Headers);
        Calls.Enqueue(arrived);
        var route = request.Url!.AbsolutePath.Trim('/');
        var answer = AnswerCall(arrived) ?? Answer(route) ?? route switch
        {
            "api/connectDevice" => new { status = 200, data = "u1", serverTimestamp = 1800000000.0 },
            "api/users/login" => new { status = 200, data = "", serverTimestamp = 1800000000.0, user = new { UserId = "u1" } },
            _ => new { status = 200, data = "", serverTimestamp = 1800000000.0 },
        };
        var bytes = Encoding.UTF8.GetBytes(answer as string ?? JsonConvert.SerializeObject(answer));
        call.Response.OutputStream.Write(bytes);
        call.Response.Close();
    };
}
