/*
 * Builds the shop as one popup with three tabs and switches between them by fading. Create makes
 * the whole tree once: the treasures here, and the panels of other features on the remaining tabs.
 * While it builds, it fills _shopSlots, _limitedOffers, _scroll and _piggyBankSlot, which come
 * from the base class. On opening, Setup chooses the tab, sets up the panels and then calls the
 * base. Tabs, canvas groups and running fades are tied together by one index, the value of Tab
 * less 1.
 */
using OrrisKit.Tweens;
using SkiaSharp;

namespace Tarvello;

/// <summary>The shop: treasures from the store on the first tab, the goods and faces of other features on the others.</summary>
public sealed class ShopScreenBehaviour : LimitedOffersPanelBehaviour
{
    private const float SecondsOfFade = 0.25f;
    private const float TabsBottom = 182;
    private const float SizeOfGoods = 86;

    /// <summary>On which the chest stands; above it the receipt has room.</summary>
    private const float StageFloor = 346;

    /// <summary>Those that the boards show one by one; the others follow two by two.</summary>
    private static readonly int[] Heaps = [1, 2, 3, 4];
    /// <summary>
    /// Taken in pairs, so these four make two shelves: 5 with 6 and 7 with 8.
    /// </summary>
    private static readonly int[] Packages = [5, 6, 7, 8];

    private static readonly PanelStyle TabsGround = new() { Fill = SKColor.Parse("#1B0F4A").WithAlpha(0xE0), Corners = 22 };

    private static readonly PanelStyle Amount = Look.GreenBadge with { Border = Look.Ink, BorderWidth = 3, Corners = 19 };

    internal readonly TabMenu _tabMenu = new();
    /// <summary>
    /// One group for each tab's content, in the order in which Create adds them: treasures, goods,
    /// avatars. SetCorrectTab finds them by place, so the order must be that of Tab.
    /// </summary>
    internal readonly List<CanvasGroup?> _tabs = [];

    /// <summary>What the other features have put on the tabs.</summary>
    internal readonly List<IShopPanel> _shops = [];

    internal readonly SceneObject _vipStarterPackSlot;
    internal readonly SceneObject _vipOfferSlot;

    /// <summary>
    /// The last fade begun for each tab index. Animate takes it out and stops it before it begins
    /// another, so that two never pull at the same alpha.
    /// </summary>
    private readonly Dictionary<int, Tween> _tweens = [];
    private readonly Column _shopContent = new() { FitsContent = true };
    /// <summary>
    /// Outlives a visit: if nothing leads to a certain tab, the one last open is shown again.
    /// </summary>
    private Tab _currentTab = Tab.InAppPayments;

    /// <summary>
    /// Both are made before CreateTreasures runs, because CreateBankAndVip puts them into the tree.
    /// </summary>
    private ShopScreenBehaviour() => (_vipStarterPackSlot, _vipOfferSlot) = (CreateStarterPack(), CreateVip());

    public enum Tab
    {
        /// <summary>
        /// The values count from 1 without gaps, since the index into _tabs is the value less 1. A
        /// new tab also needs its place in Create, in the same order, and an entry in the tab menu.
        /// </summary>
        InAppPayments = 1,
        Basic = 2,
        Avatars = 3,
    }

    /// <summary>Set before the shop opens; it is taken once.</summary>
    public static Tab? TabToOpenOn { get; set; }

