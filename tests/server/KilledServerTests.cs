/*
 * Kills the server process while 40 players are saving, restarts it and compares what it kept with
 * what it had confirmed, three times over. Each player's saves carry a rising number, and
 * answered[i] holds the last one confirmed.
 */
using TarvelLogic;

namespace Tarvello.Server.Tests;

public sealed class KilledServerTests
{
    [Fact]
    public async Task NoAnsweredSaveIsLost()
    {
        using var server = await ServerProcess.StartAsync();
        var answered = new int[40];
        var padding = new string('x', 50_000);
        var players = await Task.WhenAll(answered.Select((_, i) => GameClient.ConnectAsync(server, $"device {i}")));
        for (var round = 0; round < 3; round++)
        {
            // ToArray starts the tasks once; enumerating the query again would start new ones.
            var saving = players.Select((player, i) => Task.Run(async () =>
            {
                try
                {
                    // Bounded, so that no player ever comes near the limit of saves a minute.
                    for (var n = 0; n < 8; n++)
                    {
                        var next = answered[i] + 1;
                        if ((await player.SaveAsync($$"""{"Experience":{{next}},"Padding":"{{padding}}"}""")).Status == ResponseStatus.Ok)
                            answered[i] = next;
                    }
                }
                catch (Exception error) when (error is HttpRequestException or OperationCanceledException)
                {
                }
            })).ToArray();
            // The first player to finish triggers the kill, while others may be in the middle of a
            // save.
            await Task.WhenAny(saving);
            server.Kill();
            await Task.WhenAll(saving);
            await server.RestartAsync($"2030-05-01T1{round + 3}:00:00Z");
            for (var i = 0; i < players.Length; i++)
            {
                var save = (await players[i].LogInAsync()).Save!;
                // The number is read by its place, so "Experience" must stay the first field of
                // the save.
                var kept = save == "" ? 0 : int.Parse(save.Split(':', ',')[1]);
                // One more than confirmed is allowed: a save may be stored and its answer lost.
                Assert.InRange(kept, answered[i], answered[i] + 1);
                answered[i] = kept;
            }
        }
        Assert.True(answered.Sum() > answered.Length);
    }
}
