using TarvelLogic;

namespace Tarvello.Contract;

/// <summary>What the skills of a guild are worth to its members, and what they may still cost.</summary>
public static class GuildSkillRule
{
    private static readonly double[] DefaultValues = [1, 0.75, 0.05, 0.02, 0.02, 0.02];

    /// <summary>However much shortens it, a tenth of the waiting time stays.</summary>
    private const double ShortestWait = 0.1;

    /// <summary>What one level of each skill brings, in the order of <see cref="GuildSkillType"/> from 1. A list that is too short doesn't count.</summary>
    public static IReadOnlyList<double> ValuesOf(NetworkConfig? config) =>
        config?.GuildSkillsValues is { } values && values.Count >= DefaultValues.Length ? values : DefaultValues;

    public static bool IsSkill(GuildSkillType type) => type is >= GuildSkillType.MoreMembers and <= GuildSkillType.GiftsCooldownModifier;

    public static int LevelOf(IEnumerable<GuildSkillInfoModel> skills, GuildSkillType type) =>
        skills.FirstOrDefault(skill => skill.Type == type)?.CurrentLevel ?? 0;

    public static double Total(IEnumerable<GuildSkillInfoModel> skills, GuildSkillType type, NetworkConfig? config) =>
        IsSkill(type) ? ValuesOf(config)[(int)type - 1] * LevelOf(skills, type) : 0;

    /// <summary>Each level gives a point, the first one too.</summary>
    public static int PointsLeft(ulong experience, IEnumerable<GuildSkillInfoModel> skills, NetworkConfig? config) =>
        GuildLevelRule.ProgressOf(experience, config).Level - skills.Sum(static skill => skill.CurrentLevel);

    public static int MostMembers(IEnumerable<GuildSkillInfoModel> skills, NetworkConfig config) =>
        config.GuildMaximumPlayers + (int)Total(skills, GuildSkillType.MoreMembers, config);

    /// <summary>Seconds from one donation of a member to his next.</summary>
    /// <param name="modifiers">What his own skills and items take off: 0.1 is a tenth.</param>
    public static double DonationCooldown(double modifiers, IEnumerable<GuildSkillInfoModel> skills, NetworkConfig config) =>
        config.GuildDonationCooldown * WaitLeft(modifiers, skills, GuildSkillType.DonateCooldownModifier, config);

    /// <summary>The share of a waiting time that a member's own skills and items and one of his guild leave.</summary>
    internal static double WaitLeft(double modifiers, IEnumerable<GuildSkillInfoModel> skills, GuildSkillType type, NetworkConfig config) =>
        Math.Max(ShortestWait, 1 - modifiers - Total(skills, type, config));
}
