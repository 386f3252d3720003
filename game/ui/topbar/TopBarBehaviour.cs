/*
 * Builds the top bar and keeps it in step with the game. The constructor makes the parts, and
 * Create joins them with a second canvas for the flying icons. Each frame OnUpdate compares the
 * balances with the last told amounts and lets the labels count to new ones, while income, shop
 * button and extra level follow events. Popups and scenes decide the bar's depth, its fading and
 * whether the avatar and settings buttons are there. Other code asks the static HomeOf and ToldOf,
 * which answer from the instance set in OnCreate.
 */
using System.Collections;
using System.Globalization;
using System.Numerics;
using OrrisKit.Tweens;

namespace Tarvello;

/// <summary>The strip at the upper edge: the player's balances and income, and the ways to his profile, the settings and the shop.</summary>
public sealed class TopBarBehaviour : Component, ISpawnCallbackReceiver
{
    private const float TIME_FOR_FADE = 0.2f;
    /// <summary>
    /// Index 0 is the picture of the Jules in TextIcons, so a change of order there has to be made
    /// here too.
    /// </summary>
    private const string ENERGY_PER_SECOND_FORMAT = "{0} <voffset=0.2em><size=60%><sprite=\"text_icons\" index=0></voffset></size>/s";

    /// <summary>A smaller change can't be seen.</summary>
    private const double SmallestChange = 0.005;

    private const float Height = 92;

    /// <summary>Beside an open gift it waits for what comes out.</summary>
    private const float InTheDusk = 0.42f;

    internal readonly EnergyCurrencySlotBehaviour _jules = new();
    internal readonly PowderCurrencySlotBehaviour _watts = new();
    internal readonly CurrencySlotBehaviour _omega = new("gems", CurrencyType.Premium, Look.GemsText);
    internal readonly Label _energyPerSecondLabel = new("", Look.Small with { Color = Look.Gold, Size = 19 });
    internal readonly CanvasGroup _canvasGroup = new();
    internal readonly Canvas _playerStatsCanvas = new();

    /// <summary>Where icons fly to the balances, just above the bar.</summary>
    internal readonly Canvas _powderAnimationCanvas = new();

    internal readonly ExtraLevelBoostBehaviour _extraLevelBoostBehaviour = new();

    /// <summary>With the avatar and settings buttons, and without them.</summary>
    internal readonly AnchoringSetup[] _anchoringSetups = [new(new(120, 0), new(-88, 0)), new(new(14, 0), new(-14, 0))];

    internal readonly SceneObject[] _sceneObjectsToRemoveWhenHiddenAvatarAndSettings;
    internal readonly Box _toChangeAnchoring;
    internal readonly SceneObject _shopButton;

    /// <summary>
    /// Unset until OnCreate has run, so the static methods that read it have to answer for null as
    /// well.
    /// </summary>
    private static TopBarBehaviour? _instance;

    private readonly SceneObject _avatar;
    private readonly SceneObject _panel;
    /// <summary>
    /// Belongs to the panel alone: it blocks taps and dims the balances without touching the icons
    /// in flight, while _canvasGroup fades both together.
    /// </summary>
    private readonly CanvasGroup _taps = new();
    /// <summary>
    /// NaN makes the first comparison in Follow fail, so the first amount gets through, even a 0.
    /// </summary>
    private double _lastJules = double.NaN;
    private double _lastWatts = double.NaN;
    private double _lastPremium = double.NaN;
    private bool _isVisible = true;
    private int _baseCanvasDepth;

    public TopBarBehaviour()
    {
        var avatar = _avatar = new TopBarAvatar().Create(ShowCharacterPopup).At(Anchor.Left, 12, 0).PivotAt(0.5f, 0.5f);
        avatar.Add(new Bounce());
        var settings = new SceneObject("Settings", new HitArea(), new Button(ShowSettings))
        {
            Look.Icon("settings", 52).At(Anchor.Center),
        }.Size(64, 64).At(Anchor.Right, -14);
        _sceneObjectsToRemoveWhenHiddenAvatarAndSettings = [avatar, settings];
        // Fills the whole gems slot and lies over it, so a tap anywhere on the balance leads to
        // the shop. It stays hidden until UpdateShopButton shows it.
        _shopButton = new SceneObject("Shop", new HitArea(), new Button(ShowShop))
        {
            new SceneObject("Plus", new Panel(Look.GreenBadge))
            {
                Look.Text("+", Look.BadgeText with { Size = 20 }).Fill(0, 0, 0, 2),
            }.Size(24, 24).At(Anchor.BottomLeft, 30, 2),
        }.Fill().Hidden();
        var gems = _omega.Create("Gems");
        gems.Add(_shopButton);
        // Each slot ends where the next begins: the Jules get 39.1 percent of the row, the Watts
        // 31.5 and the gems 29.4. A moved border has to be changed in both calls that name it.
        var balances = new SceneObject("Balances")
        {
            Across(_jules.Create("Jules", new SceneObject("Per Second", _energyPerSecondLabel)), 0, 0.391f),
            Across(_watts.Create("Watts"), 0.391f, 0.706f),
            Across(gems, 0.706f, 1),
            _extraLevelBoostBehaviour.Create().FillBottom(20, 0),
        }.Fill();
        _toChangeAnchoring = balances.Box;
        _panel = new SceneObject("Panel", new Panel(Look.TopBar), _taps) { avatar, balances, settings };
    }

