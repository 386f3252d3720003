using Newtonsoft.Json;
using OrrisKit;
using TarvelLogic;
using Tarvello.Live;
using Tarvello.Server.Tests.Guilds;
using Tarvello.Server.Tests.Live;

namespace Tarvello.Server.Tests;

/// <summary>Somebody makes up many players. They take few of the places that all share, and nobody who plays with his friends notices that there are limits.</summary>
public sealed class CrowdTests
{
    private const int Crowd = 24;

    [Fact]
    public async Task OneNetworkTakesFewPlacesAndWhoeverKnowsSomebodySeesHim()
    {
        using var server = await ServerProcess.StartAsync();
        // Two friends at home, a third one elsewhere, and a server with some life.
        var (ann, bob, cid) = (await server.JoinAsync("Ann", "10.0.0.1"), await server.JoinAsync("Bob", "10.0.0.1"), await server.JoinAsync("Cid", "10.0.0.2"));
        for (var i = 0; i < 20; i++)
            await server.JoinAsync($"Other{i}", $"10.0.1.{i}");
        await using var hers = ann.Listen(server);
        await using var theirs = cid.Listen(server);
        foreach (var (player, experience) in new[] { (ann, 30), (bob, 20), (cid, 10) })
            await player.SaveAsync($$"""{"Experience":{{experience}}}""");
        await Say(hers, "Hello.");
        await Say(theirs, "Hi!");
        await ann.FoundAsync("Our guild");

        var crowd = new List<GameClient>();
        for (var i = 0; i < Crowd; i++)
            crowd.Add(await server.JoinAsync($"Crowd{i}", "10.0.2.1"));
        var said = 0;
        foreach (var (i, player) in crowd.Index())
        {
            // Some invent more than anybody can have, the others what may be true.
            await player.SaveAsync($$"""{"Experience":{{(i < 10 ? 1e12 : 1000 + i)}}}""");
            await player.FoundAsync($"Crowd {i}");
            await player.GetAsync("users/mailbox/inviteUserToFriends", ("receiverId", cid.UserId));
        }
        var lines = crowd.ConvertAll(player => player.Listen(server));
        await Task.WhenAll(lines.Select(async line =>
        {
            try
            {
                await Say(line, "Buy!");
                Interlocked.Increment(ref said);
            }
            catch (LiveException)
            {
                // Others of his network speak already.
            }
        }));
        await Task.WhenAll(lines.Select(static line => line.StopAsync()));

        Assert.InRange(said, 10, 16);
        var chat = (await theirs.GetReference("Chats/Messages/Global").ReadAsync()).Read<Dictionary<string, Line>>()!.Values.Select(static line => line.Msg).ToList();
        Assert.Equal((1, 1, 10), (chat.Count(static words => words == "Hello."), chat.Count(static words => words == "Hi!"), chat.Count(static words => words == "Buy!")));
        Assert.Equal("Crowd23, Crowd22, Crowd21, Ann, Bob, Cid", await RankingAsync(cid));
        // They see all that could be true of each other.
        Assert.Equal(Crowd - 10 + 3, (await RankingAsync(crowd[^1])).Split(", ").Length);
        Assert.Equal(["Crowd 23", "Crowd 22", "Crowd 21", "Our guild"], await GuildsAsync(cid));
        Assert.Equal(Crowd + 1, (await GuildsAsync(crowd[0])).Length);
        Assert.Equal(5, JsonConvert.DeserializeObject<MailboxModel>((await cid.GetAsync("users/mailbox/get")).RawData!)!.Messages.Count(static letter => letter.FriendIdInvitiation != ""));
        // A friend brings what he has played alone.
        await ann.SaveAsync("""{"Experience":5e7}""");
        Assert.DoesNotContain("Ann", await RankingAsync(cid));
        Assert.StartsWith("Ann, ", await RankingAsync(bob));
        await ann.GetAsync("users/mailbox/inviteUserToFriends", ("receiverId", cid.UserId));
        await cid.GetAsync("users/mailbox/acceptOrDeclineFriendInvitation", ("friendId", ann.UserId), ("isAccepted", "True"));
        Assert.StartsWith("Ann, ", await RankingAsync(cid));
    }

    /// <summary>Whoever is only looked at once a day, to seem grown, stays a newcomer.</summary>
    [Fact]
    public async Task ADayCountsOnceTheServerHasSeenHimPlay()
    {
        using var folder = new TemporaryFolder();
        var clock = new Clock();
        await using var server = await GameServer.StartAsync(new ServerOptions { DataFolder = folder.Path, Clock = clock });
        using var http = new HttpClient { BaseAddress = new Uri(server.Address, "api/") };
        var (player, other) = (await GameClient.ConnectAsync(() => http, "player"), await GameClient.ConnectAsync(() => http, "other"));
        await other.SaveAsync("""{"Experience":1e12}""");
        // He only watches his world, but his game is connected.
        await using var line = player.Listen(() => server.Address);
        await line.GetReference("Parties/Config").ReadAsync();
        // The server looks once a second of real time, and counts the minutes in which it has looked.
        await BusyMachine.UntilAsync(() => DaysOf(player) > 0, static () => "The server doesn't see him play.", () => clock.Now += TimeSpan.FromSeconds(10));
        Assert.Equal((1, 0), (DaysOf(player), DaysOf(other)));

        int DaysOf(GameClient who) => server.Database.Read(store => store.Value<int>("select days from presence where user = $1", who.UserId));
    }

    private static Task Say(LiveClient player, string words) => player.GetReference("Chats/Messages/Global").Push().WriteAsync(new { Msg = words });

    private static async Task<string> RankingAsync(GameClient player) => string.Join(", ", JsonConvert.DeserializeObject<LeaderboardModel>(
        (await player.GetAsync("leaderboards/getLeaderboard", ("rankType", "experience"))).RawData!)!.Ranking.Select(static entry => entry.NickName));

    private static async Task<string[]> GuildsAsync(GameClient player) =>
        [.. (await player.GetAsync("users/guilds/getGuilds", ("withFull", "True"), ("mostExperiencedFirst", "False"))).Guilds().Select(static guild => guild.Name)];

    private sealed record Line(string Msg);
}
