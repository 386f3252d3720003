/*
 * Shows one good of a stall with its price, and handles buying it for things or for a video. Setup
 * stores the slot and draws good, sold state and button from it; the events in OnEnable then
 * redraw as little as each calls for. OnClickBuy checks price or video and ends in Buy, which
 * sends the good off its stand. Arrive does the reverse for new stock. Both flights use the same
 * picture, _flying, and run through Move, which calls a function with a progress from 0 to 1.
 */
using System.Numerics;
using OrrisKit.Tweens;
using SkiaSharp;

namespace Tarvello;

/// <summary>A good on its shelf, with its price in the shelf's front.</summary>
public sealed class GameShopSlotBehaviour : Component
{
    /// <summary>
    /// For string.Format: wraps the line below the button's text when the player has too little.
    /// </summary>
    private const string ITEM_ICON_REQUIREMENT_NOT_MET_FORMAT = "<color=#FFB4C0>{0}</color>";
    private const float StandSize = 130;

    /// <summary>Lower edge of the stand, from the cell's upper edge.</summary>
    private const float Foot = 148;

    /// <summary>From the price to the shelf's lower edge.</summary>
    private const float FrontBelow = 4;

    private const float SecondsToFly = 0.34f;
    private const float BetweenTwo = 0.08f;
    private const float SecondsToLeave = 0.3f;

    /// <summary>
    /// Size of one cell. GameShopBehaviour lays out its rows and columns by it, and three cells
    /// take 690 of the stall's 720.
    /// </summary>
    internal static readonly Vector2 OnShelf = new(230, 216);

    private static readonly SKColor Shadow = SKColor.Parse("#1E0A1C").WithAlpha(0x58);

    internal readonly ButtonLoader _button = new("", ButtonColor.Ocean) { IsPriceBelow = true, IsMeantOnce = true };
    internal readonly SwitchBehaviour _isSold = new();

    private readonly Label _sold = new("", Look.Heading with { Size = 22, Align = TextAlign.Center, Color = SKColor.Parse("#F8CDAE"), Outline = 3 });
    private readonly StandingPicture _shadow = new() { CatchesPointer = false, Color = Shadow, IsGrey = true };
    private readonly StandingPicture _flying = new() { CatchesPointer = false };
    /// <summary>
    /// Unseen from the start; the flights alone raise its alpha, and both end at 0.
    /// </summary>
    private readonly CanvasGroup _flyingGroup = new() { Alpha = 0, BlocksRaycasts = false };
    private readonly Bounce _hop = new();
    private readonly SceneObject _good = ItemIcon.Create();
    private GameShopSlot? _shopSlot;
    /// <summary>
    /// What the button last showed, for OnUpdate to compare with.
    /// </summary>
    private bool _isVideoUsable;

    /// <summary>For a video that is a ticket, if there is one.</summary>
    private Item? Price => _shopSlot switch
    {
        null or { IsForMoney: true } => null,
        { IsForVideo: true } => VideoTicket.IsOwned ? VideoTicket.Item : null,
        _ => _shopSlot.Price,
    };

    private GameShopSlotBehaviour()
    {
        // The icon made by ItemIcon has to contain a child called "Amount"; it is moved to the
        // corner of the stand.
        _good.Find("Amount")!.At(Anchor.BottomRight, 20, 14);
        _isSold._trueObject = new SceneObject("Shadow", _shadow);
        _isSold._falseObject = new SceneObject("Good", _hop) { _good.Fill() };
    }

    internal static SceneObject CreateOnShelf()
    {
        // Offsets count from the cell's upper edge, so size minus Foot puts a lower edge on the
        // stand. The good starts at 130 - 148 = -18 and ends at -148; the shadow, 16 higher, ends
        // at -132. Sign and button share one place, which works because SetupSoldOut shows one of
        // them at a time.
        const float shadowSize = StandSize * 0.88f;
        const float flyingSize = StandSize * 0.9f;
        var slot = new GameShopSlotBehaviour();
        return new SceneObject("Good", slot, slot._isSold)
        {
            slot._isSold._trueObject!.Size(shadowSize, shadowSize).At(Anchor.Top, 0, shadowSize - Foot + 16),
            slot._isSold._falseObject!.Size(StandSize, StandSize).At(Anchor.Top, 0, StandSize - Foot).PivotAt(0.5f, 0),
            new SceneObject("Sold Out", slot._sold).Size(196, 50).At(Anchor.Bottom, 0, FrontBelow + 4),
            new SceneObject("Buy", slot._button).Size(206, 64).At(Anchor.Bottom, 0, FrontBelow),
            new SceneObject("Flying", slot._flyingGroup) { new SceneObject("Picture", slot._flying).Fill() }.Size(flyingSize, flyingSize).At(Anchor.Top, 0, flyingSize - Foot + 20),
        };
    }

