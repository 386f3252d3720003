/*
 * Declares the state that is saved for the player, as properties that features read and write
 * directly or through this class's methods. Collections, inventories and the current run are null
 * until something fills them, so code that reads such a property directly must allow for null.
 * GetInventory, GetTrophies and GetAvatars avoid this by creating the inventory on first use. The
 * remaining VIP time is the exception to the saved state: it comes from the logged-in user.
 */
namespace TarvelLogic;

/// <summary>The saved player: all progress that outlives a big bang, and in <see cref="IterationData"/> the current run.</summary>
public sealed partial class Player
{
    /// <summary>Device time of the last tick or save; offline income counts from here.</summary>
    public double Timestamp { get; set; }

    /// <summary>
    /// UpdatePlayerSave reads a copy of this class with Json.NET, which matches properties by name,
    /// so a renamed property would start at its default when an older save is read.
    /// </summary>
    public ulong BoughtIncomeObjects { get; set; }
    /// <summary>
    /// The level is calculated from this and then cached. Raise it through AddExperience, which
    /// clears the cached level; a direct write after the level was read would leave the old level
    /// standing.
    /// </summary>
    public double Experience { get; set; }
    /// <summary>
    /// OnIncomeChanged keeps the larger of this and the current income, so a drop in income does
    /// not lower it.
    /// </summary>
    public double BiggestIncomePerSecond { get; set; }
    public double NextGuildShopVideoTs { get; set; }
    public int NumberOfWatchedGuildShopVideos { get; set; }
    public HashSet<int>? UnlockedSpecies { get; set; }
    public HashSet<int>? UnlockedAchievements { get; set; }
    public HashSet<int>? ClaimedAchievements { get; set; }
    public HashSet<int>? ActiveSkills { get; set; }
    public HashSet<int>? SkillsLevel { get; set; }
    public HashSet<int>? DisplayedSpecialOffers { get; set; }
    public HashSet<int>? ClaimedDailyLoginCalendar { get; set; }
    public HashSet<int>? BoostedParties { get; set; }
    public HashSet<int>? ClaimedGoldenQuests { get; set; }
    public Dictionary<int, double>? CraftsCooldowns { get; set; }
    public double CraftsReset { get; set; }
    public double LastSpecialOfferDisplay { get; set; }
    public int LastSpecialOfferId { get; set; }
    public int CurrentDailyLoginCalendarDay { get; set; }
    public Dictionary<int, int>? CraftsToday { get; set; }
    /// <summary>
    /// Holds fractions of gems, because a spending may add only a configured share of itself;
    /// GetPiggyBankValue rounds down for the payout.
    /// </summary>
    public float PiggyBank { get; set; }
    public Dictionary<int, int>? BoughtShopProducts { get; set; }
    public int PlayedTutorialVersion { get; set; }
    public bool IsTutorialFinished { get; set; }
    public bool IsGuildPromotionPanelAlreadyShown { get; set; }
    public bool IsAppReviewAlreadySeen { get; set; }
    public int TutorialStep { get; set; }
    public ulong NumberOfClicks { get; set; }
    public uint NumberOfEnhances { get; set; }
    public uint NumberOfCrafts { get; set; }
    public ulong NumberOfResearches { get; set; }
    public uint NumberOfDoneBigBangs { get; set; }
    /// <summary>
    /// Serves as the index into the list of gem prices for the next skill reset.
    /// </summary>
    public int NumberOfDoneSkillResetsByGems { get; set; }
    public uint NumberOfRefreshedShops { get; set; }
    public uint NumberOfGuildDonations { get; set; }
    public uint NumberOfGuildPartyMilestonesClaimed { get; set; }
    public uint NumberOfBlessingsGiven { get; set; }
    public uint NumberOfGiftsSended { get; set; }
    public bool SpecialOfferIsBought { get; set; }
    public double LastExpBoosterCollectTs { get; set; }
    public HashSet<int>? BoughtGuildPartyPackages { get; set; }
    public Dictionary<GameShopType, double>? ShopCreationTimestamp { get; set; }
    public Dictionary<GameShopType, int>? ShopsGemsRefreshCount { get; set; }
    public Dictionary<GameShopType, List<int>>? ChosenShopSlots { get; set; }
    public Dictionary<GameShopType, List<int>>? BoughtShopSlots { get; set; }
    public bool WasAllOldServerItemsTransitionedToNormal { get; set; }
    public HashSet<int>? DisplayedStories { get; set; }
    public HashSet<int>? DisplayedStoryHelpers { get; set; }
    public HashSet<int>? SeenGoldenQuests { get; set; }
    public uint FinishedQuests { get; set; }
    public double TotalEarnedWatts { get; set; }
    public double TotalEarnedGems { get; set; }

