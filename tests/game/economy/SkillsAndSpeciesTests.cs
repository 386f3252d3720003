/*
 * Checks the two lasting kinds of bonus: skills, which the player chooses by level and can reset,
 * and species, which count from the moment they are unlocked. Both tests hand their content to
 * ModelGame in a GameSave, choose or unlock it by id, and then compare the changed amounts with
 * sums worked out by hand.
 */
namespace Tarvello.Tests;

public sealed class SkillsAndSpeciesTests
{
    [Theory]
    [InlineData(SkillType.JulesModifier, 1000, 1250)]
    [InlineData(SkillType.ResearchTimeModifier, 1000, 999.75)]
    [InlineData(SkillType.IncomeTimeModifier, 1000, 750)]
    [InlineData(SkillType.AeonProcessCostModifier, 1000, 750)]
    [InlineData(SkillType.WattsModifier, 1000, 1250)]
    public void TheChosenSkillsOfAKindAddUp(SkillType type, double value, double expected)
    {
        // At level 5 skill 4 is out of reach, and skill 2 shares level 2 with skill 1, which is
        // chosen first. Skills 1 and 3 remain, together 0.25: 1000 becomes 1250 where the kind
        // adds and 750 where it lowers. Research time loses the 0.25 itself, giving 999.75.
        using var game = new ModelGame(save: new GameSave { Skills = [Skill(1, 2, type, 0.125f), Skill(2, 2, type, 0.5f), Skill(3, 3, type, 0.125f), Skill(4, 9, type, 1)] });
        Economy.SetLevel(game, 5);
        foreach (var id in new[] { 1, 2, 3, 4 })
            GameManager.Skills.GetById(id)!.Choose();
        Assert.Equal([1, 3], game.Player.ActiveSkills!);
        // Copied before the first call, because AddModifier changes value in place.
        var (large, small) = ((long)value, (int)value);
        GameManager.Skills.AddModifier(ref value, type);
        GameManager.Skills.AddModifier(ref large, type);
        GameManager.Skills.AddModifier(ref small, type);
        Assert.Equal(expected, value, 6);
        // Whole numbers are rounded down.
        Assert.Equal(((long)expected, (int)expected), (large, small));
        Assert.Equal((9, 2), (GameManager.Skills.GetHighestLevelWhereSkillAvaiable(), GameManager.Skills.GetSkillsForLevel(2)!.Count));

        // Enough Premium for the reset, which has to leave no modifier behind.
        game.Pocket.Premium.Initialize(1000);
        game.Player.ResetActiveSkillsByGems();
        Assert.Equal(0, GameManager.Skills.GetModifier(type));
    }

    [Fact]
    public void SpeciesRaiseTheIncomeOfTheirCurrencyForGood()
    {
        using var game = new ModelGame(save: new GameSave
        {
            Species =
            [
                Specie(1, CurrencyType.Basic, 0.05f), Specie(2, CurrencyType.Basic, 0.1f), Specie(3, CurrencyType.Watts, 0.5f),
                Specie(4, CurrencyType.Unknown, 9), Specie(5, CurrencyType.Basic, 9),
            ],
        });
        // Species 5 stays locked and species 4 has no real currency, so their large modifiers of 9
        // must not show in either sum.
        foreach (var id in new[] { 1, 2, 3, 4 })
            game.Player.UnlockSpecie(id);
        // Each gain is rounded up, so a small one grows as well.
        Assert.Equal(1151, game.Pocket.Jules.AddSingle(1000, false, false, Family.Unknown));
        Assert.Equal(1500, game.Pocket.Watts.AddSingle(1000, false, false, Family.Unknown));
        Assert.Equal((4, 5, 5), (GameManager.Species.GetCurrentlyUnlocked(), GameManager.Species.GetTotalSpeciesCount(), GameManager.Species.GetSpeciesFromAge(AgeType.Kambr).Count));
    }

    private static Skill Skill(int id, int level, SkillType type, float modifier) =>
        new() { Id = id, Type = type, Modifier = modifier, UnlockRequirement = new Requirements { Level = level } };

    private static Specie Specie(int id, CurrencyType currency, float modifier) =>
        new() { Id = id, BelongAge = AgeType.Kambr, CurrencyTypeModifier = currency, Modifier = modifier };
}
