using System.Globalization;

namespace Tarvello;

/// <summary>What a big bang would bring now, plain or with the potion, and where the next potion comes from.</summary>
public sealed class BigBangPanel : PopableObject
{
    private const float TIME_BETWEEN_WIDEO_REFRESH = 2;

    private static readonly TextStyle Event = Look.Amount with { Color = Look.Gold };

    internal readonly Label _amountOfExpToGet = new("", Look.Floating with { Size = 76, Outline = 8, Shadow = 4, SmallestSize = 34 }) { FitsWidth = true };
    internal readonly Label _amountOfExpToGetWithXpEvent = new("", Event with { Size = 32, Outline = 4 }) { FitsWidth = true };
    internal readonly Label _amountOfExpToGetWithBoost = new("", Look.Amount with { Size = 38, SmallestSize = 20 }) { FitsWidth = true };
    internal readonly Label _amountOfExpToGetWithBoostWithXpEvent = new("", Event with { Size = 21 }) { FitsWidth = true };
    internal readonly Label _amountOfWatts = new("", Look.Body with { Size = 21, Align = TextAlign.Center, Outline = 3 });
    internal readonly Label _numberOfBoostPotions = new("", Look.BadgeText with { Size = 18 }) { FitsWidth = true };
    internal readonly Label _expBoosterTimeLabel = new("", Look.Heading with { Size = 22, Align = TextAlign.Center, SmallestSize = 13 });
    internal readonly Label _expBoosterHeader = new("", Look.Body with { Size = 19, SmallestSize = 13, MaxLines = 3 });
    internal readonly ButtonLoader _buttonMakeBigBang;
    internal readonly ButtonLoader _buttonUseBoost;
    internal readonly ButtonLoader _buttonVipOnly;
    internal readonly ButtonLoader _wideoButton;
    internal readonly WorldInGlass _run = new();

    /// <summary>Shown while an experience event runs.</summary>
    internal readonly SceneObject _doubleXpGraphics = Look.Icon("events", 104, "Experience Event");

    /// <summary>Shown while the free potion rests.</summary>
    internal readonly SceneObject _locker;

    private SceneObject? _exitButton;
    private int _lastSeconds = -1;
    private float _wideoAdButtonRefresh;

    public BigBangPanel()
    {
        (IsTopBarVisible, HideAll) = (true, true);
        _buttonMakeBigBang = new ButtonLoader("BUTTON_BIG_BANG", ButtonColor.Green, OnClickMakeBigBang);
        _buttonUseBoost = new ButtonLoader("BUTTON_BIG_BANG", ButtonColor.Gold, OnClickMakeBigBankBoosted) { _iconToSet = TextIcon.ExpBoost };
        _buttonVipOnly = new ButtonLoader("BUTTON_CLAIM", ButtonColor.Gold, OnClickVipOnlyButton);
        _wideoButton = new ButtonLoader("", ButtonColor.Blue, OnClickWideoAdButton);
        _locker = new SceneObject("Resting", new Panel(Look.Hollow)) { new SceneObject("Time Left", _expBoosterTimeLabel).Fill(12, 0, 12, 0) };
    }

    private static Player Player => GameManager.Player;

    private static int PotionId => GameManager.Config.ExpBoostPotionItemId;

    private static double Potions => Player.GetInventory().GetAmount(PotionId);

    private static string PotionName => GameManager.Items.GetItem(PotionId)?.GetName() ?? "";

    public static SceneObject Create()
    {
        var panel = new BigBangPanel();
        // The words and the button keep their place above the potion, and the world has what is left: a hint above makes the page shorter.
        var page = Look.Place("Big Bang", panel, "BIG_BANG_HEADER", Look.NightSky(0.345f, isBursting: true),
            new SceneObject("Hero") { panel._run.Create().At(Anchor.Center), panel._doubleXpGraphics.At(Anchor.Center, -176, 156) }.Fill(0, 4, 0, 492),
            new SceneObject("Watts", panel._amountOfWatts).FillBottom(30, 462),
            new SceneObject("Experience", new Row { Spacing = 12, Align = Align.Center, CrossAlign = Align.Stretch })
            {
                new SceneObject("Amount", panel._amountOfExpToGet),
                new SceneObject("Star") { Look.Icon("experience", 66).At(Anchor.Center) }.Size(66, 0),
                new SceneObject("In Event", panel._amountOfExpToGetWithXpEvent),
            }.FillBottom(88, 374),
            new SceneObject("Start", panel._buttonMakeBigBang).Size(440, 84).At(Anchor.Bottom, 0, 280),
            panel.CreatePotion().FillBottom(254, 0));
        panel._exitButton = page.Find("Header/Close");
        return page;
    }

