/*
 * Tests how GameManager.Quests lists, sorts and pays out quests, and how Requirements refer to
 * them. New() builds a game with the item used as reward and loads the quests of the test;
 * progress is then made by setting Player.NumberOfClicks. Nothing has to be ticked, as the lists
 * and checks follow the player's state when they are asked. Golden quests differ from plain ones
 * in their place in the list and in what a new run does to them.
 */
namespace Tarvello.Tests;

public sealed class QuestTests
{
    [Fact]
    public void AQuestIsListedDoneAndClaimedOnceInEveryRun()
    {
        using var game = New(Goals.Quest(5, taps: 10, shownFrom: 3), Goals.Quest(6, taps: 10, shownFrom: 20, isGolden: true));
        Assert.Empty(GameManager.Quests.GetQuests());
        game.Player.NumberOfClicks = 3;
        Assert.Equal([5], Goals.Ids(GameManager.Quests.GetQuests()));
        Assert.False(GameManager.Quests.GetById(5)!.Claim());

        // What is done is listed, even if nobody has asked for it.
        game.Player.NumberOfClicks = 10;
        Assert.Equal([6, 5], Goals.Ids(GameManager.Quests.GetQuests()));
        // Each quest is claimed twice, and the second time must bring nothing. The 11 fossils are
        // 5 + 6, the rewards of both paid once; paid twice they would be 22.
        foreach (var id in new[] { 5, 6, 5, 6 })
            GameManager.Quests.GetById(id)!.Claim();
        Assert.Equal((11, 2u, 2), (game.Inventory.GetAmount(Goals.Fossil), game.Player.FinishedQuests, game.Player.DailyTasksProgress![TaskType.Quest]));
        Assert.Empty(GameManager.Quests.GetQuests());

        // A new run brings plain quest 5 back, while golden quest 6 stays claimed.
        game.Player.IterationData = new IterationData();
        GameManager.Iteration.Refresh(game.Player.IterationData);
        Assert.Equal([5], Goals.Ids(GameManager.Quests.GetQuests()));
    }

    [Fact]
    public void WhatCanBeClaimedComesFirstThenWhatSomebodyAsksFor()
    {
        using var game = New(Goals.Quest(4, 1), Goals.Quest(1, 99), Goals.Quest(3, 99, isGolden: true), Goals.Quest(2, 99), Goals.Quest(5, 1, isGolden: true));
        game.Player.NumberOfClicks = 1;
        // One click finishes 4 and 5, so these lead. Within both groups the golden one stands
        // first: 5 before 4, and 3 before 1 and 2.
        Assert.Equal([5, 4, 3, 1, 2], Goals.Ids(GameManager.Quests.GetQuests()));
    }

    /// <summary>
    /// Claiming all costs 2 gems, so 5 become 3. Three quests are done and bring 1 + 2 + 3 = 6
    /// fossils, while the fourth needs 99 clicks. With a single gem nothing is claimed, not even a
    /// part, and the gem stays.
    /// </summary>
    [Theory]
    [InlineData(5, true, 3, 3, 4, 6)]
    [InlineData(1, false, 1, 0, 0, 0)]
    public void AllAreClaimedAtOneSmallPriceOrNone(int gems, bool isClaimed, int left, uint finished, int notices, double fossils)
    {
        using var game = New(Goals.Quest(1, 1), Goals.Quest(2, 1), Goals.Quest(3, 1, isGolden: true), Goals.Quest(4, 99));
        game.Player.NumberOfClicks = 1;
        game.Pocket.Premium.Initialize(gems);
        var heard = 0;
        EventManager.OnQuestsStateChanged += () => heard++;
        Assert.Equal(isClaimed, GameManager.Quests.ClaimAll());
        Assert.Equal((left, finished, notices, fossils), (game.Pocket.Premium.Amount, game.Player.FinishedQuests, heard, game.Inventory.GetAmount(Goals.Fossil)));
        Assert.Equal(!isClaimed, game.Alerts.Contains("NOT_ENOUGH_GEMS_ALERT"));
        // Now there is nothing to claim, and that costs nothing.
        Assert.False(isClaimed && GameManager.Quests.ClaimAll());
        Assert.Equal(left, game.Pocket.Premium.Amount);
    }

    [Fact]
    public void ABigBangTakesOnlyWhatTheRunHasBrought()
    {
        using var game = New(Goals.Quest(1, 5), Goals.Quest(2, 1, isGolden: true));
        game.Player.NumberOfClicks = 1;
        // The golden quest is done already, but it does not count here; only the plain one at five
        // clicks does.
        Assert.False(GameManager.Quests.AreAnyQuestsToClaim());
        game.Player.NumberOfClicks = 5;
        Assert.True(GameManager.Quests.AreAnyQuestsToClaim());
    }

    [Fact]
    public void RulesThatNameQuestsFollowThem()
    {
        using var game = New(Goals.Quest(1, 5));
        // There is no quest 99, so the third rule must stay locked even when quest 1 is done.
        var (done, claimed, unknown) = (new Requirements { RequiredQuests = [1] }, new Requirements { RequiredClaimedQuests = [1] }, new Requirements { RequiredQuests = [1, 99] });
        Assert.Equal((false, false, false), (done.IsUnlocked(), claimed.IsUnlocked(), unknown.IsUnlocked()));
        game.Player.NumberOfClicks = 5;
        // Being done is enough for RequiredQuests, while RequiredClaimedQuests also wants the
        // reward taken.
        Assert.Equal((true, false, false), (done.IsUnlocked(), claimed.IsUnlocked(), unknown.IsUnlocked()));
        GameManager.Quests.GetById(1)!.Claim();
        Assert.True(claimed.IsUnlocked());
    }

    private static ModelGame New(params List<QuestModel> quests)
    {
        var game = new ModelGame([new ItemModel { Id = Goals.Fossil, NameTag = "Fossil" }]);
        game.Player.IterationData ??= new IterationData();
        GameManager.Quests.Refresh(quests);
        return game;
    }
}
