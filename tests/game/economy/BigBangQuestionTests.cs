namespace Tarvello.Tests;

public sealed class BigBangQuestionTests
{
    private const int NextEon = 2;

    /// <summary>On levels that need 100, 200 and 300. Whoever would lose more than he wins is asked first; past the last level it is an extra one that counts.</summary>
    [Theory]
    [InlineData(0, 50, false, "BIG_BANG_TOO_EARLY")]
    [InlineData(0, 150, false, "")]
    [InlineData(0, 150, true, "BIG_BANG_EON_ON_ITS_WAY")]
    [InlineData(0, 50, true, "BIG_BANG_EON_ON_ITS_WAY")]
    [InlineData(700, 150, false, "BIG_BANG_TOO_EARLY")]
    public void ARunIsNotEndedForNothing(double experience, double watts, bool isEonOnItsWay, string question)
    {
        using var game = new ScreensGame(ages: [new() { Id = NextEon, Type = AgeType.Proterozoik }]);
        GameManager.Config.LevelThresholds = [100, 200, 300];
        GameManager.Config.ExperiencePerWatt = 1;
        GameManager.Player.IsTutorialFinished = true;
        GameManager.Player.AddExperience(experience);
        GameManager.Pocket.Watts.Initialize(watts);
        if (isEonOnItsWay)
            GameManager.Iteration.Data.CurrentAge = new() { Key = NextEon, Value = Timer.Timestamp() };
        game.Show(PopAbleType.BigBang);
        game.Click("Gain/Start");
        game.Wait(0.5);
        Assert.Equal(question.Length > 0 ? GameManager.Language.Get(question) : "", game.IsShown("Question") ? game.Text("Question/Content/Text") : "");
    }

    /// <summary>Past the last level, and when the plain big bang reaches it, potions only count in the rankings, and the page says so.</summary>
    [Theory]
    [InlineData(700)]
    [InlineData(300)]
    public void NoPotionIsDrunkInVain(double experience)
    {
        using var game = new ScreensGame(items: new ItemModel { Id = 116 });
        GameManager.Config.LevelThresholds = [100, 200, 300];
        GameManager.Config.ExperiencePerWatt = 1;
        GameManager.Player.AddExperience(experience);
        GameManager.Player.IsTutorialFinished = true;
        GameManager.Player.GetInventory().AddItem(GameManager.Config.ExpBoostPotionItemId, 1, 0);
        GameManager.Pocket.Watts.Initialize(2_000_000);
        game.Model.Login(new UserModel { UserId = "1" });
        game.Show(PopAbleType.BigBang);
        Assert.Equal((LevelBar.Exact(2_000_000), LevelBar.Exact(3_000_000), GameManager.Language.Get("BIG_BANG_POTION_TOP")),
            (game.Text("Gain/Experience/Amount"), game.Text("Potion/Boosted/Amount"), game.Text("Potion/Caption")));
        game.Click("Potion/Start Boosted");
        game.Wait(0.5);
        Assert.Equal(GameManager.Language.Get("BIG_BANG_POTION_QUESTION"), game.Text("Question/Content/Text"));
    }

    /// <summary>On levels that need 100, 200 and 300, of which the last has no skills; whatever is left over at it counts for the extra ones.</summary>
    [Theory]
    [InlineData(0, 150, "<color=#FFE48A>Level 2</color> brings a new skill to choose.")]
    [InlineData(0, 700, "<color=#FFE48A>Level 4</color>. New skills to choose: 2")]
    [InlineData(300, 1_050_000, "Level 4 · Extra level 1: all Jules +5%")]
    public void TheBigBangPromisesWhatComes(double experience, double watts, string promise)
    {
        using var game = new ScreensGame();
        GameManager.Config.LevelThresholds = [100, 200, 300];
        GameManager.Config.ExperiencePerWatt = 1;
        GameManager.Skills.Initialize(new GameSave { Skills = [new() { Id = 1, UnlockRequirement = new() { Level = 2 } }, new() { Id = 2, UnlockRequirement = new() { Level = 3 } }] });
        GameManager.Player.AddExperience(experience);
        GameManager.Pocket.Watts.Initialize(watts);
        game.Model.Login(new UserModel { UserId = "1" });
        game.Show(PopAbleType.BigBang);
        Assert.Equal(promise, game.Text("Gain/Promise"));
    }

    /// <summary>The first extra levels need 1,050,000, 1,102,500 and 1,157,625.</summary>
    [Theory]
    [InlineData(0, 1_049_999, 0, 1, false)]
    [InlineData(0, 1_050_000, 0, 1, true)]
    [InlineData(1_100_000, 2_300_000, 1, 3, true)]
    public void ExtraLevelsAreCountedLikeTheOthers(double experience, double gain, int level, int next, bool isNew)
    {
        using var game = new ScreensGame();
        var shown = LevelGain.OfExtra(experience, gain);
        Assert.Equal((level, next, isNew), (shown.Level, shown.Next, shown.IsNewLevel));
    }
}
