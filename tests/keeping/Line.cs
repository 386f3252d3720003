using System.Net;
using System.Net.Sockets;
using System.Text;
using Tarvello.Server;

namespace Tarvello.Keeping;

/// <summary>The line between the games and their server. It can swallow answers: the server acts, and nobody hears of it.</summary>
internal sealed class Line : IDisposable
{
    private readonly TcpListener _listener = new(IPAddress.Loopback, 0);

    public Line(GameServer server)
    {
        Server = server;
        _listener.Start();
        Address = new Uri($"http://127.0.0.1:{((IPEndPoint)_listener.LocalEndpoint).Port}/");
        Task.Run(AcceptAsync);
    }

    public GameServer Server { get; }

    public Uri Address { get; }

    public volatile bool SwallowsAnswers;

    /// <summary>From this call on it swallows them.</summary>
    public volatile string? LosesAnswerTo;

    public void Dispose() => _listener.Dispose();

    private async Task AcceptAsync()
    {
        try
        {
            while (true)
                _ = CarryAsync(await _listener.AcceptTcpClientAsync());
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
            while (await from.GetStream().ReadAsync(bytes) is > 0 and var count && !(isAnswer && SwallowsAnswers))
            {
                if (!isAnswer && LosesAnswerTo is { } call && Encoding.ASCII.GetString(bytes, 0, count).Contains(call, StringComparison.Ordinal))
                    SwallowsAnswers = true;
                await to.GetStream().WriteAsync(bytes.AsMemory(0, count));
            }
        }
        catch (Exception end) when (end is IOException or ObjectDisposedException or InvalidOperationException)
        {
            // One side has gone.
        }
    }
}
