/*
 * Shows a heap of bots as one offer of a shop and carries out its purchase. Create builds the
 * scene and hooks up the button; Setup then takes slot and shop, and Refresh repeats it with the
 * same pair when the inventory changes or a slot is bought. A tap goes through OnClickBuy to
 * OnConfirmed, which takes one of three ways: the store, a video, or a price in things. The last
 * two end in Buy, a video once it is watched, while a store purchase is reported later to
 * OnPurchaseBought.
 */
using SkiaSharp;

namespace Tarvello;

/// <summary>A heap of bots, to be had for a video or a ticket, for things, or from the store.</summary>
/// <param name="heap">How many the picture shows.</param>
public sealed class AutobotShopSlotBehaviour(int heap) : Component
{
    private static readonly SKColor Resting = SKColor.Parse("#4A3A90").WithAlpha(0x70);

    internal readonly SwitchBehaviour _isSold = new();

    /// <summary>The price, with the button that it stands on.</summary>
    internal readonly ButtonLoader _autobotShopSlotLabel = new("", ButtonColor.Green);

    private readonly StandingPicture _reward = new() { Id = $"things/market/bots-{heap}", CatchesPointer = false };
    private readonly Label _amount = new("", Look.BadgeText with { Size = 19 }) { FitsWidth = true };
    private readonly Bounce _hop = new();
    private GameShopSlot? _shopSlot;
    private GameShop? _shop;

    public void Setup(GameShopSlot? slot, GameShop? shop)
    {
        (_shopSlot, _shop) = (slot, shop);
        SetupCostLabel();
        SetupIsSold();
        SetupItemToBuy();
    }

    public void Refresh() => Setup(_shopSlot, _shop);

    /// <summary>What it costs, with the ticket if the player has one; while it rests, the time until then.</summary>
    public void SetupCostLabel()
    {
        if (_shopSlot is not { } slot)
            return;
        var (label, isSold) = (_autobotShopSlotLabel, slot.IsSoldout());
        // Green for the store and ocean for a price in things; a video is gold or grey, as
        // VideoTicket is usable or not.
        label.UpdateColor(slot.IsForMoney ? ButtonColor.Green : !slot.IsForVideo ? ButtonColor.Ocean : VideoTicket.IsUsable ? ButtonColor.Gold : ButtonColor.Grey);
        // A sold video slot counts as no video from here on: icon and price go, and the text can
        // show the rest instead.
        var isForVideo = slot.IsForVideo && !isSold;
        label.UpdateIcon(isForVideo && VideoTicket.IsUsable ? VideoTicket.Icon : TextIcon.Unknown);
        label.UpdatePrice(!isForVideo ? null : VideoTicket.IsOwned ? "1" : GameManager.Language.Get(VideoTicket.IsVideoReady ? "BUTTON_WATCH_AD" : "BUTTON_NO_AD_AVAILABLE"));
        if (slot.IsForMoney)
        {
            var product = GameMaster.PurchaseProcessing.Store.Find(slot.ProductId);
            if (product == null)
                Log.Warning("Shop product is null but shop slot is for money");
            // Returning here keeps the text for things, below, from overwriting the store's price.
            label.ShowPrice(product, !isSold);
            return;
        }

        label.IsEnabled = !isSold;
        // When sold, the time until the shop's refresh, or 0 without a shop. A video leaves the
        // text empty, since its price line says enough. Otherwise amount and name, where a missing
        // price reads 0.
        label.UpdateText(isSold ? StorePrice.RestText(_shop?.SecondsLeftToRefresh() ?? 0)
            : isForVideo ? "" : $"{StringFormat.FormatCurrency(slot.Price?.Amount ?? 0)} {slot.Price?.GetName()}", true);
    }

    public void SetupIsSold()
    {
        // Without a slot the comparison is null != false, so it counts as sold, and the second
        // half is reached with a slot in hand. There a store product with seconds of rest left
        // counts as sold too.
        var isSold = _shopSlot?.IsSoldout() != false || (_shopSlot.IsForMoney && GameMaster.PurchaseProcessing.Store.Find(_shopSlot.ProductId) is { SecondsOfRest: > 0 });
        _isSold.SetValue(isSold, false);
    }

