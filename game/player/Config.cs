using System.Runtime.Serialization;

namespace TarvelLogic;

/// <summary>The numbers of the game. They travel in the save and are replaced by a newer version from the server.</summary>
public sealed class Config
{
    public int Version { get; set; }
    public int ResearchWatchAdSecondsValue { get; set; } = 1800;
    public int MinimumSecondsForAd { get; set; } = 300;
    public int PremiumCostOfDailyTaskSkip { get; set; }
    public float PiggyBankModifier { get; set; } = 1;
    public float ModifierPerEnhanceStep { get; set; } = 0.05f;
    public float ExperiencePerWatt { get; set; }
    public int MaxAllButtonCost { get; set; } = 2;
    public int ClaimAllGiftsCost { get; set; } = 2;
    public int MaxAllButtonMinLevel { get; set; } = 5;
    public int AutobotItemId { get; set; } = 50;
    public int AutoresearchItemId { get; set; } = 118;
    public int DefaultAvatarId { get; set; } = 36;
    public List<ulong>? LevelThresholds { get; set; }
    public List<int>? SkillTreeResetGemsCost { get; set; }
    public List<int>? GameShopRefreshGemsCost { get; set; }
    public int TicketItemId { get; set; } = 88;
    public int GuildPartySpecialOfferId { get; set; } = 25;
    public int EnhanceSpecialOfferId { get; set; } = 37;
    public int MineSpecialOfferId { get; set; } = 38;
    public int ExpBoostPotionItemId { get; set; } = 116;
    public int MinePotionId { get; set; } = 119;
    public int GreenMineElementId { get; set; } = 120;
    public int IceMineElementId { get; set; } = 121;
    public int YellowMineElementId { get; set; } = 122;
    public int FireMineElementId { get; set; } = 123;
    public List<int>? EnhantBoostersItemIds { get; set; }

    /// <summary>Taken out of every inventory when it is loaded.</summary>
    public List<int> RemovedItemsIds { get; set; } = [118];

    public int DailyTasksMaxProgress { get; set; } = 10000;
    public double TimeBetweenGifts { get; set; }
    public double MaxSecondsOffPassiveIncome { get; set; } = 3600;

    /// <summary>The video that multiplies what an absence earned rests this long, or nobody would get anywhere without it.</summary>
    public double SecondsBetweenMultipliedIncomes { get; set; }

    /// <summary>For shorter absences no video multiplies the income.</summary>
    public double LeastSecondsOfMultipliedIncome { get; set; }

    public AgeType CurrentLastAgeType { get; set; }
    public int IdOfitemThatResetsSkillTree { get; set; }
    public List<int>? AlwaysUnlockedAvatars { get; set; }
    public List<int>? GemsPricesForMultipleCraftsAmount { get; set; }

    // Nothing reads these. Saves and servers still bring them along.
    public int TutorialVersion { get; set; }
    public int SecondsBetweenGifts { get; set; } = 120;
    public int NumberOfDailyTasksPerDay { get; set; } = 3;
    public List<int>? ListOfMineTrophiesIds { get; set; }
    public Reward? DailyTasksReward { get; set; }

    /// <summary>Reading adds to the list that the constructor made, so what was saved with it comes twice.</summary>
    [OnDeserialized]
    private void DropDuplicates(StreamingContext context) => RemovedItemsIds = [.. RemovedItemsIds.Distinct()];
}
