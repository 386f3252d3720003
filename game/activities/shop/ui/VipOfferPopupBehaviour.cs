/*
 * Builds and runs the popup that sells VIP, in one of two forms fixed at construction: the starter
 * pack or the ordinary package. CreateChick and CreatePeacock make the component first, because
 * Create then hangs its curtains, crown, rewards and button into the theatre. Each enabling fills
 * in the rewards and the button again, and Show plays the opening of the curtains. While it is
 * open, OnUpdate refreshes the button when the remaining VIP time changes and moves the starter
 * pack's crown. A click ends in BuyVip, which hides the popup and hands the package to the shop.
 */
using System.Numerics;
using OrrisKit.Tweens;
using SkiaSharp;

namespace Tarvello;

/// <summary>A theatre that sells VIP: for the starter pack a chick whose crown is still too large, afterwards the peacock in full dress.</summary>
public sealed class VipOfferPopupBehaviour : PopableObject
{
    private const float StageHeight = 680;
    private const float SecondsToOpen = 0.7f;
    private const float SecondsToUnfold = 0.4f;
    /// <summary>
    /// A factor on the curtain's width of 180: closed, each one reaches 405 across the stage.
    /// </summary>
    private const float ClosedCurtain = 2.25f;
    private const double SecondsBetweenSlips = 4;

    /// <summary>
    /// Goes both to painter.Cached and to the blur in DrawSpotlight, so the two can't differ.
    /// </summary>
    private const float SpotBlur = 14;

    private static readonly PanelStyle Backstage = new() { Fill = SKColor.Parse("#170E4C"), FillBottom = SKColor.Parse("#4A2470") };
    private static readonly SoundSource Opens = new("slide in");
    private static readonly PanelStyle Ground = new() { Fill = SKColor.Parse("#3C2A7E"), FillBottom = SKColor.Parse("#1B1149") };
    private static readonly PanelStyle Floor = new() { Fill = SKColor.Parse("#6A3FA8"), FillBottom = SKColor.Parse("#2C1460"), Border = SKColor.Parse("#A880E0"), BorderWidth = 2 };
    private static readonly PanelStyle Gold = new() { Fill = SKColor.Parse("#FFD97A"), FillBottom = SKColor.Parse("#D98A1E") };

    internal readonly ButtonLoader _buttonToBuy;

    /// <summary>The cushions with what a VIP gets every day.</summary>
    internal readonly SceneObject _rewardBehaviour = new("Every Day", new Row { Spacing = 26, Align = Align.Center, CrossAlign = Align.Stretch });

    private readonly SceneObject _left = Curtain("Left Curtain").At(Anchor.TopLeft, -2, 0);
    /// <summary>
    /// The constructor moves its pivot to its left side and puts that at the stage's right edge.
    /// With the negative scale from Show it then reaches inwards from there.
    /// </summary>
    private readonly SceneObject _right = Curtain("Right Curtain").At(Anchor.TopRight);
    /// <summary>
    /// Made for both forms, but Create adds it to the stage only for the peacock. The pivot lies in
    /// the middle of its width, so it unfolds evenly to both sides.
    /// </summary>
    private readonly SceneObject _tail = ShopBoards.Stand("things/shop/peacock-tail", 452, 327, "Tail").At(Anchor.Bottom, 8, 132).PivotAt(0.5f, 0.2f);
    private readonly SceneObject _crown;
    /// <summary>
    /// No real count is expected to equal this, so the first update sets up the button.
    /// </summary>
    private int _lastSeconds = int.MaxValue;
    private Pace _pace = new(24);

