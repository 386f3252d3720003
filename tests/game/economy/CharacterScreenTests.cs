/*
 * Drives the character popup and the statistics popup as a player would, by paths of scene names,
 * and checks both the texts and the model behind them. New builds a game with two trophies, one
 * reset item and four skills, and lifts the player to the wanted level through experience. Clicks
 * that open a question or start an animation are followed by a Wait, since the next element is
 * only there after some time.
 */
namespace Tarvello.Tests;

/// <summary>The player's own screen: skills, trophies, faces and his statistics.</summary>
public sealed class CharacterScreenTests
{
    private const int ResetItem = 55;
    private const int Cup = 300;
    private const int Skull = 301;

    [Fact]
    public void OneSkillOfALevelIsChosenAndAResetOpensAllAgain()
    {
        // Level 3 opens the two skills of level 2 and leaves those of level 9 behind their lock.
        using var game = New(level: 3);
        game.Show(PopAbleType.Character, CharacterPopupBehaviour.Tab.Skills);
        Assert.Equal("+5%", game.Text("Level 2/More Jules/Value"));
        Assert.Equal("-1:30", game.Text("Level 2/Quick minds/Value"));
        Assert.True(game.IsShown("Level 9/Lock"));
        game.Click("Level 2/More Jules");
        game.Wait(0.3);
        game.Click("Question/Yes");
        game.Wait(1);
        Assert.True(GameManager.Skills.GetById(21)!.IsChosen());
        // Choosing one skill closes its whole level: the chosen one cannot be chosen again, and
        // its neighbour is no longer on offer until a reset.
        Assert.Equal((false, false), (game.IsEnabled("Level 2/More Jules"), game.IsEnabled("Level 2/Quick minds")));
        Assert.True(game.Find("Level 2/Quick minds").Get<CanvasGroup>()!.Alpha < 0.9f);

        game.Click("Foot/Reset");
        game.Wait(0.3);
        game.Click("Question/Yes");
        game.Wait(1);
        // The reset uses up the only reset item that New handed out, and the skill that was passed
        // over can be chosen again.
        Assert.Equal((true, 0), (game.IsEnabled("Level 2/Quick minds"), game.Model.Inventory.GetAmount(ResetItem)));
    }

    /// <summary>
    /// Modifiers come in different units. Those for Jules, gifts and aeon costs are shares, so 0.05
    /// reads as 5%; those for enhancing and catalysts are percent already, so 5 reads as 5%.
    /// Research time is in seconds, and 90 becomes 1:30. The sign tells whether the skill adds or
    /// takes away, and an unknown type gives an empty text.
    /// </summary>
    [Theory]
    [InlineData(SkillType.ResearchTimeModifier, 90, "-1:30")]
    [InlineData(SkillType.GiftsCooldownModifier, 0.05f, "-5% <sprite=\"text_icons\" index=5>")]
    [InlineData(SkillType.AeonProcessCostModifier, 0.05f, "-5%")]
    [InlineData(SkillType.EnhanceBoost, 5, "+5%")]
    [InlineData(SkillType.CatalystDropModifier, 5, "+5%")]
    [InlineData(SkillType.JulesModifier, 0.05f, "+5%")]
    [InlineData(SkillType.Unknown, 1, "")]
    public void ASkillSaysWhatItChanges(SkillType type, float modifier, string text)
    {
        using var game = New(level: 1);
        Assert.Equal(text, SkillSlot.ValueOf(new Skill { Type = type, Modifier = modifier }));
    }

    [Fact]
    public void OnlyWonTrophiesAreLitAndNewOnesAreCountedUntilSeen()
    {
        using var game = New(level: 1);
        GameManager.Player.GetTrophies().AddItem(Cup, 3, 0);
        // The badge counts kinds of trophies and not pieces, so three cups are one new trophy.
        Assert.Equal(1, BadgeActions.NotSeenTrophies());
        game.Show(PopAbleType.Character, CharacterPopupBehaviour.Tab.Trophies);
        Assert.Equal((1, 0), (LightOf(game, "Star map"), LightOf(game, "Cave skull")));
        Assert.Equal("x3", game.Text("Star map/Amount"));
        // Opening the tab is what marks trophies as seen. The badge has to be read once before
        // Show, or there would be nothing to compare with.
        Assert.Equal(0, BadgeActions.NotSeenTrophies());
        game.Click("Cabinet/Shelves/Cave skull");
        // A trophy that was never won stays dark but can be tapped; the tap answers with an alert.
        Assert.Contains("TROPHY_OF_PARTIES_ALERT", game.Model.Alerts);
    }

    [Fact]
    public void TheProfileShowsWhatHasGrownSinceMidnight()
    {
        using var game = New(level: 1);
        GameManager.Player.FinishedQuests = 12;
        // The 12 quests become the old value here, and the 18 set afterwards are the current one,
        // hence the +6. Research has not moved, and its difference stays empty instead of showing
        // a zero.
        GameManager.Statistics.SaveCurrentStatsAsLastStats();
        GameManager.Player.FinishedQuests = 18;
        // One kind of stone after the other.
        game.Model.Login(new UserModel { UserId = "1", Enhances = [5, 6, 2] });
        game.Show(PopAbleType.Statistics);
        Assert.Equal("3", game.Text("Soul Stone/Badge"));
        Assert.Contains("+6", game.Text("Quests done/Difference"), StringComparison.Ordinal);
        Assert.StartsWith("18 ", game.Text("Quests done/Values"));
        Assert.Equal("", game.Text("Research done/Difference"));
    }

    private static float LightOf(ScreensGame game, string trophy) => game.Find(trophy + "/Light").Get<CanvasGroup>()!.Alpha;

    private static ScreensGame New(int level)
    {
        var game = new ScreensGame(items:
        [
            new() { Id = ResetItem }, new() { Id = Cup, Type = ItemType.Trophy, NameTag = "TROPHY_STAR_MAP", Graphic = "amphora" },
                new() { Id = Skull, Type = ItemType.Trophy, NameTag = "TROPHY_CAVE_SKULL", Graphic = "skull" },
        ]);
        GameManager.Config.IdOfitemThatResetsSkillTree = ResetItem;
        GameManager.Config.LevelThresholds = [100, 100, 100, 100];
        // A level costs 100 experience, so level 3 takes 200. Four thresholds lead to level 5 at
        // most, which keeps the skills of level 9 locked in every test.
        GameManager.Player.AddExperience(100 * (level - 1));
        game.Model.Inventory.AddItem(ResetItem, 1, 0);
        // The skills are put in after the game has been built, and must be there before a test
        // opens the popup.
        GameManager.Skills.Initialize(new GameSave
        {
            Skills = [Skill(21, SkillType.JulesModifier, 0.05f, 2), Skill(22, SkillType.ResearchTimeModifier, 90, 2),
                Skill(91, SkillType.JulesModifier, 1, 9), Skill(92, SkillType.WattsModifier, 1, 9)],
        });
        return game;
    }

    private static Skill Skill(int id, SkillType type, float modifier, int level) =>
        new() { Id = id, Type = type, Modifier = modifier, UnlockRequirement = new Requirements { Level = level } };
}
