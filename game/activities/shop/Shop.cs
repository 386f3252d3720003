/*
 * Holds the store's products and turns a finished purchase into goods. `Initialize` fills the
 * game's own products from the save, while `RemoteData` adds the server's; queries over `Products`
 * see both. `Buy` only passes the order to `PurchasePorcessing`, which calls `OfferBought` once
 * the payment is validated and saves directly afterwards. The VIP checks read the status that
 * `BecomeVip` leaves behind.
 */
namespace TarvelLogic;

/// <summary>The products of the store, and what each purchase brings.</summary>
public sealed class Shop
{
    private readonly Dictionary<int, ShopProduct> _shopProducts = [];

    /// <summary>None until the server has sent some.</summary>
    public ShopRemoteData? RemoteData { get; set; }

    /// <summary>Those of the game first, then those that the server adds.</summary>
    private IEnumerable<ShopProduct> Products => _shopProducts.Values.Concat(RemoteData?.RemoteProducts.Values.AsEnumerable() ?? []);

    public void Initialize(GameSave save) => Update(save.ShopProducts);

    public void Update(List<ShopProduct>? products)
    {
        // Replaces the game's own products only; `RemoteData` stays. A null list leaves none, and
        // of two products with one id the later wins.
        _shopProducts.Clear();
        foreach (var product in products ?? [])
            _shopProducts[product.Id] = product;
    }

    public void AddRemoteData(ShopRemoteData? data) => RemoteData = data;

    public void Buy(string? productId, int offerId, OfferType type)
    {
        // Without a product id nothing is begun and the caller isn't told; only the log shows it.
        if (string.IsNullOrEmpty(productId))
            LogError("given product id is null or empty");
        else
            GameMaster.PurchaseProcessing.Buy(productId, offerId, $"PackageID: {productId}, UserId: {GameManager.Settings.UserId}", type);
    }

    public void LogError(string message) => Log.Error("SHOP: " + message);

    /// <summary>Gives what was paid for. Whoever hears of it finds all of it there.</summary>
    public void OfferBought(PurchasedProduct product)
    {
        var player = GameManager.Player;
        switch (product.Type)
        {
            case OfferType.PiggyOffer:
                player.BreakPiggyBankSuccess();
                break;
            case OfferType.VipOffer:
                GameMaster.Analytics?.SendEvent("vip_bought");
                BecomeVip(VipStatusType.NormalVipFirstClaimed);
                break;
            case OfferType.VipStarterPackOffer:
                GameMaster.Analytics?.SendEvent("vip_starter_pack_bought");
                BecomeVip(VipStatusType.StarterPackClaimed);
                break;
            case OfferType.AutobotOffer:
                // The slot is found by the offer id, not the store's product id. Without such a
                // shop or slot the loop runs over nothing.
                foreach (var slot in GameManager.Shops.GetShopOfType(GameShopType.AutoBot)?.Slots.FindAll(slot => slot.Id == product.InternalOfferId) ?? [])
                    slot.Buy();
                break;
            case OfferType.ShopOffer:
                // `Products` is a lazy query over live dictionaries, and adding to one during the
                // loop would throw, so the matches are copied first. Two products sharing a store
                // id are both counted and both given.
                foreach (var bought in Products.Where(one => one.ShopProductId == product.ProdId).ToArray())
                {
                    bought.OnPurchaseBought(product.ProdId, product.InternalOfferId);
                    bought.GetGoods().Claim(true, 1, false);
                }

                break;
            case OfferType.SpecialOffer:
                GameManager.SpecialOffersManager.GetOfferById(product.InternalOfferId)?.GiveOffer();
                break;
            case OfferType.NpcOffer:
                GameManager.SpecialOffers.GetByProduct(product.ProdId)?.ClaimBought();
                break;
        }

        // Reached for each offer type, even when no matching offer was found. The gift mark in
        // `ShopFeature` depends on it. The event stays last, so that listeners see the goods and
        // this flag.
        player.OnePurchaseCompleted = true;
        EventsManager.OnPurchaseBought.Invoke(product.ProdId, product.InternalOfferId);
    }

    public ShopProduct? GetById(int id)
    {
        // The game's own product wins: if id 5 exists in both places, the server's is not looked
        // at. With no `RemoteData` the comparison is false and the miss is logged.
        if (_shopProducts.TryGetValue(id, out var product) || RemoteData?.RemoteProducts.TryGetValue(id, out product) == true)
            return product;
        Log.Error("Can't get shop product by id: " + id);
        return null;
    }

    public ShopProduct? GetFeatured(int slotNumber)
    {
        // When two products on stage claim one slot, the first in `Products` is taken, so the
        // game's own goes before the server's.
        var product = Products.FirstOrDefault(product => product.IsOnStage() && product.FeatureSlot == slotNumber);
        if (product == null)
            Log.Error("Didn't find featured product for slot Number:" + slotNumber);
        return product;
    }

    /// <summary>A breakable bank comes with the game, never from the server.</summary>
    public ShopProduct? GetPiggyBankProduct()
    {
        var product = _shopProducts.Values.FirstOrDefault(static product => product.IsPiggyBank);
        if (product == null)
            Log.Error("Didn't find piggy bank product");
        return product;
    }

    public bool IsAnyFeaturedProductAvailable() => Products.Any(static product => product.IsOnStage());

    public List<ShopProduct> GetAllFeatured() => [.. Products.Where(static product => product.IsOnStage())];

    /// <summary>What lies on the boards at any time.</summary>
    internal IEnumerable<ShopProduct> GetOrdinary() => Products.Where(static product => product is { IsFeatured: false, IsPiggyBank: false } && product.IsAbleToBeShown());

    /// <summary>
    /// `BecomeVip` moves the status away from `None`, which closes this offer and opens the
    /// ordinary package.
    /// </summary>
    public bool IsVipStarterPackAbleToBeBought() =>
        !GameManager.Settings.IsVipWaitingForRegistration && GameManager.Player is { VipStatus: VipStatusType.None } player && !player.IsVip();

    /// <summary>After the starter pack, and again whenever a bought time has run out.</summary>
    public bool IsVipPackageAbleToBeBought() =>
        !GameManager.Settings.IsVipWaitingForRegistration
        && GameManager.Player is { VipStatus: not VipStatusType.None } player
        && !(player.IsVip() && player.VipStatus == VipStatusType.NormalVipFirstClaimed);

    public bool IsVipPackageDiscountAvailable() => false;

    private static void BecomeVip(VipStatusType status)
    {
        // Blocks both VIP offers until the server answers one of the VIP routes, where
        // `ShopFeature` clears it.
        GameManager.Settings.IsVipWaitingForRegistration = true;
        GameManager.Player.VipStatus = status;
        GameManager.Settings.ExtendVipValidity(status == VipStatusType.StarterPackClaimed);
    }
}

/// <summary>Products that the server adds.</summary>
public sealed class ShopRemoteData
{
    public int LastId { get; set; } = 1000;
    public Dictionary<int, ShopProduct> RemoteProducts { get; set; } = [];
}