    private VipOfferPopupBehaviour(bool isStarterPack)
    {
        (IsStarterPackVip, IsTopBarVisible, IsBottomMenuVisible) = (isStarterPack, false, false);
        _buttonToBuy = new ButtonLoader("", ButtonColor.Green, isStarterPack ? OnClickBuyVipStarterpack : OnClickByVip) { IsPriceBelow = true };
        _crown = (isStarterPack ? ShopBoards.Stand("things/shop/crown", 206, 164, "Crown").At(Anchor.Bottom, 8, 268)
            : ShopBoards.Stand("things/shop/crown", 92, 74, "Crown").At(Anchor.Bottom, -48, 400)).PivotAt(0.5f, 0);
        // LetCrownSlip starts from the same -8 and comes back to it. Change both together, or the
        // crown jumps at its first slip.
        _crown.Box.Rotation = isStarterPack ? -8 : 5;
        // The same curtain, mirrored at the stage's edge.
        (_right.Box.Pivot, _right.Box.Position) = (Vector2.UnitY, new Vector2(2, 0));
    }

    public bool IsStarterPackVip { get; }

    /// <summary>
    /// Looked up at each use and not kept, so the package and the rewards come from the config that
    /// is in place at that time.
    /// </summary>
    private static VIPConfig Config => GameMaster.ScriptableObjectConfigsManager.VipConfig;

    public static SceneObject CreatePeacock() => Create("VIP Offer", new VipOfferPopupBehaviour(isStarterPack: false), "VIP_OFFER_HEADER", "VIP_OFFER_TEXT");

    public static SceneObject CreateChick() => Create("VIP Starter Offer", new VipOfferPopupBehaviour(isStarterPack: true), "VIP_STARTER_OFFER_HEADER", "VIP_STARTER_OFFER_TEXT");

    /// <summary>What it shows is looked up whenever it appears.</summary>
    public override void Setup(object? parameter)
    {
    }

    public override void Show()
    {
        base.Show();
        Opens.Play();
        // Both curtains go from 2.25 to their open width: 129.6 on each side for the peacock,
        // 201.6 for the chick. The right one copies the left one's scale with its sign turned, so
        // the left must be set first.
        Move(SecondsToOpen, 0, at =>
        {
            // For the chick the curtain opens half as far.
            var open = IsStarterPackVip ? 1.12f : 0.72f;
            _left.Box.Scale = new Vector2(ClosedCurtain + ((open - ClosedCurtain) * at), 1);
            _right.Box.Scale = _left.Box.Scale * new Vector2(-1, 1);
        });
        // Starts after 0.42 seconds, while the curtain still moves, and ends at 0.82, a little
        // after it.
        if (!IsStarterPackVip)
            Move(SecondsToUnfold, SecondsToOpen * 0.6f, at => _tail.Box.Scale = new Vector2(0.6f + (0.4f * at), 1));
    }

    /// <summary>
    /// Runs at each enabling, so the old cushions have to go first or they would pile up. A config
    /// without a reward, or a reward without items, leaves the row empty.
    /// </summary>
    public void SetupDailyReward()
    {
        _rewardBehaviour.DestroyChildren();
        var items = new BackendReward(Config.EverydayReward ?? new RewardModel()).GetItems()?.OfType<Item>().Take(4).ToArray() ?? [];
        // Shares 600 among the cushions after taking off the gaps of 26, which must match the
        // row's Spacing. One or two get the full 244, three about 182.7 and four 130.5.
        foreach (var item in items)
            _rewardBehaviour.Add(Cushion(item, Math.Min(244, (600 - (26 * (items.Length - 1))) / Math.Max(1, items.Length))));
    }

    /// <summary>
    /// Both the button and the purchase ask here, so the price shown belongs to the package that is
    /// bought.
    /// </summary>
    public string GetPackageId() => IsStarterPackVip ? Config.VipStarterPackPackageId : Config.VipPackageId;

    /// <summary>
    /// An unknown product gives a disabled button without a price. A resting one shows the time
    /// left where the price would stand. The sign itself depends only on whether VIP time is left,
    /// by the same rule as on the shop's board.
    /// </summary>
    public void SetupButton()
    {
        var product = GameMaster.PurchaseProcessing.Store.Find(GetPackageId());
        _buttonToBuy.IsEnabled = product is { IsAvailableToPurchase: true };
        _buttonToBuy.UpdateText(GameManager.Language.Get(product == null ? "UNAVAILABLE" : VipShopBehaviour.TextToSign(GameManager.Player.GetVipValiditySecondsLeft())), true);
        _buttonToBuy.UpdatePrice(product == null ? null : product.SecondsOfRest > 0 ? StorePrice.RestText(product.SecondsOfRest) : product.LocalizedPrice);
    }

