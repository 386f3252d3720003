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

    internal Bar _progressBar = null!;
    internal CanvasGroup _canvasGroup = null!;

    /// <summary>Holds a picture of the world while the screen is shown.</summary>
    internal SceneObject _world = null!;
    internal SceneObject _clickableAreaBehaviour = null!;
    internal SceneObject _uuiRoot = null!;
    internal List<Component> _toDisable = [];
    internal IReadOnlyList<PopupToLoad> _popupsToPrepare = [];
    internal IReadOnlyList<TemplateToLoad> _templates = [];
    internal Template? _soulOfTheGodRendererBehaviour;
    internal Canvas _loadingPanelCanvas = null!;

    private Tween? _fadeoutTween;

    public LoadingPanelBehaviour() => _loadOnStart = true;

    protected override List<IEnumerator> GetActionsPerformedOnlyOnFirstStart() =>
    [
        InitializeAdjust(),
        CheckDependencies(),
        InitializeFirebase(),
        AnonymousLogin(),
        InitializeMessaging(),
        InitializeTranslations(),
        InitializeFacebook(),
        .. Features.All.Select(LoadContent),
        LoadSave(),
        TryLogInToGPGS(),
        LoadSoulOfTheGodRendererBehaviour(),
        .. _popupsToPrepare.Select(SpawnPopup),
        .. _templates.Select(LoadTemplate),
        ShowPrivacyIfNeed(),
        InitializeMaxSdk(),
    ];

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
        _progressBar.Fraction = 0;
        AudioManagerBehaviour.TrySetLoadingSnapshot();
        AudioManagerBehaviour.PlaySplashScreenJingiel();
        AudioManagerBehaviour.SetupCorrectSoundtrack(Soundtrack.Standard, true);
    }

    protected override void OnLoadingStarted()
    {
        // The fade of the last load would take this one's panel away.
        StopFade();
        EnableComponents(true);
        SceneObject.SetActive(true);
        _world.Add(WorldTemplate.CreateScenery(LastEon(), WorldLife.Young));
        _canvasGroup.Enable(true);
    }

    protected override void OnProgressChanged() => _progressBar.Fraction = Progress;

    protected override void OnLoadingFinished()
    {
        GameManager.EnableUpdate();
        OnLoadFinished?.Invoke();
        StartFadingOut();
        AudioManagerBehaviour.LoadFromSettings();
        GameMaster.Analytics?.SendEvent("ApplicationLoadingFinished");
        EventManager.OnReload.Invoke();
        ChooseNamePopupBehaviour.TryShowPopupIfNickNotChosen();
        if (GameMaster.MaxSdkAdsManager is not { } ads)
            return;
        // Who hasn't even a name yet is busy with the game's first steps.
        var isSettled = GameManager.StoryLine.IsBaseStoryCompleted && !string.IsNullOrEmpty(GameManager.Settings.CurrentNickname);
        if (isSettled && !GameManager.Player.IsVip() && !GameManager.Player.OnePurchaseCompleted)
            ads.ShowBannerAd(BannerPosition.TopCenter, height => RootCanvasBehaviour.Instance?.SetTopMargin(height));
        else
            ads.HideBannerAds();
    }

    /// <summary>The eon in which the player left. The device knows it before his save is read.</summary>
    private static AgeType LastEon()
    {
        if (GameManager.Iteration.Data is { } run)
            return run.CurrentAgeType;
        return Enum.TryParse<AgeType>(GameplaySettings.LoadRawJson(Ages.ShownAgeKey), out var eon) && eon is > AgeType.Unknown and < AgeType.Count ? eon : AgeType.Archean;
    }

    /// <summary>From now on every tap counts: what is still to be seen of the loading screen is only light.</summary>
    private void StartFadingOut()
    {
        StopFade();
        EnableComponents(false);
        _canvasGroup.BlocksRaycasts = false;
        _fadeoutTween = _canvasGroup.TweenAlpha(this, 1, 0, FadeTime, Disappear);
    }

    private void StopFade()
    {
        if (_fadeoutTween is not { } fade)
            return;
        _fadeoutTween = null;
        fade.StopAndDestroy(dontInvokeOnFinishDelegate: true);
        Disappear();
    }

    private void Disappear()
    {
        _fadeoutTween = null;
        _canvasGroup.Disable();
        _world.DestroyChildren();
    }

    private void EnableComponents(bool enable)
    {
        foreach (var component in _toDisable)
            component.IsEnabled = enable;
    }
}
