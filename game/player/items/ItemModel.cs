namespace TarvelLogic;

/// <summary>What authors say of an item.</summary>
public sealed class ItemModel : OrrisKit.DataModels.ItemModel
{
    /// <summary>Id of the picture.</summary>
    public string Graphic { get; set; } = "";

    public string NameTag { get; set; } = "";
    public string DescriptionTag { get; set; } = "";

    /// <summary>Of what it is for, where neither its name nor its description says so.</summary>
    public string UseTag { get; set; } = "";

    /// <summary>Of where it comes from, for who lacks it.</summary>
    public string SourceTag { get; set; } = "";
    public TargetPlace Target { get; set; }
    public ItemType Type { get; set; }
    public IncomeModyfierModel? IncomeModyfier { get; set; }

    /// <summary>A trophy whose modifiers count once for each piece owned.</summary>
    public bool IsStackable { get; set; }
    public List<int>? ModifiersList { get; set; }
    public int LootId { get; set; }
    public RewardModel? PackageReward { get; set; }

    /// <summary>The server keeps its amount.</summary>
    public bool IsServerItem { get; set; }

    /// <summary>The guild keeps its amount.</summary>
    public bool IsGuildItem { get; set; }

    /// <summary>Seconds for which the reveal holds it before a tap may dismiss it.</summary>
    public double RewardPopOffsetTime { get; set; }

    public double Amount { get; set; } = 1;

    /// <summary>Stands for the item inside texts.</summary>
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
    BigBang = 8,
    Mine = 9,
}