    /// <summary>
    /// The flights get their own canvas beside the panel, so that they can be drawn one step above
    /// the balances. The icons they aim at belong to the slots, which the constructor has already
    /// made.
    /// </summary>
    public static SceneObject Create()
    {
        var bar = new TopBarBehaviour();
        return new SceneObject("Top Bar", bar._playerStatsCanvas, bar._canvasGroup, bar)
        {
            bar._panel,
            new SceneObject("Flights", bar._powderAnimationCanvas)
            {
                new EnergyClickAnimationsPanelBehaviour(bar._jules._icon.Box).Create("Energy"),
                new PowderClickAnimationBehaviour(bar._watts._icon.Box).Create("Powder"),
            }.Fill(),
        }.Fill();
    }

    /// <summary>Where the player will find a thing: its balance, his shortcut to all he owns, or his face, behind which the backpack is. None while these are away.</summary>
    internal static Box? HomeOf(Item item)
    {
        if (_instance is not { IsRunning: true, _isVisible: true } bar)
            return null;
        // The order counts: a currency goes to its balance first, then a modifier that begins at
        // once goes to its pendant if there is one, and the rest goes to the inventory shortcut or
        // else the avatar.
        var home = GameManager.Items.GetCurrencyOfItem(item.Id)?.Type switch
        {
            CurrencyType.Basic => bar._jules._icon,
            CurrencyType.Watts => bar._watts._icon,
            CurrencyType.Premium => bar._omega._icon,
            _ when item.Type == ItemType.Modyfier && DynamicIncomeModyfiers.BeginAtOnce && IncomeModifiersBarBehaviour.Pendant is { } pendant => pendant,
            _ => QuickAccessMenuBehaviour.InventoryLantern?.SceneObject ?? bar._avatar,
        };
        // A home can be switched off by itself, as the avatar is by SetupAvatarAndSettings; the
        // caller then gets null and not a hidden target.
        return home.IsActive ? home.Box : null;
    }

    /// <summary>What a balance says now; no number before it has said anything.</summary>
    internal static double ToldOf(CurrencyType type) => _instance == null ? double.NaN : type switch
    {
        CurrencyType.Basic => _instance._lastJules,
        CurrencyType.Watts => _instance._lastWatts,
        _ => _instance._lastPremium,
    };

    public void OnSpawned()
    {
        // RefreshDepthAndAvatarSettings falls back to this depth when no popup lifts the bar, so
        // it has to be read before that method sets another.
        _baseCanvasDepth = _playerStatsCanvas.Order;
        SceneObject.Activate();
        _powderAnimationCanvas.SetDepth(_baseCanvasDepth + 1);
    }

    public void ShowShop()
    {
        AudioManagerBehaviour.PlayButtonClick();
        GameMaster.SceneManager.ShowShop();
    }

    public void ShowSettings()
    {
        AudioManagerBehaviour.PlayButtonClick();
        Screens.Open(PopAbleType.Settings);
    }

    public void ShowCharacterPopup() => Screens.Open(PopAbleType.Character);

    /// <summary>
    /// Writes the balances at once, without counting. A new notation or language leaves the amounts
    /// alone, and Follow would skip them, so the labels have to be written from here.
    /// </summary>
    public void RefreshInternal()
    {
        if (GameManager.PlayerOrNone == null)
            return;
        _jules._amount.Write(_lastJules = GameManager.Pocket.Jules.Amount);
        _watts._amount.Write(_lastWatts = GameManager.Pocket.Watts.Amount);
        _omega._amount.Write(_lastPremium = GameManager.Pocket.Premium.Amount);
        UpdateEnergyPerSecond();
    }

    public void UpdateEnergyPerSecond() =>
        ShowEnergyPerSecond(GameManager.PlayerOrNone == null ? 0 : GameManager.Pocket.GetIncomePerSecondForCurrencyType(CurrencyType.Basic, false));

