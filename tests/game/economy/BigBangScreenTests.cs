/*
 * Plays the big bang page to see when it asks before ending a run, and works out extra levels with
 * small numbers that can be followed by hand.
 */
namespace Tarvello.Tests;

public sealed class BigBangScreenTests
{
    private const int NextEon = 2;

    /// <summary>On levels that need 100, 200 and 300. Whoever would lose more than he wins is asked first; past the last level it is an extra one that counts.</summary>
    [Theory]
    [InlineData(0, 50, false, "BIG_BANG_TOO_EARLY")]
    [InlineData(0, 150, false, "")]
    [InlineData(0, 150, true, "BIG_BANG_EON_ON_ITS_WAY")]
    [InlineData(700, 150, false, "BIG_BANG_TOO_EARLY")]
    public void ARunIsNotEndedForNothing(double experience, double watts, bool isEonOnItsWay, string question)
    {
        using var game = new ScreensGame(ages: [new() { Id = NextEon, Type = AgeType.Proterozoik }]);
        GameManager.Config.LevelThresholds = [100, 200, 300];
        GameManager.Config.ExperiencePerWatt = 1;
        GameManager.Player.IsTutorialFinished = true;
        GameManager.Player.AddExperience(experience);
        GameManager.Pocket.Watts.Initialize(watts);
        // With 150 watts the first level is reached and nothing is asked, so in the third case the
        // eon on its way is the only reason for the question.
        if (isEonOnItsWay)
            GameManager.Iteration.Data.CurrentAge = new() { Key = NextEon, Value = Timer.Timestamp() };
        game.Show(PopAbleType.BigBang);
        game.Click("Gain/Start");
        game.Wait(0.5);
        Assert.Equal(question, game.IsShown("Question") ? game.Text("Question/Content/Text") : "");
    }

    /// <summary>The first extra levels need 110, 121 and 133.1.</summary>
    [Theory]
    [InlineData(0, 109, 0, 1, false)]
    [InlineData(0, 110, 0, 1, true)]
    [InlineData(150, 300, 1, 3, true)]
    public void ExtraLevelsAreCountedLikeTheOthers(double experience, double gain, int level, int next, bool isNew)
    {
        using var game = new ScreensGame();
        // Extra level n needs 100 × 1.1^n, which gives the 110, 121 and 133.1 above.
        GameMaster.Firebase.Config.SetDefaults(new Dictionary<string, object> { ["extra_exp_formula_base"] = 100, ["extra_exp_formula_mul"] = 1.1 });
        // From 150, level 1 is passed at 110. Gaining 300 makes 450, beyond the 364.1 that three
        // levels need together but short of the fourth at 510.51, so next is 3. When no level is
        // gained, next is the coming one.
        var shown = LevelGain.OfExtra(experience, gain);
        Assert.Equal((level, next, isNew), (shown.Level, shown.Next, shown.IsNewLevel));
    }
}
