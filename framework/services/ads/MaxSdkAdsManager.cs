/*
 * Starts the ad SDK, passes requests on to the rewarded video and the banner, and reports what ads
 * paid. Initialize subscribes before it starts the SDK; the SDK's answer then sets Initialized on
 * the main thread and connects both ad objects. Paid impressions are also moved to the main
 * thread, where they raise the stored lifetime total and a running sum that is reported once it is
 * large enough. Events for reached milestones go through SendEvent, which keeps the list of those
 * already sent in the settings.
 */
using Engine;

namespace OrrisKit;

/// <summary>The single entry point to rewarded videos and the banner, and the keeper of events that are sent once.</summary>
public sealed class MaxSdkAdsManager
{
    /// <summary>
    /// Smaller sums are carried over, not lost: of three impressions at 0.00004 dollars each, the
    /// third brings the sum to 0.00012 and sends one report for all three.
    /// </summary>
    private const double LeastReportedRevenue = 0.0001;

    private static readonly int[] RevenueStepsInCents = [5, 10, 20, 30, 40, 50, 75, 100, 125, 150, 200, 300, 500, 750, 1000, 1500, 2000];

    private MAXRewardedVideoAd? _rewardedAd;
    private MaxBannerAd? _bannerAd;
    private Action? _onInitialized;
    /// <summary>
    /// Dollars earned since the last report, not the value of one impression; touched only in
    /// ReportImpression, which runs on the main thread.
    /// </summary>
    private double _lastPaidEventImpressionValue;

    public bool Initialized { get; private set; }

    public string SDKKey => Config.GetStringValue(FirebaseConfig.TAG_MAX_SDK_KEY);

    public string RewardedVideoAdPlacementId => Config.GetStringValue(FirebaseConfig.TAG_MAX_REWARDED_AD_ID_ANDROID);

    public string BannerAdPlacementId => Config.GetStringValue(FirebaseConfig.TAG_MAX_BANNER_AD_ID_ANDROID);

    /// <summary>
    /// Counts as refused while there is no privacy object.
    /// </summary>
    public bool IsPersonalizedAdsEnabled => GameMaster.Privacy?.IsPersonalizedAdsEnabled ?? false;

    private static FirebaseConfig Config => GameMaster.Firebase.Config;

    private static IAdSdk Sdk => PlatformServices.Current.Ads;

    /// <summary>
    /// Created at first use, which fixes the ad unit ID: a config value that changes later has no
    /// effect on it. The same holds for the banner and its refresh interval.
    /// </summary>
    private MAXRewardedVideoAd RewardedAd => _rewardedAd ??= new MAXRewardedVideoAd(RewardedVideoAdPlacementId);

    private MaxBannerAd BannerAd => _bannerAd ??= new MaxBannerAd(BannerAdPlacementId);

    /// <summary>Sends an event that counts once for each installation.</summary>
    public static void SendEvent(string eventId)
    {
        // Without settings nothing could remember the event, so it isn't sent either.
        if (GameMaster.Settings is not { } settings)
            return;
        var sent = settings.LoadAdsEventsList();
        if (sent.Contains(eventId))
            return;
        sent.Add(eventId);
        GameMaster.Analytics?.SendEvent(eventId);
        settings.SaveAdsEventsList(sent);
    }

    /// <summary>Calls back once, on a later frame; the start-up waits for it, so silence counts as an answer after a while.</summary>
    public void Initialize(Action? onInitialized)
    {
        if (onInitialized != null)
        {
            // The bool is dropped, so the callback can't tell success from failure; Initialized
            // can.
            var answer = Patience.Once<bool>(_ => onInitialized(), false, Patience.Seconds, "The ad SDK");
            _onInitialized += () => answer(true);
        }

        try
        {
            // Both handlers must be in place before Sdk.Initialize, or an early answer would be
            // missed. The SDK may raise them on any thread, hence the post.
            Sdk.Initialized += () => MainThread.Post(InitializeOnMainThread);
            Sdk.RevenuePaid += OnAdRevPaidEventReceived;
            Sdk.SetVerboseLogging(GameMaster.Device.IsDevelopment());
            Sdk.SetSdkKey(SDKKey);
            SetMaxDataSharingConsent(IsPersonalizedAdsEnabled);
            Sdk.Initialize();
        }
        catch (Exception exception)
        {
            Log.Exception($"The ad SDK could not be started: {exception}");
            // Answers the waiting start-up at once instead of letting it sit out the time limit.
            // Initialized isn't set here, so banner requests remain without effect.
            _onInitialized?.Invoke();
        }
    }

