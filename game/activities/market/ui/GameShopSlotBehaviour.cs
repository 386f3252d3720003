using System.Numerics;
using OrrisKit.Tweens;
using SkiaSharp;

namespace Tarvello;

/// <summary>A good on its board: the thing, the plate with its price, and the button below.</summary>
public sealed class GameShopSlotBehaviour : Component
{
    private const string ITEM_ICON_REQUIREMENT_MET_FORMAT = "<color=green>{0}</color>/{1}";
    private const string ITEM_ICON_REQUIREMENT_NOT_MET_FORMAT = "<color=red>{0}</color>/{1}";
    private const float SecondsToDrop = 0.25f;
    private const float BetweenTwo = 0.08f;
    private const float SecondsToLeave = 0.3f;

    internal static readonly Vector2 OnBoard = new(230, 229);

    private static readonly PanelStyle Plate = new() { Fill = SKColor.Parse("#230B2C"), Corners = 13 };
    private static readonly SKColor Shadow = SKColor.Parse("#8A6A60").WithAlpha(0x48);

    internal readonly ButtonLoader _button;
    internal readonly StandingPicture _reward = new() { CatchesPointer = false };
    internal readonly Label _costLabel = new("", Look.Heading with { Size = 21 }) { FitsWidth = true };
    internal readonly SwitchBehaviour _isSold = new();
    internal readonly SceneObject _currencyParent;

    private readonly Picture _icon = new() { CatchesPointer = false };
    private readonly StandingPicture _shadow = new() { CatchesPointer = false, Color = Shadow };
    private readonly StandingPicture _leaving = new() { CatchesPointer = false };
    private readonly CanvasGroup _leavingGroup = new() { Alpha = 0, BlocksRaycasts = false };
    private readonly Label _amount = new("", Look.BadgeText with { Size = 19 }) { FitsWidth = true };
    private readonly SceneObject _amountTag;
    private readonly SceneObject _plate;
    private readonly SceneObject _thing;
    private GameShopSlot? _shopSlot;
    private string _rest = "";
    private bool _isVideoReady;

    private GameShopSlotBehaviour()
    {
        _button = new ButtonLoader("", ButtonColor.Ocean);
        _currencyParent = new SceneObject("Currency") { new SceneObject("Icon", _icon).Fill() }.Size(34, 34);
        _plate = new SceneObject("Price", new Panel(Plate) { CatchesPointer = false }, new Row { Spacing = 6, Align = Align.Center }) { _currencyParent, new SceneObject("Cost", _costLabel).Size(0, 30) };
        _amountTag = new SceneObject("Amount", new Panel(Look.GreenBadge) { CatchesPointer = false }, new Row { FitsContent = true, Padding = new Padding(10, 0), CrossAlign = Align.Stretch }) { new SceneObject("Text", _amount) };
        _isSold._trueObject = new SceneObject("Shadow", _shadow);
        _isSold._falseObject = _thing = new SceneObject("Thing", new HitArea(), new Button(ShowGood)) { new SceneObject("Picture", _reward).Fill(), _amountTag.Size(0, 28).At(Anchor.BottomRight, 4, 4) };
    }

    internal static SceneObject CreateOnBoard()
    {
        var slot = new GameShopSlotBehaviour();
        return slot.Create([], new(44, -2, 44, OnBoard.Y - 126), priceTop: 128, buttonTop: 179);
    }

    public void Setup(GameShopSlot? slot)
    {
        _shopSlot = slot;
        SetupButton();
        SetupItemToBuy();
        SetupSoldOut();
        SetupCurrencyIcon();
        SetupPrice();
    }

    public void Refresh() => Setup(_shopSlot);

    public void SetupButton()
    {
        var click = new ClickEvent();
        click.AddListener(OnClickBuy);
        _button.OnClick = click;
        var isSold = _shopSlot?.IsSoldout() != false;
        _isVideoReady = VideoTicket.IsVideoReady;
        var (icon, tag) = _shopSlot switch
        {
            { IsForMoney: true } => (TextIcon.Unknown, ""),
            { IsForVideo: true } when !isSold => _isVideoReady ? (TextIcon.Video, "BUTTON_WATCH_AD") : (TextIcon.Unknown, "BUTTON_NO_AD_AVAILABLE"),
            _ => (TextIcon.Unknown, isSold ? "BUTTON_NOT_AVAILABLE" : "BUY"),
        };
        _button.UpdateIcon(icon);
        _button.IsEnabled = _shopSlot is { IsForMoney: true } || !isSold;
        var text = tag.Length > 0 ? GameManager.Language.Get(tag) : StoreText();
        // Behind its picture, as a price would be.
        _button.UpdatePrice(icon == TextIcon.Unknown ? null : text);
        _button.UpdateText(icon == TextIcon.Unknown ? text : "", true);
        ShowRest(_rest);
    }

    public void SetupItemToBuy()
    {
        var good = _shopSlot?.ToBuy;
        _reward.Id = _shadow.Id = good?.Graphic ?? "";
        SceneObject.Name = good?.GetName() ?? "Nothing";
        _amount.Text = good is { Amount: > 1 } ? "x" + StringFormat.FormatCurrency(good.Amount) : "";
        _amountTag.SetActive(_amount.Text.Length > 0);
    }

    public void SetupSoldOut() => _isSold.SetValue(_shopSlot?.IsSoldout() != false && !IsFace, false);

    public void SetupCurrencyIcon()
    {
        var price = _shopSlot?.IsSoldout() == false && _shopSlot is { IsForMoney: false, IsForVideo: false } ? _shopSlot.Price : null;
        _currencyParent.SetActive(price != null);
        _icon.Id = price?.Graphic ?? "";
    }

