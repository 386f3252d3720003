namespace OrrisKit;

/// <summary>The one banner of the game. The layout leaves a fixed room for it while it is shown.</summary>
public sealed class MaxBannerAd
{
    private const float TopMargin = -120;

    private readonly string _id;
    private readonly int _refreshInterval;
    private Action<float>? _onBannerHeightChanged;
    private int? _refreshJobId;

    public MaxBannerAd(string id)
    {
        _id = id;
        _refreshInterval = (int)GameMaster.Firebase.Config.GetLongValue(FirebaseConfig.TAG_MAX_BANNER_REFRESH_TIME);
        if (_refreshInterval <= 0)
            _refreshInterval = 30;
    }

    private static IAdSdk Sdk => PlatformServices.Current.Ads;

    public void InitializeBannerAds() => Sdk.BannerLoaded += OnBannerAdLoadedEvent;

    public void ShowBanner(BannerPosition position, Action<float>? onBannerHeightChanged)
    {
        Sdk.CreateBanner(_id, position);
        Sdk.SetBannerExtraParameter(_id, "adaptive_banner", "true");
        Sdk.SetBannerBackgroundColor(_id, 0);
        Sdk.StopBannerAutoRefresh(_id);
        Sdk.ShowBanner(_id);
        _onBannerHeightChanged = onBannerHeightChanged;
        onBannerHeightChanged?.Invoke(TopMargin);
        ScheduleRefresh();
    }

    /// <summary>Brings the next banner while one is shown.</summary>
    public void Refresh()
    {
        _refreshJobId = null;
        if (_onBannerHeightChanged == null)
            return;
        Sdk.LoadBanner(_id);
        ScheduleRefresh();
    }

    public void HideBanner()
    {
        Sdk.HideBanner(_id);
        _onBannerHeightChanged?.Invoke(0);
        _onBannerHeightChanged = null;
    }

    private void ScheduleRefresh()
    {
        ScheduledEvent.Cancel(_refreshJobId);
        _refreshJobId = ScheduledEvent.ScheduleEvent(_refreshInterval, Refresh);
    }

    private void OnBannerAdLoadedEvent()
    {
        if (_onBannerHeightChanged != null)
            Sdk.GetAdaptiveBannerHeight();
    }
}
