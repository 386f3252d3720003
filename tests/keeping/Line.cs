using System.Net;
using System.Net.Sockets;
using System.Security.Cryptography;
using System.Text;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Tarvello.Server;

namespace Tarvello.Keeping;

/// <summary>
/// The line between the games and their server. It can be cut, or swallow answers only: then the server acts, and nobody hears of it.
/// </summary>
internal sealed class Line : IDisposable
{
    private const string WhoIsThere = "GET /api/server";

    private readonly IPAddress _at;
    private TcpListener _listener = null!;

    /// <param name="isSeen">Games take it for a server elsewhere, and not for the player's own.</param>
    public Line(GameServer server, bool isSeen = false)
    {
        (Server, _at) = (server, isSeen ? OwnAddress.InNetwork : IPAddress.Loopback);
        Open();
    }

    public GameServer Server { get; }

    public Uri Address { get; private set; } = null!;

    public volatile bool IsCut;

    public volatile bool SwallowsAnswers;

    /// <summary>From this call on it swallows them.</summary>
    public volatile string? LosesAnswerTo;

    public bool IsWhole => !IsCut && !SwallowsAnswers;

    public void Mend() => IsCut = SwallowsAnswers = false;

    /// <summary>From now on the server answers at another address only.</summary>
    public void Move()
    {
        var before = _listener;
        Open();
        before.Dispose();
    }

    public void Dispose() => _listener.Dispose();

    private void Open()
    {
        _listener = new TcpListener(_at, 0);
        _listener.Start();
        Address = new Uri($"http://{_listener.LocalEndpoint}/");
        var listener = _listener;
        Task.Run(() => AcceptAsync(listener));
    }

    private async Task AcceptAsync(TcpListener listener)
    {
        try
        {
            while (true)
                _ = CarryAsync(await listener.AcceptTcpClientAsync());
        }
        catch (Exception end) when (end is SocketException or ObjectDisposedException)
        {
            // Nobody plays any more.
        }
    }

    private async Task CarryAsync(TcpClient game)
    {
        using (game)
        using (var server = new TcpClient { NoDelay = true })
        {
            try
            {
                game.NoDelay = true;
                await server.ConnectAsync(Server.Address.Host, Server.Address.Port);
                await Task.WhenAny(PassAsync(game, server, isAnswer: false), PassAsync(server, game, isAnswer: true));
            }
            catch (SocketException)
            {
                // The server has ended, and so does the line.
            }
        }
    }

    private async Task PassAsync(TcpClient from, TcpClient to, bool isAnswer)
    {
        try
        {
            var bytes = new byte[16384];
            while (await from.GetStream().ReadAsync(bytes) is > 0 and var count && !IsCut && !(isAnswer && SwallowsAnswers))
            {
                var text = isAnswer ? "" : Encoding.ASCII.GetString(bytes, 0, count);
                if (LosesAnswerTo is { } call && text.Contains(call, StringComparison.Ordinal))
                    SwallowsAnswers = true;
                var isAsked = text.StartsWith(WhoIsThere, StringComparison.Ordinal);
                // The server itself would name its own address. If the line were whole again by then, the game would hear that, and take it
                // for a stranger.
                if (isAsked && SwallowsAnswers)
                    return;
                if (isAsked)
                    await from.GetStream().WriteAsync(await ShowServerAsync(text.Split(' ')[1], (IPEndPoint)from.Client.LocalEndPoint!, ((IPEndPoint)from.Client.RemoteEndPoint!).Address));
                else
                    await to.GetStream().WriteAsync(bytes.AsMemory(0, count));
            }
        }
        catch (Exception end) when (end is IOException or ObjectDisposedException or InvalidOperationException)
        {
            // One side has gone.
        }
    }

    /// <summary>What the server would answer if it stood where the line begins.</summary>
    private async Task<byte[]> ShowServerAsync(string question, IPEndPoint here, IPAddress asker)
    {
        using var http = new HttpClient { BaseAddress = Server.Address };
        var answer = JObject.Parse(await http.GetStringAsync(question));
        var proof = JsonConvert.DeserializeObject<ServerProofModel>((string)answer["data"]!)!;
        using var key = ECDsa.Create();
        key.ImportPkcs8PrivateKey(Server.Database.Read(static store => store.Value<byte[]>("select key from server_key")), out _);
        (proof.Address, proof.Asker) = (here.ToString(), asker.ToString());
        proof.Signature = key.SignData(proof.Signed(question.Split('=')[1]), HashAlgorithmName.SHA256);
        answer["data"] = JsonConvert.SerializeObject(proof);
        var text = answer.ToString(Formatting.None);
        return Encoding.UTF8.GetBytes($"HTTP/1.1 200 OK\r\nContent-Type: application/json\r\nContent-Length: {Encoding.UTF8.GetByteCount(text)}\r\n\r\n{text}");
    }
}
