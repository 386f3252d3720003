/*
 * Checks how achievements are reached, kept, listed and claimed. New starts a game model and
 * replaces its achievements with a small list from Goals, whose only demand is a number of taps,
 * so setting NumberOfClicks is enough to reach one. The tests then read the result from the model,
 * from requirements and from the row that the player sees.
 */
namespace Tarvello.Tests;

public sealed class AchievementTests
{
    [Fact]
    public void WhatIsReachedIsKeptOnceWhetherThePlayerLooksOrNot()
    {
        using var game = New(Goals.Achievement(1, 5), Goals.Achievement(2, 50));
        var unlocked = new List<int>();
        EventManager.OnAchievementUnlocked += unlocked.Add;
        for (var i = 0; i < 3; i++)
        {
            game.Player.NumberOfClicks = 5;
            GameManager.Achievements.Update();
        }

        Assert.Equal([1], unlocked);
        // Id 99 belongs to no achievement in the list and does not block the requirement, whereas
        // 2 exists, is not reached, and does.
        Assert.True(new Requirements { RequiredAchievements = [1, 99] }.IsUnlocked());
        Assert.False(new Requirements { RequiredAchievements = [1, 2] }.IsUnlocked());
    }

    /// <summary>A big bang takes eons, researches and income. Its row says so in words, numbers and stars.</summary>
    [Fact]
    public void WhatWasReachedCanStillBeClaimedWhenItHoldsNoMore()
    {
        using var game = New(Goals.Achievement(1, 5), Goals.Achievement(2, 50));
        game.Player.NumberOfClicks = 5;
        // Taken while the five taps still count. The same row must come back after the taps drop
        // to 0, with its progress text and enabled button, because Update has recorded the
        // achievement in between.
        var before = Row();
        GameManager.Achievements.Update();
        game.Player.NumberOfClicks = 0;
        Assert.Equal(before, Row());
        Assert.Equal([1, 2], Goals.Ids(GameManager.Achievements.GetSorted()));
        Assert.Equal(1, BadgeActions.AchievementsToClaim());
        Assert.True(GameManager.Achievements.GetById(1)!.Claim());
        Assert.False(GameManager.Achievements.GetById(1)!.Claim());

        static (string, string, bool) Row()
        {
            var cell = AchievementCell.Create();
            cell.Get<AchievementCell>()!.ScrollCellIndex(1, GameManager.Achievements.GetById(1)!);
            var row = cell.GetInChildren<AchievementSlotBehaviour>().First();
            return (row._requirement.Text, row._progress.Text, row._claimButton.IsEnabled);
        }
    }

    /// <summary>A chain of three beside one that stands alone: what is listed after so many taps and claims, and how many stars are lit.</summary>
    [Theory]
    [InlineData(0, 0, "1:0 9:0")]
    [InlineData(6, 0, "1:1 9:0")]
    [InlineData(6, 1, "2:1 9:0")]
    [InlineData(30, 0, "1:1 9:0")]
    [InlineData(30, 2, "3:3 9:0")]
    [InlineData(30, 3, "3:3 9:0")]
    [InlineData(40, 3, "9:3 3:3")]
    [InlineData(40, 4, "3:3")]
    public void AChainIsOneRowWithItsStars(ulong taps, int claims, string expected)
    {
        using var game = New(Goals.Achievement(1, 5, 1), Goals.Achievement(2, 10, 2, 1), Goals.Achievement(3, 20, 3, 2), Goals.Achievement(9, 40));
        game.Player.NumberOfClicks = taps;
        // Taking the lowest claimable id climbs the chain in order, since 2 needs 1 and 3 needs 2.
        // With 40 taps the claims are 1, 2, 3 and then 9. Links that are reached wait until the
        // one before is claimed: 30 taps without a claim list only 1. The last link stays listed
        // after its claim, while 9 disappears.
        for (var i = 0; i < claims; i++)
            Assert.True(GameManager.Achievements.GetSorted().Where(static one => one.IsAbleToBeClaimed).MinBy(static one => one.Id)!.Claim());
        Assert.Equal(expected, string.Join(' ', GameManager.Achievements.GetSorted().Select(static one => $"{one.Id}:{AchievementSlotBehaviour.LitStars(one)}")));
        // Claimed achievements must not add to the count of finished quests.
        Assert.Equal(0u, game.Player.FinishedQuests);
    }

    /// <summary>
    /// The rewards in Goals consist of fossils, so the item is part of the content. The caller
    /// disposes the game.
    /// </summary>
    private static ModelGame New(params List<AchievementModel> achievements)
    {
        var game = new ModelGame([new ItemModel { Id = Goals.Fossil, NameTag = "Fossil" }]);
        GameManager.Achievements.Refresh(achievements);
        return game;
    }
}