    public void Setup(GameShopSlot? slot)
    {
        _shopSlot = slot;
        SetupItemToBuy();
        SetupSoldOut();
        SetupButton();
    }

    public void Refresh() => Setup(_shopSlot);

    public void SetupItemToBuy()
    {
        var good = _shopSlot?.ToBuy;
        Show(good);
        _shadow.Id = good?.Graphic ?? "";
        SceneObject.Name = good?.GetName() ?? "Nothing";
    }

    public void SetupSoldOut()
    {
        // No slot gives null != false, thus sold: an empty place shows the sign and no button.
        var isSold = _shopSlot?.IsSoldout() != false;
        _isSold.SetValue(isSold, false);
        _button.SceneObject.SetActive(!isSold);
        _sold.SceneObject.SetActive(isSold);
        _sold.Text = GameManager.Language.Get("SOLDOUT");
    }

    public void SetupButton()
    {
        // A new event each time, since this method runs again and again: adding to the old one
        // would make a single tap buy several times.
        var click = new ClickEvent();
        click.AddListener(OnClickBuy);
        _button.OnClick = click;
        _isVideoUsable = VideoTicket.IsUsable;
        var price = Price;
        // No price counts as enough. That covers the store and a video without a ticket, and keeps
        // the empty line below out of the format for too little.
        var isEnough = price?.IsEnough(false) != false;
        // The order matters: a video without an owned ticket is caught before the one that a
        // ticket pays for, and the last case takes prices in things as well as an empty place.
        var (text, color) = _shopSlot switch
        {
            { IsForMoney: true } => (StoreText(), ButtonColor.Green),
            { IsForVideo: true } when price == null => (GameManager.Language.Get(_isVideoUsable ? "BUTTON_WATCH_AD" : "BUTTON_NO_AD_AVAILABLE"), _isVideoUsable ? ButtonColor.Gold : ButtonColor.Grey),
            { IsForVideo: true } => (GameManager.Language.Get("BUY"), ButtonColor.Gold),
            _ => (GameManager.Language.Get("BUY"), isEnough ? ButtonColor.Ocean : ButtonColor.Grey),
        };
        var below = price == null ? null : PriceText(price);
        if (price != null && !IsGems(price))
        {
            // Gems are counted above all screens. What else one pays with is counted here.
            text += " " + below;
            // For a price of 500 with 300 owned, the text becomes "buy" with icon and 500, and the
            // line below tells of the 300, coloured as too little. A price in gems stays below
            // instead.
            below = GameManager.Language.Get("CRAFT_SLOT_OWNED", StringFormat.FormatCurrency(price.GetOwnedAmount()));
        }

        _button.UpdateColor(color);
        // Gold without a price can only be a video that is ready to watch, so it gets the video
        // icon.
        _button.UpdateText(color == ButtonColor.Gold && price == null ? IconStringGetter.GetIcon(TextIcon.Video) + " " + text : text, true);
        _button.UpdatePrice(isEnough ? below : string.Format(null, ITEM_ICON_REQUIREMENT_NOT_MET_FORMAT, below));
    }

    public void OnClickBuy()
    {
        if (_shopSlot is not { IsForMoney: false } slot)
            return;
        if (!slot.IsForVideo)
        {
            if (slot.Price?.IsEnough(true) == true)
                Buy(slot);
        }
        else if (!VideoTicket.IsUsable)
        {
            AlertManager.Show("REWARDED_VIDEO_NOT_AVAILABLE");
        }
        else
        {
            // The break covers all by itself, and has a way out that must take taps.
            VideoTicket.Use("shop_slot_buy", isWatched =>
            {
                if (isWatched)
                    Buy(slot);
            });
        }
    }

