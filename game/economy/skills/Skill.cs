namespace TarvelLogic;

/// <summary>One of the skills of a level, of which the player chooses one. The choice outlives every big bang.</summary>
public sealed class Skill
{
    private const int NeverReached = 999;

    public int Id { get; set; }

    /// <summary>Its Level is the skill's place in the tree.</summary>
    public Requirements? UnlockRequirement { get; set; }

    public SkillType Type { get; set; }

    /// <summary>A share; seconds for <see cref="SkillType.ResearchTimeModifier"/>, points for the catalyst and for enhancing the soul.</summary>
    public float Modifier { get; set; }

    public int RequiredLevel()
    {
        if (UnlockRequirement is { } requirement)
            return requirement.Level;
        Log.Error("Skill unlock requirement is null");
        return NeverReached;
    }

    public bool IsChosen() => GameManager.PlayerOrNone?.IsSkillActive(Id) == true;

    public bool IsAbleToChoose() => !GameManager.Player.IsSkillChosenOnLevel(RequiredLevel()) && UnlockRequirement?.IsUnlocked() == true;

    public void Choose()
    {
        if (IsAbleToChoose())
            GameManager.Player.ActivateSkill(Id, RequiredLevel());
        else
            Log.Warning("Cannot choose skill, it is not able to choose");
    }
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
