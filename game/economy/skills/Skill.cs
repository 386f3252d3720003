namespace TarvelLogic;

public sealed class Skill
{
    public int Id { get; set; }
    public Requirements? UnlockRequirement { get; set; }
    public SkillType Type { get; set; }
    public float Modifier { get; set; }
}

public enum SkillType
{
    Unknown = 0,
    JulesModifier = 1,
    WattsModifier = 2,
    ExperienceModifier = 3,
    ResearchTimeModifier = 4,
    IncomeTimeModifier = 5,
    PassiveIncomeMaxOfflineTimeModifier = 6,
    GuildDonateXpModifier = 7,
    GuildDonateCooldownModifier = 8,
    GiftsCooldownModifier = 9,
    AeonProcessCostModifier = 10,
    ExtraExpModifier = 11,
    ExtraExpBooster = 12,
    CatalystDropModifier = 13,
    EnhanceBoost = 14,
}