    public void OnClickBuyVipStarterpack() => BuyVip(OfferType.VipStarterPackOffer);

    public void OnClickByVip() => BuyVip(OfferType.VipOffer);

    /// <summary>
    /// The type only goes along to the shop. Which package is bought follows from IsStarterPackVip,
    /// so a caller has to pass the type that fits this popup.
    /// </summary>
    public void BuyVip(OfferType offerType)
    {
        // While the registration is pending nothing is bought, and the popup stays open behind the
        // message.
        if (GameManager.Settings.IsVipWaitingForRegistration)
        {
            AlertManager.ShowUntranslated("PROCESSING...");
            return;
        }

        GameMaster.PopupManager.Hide(PopupType);
        GameManager.Shop.Buy(GetPackageId(), 0, offerType);
    }

    /// <summary>
    /// Setup does nothing with its parameter, so this is where the contents are brought up to date.
    /// </summary>
    protected override void OnEnable()
    {
        base.OnEnable();
        SetupDailyReward();
        SetupButton();
    }

    protected override void OnUpdate()
    {
        base.OnUpdate();
        var seconds = GameManager.Player.GetVipValiditySecondsLeft();
        // The update runs far more often than the seconds change. Without this check the button's
        // texts would be set each time.
        if (seconds != _lastSeconds)
        {
            _lastSeconds = seconds;
            SetupButton();
        }

        if (IsStarterPackVip && _pace.IsDue())
            LetCrownSlip();
    }

    private static SceneObject Create(string name, VipOfferPopupBehaviour popup, string headerTag, string textTag)
    {
        // Children are added from back to front: tail before peacock, footlights over the figures,
        // then the crown, the sparks and the curtains, and the valance last, so that it hides the
        // curtains' upper ends.
        var stage = new SceneObject("Stage", new Mask())
        {
            new SceneObject("Dark", new Panel(Backstage) { CatchesPointer = false }).Fill(),
            new SceneObject("Spotlight", new Drawing(static (painter, bounds) => painter.Cached("Stage's spotlight", bounds, DrawSpotlight, SpotBlur)) { CatchesPointer = false }).Fill(),
            new SceneObject("Floor", new Panel(Floor) { CatchesPointer = false }).FillBottom(66, -6, -6, -6),
            new SceneObject("Podium", new Picture("things/shop/podium") { CatchesPointer = false }).Size(380, 96).At(Anchor.Bottom, 0, -4),
        };
        if (popup.IsStarterPackVip)
        {
            stage.Add(ShopBoards.Stand("things/shop/chick", 275, 265, "Chick").At(Anchor.Bottom, 0, 48));
        }
        else
        {
            stage.Add(popup._tail);
            stage.Add(ShopBoards.Stand("things/shop/peacock", 262, 360, "Peacock").At(Anchor.Bottom, 22, 46));
        }

        stage.Add(new SceneObject("Footlights", new Drawing(static (painter, bounds) => painter.Cached("Footlights", bounds, DrawFootlights)) { CatchesPointer = false }).FillBottom(150));
        stage.Add(popup._crown);
        stage.Add(new SceneObject("Sparks", new Sparkle(new SKRect(0.2f, 0.2f, 0.8f, 0.8f), 9) { CatchesPointer = false }).Fill());
        stage.Add(popup._left);
        stage.Add(popup._right);
        stage.Add(new SceneObject("Valance", new Cover("things/shop/valance", 720 / 112f) { IsAtTop = true }).FillTop(112));
        var offer = new SceneObject("Offer")
        {
            new SceneObject("Edge", new Panel(Gold) { CatchesPointer = false }).FillTop(13, -2),
            Look.Translated(headerTag, Look.Title, "Header").FillTop(56, 34, 40, 40),
            Look.Translated(textTag, Look.Body with { Size = 22, Align = TextAlign.Center, MaxLines = 3 }, "Text").FillTop(72, 88, 44, 44),
            popup._rewardBehaviour.FillTop(220, 162, 50, 50),
            new SceneObject("Buy", popup._buttonToBuy).Size(500, 112).At(Anchor.Top, 0, -402),
        }.Fill();
        // 402 + 112 + 26 is the place of the button's top, its height and a margin: 540 in all. It
        // has to follow when the button is moved or resized above.
        return Look.Popup(name, popup,
            new SceneObject("Theatre", new Mask(), new RoundInColumn(), new Panel(Ground), new HeroRoom(stage.FillTop(StageHeight), offer, 402 + 112 + 26) { IsStage = true })
            {
                stage, offer,
            }.Fill(),
            Look.CloseButton(popup).At(Anchor.TopRight, -16, -26));
    }

