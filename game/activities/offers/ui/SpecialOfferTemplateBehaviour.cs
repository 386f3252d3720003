/*
 * Builds and runs the content of an offer popup: a basket under balloons that flies in and sways,
 * above a board with the time left, the goods and the buy button. Create lays out the scene, and
 * Setup then fills it from an offer and starts the flight. From there OnUpdate keeps the time, the
 * button and the swaying current, while a purchase either hides the popup or refreshes the button.
 * The methods share _specialOffer, which is null until Setup, so they have to cope with having no
 * offer.
 */
using System.Numerics;
using OrrisKit.Tweens;
using SkiaSharp;

namespace Tarvello;

/// <summary>A basket under balloons with exactly what is on offer, and the board that hangs from it.</summary>
public sealed class SpecialOfferTemplateBehaviour : Component
{
    private const float BoardTop = 776;
    private const float BoardHeight = 458;
    private const float SecondsToLand = 0.9f;
    private const double SecondsOfSwaying = 4;
    private const int PicturesPerSecond = 12;

    /// <summary>
    /// Where the things stand in the basket, by their index: the first in the middle, the others in
    /// pairs to both sides, tilted in opposite directions. Its length is also the limit of how many
    /// are pictured.
    /// </summary>
    private static readonly (float X, float Y, float Size, float Turn)[] Places = [(0, 46, 172, 0), (-98, 34, 138, 14), (98, 34, 138, -14), (66, 112, 118, -16), (-66, 112, 118, 16)];
    private static readonly PanelStyle Rope = new() { Fill = SKColor.Parse("#FBE6B8"), FillBottom = SKColor.Parse("#C99A62"), Corners = 2 };
    private static readonly SoundSource Comes = new("slide in");
    private static readonly SoundSource Lands = new("gift");

    internal readonly SwitchBehaviour _isOneTimeBehaviour = new();
    internal readonly ButtonLoader _buyButton;
    internal readonly GoodsRow _toBuy = new(124);
    internal readonly Label _timerLabel = new("", Look.Amount with { Size = 22, Align = TextAlign.Center, Color = SKColor.Parse("#FFEBB0") });
    internal readonly SceneObject _timerGo;

    private readonly Label _additional = new("", Look.Body with { Size = 19, Align = TextAlign.Center, Color = Look.Lilac });
    private readonly SceneObject _load = new SceneObject("Load").Size(10, 10).At(Anchor.Bottom, 0, 130);
    private readonly SceneObject _balloon;
    private readonly SceneObject _flight;
    /// <summary>
    /// Seconds last written to the label; -1 differs from a count of 0 or more, so the first
    /// ShowTime takes effect.
    /// </summary>
    private int _lastSeconds = -1;
    private Liveliness _swaying = new(PicturesPerSecond);
    private double _swayed;
    private SpecialOffer? _specialOffer;

    /// <summary>On the button. Once it is taken, the offer may name its next one.</summary>
    private string? _product;
    /// <summary>
    /// Paces the refresh of the button in OnUpdate, so that the product isn't looked up in each
    /// frame.
    /// </summary>
    private Pace _clock = new(1);

    private SpecialOfferTemplateBehaviour(string balloons)
    {
        _buyButton = new ButtonLoader("", ButtonColor.Green, OnClickBuy);
        _timerGo = new SceneObject("Time", _timerLabel);
        _isOneTimeBehaviour._trueObject = Look.Translated("SPECIAL_OFFER_ONLY_ONCE", Look.Body with { Size = 19, Align = TextAlign.Center, Color = Look.Lilac });
        // Later children cover earlier ones: the load comes after the basket and before its front,
        // so the things seem to stand inside.
        _balloon = new SceneObject("Balloon")
        {
            new SceneObject("Balloons", new Picture(balloons) { CatchesPointer = false }).Size(504, 500).At(Anchor.Top, 0, 14),
            new SceneObject("Left Rope", new Panel(Rope)).Size(5, 90).At(Anchor.Bottom, -92, -62),
            new SceneObject("Right Rope", new Panel(Rope)).Size(5, 90).At(Anchor.Bottom, 92, -62),
            new SceneObject("Basket", new Picture("things/shop/gondola") { CatchesPointer = false }).Size(374, 242).At(Anchor.Bottom),
            _load,
            new SceneObject("Front", new Picture("things/shop/gondola-front") { CatchesPointer = false }).Size(374, 242).At(Anchor.Bottom),
        }.Size(520, 700).At(Anchor.Top, 0, -52).PivotAt(0.5f, 1);
        // The flight moves this outer object and the swaying turns the inner one, so neither
        // overwrites the other.
        _flight = new SceneObject("Flight") { _balloon }.Fill();
    }

