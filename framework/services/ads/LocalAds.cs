using Engine;

namespace OrrisKit;

/// <summary>
/// Plays the part of the ad SDK without any advertising: rewarded videos are <see cref="OrrisKit.Intermission"/>s, the banner is
/// a strip with hints. The game draws both; nothing is ever fetched for them.
/// </summary>
public sealed class LocalAds(DataSink sink) : IAdSdk
{
    private const double SecondsToLoad = 1;
    private const string Receiver = "ads";

    private bool _isLoading;
    private bool _isLoaded;
    private int _hints = Luck.Dice.Next(1000);

    public event Action? Initialized;

    public event Action<RewardedAdEvent>? RewardedAdChanged;

    public event Action? BannerLoaded;

    /// <summary>Told of every card and every new hint in the strip. Nobody pays for them.</summary>
    public event Action<string, AdInfo?>? RevenuePaid;

    /// <summary>The game has to draw this card now.</summary>
    public event Action<Intermission>? IntermissionStarted;

    /// <summary>The strip appeared, went away or has to show another hint.</summary>
    public Notice StripChanged { get; } = new();

    /// <summary>The card on the screen, if there is one.</summary>
    public Intermission? Intermission { get; private set; }

    public bool IsStripVisible { get; private set; }

    public BannerPosition StripPosition { get; private set; }

    /// <summary>
    /// Which hint the strip shows. Strip and cards count together and each run begins elsewhere, so that the same hint doesn't
    /// come twice in a row.
    /// </summary>
    public int StripNumber { get; private set; }

    public void SetVerboseLogging(bool isEnabled)
    {
    }

    public void SetSdkKey(string key)
    {
    }

    public void SetHasUserConsent(bool isGiven) => sink.Add(Receiver, "consent", ("given", isGiven));

    public void SetDoNotSell(bool isDemanded) => sink.Add(Receiver, "do not sell", ("demanded", isDemanded));

    public void SetIsAgeRestrictedUser(bool isRestricted) => sink.Add(Receiver, "age restricted", ("restricted", isRestricted));

    public void Initialize() => MainThread.Post(() => Initialized?.Invoke());

    public void ShowMediationDebugger() => Log.Info("There are no ad networks to look at");

    public void LoadRewardedAd(string adUnitId)
    {
        if (_isLoading || _isLoaded)
            return;
        _isLoading = true;
        Routine.Start(RoutineInvoker.WaitSeconds(SecondsToLoad, () =>
        {
            _isLoading = false;
            _isLoaded = true;
            RewardedAdChanged?.Invoke(RewardedAdEvent.Loaded);
        }));
    }

    public bool IsRewardedAdReady(string adUnitId) => _isLoaded && Intermission == null;

    public void ShowRewardedAd(string adUnitId) => MainThread.Post(() =>
    {
        if (!IsRewardedAdReady(adUnitId))
        {
            RewardedAdChanged?.Invoke(RewardedAdEvent.FailedToDisplay);
            return;
        }

        _isLoaded = false;
        Intermission = new Intermission(++_hints, EndIntermission);
        IntermissionStarted?.Invoke(Intermission);
        RewardedAdChanged?.Invoke(RewardedAdEvent.Displayed);
        TellImpression(adUnitId, "card");
    });

    /// <summary>The cards make no sound.</summary>
    public void SetMuted(bool isMuted)
    {
    }

    public void CreateBanner(string adUnitId, BannerPosition position) => StripPosition = position;

    public void SetBannerExtraParameter(string adUnitId, string key, string value)
    {
    }

    public void SetBannerBackgroundColor(string adUnitId, uint argb)
    {
    }

    /// <summary>The strip changes only when it is asked to.</summary>
    public void StopBannerAutoRefresh(string adUnitId)
    {
    }

    public void LoadBanner(string adUnitId)
    {
        StripNumber = ++_hints;
        StripChanged.Invoke();
        var isSeen = IsStripVisible;
        MainThread.Post(() =>
        {
            BannerLoaded?.Invoke();
            if (isSeen)
                TellImpression(adUnitId, "strip");
        });
    }

    public void ShowBanner(string adUnitId)
    {
        if (StripNumber == 0)
            StripNumber = ++_hints;
        if (!IsStripVisible)
            MainThread.Post(() => TellImpression(adUnitId, "strip"));
        SetStrip(true);
    }

    public void HideBanner(string adUnitId) => SetStrip(false);

    public float GetAdaptiveBannerHeight() => 120;

    private void TellImpression(string adUnitId, string placement) => RevenuePaid?.Invoke(adUnitId, new AdInfo(0, "own", adUnitId, placement, "exact"));

    private void SetStrip(bool isVisible)
    {
        if (IsStripVisible == isVisible)
            return;
        IsStripVisible = isVisible;
        StripChanged.Invoke();
    }

    private void EndIntermission(bool isWatched)
    {
        Intermission = null;
        if (isWatched)
            RewardedAdChanged?.Invoke(RewardedAdEvent.ReceivedReward);
        RewardedAdChanged?.Invoke(RewardedAdEvent.Hidden);
    }
}
