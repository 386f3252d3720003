/*
 * Shows the price of a fixed offer on the screens where it helps. SpecialOfferAdBehaviour does the
 * work: Setup finds the product in the store and writes its price, or the time it still rests,
 * with an additional text. It runs when the component is enabled, after a special offer is bought
 * and whenever the clock is due. The subclasses choose the offer through GetProductId and
 * GetAdditionalText, which look it up again on each call and so follow its price steps.
 */
namespace Tarvello
{
    /// <summary>An offer that other screens place; they say which.</summary>
    public sealed class SpecialOfferBannerTemplate : SpecialOfferAdBehaviour
    {
        public int OfferId { get; init; }

        /// <summary>
        /// Each read searches again and may find nothing. OnClick therefore reads it once and goes
        /// on with that one object.
        /// </summary>
        private SpecialOffer? Offer => GameManager.SpecialOffersManager.GetOfferById(OfferId);

        internal static SceneObject Create(int offer, string picture)
        {
            var banner = new SpecialOfferBannerTemplate { OfferId = offer };
            return banner.CreateCard(picture, banner.OnClick);
        }

        public void OnClick()
        {
            if (Offer is { } offer)
                Screens.Open(PopAbleType.FlashSalePopup, offer);
        }

        protected override string? GetProductId() => Offer?.GetProductId();

        protected override string? GetAdditionalText() => Offer?.GetAdditionalTag();
    }

    /// <summary>Video tickets, wherever videos are watched.</summary>
    public sealed class VideoSkippersOfferBehaviour : SpecialOfferAdBehaviour
    {
        protected override string? GetProductId() => GameManager.SpecialOffersManager.GetAdSkippersOffer()?.GetProductId();

        protected override string? GetAdditionalText() => GameManager.SpecialOffersManager.GetAdSkippersOffer()?.GetAdditionalTag();

        /// <summary>
        /// Looks the offer up at the moment of the click, and does nothing when there is none.
        /// </summary>
        public void OnClickShowOffer()
        {
            if (GameManager.SpecialOffersManager.GetAdSkippersOffer() is { } offer)
                Screens.Open(PopAbleType.FlashSalePopup, offer);
        }
    }
}

/// <summary>The price of one of the fixed offers, on the button of the screen where it helps.</summary>
public abstract class SpecialOfferAdBehaviour : Component
{
    private const float CardSize = 92;

    internal readonly Label _text = new("", Look.Heading with { Size = 20, Align = TextAlign.Center, Color = Look.Gold, Outline = 3 });
    internal readonly Label _additionalText = new("", Look.Small with { Size = 18 });

    /// <summary>
    /// Limits how often OnUpdate runs Setup, which searches the store and writes both labels.
    /// </summary>
    private Pace _clock = new(1);

    /// <summary>
    /// Can be called at any time, as it writes both labels from scratch. A product that isn't found
    /// leaves the price empty.
    /// </summary>
    public void Setup()
    {
        var product = GameMaster.PurchaseProcessing.Store.Find(GetProductId());
        if (product == null)
            Log.Warning("Shop product is null, Get Product Id function need to be overrwritten");
        _text.Text = PriceOf(product);
        // It speaks of what can be taken; while that rests, the clock says when.
        _additionalText.Text = product is { SecondsOfRest: > 0 } ? "" : Translate(GetAdditionalText());
    }

    /// <summary>A gift on a golden stand with its price.</summary>
    private protected SceneObject CreateCard(string picture, Action onClick) => new SceneObject("Offer", this)
    {
        ThingStand.Create("Gift", new ThingStand { Id = picture, IsPrize = true }, onClick).Size(CardSize, CardSize).At(Anchor.Top),
        new SceneObject("Price", _text).FillBottom(26, 0, -8, -8),
    }.Size(CardSize, CardSize + 28);

    /// <summary>
    /// The order of the cases matters: a product that can be bought shows its price, and the time
    /// of rest is looked at after that. With 90 seconds of rest it shows RestText(90); a missing
    /// product, or one neither for sale nor resting, gives an empty text.
    /// </summary>
    internal static string PriceOf(StoreProduct? product) => product switch
    {
        { IsAvailableToPurchase: true } => product.LocalizedPrice,
        { SecondsOfRest: > 0 } => StorePrice.RestText(product.SecondsOfRest),
        _ => "",
    };

    /// <summary>
    /// Null and empty tags are caught here, so offers without an additional text don't reach the
    /// language table.
    /// </summary>
    internal static string Translate(string? tag) => string.IsNullOrEmpty(tag) ? "" : GameManager.Language.Get(tag);

    /// <summary>
    /// Null when the offer can't be found.
    /// </summary>
    protected abstract string? GetProductId();

    protected abstract string? GetAdditionalText();

    /// <summary>
    /// Setup runs at once as well, because the price may have changed while the screen was closed.
    /// </summary>
    protected override void OnEnable()
    {
        Listen(EventManager.OnSpecialOfferBougtht, Setup);
        Setup();
    }

    /// <summary>While it rests, a clock stands there.</summary>
    protected override void OnUpdate()
    {
        if (_clock.IsDue())
            Setup();
    }
}

/// <summary>Stands in the screen where the soul is enhanced.</summary>
public sealed class EnhanceSpecialOfferBehaviour : SpecialOfferAdBehaviour
{
    /// <summary>
    /// The caller decides what a click does; this class supplies the picture and the texts.
    /// </summary>
    internal static SceneObject Create(Action onClick) => new EnhanceSpecialOfferBehaviour().CreateCard("gift", onClick);

    protected override string? GetProductId() => GameManager.SpecialOffersManager.GetEnhanceOffer()?.GetProductId();

    protected override string? GetAdditionalText() => GameManager.SpecialOffersManager.GetEnhanceOffer()?.GetAdditionalTag();
}

/// <summary>Stands in the mine.</summary>
public sealed class HellMineSpecialOfferBehaviour : SpecialOfferAdBehaviour
{
    protected override string? GetProductId() => GameManager.SpecialOffersManager.GetMineOffer()?.GetProductId();

    protected override string? GetAdditionalText() => GameManager.SpecialOffersManager.GetMineOffer()?.GetAdditionalTag();
}