    /// <summary>Falls from above the valance on whoever stands there.</summary>
    private static void DrawSpotlight(SKCanvas canvas, SKSize size)
    {
        // The cone widens from 180 at the top to 500 at its foot, which ends 50 above the lower
        // edge, on the floor. Here y counts downwards, while the boxes count upwards.
        using var outline = new SKPathBuilder();
        outline.AddPoly([new((size.Width / 2) - 90, 0), new((size.Width / 2) + 90, 0),
            new((size.Width / 2) + 250, size.Height - 50), new((size.Width / 2) - 250, size.Height - 50)], true);
        using var cone = outline.Detach();
        using var light = new SKPaint
        {
            IsAntialias = true, MaskFilter = canvas.Blur(SpotBlur), Shader = SKShader.CreateLinearGradient(default, new SKPoint(0, size.Height),
                [SKColor.Parse("#FFE9C8").WithAlpha(0xA0), SKColor.Parse("#FFC8A0").WithAlpha(0x38)], SKShaderTileMode.Clamp),
        };
        canvas.DrawPath(cone, light);
    }

    private static void DrawFootlights(SKCanvas canvas, SKSize size)
    {
        const int lights = 9;
        using var bulb = new SKPaint { IsAntialias = true };
        for (var i = 0; i < lights; i++)
        {
            // Half a step in from each side, so the row is centred: on a width of 720 the lamps
            // stand 80 apart, from 40 to 680. The brown base is painted after the bulb and covers
            // its lower end.
            var place = new SKPoint((i + 0.5f) * size.Width / lights, size.Height - 16);
            Glow.Paint(canvas, place, 70, SKColor.Parse("#FFE28C").WithAlpha(0xD0));
            bulb.Color = SKColor.Parse("#FFF6D4");
            canvas.DrawOval(place.X, place.Y, 13, 16, bulb);
            bulb.Color = SKColor.Parse("#A8641C");
            canvas.DrawRoundRect(place.X - 17, place.Y + 8, 34, 14, 5, 5, bulb);
        }
    }

    /// <summary>
    /// Four longer than the stage, whose mask cuts off what hangs over, so no gap shows at the
    /// bottom.
    /// </summary>
    private static SceneObject Curtain(string name) =>
        new SceneObject(name, new Picture("things/shop/curtain") { CatchesPointer = false, KeepsAspect = false }).Size(180, StageHeight + 4);

    /// <summary>
    /// The width comes from the number of rewards, and the picture and badge follow it: at 130.5
    /// the picture is 78.3 wide, from about 207 on it stays at 124.
    /// </summary>
    private static SceneObject Cushion(Item item, float width) => new SceneObject(item.GetName(), new HitArea(), new Button(() => item.ShowPopup()))
    {
        ShopBoards.CreateGlow(SKColor.Parse("#FFDCA8").WithAlpha(0x70)).Size(width, 190).At(Anchor.Top, 0, 10),
        new SceneObject("Cushion", new Drawing(static (painter, bounds) => painter.Cached("Cushion", bounds, DrawCushion)) { CatchesPointer = false }).FillBottom(86),
        ShopBoards.Stand(item.Graphic, Math.Min(124, width * 0.6f), 112).At(Anchor.Bottom, 0, 66),
        Look.Badge(StringFormat.FormatCurrency(item.Amount), Look.GreenBadge, "Amount", 24).At(Anchor.Bottom, width * 0.22f, 70),
    }.Size(width, 0);

