namespace TarvelLogic;

/// <summary>One good and its price.</summary>
public sealed class GameShopSlot(GameShopSlotModel? model, GameShop shop, bool dontWarnAboutMissingData = false)
    : DataObject<GameShopSlotModel>(model, dontWarnAboutMissingData), IComparable<GameShopSlot>
{
    private readonly GameShop _shop = shop;
    private Item? _price;
    private Item? _toBuy;

    public int Id => Data.Id;

    public int Chance => Data.Chance;

    public string? ProductId => Data.ProductId;

    public bool IsForVideo => Data.IsForVideo;

    public bool IsForMoney => Data.IsForMoney;

    /// <summary>None for a video or the store.</summary>
    public Item? Price => Data.PriceModel is { TemplateId: > 0 } price ? _price ??= Item.Create(price.Amount, price.TemplateId) : null;

    public Item? ToBuy => Data.ToBuy is { } toBuy ? _toBuy ??= Item.Create(toBuy.Amount, toBuy.TemplateId) : null;

    /// <summary>The last restock has brought it.</summary>
    public bool IsAvailable => !_shop.AreSlotsRandomized || Has(GameManager.Player.ChosenShopSlots);

    public bool IsBought => _shop.AreSlotsRandomized && Has(GameManager.Player.BoughtShopSlots);

    public bool IsSoldout() => _shop.ShopType == GameShopType.Avatars ? ToBuy?.IsAvatarUnlocked() == true : !Data.IsUnlimited && IsBought;

    /// <summary>Tells the player what he lacks.</summary>
    public bool IsAbleToBuy() => !IsSoldout() && ToBuy != null && (IsForVideo || IsForMoney || Price?.IsEnough(true) == true);

    /// <summary>Gives the good and takes the price in one step of the game, so that a save holds both or neither.</summary>
    public bool Buy()
    {
        if (!IsAbleToBuy())
            return false;
        Reward.ClaimItem(ToBuy, 1, false);
        Price?.Spend();
        var bought = GameManager.Player.BoughtShopSlots ??= [];
        if (!bought.TryGetValue(_shop.ShopType, out var slots))
            bought[_shop.ShopType] = slots = [];
        if (_shop.AreSlotsRandomized)
            slots.Add(Id);
        else
            slots.Clear();
        GameManager.SaveSoon();
        EventManager.OnGameShopSlotBought.Invoke();
        return true;
    }

    /// <summary>What can still be had first, then what costs least trouble.</summary>
    public int CompareTo(GameShopSlot? other)
    {
        if (other == null)
            return 1;
        var order = IsSoldout().CompareTo(other.IsSoldout());
        if (order == 0)
            order = other.IsForMoney.CompareTo(IsForMoney);
        if (order == 0)
            order = other.IsForVideo.CompareTo(IsForVideo);
        if (order == 0)
            order = (other.Price?.Id ?? 0).CompareTo(Price?.Id ?? 0);
        return order != 0 ? order : other.Id.CompareTo(Id);
    }

    protected override void OnDataRefreshed()
    {
        _price = _toBuy = null;
        base.OnDataRefreshed();
    }

    private bool Has(Dictionary<GameShopType, List<int>>? slots) => slots?.GetValueOrDefault(_shop.ShopType)?.Contains(Id) == true;
}
