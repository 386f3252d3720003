namespace TarvelLogic;

public sealed class EventsProgressModel
{
    /// <summary>Rises with each change of the record. Answers can overtake each other: a lower number is an older record.</summary>
    public long Number { get; set; }

    public Dictionary<int, EventProgressModel> Progress { get; set; } = [];
}

/// <summary>A player's counters in one event. What the event does not have is absent.</summary>
public sealed class EventProgressModel
{
    public int EventId { get; set; }
    public EventSpinProgressModel? EventSpinProgress { get; set; }
    public EventCardsProgressModel? CardsProgressModel { get; set; }
    public ShopProgressModel? EventShopProgress { get; set; }
    public EventCraftProgressModel? CraftProgress { get; set; }
    public EventMinigameProgressModel? MiniGameProgress { get; set; }
    public EventQuestRequirementModel? QuestsProgress { get; set; }
    public List<int>? ClaimedQuests { get; set; }
}

public sealed class EventSpinProgressModel
{
    public int GemsBuyCount { get; set; }
    public double LastVideoTs { get; set; }
}

public sealed class EventCardsProgressModel
{
    public int GemsBuyCount { get; set; }
    public double LastVideoTs { get; set; }
    public List<EventCardProgressModel> Board { get; set; } = [];
}

public sealed class EventCardProgressModel
{
    public int CardId { get; set; }
    public bool IsDiscovered { get; set; }
}

public sealed class EventCraftProgressModel
{
    public Dictionary<int, int> CraftAmounts { get; set; } = [];
}

public sealed class EventMinigameProgressModel
{
    public int GemsRetryCount { get; set; }
}

/// <summary>In a quest the amounts it asks for, 0 for those it does not; in the progress the amounts reached.</summary>
public sealed class EventQuestRequirementModel
{
    public double XpToGainWithinEvent { get; set; }
    public int CollectedExpPots { get; set; }
    public int CollectedStaminaPots { get; set; }
    public int UsedStamina { get; set; }
    public int EnhanceTries { get; set; }
    public int DonateGuild { get; set; }
    public int CraftedEnhanceStones { get; set; }
    public int ClaimedDailyTasks { get; set; }
    public int CollectedPartyPoints { get; set; }
    public int ClaimedPartyMilestones { get; set; }
}