    public override void Setup(object? parameter)
    {
        _exitButton?.SetActive(true);
        var experience = Player.GetExpToAddAfterBigBang();
        var boosted = Player.GetBoostedExtValue(experience);
        var isEvent = GameManager.Backend.IsLoggedIn && GameManager.Backend.NewEvents.GetAllExpBoostersFromAllEvents() > 0;
        _amountOfExpToGet.Text = Look.AmountText(experience);
        _amountOfExpToGetWithBoost.Text = Look.AmountText(boosted);
        _doubleXpGraphics.SetActive(isEvent);
        _amountOfExpToGetWithXpEvent.SceneObject.SetActive(isEvent);
        _amountOfExpToGetWithBoostWithXpEvent.SceneObject.SetActive(isEvent);
        _amountOfExpToGetWithXpEvent.Text = $"({StringFormat.FormatCurrency(Player.GetEventModifiedExp(experience))})";
        _amountOfExpToGetWithBoostWithXpEvent.Text = $"({StringFormat.FormatCurrency(Player.GetEventModifiedExp(boosted))})";
        var isAble = Player.IsAbleToMakeBigBang();
        _amountOfWatts.Text = isAble
            ? GameManager.Language.Get("BIG_BANG_WATTS", StringFormat.FormatCurrency(GameManager.Pocket.Watts.Amount), IconStringGetter.GetIcon(TextIcon.Watt))
            : GameManager.Language.Get("BIG_BANG_NO_WATTS", IconStringGetter.GetIcon(TextIcon.Watt));
        _run.Show(GameManager.Ages.CurrentAge(), isAble);
        SetupButtons(isAble);
        _numberOfBoostPotions.Text = "x" + Potions.ToString("0", CultureInfo.InvariantCulture);
        _expBoosterHeader.Text = GameManager.Language.Get("EXP_BOOST_HEADER", PotionName, GameMaster.Firebase.Config.GetLongValue("exp_boost_video_cooldown"));
        SetupTimer(Math.Max(0, Player.GetSecondsLeftOfExpBoostCooldown()));
        SetupFreePotion(isForced: true);
    }

    public void OnClickMakeBigBang() => Start(isBoosted: false);

    public void OnClickMakeBigBankBoosted()
    {
        if (Potions >= 1)
            Start(isBoosted: true);
    }

    public void OnClickVipOnlyButton()
    {
        if (Player.IsVip())
            ClaimPotion();
    }

    public void OnClickWideoAdButton()
    {
        if (!Player.IsAbleToClaimExpBooster())
        {
            ClaimPotion();
            return;
        }

        var isVideo = !VideoTicket.IsOwned;
        VideoTicket.Use("free_xp_pot", isEarned =>
        {
            if (isEarned && ClaimPotion() && isVideo)
                GameMaster.Analytics?.SendEvent("XP_VIDEO_WATCHED");
            if (!IsDestroyed)
                Setup(null);
        });
    }

    public override void OnHideAnimationFinished()
    {
        _run.Clear();
        base.OnHideAnimationFinished();
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        Listen(EventManager.OnBigBangStarted, OnBigBangStarted);
        Listen(EventManager.OnBigBangDone, OnBigBangEnded);
    }

    protected override void OnUpdate()
    {
        base.OnUpdate();
        var seconds = Math.Max(0, Player.GetSecondsLeftOfExpBoostCooldown());
        if (seconds != _lastSeconds)
            SetupTimer(seconds);
        SetupFreePotion(isForced: false);
    }

    private SceneObject CreatePotion() => new SceneObject("Potion", new Panel(Look.Card with { Corners = 24 }))
    {
        new SceneObject("Owned", new Panel(Look.IconHollow))
        {
            Look.Icon("experience potion", 88).At(Anchor.Center),
            new SceneObject("Badge", new Panel(Look.GreenBadge), new Row { FitsContent = true, Padding = new Padding(9, 0), CrossAlign = Align.Stretch })
            {
                new SceneObject("Count", _numberOfBoostPotions),
            }.Size(0, 26).At(Anchor.BottomRight, 8, -6),
        }.Size(112, 112).At(Anchor.TopLeft, 16, -16),
        Look.Translated("BIG_BANG_POTION", Look.Body with { Size = 19 }, "Caption").Size(290, 28).At(Anchor.TopLeft, 148, -22),
        new SceneObject("Boosted", new Row { Spacing = 8, CrossAlign = Align.Stretch })
        {
            new SceneObject("Amount", _amountOfExpToGetWithBoost),
            new SceneObject("Star") { Look.Icon("experience", 36).At(Anchor.Center) }.Size(36, 0),
            new SceneObject("In Event", _amountOfExpToGetWithBoostWithXpEvent),
        }.Size(290, 50).At(Anchor.TopLeft, 148, -54),
        new SceneObject("Start Boosted", _buttonUseBoost).Size(236, 78).At(Anchor.TopRight, -16, -32),
        new SceneObject("Line", new Panel(Look.Lilac.WithAlpha(0x30))).FillTop(2, 144, 16, 16),
        new SceneObject("Free Potion", _expBoosterHeader).Fill(20, 154, 268, 14),
        new SceneObject("Choices")
        {
            new SceneObject("Watch", _wideoButton).Fill(),
            new SceneObject("Claim", _buttonVipOnly).Fill(),
            _locker.Fill(0, 4, 0, 4),
        }.Size(236, 70).At(Anchor.BottomRight, -16, 18),
    };

