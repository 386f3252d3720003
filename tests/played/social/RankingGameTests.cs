/*
 * Checks rankings at three depths. The first test plays a whole game and reads the ranking screen
 * and then the server's ranking. The second puts a SampleServer behind a ModelGame, writes down
 * each query in a list and moves the clock by hand, so that the number of queries shows when a
 * kept ranking is used again. The last checks only how a score is written.
 */
namespace Tarvello.Tests;

/// <summary>The rankings' rules with a server that says what the test wants, and their screens.</summary>
public sealed class RankingGameTests
{
    [Fact]
    public void WhoPlaysAloneStandsOnTheFirstBlockAfterHisFirstBigBang()
    {
        using var game = new PlayedGame().Play();
        game.Until(static () => GameManager.Backend.IsLoggedIn, "Nobody logs in.");
        BottomMenuBehaviour.Visit(PopAbleType.Leaderboard, static () => LeaderboardType.Experience);
        game.Wait(2);
        var screen = GameMaster.PopupManager.GetCurrentPopup<LeaderboardsPopupBehaviour>()!;
        Assert.Equal("Hall of fame", screen._leaderboardTitleLabel.Text);
        Assert.IsType<RankingHead>(screen._loopScroll.Items[0]);
        Assert.All(screen._loopScroll.Items.Skip(1), static row => Assert.IsType<FreePlace>(row));
        screen.OnClickExitButton();
        game.Wait(1);

        GameManager.Player.AddExperience(25);
        GameManager.Backend.Leaderboards.ReportExperience(10);
        game.Wait(1);
        BottomMenuBehaviour.Visit(PopAbleType.Leaderboard, static () => LeaderboardType.Experience);
        Leaderboard? shown = null;
        // The condition asks again at each check and looks at what the callback has left in shown,
        // because the answer may come later than the call.
        game.Until(() =>
        {
            GameManager.Backend.Leaderboards.GetLeaderboard(LeaderboardType.Experience, leaderboard => shown = leaderboard);
            return shown is { Ranking.Count: 1 };
        }, "He isn't in the ranking.");
        // The score must equal the player's whole Experience, not the 10 that were reported.
        Assert.Equal((GameManager.Backend.LoggedInUser!.UserId, 1, GameManager.Player.Experience), (shown!.Ranking[0].UserId, shown.Ranking[0].Rank, shown.Ranking[0].Score));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void ARankingIsKeptUntilItIsCountedAgain()
    {
        using var game = new ModelGame();
        var asked = new List<string>();
        // Answer reads this variable at each request, so setting it to null further down changes
        // what the server says from then on.
        var board = new LeaderboardModel { Type = "mine", NextRefreshTs = ModelGame.Start + 60 };
        object? Answer(Request request)
        {
            asked.Add(string.Join('&', request.GetParams()!.Select(static entry => $"{entry.Key}={entry.Value}")));
            return request.GetParams()!["rankType"]!.StartsWith("guild") ? new GuildLeaderboardModel { Type = "guild-party", NextRefreshTs = ModelGame.Start + 60 } : board;
        }

        new SampleServer().On("leaderboards/getLeaderboard", Answer).Use();
        var (players, guilds) = (GameManager.Backend.Leaderboards, GameManager.Backend.GuildLeaderboards);
        Leaderboard? shown = null;
        players.GetLeaderboard(LeaderboardType.Mine, leaderboard => shown = leaderboard);
        Assert.Null(shown);
        game.Login(new UserModel { UserId = "me" });
        // The first round asks at Start, the second at Start + 60, which is just the refresh time
        // and still gets the kept ranking: one query in all. The clock then stands at Start + 120,
        // so the next call asks again.
        for (var i = 0; i < 2; i++)
        {
            players.GetLeaderboard(LeaderboardType.Mine, leaderboard => shown = leaderboard);
            game.Clock.Advance(60);
        }

        Assert.Equal((LeaderboardType.Mine, 1), (shown!.GetLeaderboardType(), asked.Count));
        players.GetLeaderboard(LeaderboardType.Mine, leaderboard => shown = leaderboard);
        Assert.Equal(2, asked.Count);
        board = null;
        players.GetLeaderboard(LeaderboardType.Mine, leaderboard => shown = leaderboard);
        Assert.Null(shown);

        // An earlier season doesn't change any more; the party has no season here, so 3 is an earlier one.
        for (var i = 0; i < 3; i++)
            guilds.GetLeaderboard(GuildLeaderboardType.Party, static _ => { }, 3);
        // Three queries came from the players' rankings. The guild answer was due for refresh at
        // Start + 60, long past, yet three calls for season 3 make one query.
        Assert.Equal(["rankType=guild-party&partySeason=3"], asked.Skip(3));
        // What was looked at before its end is not yet its result.
        var party = GameManager.Backend.GuildParty.Save;
        party.OnSeasonChanged(null, new LiveChange(new LiveSnapshot("", "4")));
        guilds.GetLeaderboard(GuildLeaderboardType.Party, static _ => { }, 4);
        party.OnSeasonChanged(null, new LiveChange(new LiveSnapshot("", "5")));
        for (var i = 0; i < 2; i++)
            guilds.GetLeaderboard(GuildLeaderboardType.Party, static _ => { }, 4);
        // Season 4 is asked for once while it runs and once after season 5 has begun; the second
        // call after that uses the kept result.
        Assert.Equal(["rankType=guild-party&partySeason=4", "rankType=guild-party&partySeason=4"], asked.Skip(4));
        Assert.Equal("guild-party-3", guilds.GetTypeInString(GuildLeaderboardType.Party, 3));
        // Assert.Null is itself the callback, so a ranking handed over here would fail the test
        // from inside the call.
        guilds.GetLeaderboard(GuildLeaderboardType.Party, Assert.Null);
        Assert.Contains("CANT DOWNLOAD LEADERBOARD!!!", game.Log);
    }

    /// <summary>
    /// Halves go to the even neighbour, so 2.5 gives 2 and 3.5 gives 4, and zero gives no text.
    /// Groups are parted by a no-break space, which is made a plain one before comparing.
    /// </summary>
    [Theory]
    [InlineData(1234567, "1 234 567")]
    [InlineData(2.5, "2")]
    [InlineData(3.5, "4")]
    [InlineData(0, "")]
    public void ScoresAreWrittenInGroups(double score, string expected) => Assert.Equal(expected, LeaderboardSlotBehaviour.WriteScore(score).Replace('\u00a0', ' '));
}
