using OrrisKit.Tweens;
using SkiaSharp;

namespace Tarvello;

/// <summary>The shop: treasures from the store on the first tab, the goods and faces of other features on the others.</summary>
public sealed class ShopScreenBehaviour : LimitedOffersPanelBehaviour
{
    private const float SecondsOfFade = 0.25f;
    private const float TabsBottom = 182;

    /// <summary>Those that the boards show one by one; the others follow two by two.</summary>
    private static readonly int[] Heaps = [1, 2, 3, 4];
    private static readonly int[] Packages = [5, 6, 7, 8];

    private static readonly PanelStyle TabsGround = new() { Fill = SKColor.Parse("#1B0F4A").WithAlpha(0xE0), Corners = 22 };

    internal readonly TabMenu _tabMenu = new();
    internal readonly List<CanvasGroup?> _tabs = [];

    /// <summary>What the other features have put on the tabs.</summary>
    internal readonly List<IShopPanel> _shops = [];

    internal readonly SceneObject _vipStarterPackSlot;
    internal readonly SceneObject _vipOfferSlot;

    private readonly Dictionary<int, Tween> _tweens = [];
    private readonly Column _shopContent = new() { FitsContent = true };
    private Tab _currentTab = Tab.InAppPayments;

    private ShopScreenBehaviour() => (_vipStarterPackSlot, _vipOfferSlot) = (CreateStarterPack(), CreateVip());

    public enum Tab
    {
        InAppPayments = 1,
        Basic = 2,
        Avatars = 3,
    }

    /// <summary>Set before the shop opens; it is taken once.</summary>
    public static Tab? TabToOpenOn { get; set; }

    public static new SceneObject Create()
    {
        var shop = new ShopScreenBehaviour();
        var contents = new SceneObject("Contents") { shop.CreateTreasures().Fill() }.Fill(0, TabsBottom);
        var panels = Features.All.SelectMany(static feature => feature.ShopTabs).ToLookup(static tab => tab.Tab);
        foreach (var tab in new[] { Tab.Basic, Tab.Avatars })
        {
            var place = new SceneObject(tab.ToString());
            foreach (var panel in panels[tab].Select(static panel => panel.Create()))
            {
                place.Add(panel);
                shop._shops.AddRange(panel.GetInChildren<Component>().OfType<IShopPanel>());
            }

            contents.Add(place.Fill());
        }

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
        shop._isSheet = false;
        return page;
    }

    /// <param name="parameter">The place to which an item leads, or nothing.</param>
    public override void Setup(object? parameter)
    {
        TabToOpenOn ??= parameter switch
        {
            TargetPlace.GameShopBasic => Tab.Basic,
            TargetPlace.GameShopAvatars => Tab.Avatars,
            TargetPlace.GameShop => Tab.InAppPayments,
            _ => null,
        };
        SetupTabMenu();
        SetCorrectTab(instant: true);
        foreach (var shop in _shops)
            shop.Setup();
        RefreshVipShop();
        base.Setup(parameter);
    }

    public void SetupTabMenu()
    {
        if (TabToOpenOn is { } tab)
            _currentTab = tab;
        TabToOpenOn = null;
        _tabMenu.Setup(chosen =>
        {
            _currentTab = (Tab)chosen;
            SetCorrectTab(instant: false);
        }, (int)_currentTab);
    }

    public void SetCorrectTab(bool instant)
    {
        foreach (var tab in Enum.GetValues<Tab>())
        {
            var index = (int)tab - 1;
            Animate(_tabs.ElementAtOrDefault(index), tab == _currentTab, index, instant);
        }
    }

    public void Animate(CanvasGroup? canvasGroup, bool enable, int index, bool instant)
    {
        if (_tweens.Remove(index, out var running))
            running.StopAndDestroy(dontInvokeOnFinishDelegate: true);
        if (canvasGroup == null)
            return;
        (canvasGroup.BlocksRaycasts, canvasGroup.IsInteractable) = (enable, enable);
        var target = enable ? 1 : 0;
        if (instant || !IsRunning)
        {
            canvasGroup.Alpha = target;
            return;
        }

        _tweens[index] = new TweenFloat(alpha => canvasGroup.Alpha = alpha, canvasGroup.Alpha, target)
        {
            Creator = this, Time = SecondsOfFade, UnscaledTime = true, OnFinished = () => canvasGroup.Alpha = target,
        };
        _tweens[index].Play();
    }

