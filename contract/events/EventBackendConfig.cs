using Tarvello;

namespace TarvelLogic;

public enum EventModelType
{
    Unknown = 0,
    SpinEvent = 1,
    CardsEvent = 2,
    CraftEvent = 3,
    MiniGame = 4,
    Shop = 5,
    BoardGame = 6,
    ExperienceBooster = 7,
}

/// <summary>The rules and prizes of an event. Only the settings of its own kind are there, and of the extras only those that it has.</summary>
public sealed class EventBackendConfig
{
    public int EventId { get; set; }

    public bool IsMineCollectable { get; set; }
    public EventMineConfig? MineConfig { get; set; }

    /// <summary>Its things stand about in the world, to be tapped.</summary>
    public bool IsWorldCollectable { get; set; }
    public EventWorldCollectableConfig? WorldCollectableConfig { get; set; }

    /// <summary>It puts something into the chests of the daily tasks.</summary>
    public bool IsDailyQuestMilestoneCollectable { get; set; }
    public EventDailyQuestCollectableConfig? DailyQuestCollectableConfig { get; set; }

    public bool IsQuestCollectable { get; set; }
    public EventQuestsBackendConfig? EventQuestsBackendConfig { get; set; }

    /// <summary>It adds something to the milestones of the guild party.</summary>
    public bool IsGuildPartyMilestoneRewardsActive { get; set; }
    public EventGuildPartyMilestonesConfig? EventGuildPartyMilestonesConfig { get; set; }

    public EventModelType EventModelType { get; set; }
    public SpinEventBackendConfig? SpinConfig { get; set; }
    public EventShopBackendConfig? ShopConfig { get; set; }
    public EventCardsBackendConfig? CardsConfig { get; set; }
    public EventCraftsConfig? CraftConfig { get; set; }
    public EventMinigameConfig? MiniGameConfig { get; set; }
    public EventExperienceBoosterBackendConfig? ExperienceBoosterBackendConfig { get; set; }

    /// <summary>The item that the event is about; 0 without one.</summary>
    public int GetTokenId() =>
        SpinConfig?.Token?.TemplateId ?? ShopConfig?.TokenId ?? CardsConfig?.TokenId ?? CraftConfig?.TokenId ?? MiniGameConfig?.TokenId ?? 0;
}

public sealed class EventMineConfig
{
    public ItemAmountModel? Item { get; set; }

    /// <summary>In percent.</summary>
    public int Chance { get; set; }
}

public sealed class EventWorldCollectableConfig
{
    public ItemAmountModel? CollectableItem { get; set; }

    /// <summary>Seconds until the next one.</summary>
    public int WorldCollectableSpawnTimeDuration { get; set; }
}

public sealed class EventDailyQuestCollectableConfig
{
    /// <summary>One for each chest, the first chest's first.</summary>
    public List<ItemAmountModel> DailyTaskMilestones { get; set; } = [];
}

public sealed class EventGuildPartyMilestonesConfig
{
    /// <summary>One for each milestone, the first one's first.</summary>
    public List<RewardModel> Rewards { get; set; } = [];
}

/// <summary>A wheel with prizes.</summary>
public sealed class SpinEventBackendConfig
{
    public ItemAmountModel? Token { get; set; }

    /// <summary>Of one spin, in tokens.</summary>
    public ItemAmountModel? Price { get; set; }

    /// <summary>The prizes as they lie on the wheel.</summary>
    public List<ItemAmountModel> Items { get; set; } = [];

    /// <summary>About what each of them is worth in gems. Of several at once the best is shown largest.</summary>
    public List<double> Worths { get; set; } = [];

    public int SecondsBeforeVideo { get; set; }

    /// <summary>Of the first, second, ... spin that is paid in gems. There are no more than these.</summary>
    public List<double> GemPrices { get; set; } = [];

    public ItemAmountModel? VideoReward { get; set; }
}

public sealed class EventShopBackendConfig
{
    public List<ShopOfferModel> Offers { get; set; } = [];
    public int TokenId { get; set; }
}

/// <summary>Cards that lie face down.</summary>
public sealed class EventCardsBackendConfig
{
    public List<EventCardBackendConfig> PossibleCards { get; set; } = [];
    public List<int> GemsPrices { get; set; } = [];

    /// <summary>What a card is opened with. How many, <see cref="OpenCardPrices"/> says.</summary>
    public ItemAmountModel? ActionItem { get; set; }

    public ItemAmountModel? VideoReward { get; set; }
    public ItemAmountModel? ResetBoardPrice { get; set; }

    /// <summary>Of the first, second, ... card of a board; the last price goes on.</summary>
    public List<int> OpenCardPrices { get; set; } = [];

    /// <summary>In seconds.</summary>
    public int VideoCooldown { get; set; }

    public int TokenId { get; set; }
}

public sealed class EventCardBackendConfig
{
    public int Id { get; set; }
    public ItemAmountModel? Item { get; set; }
}

public sealed class EventCraftsConfig
{
    public List<EventCraftModel> Crafts { get; set; } = [];
    public int TokenId { get; set; }
}

public sealed class EventCraftModel
{
    public int Id { get; set; }
    public List<ItemAmountModel> Rewards { get; set; } = [];
    public List<ItemAmountModel> Ingredients { get; set; } = [];

    /// <summary>How often each player may; 0 is without limit.</summary>
    public int Limit { get; set; }

    public bool ToGuildInventory { get; set; }
    public bool IsLeaderOnlyCraft { get; set; }
}

/// <summary>A game of skill.</summary>
public sealed class EventMinigameConfig
{
    public int AutoPlayGemsPrice { get; set; }
    public int AverageAutoplayScore { get; set; }

    /// <summary>The most points that a round is worth.</summary>
    public int PointsLimit { get; set; }

    /// <summary>Of the first, second, ... retry.</summary>
    public List<double> GemsPrices { get; set; } = [];

    public ItemAmountModel? TryPrice { get; set; }

    /// <summary>A point earns one of these.</summary>
    public int TokenId { get; set; }
}
