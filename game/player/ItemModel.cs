namespace TarvelLogic;

/// <summary>What authors say of an item.</summary>
public sealed class ItemModel : OrrisKit.DataModels.ItemModel
{
    /// <summary>Id of the picture.</summary>
    public string Graphic { get; set; } = "";

    public string NameTag { get; set; } = "";
    public string DescriptionTag { get; set; } = "";
    public TargetPlace Target { get; set; }
    public ItemType Type { get; set; }
    public IncomeModyfierModel? IncomeModyfier { get; set; }
    public bool IsStackable { get; set; }
    public List<int>? ModifiersList { get; set; }
    public int LootId { get; set; }
    public RewardModel? PackageReward { get; set; }
    public bool IsServerItem { get; set; }
    public bool IsGuildItem { get; set; }

    /// <summary>Seconds before its reward pops up.</summary>
    public float RewardPopOffsetTime { get; set; }

    public double Amount { get; set; }
    public TextIcon Icon { get; set; }
}

/// <summary>The screen that an item leads to.</summary>
public enum TargetPlace
{
    Unknown = 0,
    Skills = 1,
    Craft = 2,
    GameShop = 3,
    GameShopBasic = 4,
    GameShopAvatars = 5,
    EnhancePanel = 6,
    MineCrafts = 7,
}