    /// <summary>The premium balance at the last save.</summary>
    public long Premium { get; set; }

    public Inventory? SaveAbleInventory { get; set; }
    public Inventory? Trophies { get; set; }
    public Inventory? Avatars { get; set; }
    public double LastDailyTasksReset { get; set; }
    public double LastShopsRefreshPriceReset { get; set; }
    public HashSet<int>? ClaimedDailyMilestones { get; set; }
    public HashSet<int>? ClaimedDailyTasks { get; set; }
    public Dictionary<TaskType, double>? DailyTasksProgress { get; set; }
    public HashSet<int>? PinnedDailyTasks { get; set; }
    public bool DailyTasksClaimed { get; set; }
    public bool IsNextBigBangBoosted { get; set; }
    /// <summary>
    /// Offer id to its price index and the time of the last purchase; an offer without an entry is
    /// at index 0.
    /// </summary>
    public Dictionary<int, OfferPurchaseData>? SpecialOfferIdToPurchasesData { get; set; }
    /// <summary>
    /// Duration of the shortest finished run; below 1 means that none is recorded yet.
    /// </summary>
    public double StopperRecord { get; set; }
    public bool IterationDataWasTransfered { get; set; }
    public bool IncomeObjectsWereTransfered { get; set; }
    public IterationData? IterationData { get; set; }
    public bool IsTermsOfServiceAndPrivacyPolicyAccepted { get; set; }
    public bool IsGDPRAgeGatePrivacyPopupCompleted { get; set; }
    public bool IsDataConsentAccepted { get; set; }
    public int SelectedAge { get; set; }
    public bool HasDoNotSellMyDataOptedOutAlertBeenShown { get; set; }
    public bool CompletePrivacy { get; set; }
    public bool OnePurchaseCompleted { get; set; }
    public bool FirstPurchaseBonusClaimed { get; set; }
    public VipStatusType VipStatus { get; set; }

    /// <summary>Takes what no longer exists out of the inventories of an installed save.</summary>
    public void Initialize()
    {
        GetInventory().Initialize();
        GetTrophies().Initialize();
        GetAvatars().Initialize();
    }

    /// <summary>
    /// Stores the new inventory in the save, so later calls return the same object and its changes
    /// are kept.
    /// </summary>
    public Inventory GetInventory() => SaveAbleInventory ??= new Inventory();

    public Inventory GetTrophies() => Trophies ??= new Inventory();

    public Inventory GetAvatars() => Avatars ??= new Inventory();

    public void DeleteInventory()
    {
        // Avatars stay. The next call of GetInventory or GetTrophies creates an empty one, and the
        // cache is reset only afterwards, so that what is calculated from then on finds the old
        // items gone.
        SaveAbleInventory = Trophies = null;
        GameManager.IncomeObjects.ResetCached();
    }

    /// <summary>
    /// Without a logged-in user the answer is 0, so IsVip is then false, whatever VipStatus holds.
    /// </summary>
    public int GetVipValiditySecondsLeft() =>
        GameManager.Backend.LoggedInUser is { } user ? Timer.GetSecondsLeft(user.VipValidity, true) : 0;

    /// <summary>
    /// Follows from the time left at each call, so it turns false when the seconds run out and no
    /// flag has to be cleared.
    /// </summary>
    public bool IsVip() => GetVipValiditySecondsLeft() > 0;
}
