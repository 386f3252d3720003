using System.Diagnostics;
using System.Net;
using System.Net.Sockets;
using System.Text;
using TarvelLogic;
using Tarvello.Live;
using Tarvello.Server.Tests;

namespace Tarvello.Benchmarks;

/// <summary>
/// An open server holds out: some people do all at once what costs it most, and another player notices nothing. 400 connections
/// fall silent in the middle of a save, 20 calls at a time ask for the largest answer, and one player has 2,000 listeners in a busy chat.
/// </summary>
internal static class ServerStrangers
{
    private const int Silent = 400;
    private const int Costly = 20;
    private const int Listeners = 2000;
    private const double LongestLogIn = 20;
    private const double MostMemory = 500;
    private static readonly TimeSpan Duration = TimeSpan.FromSeconds(15);

    private static readonly byte[] Content = new byte[3_000_000];

    public static async Task RunAsync()
    {
        using var server = await ServerProcess.StartAsync(prepare: StoredPlayers.FillAsync);
        // What this machine makes everybody wait is not the server's fault.
        using var empty = await EmptyEndpoint.StartAsync();
        using var http = new HttpClient { BaseAddress = empty.Address };
        using var end = new CancellationTokenSource();
        var others = 1_000;
        Console.WriteLine($"before: log-in {Median(await TimesAsync(20)):0.0} ms, {server.Memory:0} MB");

        // Half of them by one player, the others by people whom the server doesn't know.
        var silent = Enumerable.Range(0, Silent).Select(i => StoredPlayers.Player(server, i % 2 == 0 ? 200 : StoredPlayers.Count + i));
        var lines = await Task.WhenAll(silent.Select(who => FallSilentAsync(server, who)));
        var clients = Enumerable.Range(0, 4).Select(_ => Listen(server, StoredPlayers.Player(server, 300), Listeners / 4)).ToArray();
        var work = Enumerable.Range(0, Costly).Select(i => AskAsync(server, i, end.Token)).Append(TalkAsync(server, end.Token)).ToArray();

        var memory = 0.0;
        var times = new List<double>();
        for (var start = Stopwatch.GetTimestamp(); Stopwatch.GetElapsedTime(start) < Duration;)
        {
            times.AddRange(await TimesAsync(1));
            memory = Math.Max(memory, server.Memory);
            await Task.Delay(100);
        }
        await end.CancelAsync();
        await Task.WhenAll(work);
        await Task.WhenAll(clients.Select(client => client.StopAsync()));
        foreach (var line in lines) line.Dispose();

        var median = Median(times);
        var holds = median <= LongestLogIn && memory <= MostMemory;
        if (!holds) Environment.ExitCode = 1;
        Console.WriteLine($"meanwhile: log-in {median:0.0} ms (bound {LongestLogIn:0}, longest {times.Max():0})");
        Console.WriteLine($"at most {memory:0} MB (bound {MostMemory:0}){(holds ? "" : "\nTOO MUCH")}");

        async Task<List<double>> TimesAsync(int count)
        {
            var found = new List<double>();
            for (var i = 0; i < count; i++)
            {
                var begin = Stopwatch.GetTimestamp();
                await http.GetAsync("x");
                var middle = Stopwatch.GetTimestamp();
                await StoredPlayers.Player(server, others++).TextAsync(new HttpRequestMessage(HttpMethod.Get, "users/login"));
                found.Add((Stopwatch.GetElapsedTime(middle) - Stopwatch.GetElapsedTime(begin, middle)).TotalMilliseconds);
            }
            return found;
        }

        static double Median(List<double> times) => times.Order().ElementAt(times.Count / 2);
    }

    /// <summary>All of a large save but its last bytes.</summary>
    private static async Task<TcpClient> FallSilentAsync(ServerProcess server, GameClient who)
    {
        var line = new TcpClient();
        await line.ConnectAsync(IPAddress.Loopback, server.Address.Port);
        var head = $"""
            POST /api/users/saveUser HTTP/1.1
            Host: x
            deviceId: {who.DeviceId}
            userId: {who.UserId}
            Content-Type: application/x-www-form-urlencoded
            Content-Length: {Content.Length}


            """.ReplaceLineEndings("\r\n");
        try
        {
            await line.GetStream().WriteAsync(Encoding.ASCII.GetBytes(head));
            await line.GetStream().WriteAsync(Content.AsMemory(0, Content.Length - 6)).AsTask().WaitAsync(TimeSpan.FromSeconds(10));
        }
        catch (Exception error) when (error is IOException or TimeoutException)
        {
            // The server has had enough.
        }
        return line;
    }

    private static async Task AskAsync(ServerProcess server, int number, CancellationToken end)
    {
        var names = string.Join('&', Enumerable.Range(0, StoredPlayers.Boasters).Select(i => "usersToGet[]=" + StoredPlayers.UserOf(i)));
        var player = StoredPlayers.Player(server, 400 + number);
        while (!end.IsCancellationRequested)
        {
            var reply = await player.SendAsync(new HttpRequestMessage(HttpMethod.Get, "users/getSafeUsers/?" + names));
            // Refused for this minute.
            if (reply.Status != ResponseStatus.Ok) await Task.Delay(1000, CancellationToken.None);
        }
    }

    private static async Task TalkAsync(ServerProcess server, CancellationToken end)
    {
        for (var speaker = 0; !end.IsCancellationRequested; speaker++)
        {
            await using var line = StoredPlayers.Player(server, 50_000 + speaker).Listen(server);
            await line.GetReference(Visitor.Chat).Push().WriteAsync(new { Msg = new string('"', 500) });
        }
    }

    private static LiveClient Listen(ServerProcess server, GameClient who, int count)
    {
        var line = who.Listen(server);
        for (var i = 0; i < count; i++) line.GetReference(Visitor.Chat).LimitToLast(50 - i % 5).ValueChanged += static (_, _) => { };
        return line;
    }
}
