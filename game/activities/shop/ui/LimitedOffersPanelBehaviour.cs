/*
 * Shows the featured packages on a page of their own, with the piggy bank beside them and a way on
 * to the whole shop. Create builds the page and registers a large and a small slot; ShowOffers
 * then decides what they hold, at setup, when the moment changes and after a purchase. It first
 * lets PlaceFeatured hand out the places, then sets up the slots in use, then the piggy bank. The
 * slots in _shopSlots are the shared state, and their order decides which package gets the large
 * place.
 */
using SkiaSharp;

namespace Tarvello;

/// <summary>What the tide has brought: the featured packages, on the beach. The shop shows them too, among all others.</summary>
public class LimitedOffersPanelBehaviour : PopableObject
{
    /// <summary>
    /// The order counts: PlaceFeatured fills the featured ones from the front.
    /// </summary>
    internal readonly List<ShopProductSlotSetting> _shopSlots = [];
    internal PiggyBankSlotBehaviour? _piggyBankSlot;

    /// <summary>Holds the featured packages.</summary>
    internal SceneObject? _limitedOffers;

    internal ScrollView? _scroll;

    /// <summary>Whoever has scrolled down keeps the boards before his eyes: the stage changes when he is back.</summary>
    private protected override int? Moment => _scroll is { VerticalPosition: < 1 } ? null
        : GameManager.Shop.GetAllFeatured().Aggregate(0, static (moment, product) => HashCode.Combine(moment, product.Id));

    protected LimitedOffersPanelBehaviour() => (IsTopBarVisible, IsBottomMenuVisible) = (true, false);

    public static SceneObject Create()
    {
        var popup = new LimitedOffersPanelBehaviour();
        // Large has to be added first, so that it gets the first package. The numbers 1 and 2 hold
        // only until PlaceFeatured writes in the feature slot of the package shown.
        var (large, small) = (popup.AddFeatured(1, 84), popup.AddFeatured(2, 70));
        popup._piggyBankSlot = new PiggyBankSlotBehaviour();
        popup._limitedOffers = new SceneObject("Washed Ashore")
        {
            new SceneObject("Large", large)
            {
                new SceneObject("Picture", large._image).Size(420, 380).At(Anchor.Top, 0, -4),
                new SceneObject("Sparks", new Sparkle(new SKRect(0.24f, 0.1f, 0.76f, 0.8f), 9) { CatchesPointer = false }).FillTop(390),
                new SceneObject("Plate", new Panel(Look.Window with { BorderWidth = 0, Corners = 22 }))
                {
                    Goods(large).Fill(20, 22, 272, 20),
                    new SceneObject("Buy", large._buyButton).Size(232, 84).At(Anchor.Right, -18, 2),
                }.FillTop(132, 388),
                Clock(large).Size(190, 40).At(Anchor.Top, 0, -370),
            }.FillTop(524, 0, 16, 16),
        }.Fill();
        // Two share the lower row; one alone has all of it.
        var lower = new SceneObject("Lower Row", new Row { Spacing = 16, CrossAlign = Align.Stretch })
        {
            new SceneObject("Small", small, new LayoutElement { Flexible = 1 })
            {
                new SceneObject("Picture", small._image).Size(190, 178).At(Anchor.Top, 0, 0),
                new SceneObject("Plate", new Panel(Look.Window with { BorderWidth = 0, Corners = 22 }))
                {
                    Goods(small).Fill(14, 34, 158, 34),
                    new SceneObject("Buy", small._buyButton).Size(136, 70).At(Anchor.Right, -14, 0),
                }.FillTop(138, 196),
                Clock(small).Size(170, 40).At(Anchor.Top, 0, -176),
            },
            new SceneObject("Piggy Bank", popup._piggyBankSlot, new LayoutElement { Flexible = 1 })
            {
                ShopBoards.Stand("things/shop/piggy", 190, 178).At(Anchor.Top),
                new SceneObject("Plate", new Panel(Look.Window with { BorderWidth = 0, Corners = 22 }))
                {
                    new SceneObject("Gems", popup._piggyBankSlot._amountOfGems).Fill(20, 16, 170, 66),
                    PiggyBankSlotBehaviour.CreateCaption(TextAlign.Left).Fill(20, 70, 162, 14),
                    new SceneObject("Break", popup._piggyBankSlot._buyButton).Size(150, 70).At(Anchor.Right, -14, 0),
                }.FillTop(138, 196),
            },
        };
        // The lower row stands beside the featured holder, not in it, so the piggy bank stays when
        // that is hidden. The heights depend on each other: 524 for the large board and 12 of
        // space give the row's 536, and its 334 more make up the 870.
        var offers = new SceneObject("Offers")
        {
            popup._limitedOffers,
            lower.FillTop(334, 536, 16, 16),
        }.FillTop(870, 300);
        var page = Look.Popup("Limited Offers", popup,
            new SceneObject("Ground", new Mask(), new RoundInColumn(), new Panel(SKColor.Parse("#F0A878"), 0))
            {
                // The f matters: in whole numbers 720 / 1280 would be 0.
                new SceneObject("Beach", new Cover("things/shop/beach", 720 / 1280f)).Fill(),
                new SceneObject("Foam", new Tide(), new Cover("things/shop/foam", 760 / 120f) { IsAtTop = true }).FillTop(126, 400, -20, -20),
            }.Fill(),
            Look.Translated("LIMITED_OFFERS_HEADER", Look.Title, "Header").FillTop(52, 134, 90, 90),
            Look.Translated("LIMITED_OFFERS_TEXT", Look.Heading with { Size = 18, Align = TextAlign.Center, Outline = 4, Color = SKColor.Parse("#FFEBC8") }, "Text").FillTop(30, 174, 90, 90),
            Look.CloseButton(popup).At(Anchor.TopRight, -16, -130),
            new SceneObject("Beach", new HeroRoom(offers, null, 96)) { offers }.Fill(),
            new SceneObject("Show More", new ButtonLoader("SHOW_MORE", ButtonColor.Blue, popup.ShowMore)).Size(280, 62).At(Anchor.Bottom, 0, 18));
        popup._isSheet = false;
        return page;
    }