    private static void DrawCushion(SKCanvas canvas, SKSize size)
    {
        var (left, top, right, bottom) = (10f, 12f, size.Width - 10, size.Height - 10);
        using (var shadow = new SKPaint { IsAntialias = true, Color = new SKColor(0, 0, 0, 0x70), MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 5) })
            canvas.DrawOval(size.Width / 2, bottom + 2, (size.Width / 2) - 14, 7, shadow);
        using var outline = new SKPathBuilder();
        outline.MoveTo(left, top);
        // A quadratic curve comes only halfway to its control point. So the top rises by 10, not
        // 20, the bottom sinks by 7 and the sides draw in by 6, which keeps the outline within the
        // inset set above.
        outline.QuadTo(new SKPoint(size.Width / 2, top - 20), new SKPoint(right, top));
        outline.QuadTo(new SKPoint(right - 12, (top + bottom) / 2), new SKPoint(right, bottom));
        outline.QuadTo(new SKPoint(size.Width / 2, bottom + 14), new SKPoint(left, bottom));
        outline.QuadTo(new SKPoint(left + 12, (top + bottom) / 2), new SKPoint(left, top));
        outline.Close();
        using var cushion = outline.Detach();
        using (var red = new SKPaint
        {
            IsAntialias = true, Shader = SKShader.CreateLinearGradient(default, new SKPoint(0, size.Height),
                [SKColor.Parse("#F0647E"), SKColor.Parse("#C8324F"), SKColor.Parse("#86183A")], SKShaderTileMode.Clamp),
        })
            canvas.DrawPath(cushion, red);
        using (var shine = new SKPaint { IsAntialias = true, IsStroke = true, StrokeWidth = 3, StrokeCap = SKStrokeCap.Round, Color = SKColors.White.WithAlpha(0x70) })
        {
            using var edge = new SKPathBuilder();
            edge.MoveTo(left + 18, top + 5);
            edge.QuadTo(new SKPoint(size.Width / 2, top - 8), new SKPoint(right - 18, top + 5));
            using var line = edge.Detach();
            canvas.DrawPath(line, shine);
        }

        // Painted last, so the balls cover the corners where the curves meet.
        using var gold = new SKPaint { IsAntialias = true, Color = Look.Gold };
        foreach (var (x, y) in (ReadOnlySpan<(float, float)>)[(left, top), (right, top), (left, bottom), (right, bottom)])
            canvas.DrawCircle(x, y, 8, gold);
    }

    /// <summary>It slides over the eyes, and is pushed back.</summary>
    private void LetCrownSlip()
    {
        // The share of a cycle of four seconds. For 2.8 seconds the crown slides from -8 to -14
        // degrees, is back within 0.32, and rests for the remaining 0.88. At 0.35 and at 0.74 it
        // is halfway, at -11.
        var at = (float)(Time.UnscaledNow / SecondsBetweenSlips % 1);
        var slipped = at < 0.7f ? at / 0.7f : at < 0.78f ? 1 - ((at - 0.7f) / 0.08f) : 0;
        _crown.Box.Rotation = -8 - (6 * slipped);
    }

    private void Move(float seconds, float delay, Action<float> move)
    {
        // Sets the start at once. Otherwise the last state, such as an open curtain or an unfolded
        // tail, would be seen until the tween begins, above all when it has a delay.
        move(0);
        new TweenFloat(move, 0, 1) { Creator = this, Time = seconds, Delay = delay, UnscaledTime = true, AnimationCurve = Curves.EaseOut }.Play();
    }
}