    public void SetupPrice()
    {
        _costLabel.Text = _shopSlot switch
        {
            null => "UNKNOWN",
            _ when _shopSlot.IsSoldout() => GameManager.Language.Get(IsFace ? "GAME_SHOP_OWNED" : "SOLDOUT"),
            { Price: { } price, IsForMoney: false, IsForVideo: false } => string.Format(null, price.IsEnough(false) ? ITEM_ICON_REQUIREMENT_MET_FORMAT : ITEM_ICON_REQUIREMENT_NOT_MET_FORMAT,
                StringFormat.FormatCurrency(price.GetOwnedAmount()), StringFormat.FormatCurrency(price.Amount)),
            _ => "",
        };
        _costLabel.Color = _shopSlot?.IsSoldout() == true ? Look.Lilac : SKColors.White;
        _plate.SetActive(_costLabel.Text.Length > 0);
        _button.UpdateColor(_shopSlot switch
        {
            { IsForMoney: true } => ButtonColor.Green,
            { IsForVideo: true } => _isVideoReady ? ButtonColor.Gold : ButtonColor.Grey,
            { Price: { } price } when !price.IsEnough(false) => ButtonColor.Grey,
            _ => ButtonColor.Ocean,
        });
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
        else if (!VideoTicket.IsVideoReady)
        {
            AlertManager.Show("REWARDED_VIDEO_NOT_AVAILABLE");
        }
        else
        {
            // The break covers all by itself, and has a way out that must take taps.
            GameMaster.MaxSdkAdsManager!.ShowRewardedVideo(isWatched =>
            {
                if (isWatched)
                    Buy(slot);
            }, "shop_slot_buy");
        }
    }

    /// <summary>While it is sold out the button says when new goods come.</summary>
    internal void ShowRest(string time)
    {
        _rest = time;
        if (_shopSlot is { IsForVideo: true } && _isVideoReady != VideoTicket.IsVideoReady)
            Refresh();
        if (time.Length > 0 && !IsFace && _shopSlot is { IsForMoney: false } && _shopSlot.IsSoldout())
            _button.UpdateText(IconStringGetter.GetIcon(TextIcon.Clock) + " " + time, true);
    }

    /// <summary>It falls onto its board, one after the other.</summary>
    internal void Drop(int index)
    {
        var box = _reward.Box;
        Move(index * BetweenTwo, SecondsToDrop, Curves.EaseIn, at => box.Position = new Vector2(0, 150 * (1 - at)));
    }

    protected override void OnEnable()
    {
        Listen(EventManager.InventoryStateChanged, SetupPrice);
        Listen(EventManager.OnCurrencyChanged, SetupPriceInGems);
        Listen(EventManager.OnGameShopSlotBought, Refresh);
    }

    private bool IsFace => _shopSlot?.ToBuy?.IsAvatar() == true;

    private SceneObject Create(ReadOnlySpan<SceneObject> behind, Vector4 place, float priceTop, float buttonTop)
    {
        var made = new SceneObject("Good", this, _isSold);
        foreach (var piece in behind)
            made.Add(piece);
        made.Add(_isSold._trueObject!.Fill(place.X, place.Y, place.Z, place.W));
        made.Add(_thing.Fill(place.X, place.Y, place.Z, place.W));
        made.Add(_plate.FillTop(36, priceTop, 19, 19));
        made.Add(new SceneObject("Buy", _button).FillTop(52, buttonTop, 10, 10));
        made.Add(new SceneObject("Leaving", _leavingGroup) { new SceneObject("Picture", _leaving).Fill() }.Fill(place.X, place.Y, place.Z, place.W));
        return made;
    }

    /// <summary>Jules flow all the time; a price in them is not shown anew for each.</summary>
    private void SetupPriceInGems()
    {
        if (_shopSlot?.Price is { } price && GameManager.Items.GetCurrencyOfItem(price.Id)?.Type == CurrencyType.Premium)
            SetupPrice();
    }

    private string StoreText()
    {
        if (GameMaster.PurchaseProcessing.Store.Find(_shopSlot!.ProductId) is { } product)
            return product.IsAvailableToPurchase ? product.LocalizedPrice : GameManager.Language.Get("BUTTON_NOT_AVAILABLE");
        Log.Warning("Shop product is null but shop slot is for money");
        return GameManager.Language.Get("BUTTON_NOT_AVAILABLE");
    }

    private void ShowGood() => _shopSlot?.ToBuy.ShowPopup();

    private void Buy(GameShopSlot slot)
    {
        // The purchase has its own sound.
        RewardPopupBehaviour.DontPlayAudioHack = true;
        var isBought = slot.Buy();
        RewardPopupBehaviour.DontPlayAudioHack = false;
        if (!isBought)
            return;
        AudioManagerBehaviour.PlayBuy();
        _leaving.Id = slot.ToBuy!.Graphic;
        Move(0, SecondsToLeave, Curves.EaseOut, at =>
        {
            _leavingGroup.Alpha = at < 1 ? 1 - (at * at) : 0;
            _leaving.Box.Scale = new Vector2(1 + (0.7f * at));
            _leaving.Box.Position = new Vector2(0, 46 * MathF.Sin(at * MathF.PI));
        });
    }

    private void Move(float delay, float seconds, AnimationCurve curve, Action<float> move)
    {
        move(IsRunning ? 0 : 1);
        if (IsRunning)
            new TweenFloat(move, 0, 1) { Creator = this, Time = seconds, Delay = delay, UnscaledTime = true, AnimationCurve = curve }.Play();
    }
}
