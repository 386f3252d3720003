/*
 * Holds the value per level of each guild skill and the texts that describe it. GuildSkillsConfig
 * builds the list from the network configuration on first use and keeps it, and GetByType picks a
 * model by the number of its type.
 */
namespace TarvelLogic;

/// <summary>What one level of a guild skill is worth.</summary>
public sealed record GuildSkillModel(GuildSkillType Type, double ValuePerLevel)
{
    private string Percents => StringFormatter.FormatToPercents(ValuePerLevel);

    /// <summary>
    /// Member places are a whole number and lose any fraction; the other skills are shown as
    /// percentages. An unlisted type gives an empty text.
    /// </summary>
    public string GetDescription() => Type switch
    {
        GuildSkillType.MoreMembers => GameManager.Language.Get("GUILD_SKILL_DESCRIPTION_MEMBERS", (int)ValuePerLevel),
        GuildSkillType.EnergyIncome => GameManager.Language.Get("GUILD_SKILL_DESCRIPTION_MORE_ENERGY", Percents),
        GuildSkillType.PowderIncome => GameManager.Language.Get("GUILD_SKILL_DESCRIPTION_MORE_POWDER", Percents),
        GuildSkillType.DonateModifier => GameManager.Language.Get("GUILD_SKILL_DESCRIPTION_DONATE", Percents),
        GuildSkillType.DonateCooldownModifier => GameManager.Language.Get("GUILD_SKILL_DESCRIPTION_DONATE_COOLDOWN", Percents),
        GuildSkillType.GiftsCooldownModifier => GameManager.Language.Get("GUILD_SKILL_DESCRIPTION_GIFTS_COOLDOWN", Percents),
        _ => "",
    };
}

/// <summary>The values of the guild skills, taken from the current network configuration.</summary>
public sealed class GuildSkillsConfig
{
    private List<GuildSkillModel>? _guildSkillModels;

    /// <summary>In the order of <see cref="GuildSkillType"/>, from 1.</summary>
    public List<GuildSkillModel> GetGuildSkillModels()
    {
        if (_guildSkillModels != null)
            return _guildSkillModels;
        var values = GuildSkillRule.ValuesOf(GameManager.Backend.NetworkConfiguration);
        // Skill 1 takes values[0], skill 3 takes values[2]. GetValues returns the enum sorted by
        // number, so GetByType can use the same shift; a gap in the numbers would break it.
        return _guildSkillModels = [.. Enum.GetValues<GuildSkillType>().Where(GuildSkillRule.IsSkill).Select(type => new GuildSkillModel(type, values[(int)type - 1]))];
    }

    public GuildSkillModel? GetByType(GuildSkillType type) => GuildSkillRule.IsSkill(type) ? GetGuildSkillModels()[(int)type - 1] : null;
}
