using System.Collections.Concurrent;
using System.Globalization;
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

/// <summary>
/// A real HTTP server that notes every call and answers as the test wishes; by itself it lets everybody play. It speaks for itself, since
/// Windows lends its own server to administrators only, but for this machine's inner address.
/// </summary>
internal sealed class ListeningServer : IDisposable
{
    private TcpListener _listener = null!;

    /// <param name="at">None takes a free port of this machine.</param>
    public ListeningServer(Uri? at = null)
    {
        Address = at ?? new Uri("http://127.0.0.1:0/");
        Listen();
    }

    public Uri Address { get; private set; }

    public ConcurrentQueue<Arrived> Calls { get; } = [];

    /// <summary>Answers by route; none takes the usual answer, an empty text a connection that breaks.</summary>
    public Func<string, object?> Answer { get; set; } = static _ => null;

    /// <summary>The same for answers that depend on more than the route.</summary>
    public Func<Arrived, object?> AnswerCall { get; set; } = static _ => null;

    public void Listen()
    {
        var listener = _listener = new TcpListener(IPAddress.Parse(Address.Host), Address.Port);
        listener.Start();
        Address = new Uri($"http://{listener.LocalEndpoint}/");
        Task.Run(async () =>
        {
            try
            {
                while (true)
                    _ = Task.Run(Serve(await listener.AcceptTcpClientAsync()));
            }
            catch (Exception exception) when (exception is SocketException or ObjectDisposedException)
            {
                // It has vanished.
            }
        });
    }

    /// <summary>From now on nobody answers here.</summary>
    public void Vanish() => _listener.Dispose();

    public void Dispose() => Vanish();

    private Action Serve(TcpClient line) => () =>
    {
        using var stream = line.GetStream();
        using var reader = new StreamReader(stream);
        if (reader.ReadLine()?.Split(' ') is not [var method, var address, _])
            return;
        var headers = new WebHeaderCollection();
        while (reader.ReadLine() is { Length: > 0 } header)
            headers.Add(header);
        // Forms are sent in plain letters, one byte each.
        var form = new char[int.Parse(headers[HttpRequestHeader.ContentLength] ?? "0", CultureInfo.InvariantCulture)];
        reader.ReadBlock(form);
        var arrived = new Arrived(method, address, new string(form), headers);
        Calls.Enqueue(arrived);
        var route = address.Split('?')[0].Trim('/');
        var answer = AnswerCall(arrived) ?? Answer(route) ?? route switch
        {
            "api/connectDevice" => new { status = 200, data = "u1", serverTimestamp = 1800000000.0 },
            "api/users/login" => new { status = 200, data = "", serverTimestamp = 1800000000.0, user = new { UserId = "u1" } },
            _ => new { status = 200, data = "", serverTimestamp = 1800000000.0 },
        };
        if (answer is "")
            return;
        var bytes = Encoding.UTF8.GetBytes(answer as string ?? JsonConvert.SerializeObject(answer));
        stream.Write(Encoding.ASCII.GetBytes($"HTTP/1.1 200 OK\r\nContent-Length: {bytes.Length}\r\nConnection: close\r\n\r\n"));
        stream.Write(bytes);
    };
}
