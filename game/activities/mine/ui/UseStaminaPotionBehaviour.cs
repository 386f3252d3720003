/*
 * Shows the stamina, lets the player drink a potion and gives free potions for a video or a
 * ticket. Create builds the panel hidden, and OnClickShowHide both opens and closes it. The
 * component sits outside the part that is switched, so events keep the numbers current even while
 * the panel is closed. The wait for free potions is followed in OnUpdate, only while the panel is
 * open. All amounts are read from the mine, the inventory and the configuration; only the running
 * video and the last seen wait are kept here.
 */
using SkiaSharp;

namespace Tarvello;

/// <summary>The player's stamina as a jar of fireflies, and the potions that wake them.</summary>
public sealed class UseStaminaPotionBehaviour : Component
{
    /// <summary>
    /// Added to the popup depth at each opening or closing: a depth of 20 puts the panel at 25.
    /// </summary>
    private const int CANVAS_ORDER_OFFSET = 5;
    /// <summary>
    /// Has to hold both rows: the lower one starts at 324 and is 128 high, which leaves 44 below
    /// it.
    /// </summary>
    private const float SheetHeight = 496;
    private const string Placement = "free_stamina_pots";

    private static readonly PanelStyle Row = Look.Card with { Corners = 18 };

    /// <summary>
    /// Its object is set in Create, so Create has to run before the panel can be switched.
    /// </summary>
    internal readonly SwitchBehaviour _switch = new() { _trueObjectCanvasGroup = new CanvasGroup() };
    internal readonly Canvas _canvas = new();
    internal readonly ButtonLoader _useButton;
    internal readonly ButtonLoader _videoButton;
    internal readonly Bar _progressBar = new(Look.GreenBar with
    {
        Track = new PanelStyle { Fill = SKColor.Parse("#1F1548"), Corners = 15 }, Fill = Look.GreenBar.Fill with { Corners = 15 },
    });
    internal readonly Label _staminaText = new("", Look.Floating with { Size = 48, Color = SKColor.Parse("#FFF6B0") });
    internal readonly Label _staminaTimer = new("", Look.Body with { Size = 22, Align = TextAlign.Center, MaxLines = 1 });
    internal readonly Label _timerText = new("", Look.Body with { Size = 19, Color = Look.Lilac, MaxLines = 1 });
    internal readonly Label _potsText = new("", Look.BadgeText with { Size = 19 }) { FitsWidth = true };

    private readonly FireflyJar _jar = new() { CatchesPointer = false };
    private readonly StillBehind _behind = new();
    private readonly Label _freeText = new("", Look.BadgeText with { Size = 19 }) { FitsWidth = true };
    /// <summary>
    /// True from the start of a video until its callback, so that a second tap starts no other.
    /// </summary>
    private bool _isVideoRunning;
    /// <summary>
    /// The wait last seen, in seconds; -1 means none yet, so the next comparison counts as a
    /// change.
    /// </summary>
    private int _lastCooldown = -1;

    /// <summary>
    /// The buttons are made here because a field initializer cannot refer to an instance method
    /// such as OnClickGetPotsForVideo.
    /// </summary>
    public UseStaminaPotionBehaviour()
    {
        _useButton = new ButtonLoader("MINE_USE_POTION", ButtonColor.Green, OnClickUse);
        _videoButton = new ButtonLoader("", ButtonColor.Gold, OnClickGetPotsForVideo);
    }

    private static HellMine Mine => GameManager.Backend.HellMine;

    private static int FreePots => (int)GameMaster.Firebase.Config.GetLongValue(TarvelLogic.Settings.FREE_POTS_FOR_VIDEO_AMOUNT);

