/*
 * Keeps one package and its store entry, and draws picture, goods, price and time left from them.
 * Setup takes a new package and runs the other Setup methods, with SetupProduct before SetupButton
 * because the button reads the store entry found there. Later only those two run again: after a
 * purchase, or each second while the store entry has seconds of rest.
 */
namespace Tarvello;

/// <summary>A package of the store at its place on a screen: its picture, what it holds, and its price. The screens lay these out.</summary>
public sealed class ShopProductSlotBehaviour : Component
{
    internal readonly StandingPicture _image = new() { CatchesPointer = false };
    internal readonly ButtonLoader _buyButton;

    private ShopProduct? _currentShopProduct;
    private StoreProduct? _storeProduct;
    private string? _currentSprite;
    /// <summary>
    /// Belongs to _currentSprite: the id of the package whose picture was loaded last. Both are
    /// written together, when the picture arrives.
    /// </summary>
    private int _currentSpriteId;
    /// <summary>
    /// The wording at the last full Setup. If it is no longer Wording.Now, even the same package is
    /// set up in full, so that its texts are made anew.
    /// </summary>
    private Wording _wording;
    /// <summary>
    /// The seconds last written to _timeLeft, so that the text is made only when they change and
    /// not on each update.
    /// </summary>
    private int _lastSeconds = -1;
    private Pace _everySecond = new(1);

    internal ShopProductSlotBehaviour() => _buyButton = new ButtonLoader("", ButtonColor.Green, OnClickBuyButton);

    internal ShopProduct? Product => _currentShopProduct;

    /// <summary>What it holds, where the screen has room for it; and so with the next three.</summary>
    internal GoodsRow? _paidProducts { get; init; }

    internal GoodsRow? _freeProducts { get; init; }

    /// <summary>For a package of one thing, whose picture says it all.</summary>
    internal Label? _amount { get; init; }

    internal Label? _timeLeft { get; init; }

    public void Setup(ShopProduct? product, bool dontLoadImage)
    {
        if (product != null && product.Id == _currentShopProduct?.Id && _wording == Wording.Now)
        {
            // The package is the same; whether it can be had may have changed.
            SetupProduct();
            SetupButton();
            return;
        }

        if (product is { IsFeatured: true })
            GameMaster.Settings.MarkOfferAsShown(product.Id);
        (_currentShopProduct, _wording) = (product, Wording.Now);
        SetupProduct();
        if (!dontLoadImage)
            SetupImage();
        SetupButton();
        SetupRewards();
    }

    public void SetupProduct()
    {
        // Emptied first, so that a slot without a package can't go on showing the price of the one
        // before.
        _storeProduct = null;
        if (_currentShopProduct == null)
        {
            Log.Warning("currentShopProduct is null");
            return;
        }

        _storeProduct = GameMaster.PurchaseProcessing.Store.Find(_currentShopProduct.ShopProductId);
        if (_storeProduct == null)
            Log.Warning($"_store product for {_currentShopProduct.ShopProductId} is missing");
    }

    public void SetupImage()
    {
        if (_currentShopProduct is not { } product)
        {
            _image.Id = "";
            return;
        }

        // This picture has been loaded already, so it is put back without asking for it again.
        if (product.Id == _currentSpriteId)
        {
            _image.Id = _currentSprite ?? "";
            return;
        }

        Resources.LoadShopProductImage(product.GraphicId, sprite =>
        {
            // The picture may come late. If the slot is gone or has another package by then, it is
            // dropped, or it would stand above the wrong price.
            if (IsDestroyed || _currentShopProduct != product)
                return;
            (_currentSprite, _currentSpriteId) = (sprite, product.Id);
            _image.Id = sprite ?? "";
        }, this);
    }

    public void SetupButton()
    {
        var isForSale = _currentShopProduct?.IsAbleToBeBought() == true;
        _buyButton.ShowPrice(_storeProduct, isForSale);
        if (!isForSale && _currentShopProduct is { } product && WhyNot(product) is { } reason)
            _buyButton.UpdateText(reason, true);
    }

    public void SetupRewards()
    {
        _paidProducts?.SetupReward(_currentShopProduct?.PaidProducts);
        _freeProducts?.SetupReward(_currentShopProduct?.BonusProducts);
        // The count of the first paid thing, or 0 when there is no package or nothing in it.
        _amount?.Text = StringFormat.FormatCurrency(_currentShopProduct?.PaidProducts?.ItemIdsAmount.Values.FirstOrDefault() ?? 0);
    }

    public void OnClickBuyButton()
    {
        if (_currentShopProduct == null)
            Log.Error("Can't buy null product");
        else
            _currentShopProduct.Buy();
    }

    /// <summary>The goods are there. What is bought is counted where it is handed over, once for each purchase.</summary>
    public void OnPurchaseBought(string productId, int offerId)
    {
        // Neither parameter is looked at: another package's purchase refreshes this slot too.
        if (_currentShopProduct == null)
            return;
        SetupProduct();
        SetupButton();
    }

    /// <summary>None when there is nothing more to say than that it can't be had.</summary>
    private static string? WhyNot(ShopProduct product)
    {
        // The first reason that holds is the one told: time, then level, then count. With a
        // BuyLimit of 3, the third purchase gives SOLDOUT; after two the answer is null and the
        // price stays.
        if (product.IsLimitedInTime && !product.IsValidTime())
            return GameManager.Language.Get("LIMITED_OFFER_ENDED");
        if (product.UnlockRequeirements is { } needs && !needs.IsMeetingMinimumLevelRequirement())
            return GameManager.Language.Get("SHOP_FROM_LEVEL", needs.Level);
        return product.IsLimited && GameManager.Player.CountOfBoughtProducts(product.Id) >= product.BuyLimit ? GameManager.Language.Get("SOLDOUT") : null;
    }

    protected override void OnEnable() => Listen(EventsManager.OnPurchaseBought, OnPurchaseBought);

    protected override void OnUpdate()
    {
        if (_currentShopProduct is not { } product)
            return;
        // Looked up anew while the store entry still has seconds of rest; at 0 this stops by
        // itself.
        if (_storeProduct is { SecondsOfRest: > 0 } && _everySecond.IsDue())
        {
            SetupProduct();
            SetupButton();
        }

        var seconds = product.TimeLeft();
        if (_timeLeft == null || seconds == _lastSeconds)
            return;
        _lastSeconds = seconds;
        _timeLeft.Text = seconds > 0
            ? GameManager.Language.Get("LIMITED_OFFERS_TIMER", IconStringGetter.GetIcon(TextIcon.Clock), StringFormatter.TimeWithSymbols(seconds, rounded: true))
            : GameManager.Language.Get("LIMITED_OFFER_ENDED");
        // The time has run out, so the button must change from the price to the reason.
        if (seconds <= 0)
            SetupButton();
    }
}
