/*
 * Puts the shop, offer and purchase screens into chosen states, each under the name in its Sample
 * attribute. New and Full fill their own run and then call Stock; the others go through Prepare,
 * which fills a typical run and stocks the store at its end. Stock changes shared state: the
 * periods of the featured packages in the save, and the store that PurchaseProcessing asks. It
 * reads the products out of the save, so a run has to be filled in before it.
 */
namespace Tarvello;

/// <summary>The shop and its offers in all their states.</summary>
internal static class ShopSamples
{
    [Sample("shop", After = 0.5)]
    public static SceneObject Typical() => SampleGame.Show(PopAbleType.Shop, () => Prepare());

    [Sample("shop new")]
    public static SceneObject New() => SampleGame.Show(PopAbleType.Shop, static () =>
    {
        SampleRuns.New();
        Stock();
    });

    [Sample("shop full")]
    public static SceneObject Full() => SampleGame.Show(PopAbleType.Shop, static () =>
    {
        SampleRuns.Full();
        SampleRuns.LogIn("Maximiliane of Grünental1");
        GameManager.Player.VipStatus = VipStatusType.NormalVipFirstClaimed;
        GameManager.Player.PiggyBank = 9_876_543;
        GameManager.Player.OnePurchaseCompleted = true;
        Stock();
    });

    [Sample("shop sold out")]
    public static SceneObject SoldOut() => SampleGame.Show(PopAbleType.Shop, static () =>
    {
        Prepare();
        GameManager.Player.PiggyBank = 0;
        // With the gift claimed, FirstPurchaseBonusSlot hides itself as soon as it is enabled.
        GameManager.Player.FirstPurchaseBonusClaimed = true;
        // Replaces the store that Prepare has just put in: here each product rests for 100,000
        // seconds, so Find reports it as not available.
        Stock(static _ => 100_000);
    });

    [Sample("limited offers", After = 0.5)]
    public static SceneObject Limited() => SampleGame.Show(PopAbleType.LimitedOffers, () => Prepare());

    [Sample("limited offers one", After = 0.5)]
    public static SceneObject One() => SampleGame.Show(PopAbleType.LimitedOffers, static () =>
    {
        Prepare();
        // One product rests and the others get 0, which Find takes as ready to buy.
        Stock(static product => product == "tide.chest" ? 100_000 : 0);
    });

    [Sample("vip offer", After = 1.5)]
    public static SceneObject Peacock() => SampleGame.Show(PopAbleType.VipOffer, () => Prepare());

    [Sample("vip starter offer", After = 1.5)]
    public static SceneObject Chick() => SampleGame.Show(PopAbleType.VipOfferStarterPack, () => Prepare());

    [Sample("purchase under way", After = 1)]
    public static SceneObject Purchase() => SampleGame.Create(() => Prepare(), static _ => EventsManager.OnPurchaseProcessingStarted.Invoke());

    [Sample("purchase unsettled", After = 0.8)]
    public static SceneObject Unsettled() => SampleGame.Create(() => Prepare(), static screens =>
    {
        // Relies on Screens.Popups holding an entry for ConfirmPopup, and makes that popup before
        // ShowTryAgainPopup is called.
        Screens.Make(Array.Find(Screens.Popups, static popup => popup.Type == PopAbleType.ConfirmPopup)!, screens);
        GameMaster.PurchaseProcessing.ShowTryAgainPopup(new PurchasedProduct("1", "gems.handful", 1, OfferType.ShopOffer, PurchaseStatus.Unknown));
    });

    [Sample("special offer", After = 1.5)]
    public static SceneObject Offer() => Passing(101);

    [Sample("special offer of the soul", After = 1.5)]
    public static SceneObject Soul() => SampleGame.Show(PopAbleType.FlashSalePopup, () => Prepare(), static () => GameManager.SpecialOffersManager.GetEnhanceOffer());

    [Sample("special offer passing", After = 0.5)]
    public static SceneObject Badge() => SampleGame.Create(() => Prepare(), static _ => GameManager.SpecialOffersManager.DisplaySpecialOffer(104));

    [Sample("character's offer", After = 0.5)]
    public static SceneObject Character() => SampleGame.Show(PopAbleType.SpecialOffer, () => Prepare(),
        static () => GameManager.SpecialOffers.DrawSpecialOfferOfType(SpecialOfferType.UnableToResearch));

    /// <summary>
    /// Shows the flash sale for the given offer number. The offer is displayed after Prepare,
    /// because Prepare fills in the run it belongs to.
    /// </summary>
    private static SceneObject Passing(int offer) => SampleGame.Show(PopAbleType.FlashSalePopup, () =>
    {
        Prepare();
        GameManager.SpecialOffersManager.DisplaySpecialOffer(offer);
    });

    private static void Prepare()
    {
        SampleRuns.Typical();
        SampleRuns.LogIn(isVip: false);
        GameManager.Player.NumberOfDoneBigBangs = 1;
        GameManager.Player.PiggyBank = 86;
        GameManager.Player.OnePurchaseCompleted = true;
        Stock();
    }

    /// <summary>A store whose featured packages are here, whatever the day.</summary>
    private static void Stock(Func<string, double>? rest = null)
    {
        // Start 0 and an end ahead of now put the present inside the period. The Id staggers the
        // ends, so that the clocks differ: Id 1 ends 7,030 after now, Id 2 ends 7,930 after now.
        foreach (var product in GameManager.Save!.ShopProducts!.Where(static product => product.IsFeatured))
            (product.RepeatsAfter, product.StartTimestamp, product.EndTimestamp) = (0, 0, Timer.Timestamp() + 6130 + (product.Id * 900));
        GameMaster.PurchaseProcessing.Store = new ShownStore(rest ?? (static _ => 0));
    }

    /// <summary>
    /// Answers from the rest function alone and keeps no books, so a sample looks the same however
    /// often it is opened.
    /// </summary>
    private sealed class ShownStore(Func<string, double> rest) : IStore
    {
        public string? FirstNotice => null;

        /// <summary>
        /// A null or empty id finds nothing. The function is asked twice for one product, so it has
        /// to give the same number both times.
        /// </summary>
        public StoreProduct? Find(string? productId) => productId is { Length: > 0 } id
            ? new StoreProduct(id, GameManager.Language.Get("STORE_PRICE_FREE"), rest(id) <= 0, rest(id))
            : null;

        /// <summary>
        /// Reports nothing back, so a purchase begun in a sample gets no result from this store.
        /// </summary>
        public void Buy(string productId, int offerId, string payload, OfferType type)
        {
        }

        public void Retry()
        {
        }

        public void Finish(string purchaseId)
        {
        }
    }
}
