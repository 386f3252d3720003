/*
 * Runs the mine page: it shows field, floor, stamina and timers from the backend's HellMine and
 * turns taps into blows. OnTap sends an action to the mine, or queues the cell while the mine
 * takes none; OnDug then settles the answered cell and sends the next queued one. The methods
 * share the field list on display, the blows drawn but not yet sent, and a flag for the field
 * moving out. Events heard since OnEnable drive the partial refreshes, and GoDown changes floors
 * with two slides around a full Refresh.
 */
using System.Numerics;
using OrrisKit.Tweens;
using SkiaSharp;

namespace Tarvello;

/// <summary>The mine: a field to dig up, floor by floor. A tap is a blow at once; what the server says about it follows.</summary>
public sealed class HellMinePopupBehaviour : PopableObject
{
    /// <summary>Who taps faster than the line is need not wait between two blows.</summary>
    private const int MostWaiting = 3;

    private const float HeaderHeight = 196;
    /// <summary>
    /// The stamina bar ends at 204 + 92 = 296 above the bottom edge, so 16 stay free between it and
    /// the field's area.
    /// </summary>
    private const float FootHeight = 312;
    private const float Depth = 900;
    private const float FieldY = 12;

    private static readonly PanelStyle Floor = Look.Card with { Fill = SKColor.Parse("#3B2878"), FillBottom = SKColor.Parse("#2C1C60"), Corners = 22 };

    internal readonly Bar _staminaBar = new(Look.GreenBar with
    {
        Track = new PanelStyle { Fill = SKColor.Parse("#150C3E"), Corners = 20 }, Fill = Look.GreenBar.Fill with { Corners = 20 },
    });
    internal readonly Label _mineTitleText = new("", Look.Title);
    internal readonly Label _floorText = new("", Look.Heading with { Size = 27, Align = TextAlign.Center, Color = Look.Gold, Outline = 3 });
    internal readonly Label _mineTimerText = new("", Look.Body with { Size = 19, Align = TextAlign.Center, MaxLines = 1 });
    internal readonly Label _staminaText = new("", Look.Title with { Size = 24 });
    internal readonly Label _staminaTimerText = new("", Look.Body with { Size = 20, Align = TextAlign.Center, Color = Look.Lilac, MaxLines = 1 });
    internal readonly Label _potsText = new("", Look.ButtonText with { Size = 23 });

    private readonly Picture _background = new() { KeepsAspect = false };
    private readonly PaintedThing _lantern = new() { CatchesPointer = false };
    private readonly FieldView _field;
    private readonly MineStage _stage = new();
    private readonly UseStaminaPotionBehaviour _staminaPanel = new();
    private readonly MineSocialBarBeahviour _socialBar = new();
    private readonly MineMusic _music = new();
    private readonly SceneObject _potion = Look.Icon("mine potion", 44).At(Anchor.Left, 12, 2);
    private readonly HellMineSpecialOfferBehaviour _offer = new();
    private readonly SceneObject _offerCard;
    /// <summary>
    /// Cells whose blow is already drawn but not yet sent, oldest first. It is emptied whenever the
    /// field may change or the page closes, because a cell can stand for another slot afterwards.
    /// </summary>
    private readonly Queue<FieldSlotBehaviour> _waiting = new();
    /// <summary>
    /// The very list the field was last built from. OnFieldChanged compares it by reference, so a
    /// copy kept here would make each refresh event rebuild the field and drop the waiting blows.
    /// </summary>
    private IReadOnlyList<FieldSlot>? _shown;
    /// <summary>
    /// True from the start of GoDown until the old field is out of the picture.
    /// </summary>
    private bool _isSliding;

