/*
 * Checks when the tasks of the day begin anew, and what a new day clears or keeps. Both tests set
 * the model's clock by hand and raise EventManager.Loop, which is where the change of day is
 * noticed. Day supplies the saved tasks and one chest, and Tasks is the game's current list.
 */
using System.Globalization;

namespace Tarvello.Tests;

public sealed class DailyTaskTests
{
    private const int Berries = 12;

    /// <summary>
    /// Builds new objects on each read, so no test sees another's claims. Task 3 asks for 0 and is
    /// done from the start. The chest needs 40 points, which tasks 1 and 3 give together (30 + 10).
    /// </summary>
    private static GameSave Day => new()
    {
        DailyTasks =
        [
            new() { Id = 1, Type = TaskType.TapTap, ReqValue = 1000, DailyPoints = 30 }, new() { Id = 2, Type = TaskType.Research, ReqValue = 4, DailyPoints = 10 },
            new() { Id = 3, Type = TaskType.Quest, ReqValue = 0, DailyPoints = 10 }, new() { Id = 4, Type = TaskType.CraftItem, ReqValue = 4, DailyPoints = 5 },
        ],
        DailyMilestones = [new() { Id = 7, RequiredScore = 40, Reward = new() { Items = [new() { TemplateId = Berries, Amount = 3 }] } }],
    };

    private static DailyTasks Tasks => GameManager.DailyTasks;

    /// <summary>
    /// Days and hours of the device's clock, with the seconds by which the server's is ahead as soon as that is known. Each word says
    /// whether the tasks have begun anew.
    /// </summary>
    [Theory]
    [InlineData("01 12:00, 01 23:59, 02 00:00, 02 00:01, 05 08:00", "new, old, new, old, new")]
    [InlineData("01 12:00, 02 00:10, 02 00:10 +3600, 02 00:59 +3600, 02 01:01 +3601, 03 00:00 +3600", "new, new, old, old, old, new")]
    [InlineData("01 23:50, 01 23:51 -3600, 02 00:01 -3600, 02 01:01 -3600, 03 00:01 -3600", "new, old, new, old, new")]
    [InlineData("01 12:00, 02 01:00, 01 13:00, 02 00:00, 02 12:00, 03 00:00", "new, new, old, old, old, new")]
    [InlineData("01 12:00, 99 01:00, 01 13:00, 02 12:00, 03 00:00, 04 00:00", "new, new, old, old, new, new")]
    [InlineData("09 12:00, 05 12:00, 06 12:00, 09 13:00, 10 00:00", "new, old, old, old, new")]
    public void TheTasksBeginAnewOncePerDay(string moments, string expected)
    {
        using var game = new ModelGame(save: Day);
        GameManager.EnableUpdate();
        var seen = new List<string>();
        foreach (var moment in moments.Split(", "))
        {
            // A moment is a day, a time and perhaps a signed number of seconds. Day 99 stands for
            // 3000 days ahead, a clock that is far off. After it the tasks must still begin anew
            // on day 03 and not wait for years.
            var (time, ahead) = moment.Split(" +") is [var t, var a] ? (t, double.Parse(a, null)) : moment.Split(" -") is [var s, var b] ? (s, -double.Parse(b, null)) : (moment, 0);
            var wanted = new DateTimeOffset(2027, 3, 1, 0, 0, 0, TimeSpan.Zero).AddDays(time[..2] == "99" ? 3000 : int.Parse(time[..2], null))
                + TimeSpan.Parse(time[3..], CultureInfo.InvariantCulture);
            // He travels, and his clock with him.
            game.Clock.Set(wanted.ToOffset(TimeSpan.FromHours(seen.Count - 3)));
            Timer.UpdateServerTimestamp(Timer.Timestamp() + ahead);
            // The claimed task is a marker that a new day wipes to null, so it has to be set again
            // before each loop.
            game.Player.ClaimedDailyTasks = [1];
            EventManager.Loop.Invoke();
            seen.Add(game.Player.ClaimedDailyTasks == null ? "new" : "old");
        }

        Assert.Equal(expected, string.Join(", ", seen));
    }

    [Fact]
    public void PointsOpenAChestOnceAndThePinsOutliveTheDay()
    {
        using var game = new ModelGame([new() { Id = Berries }], Day);
        GameManager.EnableUpdate();
        // The first loop begins a day and clears the claims, so it has to come before the test
        // makes any.
        EventManager.Loop.Invoke();
        game.Player.IncrementTaskProgress(TaskType.TapTap, 999.5);
        game.Player.IncrementTaskProgress(TaskType.CraftItem, 3.9);
        game.Player.GetPinnedDailyTasks().Add(2);
        var tasks = Tasks.GetAllTasksForDisplay();
        tasks.Sort();
        Assert.Equal([3, 1, 4, 2], tasks.Select(static task => task.Id));
        // 999.5 of 1000 counts as done, but 3.9 of 4 does not. Claimable tasks come first, then
        // the one that is further on.
        Assert.Equal([true, true, false, false], tasks.Select(static task => task.IsAbleToBeClaimed()));
        // Progress reads 1 although no points have been collected yet.
        Assert.Equal((0, 1, false), (Tasks.GetCollectedDailyPoints(), Tasks.Progress, Tasks.IsMilestoneReached(7)));

        Assert.Equal((true, true, false), (tasks[0].Claim(false), tasks[1].Claim(false), tasks[0].Claim(false)));
        Assert.Equal((40, true, true), (Tasks.Progress, Tasks.IsMilestoneAbleToBeClaimed(7), Tasks.IsAnyMilestoneAbleToBeClaimed()));
        Tasks.ClaimMilestone(7);
        Tasks.ClaimMilestone(7);
        Assert.Equal((3, false), (game.Inventory.GetAmount(Berries), Tasks.IsAnyMilestoneAbleToBeClaimed()));

        game.Clock.Advance(86400);
        EventManager.Loop.Invoke();
        Assert.Equal((4, 0, false), (Tasks.GetAllTasksForDisplay().Count, Tasks.GetCollectedDailyPoints(), Tasks.IsMilestoneClaimed(7)));
        Assert.Equal(2, Tasks.GetPinnedTasksForDisplay().Single().Id);
    }
}
