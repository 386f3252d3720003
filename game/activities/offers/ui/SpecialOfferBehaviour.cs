/*
 * Shows a character's offer, which the player takes by watching a video or by paying.
 * SpecialOffersPanelBehaviour hears the announcement and opens the popup if the offer can be taken
 * now; otherwise it declines it. Setup prepares the goods and shows them, and Claim pays out what
 * was prepared. Hide declines the offer, which throws the prepared goods away, so a claim has to
 * come before the popup closes.
 */
using SkiaSharp;

namespace Tarvello;

/// <summary>A character offers something: for a break, or out of the store.</summary>
public sealed class SpecialOfferBehaviour : PopableObject
{
    internal readonly ButtonLoader _adButton;
    internal readonly ButtonLoader _buyButton;
    internal readonly Label _dialogText = new("", Look.Body with { Size = 23, Align = TextAlign.Center });
    internal readonly Label _npcName;
    internal readonly Picture _image = new() { CatchesPointer = false };
    internal readonly GoodsRow _rewardBehaviour = new(104);

    private readonly SceneObject _screen;
    /// <summary>
    /// The offer on the table. Hide clears it, except while a payment is being processed.
    /// </summary>
    private NpcOffer? _npcOffer;

    private SpecialOfferBehaviour()
    {
        _adButton = new ButtonLoader("NPC_OFFER_WATCH", ButtonColor.Gold, OnClickAcceptForAd);
        _buyButton = new ButtonLoader("", ButtonColor.Green, OnClickBuy);
        _screen = Look.Dialog("Character's Offer", this, "NPC_OFFER_HEADER", 430,
            new SceneObject("Text", _dialogText).FillTop(96),
            _rewardBehaviour.In("Goods", Align.Center).FillTop(104, 104),
            new SceneObject("Watch", _adButton).FillBottom(72, 0, 110, 110),
            new SceneObject("Buy", _buyButton).FillBottom(72, 0, 110, 110));
        _npcName = _screen.Find("Header/Title")!.Get<Label>()!;
        _screen.Add(new SceneObject("Character", _image).Size(330, 330).At(Anchor.Center, 0, 350));
        // The window is moved behind the character in the order of siblings, so that the
        // character's picture doesn't cover it.
        _window!.MakeLastSibling();
    }

    public static SceneObject Create() => new SpecialOfferBehaviour()._screen;

    /// <param name="parameter">The <see cref="NpcOffer"/>.</param>
    public override void Setup(object? parameter)
    {
        _npcOffer = parameter as NpcOffer;
        if (_npcOffer is not { } offer)
        {
            Log.Error("Given _special offer is null");
            return;
        }

        var picture = NpcsBehaviour.GetNpcSprite(offer.NpcId);
        if (picture == null)
            Log.Error("Can't get sprite for npc with id: " + offer.NpcId);
        _image.Id = picture ?? "";
        // Without a picture the image is made fully transparent.
        _image.Color = SKColors.White.WithAlpha((byte)(picture == null ? 0 : 255));
        _dialogText.Text = SpecialOfferAdBehaviour.Translate(offer.DialogLanguageTag);
        _adButton.SceneObject.SetActive(offer.IsForRewardedAd);
        // An offer for a video has no product to look up, so its buy button stays hidden. A paid
        // offer shows that button just while the store can sell it.
        var product = offer.IsForRewardedAd ? null : GameMaster.PurchaseProcessing.Store.Find(offer.StoreProductId);
        _buyButton.SceneObject.SetActive(product is { IsAvailableToPurchase: true });
        _buyButton.UpdateText(product?.LocalizedPrice, true);
        _npcName.Text = NpcsBehaviour.GetNpcName(offer.NpcId) ?? "";
        // GetPreparedItems has to run before a claim: NpcOffer.Claim gives nothing when no reward
        // is prepared.
        _rewardBehaviour.SetupReward(offer.GetPreparedItems());
    }

    /// <summary>However it is closed, the offer is off the table.</summary>
    public override void Hide()
    {
        base.Hide();
        // While a payment is under way the prepared goods are kept, as the purchase may still go
        // through.
        if (GameMaster.PurchaseProcessing.IsProcessingPayment)
            return;
        _npcOffer?.DeclineSpecialOffer();
        _npcOffer = null;
    }

    public void OnClickDecline() => Close();

    /// <summary>
    /// Does nothing unless the offer is one for a video. Without a video that is ready it shows an
    /// alert and closes, which gives the offer up.
    /// </summary>
    public void OnClickAcceptForAd()
    {
        if (_npcOffer is not { IsForRewardedAd: true } offer)
            return;
        if (GameMaster.Settings.CheatSpecialOffersEnabled)
        {
            offer.Claim();
            Close();
        }
        else if (GameMaster.MaxSdkAdsManager is { } ads && ads.IsRewardedVideoReady())
        {
            // The callback comes later and uses the local offer, since the field may have been
            // cleared by then.
            ads.ShowRewardedVideo(isWatched =>
            {
                if (isWatched)
                {
                    RewardPopupBehaviour.DontPlayAudioHack = true;
                    // Comes before Close, because hiding the popup declines the offer and clears
                    // the reward that Claim needs.
                    offer.Claim();
                }
                else
                {
                    AlertManager.Show("REWARDED_VIDEO_SKIPPED");
                }

                Close();
            }, "npc_offer");
        }
        else
        {
            AlertManager.Show("REWARDED_VIDEO_NOT_AVAILABLE");
            Close();
        }
    }

    public void OnClickBuy()
    {
        if (_npcOffer is not { IsForRewardedAd: false } offer)
            return;
        if (GameMaster.Settings.CheatSpecialOffersEnabled)
        {
            offer.Claim();
            Close();
            return;
        }

        // Starts the payment and leaves the popup open. The listener in OnEnable closes it when
        // this product has been bought.
        GameManager.Shop.Buy(offer.StoreProductId, 0, OfferType.NpcOffer);
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        Listen(EventsManager.OnPurchaseBought, (product, _) =>
        {
            // Purchases of other products leave the popup open.
            if (product == _npcOffer?.StoreProductId)
                Close();
        });
    }

    private static void Close() => GameMaster.PopupManager.Hide(PopAbleType.SpecialOffer);
}

/// <summary>Opens a character's offer when it is announced, unless it could not be taken.</summary>
public sealed class SpecialOffersPanelBehaviour : Component
{
    internal static SceneObject Create() => new("Characters' Offers", new SpecialOffersPanelBehaviour());

    /// <summary>
    /// Checks again whether the offer can be taken, since the video or the product may not be
    /// ready. A missing ads manager counts as no video, and an offer that can't be shown is
    /// declined so that no prepared reward stays behind.
    /// </summary>
    public void OnDisplayNpcOffer(NpcOffer? offer)
    {
        if (offer == null)
        {
            Log.Error("Special offer is null, do not showing special offer");
            return;
        }

        var isAvailable = offer.IsForRewardedAd
            ? GameMaster.MaxSdkAdsManager?.IsRewardedVideoReady() == true
            : GameMaster.PurchaseProcessing.Store.Find(offer.StoreProductId) is { IsAvailableToPurchase: true };
        if (isAvailable)
            Screens.Open(PopAbleType.SpecialOffer, offer);
        else
            offer.DeclineSpecialOffer();
    }

    protected override void OnEnable() => Listen(EventManager.OnDisplayNpcOffer, OnDisplayNpcOffer);
}
