/*
 * Follows a gift from the event or popup that presents it to the items in the inventory. Simple
 * gifts fly in and are taken with a tap, while those that can be multiplied open a window with a
 * choice of buttons. The last test uses the same flying slot for the question about the app. Waits
 * let the animations end, and several checks are made on purpose before they have.
 */
namespace Tarvello.Tests;

/// <summary>Gifts that fly over the world, and the window in which they are taken.</summary>
public sealed class GiftScreenTests
{
    private const int Berries = 12;

    [Fact]
    public void ASimpleGiftIsTakenOnceWithATapAndFreesItsPlace()
    {
        using var game = New();
        EventManager.OnDisplayGift.Invoke(Gift(isAvailableX5: false));
        game.Wait(3);
        var slot = game.Find("Flying Gift").Get<GiftBehaviour>()!;
        // The second call comes while the gift is still on display. It must pay nothing more, so
        // the three berries stay three, and the slot becomes free only after the animation.
        slot.ClaimGift();
        slot.ClaimGift();
        Assert.Equal((3, true), (game.Model.Inventory.GetAmount(Berries), slot.IsDisplayed));
        game.Wait(1);
        Assert.Equal((false, false), (slot.IsDisplayed, game.IsShown("Flying Gift")));
    }

    /// <summary>
    /// A plain claim gives the 3 berries. A video or VIP status gives five times as many, 15; the
    /// video costs one of the two tickets, and VIP costs none.
    /// </summary>
    [Theory]
    [InlineData("Front/Choices/Claim", 0, 3, 2)]
    [InlineData("Front/Choices/Claim for Video", 0, 15, 1)]
    [InlineData("Front/Choices/Claim as VIP", 5000, 15, 2)]
    public void AnOpenGiftIsTakenOnceOrFiveTimes(string button, double vipSeconds, double amount, double ticketsLeft)
    {
        using var game = New();
        // The validity is the moment at which VIP ends and not a length of time, so the seconds
        // are added to the server time; 0 means no VIP.
        game.Model.Login(new UserModel { UserId = "1", VipValidity = vipSeconds > 0 ? Timer.ServerTimestamp() + vipSeconds : 0 });
        game.Model.Inventory.AddItem(ScreensGame.VideoTicket, 2, 0);
        game.Show(PopAbleType.Gift, Gift(isAvailableX5: true));
        game.Wait(1);
        Assert.Equal((vipSeconds > 0, vipSeconds == 0), (game.IsShown("Front/Choices/Claim as VIP"), game.IsShown("Front/Choices/Claim for Video")));
        // The button is held on to before the first click, because the second one has to hit the
        // same button while the window is already closing.
        var clicked = game.Find(button).GetInChildren<TarvelloButton>().First();
        game.Click(button);
        clicked.Click();
        game.Wait(1);
        Assert.Equal((amount, ticketsLeft, false), (game.Model.Inventory.GetAmount(Berries), game.Model.Inventory.GetAmount(ScreensGame.VideoTicket), game.IsShown("Gift Window")));
    }

    [Fact]
    public void WhatIsInAGiftExplainsItselfAndIsStillThereAfterwards()
    {
        using var game = New();
        game.Show(PopAbleType.Gift, Gift(isAvailableX5: true));
        game.Wait(1);
        game.Click("Things/Berries");
        Assert.Equal("Berries", game.Text("Board/Name"));
        // Hides only the explanation on top. The gift window below must still be open for the
        // claim that follows.
        GameMaster.PopupManager.Hide();
        game.Wait(1);
        game.Click("Front/Choices/Claim");
        Assert.Equal(3, game.Model.Inventory.GetAmount(Berries));
    }

    /// <summary>Nobody is asked for a review that he can write nowhere.</summary>
    [Fact]
    public void TheQuestionForAReviewFliesInTooIfThereIsAPageForIt()
    {
        using var game = New();
        Economy.SetLevel(game.Model, 3);
        GameManager.Ages.SetAge(AgeType.Proterozoik);
        // Counts how often the question is raised, apart from whether it reaches the screen.
        // Without a page it must not be raised at all.
        var times = 0;
        EventManager.OnDisplayAppReview += () => times++;
        PlayWith("");
        Assert.Equal(0, times);
        PlayWith("https://store.example");
        Assert.Equal(1, times);
        game.Wait(3);
        game.Find("Flying Gift").Get<GiftBehaviour>()!.ClaimGift();
        // The popup does not open at a fixed time after the tap, so the test keeps waiting in
        // small steps until it is there.
        BusyMachine.Until(static () => GameMaster.PopupManager.IsOpened(PopAbleType.AppReview), static () => "Nobody asks for a review.", () => game.Wait(0.05));
        Assert.True(game.IsShown("Review"));

        void PlayWith(string page)
        {
            // The page needs to be set only while AppReview starts up. It is emptied right after,
            // so the shared deployment does not carry it further.
            Deployment.Current.StorePage = page;
            GameManager.AppReview.Initialize();
            Deployment.Current.StorePage = "";
            // The clock is moved by hand and the loop run once, which gives the question its
            // chance without real waiting.
            game.Model.Clock.Advance(121);
            EventManager.Loop.Invoke();
        }
    }

    private static Gift Gift(bool isAvailableX5) => new() { OfferedItems = new Reward { ItemIdsAmount = { [Berries] = 3 } }, IsAvailableX5 = isAvailableX5 };

    private static ScreensGame New() => new(ages: [new() { Id = 1, Type = AgeType.Archean }], items: [new ItemModel { Id = Berries, NameTag = "ITEM_BERRIES" }]);
}
