/*
 * Relays TCP connections on the loopback address, so that a test can break or stall the way
 * between game and server. The constructor opens a free port and starts AcceptAsync, which hands
 * each connection to ServeAsync or, while Hangs is set, just keeps it open. Both note their
 * sockets in _open, which Cut closes and empties under the same lock.
 */
using System.Net;
using System.Net.Sockets;

namespace Tarvello.Server.Tests.Live;

/// <summary>Passes connections on to the server, and cuts them like a lost network does.</summary>
internal sealed class BreakableLine : IDisposable
{
    private readonly TcpListener _entrance = new(IPAddress.Loopback, 0);
    private readonly List<TcpClient> _open = [];
    /// <summary>
    /// Asked anew for each connection, so a server that comes back on another port is found.
    /// </summary>
    private readonly Func<Uri> _server;

    public BreakableLine(Func<Uri> server)
    {
        _server = server;
        _entrance.Start();
        Address = new Uri($"http://127.0.0.1:{((IPEndPoint)_entrance.LocalEndpoint).Port}/");
        _ = AcceptAsync();
    }

    public Uri Address { get; }

    /// <summary>New connections are taken and never answered.</summary>
    public bool Hangs { get; set; }

    public bool HasHung { get; private set; }

    public void Cut()
    {
        lock (_open)
        {
            foreach (var end in _open)
                end.Dispose();
            _open.Clear();
        }
    }

    public void Dispose()
    {
        // Closing the entrance first ends the accept loop with an exception it expects.
        _entrance.Dispose();
        Cut();
    }

    private async Task AcceptAsync()
    {
        while (true)
        {
            TcpClient game;
            try
            {
                game = await _entrance.AcceptTcpClientAsync();
            }
            catch (Exception error) when (error is SocketException or ObjectDisposedException)
            {
                return;
            }
            // Stays true once a connection has hung, even after Hangs is cleared.
            HasHung |= Hangs;
            if (Hangs)
                lock (_open) _open.Add(game);
            else
                _ = ServeAsync(game);
        }
    }

    private async Task ServeAsync(TcpClient game)
    {
        using var server = new TcpClient();
        using (game)
        {
            try
            {
                await server.ConnectAsync(IPAddress.Loopback, _server().Port);
                lock (_open) _open.AddRange([game, server]);
                // When either direction ends, the using statements close both sockets, and so the
                // other one too.
                await Task.WhenAny(game.GetStream().CopyToAsync(server.GetStream()), server.GetStream().CopyToAsync(game.GetStream()));
            }
            catch (Exception error) when (error is IOException or SocketException or ObjectDisposedException or InvalidOperationException)
            {
                // A cut line.
            }
        }
    }
}
