/*
 * Checks the daily snapshot that the statistics compare the player's current numbers with, and how
 * the difference is shown. Update takes a new snapshot when the day calls for one, GetOldStats
 * gives the snapshot, and GetCurrentStats counts afresh. Tests therefore change the player, move
 * the clock and call Update in a fixed order, and swapping these steps changes which numbers end
 * up in the snapshot.
 */
using Newtonsoft.Json;

namespace Tarvello.Tests;

public sealed class StatisticsTests
{
    [Fact]
    public void EachDayBeginsWithItsOwnSnapshot()
    {
        using var game = new ModelGame();
        var statistics = GameManager.Statistics;
        game.Player.FinishedQuests = 5;
        statistics.Update();
        Assert.Equal((0u, 5u), (statistics.GetOldStats().Quests, statistics.GetCurrentStats().Quests));
        // On the next day Update stores the 5 quests before two more are finished. The later
        // Update on the same day must not replace that snapshot, or the difference would be 0
        // instead of +2.
        game.Clock.Advance(86400);
        statistics.Update();
        game.Player.FinishedQuests = 7;
        statistics.Update();
        // A newly made instance sees the same snapshot, so it is kept outside the object.
        Assert.Equal(5u, new PlayerStatistics().GetOldStats().Quests);
        Assert.Equal(
            "<color=green>+2</color>",
            statistics.GetCurrentStats().GetDifference(statistics.GetOldStats(), "green", "red")["STAT_COMPLETED_QUESTS"]);
    }

    /// <summary>What was counted by a clock that ran ahead does not stand until its day has come.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(-30)]
    public void ASnapshotOfAWrongClockIsTakenAnew(int serverIsBehind)
    {
        using var game = new ModelGame();
        var statistics = GameManager.Statistics;
        game.Clock.Advance(30 * 86400);
        statistics.Update();
        // With 0 the server agrees with the clock that is 30 days ahead; with -30 it names the
        // earlier day.
        Timer.UpdateServerTimestamp(Timer.Timestamp() + (serverIsBehind * 86400.0));
        game.Player.FinishedQuests = 5;
        statistics.Update();
        Assert.Equal(0u, statistics.GetOldStats().Quests);
        // The clock returns to the true day. The snapshot from the future has to give way to a new
        // one with 5 quests, which then holds while the count goes on to 7.
        game.Clock.Advance(-30 * 86400);
        Timer.UpdateServerTimestamp(Timer.Timestamp());
        statistics.Update();
        game.Player.FinishedQuests = 7;
        statistics.Update();
        Assert.Equal(5u, statistics.GetOldStats().Quests);
    }

    [Fact]
    public void AFaceThatEverybodyHasCountsOnce()
    {
        // Uses the game's full content and default save, because the overlap between avatars
        // unlocked for everybody and avatars owned arises only there.
        using var game = new ModelGame(authored: ScriptableObjectConfigsManager.FromContent(), save: JsonConvert.DeserializeObject<GameSave>(GameContent.DefaultGameData));
        Assert.Equal((uint)GameManager.Items.GetAvatars().Count(static avatar => avatar.IsAvatarUnlocked()), GameManager.Statistics.GetCurrentStats().NumberOfAvatars);
    }

    /// <summary>
    /// The colour names "up" and "down" show in the result which one was chosen. A difference as
    /// small as 0.0001 is a plain 0 without sign or colour, and currencies are shortened, so
    /// 1,500,000 reads 1.5m.
    /// </summary>
    [Theory]
    [InlineData(120, 100, false, "<color=up>+20</color>")]
    [InlineData(100, 120, false, "<color=down>-20</color>")]
    [InlineData(7, 7.0001, false, "0")]
    [InlineData(2_500_000, 1_000_000, true, "<color=up>+1.5m</color>")]
    public void ADifferenceSaysWhichWayItWent(double now, double before, bool isCurrency, string expected)
    {
        using var game = new ModelGame();
        Assert.Equal(expected, PlayerStatistics.Stats.GetFormattedDifference(now, before, "up", "down", isCurrency));
    }
}
