/*
 * Plays one day of tasks through the screen: pin a task, finish and claim another, open the chest,
 * then let midnight pass. Clicks and waits drive the screen, while progress and time are changed
 * directly in the model, so the test also shows that an open screen follows the model.
 */
namespace Tarvello.Tests;

/// <summary>The tasks of the day as the player uses them.</summary>
public sealed class DailyScreenTests
{
    [Fact]
    public void ClaimedTasksLeaveTheListAndTheChestTheyReachOpens()
    {
        using var game = new ScreensGame(items: [new() { Id = 12, NameTag = "ITEM_BERRIES" }]);
        GameManager.DailyTasks.InitializeDailyTasks(new GameSave
        {
            DailyTasks = [new() { Id = 1, Type = TaskType.TapTap, ReqValue = 5, DailyPoints = 2000 }, new() { Id = 2, Type = TaskType.Quest, ReqValue = 2, DailyPoints = 500 }],
            DailyMilestones = [new() { Id = 1, RequiredScore = 2000, Reward = new() { Items = [new() { TemplateId = 12, Amount = 3 }] } }],
        });
        game.Wait(0.2);
        game.Show(PopAbleType.DailyTasks);
        Assert.Equal(("0", "0/5", false), (game.Text("Daily Tasks/Score"), game.Text("Tap Tap Tap/Progress Text"), game.IsEnabled("Tap Tap Tap/Claim")));
        game.Click("Running Errands/Pin");
        // It counts while the player looks on.
        game.Model.Player.IncrementTaskProgress(TaskType.TapTap, 6);
        game.Wait(0.1);
        Assert.Equal(("6/5", true), (game.Text("Tap Tap Tap/Progress Text"), game.IsEnabled("Tap Tap Tap/Claim")));
        game.Click("Tap Tap Tap/Claim");
        game.Wait(1);
        Assert.Equal(("2000", false), (game.Text("Daily Tasks/Score"), game.IsShown("Tap Tap Tap")));
        game.Click("Daily Tasks/Chest 1");
        // The second click must give nothing more, so the amount stays at 3.
        game.Click("Daily Tasks/Chest 1");
        Assert.Equal(3, game.Model.Inventory.GetAmount(12));

        game.Click("Tabs/Pinned");
        Assert.True(game.IsShown("Running Errands"));
        // Midnight passes while he looks on.
        game.Model.Clock.Advance(86400);
        // The loop event makes the tasks notice the new day, and the wait lets the screen catch
        // up. Score and chest are reset, but the pin stays.
        EventManager.Loop.Invoke();
        game.Wait(1);
        Assert.Equal(("0", true), (game.Text("Daily Tasks/Score"), game.IsShown("Running Errands")));
        Assert.False(GameManager.DailyTasks.IsMilestoneClaimed(1));
    }
}
