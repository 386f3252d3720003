/*
 * Shows what ending the run now would bring and leads the player from the click to the start of
 * the big bang. Setup and FollowMoment let ShowGain work out a plain and a boosted LevelGain, and
 * the texts, the buttons and the level bar all read these two. OnUpdate keeps the countdown, the
 * free potion, the layout and the preview of the potion current. A click passes through Start,
 * AttemptToStartBigBang and AskForQuests, with up to two questions, before StartBigBang tells the
 * listeners and the animator. The choice of potion travels along that path in
 * Player.IsNextBigBangBoosted.
 */
using System.Globalization;
using SkiaSharp;

namespace Tarvello;

/// <summary>What a big bang would bring now, plain or with the potion, and where the next potion comes from.</summary>
public sealed class BigBangPanel : PopableObject
{
    /// <summary>
    /// Compared with the sum of Time.Delta in SetupFreePotion: the state of the video button is
    /// asked for again once this much has gathered, or at once when forced.
    /// </summary>
    private const float TIME_BETWEEN_WIDEO_REFRESH = 2;

    internal readonly Label _amountOfExpToGet = new("", Look.Floating with { Size = 74, Outline = 8, Shadow = 4, SmallestSize = 34 }) { FitsWidth = true };
    internal readonly Label _amountOfExpToGetWithXpEvent = new("", Look.Amount with { Color = Look.Gold, Size = 32, Outline = 4 }) { FitsWidth = true };
    internal readonly Label _amountOfExpToGetWithBoost = new("", Look.Amount with { Size = 36, SmallestSize = 20 }) { FitsWidth = true };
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

    /// <summary>From the line about the Watts to the buttons: this never becomes smaller.</summary>
    private const float HeightOfGain = 366;
    /// <summary>
    /// The whole potion card. Its lower 92 units, 204 less 112, belong to the free potion and
    /// disappear with it.
    /// </summary>
    private const float HeightOfPotion = 204;
    private const float HeightWithoutFreeOne = 112;
    /// <summary>
    /// Only decides in Fit whether the free potion has room; the ball itself gets whatever height
    /// is left.
    /// </summary>
    private const float SmallestHero = 230;
    /// <summary>
    /// Counts characters of the finished text, not digits, so separators count too.
    /// </summary>
    private const int LongestBesideOrigin = 7;

    /// <summary>What the player wins and keeps.</summary>
    private const string Bright = "#FFE48A";

    private static readonly TextStyle Words = Look.Body with { Size = 19.5f, Align = TextAlign.Center, Outline = 2, SmallestSize = 14 };

    private readonly ButtonLoader _liveOn;
    private readonly LevelBar _level;
    private readonly Label _potionCaption = new("", Look.Body with { Size = 19, MaxLines = 1 });
    private readonly Label _promise = new("", Words);
    private readonly Label _whatStays = new("", Words);
    private readonly SceneObject _hero;
    private readonly SceneObject _gain;
    private readonly SceneObject _potion;
    private readonly SceneObject _free;
    private readonly PointOfLight _point = new();
    private SceneObject? _exitButton;
    /// <summary>
    /// Both gains are replaced together in ShowGain, so comparing them compares the same run with
    /// and without the potion. These first values only bridge the time until then.
    /// </summary>
    private LevelGain _plain = new(1, 2, 0, 0, 1);
    private LevelGain _boosted = new(1, 2, 0, 0, 1);
    /// <summary>
    /// Real values are clamped to zero or more, so -1 differs from all of them and the first
    /// comparison in OnUpdate sets the timer.
    /// </summary>
    private int _lastSeconds = -1;
    private float _wideoAdButtonRefresh;
    private float _height;
    /// <summary>
    /// Tells whether the promise and the level bar show _boosted or _plain. ShowPotionsPart changes
    /// it, and Setup takes it back.
    /// </summary>
    private bool _isBoostShown;

