/*
 * Separates the game's ad classes from whatever plays the ads. MaxSdkAdsManager subscribes to the
 * events, hands over key and consent and only then calls Initialize. Loading and showing return
 * nothing; how they went comes later through the events, which MAXRewardedVideoAd and MaxBannerAd
 * handle.
 */
namespace OrrisKit;

public enum BannerPosition
{
    TopCenter,
    BottomCenter,
}

/// <summary>What an ad paid.</summary>
/// <param name="Revenue">In US dollars.</param>
public sealed record AdInfo(double Revenue, string NetworkName, string AdUnitIdentifier, string Placement, string RevenuePrecision);

public enum RewardedAdEvent
{
    Loaded,
    LoadFailed,
    FailedToDisplay,
    Displayed,
    Clicked,
    Hidden,
    /// <summary>
    /// LocalAds raises this before Hidden, and the order matters: MAXRewardedVideoAd answers its
    /// asker at whichever it handles first, and Hidden alone counts as earned only after a show of
    /// at least 15 seconds.
    /// </summary>
    ReceivedReward,
}

/// <summary>Rewarded videos and the banner. Its events may come on any thread.</summary>
public interface IAdSdk
{
    event Action? Initialized;

    event Action<RewardedAdEvent>? RewardedAdChanged;

    event Action? BannerLoaded;

    event Action<string, AdInfo?>? RevenuePaid;

    void SetVerboseLogging(bool isEnabled);

    void SetSdkKey(string key);

    void SetHasUserConsent(bool isGiven);

    void SetDoNotSell(bool isDemanded);

    void SetIsAgeRestrictedUser(bool isRestricted);

    void Initialize();

    void ShowMediationDebugger();

    void LoadRewardedAd(string adUnitId);

    bool IsRewardedAdReady(string adUnitId);

    void ShowRewardedAd(string adUnitId);

    void SetMuted(bool isMuted);

    void CreateBanner(string adUnitId, BannerPosition position);

    void SetBannerExtraParameter(string adUnitId, string key, string value);

    void SetBannerBackgroundColor(string adUnitId, uint argb);

    void StopBannerAutoRefresh(string adUnitId);

    void LoadBanner(string adUnitId);

    void ShowBanner(string adUnitId);

    void HideBanner(string adUnitId);

    float GetAdaptiveBannerHeight();
}