    public static new SceneObject Create()
    {
        var shop = new ShopScreenBehaviour();
        // The treasures go in first and so get index 0, which is InAppPayments less 1.
        var contents = new SceneObject("Contents") { shop.CreateTreasures().Fill() }.Fill(0, TabsBottom);
        // A tab without panels gives an empty sequence here, not an error. Its place is made all
        // the same, so the indexes of the others don't shift.
        var panels = Features.All.SelectMany(static feature => feature.ShopTabs).ToLookup(static tab => tab.Tab);
        foreach (var tab in new[] { Tab.Basic, Tab.Avatars })
        {
            var place = new SceneObject(tab.ToString());
            foreach (var panel in panels[tab].Select(static panel => panel.Create()))
            {
                place.Add(panel);
                // Remembered so that Setup can refresh them on each opening, however deep they lie
                // in the panel.
                shop._shops.AddRange(panel.GetInChildren<Component>().OfType<IShopPanel>());
            }

            contents.Add(place.Fill());
        }

        // Only after all places are in, because the order of the children becomes the order of
        // _tabs.
        foreach (var content in contents.Children)
        {
            var group = new CanvasGroup();
            content.Add(group);
            shop._tabs.Add(group);
        }

        var page = Look.Popup("Shop", shop,
            new SceneObject("Night", new Mask(), new RoundInColumn(), new Panel(Look.Night, 0)) { ShopBoards.CreateGround().Fill() }.Fill(),
            contents,
            new SceneObject("Tabs Ground", new Panel(TabsGround))
            {
                Look.Tabs("Tabs", shop._tabMenu, ((int)Tab.InAppPayments, "SHOP_TREASURES", 0), ((int)Tab.Basic, "SHOP_GOODS", 0), ((int)Tab.Avatars, "SHOP_AVATARS", 0)).Fill(4, 4, 4, 4),
            }.FillTop(56, 120, 16, 82),
            Look.CloseButton(shop).At(Anchor.TopRight, -16, -121));
        // The tab is found by its text key, so this must stay the same as the key given to
        // Look.Tabs above.
        page.Find("SHOP_TREASURES")!.Add(ShopFeature.CreateGiftMark().Create().At(Anchor.TopRight, 2, 6));
        shop._isSheet = false;
        return page;
    }

    /// <param name="parameter">The place to which an item leads, or nothing.</param>
    public override void Setup(object? parameter)
    {
        // A tab set beforehand wins over the parameter: with TabToOpenOn at Avatars, GameShopBasic
        // still opens Avatars. A parameter that names no tab gives null, and the last tab stays.
        TabToOpenOn ??= parameter switch
        {
            TargetPlace.GameShopBasic => Tab.Basic,
            TargetPlace.GameShopAvatars => Tab.Avatars,
            TargetPlace.GameShop => Tab.InAppPayments,
            _ => null,
        };
        // Must come before SetCorrectTab, as it moves the wanted tab into _currentTab, which
        // SetCorrectTab then shows.
        SetupTabMenu();
        SetCorrectTab(instant: true);
        foreach (var shop in _shops)
            shop.Setup();
        base.Setup(parameter);
    }

    /// <summary>Each visit begins at the top; whoever has bought something or looked at it stays where he was.</summary>
    public override void Show()
    {
        base.Show();
        foreach (var list in SceneObject.GetInChildren<ScrollView>())
            list.VerticalPosition = 1;
    }

    private protected override void ShowOffers()
    {
        // Chooses between the two VIP slots before the base shows the offers.
        RefreshVipShop();
        base.ShowOffers();
    }

    public void SetupTabMenu()
    {
        if (TabToOpenOn is { } tab)
            _currentTab = tab;
        // It is static, so if it were left set, it would lead the next opening to this tab as
        // well.
        TabToOpenOn = null;
        _tabMenu.Setup(chosen =>
        {
            _currentTab = (Tab)chosen;
            // Where he went himself he comes back to, not where he was led.
            GameMaster.PopupManager.KeepParameter(null);
            SetCorrectTab(instant: false);
        }, (int)_currentTab);
    }

    public void SetCorrectTab(bool instant)
    {
        // Goes through every tab and not just the old and the new one, so whatever was open
        // before, one alone ends up enabled. Where a group is missing, Animate gets null and does
        // no more than stop a fade.
        foreach (var tab in Enum.GetValues<Tab>())
        {
            var index = (int)tab - 1;
            Animate(_tabs.ElementAtOrDefault(index), tab == _currentTab, index, instant);
        }
    }