    public BigBangPanel()
    {
        (IsTopBarVisible, HideAll) = (true, true);
        _buttonMakeBigBang = new ButtonLoader("BUTTON_BIG_BANG", ButtonColor.Green, OnClickMakeBigBang);
        _buttonUseBoost = new ButtonLoader("BUTTON_BIG_BANG", ButtonColor.Gold, OnClickMakeBigBankBoosted) { _iconToSet = TextIcon.ExpBoost };
        _buttonVipOnly = new ButtonLoader("BUTTON_CLAIM", ButtonColor.Gold, OnClickVipOnlyButton);
        _wideoButton = new ButtonLoader("", ButtonColor.Blue, OnClickWideoAdButton);
        _liveOn = new ButtonLoader("BIG_BANG_LIVE_ON", ButtonColor.Green, OnClickExitButton);
        _level = new LevelBar { Reached = static () => Arrival.Play() };
        _locker = new SceneObject("Resting", new Panel(Look.Hollow)) { new SceneObject("Time Left", _expBoosterTimeLabel).Fill(12, 0, 12, 0) };
        _hero = new SceneObject("Hero") { new SceneObject("Run", _run).Fill(-10, 0, -10, 0), _doubleXpGraphics.At(Anchor.Center, -226, 126) };
        _gain = new SceneObject("Gain")
        {
            new SceneObject("Watts", _amountOfWatts).FillTop(30, 0),
            new SceneObject("Experience", new Row { Spacing = 12, Align = Align.Center, CrossAlign = Align.Stretch })
            {
                new SceneObject("Amount", _amountOfExpToGet),
                new SceneObject("Star") { Look.Icon("experience", 62).At(Anchor.Center) }.Size(62, 0),
                new SceneObject("In Event", _amountOfExpToGetWithXpEvent),
            }.FillTop(84, 28),
            new SceneObject("Level", _level).Size(LevelBar.Width, LevelBar.Height).At(Anchor.Top, 0, -120),
            new SceneObject("Promise", _promise).FillTop(30, 180),
            new SceneObject("What Stays", _whatStays).FillTop(56, 216),
            new SceneObject("Start", _buttonMakeBigBang),
            new SceneObject("Live On", _liveOn).Size(274, 84).At(Anchor.Bottom, 139, 0),
        };
        // The free part has to exist first, because CreatePotion puts it into its card.
        _free = CreateFreePotion();
        _potion = CreatePotion();
    }

    /// <summary>
    /// This sky and the calm one lie in the same place behind the page, and ShowGain lets one of
    /// the two be seen.
    /// </summary>
    private readonly SceneObject _bursting = Look.NightSky(0.3f, isBursting: true);
    private readonly SceneObject _calm = new SceneObject("Calm")
    {
        Look.NightSky(0.3f).Fill(), new Glow(SKColor.Parse("#82E2FF").WithAlpha(0xA8)).Create(470, LampLife.Breathes).At(Anchor.Top, 0, 470 - 384),
    };

    private static SoundSource Arrival { get; } = new("level up") { Volume = 0.33f };

    private static Player Player => GameManager.Player;

    private static int PotionId => GameManager.Config.ExpBoostPotionItemId;

    private static double Potions => Player.GetInventory().GetAmount(PotionId);

    private static string PotionName => GameManager.Items.GetItem(PotionId)?.GetName() ?? "";

    /// <summary>While the story runs, the player can't know yet what he gives away.</summary>
    private static bool IsStoryRunning => !Player.IsTutorialFinished && !GameManager.StoryLine.IsBaseStoryCompleted;

    /// <summary>Once it has begun, nothing on the page counts any more.</summary>
    private protected override int? Moment => _exitButton is { IsActiveSelf: false } ? null
        : HashCode.Combine(GameManager.Pocket.Watts.Amount, GameManager.Backend.IsLoggedIn, GameManager.Backend.NewEvents.GetAllExpBoostersFromAllEvents());

    /// <summary>It brings a level, or there is none left to bring.</summary>
    private bool IsRipe => _plain.IsNewLevel || _plain.IsTop;

    public static SceneObject Create()
    {
        var panel = new BigBangPanel();
        var page = Look.Place("Big Bang", panel, "BIG_BANG_HEADER", new SceneObject("Space") { panel._calm.Fill(), panel._bursting.Fill() }, panel._hero, panel._gain, panel._potion);
        page.Add(panel._point.Create());
        // The ball shines up to the title.
        page.Find("Header")!.MakeLastSibling();
        // Can be looked up only now that the page has its header. While this button is hidden,
        // Moment is null, so it also serves as the mark that a big bang has begun.
        panel._exitButton = page.Find("Header/Close");
        return page;
    }