    private void SetupButtons(bool isAble)
    {
        _buttonMakeBigBang.IsEnabled = isAble;
        _buttonUseBoost.SceneObject.SetActive(isAble && Potions >= 1);
    }

    private void SetupTimer(int seconds)
    {
        _lastSeconds = seconds;
        _locker.SetActive(seconds > 0);
        _expBoosterTimeLabel.Text = seconds > 0
            ? GameManager.Language.Get("EXP_BOOST_VIDEO_TIMER", IconStringGetter.GetIcon(TextIcon.Clock), StringFormatter.TimeWithSymbols(seconds),
                IconStringGetter.GetIcon(TextIcon.ExpBoost))
            : "";
    }

    /// <summary>While it rests, the countdown has the buttons' place.</summary>
    private void SetupFreePotion(bool isForced)
    {
        var (isVip, isReady) = (Player.IsVip(), _lastSeconds <= 0);
        _buttonVipOnly.SceneObject.SetActive(isVip && isReady);
        _wideoButton.SceneObject.SetActive(!isVip && isReady);
        _wideoAdButtonRefresh += Time.Delta;
        if (isVip || (!isForced && _wideoAdButtonRefresh < TIME_BETWEEN_WIDEO_REFRESH))
            return;
        _wideoAdButtonRefresh = 0;
        _wideoButton.IsEnabled = VideoTicket.IsUsable;
        _wideoButton.UpdateColor(VideoTicket.IsOwned ? ButtonColor.Gold : ButtonColor.Blue);
        _wideoButton.UpdateIcon(VideoTicket.IsUsable ? VideoTicket.Icon : TextIcon.Unknown);
        _wideoButton.UpdateText(GameManager.Language.Get(
            VideoTicket.IsOwned ? "BUTTON_USE_VIDEO_TICKET" : VideoTicket.IsVideoReady ? "BUTTON_WATCH_AD" : "BUTTON_NOT_AVAILABLE"), true);
    }

    /// <summary>Whoever comes too early is told so.</summary>
    private bool ClaimPotion()
    {
        if (!Player.IsAbleToClaimExpBooster())
        {
            AlertManager.Show("NOT_ABLE_TO_CLAIM_EXP_BOOSTER_YET", PotionName);
            return false;
        }

        Player.LastExpBoosterCollectTs = Timer.ServerTimestamp();
        new Reward { ItemIdsAmount = { [PotionId] = 1 } }.Claim(false, 1, false);
        new ExpPotionCollectedRequest(static reply =>
        {
            if (reply != null)
                Log.Info("Experience pot collect progress succesfuly reported.");
        }).Send();
        Setup(null);
        return true;
    }

    private void Start(bool isBoosted)
    {
        if (!Player.IsAbleToMakeBigBang())
            return;
        Player.IsNextBigBangBoosted = isBoosted;
        if (GameMaster.SceneManager.IsVisible(GameSceneType.Main))
            AttemptToStartBigBang();
        else
            GameMaster.SceneManager.ShowGameScene(GameSceneType.Main, AttemptToStartBigBang);
    }

    /// <summary>The rewards of the run's quests go with it.</summary>
    private void AttemptToStartBigBang()
    {
        if (!GameManager.Quests.AreAnyQuestsToClaim() || !Player.IsTutorialFinished)
        {
            StartBigBang();
            return;
        }

        GameMaster.PopupManager.Show(PopAbleType.ConfirmPopup, new ConfirmPopup.SetupConfig(isSure =>
        {
            if (isSure)
                GameMaster.PopupManager.HideAll(StartBigBang);
            else
                Screens.Open(PopAbleType.Quests);
        }, "UNCLAIMED_QUESTS_TEXT"));
    }

    private void StartBigBang()
    {
        EventManager.OnBigBangStarted.Invoke();
        if (IsDestroyed)
        {
            Player.IsNextBigBangBoosted = false;
            return;
        }

        GameMaster.PopupManager.Hide();
        BigBangAnimator.Instance?.Animate();
    }

    private void OnBigBangStarted()
    {
        _exitButton?.SetActive(false);
        _buttonMakeBigBang.IsEnabled = false;
    }

    private void OnBigBangEnded()
    {
        _exitButton?.SetActive(true);
        SetupButtons(Player.IsAbleToMakeBigBang());
    }
}
