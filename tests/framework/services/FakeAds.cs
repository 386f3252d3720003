/*
 * Plays an ad SDK without showing an ad or asking a network. A test drives it from outside: Tell
 * and Pay raise the events that a real SDK would raise by itself, and IsReady is whatever the test
 * sets. Loads and IsMuted record what the code under test asked for. The settings and most banner
 * calls do nothing.
 */
using Engine;

namespace OrrisKit.Tests;

/// <summary>An ad SDK that does only what the test tells it.</summary>
internal sealed class FakeAds : IAdSdk
{
    /// <summary>
    /// Kept apart because an event with its own add and remove cannot be raised by its name.
    /// </summary>
    private Action? _initialized;

    public event Action? Initialized { add => _initialized += value; remove => _initialized -= value; }

    public event Action<RewardedAdEvent>? RewardedAdChanged;

    public event Action? BannerLoaded;

    public event Action<string, AdInfo?>? RevenuePaid;

    /// <summary>
    /// Runs in place of the usual start. Initialized is then not raised, so a test can have a start
    /// that throws or never reports back.
    /// </summary>
    public Action? Start { get; init; }

    public int Loads { get; private set; }

    public bool IsMuted { get; private set; }

    public bool IsReady { get; set; } = true;

    /// <summary>
    /// Raises the changes one after another in the order given, before it returns.
    /// </summary>
    public void Tell(params RewardedAdEvent[] changes)
    {
        foreach (var change in changes)
            RewardedAdChanged?.Invoke(change);
    }

    public void Pay(double revenue) => RevenuePaid?.Invoke("unit", new AdInfo(revenue, "network", "unit", "place", "exact"));

    public void SetVerboseLogging(bool isEnabled)
    {
    }

    public void SetSdkKey(string key)
    {
    }

    public void SetHasUserConsent(bool isGiven)
    {
    }

    public void SetDoNotSell(bool isDemanded)
    {
    }

    public void SetIsAgeRestrictedUser(bool isRestricted)
    {
    }

    public void Initialize()
    {
        // The usual start hands the event to the main thread instead of raising it inside this
        // call.
        if (Start != null)
            Start();
        else
            MainThread.Post(() => _initialized?.Invoke());
    }

    public void ShowMediationDebugger()
    {
    }

    /// <summary>
    /// Counts the request and reports nothing; that an ad has loaded or failed must come from Tell.
    /// </summary>
    public void LoadRewardedAd(string adUnitId) => Loads++;

    public bool IsRewardedAdReady(string adUnitId) => IsReady;

    /// <summary>
    /// Showing raises no event either, so a test has to tell each step of the ad.
    /// </summary>
    public void ShowRewardedAd(string adUnitId)
    {
    }

    public void SetMuted(bool isMuted) => IsMuted = isMuted;

    public void CreateBanner(string adUnitId, BannerPosition position)
    {
    }

    public void SetBannerExtraParameter(string adUnitId, string key, string value)
    {
    }

    public void SetBannerBackgroundColor(string adUnitId, uint argb)
    {
    }

    public void StopBannerAutoRefresh(string adUnitId)
    {
    }

    /// <summary>
    /// Raised before the call returns, so only those who subscribed earlier hear it.
    /// </summary>
    public void LoadBanner(string adUnitId) => BannerLoaded?.Invoke();

    public void ShowBanner(string adUnitId)
    {
    }

    public void HideBanner(string adUnitId)
    {
    }

    public float GetAdaptiveBannerHeight() => 90;
}
