/*
 * Buys the goods of the real-money store through the popups and buttons of a played game, and
 * compares what arrives with what was shown. OpenShop, Click and TextOf drive the screens, while
 * Expect wraps a purchase and waits until each amount has grown as promised. Waits between the
 * steps let popups open and close, so a screen object should be fetched after its popup was shown.
 */
namespace Tarvello.Tests;

/// <summary>Takes everything that the store has, by the buttons that players see, on the game's own server.</summary>
public sealed class ShopWalkTests
{
    [Fact]
    public void EverythingThatIsOnSaleBringsWhatItShows()
    {
        using var game = new PlayedGame().Play();
        // Accepted beforehand, since no step of the test answers a notice.
        GameMaster.Settings.IsStoreNoticeAccepted = true;
        GameManager.Player.NumberOfDoneBigBangs = 1;
        // Count() runs here, before the purchases and the skipped days can change what is open.
        var open = GameManager.Shop.GetOrdinary().Count();
        // False sorts before true, so the ordinary products come first and the days that are
        // skipped for the featured ones don't disturb them. The piggy bank has its own test,
        // because its content depends on what was saved up.
        foreach (var product in GameManager.Save!.ShopProducts!.Where(static product => !product.IsPiggyBank).OrderBy(static product => product.IsFeatured))
        {
            // The tide brings each featured package on some day of the week.
            for (var day = 0; day < 7 && product.IsFeatured && !product.IsOnStage(); day++)
                game.Clock.Advance(86400);
            game.Wait(0.2);
            // The shop is opened again for each product, so the slot is built from the present
            // state and not from before the last purchase.
            var slot = OpenShop(game).GetInChildren<ShopProductSlotBehaviour>().First(slot => slot.Product?.Id == product.Id);
            // A locked product names its level on the button, and a click on it must not begin a
            // payment. The experience then unlocks it.
            if (!product.IsAbleToBeBought())
            {
                Assert.Equal($"FROM LEVEL {product.UnlockRequeirements!.Level}", TextOf(slot._buyButton));
                Click(game, slot._buyButton);
                Assert.False(GameMaster.PurchaseProcessing.IsProcessingPayment);
                GameManager.Player.AddExperience(1e6);
                // The slot is already on screen, so its button has to be set up again to notice
                // the new level.
                slot.SetupButton();
            }

            Expect(game, product.GetGoods().ItemIdsAmount, () => Click(game, slot._buyButton), product.ShopProductId);
            // The shop stays open: there may be more that he wants.
            Assert.True(GameMaster.PopupManager.IsOpened(PopAbleType.Shop));
            game.Wait(2);
            // Once bought, an ordinary product shows how long it rests: a label such as "23h" or
            // "23:59" passes, a price without a colon does not. Featured ones are exempt.
            Assert.True(product.IsFeatured || TextOf(slot._buyButton).EndsWith('h') || TextOf(slot._buyButton).Contains(':'), $"{product.ShopProductId}: \"{TextOf(slot._buyButton)}\"");
        }

        // Makes sure that the walk had the four ordinary products before it.
        Assert.Equal(4, open);
    }

    [Fact]
    public void EveryOfferBringsWhatItShowsAlsoWhatTheServerKeeps()
    {
        using var game = new PlayedGame().Play();
        GameMaster.Settings.IsStoreNoticeAccepted = true;
        foreach (var offer in GameManager.SpecialOffersManager.Offers!)
        {
            GameMaster.PopupManager.Show(PopAbleType.FlashSalePopup, offer);
            game.Wait(0.6);
            // Single also checks that the panel shows one template only, so the button clicked is
            // the one of this offer.
            var content = GameMaster.PopupManager.GetCurrentPopup<SpecialOfferPanelBehaviour>()!.TemplatePanel.GetInChildren<SpecialOfferTemplateBehaviour>().Single();
            Expect(game, offer.ToBuy!.ItemIdsAmount, () => Click(game, content._buyButton), offer.DevName);
            // The purchase itself must have closed the offer. HideAll comes afterwards and clears
            // whatever showed the goods, so the next offer starts on an empty screen.
            Assert.False(GameMaster.PopupManager.IsOpened(PopAbleType.FlashSalePopup), $"{offer.DevName} hangs on before what it has brought.");
            GameMaster.PopupManager.HideAll();
            game.Wait(1);
        }

        // The tickets come by steps; each one makes the next rest longer. The first ones have promised those of tomorrow.
        var tickets = GameManager.SpecialOffersManager.GetAdSkippersOffer()!;
        // The loop has bought the first step, so the offer now stands at the second and announces
        // the longer rest that follows it.
        Assert.Equal(("offer.tickets.2", "SPECIAL_OFFER_AGAIN_IN_THREE_DAYS"), (tickets.GetProductId(), tickets.GetAdditionalTag()));
        // The rest of a day began with the purchase, and up to five minutes may have gone by on
        // the game's clock since then.
        Assert.InRange(GameMaster.PurchaseProcessing.Store.Find(tickets.GetProductId())!.SecondsOfRest, 86400 - 300, 86400);

        // What he has just taken doesn't fly by.
        GameManager.Player.AddExperience(1e6);
        Assert.DoesNotContain(GameManager.SpecialOffersManager.Offers, static offer => offer.IsAbleToBeDisplayed());
        // Seven days, after which at least one of the offers must be ready to be shown again.
        game.Clock.Advance(604800);
        Assert.Contains(GameManager.SpecialOffersManager.Offers, static offer => offer.IsAbleToBeDisplayed());
    }

