using TarvelLogic;

namespace Tarvello.Contract;

/// <summary>What may be sent to other players, and how often.</summary>
public static class GiftRule
{
    /// <summary>Seconds from one gift to the next for the same player.</summary>
    /// <param name="modifiers">What the sender's own skills and items take off: 0.1 is a tenth.</param>
    /// <param name="skills">Those of his guild.</param>
    public static double Cooldown(double modifiers, IEnumerable<GuildSkillInfoModel> skills, NetworkConfig config) =>
        config.MinTimeBetweenGifts * GuildSkillRule.WaitLeft(modifiers, skills, GuildSkillType.GiftsCooldownModifier, config);

    /// <summary>A gift is sent by what is in it. True when that is just what this package holds.</summary>
    public static bool Holds(RewardModel? package, IReadOnlyList<int> ids, IReadOnlyList<double> amounts)
    {
        if (package is not { Items.Count: > 0 } || ids.Count != amounts.Count || ids.Distinct().Count() != ids.Count)
            return false;
        var inside = package.Items.GroupBy(static item => item.TemplateId).ToDictionary(static group => group.Key, static group => group.Sum(static item => item.Amount));
        return inside.Count == ids.Count && ids.Index().All(entry => inside.TryGetValue(entry.Item, out var amount) && amount == amounts[entry.Index]);
    }
}
