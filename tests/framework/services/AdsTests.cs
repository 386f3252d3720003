/*
 * Plays the game's ads manager through simulated time and compares what callers hear with the
 * saved counter and the event log. Tests that must choose the SDK's events go through StartWith,
 * which puts a FakeAds into the platform; the others start the game without one and reach the
 * LocalAds it then uses. Verdicts and loads are checked after ServicesGame.Run has let time pass,
 * so the tests alternate between telling and running.
 */
using Engine;

namespace OrrisKit.Tests;

public sealed class AdsTests
{
    /// <summary>
    /// A reward counts only when it comes before Hidden. Without a reward event the time decides:
    /// 14 seconds earn nothing, 15 do, and 905 are too many again.
    /// </summary>
    [Theory]
    // what the SDK reports, seconds after the start, and what the asker hears
    [InlineData(new[] { RewardedAdEvent.ReceivedReward, RewardedAdEvent.Hidden }, 5, true)]
    [InlineData(new[] { RewardedAdEvent.Hidden, RewardedAdEvent.ReceivedReward }, 5, false)]
    [InlineData(new[] { RewardedAdEvent.Hidden }, 14, false)]
    [InlineData(new[] { RewardedAdEvent.Hidden }, 15, true)]
    [InlineData(new[] { RewardedAdEvent.Hidden }, 905, false)]
    [InlineData(new[] { RewardedAdEvent.FailedToDisplay }, 20, false)]
    public void WhoeverAsksForAVideoHearsOnceWhetherItWasEarned(RewardedAdEvent[] events, double after, bool isEarned)
    {
        var sdk = StartWith(new FakeAds());
        var heard = new List<bool>();

        GameMaster.MaxSdkAdsManager!.ShowRewardedVideo(heard.Add, "research");
        ServicesGame.Run(after, 1);
        sdk.Tell(events);
        ServicesGame.Run(1);

        // Comparing the whole list also catches a second verdict, which would make it longer.
        Assert.Equal([isEarned], heard);
        // A video that failed to display must leave the counter at 0 and no finished event in the
        // log.
        var wasSeen = events[0] != RewardedAdEvent.FailedToDisplay;
        Assert.Equal(wasSeen ? 1 : 0, GameMaster.Settings!.LoadAdsCounter());
        Assert.Equal(wasSeen, ServicesGame.Told().Contains($"hosted: rewarded_ad_finished (isSuccess={isEarned}, placement=research)"));
    }

    /// <summary>
    /// The order of the list matters: the second caller is refused while the first video is still
    /// open, so its False stands before the first one's True.
    /// </summary>
    [Fact]
    public void ASecondRequestDoesNotTakeTheFirstOneSReward()
    {
        var sdk = StartWith(new FakeAds());
        var heard = new List<string>();

        GameMaster.MaxSdkAdsManager!.ShowRewardedVideo(isEarned => heard.Add("first " + isEarned), "research");
        GameMaster.MaxSdkAdsManager.ShowRewardedVideo(isEarned => heard.Add("second " + isEarned), "age");
        ServicesGame.Run(1);
        sdk.Tell(RewardedAdEvent.ReceivedReward, RewardedAdEvent.Hidden);
        ServicesGame.Run(1);

        Assert.Equal(["second False", "first True"], heard);
    }

    [Fact]
    public void FailedLoadsWaitLongerAndLonger()
    {
        var sdk = StartWith(new FakeAds());
        // The wait doubles from 2 to 64 seconds and stays there. Each round looks half a second
        // before and after the wait: for 8, nothing new at 7.5 and exactly one more load at 8.5.
        foreach (var wait in new[] { 2, 4, 8, 16, 32, 64, 64 })
        {
            var before = sdk.Loads;
            sdk.Tell(RewardedAdEvent.LoadFailed);
            ServicesGame.Run(wait - 0.5, 0.25);
            Assert.Equal(before, sdk.Loads);
            ServicesGame.Run(1, 0.25);
            Assert.Equal(before + 1, sdk.Loads);
        }

        // A successful load starts the series again: the next failure waits about 2 seconds
        // instead of 64, so 2.5 are enough.
        sdk.Tell(RewardedAdEvent.Loaded, RewardedAdEvent.LoadFailed);
        var loads = sdk.Loads;
        ServicesGame.Run(2.5, 0.25);
        Assert.Equal(loads + 1, sdk.Loads);
    }