    public void RefreshVipShop()
    {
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
        Listen(EventManager.OnVipExtended, RefreshVipShop);
    }

    private SceneObject CreateTreasures()
    {
        var boards = new SceneObject("Boards", _shopContent) { CreateStage(), CreateBankAndVip(), CreateHeaps() };
        foreach (var pair in Packages.Chunk(2))
            boards.Add(CreatePackages(pair));
        boards.Add(FirstPurchaseBonusSlot.Create(_shopContent));
        var list = Look.List("Treasures", boards);
        _scroll = list.Get<ScrollView>();
        return list;
    }

    /// <summary>The featured package before its rays. Without one the boards move up.</summary>
    private SceneObject CreateStage()
    {
        var hero = AddFeatured(1, 88);
        _shopSlots[^1].OwnImage = "things/shop/chest";
        return _limitedOffers = new SceneObject("Stage", hero)
        {
            new SceneObject("Light", new Mask())
            {
                new Rays(SKColor.Parse("#FFC878").WithAlpha(0x98), 20, 90, softness: 0.12f).Create().Size(1300, 1300).At(Anchor.Top, 0, 270).PivotAt(0.5f, 0.5f),
                ShopBoards.CreateGlow(SKColor.Parse("#FFC878").WithAlpha(0xA8)).Size(620, 460).At(Anchor.Top, 0, 30),
            }.Fill(0, -200, 0, ShopBoards.BoardHeight),
            ShopBoards.CreateGlow(SKColor.Parse("#0A0326").WithAlpha(0xE0)).Size(470, 74).At(Anchor.Top, 0, -292),
            new SceneObject("Picture", hero._image).Size(380, 324).At(Anchor.Top, 0, -6),
            new SceneObject("Sparks", new Sparkle(new SKRect(0.2f, 0.02f, 0.8f, 0.7f), 9) { CatchesPointer = false }).FillTop(330),
            Clock(hero).Size(186, 40).At(Anchor.TopRight, -16, -300),
            Goods(hero).FillTop(92, 352, 16, 272),
            new SceneObject("Buy", hero._buyButton).Size(240, 86).At(Anchor.TopRight, -16, -354),
            ShopBoards.CreateBoard().FillBottom(ShopBoards.BoardHeight),
        }.Size(0, 492);
    }

    private SceneObject CreateBankAndVip()
    {
        _piggyBankSlot = new PiggyBankSlotBehaviour();
        return new SceneObject("Bank and VIP")
        {
            ShopBoards.CreateGlow(SKColor.Parse("#FF9AB8").WithAlpha(0x60)).Size(300, 130).At(Anchor.TopLeft, -60, -80),
            Column(new SceneObject("Piggy Bank", _piggyBankSlot)
            {
                ShopBoards.Stand("things/shop/piggy", 150, 148).At(Anchor.BottomLeft, 14, -4),
                new SceneObject("Gems", _piggyBankSlot._amountOfGems).FillTop(44, 12, 176, 4),
                new SceneObject("Break", _piggyBankSlot._buyButton).FillTop(62, 66, 176, 8),
            }, 0, 2, ShopBoards.BoardHeight),
            Column(new SceneObject("VIP") { _vipStarterPackSlot.Fill(), _vipOfferSlot.Fill() }, 1, 2, ShopBoards.BoardHeight),
            ShopBoards.CreateBoard().FillBottom(ShopBoards.BoardHeight),
        }.Size(0, 166);
    }

    private static SceneObject CreateVip()
    {
        var vip = new VipShopBehaviour();
        return new SceneObject("VIP Day", vip)
        {
            Crown(vip.OnClickShowVipOffer),
            new SceneObject("Every Day", vip._rewardBeh).FillTop(40, 14, 152, 16),
            new SceneObject("Buy", vip._buttonToBuy).FillTop(68, 62, 152, 16),
        };
    }