    /// <summary>
    /// Nothing here depends on an offer; Setup has to follow. The close button looks for its popup
    /// only when it is pressed, because the content has no popup above it yet while it is being
    /// built.
    /// </summary>
    internal static SceneObject Create(string headerTag, string balloons)
    {
        var content = new SpecialOfferTemplateBehaviour(balloons);
        var sky = new SceneObject("Sky") { content._flight }.Size(520, BoardTop).At(Anchor.Top);
        var below = new SceneObject("Below")
        {
            new SceneObject("Board", new Panel(Look.Notice with { Corners = 28, BorderWidth = 3 }))
            {
                Look.Translated(headerTag, Look.Title, "Header").FillTop(46, 14, 76, 76),
                content._timerGo.FillTop(34, 66, 30, 30),
                content._toBuy.In("Goods", Align.Center).FillTop(124, 122, 20, 20),
                new SceneObject("Buy", content._buyButton).Size(420, 94).At(Anchor.Bottom, 0, 62),
                new SceneObject("Once", content._isOneTimeBehaviour) { content._isOneTimeBehaviour._trueObject!.Fill() }.FillBottom(30, 20, 30, 30),
                new SceneObject("More", content._additional).FillBottom(30, 20, 30, 30),
                Look.CloseButton(() => content.SceneObject.GetInParents<PopableObject>()?.OnClickExitButton()).At(Anchor.TopRight, -17, -16),
            }.Size(620, BoardHeight).At(Anchor.Top),
        }.Fill();
        return new SceneObject("Offer", content, new HeroRoom(sky, below, BoardHeight + 24)) { sky, below }.Fill();
    }

    /// <summary>
    /// May be called again on the same content with another offer. _lastSeconds is reset before
    /// ShowTime, or an offer with the same time left would not be written anew. The flight starts
    /// last, when everything is filled in.
    /// </summary>
    public void Setup(SpecialOffer? offer)
    {
        _specialOffer = offer;
        _lastSeconds = -1;
        SetupBuyButton();
        SetupToBuy();
        SetupIsOneTimeOfferOnly();
        ShowTime();
        FloatDown();
    }

    /// <summary>
    /// Runs from Setup, from the clock in OnUpdate and after purchases that don't close the popup.
    /// It also stores the product that OnPurchaseBought compares with.
    /// </summary>
    public void SetupBuyButton()
    {
        _product = _specialOffer?.GetProductId();
        var product = GameMaster.PurchaseProcessing.Store.Find(_product);
        if (product != null)
        {
            // While it rests the button says how long; the line is about what can be taken.
            _additional.SceneObject.SetActive(_buyButton.ShowPrice(product, isForSale: true));
            return;
        }

        // The store has no such product, so the button can't be pressed and says so instead of
        // naming a price.
        _buyButton.IsEnabled = false;
        _buyButton.UpdateText(GameManager.Language.Get("UNAVAILABLE"), true);
    }

