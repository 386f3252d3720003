/*
 * Checks that the server can repeat a kept answer, yet bounds the room such answers take and
 * clears out old ones. Thirty players call the Talker route, whose answers are long and differ at
 * each run, so an equal answer must be a kept one. The sizes are then read straight from the
 * server's tables.
 */
using TarvelLogic;
using Tarvello.Server.Tests.Live;

namespace Tarvello.Server.Tests;

/// <summary>Answers wait for games that ask again. Somebody who never does must not fill the disk with them.</summary>
public sealed class KeptRepliesTests
{
    [Fact]
    public async Task TheyTakeLittleRoomAndGoInTime()
    {
        // Declared before the server and so disposed after it, when the server has let go of its
        // files.
        using var folder = new TemporaryFolder();
        var clock = new Clock();
        await using var server = await GameServer.StartAsync(new ServerOptions { DataFolder = folder.Path, Clock = clock, MoreFeatures = [new Talker()] });
        using var http = new HttpClient { BaseAddress = new Uri(server.Address, "api/") };
        var players = new List<GameClient>();
        for (var i = 0; i < 30; i++)
            players.Add(await GameClient.ConnectAsync(() => http, $"player {i}"));
        var quiet = players[0];
        (quiet.RequestId, quiet.IsKept) = ("only one", true);
        var first = (await quiet.PostAsync("talk")).RawData;

        // Looking is free, and leaves nothing.
        quiet.RequestId = "looking";
        for (var i = 0; i < 3; i++)
            Assert.Equal(ResponseStatus.Ok, (await quiet.GetAsync("users/mailbox/get")).Status);
        // The one row is the answer to "only one"; the three reads under a request id added none.
        Assert.Equal(1, Count("select count(*) from kept_replies"));

        foreach (var player in players.Skip(1))
        {
            player.IsKept = true;
            for (var i = 0; i < 20; i++)
            {
                player.RequestId = $"call {i}";
                var answer = (await player.PostAsync("talk")).RawData;
                Assert.Equal(answer, (await player.PostAsync("talk")).RawData);
            }
        }
        // 29 players with 20 answers of 100,036 characters make about 58 million, of which only 15
        // to 19 MiB may remain.
        Assert.InRange(Count("select sum(octet_length(reply)) from kept_replies"), 15 << 20, 19 << 20);
        // The running total in kept_bytes must match the rows exactly, with 500 bytes counted for
        // each row besides its reply.
        Assert.Equal(0, Count("select (select sum(bytes) from kept_bytes where holder like 'network %') - (select sum(500 + octet_length(reply)) from kept_replies)"));
        // The quiet player's single answer has outlasted the flood from the others.
        quiet.RequestId = "only one";
        Assert.Equal(first, (await quiet.PostAsync("talk")).RawData);

        // A month later each new one takes the place of two.
        clock.Now += TimeSpan.FromDays(31);
        var before = Count("select count(*) from kept_replies");
        quiet.RequestId = "late";
        await quiet.PostAsync("talk");
        // Two rows out and one in leaves at most before - 1.
        Assert.InRange(Count("select count(*) from kept_replies"), 1, before - 1);

        long Count(string sql) => server.Database.Read(store => store.Value<long>(sql));
    }

    /// <summary>Says something else each time, at length.</summary>
    private sealed class Talker : IFeature
    {
        public void Map(Api api) => api.Post("talk", static _ => new Reply(Guid.NewGuid() + new string('x', 100_000)));
    }
}