    /// <summary>
    /// Runs on opening and again after a claim or a video, so it has to start from any state.
    /// ShowGain comes before the buttons and the bar because they read the gains it stores.
    /// </summary>
    public override void Setup(object? parameter)
    {
        _exitButton?.SetActive(true);
        // Taken back before ShowGain, whose promise would otherwise still speak of the potion.
        _isBoostShown = false;
        ShowGain();
        _run.Show(GameManager.Ages.CurrentAge());
        var isAble = Player.IsAbleToMakeBigBang();
        SetupButtons(isAble);
        // The bar fills from empty when the run can end; otherwise it gets no time and stands at
        // its value.
        _level.Show(_plain, from: 0, delay: 0.25f, seconds: isAble && IsRunning ? 0.6f : 0);
        _numberOfBoostPotions.Text = "x" + Potions.ToString("0", CultureInfo.InvariantCulture);
        _expBoosterHeader.Text = GameManager.Language.Get("EXP_BOOST_HEADER", PotionName, GameMaster.Firebase.Config.GetLongValue("exp_boost_video_cooldown"));
        // The timer stores the seconds that SetupFreePotion reads on the next line to choose
        // between buttons and countdown.
        SetupTimer(Math.Max(0, Player.GetSecondsLeftOfExpBoostCooldown()));
        SetupFreePotion(isForced: true);
    }

    /// <summary>
    /// Refreshes the figures in the open page. Unlike Setup it leaves the world in the ball alone,
    /// keeps the preview the player is looking at and lets the buttons stay where they are.
    /// </summary>
    private protected override void FollowMoment()
    {
        ShowGain();
        SetupButtons(Player.IsAbleToMakeBigBang(), keepsPlaces: true);
        _level.Show(_isBoostShown ? _boosted : _plain);
    }

    private void ShowGain()
    {
        // The potion is reckoned from the plain experience, and the event's share is multiplied in
        // later for the texts: 1000 with a share of 0.5 is shown as 1500, with 1000 and the share
        // behind it.
        var experience = Player.GetExpToAddAfterBigBang();
        var boosted = Player.GetBoostedExtValue(experience);
        (_plain, _boosted) = (LevelGain.OfBigBang(experience), LevelGain.OfBigBang(boosted));
        // A share, not a factor, so zero changes nothing. Without a login no event is asked for.
        var more = GameManager.Backend.IsLoggedIn ? GameManager.Backend.NewEvents.GetAllExpBoostersFromAllEvents() : 0;
        // Neither event nor potion helps on the way through the extra levels.
        var isEvent = more > 0 && !_plain.IsExtra;
        _amountOfExpToGet.Text = LevelBar.Exact(_plain.IsExtra ? _plain.Gain : experience * (1 + more));
        // The first case that fits wins. The potion's level is named when it brings one that the
        // plain run doesn't: plain 7 and boosted 8 names 8, while 7 and 7 gets the general line.
        _potionCaption.Text = _plain.IsAtLast ? GameManager.Language.Get("BIG_BANG_POTION_TOP")
            : _boosted.IsNewLevel && !(_plain.IsNewLevel && _plain.Next == _boosted.Next) ? GameManager.Language.Get("BIG_BANG_POTION_LEVEL", _boosted.Next)
            : GameManager.Language.Get("BIG_BANG_POTION");
        _amountOfExpToGetWithBoost.Text = LevelBar.Exact(boosted * (1 + more));
        _doubleXpGraphics.SetActive(isEvent);
        _amountOfExpToGetWithXpEvent.SceneObject.SetActive(isEvent);
        // The whole gain stands large, and behind it what the event has made it from. Beside millions there is less room for that.
        var origin = $"({LevelBar.Exact(experience)} +{StringFormatter.FormatToPercents(more)})";
        _amountOfExpToGetWithXpEvent.Text = _amountOfExpToGet.Text.Length > LongestBesideOrigin ? $"<size=64%>{origin}</size>" : origin;
        // A world that still grows shines by itself; what is ripe is about to burst.
        _calm.SetActive(!IsRipe);
        _bursting.SetActive(IsRipe);
        _amountOfWatts.Text = GameManager.Language.Get("BIG_BANG_WATTS", StringFormat.FormatCurrency(GameManager.Pocket.Watts.Amount), IconStringGetter.GetIcon(TextIcon.Watt));
        _promise.Text = WhatItBrings();
        _whatStays.Text = GameManager.Language.Get("BIG_BANG_WHAT_STAYS", Bright);
        _run.Ripen(_plain.Share, Player.IsAbleToMakeBigBang());
    }