    /// <summary>
    /// The row on the board gets the whole reward; the basket pictures only its entries of type
    /// Item, five at most. Two items are added as index 1, then index 0, so the first covers the
    /// second.
    /// </summary>
    public void SetupToBuy()
    {
        var things = _specialOffer?.GetThingsToBuy();
        _toBuy.SetupReward(things);
        _load.DestroyChildren();
        // The first ones stand in front.
        foreach (var (index, item) in (things?.GetItems().OfType<Item>() ?? []).Take(Places.Length).Index().Reverse())
        {
            var (x, y, size, turn) = Places[index];
            // The first place has y 46, so its thing stands at 26 above the bottom of the load.
            var thing = ShopBoards.Stand(item.Graphic, size, size, item.GetName()).At(Anchor.Bottom, x, y - 20);
            thing.Box.Rotation = turn;
            _load.Add(thing);
        }
    }

    /// <summary>
    /// Without an offer the switch is off and the line is empty. An empty tag is not looked up in
    /// the language.
    /// </summary>
    public void SetupIsOneTimeOfferOnly()
    {
        _isOneTimeBehaviour.SetValue(_specialOffer?.IsOneTimeOnly == true, false);
        var tag = _specialOffer?.GetAdditionalTag() ?? "";
        _additional.Text = tag.Length == 0 ? "" : GameManager.Language.Get(tag);
    }

    public void OnClickBuy() => _specialOffer?.Buy();

    /// <summary>
    /// Product and offer must both match before the popup hides. After any other purchase only the
    /// button is refreshed.
    /// </summary>
    public void OnPurchaseBought(string productId, int offerId)
    {
        if (_specialOffer is not { } offer)
            return;
        if (productId == _product && offerId == offer.Id)
            GameMaster.PopupManager.Hide(PopAbleType.FlashSalePopup);
        else
            SetupBuyButton();
    }

    protected override void OnEnable()
    {
        Listen(EventsManager.OnPurchaseBought, OnPurchaseBought);
        _swaying.Begin();
    }

    protected override void OnUpdate()
    {
        ShowTime();
        // Stands before the check of the swaying, which leaves the method early on most frames
        // that need no new picture.
        if (_clock.IsDue())
            SetupBuyButton();
        if (!_swaying.IsDue(out var speed))
            return;
        // At speed 1, twelve steps add 1 to _swayed. A full sway takes 4: at 1 the tilt is 1.5, at
        // 2 it is 0 and at 3 it is -1.5.
        _swayed += speed / PicturesPerSecond;
        _balloon.Box.Rotation = 1.5f * MathF.Sin((float)(_swayed / SecondsOfSwaying % 1 * Math.Tau));
    }

    private void ShowTime()
    {
        // No offer, or one flagged as not to be displayed automatically, counts as 0 seconds,
        // which hides the timer.
        var seconds = _specialOffer is { IsNotAbleToBeDisplayedAutomaticaly: false } ? GameManager.SpecialOffersManager.GetSecondsLeftTillEndOfOffer() : 0;
        // Called on each update, but the text is made anew only when the number of seconds has
        // changed.
        if (seconds == _lastSeconds)
            return;
        _lastSeconds = seconds;
        _timerGo.SetActive(seconds > 0);
        if (seconds > 0)
            _timerLabel.Text = GameManager.Language.Get("SPECIAL_OFFER_TIME_LEFT_TIMER", IconStringGetter.GetIcon(TextIcon.Clock), StringFormat.Stoper(seconds, withoutHours: false));
    }

    private void FloatDown()
    {
        Comes.Play();
        // Puts the balloon at its starting point at once, so it isn't seen in its final place
        // before the tween's first step.
        Fly(1);
        // The tween's value is how much of the way is done, and Fly wants what is left: at 0.25
        // the balloon is 0.75 * 820 = 615 away. Unscaled time keeps it independent of the game's
        // time scale.
        new TweenFloat(at => Fly(1 - at), 0, 1) { Creator = this, Time = SecondsToLand, UnscaledTime = true, AnimationCurve = Curves.Spring, OnFinished = Lands.Play }.Play();
    }

    private void Fly(float away) => _flight.Box.Position = new Vector2(0, 820 * away);
}