    public HellMinePopupBehaviour()
    {
        // The field and the offer card are made here and not in initialisers, because they need
        // OnTap and OnClickOffer of this instance.
        _field = new FieldView(OnTap);
        _offer._text.Style = Look.Heading with { Size = 20, Align = TextAlign.Center, Color = Look.Gold };
        _offerCard = new SceneObject("Offer", new Panel(Floor with { Fill = SKColor.Parse("#54388E"), Border = Look.Gold, BorderWidth = 2 }),
            new Button(OnClickOffer), new LayoutElement { Flexible = 1 }, _offer)
        {
            Look.Icon("gift", 84).At(Anchor.Top, 0, -18),
            new SceneObject("Price", _offer._text).FillBottom(34, 10, 6, 6),
        };
        (HideAll, IsBottomMenuVisible, HideTopBarAvatarAndSettings) = (true, false, true);
    }

    private static HellMine Mine => GameManager.Backend.HellMine;

    /// <summary>
    /// Either flag stops taps and field refreshes: the page's own one while the old field slides
    /// out, the mine's for as long as the mine itself reports the descent.
    /// </summary>
    private bool IsGoingDown => _isSliding || Mine.IsGoingDown;

    public static SceneObject Create()
    {
        // Pieces are added from back to front: cave, header and foot, stage, then the shade, the
        // friends bar with its small window, and the stamina panel.
        var popup = new HellMinePopupBehaviour();
        return Look.Popup("Mine", popup,
            // Its colour is never seen. It says that nothing beneath has to be drawn.
            new SceneObject("Ground", new Panel(Look.Night), new Mask(), new RoundInColumn())
            {
                new SceneObject("Cave", popup._background).Fill(),
                new SceneObject("Lantern", popup._lantern, new Sway(2.2f, 5)).Size(2, 2).At(Anchor.TopRight, -68, 0),
                new SceneObject("Shaft") { popup._field.Create().At(Anchor.Center, 50, FieldY) }.Fill(0, HeaderHeight, 0, FootHeight),
            }.Fill(),
            popup._music.Create(),
            popup.Header(),
            popup.Foot(),
            popup._stage.Create(),
            popup._socialBar._miniWindow.CreateShade(),
            new SceneObject("Friends") { popup._socialBar.Create().At(Anchor.Left, 14, 0) }.Fill(0, HeaderHeight, 0, FootHeight),
            popup._socialBar._miniWindow.Create(),
            popup._staminaPanel.Create());
    }

    public override void OnSpawned()
    {
        base.OnSpawned();
        // Also while another page lies over it: nobody comes back into a closed mine.
        ListenAlways(EventManager.OnHellMineClosed, static () =>
        {
            // The listener also runs while the page is not open. Without this test a player
            // elsewhere in the game would get the alert as well.
            if (!GameMaster.PopupManager.IsOpened(PopAbleType.HellMinePopup))
                return;
            GameMaster.PopupManager.Hide(PopAbleType.HellMinePopup);
            AlertManager.Show("ALERT_HELL_MINE_CLOSED");
        });
    }

    public override void Setup(object? parameter)
    {
        // Blows left from an earlier showing must not be sent for the field that is about to be
        // shown.
        _waiting.Clear();
        // It may have closed while another page lay over it.
        if (Mine.IsOpened)
            Refresh();
        else
            Leave();
    }

    /// <summary>
    /// Reads everything from the mine again. Events that touch only one part, such as stamina or
    /// the timer, call the single step instead and leave the cells alone.
    /// </summary>
    public void Refresh()
    {
        SetupMineWindowGraphics();
        SetupStats();
        SetupSlots();
        UpdateStaminaTimer();
        UpdateTimer();
    }

    public void OnClickRanking() => Screens.Open(PopAbleType.Leaderboard, LeaderboardType.Mine);

    public void OnClickCrafts() => Screens.Open(PopAbleType.MineCrafts);

    public void OnClickSoul()
    {
        if (GameManager.Backend.SoulOfTheGod.IsSoulOfTheGodUnlocked())
            Screens.Open(PopAbleType.SoulOfTheGodEnhancePanel);
        else
            AlertManager.Show("ALERT_REQURED_LVL_TO_ENTER_SOUL_ENHANCE", GameManager.Backend.NetworkConfiguration.SoulOfTheGodRequiredLevel);
    }

