/*
 * Plays the daily calendar and the chest of the daily tasks in a whole game, with a clock that the
 * tests move. Two of the tests claim something, let a varying number of frames pass, kill the game
 * and start it again, then compare what the player owns with what he owned before. The others
 * watch when the calendar opens by itself and what holds it back. Most of them call Begin first,
 * since the calendar stays shut until then; Owned counts the presents and checks the game's own
 * notes on the way.
 */
namespace Tarvello.Tests;

/// <summary>Whenever the game is killed, and also over midnight, a present that the server has given arrives once.</summary>
public sealed class DailyClaimTests
{
    private const double Day = 86400;

    private static DailyLoginCalendar Calendar => GameManager.DailyLoginCalendar;

    private static bool IsOpen => GameMaster.PopupManager.IsOpened(PopAbleType.DailyCalendar);

    [Fact]
    public void ThePresentOfTheDayComesOnceHoweverLateTheAnswer()
    {
        using var game = new PlayedGame().Play();
        Begin();
        // From noon to shortly before midnight, so that the next start is on another day.
        game.Clock.Advance(43_180 - 120);
        game.Until(static () => GameManager.IsPlaying, "The game does not come back.");
        // The frames decide how far the claim gets before the kill: with 0 not one more frame is
        // played after it.
        foreach (var (index, frames) in new[] { 0, 1, 2, 3, 5, 10, 60, 60 }.Index())
        {
            var before = Owned();
            Calendar.ClaimCurrentDay(null);
            for (var i = 0; i < frames; i++)
                game.Frame();
            game.Kill();
            // The index chooses the pause and not the frames, so the two rounds of 60 frames
            // differ: index 6 stays away for 20 seconds, index 7 for 600.
            game.Clock.Advance(index % 2 == 0 ? 20 : 600);
            game.Play();
            game.Wait(5);
            var given = Owned() - before;
            // Either is right after an early kill, as the claim may not have reached the server; 2
            // would mean that one claim was paid twice.
            Assert.True(given is 0 or 1, $"Killed after {frames} frames: {given} presents came.");
            // Without this the test would also pass if no claim ever came through.
            Assert.True(frames < 60 || given == 1, "The server has given nothing.");
            // What the server has not given on this day can still be had, and nothing else.
            var isOffered = GameManager.Backend.LoggedInUser!.IsDailyLoginClaimable;
            Calendar.ClaimCurrentDay(null);
            game.Wait(1);
            // If nothing came and the day is still open, this makes one present; if one came and a
            // new day has begun meanwhile, it makes two.
            Assert.Equal(before + given + (isOffered ? 1 : 0), Owned());
            // The 700 seconds make room for the longer pause of 600 and the 6 of waiting, so that
            // the leap does not pass over a whole day.
            game.Clock.Advance(Day - 700);
            game.Until(static () => GameManager.IsPlaying, "The game does not come back.");
            game.Until(static () => GameManager.Backend.LoggedInUser!.IsDailyLoginClaimable, "No new day begins.", 90);
        }
    }

    [Fact]
    public void TheFirstOneComesWhenItIsUnlockedAndThePlayerIsBackInTheWorld()
    {
        using var game = new PlayedGame().Play();
        game.Until(static () => GameManager.Backend.IsLoggedIn, "Nobody logs in.");
        game.Wait(3);
        Assert.False(IsOpen);
        Screens.Open(PopAbleType.IncomeObjects);
        // Only now, with a screen already open: earlier, the calendar could open before anything
        // held it back.
        Begin();
        game.Wait(3);
        Assert.False(IsOpen);
        GameMaster.PopupManager.HideAll();
        game.Until(static () => IsOpen, "It waits for a new record.", 5);
    }

    [Fact]
    public void TheCalendarOpensByItselfAlsoWhenTheDayChangesDuringPlay()
    {
        using var game = new PlayedGame().Play();
        Begin();
        game.Restart();
        game.Until(static () => IsOpen, "Nothing is offered at the start.");
        // With the present taken there is nothing left to offer today, so the calendar has to stay
        // shut until midnight.
        Calendar.ClaimCurrentDay(null);
        game.Wait(1);
        GameMaster.PopupManager.Hide(PopAbleType.DailyCalendar);
        game.Wait(2);
        Assert.False(IsOpen);
        // Some play all day. Their device's clock may be wrong: the server's midnight counts.
        while (game.Clock.GetUtcNow().Hour != 23)
            Pass(800);
        // Steps of 800 seconds are shorter than an hour and cannot leap over hour 23. Here they
        // shrink to 60, so that the loop ends within about a minute after midnight.
        while (game.Clock.GetUtcNow().Hour == 23)
        {
            Assert.False(IsOpen);
            Pass(60);
        }

        game.Until(static () => IsOpen, "The new day brings nothing.", 90);

        void Pass(double seconds)
        {
            game.Clock.Advance(seconds);
            game.Frame();
        }
    }