    public void SetupItemToBuy() => _amount.Text = "x" + StringFormat.FormatCurrency(_shopSlot?.ToBuy?.Amount ?? 0);

    /// <summary>
    /// Money goes straight to the store; everything else is asked about first, and a no ends it
    /// there.
    /// </summary>
    public void OnClickBuy()
    {
        if (_shopSlot is not { } slot || slot.IsSoldout())
            return;
        if (slot.IsForMoney)
            OnConfirmed();
        else
            GameMaster.PopupManager.Show(PopAbleType.ConfirmPopup, new ConfirmPopup.SetupConfig(isYes =>
            {
                if (isYes)
                    OnConfirmed();
            }, "B_AUTOBOTSHOP_CONFIRM"));
    }

    public void OnConfirmed()
    {
        if (_shopSlot is not { } slot)
            return;
        if (slot.IsForMoney)
        {
            GameManager.Shop.Buy(slot.ProductId, slot.Id, OfferType.AutobotOffer);
        }
        else if (slot.IsForVideo)
        {
            if (!VideoTicket.IsUsable)
            {
                AlertManager.Show("REWARDED_VIDEO_NOT_AVAILABLE");
                return;
            }

            // The answer comes later, so the callback holds on to the slot for which the video was
            // started, whatever Setup has put into the field meanwhile.
            VideoTicket.Use("auto_clicker_rewarded_video", isWatched =>
            {
                if (isWatched)
                    Buy(slot);
            });
        }
        else if (slot.Price?.IsEnough(true) == true)
        {
            Buy(slot);
        }
    }

    /// <summary>
    /// Product and offer must both be this slot's, since the event may tell of another purchase;
    /// OnConfirmed gave slot.Id as the offer. The purchase is counted before Refresh, which so
    /// draws the state after it.
    /// </summary>
    public void OnPurchaseBought(string productId, int offerId)
    {
        if (_shopSlot is not { IsForMoney: true } slot || productId != slot.ProductId || offerId != slot.Id)
            return;
        GameManager.Player.IncrementBoughtProducts(slot.Id);
        Refresh();
    }

    internal SceneObject Create(float foot)
    {
        _autobotShopSlotLabel.OnClick.AddListener(OnClickBuy);
        var badge = new SceneObject("Amount", new Panel(Look.GreenBadge) { CatchesPointer = false },
            new Row { FitsContent = true, Padding = new Padding(10, 0), CrossAlign = Align.Stretch }) { new SceneObject("Text", _amount) };
        _isSold._trueObject = new SceneObject("Shadow", new StandingPicture { Id = _reward.Id, CatchesPointer = false, Color = Resting });
        _isSold._falseObject = new SceneObject("Heap", new HitArea(), new Button(ShowGood), _hop)
        {
            new SceneObject("Picture", _reward).Fill(), badge.Size(0, 28).At(Anchor.BottomRight, 8, -4),
        };
        var height = heap switch { 1 => 96, 3 => 98, _ => 150 };
        var made = new SceneObject($"{heap} Bots", this, _isSold) { new SceneObject("Buy", _autobotShopSlotLabel).Size(206, 62).At(Anchor.Top, 0, -foot - 26) };
        // Both looks stand on the same foot, measured down from the upper edge: with foot 300 a
        // heap of 3 is 98 high, starts at -202 and ends at -300. The button starts 26 below that.
        foreach (var look in new[] { _isSold._trueObject, _isSold._falseObject })
            made.Add(look.Size(heap == 1 ? 116 : 208, height).At(Anchor.Top, 0, -foot + height));
        return made;
    }

    protected override void OnEnable()
    {
        Listen(EventManager.InventoryStateChanged, Refresh);
        Listen(EventManager.OnGameShopSlotBought, Refresh);
        Listen(EventsManager.OnPurchaseBought, OnPurchaseBought);
    }

    private void ShowGood() => _shopSlot?.ToBuy.ShowPopup();

    private void Buy(GameShopSlot slot)
    {
        // A refused purchase changes nothing here: no hop and no new look.
        if (!slot.Buy())
            return;
        _hop.Play(0.15f);
        Refresh();
    }
}
