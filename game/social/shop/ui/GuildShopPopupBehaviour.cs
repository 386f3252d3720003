/*
 * Shows the guild's shop as two tabs over one grid of slots, with coins, reset time, cart and
 * video strip around it. Setup connects the live counts and fills everything once; after that,
 * events call the same setup methods again. _isLeaderShop chooses the list of offers that the
 * slots show. Slots are added when a list needs them and reused for either tab. OnDisable ends the
 * connection that Setup opened.
 */
using SkiaSharp;

namespace Tarvello;

/// <summary>The guild's shop: one side for each member, one for what all of them will have.</summary>
public sealed class GuildShopPopupBehaviour : PopableObject
{
    private const int Columns = 3;
    private const float SecondsBetweenDrops = 0.05f;

    /// <summary>
    /// In the order of the offers, across all rows: slot 4 is the second of the second row.
    /// </summary>
    internal readonly List<GuildShopSlotBehaviour> _slots = [];
    internal readonly SceneObject _shopSlotsGridParent = new("Offers", new Column { FitsContent = true });
    internal readonly Label _timerTextMesh = new("", Look.Heading with { Size = 19, Align = TextAlign.Center });
    internal readonly ButtonLoader UserShop;
    internal readonly ButtonLoader LeaderShop;

    private readonly Label _coins = new("", Look.Heading with { Size = 19, Align = TextAlign.Center });
    private readonly GuildCart _cart = new();
    private readonly ScrollView _scroll;
    /// <summary>
    /// The whole plate, kept so that SetupTimer can hide it together with its text.
    /// </summary>
    private readonly SceneObject _timer;
    private bool _isLeaderShop;

    private GuildShopPopupBehaviour()
    {
        (IsTopBarVisible, TakesPlaceOfWorld) = (true, true);
        UserShop = new ButtonLoader("GUILD_SHOP_FOR_MEMBERS", ButtonColor.Tab, OnClickUsersShop);
        LeaderShop = new ButtonLoader("GUILD_SHOP_FOR_GUILD", ButtonColor.Tab, OnClickLeaderShop);
        _scroll = new ScrollView { Content = _shopSlotsGridParent };
        _timer = Plate("New Limits", _timerTextMesh);
    }

    private static GuildShop Shop => GameManager.Backend.GuildShop;

    public static SceneObject Create()
    {
        var popup = new GuildShopPopupBehaviour();
        var cart = popup._cart.Create(new SceneObject("Shelves", popup._scroll, new Mask(), new HitArea())).At(Anchor.Top, 0, -84);
        return GuildPieces.Page("Guild Shop", popup, "GUILD_SHOP_HEADER",
            GuildLand.Dusk.Place(10, 300).Fill(),
            // Its wheels may roll a little behind the strip.
            new SceneObject("Market Place", new HeroRoom(cart, null, GuildShopVideoRewardsBehaviour.Height - 50)) { cart }.Fill(),
            new SceneObject("For Members", popup.UserShop).Size(218, 46).At(Anchor.TopLeft, 24, -72),
            new SceneObject("For The Guild", popup.LeaderShop).Size(218, 46).At(Anchor.TopRight, -24, -72),
            Plate("Coins", popup._coins).Size(130, 40).At(Anchor.Bottom, -161, GuildShopVideoRewardsBehaviour.Height + 8),
            popup._timer.Size(312, 40).At(Anchor.Bottom, 70, GuildShopVideoRewardsBehaviour.Height + 8),
            new GuildShopVideoRewardsBehaviour().Create().FillBottom(GuildShopVideoRewardsBehaviour.Height));
    }

    public override void Setup(object? parameter)
    {
        // Connecting empties the counts it is about to follow. Those that arrive later raise
        // OnGuildShopRefreshed and so draw the slots again.
        Shop.ShopProgress?.Connect();
        SetupShop();
        SetupTimer();
        SetupButtons();
        SetupEmblem();
        _cart.RollIn();
    }

