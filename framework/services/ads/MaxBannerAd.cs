using Engine;

namespace OrrisKit;

/// <summary>
/// The one banner of the game. It comes for a while, then leaves the whole screen to the game for much longer; the layout gives
/// it a fixed room while it is there.
/// </summary>
public sealed class MaxBannerAd
{
    private const float TopMargin = -120;

    /// <summary>How many times as long as it is shown the banner stays away.</summary>
    private const int Rest = 20;

    /// <summary>The interface moves with the banner. A finger on its way would hit something else, so both wait for a pause.</summary>
    private const int SecondsWithoutTap = 3;

    private readonly string _id;
    private readonly int _refreshInterval;
    private Action<float>? _onBannerHeightChanged;
    private int? _refreshJobId;
    private bool _isResting;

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
        _onBannerHeightChanged = onBannerHeightChanged ?? (static _ => { });
        Appear();
    }

    /// <summary>Ends the banner's time on the screen, or its rest: then the next one comes.</summary>
    public void Refresh()
    {
        _refreshJobId = null;
        if (_onBannerHeightChanged == null)
            return;
        if (Input.IsPointerDown || Time.UnscaledNow - Input.LastTap < SecondsWithoutTap)
        {
            ScheduleRefresh(SecondsWithoutTap);
            return;
        }

        if (_isResting)
        {
            Sdk.LoadBanner(_id);
            Appear();
            return;
        }

        _isResting = true;
        Sdk.HideBanner(_id);
        _onBannerHeightChanged(0);
        ScheduleRefresh(_refreshInterval * Rest);
    }

    public void HideBanner()
    {
        Sdk.HideBanner(_id);
        _onBannerHeightChanged?.Invoke(0);
        _onBannerHeightChanged = null;
    }

    private void Appear()
    {
        _isResting = false;
        Sdk.ShowBanner(_id);
        _onBannerHeightChanged?.Invoke(TopMargin);
        ScheduleRefresh(_refreshInterval);
    }

    private void ScheduleRefresh(int seconds)
    {
        ScheduledEvent.Cancel(_refreshJobId);
        _refreshJobId = ScheduledEvent.ScheduleEvent(seconds, Refresh);
    }

    private void OnBannerAdLoadedEvent()
    {
        if (_onBannerHeightChanged != null)
            Sdk.GetAdaptiveBannerHeight();
    }
}