    [Fact]
    public void TheFirstCrownIsOfferedOnceADayHoweverOftenTheGameStarts()
    {
        using var game = new PlayedGame().Play();
        GameManager.Player.NumberOfDoneBigBangs = 1;
        GameManager.Settings.CurrentNickname = "Ada";
        // The hours count from the start before, not from the first one: the game starts at 0, 1,
        // 13 and 25 hours. Only the last is more than a day after the first offer, so only there
        // it comes again.
        foreach (var (hours, isOffered) in new[] { (0, true), (1, false), (12, false), (12, true) })
        {
            game.Restart(hours * 3600);
            // Nothing opens the offer here: it has to appear by itself within this time after the
            // start.
            game.Wait(8);
            Assert.Equal(isOffered, GameMaster.PopupManager.IsOpened(PopAbleType.VipOfferStarterPack));
        }
    }

    /// <summary>Each fixed offer has a place where it helps, and a tap on it leads there.</summary>
    [Fact]
    public void FixedOffersCanBeReached()
    {
        using var game = new PlayedGame().Play();
        GameManager.Player.AddExperience(2e6);
        var offers = GameManager.SpecialOffersManager;
        // Each entry holds the page, the name of the button inside its advert and the offer that
        // must open. The offers are fetched once, before the first page is shown.
        foreach (var (page, card, offer) in new[]
                 {
                     (PopAbleType.SoulOfTheGodEnhancePanel, "Gift", offers.GetEnhanceOffer()), (PopAbleType.Shop, "Show", offers.GetAdSkippersOffer()),
                     (PopAbleType.HellMinePopup, "Offer", offers.GetMineOffer()),
                 })
        {
            GameMaster.PopupManager.HideAll();
            game.Wait(1);
            GameMaster.PopupManager.Show(page);
            game.Wait(1);
            var advert = GameMaster.PopupManager.GetCurrentPopup<PopableObject>()!.SceneObject.GetInChildren<SpecialOfferAdBehaviour>().Single();
            advert.SceneObject.GetInChildren<Button>().First(button => button.SceneObject.Name == card).Click();
            game.Wait(1);
            // If the tap opened no offer the right side is null, which fails like a wrong offer
            // does.
            Assert.Equal(offer!.Data.Id, GameMaster.PopupManager.GetCurrentPopup<SpecialOfferPanelBehaviour>()?._specialOffer?.Data.Id);
        }
    }

    [Fact]
    public void TheBankIsBrokenTheFirstGiftClaimedAndCharactersKeepTheirWord()
    {
        using var game = new PlayedGame().Play();
        GameMaster.Settings.IsStoreNoticeAccepted = true;
        var shop = OpenShop(game);
        var (bank, bonus) = (shop.GetInChildren<PiggyBankSlotBehaviour>().Single(), shop.GetInChildren<FirstPurchaseBonusSlot>().Single());
        // The state before any purchase: there is nothing in the bank, and the gift can't be
        // claimed yet.
        Assert.Equal(("EMPTY", false), (TextOf(bank._buyButton), bonus._claimButton.IsEnabled));
        GameManager.Player.PiggyBank = 12.7f;
        // The amount was written straight into the player, so the slot must be told to draw itself
        // again.
        bank.Setup();
        // Only whole gems are paid out: 12.7 brings 12, and the rest of 0.7 is gone too, since the
        // bank stands at 0 afterwards.
        Expect(game, new() { [3] = 12 }, () => Click(game, bank._buyButton), "the piggy bank");
        Assert.Equal(("EMPTY", 0f), (TextOf(bank._buyButton), GameManager.Player.PiggyBank));

        OpenShop(game);
        // Breaking the bank was the first purchase, and that is what opens this gift.
        Expect(game, new() { [5] = 1, [3] = 10 }, () => Click(game, bonus._claimButton), "the gift for the first purchase");
        // Calls the handler directly, past whatever the button allows. The second claim must bring
        // nothing, so the amount of item 5 stays at 1.
        bonus.OnClickClaimButton();
        Assert.Equal(1, GameManager.Player.GetInventory().GetAmount(5));

        var offer = GameManager.SpecialOffers.GetSave().Single(static offer => !offer.IsForRewardedAd);
        GameMaster.PopupManager.HideAll();
        game.Wait(1);
        // Raised by hand, so the test need not wait for the character to turn up.
        EventManager.OnDisplayNpcOffer.Invoke(offer);
        game.Wait(0.6);
        Expect(game, offer.OfferedItems!.ItemIdsAmount, () => Click(game, GameMaster.PopupManager.GetCurrentPopup<SpecialOfferBehaviour>()!._buyButton), "Otto's offer");
    }