    public void SetupShop()
    {
        ShowCoins();
        var offers = _isLeaderShop ? Shop.LeaderProducts : Shop.MemberProducts;
        // Goes to the end of the longer list. With 5 offers and 6 slots the last slot gets null
        // and hides; with 7 offers a seventh slot is added before it is filled.
        for (var i = 0; i < Math.Max(offers.Count, _slots.Count); i++)
        {
            if (i == _slots.Count)
                AddSlot();
            _slots[i].Setup(i < offers.Count ? offers[i] : null);
        }

        // A row stays while its first place is taken: with 4 offers, rows 0 and 1 are shown (0 and
        // 3 are below 4), and row 2 is not.
        foreach (var (index, row) in _shopSlotsGridParent.Children.Index())
            row.SetActive(index * Columns < offers.Count);
    }

    public void SetupTimer()
    {
        _timerTextMesh.Text = Shop.TimeTillLimitResetText;
        _timer.SetActive(_timerTextMesh.Text.Length > 0);
    }

    private void ShowCoins()
    {
        // The item is made only to ask for its icon and how many the player owns. If there is
        // none, the label keeps its text.
        if (Item.Create(1, GameManager.Backend.NetworkConfiguration.GuildCoinItemTemplateId) is { } coin)
            _coins.Text = $"{IconStringGetter.GetIcon(coin.Icon)} {StringFormat.FormatCurrency(coin.GetOwnedAmount())}";
    }

    public void SetupButtons()
    {
        // The tab already open is disabled, so only the other one can be clicked.
        UserShop.IsEnabled = _isLeaderShop;
        LeaderShop.IsEnabled = !_isLeaderShop;
    }

    public void OnClickUsersShop() => Turn(false);

    public void OnClickLeaderShop() => Turn(true);

    protected override void OnEnable()
    {
        base.OnEnable();
        Listen(EventManager.OnGuildShopRefreshed, () =>
        {
            SetupShop();
            SetupButtons();
        });
        // What was paid with may have gone a moment later.
        Listen(EventManager.InventoryStateChanged, SetupShop);
        // The server may move the reset time while the shop is open.
        Listen(EventManager.OnGuildShopTimerRefreshed, SetupTimer);
        Listen(EventManager.OnGuildEmblemRefreshed, SetupEmblem);
        // Whoever is put out meanwhile stands before a closed cart.
        Listen(EventManager.OnGuildRefreshed, () =>
        {
            if (Shop.IsInTheGuild)
                SetupShop();
            else
                GameMaster.PopupManager.Hide(PopAbleType.GuildShop);
        });
    }

    /// <summary>However it is closed: all screens may go at once.</summary>
    protected override void OnDisable()
    {
        base.OnDisable();
        // Without this the handlers would stay on the nodes and go on raising events for a closed
        // shop.
        Shop.ShopProgress?.Disconnect();
    }

    protected override void OnUpdate()
    {
        base.OnUpdate();
        // The time left shrinks without any event, so the text is asked for anew on each update.
        SetupTimer();
    }

    private static SceneObject Plate(string name, Label text) =>
        new(name, new Panel(Look.Hollow with { Fill = SKColor.Parse("#1E1244").WithAlpha(0xE8) }) { CatchesPointer = false }) { new SceneObject("Text", text).Fill(10, 0, 10, 0) };

    private void Turn(bool isLeaderShop)
    {
        // Must change before the two setups below, which both read it.
        _isLeaderShop = isLeaderShop;
        SetupButtons();
        SetupShop();
        // The other list may be shorter, so it starts from the top.
        _scroll.Offset = default;
        // The goods fall one after another: slot 4 waits 0.2 seconds.
        foreach (var (index, slot) in _slots.Index())
            slot.Drop(index * SecondsBetweenDrops);
    }

    private void AddSlot()
    {
        // A new row begins at slots 0, 3, 6 and so on. It must be added before the slot, which
        // goes into the last row.
        if (_slots.Count % Columns == 0)
            _shopSlotsGridParent.Add(new SceneObject("Board", new Row()).Size(0, ShopSlot.Height));
        var slot = new GuildShopSlotBehaviour();
        _slots.Add(slot);
        _shopSlotsGridParent.Children[^1].Add(slot.Create());
    }

    private void SetupEmblem()
    {
        // Without a guild the cart keeps the colours it has.
        if (GameManager.Backend.Guilds.MyGuild?.GuildId is not { } id)
            return;
        GameManager.Backend.GuildEmblems.GetGuildEmblem(id, emblem =>
        {
            // The emblem comes through a callback, and the popup may be gone by then.
            if (!IsDestroyed)
                _cart.Paint(emblem);
        });
    }
}