    /// <summary>It flies in an arc onto its stand, one after the other.</summary>
    /// <param name="from">On the screen.</param>
    internal void Arrive(int index, Vector2 from)
    {
        if (!IsRunning || _shopSlot?.ToBuy is not { } good)
            return;
        // The stand is empty while its good is in the air; the last step of the flight fills it
        // again.
        Show(null);
        _flying.Id = good.Graphic;
        // From the picture's place to the start. Scaled by 1 - at below, it shrinks to zero on
        // landing, while the sine adds an arc that is 90 high halfway.
        var way = from - _flying.Box.WorldCenter;
        Move(index * BetweenTwo, SecondsToFly, Curves.Linear, at =>
        {
            // Strictly between, so that a good still waiting for its turn is unseen: the one at
            // index 2 waits 0.16 seconds at progress 0.
            _flyingGroup.Alpha = at is > 0 and < 1 ? 1 : 0;
            _flying.Box.Scale = new Vector2(0.4f + (0.6f * at));
            _flying.Box.Position = (way * (1 - at)) + new Vector2(0, 90 * MathF.Sin(at * MathF.PI));
            if (at < 1)
                return;
            // Reads the slot again, since Setup may have put in another one during the flight.
            Show(_shopSlot?.ToBuy);
            _hop.Play(-0.08f);
        });
    }

    protected override void OnEnable()
    {
        // A changed inventory touches price and owned amount, so the button is enough; a sold slot
        // needs everything redrawn.
        Listen(EventManager.InventoryStateChanged, SetupButton);
        Listen(EventManager.OnCurrencyChanged, SetupPriceInGems);
        Listen(EventManager.OnGameShopSlotBought, Refresh);
    }

    protected override void OnUpdate()
    {
        // Whether a video can be used is asked each frame, and the button made anew just when the
        // answer differs from what it shows.
        if (_shopSlot is { IsForVideo: true } && _isVideoUsable != VideoTicket.IsUsable)
            SetupButton();
    }

    private void Show(Item? good) => _good.Get<ItemIcon>()!.SetItem(good);

    /// <summary>Jules flow all the time; a price in them is not shown anew for each.</summary>
    private void SetupPriceInGems()
    {
        if (_shopSlot?.Price is { } price && IsGems(price))
            SetupButton();
    }

    /// <summary>
    /// An item that is no currency gives null here and so counts as not gems.
    /// </summary>
    private static bool IsGems(Item price) => GameManager.Items.GetCurrencyOfItem(price.Id)?.Type == CurrencyType.Premium;

    private static string PriceText(Item price) =>
        $"{(price.GetIcon() is { Length: > 0 } own ? own : $"<sprite name=\"{price.Graphic}\">")} {(IsGems(price) ? StringFormat.FormatPremiumCurrency(price.Amount) : StringFormat.FormatCurrency(price.Amount))}";

    private string StoreText()
    {
        // Called for slots sold for money, so there is a slot. A product that is missing or can't
        // be bought now gets the same text; the missing one is logged as well.
        if (GameMaster.PurchaseProcessing.Store.Find(_shopSlot!.ProductId) is { } product)
            return product.IsAvailableToPurchase ? product.LocalizedPrice : GameManager.Language.Get("BUTTON_NOT_AVAILABLE");
        Log.Warning("Shop product is null but shop slot is for money");
        return GameManager.Language.Get("BUTTON_NOT_AVAILABLE");
    }

    private void Buy(GameShopSlot slot)
    {
        // The purchase has its own sound.
        if (!RewardPopupBehaviour.Silently(slot.Buy))
            return;
        AudioManagerBehaviour.PlayBuy();
        _flying.Id = slot.ToBuy!.Graphic;
        Move(0, SecondsToLeave, Curves.EaseOut, at =>
        {
            // Fades slowly at first: halfway it still has 0.75 of its alpha, is 1.35 times as
            // large and 46 above its place.
            _flyingGroup.Alpha = at < 1 ? 1 - (at * at) : 0;
            _flying.Box.Scale = new Vector2(1 + (0.7f * at));
            _flying.Box.Position = new Vector2(0, 46 * MathF.Sin(at * MathF.PI));
        });
    }

    private void Move(float delay, float seconds, AnimationCurve curve, Action<float> move)
    {
        // Sets the first state at once, before any delay. If the component isn't running it jumps
        // to the last state instead and starts no tween, so nothing is left hanging halfway.
        move(IsRunning ? 0 : 1);
        if (IsRunning)
            new TweenFloat(move, 0, 1) { Creator = this, Time = seconds, Delay = delay, UnscaledTime = true, AnimationCurve = curve }.Play();
    }
}