    public void Animate(CanvasGroup? canvasGroup, bool enable, int index, bool instant)
    {
        // Stopped without its OnFinished, which would set alpha to the old target. A tab that was
        // fading out and is chosen again would otherwise jump to 0 first.
        if (_tweens.Remove(index, out var running))
            running.StopAndDestroy(dontInvokeOnFinishDelegate: true);
        if (canvasGroup == null)
            return;
        (canvasGroup.BlocksRaycasts, canvasGroup.IsInteractable) = (enable, enable);
        // Taps have been switched just above, before any fade, so a tab on its way out takes none
        // while it can still be seen.
        var target = enable ? 1 : 0;
        // On opening, or while the screen isn't running, the end value is set at once and no tween
        // is made.
        if (instant || !IsRunning)
        {
            canvasGroup.Alpha = target;
            return;
        }

        // Begins at the present alpha and not at 0 or 1: a tab stopped at 0.6 goes on from 0.6
        // without a jump. Time is unscaled, so slowing or halting the game doesn't hold up the
        // fade.
        _tweens[index] = new TweenFloat(alpha => canvasGroup.Alpha = alpha, canvasGroup.Alpha, target)
        {
            Creator = this, Time = SecondsOfFade, UnscaledTime = true, OnFinished = () => canvasGroup.Alpha = target,
        };
        _tweens[index].Play();
    }

    public void RefreshVipShop()
    {
        // Both slots fill the same column, so exactly one may be active: the starter pack while it
        // can be bought, otherwise the VIP offer.
        var isStarter = GameManager.Shop.IsVipStarterPackAbleToBeBought();
        _vipStarterPackSlot.SetActive(isStarter);
        // Who is a VIP sees there for how long.
        _vipOfferSlot.SetActive(!isStarter);
    }

    public override void OnClickExitButton()
    {
        base.OnClickExitButton();
        EventManager.OnShopClosed.Invoke();
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        // VIP time may be extended while the shop is open, and the starter pack may then no longer
        // be on offer.
        Listen(EventManager.OnVipExtended, RefreshVipShop);
    }

    private SceneObject CreateTreasures()
    {
        // The order here is the order down the page: stage, bank and VIP, heaps, two shelves of
        // packages, tickets, first purchase bonus.
        var boards = new SceneObject("Boards", _shopContent) { CreateStage(), CreateBankAndVip(), CreateHeaps() };
        foreach (var pair in Packages.Chunk(2))
            boards.Add(CreatePackages(pair));
        boards.Add(CreateTickets());
        boards.Add(FirstPurchaseBonusSlot.Create(_shopContent));
        var list = Look.List("Treasures", boards);
        _scroll = list.Get<ScrollView>();
        return list;
    }

    /// <summary>The featured package in its vault. Without one the boards move up.</summary>
    private SceneObject CreateStage()
    {
        var (right, bonus) = (new GoodsRow(SizeOfGoods), new GoodsRow(SizeOfGoods, isBonus: true));
        // The line below takes the last entry of _shopSlots for this slot's setting, so nothing
        // may be added between the two. ShopProductSlotSetting then shows the chest instead of
        // loading a picture, if the package's FeatureSlot is 1.
        var hero = AddFeatured(1, new GoodsRow(SizeOfGoods) { Beyond = (2, right) }, bonus);
        _shopSlots[^1].OwnImage = "things/shop/chest";
        // Heights are reckoned from StageFloor. The goods stand at 86 - 346 - 10 = -270 from the
        // top, so a row 86 high ends at 356, 10 past the floor, and still does if SizeOfGoods
        // changes.
        return _limitedOffers = new SceneObject("Stage", hero)
        {
            GemVault.Create().FillTop(GemVault.Height, StageFloor - GemVault.Height),
            ShopBoards.CreateFront().FillTop(90, StageFloor),
            new SceneObject("Picture", hero._image).Size(334, 333).At(Anchor.Top, 0, 321 - StageFloor),
            new SceneObject("Sparks", new Sparkle(new SKRect(0.26f, 0.1f, 0.74f, 0.5f), 7) { CatchesPointer = false }).FillTop(330, StageFloor - 340),
            hero._paidProducts!.In("Goods").Size(192, SizeOfGoods).At(Anchor.TopLeft, 8, SizeOfGoods - StageFloor - 10),
            new SceneObject("More Goods", new Row { Spacing = 2, Align = Align.End })
            {
                FitToThings(right.In("Paid")), FitToThings(bonus.In("Bonus")),
            }.Size(192, SizeOfGoods).At(Anchor.TopRight, -14, SizeOfGoods - StageFloor - 10),
            new SceneObject("Time", hero._timeLeft!).Size(192, 60).At(Anchor.BottomLeft, 12, 11),
            new SceneObject("Buy", hero._buyButton).FillBottom(67, 7, 212, 20),
        }.Size(0, StageFloor + 90);
    }

