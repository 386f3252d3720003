using Tarvello;

/// <summary>What the soul of the god can become, and at what risk. Game and server go by the same document.</summary>
public sealed class SoulOfTheGodConfigModel
{
    /// <summary>In percent, by the number of enhancements already done; the last one serves for all that follow.</summary>
    public List<int> Chances { get; set; } = [];

    public List<SoulEnhanceBoosterItemConfigModel> Boosters { get; set; } = [];
    public List<SoulEffectConfigModel> Effects { get; set; } = [];

    public int CatalystId { get; set; }
    public float CatalystBaseChance { get; set; }
    public float CatalystMineLevelChanceUpgrade { get; set; }
    public double CatalystPerLevelReset { get; set; }

    public int EssenceId { get; set; }
    public float EssenceMineLevelChanceUpgrade { get; set; }
    public float EssenceBaseChance { get; set; }
    public double EssencePerLevelReset { get; set; }

    public int ActivityBoxId { get; set; }
    public double ActivityBoxesPerLevelReset { get; set; }
}

namespace Tarvello
{
    /// <summary>A powder that raises the chance by so many percentage points.</summary>
    public sealed class SoulEnhanceBoosterItemConfigModel
    {
        public int ItemId { get; set; }
        public int BoostValue { get; set; }
    }

    /// <summary>What each enhancement of one kind adds, and the stone that it takes.</summary>
    public sealed class SoulEffectConfigModel
    {
        /// <summary>A <see cref="TarvelLogic.SoulOfTheGodEnhanceType"/>.</summary>
        public int EnhanceId { get; set; }

        public int EnhanceStoneItemId { get; set; }
        public double Value { get; set; }

        /// <summary>How often it can be gained; below 1 there is no end.</summary>
        public int Cap { get; set; }
    }
}

namespace TarvelLogic
{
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
}
