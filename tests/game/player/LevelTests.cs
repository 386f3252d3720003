/*
 * Checks how experience turns into levels. Up to the end of the config's table, Player derives
 * level, rest and progress from the total experience; ExtraLevelInformation does the same with
 * thresholds that grow by 5 percent per level. The logged-in user's extra levels raise income. The
 * last test covers the waiting time of the experience booster.
 */
namespace Tarvello.Tests;

public sealed class LevelTests
{
    /// <summary>
    /// Thresholds are the cost of each level, not running totals: 150 pays 100 for level 1 and
    /// leaves 50 of 200, a progress of 0.25. The 9e30 exceeds the range of ulong and must still end
    /// at the top level. Without a table, level 1 is already the highest.
    /// </summary>
    [Theory]
    [InlineData(new ulong[] { 100, 200 }, 0, 1, 0, 100, 0, false)]
    [InlineData(new ulong[] { 100, 200 }, 99.7, 1, 99, 100, 0.99f, false)]
    [InlineData(new ulong[] { 100, 200 }, 150, 2, 50, 200, 0.25f, false)]
    [InlineData(new ulong[] { 100, 200 }, 300, 3, 0, 0, 0, true)]
    [InlineData(new ulong[] { 100, 200 }, 9e30, 3, 0, 0, 0, true)]
    [InlineData(null, 500, 1, 0, 0, 0, true)]
    public void ALevelFollowsFromTheExperience(ulong[]? thresholds, double exp, int level, double onLevel, ulong needed, float progress, bool isMax)
    {
        using var game = new ModelGame(save: new GameSave { Config = new Config { LevelThresholds = thresholds?.ToList() } });
        game.Player.AddExperience(exp);
        // A negative gain changes nothing, so the experience below is still the first amount.
        game.Player.AddExperience(-5);
        Assert.Equal(
            (exp, level, onLevel, needed, progress, isMax),
            (game.Player.Experience, game.Player.GetCurrentLevel(), game.Player.GetExpOnCurrentLevel(),
                game.Player.GetExpNeededForNextLevel(), game.Player.GetCurrentProgress(), game.Player.IsMaxLevelReached()));
    }

    /// <summary>
    /// The first extra level costs 1,000,000 * 1.05 and the second 1.05 times that, 1,102,500. The
    /// last case pays for both and keeps 7.
    /// </summary>
    [Theory]
    [InlineData(0, 0, 0)]
    [InlineData(1_050_000, 1, 0)]
    [InlineData(1_050_000 + 1_102_500 + 7, 2, 7)]
    public void LevelsPastTheTableGrowByAFixedFactor(double experience, int level, double rest)
    {
        using var game = new ModelGame();
        var extra = new ExtraLevelInformation(experience);
        Assert.Equal(level, extra.Level);
        Assert.Equal(rest, extra.ExpOnCurrentLevel, 3);
        Assert.Equal(1_000_000 * Math.Pow(1.05, level + 1), extra.ExpNeededForNextLevel, 3);
    }

    [Fact]
    public void TheyRaiseTheIncomeOfWhoeverIsLoggedIn()
    {
        using var game = new ModelGame();
        Assert.Equal(0, game.Player.GetExtraExperienceBoostValue());
        game.Login(new UserModel { ExtraExperience = 13_300_000 });
        // Ten levels cost about 13.21 million together, and the eleventh would need 1.71 million
        // more. Each gives 0.05, so a gain of 10 becomes 15.
        Assert.Equal(10, GameManager.Backend.LoggedInUser!.GetExtraLevelInformation().Level);
        Assert.Equal(0.5, game.Player.GetExtraExperienceBoostValue(), 6);
        Assert.Equal(15, game.Pocket.Jules.AddSingle(10, false, false, Family.Unknown), 6);
    }

    [Fact]
    public void AnExperienceBoosterComesEverySixHours()
    {
        using var game = new ModelGame();
        // A player who has not collected a booster yet need not wait.
        Assert.True(game.Player.IsAbleToClaimExpBooster());
        game.Player.LastExpBoosterCollectTs = ModelGame.Start;
        game.Clock.Advance(0.5);
        // 21,599.5 seconds are left and are rounded up, so the wait does not look shorter than it
        // is.
        Assert.Equal(21600, game.Player.GetSecondsLeftOfExpBoostCooldown());
        game.Clock.Advance(21599.5);
        Assert.True(game.Player.IsAbleToClaimExpBooster());
    }
}
