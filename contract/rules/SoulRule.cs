using TarvelLogic;

namespace Tarvello.Contract;

/// <summary>What the soul of the god is worth, and how likely its next enhancement succeeds.</summary>
public static class SoulRule
{
    /// <summary>In percent.</summary>
    /// <param name="level">Enhancements already done.</param>
    /// <param name="more">Percentage points from powder and skills.</param>
    public static int Chance(SoulOfTheGodConfigModel config, int level, int more) =>
        config.Chances.Count == 0 ? 0 : Math.Clamp(config.Chances[Math.Clamp(level, 0, config.Chances.Count - 1)] + more, 0, 100);

    public static bool Succeeds(int chance, Random luck) => luck.Next(100) < chance;

    /// <summary>What all enhancements of one kind add together, in the unit of that kind.</summary>
    public static double ValueOf(SoulOfTheGodConfigModel config, List<int>? enhances, SoulOfTheGodEnhanceType kind) =>
        config.Effects.Find(effect => effect.EnhanceId == (int)kind) is { } effect ? effect.Value * CountOf(enhances, effect.EnhanceId) : 0;

    public static bool IsCapReached(SoulEffectConfigModel effect, List<int>? enhances) => effect.Cap >= 1 && CountOf(enhances, effect.EnhanceId) >= effect.Cap;

    public static int CountOf(List<int>? enhances, int enhanceId) => enhances?.Count(id => id == enhanceId) ?? 0;

    /// <summary>What the player gets back for taking it apart: item id to a whole amount.</summary>
    public static Dictionary<int, double> RewardForReset(SoulOfTheGodConfigModel config, int level)
    {
        var reward = new Dictionary<int, double>();
        foreach (var (id, rate) in new[]
                 {
                     (config.CatalystId, config.CatalystPerLevelReset), (config.EssenceId, config.EssencePerLevelReset),
                     (config.ActivityBoxId, config.ActivityBoxesPerLevelReset),
                 })
        {
            if (Math.Round(level * rate, MidpointRounding.ToEven) is > 0 and var amount)
                reward[id] = reward.GetValueOrDefault(id) + amount;
        }

        return reward;
    }
}
