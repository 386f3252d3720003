using Newtonsoft.Json;

namespace TarvelLogic;

/// <summary>What authors put up for sale, from content/data/game_shops.json.</summary>
public sealed class GameShopConfigurations
{
    public List<GameShopConfigurationModel> GameShops { get; set; } = [];
}

public sealed class GameShopConfigurationModel
{
    public GameShopType Type { get; set; }

    /// <summary>Each restock draws other goods; only then does a good sell out.</summary>
    public bool AreSlotsRandomized { get; set; }

    public int NumberOfSlotsToChoose { get; set; }

    public List<GameShopSlotModel> Slots { get; set; } = [];

    /// <summary>Seconds from one restock to the next; 0 is never.</summary>
    public double RefreshTime { get; set; }

    public bool IsAbleToBeRefreshedByGems { get; set; }

    /// <summary>For authors: one more slot like the last one.</summary>
    public void Duplicate()
    {
        if (Slots is not [.., var last])
            return;
        var copy = JsonConvert.DeserializeObject<GameShopSlotModel>(JsonConvert.SerializeObject(last))!;
        copy.Id++;
        Slots.Add(copy);
    }
}

public sealed class GameShopSlotModel
{
    /// <summary>Unique within its shop.</summary>
    public int Id { get; set; }

    /// <summary>Its weight among the others when goods are drawn.</summary>
    public int Chance { get; set; } = 100;

    /// <summary>It never sells out.</summary>
    public bool IsUnlimited { get; set; }

    public ItemAmountModel? ToBuy { get; set; }

    public ItemAmountModel? PriceModel { get; set; }
    public bool IsForVideo { get; set; }

    /// <summary>The store sells it, as <see cref="ProductId"/>.</summary>
    public bool IsForMoney { get; set; }

    public string? ProductId { get; set; }

    /// <summary>So long it rests in the store after a purchase, which is its price.</summary>
    public double RestSeconds { get; set; }
}

public enum GameShopType
{
    Unknown = 0,
    BasicShop = 1,
    GemsShop = 2,
    Avatars = 3,
    Guild = 4,
    AutoBot = 5,
    Tickets = 6,
}
