/*
 * Follows a player through a ban and its end, on a server that keeps running while the ban is
 * written to its data folder. SayAsync lets him speak in the chat, and SeenAsync counts what
 * another player finds of him; the counts go from one each to none and back. Time is the test's
 * own clock, moved by hand.
 */
using Newtonsoft.Json;
using OrrisKit;
using TarvelLogic;
using Tarvello.Server.Tests.Guilds;
using Tarvello.Server.Tests.Live;

namespace Tarvello.Server.Tests;

public sealed class BanTests
{
    [Fact]
    public async Task WhoIsBannedPlaysOnAloneUntilHisBanIsLifted()
    {
        // Declared first and so disposed last, when the server no longer uses it.
        using var folder = new TemporaryFolder();
        var clock = new Clock();
        await using var server = await GameServer.StartAsync(new ServerOptions { DataFolder = folder.Path, ContentFolder = Path.Combine(AppContext.BaseDirectory, "sample"), Clock = clock });
        using var http = new HttpClient { BaseAddress = new Uri(server.Address, "api/") };
        var (rude, kind) = (await GameClient.ConnectAsync(() => http, "rude"), await GameClient.ConnectAsync(() => http, "kind"));
        await rude.SaveAsync("""{"Experience":50}""");
        await rude.FoundAsync("Rude guild");
        await SayAsync("Boo.");
        Assert.Equal((1, 1, 1), await SeenAsync());

        // As a second program does it beside the server.
        Assert.Throws<IOException>(() => Bans.Set(folder.Path, "nobody", isBanned: true));
        Bans.Set(folder.Path, rude.UserId, isBanned: true);
        // He can still log in and gets his save back; the ban shows as a mark on the user.
        Assert.Equal((true, """{"Experience":50}"""), (await rude.LogInAsync()) is var user ? (user.IsBanned, user.Save) : default);
        await Assert.ThrowsAsync<LiveException>(() => SayAsync("Boo again."));
        foreach (var route in new[] { "users/mailbox/inviteUserToFriends", "users/mailbox/inviteToGuild" })
            Assert.Equal(ResponseStatus.Unauthorized, (await rude.GetAsync(route, ("receiverId", kind.UserId))).Status);
        clock.Now += TimeSpan.FromMinutes(1);
        // The lines don't vanish within Bans.Set, so the test waits for the server to clear them.
        await BusyMachine.UntilAsync(() => Lines() == 0, static () => "What he has said stays.");
        Assert.Equal((0, 0, 0), await SeenAsync());

        Bans.Set(folder.Path, rude.UserId, isBanned: false);
        Assert.False((await rude.LogInAsync()).IsBanned);
        await SayAsync("Sorry.");
        // The single line is the new one, since "Boo." doesn't come back. Ranking and guild return
        // without his doing anything.
        Assert.Equal((1, 1, 1), await SeenAsync());

        async Task SayAsync(string words)
        {
            clock.Now += TimeSpan.FromSeconds(5);
            await using var line = rude.Listen(() => server.Address);
            await line.GetReference("Chats/Messages/Global").Push().WriteAsync(new { Msg = words });
        }

        int Lines() => server.Live.At("Chats/Messages/Global").Children.Count;

        // His lines, his place in the ranking, his guild in the list.
        async Task<(int, int, int)> SeenAsync() => (
            Lines(),
            JsonConvert.DeserializeObject<LeaderboardModel>((await kind.GetAsync("leaderboards/getLeaderboard", ("rankType", "experience"))).RawData!)!.Ranking.Count,
            (await kind.GetAsync("users/guilds/getGuildsByName", ("guildName", "rude"))).Guilds().Count);
    }
}