    /// <summary>Until it is there, the gems only say what they are.</summary>
    public void UpdateShopButton()
    {
        var isThere = GameManager.PlayerOrNone is { NumberOfDoneBigBangs: > 0 };
        _shopButton.ChangeActive(isThere);
        // Just one of the two buttons on the gems slot works at a time: the shop button, or the
        // slot's own that explains the currency.
        _omega.Get<Button>()!.IsEnabled = !isThere;
    }

    public void RefreshExtraLevel() => _extraLevelBoostBehaviour.Refresh();

    /// <summary>
    /// Takes the first case that holds: just above the reward popup, one sorting gap above the
    /// popups when the current one wants the bar, or the depth from the spawn. With the reward
    /// popup at depth 40 the bar gets 41 and the flights 42.
    /// </summary>
    public void RefreshDepthAndAvatarSettings()
    {
        var current = GameMaster.PopupManager.GetCurrentPopup<PopableObject>();
        // What shines above all screens shines below the balances, to which everything flies.
        var depth =
            RewardPopupBehaviour.IsShowing ? RewardPopupBehaviour.Depth + 1
            : current is { IsTopBarVisible: true } ? GameMaster.PopupManager.TargetDepth + GameMaster.SortingOrderGap
            : _baseCanvasDepth;
        _playerStatsCanvas.SetDepth(depth);
        _powderAnimationCanvas.SetDepth(depth + 1);
        // Whoever looks at his gain is not led away from it.
        _taps.BlocksRaycasts = !RewardPopupBehaviour.IsShowing && !GameMaster.PopupManager.IsOpened(PopAbleType.PassiveIncomePopup)
            && !GameMaster.PopupManager.IsOpened(PopAbleType.Gift);
        // Only the gift by itself dims the bar; once the reward popup shows, the balances are
        // bright again, though taps stay blocked.
        _taps.Alpha = GameMaster.PopupManager.IsOpened(PopAbleType.Gift) && !RewardPopupBehaviour.IsShowing ? InTheDusk : 1;
        SetupAvatarAndSettings(current);
        // Where it is away, as in heaven, it comes for the screens that leave room for it.
        if (GameMaster.SceneManager.GetCurrentGameScene() is { IsTopMenuVisible: false })
            Fade(current is { IsTopBarVisible: true });
    }

    public void SetupAvatarAndSettings(PopableObject? current)
    {
        // Until the base story is completed the buttons are hidden whatever popup is open;
        // OnMainStoryCompleted triggers the refresh that brings them.
        var isHidden = current is { IsTopBarVisible: true, HideTopBarAvatarAndSettings: true } || !GameManager.StoryLine.IsBaseStoryCompleted;
        // The row takes over the room of the hidden buttons: in a panel 600 wide it is 392 wide
        // beside them (600 - 120 - 88) and 572 without them (600 - 14 - 14).
        var setup = _anchoringSetups[isHidden ? 1 : 0];
        _toChangeAnchoring.OffsetMin = setup.AnchorMin;
        _toChangeAnchoring.OffsetMax = setup.AnchorMax;
        foreach (var button in _sceneObjectsToRemoveWhenHiddenAvatarAndSettings)
            button.ChangeActive(!isHidden);
    }

    public void OnGameSceneChanged(SceneManager.GameScene? scene)
    {
        // A missing scene counts as one that shows the bar; only a scene that explicitly turns it
        // off fades it out.
        if (scene is not { IsTopMenuVisible: false })
            FadeIn();
        else
            FadeOut();
    }

    public void FadeIn() => Fade(true);

    public void FadeOut() => Fade(false);

    /// <summary>
    /// The zeros go straight to the labels and leave the last told amounts at NaN, so ToldOf still
    /// reports no number, and the first real amounts count up from 0.
    /// </summary>
    protected override void OnCreate()
    {
        _instance = this;
        _jules._amount.Write(0);
        _watts._amount.Write(0);
        _omega._amount.Write(0);
        ShowEnergyPerSecond(0);
    }