    private SceneObject CreateBankAndVip()
    {
        _piggyBankSlot = new PiggyBankSlotBehaviour();
        // Changes only alignment and outline; size and smallest size stay as the slot set them.
        _piggyBankSlot._amountOfGems.Style = _piggyBankSlot._amountOfGems.Style with { Align = TextAlign.Center, Outline = 3 };
        return new SceneObject("Bank and VIP")
        {
            ShopBoards.CreateFront().FillBottom(76),
            Column(new SceneObject("Piggy Bank", _piggyBankSlot)
            {
                ShopBoards.Stand("things/shop/piggy", 178, 146).At(Anchor.BottomLeft, 22, 72),
                new SceneObject("Gems", _piggyBankSlot._amountOfGems).Size(150, 50).At(Anchor.BottomRight, -2, 128),
                PiggyBankSlotBehaviour.CreateCaption(TextAlign.Center).Size(156, 54).At(Anchor.BottomRight, 0, 76),
                new SceneObject("Break", _piggyBankSlot._buyButton).FillBottom(55, 6, 20, 8),
            }, 0, 2),
            Column(new SceneObject("VIP") { _vipStarterPackSlot.Fill(), _vipOfferSlot.Fill() }, 1, 2),
        }.Size(0, 236);
    }

    private static SceneObject CreateVip()
    {
        var vip = new VipShopBehaviour();
        return new SceneObject("VIP Day", vip)
        {
            Crown(vip.OnClickShowVipOffer),
            new SceneObject("Every Day", vip._rewardBeh).Size(150, 60).At(Anchor.BottomRight, -22, 106),
            new SceneObject("Buy", vip._buttonToBuy).FillBottom(55, 6, 8, 20),
        };
    }

    private static SceneObject CreateStarterPack()
    {
        var starter = new VipStarterPackSlotBehaviour();
        return new SceneObject("VIP Starter", starter)
        {
            Crown(starter.OnClickShowVipStarterPackOffer),
            Look.Translated("VIP_STARTER_HEADER",
                Look.Body with { Size = 22, Align = TextAlign.Center, MaxLines = 2, SmallestSize = 18, Outline = 3, Color = SKColor.Parse("#FFE9C0") })
                .Size(130, 64).At(Anchor.BottomRight, -40, 104),
            new SceneObject("Show", new ButtonLoader("VIP_BUTTON_LOOK", ButtonColor.Blue, starter.OnClickShowVipStarterPackOffer)).FillBottom(55, 6, 8, 20),
        };
    }

    private static SceneObject Crown(Action onClick) => new SceneObject("Crown", new HitArea(), new Button(onClick))
    {
        ShopBoards.Stand("things/shop/crown", 148, 118).At(Anchor.Bottom, 0, 2),
    }.Size(160, 150).At(Anchor.BottomLeft, 22, 72);

    /// <summary>Four heaps, each as bright as it is high; their prices lie in the board.</summary>
    private SceneObject CreateHeaps()
    {
        // The light has its own masked layer that ends 82 above the bottom, where the board
        // begins, so that no glow falls on the prices.
        var (heaps, light) = (new SceneObject("Places").Fill(), new SceneObject("Light", new Mask()).Fill(0, 0, 0, 82));
        for (var i = 0; i < Heaps.Length; i++)
        {
            var slot = AddFixed(Heaps[i], new ShopProductSlotBehaviour { _amount = new Label("", Look.BadgeText with { Size = 21 }) { FitsWidth = true } });
            // The middle of each quarter of a width of 720: 90 for the first heap, 630 for the
            // last.
            var x = 720f * ((i + 0.5f) / Heaps.Length);
            // Size and strength grow with the heap: the first gets 192 and an alpha of 72, the
            // last 288 and 168. The same length is taken off x and off the height to centre the
            // light, so all three must change together.
            light.Add(new Glow(SKColor.Parse("#5AB4FF").WithAlpha((byte)(0x48 + (i * 0x20)))).Create(2 * (96 + (i * 16))).At(Anchor.BottomLeft, x - (2 * (96 + (i * 16))), 20 - (2 * (96 + (i * 16)))));
            heaps.Add(Column(new SceneObject("Heap", slot)
            {
                new SceneObject("Picture", slot._image).Size(164, 66 + (i * 18)).At(Anchor.Bottom, 0, 76),
                new SceneObject("Amount", new Panel(Amount) { CatchesPointer = false }, new Row { FitsContent = true, Padding = new Padding(12, 0), CrossAlign = Align.Stretch })
                {
                    new SceneObject("Text", slot._amount!),
                }.Size(0, 38).At(Anchor.BottomRight, -6, 72),
                new SceneObject("Buy", slot._buyButton).FillBottom(59, 8, 8, 8),
            }, i, Heaps.Length));
        }

        return new SceneObject("Heaps") { light, ShopBoards.CreateFront().FillBottom(82), heaps }.Size(0, 250);
    }