    [Fact]
    public void VipLastsADayAtATimeAndFindsItsGiftEachDay()
    {
        using var game = new PlayedGame().Play();
        GameMaster.Settings.IsStoreNoticeAccepted = true;
        // The starter pack comes first and the normal offer second, each on a day of its own and
        // with its own status.
        foreach (var (popup, status) in new[] { (PopAbleType.VipOfferStarterPack, VipStatusType.StarterPackClaimed), (PopAbleType.VipOffer, VipStatusType.NormalVipFirstClaimed) })
        {
            // In the second round this also shows that the first day has run out.
            Assert.False(GameManager.Player.IsVip());
            var before = GameManager.Pocket.Premium.Amount;
            GameMaster.PopupManager.Show(popup);
            game.Wait(0.6);
            Click(game, GameMaster.PopupManager.GetCurrentPopup<VipOfferPopupBehaviour>()!._buttonToBuy);
            // Being VIP is not enough: the registration must be finished as well before the status
            // is read.
            game.Until(static () => GameManager.Player.IsVip() && !GameManager.Settings.IsVipWaitingForRegistration, "The player is no VIP.");
            Assert.Equal(status, GameManager.Player.VipStatus);
            // A full day, less at most 100 seconds for the time spent waiting.
            Assert.InRange(GameManager.Player.GetVipValiditySecondsLeft(), 86300, 86400);
            game.Until(() => GameManager.Pocket.Premium.Amount == before + 1, "The gift of the day is missing.");
            // A minute more, in which a second gift would show: the amount must still be only one
            // higher than before the purchase.
            game.Wait(60);
            // The starter pack is closed in both rounds. The normal package is only asked about in
            // the second, after it was bought; in the first round the comparison of the status
            // already gives false.
            Assert.Equal((before + 1, false, false), (GameManager.Pocket.Premium.Amount, GameManager.Shop.IsVipStarterPackAbleToBeBought(),
                status == VipStatusType.NormalVipFirstClaimed && GameManager.Shop.IsVipPackageAbleToBeBought()));
            // One second past the day, so the VIP time is over when the next round begins.
            game.Restart(86401);
            game.Wait(20);
        }
    }

    /// <summary>
    /// Closes whatever is open first, so the shop is built anew. The object returned belongs to
    /// this showing of the popup.
    /// </summary>
    private static SceneObject OpenShop(PlayedGame game)
    {
        GameMaster.PopupManager.HideAll();
        game.Wait(1);
        GameMaster.PopupManager.Show(PopAbleType.Shop);
        game.Wait(0.6);
        return GameMaster.PopupManager.GetCurrentPopup<ShopScreenBehaviour>()!.SceneObject;
    }

    private static void Click(PlayedGame game, ButtonLoader button)
    {
        game.Wait(0.1);
        button.SceneObject.GetInChildren<TarvelloButton>().First().Click();
    }

    private static string TextOf(ButtonLoader button) => button.SceneObject.GetInChildren<TarvelloButton>().First().CurrentText ?? "";

    /// <summary>
    /// Notes the amounts, buys, then waits until each item has grown by exactly what was promised.
    /// Too much fails like too little, because the amounts are compared for equality.
    /// </summary>
    private static void Expect(PlayedGame game, Dictionary<int, double> goods, Action buy, string what)
    {
        // One piece of each item is created only to ask how much of it the player owns. Both
        // arrays keep the same order, so before can be read by the item's index.
        var items = goods.Keys.Select(static id => Item.Create(1, id)!).ToArray();
        var before = items.Select(static item => item.GetOwnedAmount()).ToArray();
        buy();
        game.Until(() => items.Index().All(entry => entry.Item.GetOwnedAmount() == before[entry.Index] + goods[entry.Item.Id]), $"{what} does not bring what it shows: "
            + string.Join(", ", items.Index().Select(entry => $"{entry.Item.NameTag} {before[entry.Index]} -> {entry.Item.GetOwnedAmount()}")), 20);
    }
}
