/*
 * Opens a page or sets up a part of one, changes balance, shop, player or clock underneath it, and
 * reads it again without opening it anew. The waits of 1.1 s give an open page time to refresh
 * itself, while the badge in the menu must follow the balance at once. Timestamps and durations
 * are in seconds. Several tests also compare positions or scroll offsets, since a refresh must not
 * move what the player is about to touch.
 */
namespace Tarvello.Tests;

/// <summary>Whoever leaves a page open reads there what is true now, and finds everything where it was.</summary>
public sealed class OpenPageTests
{
    /// <summary>
    /// The id of the event that doubles the experience in the test below.
    /// </summary>
    private const int DoubleStar = 9;
    private const double Day = 86400;

    [Fact]
    public void TheBigBangPromisesWhatItWouldBringNow()
    {
        using var game = new ScreensGame();
        GameManager.Config.LevelThresholds = [100, 200, 300];
        GameManager.Config.ExperiencePerWatt = 1;
        game.Model.Login(new UserModel { UserId = "1" });
        GameManager.Backend.NewEvents.TakeCalendar([new() { Id = DoubleStar, StartTs = Timer.DayTimestamp(), EndTs = Timer.DayTimestamp() + Day }]);
        game.Show(PopAbleType.BigBang);
        Assert.False(game.IsEnabled("Gain/Start"));
        var place = game.Find("Gain/Live On").Box.WorldCenter;
        // 60 watts give 60 experience, which the event doubles to 120. Only with the event is the
        // first threshold of 100 reached, so the start button shows that the bonus counts too.
        GameManager.Pocket.Watts.Initialize(60);
        game.Wait(1.1);
        Assert.Equal((true, "120", "(60 +100%)"), (game.IsEnabled("Gain/Start"), game.Text("Gain/Experience/Amount"), game.Text("Gain/Experience/In Event")));
        // It would bring a level now, but where a finger may be on its way to live on there is no big bang.
        Assert.Equal((true, place), (game.IsShown("Gain/Live On"), game.Find("Gain/Live On").Box.WorldCenter));
        // The event ends one day after the beginning of today, so it is over now and its line must
        // go.
        game.Model.Clock.Advance(Day);
        game.Wait(1.1);
        Assert.False(game.IsShown("Gain/Experience/In Event"));
    }

    /// <summary>Nobody has to look there now and then to see whether it is time.</summary>
    [Fact]
    public void TheMenuMarksABigBangThatBringsALevel()
    {
        using var game = new MainScreen();
        GameManager.Config.LevelThresholds = [100, 200];
        GameManager.Config.ExperiencePerWatt = 1;
        var badge = game.Find("Menu/Row/Big Bang/Badge").Get<BigBangBadgeBehaviour>()!;
        // At one experience per watt, 99 stays just below the threshold of 100 and the next watt
        // reaches it exactly, which is enough.
        GameManager.Pocket.Watts.AddSingle(99, true, true, Family.Unknown);
        Assert.False(badge.IsShown);
        GameManager.Pocket.Watts.AddSingle(1, true, true, Family.Unknown);
        Assert.True(badge.IsShown);
    }

    [Fact]
    public void TheEventsPageGoesOnToTheNextDay()
    {
        using var game = new MainScreen();
        // Two seconds before midnight in local time, so the wait of three seconds crosses into the
        // next day.
        game.Model.Clock.Set(new DateTime(2027, 3, 1, 23, 59, 58, DateTimeKind.Local));
        game.Show(PopAbleType.EventCalendar);
        var today = GameMaster.PopupManager.GetCurrentPopup<EventCalendarPopupBehaviour>()!._daysDates.SceneObject;
        Assert.Equal("1.3", today.Children[3].Get<EventCalendarCellBehaviour>()!._date.Text);
        game.Wait(3);
        // Today is the fourth cell. The cells are made anew at midnight and destroyed ones may
        // still be among the children, so they are left out before counting.
        Assert.Equal(("2.3", "Tuesday, 2 March 2027"), (today.Children.Where(static day => !day.IsDestroyed).ElementAt(3).Get<EventCalendarCellBehaviour>()!._date.Text, game.Text("Events/Date")));
    }