    public void OnClickOffer()
    {
        // The offer is looked up again at the tap, since it may have ended after SetupStats showed
        // the card. Then the tap does nothing.
        if (GameManager.SpecialOffersManager.GetMineOffer() is { } offer)
            Screens.Open(PopAbleType.FlashSalePopup, offer);
    }

    /// <summary>What lies on the page goes before the page does.</summary>
    internal override void GoBack()
    {
        // One call closes one layer. With both open, the stamina panel goes first, the small
        // window on the second call and the page on the third.
        if (_staminaPanel.IsShown)
            _staminaPanel.OnClickShowHide();
        else if (_socialBar._miniWindow.IsShown)
            _socialBar._miniWindow.Hide();
        else
            base.GoBack();
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        // OnMineRefresh starts the slide to another floor, while OnHellMineRefreshed rebuilds in
        // place and is ignored as long as the descent lasts.
        Listen(EventManager.OnMineRefresh, GoDown);
        Listen(EventManager.OnHellMineRefreshed, OnFieldChanged);
        Listen(EventManager.OnMineStatRefresh, SetupStats);
        Listen(EventManager.OnSpecialOfferBougtht, SetupStats);
        Listen(EventManager.OnStaminaTimeChanged, UpdateStaminaTimer);
        Listen(EventManager.OnHellMineTimeLeftTillCloseChanged, UpdateTimer);
        Listen(EventManager.InventoryStateChanged, RefreshPotsAmount);
        Listen(EventManager.OnMineDug, OnDug);
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        _waiting.Clear();
        // If hiding cuts a slide short, its end callback may not run, and a flag left true would
        // block taps on the next visit.
        _isSliding = false;
    }

    private static void AddWay(SceneObject row, string name, string tag, string picture, Action onClick) => row.Add(
        new SceneObject(name, new Panel(Floor), new Button(onClick), new LayoutElement { Flexible = 1 })
        {
            Look.Icon(picture, 80).At(Anchor.Top, 0, -22),
            Look.Translated(tag, Look.Heading with { Size = 22, Align = TextAlign.Center }).FillBottom(34, 10, 6, 6),
        });

    /// <summary>
    /// The three counters at the left belong to the stage, which also receives the finds; the
    /// header only gives them their places, 60 apart.
    /// </summary>
    private SceneObject Header() => new SceneObject("Header")
    {
        _stage.Element.Create("Element").At(Anchor.TopLeft, 16, -24),
        _stage.Others[0].Create("Find 1").At(Anchor.TopLeft, 16, -84),
        _stage.Others[1].Create("Find 2").At(Anchor.TopLeft, 16, -144),
        new SceneObject("Name", _mineTitleText).FillTop(48, 16, 180, 180),
        new SceneObject("Floor", _floorText).FillTop(36, 64, 180, 180),
        new SceneObject("Time", new Panel(Look.Plaque with { Corners = 19 }) { CatchesPointer = false })
        {
            new SceneObject("Text", _mineTimerText).Fill(14, 2, 14, 2),
        }.Size(290, 38).At(Anchor.Top, 0, -112),
        Look.CloseButton(this).At(Anchor.TopRight, -16, -22),
    }.FillTop(HeaderHeight);

    private SceneObject Foot()
    {
        var cards = new SceneObject("Ways", new Row { Spacing = 8, CrossAlign = Align.Stretch, Padding = new Padding(12, 12, 12, 16) });
        AddWay(cards, "Ranking", "MINE_RANKING", "leaderboard", OnClickRanking);
        AddWay(cards, "Crafts", "MINE_CRAFTS", "crafts", OnClickCrafts);
        AddWay(cards, "Soul", "MINE_SOUL", "soul", OnClickSoul);
        cards.Add(_offerCard);
        return new SceneObject("Foot")
        {
            new SceneObject("Stamina", new Panel(Look.Window with { Corners = 24, ShadowBlur = 0 }), new Button(_staminaPanel.OnClickShowHide) { PressedScale = 0.99f })
            {
                Look.Icon("stamina", 62).At(Anchor.Left, 14, 0),
                new SceneObject("Bar", _staminaBar) { new SceneObject("Text", _staminaText).Fill() }.Fill(88, 25, 208, 25),
                new SceneObject("Next", _staminaTimerText).Size(90, 40).At(Anchor.Right, -112, 0),
                new SceneObject("Potions", new Panel(Look.Green.Normal) { CatchesPointer = false })
                {
                    _potion,
                    new SceneObject("Amount", _potsText).Fill(56, 2, 8, 8),
                }.Size(100, 64).At(Anchor.Right, -14, 0),
            }.FillBottom(92, 204, 16, 16),
            new SceneObject("Shelf", new Panel(Look.Menu)) { cards.Fill() }.FillBottom(184),
        }.Fill();
    }

