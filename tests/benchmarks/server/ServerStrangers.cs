using System.Diagnostics;
using Newtonsoft.Json;
using TarvelLogic;
using Tarvello.Server.Tests;

namespace Tarvello.Benchmarks;

/// <summary>
/// An open server holds out: one computer without an account does what costs it most, one thing after another, and the other players
/// notice nothing. Each of them comes on a new connection. Of what all share he gets little.
/// </summary>
internal static class ServerStrangers
{
    private const double LongestLogIn = 50;
    private const double MostMemory = 500;

    /// <summary>In megabytes a day: whoever wants to fill a disk of 100 GB needs years.</summary>
    private const double MostStored = 100;

    private static readonly TimeSpan Duration = TimeSpan.FromSeconds(15);

    /// <param name="deeds">Only these of what he can do; otherwise all.</param>
    public static async Task RunAsync(string[] deeds)
    {
        using var server = await ServerProcess.StartAsync(prepare: StoredPlayers.FillAsync);
        // What this machine makes everybody wait is not the server's fault.
        using var empty = await EmptyEndpoint.StartAsync();
        using var http = new HttpClient { BaseAddress = server.Http.BaseAddress, DefaultRequestHeaders = { ConnectionClose = true } };
        using var nobody = new HttpClient { BaseAddress = empty.Address, DefaultRequestHeaders = { ConnectionClose = true } };
        var next = 1000;
        await WatchAsync("nobody else", null);

        var stored = server.Stored;
        await FillChatAsync(server);
        await Bully.ComeAsync(server.Address);
        foreach (var deed in Bully.Deeds.Keys.Where(deed => deeds.Length == 0 || deeds.Contains(deed)))
        {
            using var bully = Bully.Start(server.Address, deed);
            await WatchAsync(deed, bully);
            bully.Kill();
            await bully.WaitForExitAsync();
        }
        Bound.Check("all that he could store today", server.Stored - stored, MostStored, "MB");
        // What is thrown away as fast as it comes never takes more room than in these few seconds.
        Bound.Check("his open codes", server.Count("sign_in_codes"), 2 * Bully.Users.Count, "");
        Bound.Check("what is noted of his lines", server.Count("chat_lines"), 3 * Bully.Users.Count, "");
        await CountPlacesAsync(server);

        async Task WatchAsync(string what, Process? bully)
        {
            var (times, memory) = (new List<double>(), 0.0);
            for (var start = Stopwatch.GetTimestamp(); Stopwatch.GetElapsedTime(start) < Duration; await Task.Delay(100))
            {
                var begin = Stopwatch.GetTimestamp();
                await nobody.GetAsync("x");
                var middle = Stopwatch.GetTimestamp();
                var user = await new GameClient(() => http, StoredPlayers.Device(next)) { UserId = StoredPlayers.UserOf(next++) }.LogInAsync();
                if (user.Save == "")
                    throw new InvalidOperationException("The server did not answer with the save.");
                times.Add((Stopwatch.GetElapsedTime(middle) - Stopwatch.GetElapsedTime(begin, middle)).TotalMilliseconds);
                memory = Math.Max(memory, server.Memory);
            }
            if (bully is { HasExited: true })
                throw new InvalidOperationException("He went home too early.");
            Bound.Check($"{what}: log-in of others (longest {times.Max():0})", times.Order().ElementAt(times.Count / 2), LongestLogIn, "ms");
            Bound.Check($"{what}: memory", memory, MostMemory, "MB");
        }
    }

    /// <summary>As many lines as it holds, each by somebody else.</summary>
    private static async Task FillChatAsync(ServerProcess server)
    {
        for (var i = 0; i < 50; i++)
        {
            await using var line = StoredPlayers.Player(server, 500 + i).Listen(server);
            await line.GetReference(Visitor.Chat).Push().WriteAsync(new { Msg = "Hello." });
        }
    }

    private static async Task CountPlacesAsync(ServerProcess server)
    {
        var other = StoredPlayers.Player(server, 400);
        await using var line = other.Listen(server);
        var lines = (await line.GetReference(Visitor.Chat).ReadAsync()).Read<Dictionary<string, Line>>()!;
        Bound.Check($"his lines in the chat, of {lines.Count}", lines.Values.Count(static said => Bully.Users.Contains(said.UserId)), lines.Count / 5d, "");
        foreach (var type in new[] { "experience", "experience_weekly" })
        {
            var ranking = JsonConvert.DeserializeObject<LeaderboardModel>((await other.GetAsync("leaderboards/getLeaderboard", ("rankType", type))).RawData!)!.Ranking;
            Bound.Check($"his places in {type}, of {ranking.Count}", ranking.Count(static entry => Bully.Users.Contains(entry.UserId)), 3, "");
        }
        var guilds = JsonConvert.DeserializeObject<List<MiniGuildModel>>(
            (await other.GetAsync("users/guilds/getGuilds", ("withFull", "True"), ("mostExperiencedFirst", "False"))).RawData!)!;
        Bound.Check($"his places in the list of guilds, of {guilds.Count}", guilds.Count(static guild => Bully.Users.Contains(guild.Leader!.UserId)), 3, "");
    }

    private sealed record Line(string UserId);
}