    [Fact]
    public void AnOfferThatHasEndedLeavesTheStageWhenThePlayerIsThere()
    {
        using var game = new ScreensGame();
        var now = Timer.Timestamp();
        GameManager.Shop.Update([new() { Id = 1, ShopProductId = "tide.chest", IsFeatured = true, FeatureSlot = 1, IsLimitedInTime = true, StartTimestamp = now, EndTimestamp = now + 5 }]);
        game.Show(PopAbleType.Shop);
        var list = game.Find("Shop/Contents/Treasures").GetInChildren<ScrollView>().First();
        // Scrolled away from the stage. The offer ends after 5 s, but after 7 s the stage must
        // still be there and the list must not have moved; it goes only after the list is scrolled
        // to 1.
        list.VerticalPosition = 0.5f;
        var (offset, isShown) = (list.Offset, game.IsShown("Treasures/Boards/Stage"));
        game.Wait(7);
        Assert.Equal((true, true, offset), (isShown, game.IsShown("Treasures/Boards/Stage"), list.Offset));
        list.VerticalPosition = 1;
        game.Wait(1.1);
        Assert.False(game.IsShown("Treasures/Boards/Stage"));
    }

    /// <summary>Two share a place. The one that only the server knows comes when the other has been taken.</summary>
    [Fact]
    public void EachPackageLiesOnTheBeachOnce()
    {
        using var game = new ScreensGame();
        var content = ShopProducts("tide.chest");
        GameManager.Shop.Update(content);
        // Both products ask for slot 1. Their ids are the lengths of their names, 10 and 12, and
        // the remote one is filed under 1012.
        GameManager.Shop.AddRemoteData(new ShopRemoteData { RemoteProducts = ShopProducts("server.chest").ToDictionary(static product => product.Id + 1000) });
        game.Show(PopAbleType.LimitedOffers);
        Assert.Equal((true, false), (game.IsShown("Washed Ashore/Large"), game.IsShown("Lower Row/Small")));
        // Changes the very product that the shop was given. The place becomes free, and the remote
        // product moves into it on the next refresh.
        content[0].IsFeatured = false;
        game.Wait(1.1);
        Assert.True(game.IsEnabled("Large/Buy"));
        Assert.Equal("FREE", game.Text("Large/Buy"));

        static List<ShopProduct> ShopProducts(string id) => [new() { Id = id.Length, ShopProductId = id, IsFeatured = true, FeatureSlot = 1 }];
    }

    [Fact]
    public void NobodySleepsAtTheFireWhileHeLooksAtIt()
    {
        using var game = new ScreensGame();
        game.Model.Login(new UserModel { UserId = "me" });
        foreach (var (id, isAsleep) in new[] { ("me", false), ("somebody", true) })
        {
            var face = new MemberFace(70);
            // Both were last active 50,000 s ago, nearly 14 hours, and differ only in their id.
            // The player who is logged in counts as awake all the same.
            face.Setup(new SafeUser(new SafeUserModel { UserId = id, LastActive = Timer.ServerTimestamp() - 50_000 }), null);
            Assert.Equal(isAsleep, face.IsAsleep);
        }
    }

    [Fact]
    public void OnesOwnValuesGrowOn()
    {
        using var game = new ScreensGame();
        game.Model.Login(new UserModel { UserId = "1" });
        game.Show(PopAbleType.Statistics);
        GameManager.Player.NumberOfResearches += 3;
        game.Wait(1.1);
        // Only the beginning is compared, as more text follows the number in the same label.
        Assert.StartsWith("3 ", game.Text("Research done/Values"));
    }
}