    private void SetupMineWindowGraphics()
    {
        var look = GameMaster.ScriptableObjectConfigsManager.GetConfig(Mine.MineType);
        _background.Id = look.WindowBackground;
        _lantern.Id = look.Lantern;
        _mineTitleText.Text = GameManager.Language.Get(look.MineNameLanguageDictionaryKey);
        _stage.Element.Show(Mine.GetThisMineElementId());
    }

    private void SetupStats()
    {
        // A floor below 1 is shown as 1.
        _floorText.Text = GameManager.Language.Get("MINE_FLOOR", Math.Max(1, Mine.Floor));
        _staminaText.Text = $"{Mine.Stamina}/{Mine.MaxStamina}";
        _staminaBar.Fraction = Mine.GetStaminaprogressBarValue();
        _stage.Element.Refresh();
        // Decided anew at each call, so the card goes as soon as a purchase event arrives and no
        // mine offer is left.
        _offerCard.SetActive(GameManager.SpecialOffersManager.GetMineOffer() != null);
        RefreshPotsAmount();
    }

    private void RefreshPotsAmount()
    {
        _potsText.Text = StringFormat.FormatCurrency(GameManager.Player.GetInventory().GetAmount(GameManager.Config.MinePotionId));
        // A long number has the button for itself.
        var isLong = _potsText.Text.Length > 4;
        // Four characters such as "9999" keep the icon and start 56 from the left. With five the
        // icon goes and the text starts at 8.
        _potion.SetActive(!isLong);
        _potsText.SceneObject.Fill(isLong ? 8 : 56, 2, 8, 8);
    }

    /// <summary>
    /// Missing slots count as an empty field. The lantern looks at the last slot of the first row,
    /// the corner it hangs in: inactive puts it at -96, otherwise at -24. The count is tested
    /// before the index, since a shorter list has no such slot.
    /// </summary>
    private void SetupSlots()
    {
        _shown = Mine.FieldSlots ?? [];
        _field.Show(GameMaster.ScriptableObjectConfigsManager.GetConfig(Mine.MineType), _shown);
        // Where rock fills the corner, it hangs down into the picture.
        _lantern.Box.Position = new Vector2(-68, _shown.Count >= FieldView.Columns && !_shown[FieldView.Columns - 1].IsActive ? -96 : -24);
    }

    private void UpdateStaminaTimer()
    {
        var seconds = Mine.SecondsLeftToFreeStamina;
        _staminaTimerText.Text = seconds == 0 ? "" : StringFormatter.Stopper(seconds);
    }

    /// <summary>
    /// The page is closed before the alert is raised, in the same order as in the OnHellMineClosed
    /// listener.
    /// </summary>
    private void Leave()
    {
        OnClickExitButton();
        AlertManager.Show("ALERT_HELL_MINE_CLOSED");
    }

    private void UpdateTimer() => _mineTimerText.Text = Mine.IsOpened
        ? $"{GameManager.Language.Get("MINE_OPENED_TIMER_NOTICE")} {IconStringGetter.GetIcon(TextIcon.Clock)} {StringFormatter.TimeWithSymbols(Mine.SecondsLeftToClose)}"
        : "";