    protected override void OnEnable()
    {
        Listen(GameMaster.Events.OnGameSceneChanged, OnGameSceneChanged);
        Listen(EventManager.OnBigBangStarted, FadeOut);
        Listen(EventManager.OnBigBangDone, FadeIn);
        Listen(EventManager.OnBigBangDone, UpdateEnergyPerSecond);
        Listen(EventManager.OnBigBangDone, UpdateShopButton);
        Listen(EventManager.OnNotationTypeChanged, RefreshInternal);
        Listen(EventManager.OnIncomeStateChanged, UpdateEnergyPerSecond);
        Listen(EventManager.OnIncomeModifiersChanged, UpdateEnergyPerSecond);
        Listen(EventManager.OnGameStarted, UpdateEnergyPerSecond);
        Listen(EventManager.OnSkillsStateChanged, UpdateEnergyPerSecond);
        Listen(EventManager.OnGuildRefreshed, UpdateEnergyPerSecond);
        Listen(EventManager.OnUserRefreshed, UpdateEnergyPerSecond);
        Listen(OrrisKit.EventManager.OnPopupsStateChanged, RefreshDepthAndAvatarSettings);
        Listen(RewardPopupBehaviour.LightChanged, RefreshDepthAndAvatarSettings);
        Listen(EventManager.OnMainStoryCompleted, RefreshDepthAndAvatarSettings);
        Listen(EventManager.OnUserRefreshed, RefreshExtraLevel);
        Listen(EventManager.OnSkillsStateChanged, RefreshExtraLevel);
        Listen(OrrisKit.EventManager.OnTranslationChanged, RefreshExtraLevel);
        Listen(OrrisKit.EventManager.OnTranslationChanged, RefreshInternal);
        Listen(Screen.SizeChanged, Fit);
        // The events only tell of later changes, so size and shop button are set once here for the
        // state that already holds.
        Fit();
        UpdateShopButton();
    }

    protected override void OnStart() => StartRoutine(RefreshOnceTheGamePlays());

    protected override void OnUpdate()
    {
        if (GameManager.PlayerOrNone == null)
            return;
        Follow(GameManager.Pocket.Jules, ref _lastJules, _jules._amount);
        Follow(GameManager.Pocket.Watts, ref _lastWatts, _watts._amount);
        Follow(GameManager.Pocket.Premium, ref _lastPremium, _omega._amount);
    }

    /// <summary>From one share of the row's width to another, and as high as every balance.</summary>
    private static SceneObject Across(SceneObject balance, float from, float to)
    {
        // Inner sides keep 4 free, which leaves 8 between two balances; the outer ends, known by
        // the exact shares 0 and 1, keep none. The anchors then narrow the slot to its share.
        balance.Fill(from == 0 ? 0 : 4, 16, to == 1 ? 0 : 4, 16);
        balance.Box.AnchorMin = balance.Box.AnchorMin with { X = from };
        balance.Box.AnchorMax = balance.Box.AnchorMax with { X = to };
        return balance;
    }

    /// <summary>In a wide window it is as wide as the panel below it.</summary>
    private void Fit() => _panel.FillTop(Height, 14, RootCanvasBehaviour.IsColumn ? 0 : 8, RootCanvasBehaviour.IsColumn ? 0 : 12);

    private static void Follow(Currency currency, ref double last, CountingLabel label)
    {
        // Holds back what has not been told yet: of 500 with 120 untold the label shows 380. If
        // the player has spent more than the rest, the result stops at 0 and does not turn
        // negative.
        var amount = Math.Max(0, currency.Amount - FlightHome.Untold(currency.Type));
        if (Math.Abs(amount - last) < SmallestChange)
            return;
        // Moves only when a change is shown, so tiny gains add up: after three steps of 0.002 the
        // difference is 0.006 and passes the limit of 0.005.
        last = amount;
        label.CountTo(amount);
    }

    private void ShowEnergyPerSecond(double income) =>
        _energyPerSecondLabel.Text = string.Format(CultureInfo.InvariantCulture, ENERGY_PER_SECOND_FORMAT, StringFormat.FormatCurrency(income));

    /// <summary>
    /// Looks every tenth of a second whether the game plays, then does the refreshes that read the
    /// user, the player and the story, which may not be there when the bar starts.
    /// </summary>
    private IEnumerator RefreshOnceTheGamePlays()
    {
        while (!GameManager.IsPlaying)
            yield return Wait.Seconds(0.1);
        RefreshExtraLevel();
        UpdateShopButton();
        RefreshDepthAndAvatarSettings();
    }

    private void Fade(bool isVisible)
    {
        // RefreshDepthAndAvatarSettings can ask for the same state at every popup change; without
        // this check each call would start the fade anew.
        if (_isVisible == isVisible)
            return;
        // Changes before the fade has run, so HomeOf gives no target from the moment the bar
        // begins to vanish.
        _isVisible = isVisible;
        this.Fade(_canvasGroup, isVisible, TIME_FOR_FADE);
    }

    /// <summary>Distances of the lower left and the upper right corner from the bar's.</summary>
    internal readonly record struct AnchoringSetup(Vector2 AnchorMin, Vector2 AnchorMax);
}
