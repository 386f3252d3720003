/*
 * Lists the steps of a load for the base class LoadingSystem and shows how far they have come. The
 * lists hold iterators, and the bodies of those written in this class begin only when they are
 * advanced, so the order within a list is the order in which they may rely on each other. OnStart,
 * OnLoadingStarted, OnProgressChanged and OnLoadingFinished drive the picture: the planet follows
 * Progress, the hit area catches taps during the load, and the canvas group fades at the end. A
 * request through OnNeedToBeReloaded starts it over.
 */
using System.Collections;
using OrrisKit.LoadingSystem;
using OrrisKit.Tweens;

namespace Tarvello;

/// <summary>
/// The loading screen, which is also the game's start: it runs the steps below one after another. The first start runs them
/// all; after a long absence only those run again that bring the game up to date.
/// </summary>
public sealed partial class LoadingPanelBehaviour : LoadingSystem
{
    private const float FadeTime = 0.3f;

    /// <summary>The end of every load.</summary>
    public static Action? OnLoadFinished;

    internal readonly LoadingPlanet _planet = new();
    internal readonly CanvasGroup _canvasGroup = new();
    internal readonly SceneObject _clickableAreaBehaviour;
    internal readonly SceneObject _uuiRoot;
    /// <summary>
    /// Create puts these same components on the panel's object, so switching them here decides
    /// whether the screen still catches taps.
    /// </summary>
    internal readonly List<Component> _toDisable = [new HitArea()];
    internal readonly IReadOnlyList<PopupToLoad> _popupsToPrepare = Screens.Popups;
    internal readonly IReadOnlyList<TemplateToLoad> _templates = Screens.Parts;
    internal readonly Canvas _loadingPanelCanvas;

    private LoadingPanelBehaviour(int depth, SceneObject screens, SceneObject tapArea)
    {
        _loadOnStart = true;
        _loadingPanelCanvas = new Canvas { OverridesSorting = true, Order = depth };
        (_uuiRoot, _clickableAreaBehaviour) = (screens, tapArea);
    }

    /// <param name="screens">The object below which all screens will lie.</param>
    /// <param name="tapArea">Switched on when the game can be played.</param>
    public static SceneObject Create(int depth, SceneObject screens, SceneObject tapArea)
    {
        var panel = new LoadingPanelBehaviour(depth, screens, tapArea);
        return LoadingPicture.Create(panel._planet, new SceneObject("Loading", [panel._loadingPanelCanvas, panel._canvasGroup, .. panel._toDisable, panel]));
    }

    /// <summary>
    /// The content must be read before the features load from it, and both must be done before
    /// LoadSave, which installs a save on top of them. TellOfRepair and the privacy question need
    /// popups, so they follow PreparePopups. Features.All is walked while this list is built,
    /// before any step has run.
    /// </summary>
    protected override List<IEnumerator> GetActionsPerformedOnlyOnFirstStart() =>
    [
        InitializeAdjust(),
        CheckDependencies(),
        InitializeFirebase(),
        AnonymousLogin(),
        InitializeMessaging(),
        InitializeTranslations(),
        InitializeFacebook(),
        ReadContent(),
        .. Features.All.Select(LoadContent),
        LoadSave(),
        TryLogInToGPGS(),
        PreparePopups(),
        .. _templates.Select(LoadTemplate),
        TellOfRepair(),
        ShowPrivacyIfNeed(),
        InitializeMaxSdk(),
    ];

    /// <summary>
    /// The log-in leads, because the cloud steps skip themselves when nobody is logged in. The
    /// player's cloud save comes before the configs and UpdateModels, so that these meet the player
    /// who will really play. Of the two config steps, only the shop's waits for its answer, for
    /// about 30 seconds at most.
    /// </summary>
    protected override List<IEnumerator> GetToDoActions() =>
    [
        TryLogInToBackend(),
        UpdatePlayerFromCloudIfAvailable(),
        ReportAchievements(),
        UpdateConfigFromCloud(),
        UpdateRemoteShopFromCloud(),
        UpdateDailyCalendar(),
        UpdateModels(),
        GameMaster.SceneManager.LoadCorrectWorldScene(),
    ];

    protected override List<IEnumerator> GetActionsPerformedAfterAllAreFinished() =>
    [
        TryDisplayPassiveIncomeInformation(),
        UpdateFrame(),
        GameManager.Backend.NewEvents.RefreshEvents(),
        UpdateAvatar(),
        UpdateName(),
        UpdateUserSpecifics(),
        TryDisplayVipStarterPackOffer(),
        EnableClickableAreaBehaviour(),
    ];

    protected override List<IEnumerator> GetActionsPerformedBeforeReload() => [ResetEmblemsCache()];

    protected override List<IEnumerator> GetActionsPerformedAfterLoadingFinishedOnlyOnStartup() => [];

    protected override List<IEnumerator> GetActionsPerformedAfterLoadingFinished() => [];

    protected override void OnCreate()
    {
        base.OnCreate();
        Listen(EventManager.OnNeedToBeReloaded, Reload);
    }

    protected override void OnStart()
    {
        base.OnStart();
        GameMaster.Analytics?.SendEvent("ApplicationLoadingStarted");
        _canvasGroup.Alpha = 1;
        _planet.Progress = 0;
        AudioManagerBehaviour.TrySetLoadingSnapshot();
        AudioManagerBehaviour.PlaySplashScreenJingiel();
        AudioManagerBehaviour.SetupCorrectSoundtrack(Soundtrack.Standard, true);
    }

    /// <summary>
    /// Undoes what OnLoadingFinished did at the end of the load before: the hit area was off and
    /// the picture faded out.
    /// </summary>
    protected override void OnLoadingStarted()
    {
        EnableComponents(true);
        SceneObject.SetActive(true);
        this.Fade(_canvasGroup, true, time: 0);
    }

    protected override void OnProgressChanged() => _planet.Progress = Progress;

    protected override void OnLoadingFinished()
    {
        GameManager.EnableUpdate();
        OnLoadFinished?.Invoke();
        // From now on every tap counts: what is still to be seen of this screen is only light.
        EnableComponents(false);
        this.Fade(_canvasGroup, false, FadeTime);
        AudioManagerBehaviour.LoadFromSettings();
        GameMaster.Analytics?.SendEvent("ApplicationLoadingFinished");
        // Tells listeners that a load is over; the event that asks for one is OnNeedToBeReloaded.
        EventManager.OnReload.Invoke();
        ChooseNamePopupBehaviour.TryShowPopupIfNickNotChosen();
        if (GameMaster.MaxSdkAdsManager is not { } ads)
            return;
        // Who hasn't even a name yet is busy with the game's first steps.
        var isSettled = GameManager.StoryLine.IsBaseStoryCompleted && !string.IsNullOrEmpty(GameManager.Settings.CurrentNickname);
        // A banner needs all four: story completed, name chosen, no VIP, no purchase. Everyone
        // else gets the call to hide, which also removes a banner shown after an earlier load, for
        // instance once the player has bought something.
        if (isSettled && !GameManager.Player.IsVip() && !GameManager.Player.OnePurchaseCompleted)
            ads.ShowBannerAd(BannerPosition.TopCenter, null);
        else
            ads.HideBannerAds();
    }

    private void EnableComponents(bool enable)
    {
        foreach (var component in _toDisable)
            component.IsEnabled = enable;
    }
}