    public SceneObject Create()
    {
        // The inner object is the one that is hidden and shown; the canvas on it gives it an order
        // of its own.
        _switch._trueObject = new SceneObject("Panel", _canvas, _switch._trueObjectCanvasGroup!)
        {
            _behind.Create(),
            new SceneObject("Jar", _jar).Size(360, 520).At(Anchor.Top, 0, -231),
            new SceneObject("Sheet", new Panel(Look.Sheet), new HitArea())
            {
                new SceneObject("Stamina", _staminaText).FillTop(56, 22),
                new SceneObject("Bar", _progressBar).FillTop(30, 92, 60, 60),
                new SceneObject("Next", _staminaTimer).FillTop(34, 136, 20, 20),
                Line("Potion", "mine potion", _potsText,
                    Look.Translated("MINE_POTIONS", Look.Heading, "Name"), Look.Translated("MINE_POTIONS_TEXT", _timerText.Style, "Text"), _useButton).FillTop(128, 186, 16, 16),
                Line("Free", "mine potion", _freeText,
                    Look.Translated("MINE_FREE_POTIONS", Look.Heading, "Name"), new SceneObject("Text", _timerText), _videoButton).FillTop(128, 324, 16, 16),
            }.FillBottom(SheetHeight),
            Look.CloseButton(OnClickShowHide).At(Anchor.TopRight, -16, -26),
        }.Fill().Hidden();
        // This component stands on the outer object, which stays active while the panel is hidden,
        // and so goes on hearing events.
        return new SceneObject("Stamina Panel", this, _switch) { _switch._trueObject }.Fill();
    }

    internal bool IsShown => _switch.Value;

    public void OnClickShowHide()
    {
        _lastCooldown = -1;
        // The switch still has its old value, so false means that the panel is about to open. The
        // picture has to be taken before SetValue, or the panel would be in it.
        if (!_switch.Value)
            _behind.Take();
        _switch.SetValue(!_switch.Value, true);
        (_canvas.OverridesSorting, _canvas.Order) = (true, GameMaster.PopupManager.TargetDepth + CANVAS_ORDER_OFFSET);
        Mine.IsUsePotAttemptInProgress = false;
        // The jar shows the present state at once here; changes that come by event pass false
        // instead.
        SetupStats(atOnce: true);
        UpdateStaminaTimer();
        SetupVideoAdButton();
    }

    public void OnClickGetPotsForVideo()
    {
        // Asks the mine again and does not rely on the button being disabled.
        if (_isVideoRunning || !Mine.IsAbleToWatchVideoForFreePots)
            return;
        // Set before the call, so that it also holds if the callback comes straight away.
        _isVideoRunning = true;
        VideoTicket.Use(Placement, isEarned =>
        {
            // Cleared whether or not the potions were earned, or a video broken off would block
            // the next.
            _isVideoRunning = false;
            if (isEarned)
                Mine.GetPotForVideo();
            SetupVideoAdButton();
        });
    }

    /// <summary>A potion fills the jar, however full it is: for a few fireflies nobody means to drink one.</summary>
    private static void OnClickUse()
    {
        // What is missing to a full jar; the question also shows this number.
        var asleep = Mine.MaxStamina - Mine.Stamina;
        // At least a quarter missing needs no question. With a maximum of 100, a stamina of 75
        // gives 25 * 4 = 100 and the potion is used; 76 gives 96 and the player is asked.
        // Multiplying avoids the rounding of a whole-number division.
        if (asleep * 4 >= Mine.MaxStamina)
            Mine.UsePot();
        else
            GameMaster.PopupManager.Show(PopAbleType.ConfirmPopup, new ConfirmPopup.SetupConfig(static isYes =>
            {
                if (isYes)
                    Mine.UsePot();
            }, "MINE_POTION_QUESTION", asleep));
    }

    protected override void OnEnable()
    {
        Listen(EventManager.OnMineStatRefresh, () => SetupStats(atOnce: false));
        // Only the potions, so that a change in the inventory leaves jar and bar alone.
        Listen(EventManager.InventoryStateChanged, RefreshPots);
        Listen(EventManager.OnStaminaTimeChanged, UpdateStaminaTimer);
    }

    /// <summary>The next time the mine is opened, it is the mine that is seen.</summary>
    protected override void OnDisable() => _switch.SetValue(false, false);

    protected override void OnUpdate()
    {
        // Asked in each frame while open, but the button and its texts are set again only when the
        // seconds change.
        if (_switch.Value)
            OrrisKit.Timer.UpdateOnlyIfChanged(ref _lastCooldown, Mine.SecondsLeftToFreeStaminaPots, SetupVideoAdButton);
    }