    public override void Setup(object? parameter) => ShowOffers();

    private protected override void FollowMoment() => ShowOffers();

    /// <summary>
    /// Can be called again at any time, since it works out the whole page anew from the shop's
    /// present state.
    /// </summary>
    private protected virtual void ShowOffers()
    {
        var isAny = GameManager.Shop.IsAnyFeaturedProductAvailable();
        // Has to come before the loop, which asks whether a slot is active and sets it up by its
        // number.
        PlaceFeatured();
        foreach (var slot in _shopSlots)
        {
            // Slots that aren't featured are set up in any case. A featured one is left out when
            // it has no package or when no featured product is available.
            if (!slot.IsFeatured || (isAny && slot.Behaviour.SceneObject.IsActiveSelf))
                slot.Setup();
        }

        // These two are filled in by Create; a page built in another way may have neither.
        _limitedOffers?.SetActive(isAny);
        _piggyBankSlot?.Setup();
    }

    /// <summary>
    /// The shop is opened from the callback handed to Hide, not beside it, so the two steps are
    /// tied to each other.
    /// </summary>
    public void ShowMore() => GameMaster.PopupManager.Hide(PopupType, static () => Screens.Open(PopAbleType.Shop, TargetPlace.GameShop));

    protected override void OnEnable()
    {
        base.OnEnable();
        // A purchase can change which packages are on offer, so the places are handed out again
        // and not just the one slot refreshed.
        Listen(EventsManager.OnPurchaseBought, (_, _) => ShowOffers());
    }

    internal ShopProductSlotBehaviour AddFeatured(int number, float size) => AddFeatured(number, new GoodsRow(size), new GoodsRow(size, isBonus: true));

    /// <summary>
    /// Takes finished rows, so that a caller can give them settings of its own, such as
    /// GoodsRow.Beyond. The clock's label is made here because Clock needs it.
    /// </summary>
    internal ShopProductSlotBehaviour AddFeatured(int number, GoodsRow paid, GoodsRow free)
    {
        var slot = new ShopProductSlotBehaviour
        {
            _paidProducts = paid, _freeProducts = free,
            _timeLeft = new Label("", Look.Amount with { Size = 21, Align = TextAlign.Center, Color = Look.Gold, SmallestSize = 18, Outline = 3 }),
        };
        _shopSlots.Add(new ShopProductSlotSetting { IsFeatured = true, SlotNumber = number, Behaviour = slot });
        return slot;
    }

    /// <summary>
    /// Needs a slot from AddFeatured, which gives it the label.
    /// </summary>
    private protected static SceneObject Clock(ShopProductSlotBehaviour slot) =>
        new("Time", new Panel(Look.Plaque with { Fill = Look.Night.WithAlpha(0xE8), Corners = 20 })) { new SceneObject("Text", slot._timeLeft!).Fill(12, 0, 12, 0) };

    /// <summary>What is paid for, and what comes on top.</summary>
    private protected static SceneObject Goods(ShopProductSlotBehaviour slot) => new("Goods", new Row { Spacing = 10, CrossAlign = Align.Center })
    {
        FitToThings(slot._paidProducts!.In("Paid")),
        FitToThings(slot._freeProducts!.In("Bonus")),
    };

    /// <summary>
    /// Makes the row as wide as its things, so that the bonus follows right after what is paid for.
    /// It has to be a row made by GoodsRow.In, which puts the Row component on it.
    /// </summary>
    private protected static SceneObject FitToThings(SceneObject row)
    {
        row.Get<Row>()!.FitsContent = true;
        return row;
    }

    /// <summary>One alone has the large place. Of two for the same slot the second comes when the first is gone.</summary>
    private void PlaceFeatured()
    {
        // Keeps the first product of each feature slot, in the order the shop gives them, then
        // sorts by slot. Products in slots 2, 1 and 1 become two: the first of slot 1, then that
        // of slot 2.
        var featured = GameManager.Shop.GetAllFeatured().DistinctBy(static product => product.FeatureSlot).OrderBy(static product => product.FeatureSlot).ToArray();
        // The index counts only the featured entries, so others in the list don't shift the
        // places. Packages beyond the number of places are not shown.
        foreach (var (index, slot) in _shopSlots.Where(static slot => slot.IsFeatured).Index())
        {
            // A single package in feature slot 2 goes to the first place, which takes over the
            // number 2, and the second place is switched off.
            slot.Behaviour.SceneObject.SetActive(index < featured.Length);
            if (index < featured.Length)
                slot.SlotNumber = featured[index].FeatureSlot;
        }
    }
}
