using Newtonsoft.Json;

namespace TarvelLogic;

/// <summary>
/// The whole local save: the player, what authors made for him, and the state of it. A feature that brings content of its own adds
/// its member in its own folder, as another part of this class.
/// </summary>
public sealed partial class GameSave
{
    /// <summary>Of the game that wrote it: an older one knows by this that it may lose something of the save.</summary>
    public int Version { get; set; }

    /// <summary>Stands for the authored files whose entries lie in this save. Other files have another one, and then their entries take the place of these.</summary>
    [JsonProperty(NullValueHandling = NullValueHandling.Ignore)]
    public string? Content { get; set; }

    public Player Player { get; set; } = new();

    /// <summary>Ages, income objects and researches of an older layout, read once when such a save is converted.</summary>
    public Dictionary<int, AgeModel?>? Ages { get; set; }

    public Dictionary<int, IncomeObjectModel?>? IncomeObjects { get; set; }
    public Dictionary<CurrencyType, List<IncomeModyfierModel>>? CurrModifiers { get; set; }
    public Dictionary<int, ItemModel>? ItemTemplates { get; set; }
    public List<QuestModel>? Quests { get; set; }
    public List<AchievementModel>? Achievements { get; set; }
    public List<ResearchModel>? Researches { get; set; }

    [Authored("species")]
    public List<Specie>? Species { get; set; }

    [Authored("npc_offers")]
    public List<NpcOffer>? SpecialOffers { get; set; }

    [Authored("gifts")]
    public List<Gift>? GiftTemplates { get; set; }

    [Authored("shop_products")]
    public List<ShopProduct>? ShopProducts { get; set; }
    public Config? Config { get; set; }

    /// <summary>The run of an older layout; it moved into the player.</summary>
    public IterationData? IterationData { get; set; }

    [Authored("skills")]
    public List<Skill>? Skills { get; set; }

    [Authored("modifiers")]
    public Dictionary<int, Modifier>? Modifiers { get; set; }

    [Authored("crafts")]
    public List<CraftModel>? Crafts { get; set; }

    [Authored("loots")]
    public List<Loot>? Loots { get; set; }

    [Authored("daily_tasks")]
    public List<DailyTaskModel>? DailyTasks { get; set; }

    [Authored("daily_milestones")]
    public List<MilestoneModel>? DailyMilestones { get; set; }

    /// <summary>A copy that stays as it is while the game goes on. What authors made is shared, since nobody changes it.</summary>
    public GameSave Snapshot()
    {
        var copy = (GameSave)MemberwiseClone();
        copy.Player = DataObject<Player>.CopyDataInternal(Player)!;
        copy.CurrModifiers = copy.Player.RunningBoosts;
        return copy;
    }
}