    /// <summary>
    /// The icon ends 116 from the left and the button begins 202 from the right. The insets of 136
    /// and 216 keep title and text clear of both, so a change in either size has to be followed
    /// there.
    /// </summary>
    private static SceneObject Line(string name, string picture, Label badge, SceneObject title, SceneObject text, ButtonLoader button) => new(name, new Panel(Row))
    {
        new SceneObject("Icon", new Panel(Look.IconHollow))
        {
            Look.Icon(picture, 82).At(Anchor.Center),
            new SceneObject("Badge", new Panel(Look.GreenBadge with { Corners = 14 }),
                new Engine.Row { FitsContent = true, Padding = new Padding(10, 0), CrossAlign = Align.Stretch })
            {
                // The badge starts with no width and the row around it fits it to this text.
                new SceneObject("Text", badge),
            }.Size(0, 28).At(Anchor.BottomRight, 5, -10),
        }.Size(100, 100).At(Anchor.Left, 16, 0),
        title.FillTop(34, 28, 136, 216),
        text.FillTop(30, 66, 136, 216),
        new SceneObject("Take", button).Size(184, 72).At(Anchor.Right, -18, 0),
    };

    private void SetupStats(bool atOnce)
    {
        _staminaText.Text = $"{Mine.Stamina}/{Mine.MaxStamina}";
        _progressBar.Fraction = Mine.GetStaminaprogressBarValue();
        _jar.Show(Mine.Stamina, Mine.MaxStamina, atOnce);
        RefreshPots();
    }

    private void RefreshPots()
    {
        // Only whole potions count: 2.7 shows as 2, and 0.9 becomes 0 and disables the button.
        var pots = Math.Truncate(GameManager.Player.GetInventory().GetAmount(GameManager.Config.MinePotionId));
        _potsText.Text = StringFormat.FormatCurrency(pots);
        // A potion that wakes nobody is wasted.
        _useButton.IsEnabled = pots >= 1 && !Mine.IsMaxStaminaReached;
    }

    private void UpdateStaminaTimer()
    {
        // Zero is taken to mean that the jar is full; anything else is shown as a countdown to the
        // next stamina.
        var seconds = Mine.SecondsLeftToFreeStamina;
        _staminaTimer.Text = seconds == 0
            ? GameManager.Language.Get("MAXIMUM_STAMINA_REACHED")
            : GameManager.Language.Get("NEXT_STAMINA_TOP_UP_TIMER", IconStringGetter.GetIcon(TextIcon.Clock), StringFormatter.Stopper(seconds));
    }

    private void SetupVideoAdButton()
    {
        var seconds = Mine.SecondsLeftToFreeStaminaPots;
        // Both are needed: the wait is over, and there is a ticket or video to use.
        var isReady = seconds <= 0 && VideoTicket.IsUsable;
        _freeText.Text = $"+{FreePots}";
        _timerText.Text = seconds > 0
            ? GameManager.Language.Get("STAMINA_FREE_POTIONS_TIMER", IconStringGetter.GetIcon(TextIcon.Clock), StringFormatter.TimeWithSymbols(seconds))
            : GameManager.Language.Get("MINE_FREE_POTIONS_TEXT");
        // An owned ticket goes before a ready video. The wait plays no part here: with 90 seconds
        // left and a ticket owned, the button names the ticket and the price 1 but stays disabled.
        _videoButton.UpdateText(GameManager.Language.Get(VideoTicket.IsOwned ? "BUTTON_USE_VIDEO_TICKET" : VideoTicket.IsVideoReady ? "VIDEO_BUTTON_FREE_POTS" : "BUTTON_NOT_AVAILABLE"), true);
        _videoButton.UpdateIcon(VideoTicket.IsUsable ? VideoTicket.Icon : TextIcon.Unknown);
        // Only a ticket is a price; null stands for none.
        _videoButton.UpdatePrice(VideoTicket.IsOwned ? "1" : null);
        _videoButton.IsEnabled = isReady;
    }
}