    [Theory]
    [InlineData(6, true)]
    [InlineData(3, false)]
    public void TheGameSOwnBreakPaysOnlyToItsEnd(double closedAfter, bool isEarned)
    {
        ServicesGame.Start();
        ServicesGame.StartServices();
        var ads = (LocalAds)PlatformServices.Current.Ads;
        var heard = new List<bool>();
        Assert.False(GameMaster.MaxSdkAdsManager!.IsRewardedVideoReady());
        ServicesGame.Run(1.5);
        Assert.True(GameMaster.MaxSdkAdsManager.IsRewardedVideoReady());

        GameMaster.MaxSdkAdsManager.ShowRewardedVideo(heard.Add, "research");
        ServicesGame.Run(closedAfter);
        // The break may be gone by now, hence the null check. Closed after 3 seconds it pays
        // nothing, after 6 it does.
        ads.Intermission?.Close();
        ServicesGame.Run(0.2);

        Assert.Equal([isEarned], heard);
        Assert.Null(ads.Intermission);
    }

    [Fact]
    public void SmallPaymentsAreReportedTogetherAndEveryStepOnce()
    {
        var sdk = StartWith(new FakeAds());

        // The sum of 0.00008 is still held back; 0.00003 more makes 0.00011, which goes out as one
        // value.
        Pay(0.00004, 0.00004);
        Assert.DoesNotContain(ServicesGame.Told("hosted"), static told => told.Contains("ad_impression"));
        Pay(0.00003);
        Assert.Contains(ServicesGame.Told("hosted"), static told => told.Contains("ad_impression") && told.Contains("value=0.00011"));

        // The total is now 1.31011. The steps passed on the way must come in rising order and
        // once, also when a small payment follows the big one.
        Pay(1.3, 0.01);
        var steps = ServicesGame.Told("engine").Where(static told => told.Contains("lifetime")).Select(static told => told[^4..]);
        Assert.Equal(["0005", "0010", "0020", "0030", "0040", "0050", "0075", "0100", "0125"], steps);

        void Pay(params double[] amounts)
        {
            foreach (var amount in amounts)
                sdk.Pay(amount);
            ServicesGame.Run(0.1);
        }
    }

    [Fact]
    public void TheBannerComesNowAndThenAndHasItsRoomOnlyWhileItIsThere()
    {
        ServicesGame.Start();
        var margins = new List<float>();
        GameMaster.MaxSdkAdsManager!.ShowBannerAd(BannerPosition.TopCenter, margins.Add);
        Assert.Empty(margins);
        ServicesGame.StartServices();
        var ads = (LocalAds)PlatformServices.Current.Ads;
        var impressions = 0;
        // A strip that pays nothing adds 1 and any other payment 100, so a wrong revenue spoils
        // the count compared below.
        ads.RevenuePaid += (_, paid) => impressions += paid is { Revenue: 0 } ? 1 : 100;

        GameMaster.MaxSdkAdsManager.ShowBannerAd(BannerPosition.TopCenter, margins.Add);
        GameMaster.MaxSdkAdsManager.ShowBannerAd(BannerPosition.TopCenter, margins.Add);
        ServicesGame.Run(28, 0.25);
        // The tap after 28 seconds delays the strip's leaving: it is still there after 31 and gone
        // after 36.
        Tap();
        ServicesGame.Run(3, 0.25);
        Assert.True(ads.IsStripVisible, "Nothing moves under the player's finger.");
        ServicesGame.Run(5, 0.25);
        Assert.False(ads.IsStripVisible);
        var hint = ads.StripNumber;
        ServicesGame.Run(600, 0.25);
        Assert.Equal((true, hint + 1), (ads.IsStripVisible, ads.StripNumber));
        GameMaster.MaxSdkAdsManager.HideBannerAds();
        GameMaster.MaxSdkAdsManager.HideBannerAds();
        ServicesGame.Run(700, 0.25);

        // Two entries of -120 come with the first strip, 0 when it leaves, -120 with the next one
        // and 0 when it is hidden. The second hide adds nothing.
        Assert.Equal([-120, -120, 0, -120, 0], margins);
        // This comes to 2, one impression for each of the two strips.
        Assert.Equal(ads.StripNumber - hint + 1, impressions);
        Assert.Equal((false, hint + 1), (ads.IsStripVisible, ads.StripNumber));

        static void Tap()
        {
            Input.ReportButton(true);
            Input.ReportButton(false);
        }
    }

    private static FakeAds StartWith(FakeAds sdk)
    {
        ServicesGame.Start(new PlatformServices { Ads = sdk, CrashReporter = new CrashNotes() });
        ServicesGame.StartServices();
        return sdk;
    }
}
