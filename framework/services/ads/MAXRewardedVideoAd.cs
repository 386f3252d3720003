using Engine;

namespace OrrisKit;

/// <summary>Keeps one rewarded video ready, shows it, and tells the asker once whether the reward is earned.</summary>
public sealed class MAXRewardedVideoAd(string adUnitId)
{
    public const double TIME_TO_BE_REWARDED = 15.0;

    private const double LongestShow = 900;
    private const int MostDoublings = 6;

    private static readonly int[] CountSteps = [2, 5, 10, 15, 20, 25, 30];

    private int _retryAttempt;
    private Action<bool>? _onResult;
    private string _placement = "";
    private double _showTimestamp;

    public bool IsReady => Sdk.IsRewardedAdReady(adUnitId);

    private static IAdSdk Sdk => PlatformServices.Current.Ads;

    public void InitializeRewardedAds()
    {
        Sdk.RewardedAdChanged += OnRewardedAdChanged;
        LoadRewardedAd();
    }

    public void LoadRewardedAd() => Sdk.LoadRewardedAd(adUnitId);

    /// <summary>There is one video at a time: who asks for a second one meanwhile hears that it isn't earned.</summary>
    public void Show(Action<bool> result, string placement)
    {
        if (_onResult != null)
        {
            // A show of which no end was ever reported must not stand in the way for ever.
            if (Timer.CleanTimestamp() - _showTimestamp is >= 0 and < LongestShow)
            {
                MainThread.Post(() => result(false));
                return;
            }

            Answer(false);
        }

        _showTimestamp = Timer.CleanTimestamp();
        _onResult = result;
        _placement = placement;
        Sdk.SetMuted(!GameMaster.OrriskitStoredData.IsSoundOn);
        GameMaster.Analytics?.SendEvent(OrriskitAnalytics.EVENT_AD_VIEW, new Parameter("placement", placement));
        Sdk.ShowRewardedAd(adUnitId);
    }

    /// <summary>Reward and closing both end a show; whichever comes second finds nothing to end.</summary>
    public void Finished(bool result) => Finish(result || HasRunLongEnough());

    public void ReportAdCount()
    {
        if (GameMaster.Settings is not { } settings)
            return;
        var count = settings.LoadAdsCounter() + 1;
        settings.SaveAdsCounter(count);
        foreach (var step in CountSteps)
            if (count >= step)
                MaxSdkAdsManager.SendEvent($"rewarded_ads_{step}");
    }

    private bool HasRunLongEnough() => Timer.CleanTimestamp() - _showTimestamp is >= TIME_TO_BE_REWARDED and < LongestShow;

    private void Answer(bool outcome)
    {
        var onResult = _onResult;
        _onResult = null;
        onResult?.Invoke(outcome);
    }

    private void Finish(bool outcome)
    {
        if (_onResult == null)
            return;
        try
        {
            Answer(outcome);
        }
        finally
        {
            GameMaster.Analytics?.SendEvent(OrriskitAnalytics.EVENT_AD_COMPLETE, new Parameter("isSuccess", outcome.ToString()), new Parameter("placement", _placement));
            ReportAdCount();
        }
    }

    private void OnRewardedAdChanged(RewardedAdEvent change)
    {
        switch (change)
        {
            case RewardedAdEvent.Loaded:
                _retryAttempt = 0;
                break;
            case RewardedAdEvent.LoadFailed:
                _retryAttempt++;
                var seconds = Math.Pow(2, Math.Min(MostDoublings, _retryAttempt));
                MainThread.Post(() => RoutineInvoker.RunAfterSeconds(seconds, LoadRewardedAd));
                break;
            case RewardedAdEvent.FailedToDisplay:
                // Some askers block the player's input until they hear back. Nobody saw a video, so none is counted.
                GameMaster.Analytics?.SendEvent("ad_failed_to_load_vid");
                MainThread.Post(() => Answer(false));
                LoadRewardedAd();
                break;
            case RewardedAdEvent.Clicked:
                GameMaster.Analytics?.SendEvent("ad_click");
                break;
            case RewardedAdEvent.ReceivedReward:
                GameMaster.Analytics?.SendEvent("ad_reward");
                MainThread.Post(() => Finished(true));
                break;
            case RewardedAdEvent.Hidden:
                GameMaster.Analytics?.SendEvent("ad_dismissed");
                MainThread.Post(() => Finished(false));
                LoadRewardedAd();
                break;
        }
    }
}