    private void OnTap(FieldSlotBehaviour cell)
    {
        // A cell without a slot has nothing to act on, and during a descent the slots on display
        // are about to be replaced.
        if (cell.Slot is not { } slot || IsGoingDown)
            return;
        if (slot.IsEntrance)
        {
            // No blow is drawn for the entrance and the answer is not looked at: the page moves
            // only when OnMineRefresh arrives.
            Mine.DoActionOnSlot(slot);
        }
        else if (!Mine.IsSlotActionAvaiable)
        {
            // Stamina must cover the blow under way, the waiting ones and this one. With 3 stamina
            // and 1 waiting, 3 <= 2 is false and the blow is queued; with 2 waiting, 3 <= 3 stops
            // it. A cell with no blows left takes none either.
            if (_waiting.Count >= MostWaiting || cell.BlowsLeft == 0 || Mine.Stamina <= _waiting.Count + 1)
                return;
            // The blow is drawn now and sent later by OnDug, which also settles the cell if the
            // mine then refuses it.
            _waiting.Enqueue(cell);
            Hit(cell);
        }
        else if (Mine.DoActionOnSlot(slot))
        {
            // Drawn only once the mine has accepted the action; a refused tap leaves the cell as
            // it was.
            Hit(cell);
        }
    }

    private void Hit(FieldSlotBehaviour cell)
    {
        cell.Hit();
        _stage.Hit(cell, cell.IsStone ? "" : cell.Ground);
    }

    private void OnDug(FieldSlot slot, RewardModel? reward)
    {
        // The field may have been rebuilt since the blow, so the slot need not have a cell any
        // more. The finds are then not shown, but the queue below still has to move on.
        if (_field.Find(slot) is { } cell)
        {
            cell.Settle();
            // A missing reward becomes an empty one and a missing item list an empty list, so a
            // blow without finds only settles its cell.
            var found = new BackendReward(reward ?? new RewardModel()).GetItems()?.OfType<Item>().ToList() ?? [];
            if (found.Count > 0)
                _stage.Bring(cell, found);
        }

        // Sends waiting blows until the mine accepts one, then stops, because the answer to that
        // one leads back here for the rest. Refused cells are settled on the way; otherwise their
        // drawn blow would stay unanswered.
        while (_waiting.TryDequeue(out var next))
        {
            if (next.Slot is { } waiting && Mine.DoActionOnSlot(waiting))
                return;
            next.Settle();
        }
    }

    /// <summary>The mine has changed, or this field was an old one.</summary>
    private void OnFieldChanged()
    {
        // The same list means the cells already stand for this field, and rebuilding them would
        // throw away the waiting blows. During a descent GoDown does the refresh itself.
        if (IsGoingDown || ReferenceEquals(_shown, Mine.FieldSlots))
            return;
        _waiting.Clear();
        Refresh();
    }

    /// <summary>The field rises out of the picture, as it does for who climbs down, and the next one comes from below.</summary>
    private void GoDown()
    {
        // Set before the slide begins, so that neither a tap nor a refresh event touches the old
        // field on its way out.
        _isSliding = true;
        _waiting.Clear();
        AudioManagerBehaviour.PlaySlideIn();
        // Positive heights are up: 0 to 900 lifts the old field out, and -900 to 0 brings the new
        // one in from below. Refresh runs between the two, while the field is out of sight, so the
        // exchange is not seen.
        Slide(0, Depth, 0.3f, Curves.EaseIn, () =>
        {
            // Lowered before the second slide, so the new field can be tapped while it still
            // rises, unless the mine itself still reports a descent.
            _isSliding = false;
            Refresh();
            Slide(-Depth, 0, 0.42f, Curves.EaseOut, null);
        });
    }

    /// <summary>
    /// Only Y is changed, and FieldY is added to it, so height 0 is the resting place Create gave
    /// the field. Unscaled time keeps the slide going at its own pace when game time is slowed or
    /// stopped.
    /// </summary>
    private void Slide(float from, float to, float seconds, AnimationCurve curve, Action? then) =>
        new TweenFloat(height => _field.Box.Position = _field.Box.Position with { Y = height + FieldY }, from, to)
        {
            Creator = this, Time = seconds, UnscaledTime = true, AnimationCurve = curve, OnFinished = then,
        }.Play();
}
