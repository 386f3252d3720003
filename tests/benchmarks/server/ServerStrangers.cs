using System.Diagnostics;
using Tarvello.Server.Tests;

namespace Tarvello.Benchmarks;

/// <summary>
/// An open server holds out: one computer without an account does what costs it most, one thing after another, and the other players
/// notice nothing. Each of them comes on a new connection.
/// </summary>
internal static class ServerStrangers
{
    private const double LongestLogIn = 50;
    private const double MostMemory = 500;

    /// <summary>In megabytes a day: whoever wants to fill a disk of 100 GB needs years.</summary>
    private const double MostStored = 100;

    private static readonly TimeSpan Duration = TimeSpan.FromSeconds(15);

    public static async Task RunAsync()
    {
        using var server = await ServerProcess.StartAsync(prepare: StoredPlayers.FillAsync);
        // What this machine makes everybody wait is not the server's fault.
        using var empty = await EmptyEndpoint.StartAsync();
        using var http = new HttpClient { BaseAddress = server.Http.BaseAddress, DefaultRequestHeaders = { ConnectionClose = true } };
        using var nobody = new HttpClient { BaseAddress = empty.Address, DefaultRequestHeaders = { ConnectionClose = true } };
        var next = 1000;
        await WatchAsync("nobody else", null);

        var stored = server.Stored;
        await Bully.ComeAsync(server.Address);
        foreach (var deed in Bully.Deeds.Keys)
        {
            using var bully = Bully.Start(server.Address, deed);
            await WatchAsync(deed, bully);
            bully.Kill();
            await bully.WaitForExitAsync();
        }
        Bound.Check("all that he could store today", server.Stored - stored, MostStored, "MB");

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
}