    /// <summary>Two packages side by side; all that is in them stands on a step before them.</summary>
    private SceneObject CreatePackages(int[] products)
    {
        var shelf = new SceneObject("Packages") { ShopBoards.CreateFront("Back Board").FillBottom(164), ShopBoards.CreateFront().FillBottom(78) }.Size(0, 336);
        // The index also sets the button's margins: 20 towards the edge of the screen, 8 towards
        // the neighbour. This suits pairs; a lone last package would get the full width, as the
        // count is products.Length.
        foreach (var (index, product) in products.Index())
        {
            var slot = AddFixed(product, new ShopProductSlotBehaviour { _paidProducts = new GoodsRow(72), _freeProducts = new GoodsRow(72, isBonus: true) });
            var goods = Goods(slot).FillBottom(72, 70, 4, 4);
            goods.Get<Row>()!.Align = Align.Center;
            shelf.Add(Column(new SceneObject("Package", slot)
            {
                new SceneObject("Picture", slot._image).Size(190, 150).At(Anchor.Bottom, 0, 156),
                goods,
                new SceneObject("Buy", slot._buyButton).FillBottom(57, 7, index == 0 ? 20 : 8, index == 0 ? 8 : 20),
            }, index, products.Length));
        }

        return shelf;
    }

    /// <summary>Tickets that spare a video. They come by steps, which their own page explains.</summary>
    private static SceneObject CreateTickets()
    {
        var offer = new VideoSkippersOfferBehaviour();
        offer._text.Style = Look.ButtonText;
        return new SceneObject("Video Tickets", offer)
        {
            ShopBoards.CreateFront().FillBottom(76),
            ShopBoards.Stand("video ticket", 104, 104, "Back Ticket").At(Anchor.BottomLeft, 40, 74), ShopBoards.Stand("video ticket", 128, 128, "Ticket").At(Anchor.BottomLeft, 106, 70),
            Look.Translated("SPECIAL_OFFER_TICKETS", Look.Heading with { Size = 26, Outline = 3, SmallestSize = 18 }, "Headline").Size(420, 40).At(Anchor.BottomLeft, 270, 132),
            new SceneObject("Next", offer._additionalText).Size(420, 30).At(Anchor.BottomLeft, 270, 98),
            new SceneObject("Show", new Panel(Look.Purple.Normal), new Button(offer.OnClickShowOffer) { Look = Look.Purple })
            {
                new SceneObject("Price", offer._text).Fill(10, 2, 10, 6),
            }.FillBottom(55, 6, 20, 20),
        }.Size(0, 226);
    }

    /// <summary>
    /// The slot goes back to the caller for the tree, while its setting goes into _shopSlots.
    /// Without that entry nothing here would tie the slot to its product id.
    /// </summary>
    private ShopProductSlotBehaviour AddFixed(int product, ShopProductSlotBehaviour slot)
    {
        _shopSlots.Add(new ShopProductSlotSetting { FixedProductId = product, Behaviour = slot });
        return slot;
    }

    /// <summary>One of several of the same width, side by side.</summary>
    private static SceneObject Column(SceneObject made, int index, int count, float bottom = 0)
    {
        // Fill comes first, since the anchors set next replace the full width. Index 1 of 4 spans
        // 0.25 to 0.5; without the cast to float, 1 / 4 would be 0 and the column would begin at
        // the left edge.
        made.Fill(bottom: bottom);
        (made.Box.AnchorMin, made.Box.AnchorMax) = (new((float)index / count, 0), new((index + 1f) / count, 1));
        return made;
    }
}
