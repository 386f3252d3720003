/*
 * Tests the leaderboards of players and guilds against a server in a process of its own, started
 * at a fixed date. Scores come in by reports, saves, donations and party ingredients; the helpers
 * at the end fetch a board and turn it into one line of text to compare. The first test is a
 * single story in which later steps build on the scores and guilds of earlier ones, so their order
 * matters. The second starts on data that Crowd has written beforehand, to get more entries than a
 * board shows.
 */
using Newtonsoft.Json;
using TarvelLogic;
using Tarvello.Server.Tests.Guilds;

namespace Tarvello.Server.Tests.Rankings;

public sealed class RankingTests
{
    [Fact]
    public async Task EverybodySeesTheBestAndHisOwnPlace()
    {
        // A Friday.
        using var server = await ServerProcess.StartAsync("2030-05-03T12:04:00Z");
        var (ann, bob, cid) = (await server.JoinAsync("Ann"), await server.JoinAsync("Bob"), await server.JoinAsync("Cid"));
        var first = await BoardAsync(ann, "experience");
        // This has to run before the first score is reported, while the ranking is still empty.
        Assert.True(first is { Type: "experience", Ranking.Count: 0 } && first.NextRefreshTs <= first.LastRefreshTs + 1, "Nobody keeps an empty ranking.");

        foreach (var (player, scores) in new[] { (ann, new[] { 40, 90 }), (bob, [70, 100]), (cid, [80]) })
        {
            foreach (var score in scores)
            {
                await player.PostAsync("users/reportScore", ("rankType", "experience"), ("score", score.ToString()), ("powder", "1"), ("extraExpModifier", "0"));
                // Waits between two scores of one player, not after his last. Cid has a single
                // score and adds no delay.
                if (score != scores[^1])
                    await Task.Delay(3100);
            }
        }
        Assert.Equal("1. Bob 100, 2. Ann 90, 3. Cid 80", await ShownAsync(cid, "experience"));
        // The week counts what was gained since the first report: Ann 90 - 40 = 50, Bob 100 - 70 =
        // 30. Cid reported once, gained nothing and is not listed.
        Assert.Equal("1. Ann 50, 2. Bob 30", await ShownAsync(cid, "experience_weekly"));
        // Refreshes fall on 10, 30 and 50 minutes past the hour, since 1200 seconds are 20 minutes
        // and the remainder is 10. After 12:04 the next is 12:10.
        Assert.Equal(600, (await BoardAsync(ann, "experience")).NextRefreshTs % 1200);

        // Guilds by what they know, and by what they have cooked.
        var id = (await ann.FoundAsync("The owls")).Guild().GuildId;
        await bob.FoundAsync("The crabs");
        await bob.DonateAsync();
        // A guild without experience is listed too, unlike one that has cooked nothing: the party
        // board below shows the owls alone.
        Assert.Equal("1. The crabs 1000, 2. The owls 0", await GuildsAsync(cid, "guild-experience"));
        await ann.AskAsync("openGuildParty");
        await ann.PostAsync("users/guilds/insertIngredient", ("itemId", "3"), ("itemAmount", "10"), ("isBoosted", "false"));
        // The anchors make sure that no second guild follows; the score may be any whole number
        // above 0.
        Assert.Matches("^1. The owls [1-9][0-9]*$", await GuildsAsync(bob, "guild-party", ("partySeason", "1")));
        Assert.Equal("", await GuildsAsync(bob, "guild-party", ("partySeason", "2")));
        var row = JsonConvert.DeserializeObject<GuildLeaderboardModel>((await bob.GetAsync("leaderboards/getLeaderboard", ("rankType", "guild-party"), ("partySeason", "1"))).RawData!)!;
        // The season runs to the first of the next month. DateTime.Parse turns the time into local
        // time, hence the way back to UTC before comparing.
        Assert.Equal((id, 1, DateTime.Parse("2030-06-01Z").ToUniversalTime()), (row.Ranking[0].Guild, row.Ranking[0].MembersCount, DateTime.UnixEpoch.AddSeconds(row.NextMonthTs)));

        // Who has gone is gone at once; on Monday the week begins again.
        bob.Token = await bob.SignInAsync();
        await bob.PostAsync("users/delete");
        Assert.Equal("1. Ann 90, 2. Cid 80", await ShownAsync(cid, "experience"));
        // The restart moves the clock to one second past midnight on Monday. The scores for all
        // time have to survive it, while those of the week are gone.
        await server.RestartAsync("2030-05-06T00:00:01Z");
        Assert.Equal("", await ShownAsync(cid, "experience_weekly"));
        Assert.Equal("1. Ann 90, 2. Cid 80", await ShownAsync(cid, "experience"));

        // Who has played elsewhere brings his place with his save. Who invents his experience stays within reach.
        await (await server.JoinAsync("Dan")).SaveAsync("""{"Experience":85}""");
        // Dan never reports a score; his save alone puts him on the board.
        Assert.Equal("1. Ann 90, 2. Dan 85, 3. Cid 80", await ShownAsync(cid, "experience"));
        await cid.SaveAsync("""{"Experience":1e200}""");
        await cid.PostAsync("users/reportScore", ("rankType", "experience"), ("score", "1e200"), ("powder", "1"), ("extraExpModifier", "0"));
        // Both the save and the report claimed 1e200, and the board stops at 1e12.
        Assert.Equal("1. Cid 1000000000000, 2. Ann 90, 3. Dan 85", await ShownAsync(ann, "experience"));
        // What he earned elsewhere counts for all time only.
        await ann.SaveAsync("""{"Experience":1000}""");
        await ann.SaveAsync("""{"Experience":1010}""");
        await ann.PostAsync("users/reportScore", ("rankType", "experience"), ("score", "1010"), ("powder", "1"), ("extraExpModifier", "0"));
        // Of the way from 90 to 1010 only the last step from 1000 counts for the week. The comma
        // added at the end closes the last entry as well, so that "Ann 10," cannot match a longer
        // number such as 1010.
        Assert.Contains("Ann 10,", await ShownAsync(ann, "experience_weekly") + ",");
        // An unknown type is refused, and so is guild-party when no partySeason comes with it.
        foreach (var wrong in new[] { "", "score", "event 1", "guild-party" })
            Assert.Equal(400, (int)(await ann.GetAsync("leaderboards/getLeaderboard", ("rankType", wrong))).Status);
    }

