/*
 * Keeps the shop's VIP board up to date: its button with sign and price, and a line with the daily
 * rewards. SetupButton works everything out afresh from the store, the player and the settings. It
 * runs at enabling, when a purchase has been processed and when the remaining VIP seconds change.
 * The starter pack's slot only opens its own offer.
 */
namespace Tarvello;

/// <summary>A day as a VIP, on its board in the shop.</summary>
public sealed class VipShopBehaviour : Component
{
    internal readonly ButtonLoader _buttonToBuy;

    /// <summary>What a VIP finds at his door every day.</summary>
    internal readonly Label _rewardBeh = new("", Look.Amount with { Align = TextAlign.Center, SmallestSize = 15 });

    private int _lastSeconds = int.MaxValue;

    internal VipShopBehaviour() => _buttonToBuy = new ButtonLoader("", ButtonColor.Blue, OnClickByVip);

    private static VIPConfig Config => GameMaster.ScriptableObjectConfigsManager.VipConfig;

    /// <summary>
    /// With 7200 seconds left and a package that can't be bought yet, rest is 7200: the button is
    /// disabled and shows the running sign with that time. If the package can be bought and the
    /// product doesn't rest, it offers one more day at its price.
    /// </summary>
    public void SetupButton()
    {
        var product = GameMaster.PurchaseProcessing.Store.Find(Config.VipPackageId);
        var left = GameManager.Player.GetVipValiditySecondsLeft();
        // One day at a time: until it ends, the button says how long he still is one.
        var rest = Math.Max(product?.SecondsOfRest ?? 0, GameManager.Shop.IsVipPackageAbleToBeBought() ? 0 : left);
        // A pending registration disables the button and hides the price, even before any VIP time
        // has arrived.
        var isSigned = GameManager.Settings.IsVipWaitingForRegistration;
        _buttonToBuy.IsEnabled = product is { IsAvailableToPurchase: true } && rest <= 0 && !isSigned;
        _buttonToBuy.UpdateText(GameManager.Language.Get(product == null ? "UNAVAILABLE" : isSigned || (left > 0 && rest > 0) ? "VIP_BUTTON_RUNS" : TextToSign(left)), true);
        _buttonToBuy.UpdatePrice(product == null || isSigned ? null : rest > 0 ? StorePrice.RestText(rest) : product.LocalizedPrice);
    }

    /// <summary>While the first day runs, another one can be added.</summary>
    internal static string TextToSign(double secondsLeft) => secondsLeft > 0 ? "VIP_BUTTON_ONE_MORE" : "VIP_BUTTON_SIGN_CONTRACT";

    public void SetupDailyReward() => _rewardBeh.Text = string.Join("  ", DailyThings());

    public void OnClickByVip() => BuyVip(OfferType.VipOffer);

    /// <summary>
    /// A pending registration or a running payment leads only to the message, so a second click
    /// starts no second purchase.
    /// </summary>
    public void BuyVip(OfferType offerType)
    {
        if (GameManager.Settings.IsVipWaitingForRegistration || GameMaster.PurchaseProcessing.IsProcessingPayment)
            AlertManager.ShowUntranslated("PROCESSING...");
        else
            GameManager.Shop.Buy(Config.VipPackageId, 0, offerType);
    }

    public void OnClickShowVipOffer() => Screens.Open(PopAbleType.VipOffer);

    protected override void OnEnable()
    {
        // A purchase can end without changing the seconds left, and OnUpdate would then not
        // notice.
        Listen(EventsManager.OnPurchaseProcessingFinished, SetupButton);
        SetupButton();
        SetupDailyReward();
    }

    protected override void OnUpdate()
    {
        var seconds = GameManager.Player.GetVipValiditySecondsLeft();
        if (seconds == _lastSeconds)
            return;
        _lastSeconds = seconds;
        SetupButton();
    }

    /// <summary>
    /// An item without a known icon is named in words. Without a reward there are no entries, and
    /// the label stays empty.
    /// </summary>
    private static IEnumerable<string> DailyThings() =>
        from item in new BackendReward(Config.EverydayReward ?? new RewardModel()).GetItems()?.OfType<Item>() ?? []
        select $"{(item.Icon == TextIcon.Unknown ? item.GetName() : item.GetIcon())} {StringFormat.FormatCurrency(item.Amount)}";
}

/// <summary>The first day as a VIP, in the same place.</summary>
public sealed class VipStarterPackSlotBehaviour : Component
{
    public void OnClickShowVipStarterPackOffer() => Screens.Open(PopAbleType.VipOfferStarterPack);
}
