/*
 * Checks the screens for quests, for the golden quest that appears as a wish, and for
 * achievements. New opens a game with three plain quests and a golden one, all measured in taps,
 * so a test sets NumberOfClicks to finish them. Where the screen is already open or a wish has to
 * appear, the test raises the matching event itself. Waits leave time for rows to fold and screens
 * to close.
 */
namespace Tarvello.Tests;

/// <summary>The list of quests, the wishes of others and the stars.</summary>
public sealed class GoalScreenTests
{
    [Fact]
    public void AClaimedQuestLeavesTheListAndTheNextOneUnrolls()
    {
        using var game = New();
        GameManager.Player.NumberOfClicks = 5;
        game.Show(PopAbleType.Quests);
        Assert.Equal((true, true, "5/99"), (game.IsShown("Waterproof/Scroll"), game.IsShown("No Stairs/Row"), game.Text("Roll Call/Units")));
        game.Click("Waterproof/Scroll/Claim");
        game.Wait(0.6);
        // The reward is 1.9 fossils, of which 1 arrives.
        Assert.Equal((false, true, 1), (game.IsShown("Waterproof"), game.IsShown("No Stairs/Scroll"), game.Model.Inventory.GetAmount(Goals.Fossil)));
    }

    /// <summary>One reward costs nothing where it stands; two and more come together, for gems.</summary>
    [Fact]
    public void ManyQuestsArePaidInOnePicture()
    {
        using var game = New();
        game.Show(PopAbleType.Quests);
        Assert.False(game.IsShown("Quests/Foot"));
        GameManager.Player.NumberOfClicks = 5;
        // The screen is already open, so the event tells it that two quests can now be claimed and
        // the foot is needed.
        EventManager.OnQuestsStateChanged.Invoke();
        game.Wait(0.5);
        game.Click("Quests/Claim All");
        Assert.Equal(["NOT_ENOUGH_GEMS_ALERT"], game.Model.Alerts);
        GameManager.Pocket.Premium.Initialize(50);
        game.Click("Quests/Claim All");
        game.Wait(1);
        // Two quests cost 2 of the 50 gems. Each reward is cut to whole fossils before adding: 1.9
        // and 2.9 give 1 + 2 = 3, where their sum would give 4. The refused click before has paid
        // out nothing.
        Assert.Equal((48, 3, "QUESTS: 2"), (GameManager.Pocket.Premium.Amount, game.Model.Inventory.GetAmount(Goals.Fossil), game.Text("Light/Title")));
    }

    [Fact]
    public void AWishIsNewUntilReadAndItsScreenClosesWithIt()
    {
        using var game = New();
        EventManager.OnGameStarted.Invoke();
        // Who has just begun has other things to learn.
        Assert.False(game.IsShown("Golden Quests/Wish"));
        GameManager.Player.NumberOfDoneBigBangs = 1;
        EventManager.OnBigBangDone.Invoke();
        Assert.True(game.IsShown("Golden Quests/Wish/Count"));
        game.Click("Golden Quests/Wish");
        Assert.Equal(("Introductions", false), (game.Text("Quest/Scroll/Name"), game.IsShown("Golden Quests/Wish/Count")));
        GameManager.Player.NumberOfClicks = 100;
        // The claim goes through the model and not through a button, so the open screen has to
        // notice by itself that its quest is gone.
        GameManager.Quests.GetById(20)!.Claim();
        game.Wait(0.5);
        Assert.Equal((false, false), (GameMaster.PopupManager.IsOpened(PopAbleType.Quest), game.IsShown("Golden Quests/Wish")));
    }

    [Fact]
    public void TheStarThatCanBeClaimedHasTheLightToItself()
    {
        using var game = New();
        GameManager.Achievements.Refresh([Goals.Achievement(1, 50), Goals.Achievement(2, 10)]);
        GameManager.Player.NumberOfClicks = 20;
        game.Show(PopAbleType.Character, CharacterPopupBehaviour.Tab.Achievements);
        // The 20 taps are shown as 10/10 for the finished achievement, capped at its goal. Only
        // the claimable one stands on the stage, and the other stays in the list with its button
        // disabled.
        Assert.Equal(("10/10", "20/50", false), (game.Text("No Stairs/Stage/Units"), game.Text("Waterproof/Units"), game.IsEnabled("Waterproof/Claim")));
        game.Click("No Stairs/Stage/Claim");
        Assert.False(game.IsShown("No Stairs"));
        Assert.True(GameManager.Player.IsAchievementClaimed(2));
    }

    private static ScreensGame New()
    {
        var game = new ScreensGame(items: [new ItemModel { Id = Goals.Fossil, NameTag = "Fossil" }]);
        GameManager.Player.IterationData ??= new IterationData();
        GameManager.Quests.Refresh([Goals.Quest(1, 5), Goals.Quest(2, 5), Goals.Quest(9, 99), Goals.Quest(20, 100, isGolden: true)]);
        return game;
    }
}
