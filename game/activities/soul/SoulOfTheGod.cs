namespace TarvelLogic;

/// <summary>The stone that the player enhances for lasting effects.</summary>
public sealed class SoulOfTheGod
{
    public double GetPlayersSoulEffectValue(SoulOfTheGodEnhanceType type) => 0;
}

public enum SoulOfTheGodEnhanceType
{
    Unknown = 0,
    GuildDonateExpBoost = 1,
    ExperienceBoost = 2,
    StaminaAddition = 3,
    StaminaTimeCut = 4,
    EnergyIncome = 5,
    PowderIncome = 6,
    CatalystDropChance = 7,
    ExtraExperience = 8,
    ExtraExperienceBoost = 9,
}
