/*
 * Shows a rewarded break over the running game and either sits it out or leaves it by the button
 * or the back key. The callback must be heard exactly once, with true only for whoever stayed, and
 * no card or popup may remain.
 */
using Engine;
using OrrisKit;

namespace Tarvello.Tests;

public sealed class AdViewsTests
{
    [Theory]
    [InlineData("stay", true)]
    [InlineData("tap", false)]
    [InlineData("back key", false)]
    public void ABreakCoversTheGameAndPaysWhoeverStays(string what, bool isEarned)
    {
        using var game = new PlayedGame().Play();
        var ads = GameMaster.MaxSdkAdsManager!;
        game.Until(ads.IsRewardedVideoReady, "No break is ready.");
        var heard = new List<bool>();

        ads.ShowRewardedVideo(heard.Add, "research");
        game.Wait(1);
        Assert.NotNull(Card());
        if (what == "tap")
            Card()!.Find("Leave")!.Get<Button>()!.Click();
        if (what == "back key")
        {
            Input.ReportKey(Key.Escape, true);
            Input.ReportKey(Key.Escape, false);
        }

        game.Wait(0.1);
        Assert.Equal(what == "stay", Card() != null);
        // Together with the waits above this makes 5.6 seconds, by which a break that nobody left
        // must have ended by itself.
        game.Wait(4.5);

        Assert.Equal([isEarned], heard);
        Assert.Null(Card());
        Assert.False(GameMaster.PopupManager.IsAnythingOpened());
        Assert.Empty(game.Errors);
    }

    private static SceneObject? Card() => Scenes.Root.Find("Intermission/Card");
}