    public void OnClickMakeBigBang() => Start(isBoosted: false);

    /// <summary>
    /// Asks for the potion again, because the number of potions is no part of Moment and the button
    /// may stand there from an earlier count.
    /// </summary>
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

    /// <summary>
    /// Too early, ClaimPotion is called for its refusal: it shows the alert and gives nothing, and
    /// no ticket or video is used for it.
    /// </summary>
    public void OnClickWideoAdButton()
    {
        if (!Player.IsAbleToClaimExpBooster())
        {
            ClaimPotion();
            return;
        }

        // Remembered before Use, since a ticket may be spent by the time the answer comes.
        var isVideo = !VideoTicket.IsOwned;
        VideoTicket.Use("free_xp_pot", isEarned =>
        {
            // The order counts: nothing is claimed unless it was earned, and the event is sent
            // only after a successful claim that was paid with a video.
            if (isEarned && ClaimPotion() && isVideo)
                GameMaster.Analytics?.SendEvent("XP_VIDEO_WATCHED");
            // The answer can come after the page is gone. When nothing was claimed, this is the
            // call that brings the page up to date.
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

    /// <summary>
    /// The timer goes before the free potion, so the button appears in the same frame in which the
    /// countdown ends. Its text is built anew only when the second changes.
    /// </summary>
    protected override void OnUpdate()
    {
        base.OnUpdate();
        var seconds = Math.Max(0, Player.GetSecondsLeftOfExpBoostCooldown());
        if (seconds != _lastSeconds)
            SetupTimer(seconds);
        SetupFreePotion(isForced: false);
        Fit();
        ShowPotionsPart();
    }

    /// <summary>
    /// The two buttons and the countdown share one place. Time left shows the countdown; otherwise
    /// a VIP sees the claim and everybody else the video.
    /// </summary>
    private SceneObject CreateFreePotion() => new("Free")
    {
        new SceneObject("Line", new Panel(Look.Lilac.WithAlpha(0x30))).FillTop(2, 0, 16, 16),
        new SceneObject("Free Potion", _expBoosterHeader).Fill(20, 10, 268, 14),
        new SceneObject("Choices")
        {
            new SceneObject("Watch", _wideoButton).Fill(),
            new SceneObject("Claim", _buttonVipOnly).Fill(),
            _locker.Fill(0, 4, 0, 4),
        }.Size(236, 62).At(Anchor.BottomRight, -16, 16),
    };

    private SceneObject CreatePotion() => new SceneObject("Potion", new Panel(Look.Card with { Corners = 24 }))
    {
        new SceneObject("Owned", new Panel(Look.IconHollow))
        {
            Look.Icon("experience potion", 68).At(Anchor.Center),
            new SceneObject("Badge", new Panel(Look.GreenBadge), new Row { FitsContent = true, Padding = new Padding(9, 0), CrossAlign = Align.Stretch })
            {
                new SceneObject("Count", _numberOfBoostPotions),
            }.Size(0, 26).At(Anchor.BottomRight, 8, -6),
        }.Size(88, 84).At(Anchor.TopLeft, 16, -14),
        new SceneObject("Caption", _potionCaption).Size(300, 26).At(Anchor.TopLeft, 122, -22),
        new SceneObject("Boosted", new Row { Spacing = 8, CrossAlign = Align.Stretch })
        {
            new SceneObject("Amount", _amountOfExpToGetWithBoost),
            new SceneObject("Star") { Look.Icon("experience", 34).At(Anchor.Center) }.Size(34, 0),
        }.Size(310, 46).At(Anchor.TopLeft, 122, -50),
        new SceneObject("Start Boosted", _buttonUseBoost).Size(236, 76).At(Anchor.TopRight, -16, -18),
        _free.FillTop(HeightOfPotion - HeightWithoutFreeOne, HeightWithoutFreeOne),
    };

    /// <summary>Less room is taken from the ball first, then from the free potion; never from the level or the words.</summary>
    private void Fit()
    {
        // The parent exists once Create has put the hero into the page, and its height is what all
        // three parts share.
        var height = _hero.Parent!.Box.ActualSize.Y;
        if (height == _height)
            return;
        _height = height;
        // The limit is 204 + 366 + 230 = 800. At 800 the free potion stays and the ball ends 594
        // above the bottom; at 799 it goes, and the ball ends at 502.
        var isAll = height >= HeightOfPotion + HeightOfGain + SmallestHero;
        _free.SetActive(isAll);
        var potion = isAll ? HeightOfPotion : HeightWithoutFreeOne;
        _potion.FillBottom(potion);
        _gain.FillBottom(HeightOfGain, potion + 18);
        _hero.Fill(0, -8, 0, potion + 18 + HeightOfGain + 6);
    }

    /// <summary>Whoever holds its button, or only points at it, sees what the potion makes of the run.</summary>
    private void ShowPotionsPart()
    {
        // A hidden button doesn't count, whatever state its control was left in.
        var isWanted = _buttonUseBoost.SceneObject.IsActive && _buttonUseBoost.SceneObject.GetInChildren<Button>().FirstOrDefault() is { State: ControlState.Hovered or ControlState.Pressed };
        if (isWanted == _isBoostShown)
            return;
        _isBoostShown = isWanted;
        _promise.Text = WhatItBrings();
        // The preview starts at the plain run's part of the boosted gain: 200 of 400 starts at
        // 0.5. The divisor is at least 1, so a gain of zero divides nothing by zero. The way back
        // takes no time.
        _level.Show(isWanted ? _boosted : _plain, from: isWanted ? (float)Math.Min(1, _plain.Gain / Math.Max(1, _boosted.Gain)) : 1, seconds: isWanted ? 0.3f : 0);
    }

    /// <summary>
    /// The cases go from the strongest obstacle on: no Watts, nothing left to gain, a level still
    /// missing, an extra level, and at last the ordinary levels.
    /// </summary>
    private string WhatItBrings()
    {
        var gain = _isBoostShown ? _boosted : _plain;
        if (!Player.IsAbleToMakeBigBang())
            return GameManager.Language.Get("BIG_BANG_NO_WATTS", LevelBar.Exact(Player.GetWattsForFirstExp()), IconStringGetter.GetIcon(TextIcon.Watt));
        if (gain.IsTop)
            return GameManager.Language.Get("BIG_BANG_TOP", Bright);
        // The last level and the extra ones have no skills.
        var skills = gain.IsExtra ? 0 : Enumerable.Range(gain.Level + 1, gain.Next - gain.Level).Count(GameManager.Skills.AreSkillsAvailableForLevel);
        if (!gain.IsNewLevel)
        {
            // No level comes, so the text names what is missing, and it speaks of a skill when one
            // of the levels up to Next has any.
            return GameManager.Language.Get(skills == 0 ? "BIG_BANG_LEVEL_MISSING" : "BIG_BANG_SKILL_MISSING", Bright, LevelBar.Exact(gain.Missing),
                IconStringGetter.GetIcon(TextIcon.Experience), gain.Next);
        }

        if (gain.IsExtra)
            return TextOfExtra(gain);
        // The count above covers the levels after the present one up to Next: from 6 to 8 it looks
        // at 7 and 8. The step of 2 then picks the text for several levels, and without skills the
        // plain one is enough.
        var levels = skills == 0 ? GameManager.Language.Get("NEW_LEVEL", gain.Next)
            : GameManager.Language.Get(gain.Next - gain.Level == 1 ? "BIG_BANG_LEVEL" : "BIG_BANG_LEVELS", Bright, gain.Next, skills);
        // What is left over at the last level isn't lost.
        return LevelGain.OfExtra(gain.Gain) is { IsNewLevel: true } extra ? $"{levels} · {TextOfExtra(extra)}" : levels;
    }

    /// <summary>
    /// The boost is a share and is shown in whole percent: 0.25 becomes 25. Math.Round takes halves
    /// to the even number, so 12.5 becomes 12.
    /// </summary>
    private static string TextOfExtra(LevelGain gain) =>
        GameManager.Language.Get("EXTRA_LEVEL_BOOST_INFO", gain.Next, Math.Round(Player.GetBoostOfExtraLevels(gain.Next) * 100));

    /// <summary>Too early, the way back is the green one.</summary>
    /// <param name="keepsPlaces">Whoever is about to live on must not find the big bang under his finger.</param>
    private void SetupButtons(bool isAble, bool keepsPlaces = false)
    {
        // The big bang stands alone when it is ripe and possible. With keepsPlaces a visible
        // second button prevents that, so a run that ripens before the player's eyes moves
        // nothing.
        var isAlone = IsRipe && isAble && !(keepsPlaces && _liveOn.SceneObject.IsActiveSelf);
        _buttonMakeBigBang.IsEnabled = isAble;
        _buttonMakeBigBang.UpdateColor(isAlone ? ButtonColor.Green : ButtonColor.Blue);
        _liveOn.SceneObject.SetActive(!isAlone);
        // Alone it is wide and centred. Beside the other button it reaches from -276 to -14, and
        // that one from 2 to 276, so a change to one width or offset needs the other checked.
        _buttonMakeBigBang.SceneObject.Size(isAlone ? 480 : 262, 84).At(Anchor.Bottom, isAlone ? 0 : -145, 0);
        _buttonUseBoost.SceneObject.SetActive(isAble && Potions >= 1);
    }

    private void SetupTimer(int seconds)
    {
        // Kept for two readers: OnUpdate compares the next value with it, and SetupFreePotion
        // takes zero or less as ready.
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
        // Which button shows is settled on every call; only the questions to VideoTicket below
        // wait for their interval.
        var (isVip, isReady) = (Player.IsVip(), _lastSeconds <= 0);
        _buttonVipOnly.SceneObject.SetActive(isVip && isReady);
        _wideoButton.SceneObject.SetActive(!isVip && isReady);
        _wideoAdButtonRefresh += Time.Delta;
        // A VIP doesn't see the video button, so its state needs no care. A forced call skips the
        // wait and starts the interval anew.
        if (isVip || (!isForced && _wideoAdButtonRefresh < TIME_BETWEEN_WIDEO_REFRESH))
            return;
        _wideoAdButtonRefresh = 0;
        _wideoButton.IsEnabled = VideoTicket.IsUsable;
        _wideoButton.UpdateColor(VideoTicket.IsOwned ? ButtonColor.Gold : ButtonColor.Blue);
        _wideoButton.UpdateIcon(VideoTicket.IsUsable ? VideoTicket.Icon : TextIcon.Unknown);
        _wideoButton.UpdatePrice(VideoTicket.IsOwned ? "1" : null);
        // A ticket goes before a video that is ready, as it does for the colour and the price;
        // with neither, the text says that nothing is available.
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

        // Written before the reward is given and before Setup below, so the page is rebuilt with
        // the new claim already counted.
        Player.LastExpBoosterCollectTs = Timer.ServerTimestamp();
        new Reward { ItemIdsAmount = { [PotionId] = 1 } }.Claim(false, 1, false);
        // The potion is given without waiting for the reply. A reply is merely logged, and a
        // missing one takes nothing back.
        new ExpPotionCollectedRequest(static reply =>
        {
            if (reply != null)
                Log.Info("Experience pot collect progress succesfuly reported.");
        }).Send();
        Setup(null);
        return true;
    }

    /// <summary>
    /// Both start buttons lead here. The main scene has to be visible before any question is asked,
    /// so the rest runs at once or as soon as that scene has been shown.
    /// </summary>
    private void Start(bool isBoosted)
    {
        if (!Player.IsAbleToMakeBigBang())
            return;
        // AttemptToStartBigBang takes no argument because it may run later as a callback; the
        // choice waits here for it and is overwritten by each new start.
        Player.IsNextBigBangBoosted = isBoosted;
        if (GameMaster.SceneManager.IsVisible(GameSceneType.Main))
            AttemptToStartBigBang();
        else
            GameMaster.SceneManager.ShowGameScene(GameSceneType.Main, AttemptToStartBigBang);
    }

    /// <summary>A promise, not a trap: who would lose more than he wins is asked first.</summary>
    private void AttemptToStartBigBang()
    {
        var isBoosted = Player.IsNextBigBangBoosted;
        // Judged by the gains that ShowGain stored last, so the question agrees with what the page
        // says.
        var gain = isBoosted ? _boosted : _plain;
        var question = isBoosted && _plain.IsAtLast ? "BIG_BANG_POTION_QUESTION"
            // That no level comes is written on the page; that the eon goes is not.
            : GameManager.Ages.GetAgeInProgress() != null ? "BIG_BANG_EON_ON_ITS_WAY"
            : !gain.IsNewLevel && !gain.IsTop ? "BIG_BANG_TOO_EARLY"
            : IsStoryRunning ? "BIG_BANG_IN_STORY" : null;
        // The first reason that fits is asked, and null means that there is none. The quests are
        // looked at in both cases.
        if (question == null)
        {
            AskForQuests();
            return;
        }

        // The question about the quests uses the same popup, so this one is hidden completely
        // before the next step is raised.
        GameMaster.PopupManager.Show(PopAbleType.ConfirmPopup, new ConfirmPopup.SetupConfig(isSure =>
        {
            if (isSure)
                GameMaster.PopupManager.Hide(PopAbleType.ConfirmPopup, () => RoutineInvoker.Rise(1, AskForQuests));
        }, question)
        {
            HeaderText = "BIG_BANG_HEADER", YesButtonText = "BUTTON_BIG_BANG", YesButtonColor = ButtonColor.Blue, NoButtonText = "BIG_BANG_LIVE_ON",
        });
    }

    /// <summary>The rewards of the run's quests go with it.</summary>
    private void AskForQuests()
    {
        if (!GameManager.Quests.AreAnyQuestsToClaim())
        {
            StartBigBang();
            return;
        }

        // Saying no leads to the quests, where the rewards can be fetched, and leaves the run as
        // it is.
        GameMaster.PopupManager.Show(PopAbleType.ConfirmPopup, new ConfirmPopup.SetupConfig(isSure =>
        {
            if (isSure)
                GameMaster.PopupManager.Hide(PopAbleType.ConfirmPopup, () => RoutineInvoker.Rise(1, StartBigBang));
            else
                Screens.Open(PopAbleType.Quests);
        }, "UNCLAIMED_QUESTS_TEXT")
        {
            HeaderText = "BIG_BANG_HEADER", YesButtonText = "BUTTON_BIG_BANG", YesButtonColor = ButtonColor.Blue, NoButtonText = "UNCLAIMED_QUESTS_FETCH",
        });
    }

    private void StartBigBang()
    {
        // This page listens too: its own handler hides the close button and disables the start
        // before the animator is called.
        EventManager.OnBigBangStarted.Invoke();
        // The questions and the scene change take time, and the page may be gone by now. The flag
        // is cleared so that a start that came to nothing doesn't leave its potion to the next big
        // bang.
        if (IsDestroyed)
        {
            Player.IsNextBigBangBoosted = false;
            return;
        }

        // The world breaks out of the page, which closes when nobody can see it any more.
        BigBangAnimator.Instance?.Animate(_run.Give(), static () => GameMaster.PopupManager.Hide(PopAbleType.BigBang));
    }

    /// <summary>
    /// With the close button hidden Moment becomes null, so the figures stay as they were at the
    /// start.
    /// </summary>
    private void OnBigBangStarted()
    {
        _exitButton?.SetActive(false);
        _buttonMakeBigBang.IsEnabled = false;
    }

    /// <summary>
    /// Makes the page usable again. Places needn't be kept here, so the buttons may change their
    /// layout.
    /// </summary>
    private void OnBigBangEnded()
    {
        _exitButton?.SetActive(true);
        SetupButtons(Player.IsAbleToMakeBigBang());
    }
}