    [Fact]
    public void TheCalendarWaitsWhileThePlayerReadsWhatTheNightHasEarned()
    {
        using var game = new PlayedGame().Play();
        Begin();
        // Gives the day of absence something to earn, so that the income popup comes up and the
        // calendar has to wait for it.
        GameManager.Iteration.BoughtIncomeObjects![1] = 5;
        game.Restart(Day);
        game.Until(static () => GameMaster.PopupManager.IsOpened(PopAbleType.PassiveIncomePopup), "The night has earned nothing.");
        game.Wait(2);
        Assert.False(IsOpen);
        GameMaster.PopupManager.GetCurrentPopup<PassiveIncomePopupBehaviour>()!.OnClickClaim();
        game.Until(static () => IsOpen, "Nothing is offered afterwards.");
    }

    /// <summary>An event counts the chest before it opens.</summary>
    [Fact]
    public void AChestThatAnEventCollectsOpensOncePerDay()
    {
        using var game = new PlayedGame().Play();
        var opened = 0;
        foreach (var frames in new[] { 0, 1, 2, 3, 5, 10, 60 })
        {
            game.Wait(0.2);
            EventSamples.Run(4);
            // With all tasks claimed the milestone is within reach.
            GameManager.Player.ClaimedDailyTasks = [.. GameManager.DailyTasks.GetAll().Select(static task => task.Id)];
            GameManager.SaveImmediate();
            var before = Berries();
            GameManager.DailyTasks.ClaimMilestone(1);
            // The second tap is too fast.
            GameManager.DailyTasks.ClaimMilestone(1);
            for (var i = 0; i < frames; i++)
                game.Frame();
            game.Kill();
            // Sometimes the answer comes with the new day.
            game.Clock.Advance(frames is 1 or 5 ? Day : 10);
            game.Play();
            game.Wait(5);
            // A chest brings 3 of item 12, so a gain of 3 is one chest and 6 would be two. A part
            // of a chest, such as 1 of 3, fails the check below as well.
            var came = (Berries() - before) / 3;
            Assert.True(came is 0 or 1, $"Killed after {frames} frames: {came} chests opened.");
            opened += (int)came;
            // Where the day has not changed, a chest that did not come must still be there to
            // claim. After 1 and 5 frames a day has passed, and the old chest cannot be asked for
            // again.
            if (frames is not (1 or 5) && came == 0)
            {
                Assert.False(GameManager.DailyTasks.IsMilestoneClaimed(1));
                EventSamples.Run(4);
                GameManager.DailyTasks.ClaimMilestone(1);
                game.Wait(2);
                Assert.Equal(before + 3, Berries());
            }

            game.Clock.Advance(Day);
            game.Until(static () => GameManager.IsPlaying, "The game does not come back.");
            game.Wait(0.2);
            Assert.False(GameManager.DailyTasks.IsMilestoneClaimed(1));
        }

        // Counts only what the claims before the kills brought, not the second tries; otherwise
        // seven rounds without any chest would pass.
        Assert.True(opened > 0);

        static double Berries() => GameManager.Player.GetInventory().GetAmount(12);
    }

    /// <summary>He has come far enough for the calendar.</summary>
    private static void Begin()
    {
        GameManager.Player.BoughtIncomeObjects = 200;
        // Saved at once, or a kill or restart soon afterwards could lose it.
        GameManager.SaveImmediate();
    }

    /// <summary>By what he owns. The days that the game has noted have to say the same.</summary>
    private static int Owned()
    {
        var days = Calendar.GetAllDays().FindAll(static day => day.IsClaimed());
        var all = days.SelectMany(static day => day.Reward!.ItemIdsAmount).GroupBy(static entry => entry.Key, static entry => entry.Value);
        // Rewards of the same item are added up: days with 2 and 3 of it require 5 in his
        // possession. This holds only as long as nothing else in the test gives or takes these
        // items.
        foreach (var (item, amount) in all.Select(static group => (group.Key, group.Sum())))
            Assert.Equal(amount, GameManager.Items.GetItem(item)!.GetOwnedAmount());
        // The calendar stands one day past those claimed: with 3 claimed it shows day 4.
        Assert.Equal(days.Count, Calendar.GetCurrentCalendarDay() - 1);
        return days.Count;
    }
}