    public bool IsRewardedVideoReady() => RewardedAd.IsReady;

    /// <summary>Tells once whether the reward is earned.</summary>
    public void ShowRewardedVideo(Action<bool> action, string placement) => RewardedAd.Show(action, placement);

    /// <param name="onBannerHeightChanged">Told how much the top of the screen moves.</param>
    public void ShowBannerAd(BannerPosition position, Action<float>? onBannerHeightChanged)
    {
        // A request before the SDK has answered is dropped, not queued: the caller isn't told of
        // any height and has to ask again.
        if (Initialized)
            BannerAd.ShowBanner(position, onBannerHeightChanged);
    }

    public void HideBannerAds()
    {
        if (Initialized)
            BannerAd.HideBanner();
    }

    public void ShowMediationTestSuit() => Sdk.ShowMediationDebugger();

    public void SetMaxDataSharingConsent(bool value) => Sdk.SetHasUserConsent(value);

    public void SetDoNotSell(bool value) => Sdk.SetDoNotSell(value);

    public void SetAgeIsRestriced(bool isAgeRestricted) => Sdk.SetIsAgeRestrictedUser(isAgeRestricted);

    public void OnAdRevPaidEventReceived(string adUnitId, AdInfo? adInfo)
    {
        // An impression that arrives while this is false is left out of the lifetime total as
        // well.
        if (!GameMaster.Firebase.IsSafeToUse)
            return;
        if (adInfo == null)
            Log.Error("Ad Info received from ad rev paid event is null");
        else
            MainThread.Post(() => ReportImpression(adInfo));
    }

    public void ReportAdLifetimeRevenue(double revenue)
    {
        if (GameMaster.Settings is not { } settings)
            return;
        var total = settings.LoadAdLifetimeRevenue() + revenue;
        settings.SaveAdLifetimeRevenue(total);
        // One payment can pass several steps, so all are checked each time and SendEvent drops
        // those already sent. A total of 0.25 dollars reaches 5, 10 and 20 cents, the first as
        // "kl_ad_lifetime_revenue_0005".
        foreach (var cents in RevenueStepsInCents)
            if (total >= cents / 100d)
                SendEvent($"kl_ad_lifetime_revenue_{cents:0000}");
    }

    private void InitializeOnMainThread()
    {
        // Set before the callback is told, since showing and hiding the banner do nothing while it
        // is false.
        Initialized = true;
        _onInitialized?.Invoke();
        RewardedAd.InitializeRewardedAds();
        BannerAd.InitializeBannerAds();
    }

    private void ReportImpression(AdInfo ad)
    {
        ReportAdLifetimeRevenue(ad.Revenue);
        _lastPaidEventImpressionValue += ad.Revenue;
        if (_lastPaidEventImpressionValue < LeastReportedRevenue)
            return;
        // The value may cover several impressions, while network, unit and placement are those of
        // the one that reached the limit. The sum starts again at 0 so that the next report
        // doesn't count this money twice.
        var value = _lastPaidEventImpressionValue;
        _lastPaidEventImpressionValue = 0;
        GameMaster.Analytics?.SendEvent(
            OrriskitAnalytics.EVENT_AD_IMPRESSION,
            new Parameter("ad_platform", "AppLovin"),
            new Parameter("ad_source", ad.NetworkName),
            new Parameter("ad_unit_name", ad.AdUnitIdentifier),
            new Parameter("ad_format", ad.Placement),
            new Parameter("value", value),
            new Parameter("currency", "USD"),
            new Parameter("revenue_precision", ad.RevenuePrecision));
        PlatformServices.Current.Attribution.TrackAdRevenue(new AdRevenue("applovin_max_sdk", value, "USD", ad.NetworkName, ad.AdUnitIdentifier, ad.Placement));
    }
}
