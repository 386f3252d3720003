namespace TarvelLogic;

/// <summary>The whole local save: the player, what authors made for him, and the state of it.</summary>
public sealed class GameSave
{
    /// <summary>Rises with the built-in content.</summary>
    public int Version { get; set; }

    public Player Player { get; set; } = new();

    /// <summary>Ages, income objects and researches of an older layout, read once when such a save is converted.</summary>
    public Dictionary<int, AgeModel?>? Ages { get; set; }

    public Dictionary<int, IncomeObjectModel?>? IncomeObjects { get; set; }
    public Dictionary<CurrencyType, List<IncomeModyfierModel>>? CurrModifiers { get; set; }
    public Dictionary<int, ItemModel>? ItemTemplates { get; set; }
    public List<QuestModel>? Quests { get; set; }
    public List<AchievementModel>? Achievements { get; set; }
    public List<ResearchModel>? Researches { get; set; }
    public List<Specie>? Species { get; set; }
    public List<NpcOffer>? SpecialOffers { get; set; }
    public List<Gift>? GiftTemplates { get; set; }
    public List<ShopProduct>? ShopProducts { get; set; }
    public Config? Config { get; set; }

    /// <summary>The run of an older layout; it moved into the player.</summary>
    public IterationData? IterationData { get; set; }

    public List<Skill>? Skills { get; set; }
    public Dictionary<int, Modifier>? Modifiers { get; set; }
    public List<CraftModel>? Crafts { get; set; }
    public List<Loot>? Loots { get; set; }
    public List<DailyTaskModel>? DailyTasks { get; set; }
    public List<MilestoneModel>? DailyMilestones { get; set; }

    /// <summary>A copy that stays as it is while the game goes on. What authors made is shared, since nobody changes it.</summary>
    public GameSave Snapshot()
    {
        var copy = (GameSave)MemberwiseClone();
        copy.Player = DataObject<Player>.CopyDataInternal(Player)!;
        copy.CurrModifiers = DataObject<Player>.CopyDataInternal(CurrModifiers);
        return copy;
    }
}