    [Fact]
    public async Task WhoIsNotAmongTheFirstLearnsHisPlace()
    {
        using var server = await ServerProcess.StartAsync("2030-05-03T12:04:00Z", Crowd);
        var ann = await server.JoinAsync("Ann");
        await ann.PostAsync("users/reportScore", ("rankType", "experience"), ("score", "40"), ("powder", "1"), ("extraExpModifier", "0"));
        var players = await BoardAsync(ann, "experience");
        // The first hundred, and after them the player's own row as number 101.
        Assert.Equal((101, "Crowd 1", 1, 100), (players.Ranking.Count, players.Ranking[0].NickName, players.Ranking[0].Rank, players.Ranking[99].Rank));
        // The crowd's lowest score is 1000 - 150 = 850, so all 150 stand before Ann's 40.
        Assert.Equal(("Ann", 40.0, 151), (players.Ranking[100].NickName, players.Ranking[100].Score, players.Ranking[100].Rank));

        // When none runs, the last one is shown.
        var inEvent = await BoardAsync(ann, "event");
        // Crowd 1 leads the later of the two stored events, Crowd 150 the earlier, so the name
        // tells which one was chosen. Ann has no score in it and gets no row of her own.
        Assert.Equal(("event", 100, "Crowd 1"), (inEvent.Type, inEvent.Ranking.Count, inEvent.Ranking[0].NickName));

        await ann.FoundAsync("The late ones");
        await ann.AskAsync("openGuildParty");
        await ann.PostAsync("users/guilds/insertIngredient", ("itemId", "3"), ("itemAmount", "10"), ("isBoosted", "false"));
        Assert.EndsWith("100. Crowd 100 900, 151. The late ones 0", await GuildsAsync(ann, "guild-experience"));
        // Place 100 has 1000 - 100 = 900 points; the new guild comes after all 150.
        Assert.EndsWith("100. Crowd 100 900, 151. The late ones 10", await GuildsAsync(ann, "guild-party", ("partySeason", "2")));
    }

    /// <summary>150 players and as many guilds, who have 999 points and less. The server begins its second season when the test opens it.</summary>
    private static async Task Crowd(string folder)
    {
        // A server inside the test creates the database and its tables. It is disposed when this
        // method ends, after the rows are written.
        await using var server = await GameServer.StartAsync(new ServerOptions { DataFolder = folder });
        server.Database.Write(static (store, _) =>
        {
            // Counts i from 1 to 150 and names the rows crowd1, "Crowd 1" and so on. The inserts
            // below all draw on this table, so the ids of users, profiles, scores and guilds
            // agree.
            store.Run("create temp table crowd as with recursive n(i) as (select 1 union all select i + 1 from n where i < 150) select i, 'crowd' || i as id, 'Crowd ' || i as name from n");
            store.Run("insert into users select id, json_object('User', json_object('UserId', id)), 1 from crowd");
            store.Run("insert into profiles select id, '', 0, json_object('UserId', id, 'NickName', name), '', '' from crowd");
            store.Run("insert into scores select 'experience', id, 1000 - i from crowd");
            // The two events rank the crowd in opposite order, which lets the test tell them
            // apart.
            store.Run("insert into scores select 'event 001900000000', id, i from crowd union all select 'event 001903000000', id, 1000 - i from crowd");
            // The experience stands in a column and in the JSON; both have to hold the same value.
            store.Run("insert into guilds select id, '{}', 1, id, name, 1000 - i, 1, 0, json_object('GuildId', id, 'Name', name, 'Experience', 1000 - i) from crowd");
            store.Run("insert into party_scores select 2, id, 1000 - i from crowd");
        });
    }

    private static async Task<LeaderboardModel> BoardAsync(GameClient player, string type) =>
        JsonConvert.DeserializeObject<LeaderboardModel>((await player.GetAsync("leaderboards/getLeaderboard", ("rankType", type))).RawData!)!;

    /// <summary>
    /// Gives text such as "1. Bob 100, 2. Ann 90", and an empty string for an empty board.
    /// </summary>
    private static async Task<string> ShownAsync(GameClient player, string type) =>
        string.Join(", ", (await BoardAsync(player, type)).Ranking.Select(static entry => $"{entry.Rank}. {entry.NickName} {entry.Score}"));

    /// <summary>
    /// More query values, such as partySeason, follow the rankType.
    /// </summary>
    private static async Task<string> GuildsAsync(GameClient player, string type, params (string, string)[] more) =>
        string.Join(", ", JsonConvert.DeserializeObject<GuildLeaderboardModel>((await player.GetAsync("leaderboards/getLeaderboard", [("rankType", type), .. more])).RawData!)!
            .Ranking.Select(static guild => $"{guild.Rank}. {guild.Name} {guild.Score}"));
}