    private static SceneObject CreateStarterPack()
    {
        var starter = new VipStarterPackSlotBehaviour();
        return new SceneObject("VIP Starter", starter)
        {
            Crown(starter.OnClickShowVipStarterPackOffer),
            Look.Translated("VIP_STARTER_HEADER", Look.Body with { Align = TextAlign.Center, MaxLines = 2, SmallestSize = 14 }).FillTop(48, 8, 152, 16),
            new SceneObject("Show", new ButtonLoader("VIP_BUTTON_LOOK", ButtonColor.Blue, starter.OnClickShowVipStarterPackOffer)).FillTop(62, 66, 152, 16),
        };
    }

    private static SceneObject Crown(Action onClick) => new SceneObject("Crown", new HitArea(), new Button(onClick))
    {
        ShopBoards.CreateGlow(SKColor.Parse("#FFCF6A").WithAlpha(0xB0)).Size(190, 150).At(Anchor.Center, 0, -10),
        ShopBoards.Stand("things/shop/crown", 126, 100).At(Anchor.Bottom, 0, 0),
    }.Size(140, 140).At(Anchor.BottomLeft, 6, 0);

    /// <summary>Four heaps under four lamps; their prices hang below the board.</summary>
    private SceneObject CreateHeaps()
    {
        var shelf = new SceneObject("Heaps").Size(0, 340);
        for (var i = 0; i < Heaps.Length; i++)
        {
            var slot = AddFixed(Heaps[i], new ShopProductSlotBehaviour { _amount = new Label("", Look.Heading with { Size = 28, Align = TextAlign.Center }) });
            shelf.Add(Column(new SceneObject("Heap", slot)
            {
                ShopBoards.CreateLight().FillTop(212),
                new SceneObject("Picture", slot._image).Size(164, 66 + (i * 36)).At(Anchor.Top, 0, -208 + 66 + (i * 36)),
                new SceneObject("Amount", slot._amount!).FillTop(38, 240),
                new SceneObject("Buy", slot._buyButton).FillTop(60, 278, 9, 9),
            }, i, Heaps.Length));
        }

        shelf.Add(ShopBoards.CreateBoard().FillTop(ShopBoards.BoardHeight, 206));
        return shelf;
    }

    /// <summary>Two packages side by side, with all that is in them.</summary>
    private SceneObject CreatePackages(int[] products)
    {
        var shelf = new SceneObject("Packages").Size(0, 372);
        shelf.Add(ShopBoards.CreateBoard().FillTop(ShopBoards.BoardHeight, 176));
        foreach (var (index, product) in products.Index())
        {
            var slot = AddFixed(product, new ShopProductSlotBehaviour { _paidProducts = new GoodsRow(64), _freeProducts = new GoodsRow(64, isBonus: true) });
            shelf.Add(Column(new SceneObject("Package", slot)
            {
                ShopBoards.CreateGlow(SKColor.Parse("#9A7BFF").WithAlpha(0x70)).Size(300, 190).At(Anchor.Top, 0, -10),
                new SceneObject("Picture", slot._image).Size(170, 150).At(Anchor.Top, 0, -28),
                Goods(slot).FillTop(64, 214, 16, 0),
                new SceneObject("Buy", slot._buyButton).FillTop(58, 292, 16, 24),
            }, index, products.Length));
        }

        return shelf;
    }

    private ShopProductSlotBehaviour AddFixed(int product, ShopProductSlotBehaviour slot)
    {
        _shopSlots.Add(new ShopProductSlotSetting { FixedProductId = product, Behaviour = slot });
        return slot;
    }

    /// <summary>One of several of the same width, side by side.</summary>
    private static SceneObject Column(SceneObject made, int index, int count, float bottom = 0)
    {
        made.Fill(bottom: bottom);
        (made.Box.AnchorMin, made.Box.AnchorMax) = (new((float)index / count, 0), new((index + 1f) / count, 1));
        return made;
    }
}
