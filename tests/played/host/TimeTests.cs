/*
 * Moves the clock by hand and compares what was paid or offered with the seconds that passed.
 * Advance jumps over time, while Frame and Wait let the game act on it. A gap below 900 seconds is
 * paid by the tick, a longer one reloads the game and becomes an offer to claim. The ranges leave
 * room for the time that the frames take themselves. The rounding test runs without a played game
 * and sets the shared clock directly, so it has to put it back.
 */
namespace Tarvello.Tests;

/// <summary>Every second is paid once, whatever the clock does.</summary>
public sealed class TimeTests
{
    /// <summary>
    /// Has to be a whole number, because Earn casts it to long.
    /// </summary>
    private const double PerSecond = 10;

    [Fact]
    public void AnAbsenceOfAQuarterOfAnHourReloadsTheGameAndIsNotPaidByTheTick()
    {
        using var game = new PlayedGame().Play();
        Earn();
        var before = GameManager.Pocket.Jules.Amount;
        game.Clock.Advance(899);
        game.Frame();
        Assert.True(GameManager.IsPlaying);
        // 899 seconds at 10 each are 8990, and up to two more seconds may pass in the frames.
        Assert.InRange(GameManager.Pocket.Jules.Amount - before, 899 * PerSecond, 901 * PerSecond);

        before = GameManager.Pocket.Jules.Amount;
        game.Clock.Advance(900);
        game.Frame();
        Assert.False(GameManager.IsPlaying);
        game.Until(static () => GameManager.IsPlaying, "The game does not come back.");
        game.Wait(1);
        // The tick may pay three seconds at most, which is 30, and not the 9000 of the absence.
        Assert.InRange(GameManager.Pocket.Jules.Amount - before, 0, 3 * PerSecond);
    }

    /// <summary>The game ends while the income of a night is offered: closed by the player, or killed before it could save.</summary>
    [Theory]
    [InlineData(true, false)]
    [InlineData(true, true)]
    [InlineData(false, true)]
    public void WhatAnAbsenceEarnedWaitsUntilItIsClaimed(bool isSaved, bool isKilled)
    {
        using var game = new PlayedGame().Play();
        Earn();
        game.Close();
        // The rate is taken from the first offer and not from PerSecond, so the later checks hold
        // whatever rate an offer uses.
        var perSecond = ComeBackAfter(1000).BasicCurrency / 1000;
        Assert.True(perSecond > 0);
        if (isSaved)
            game.Wait(1);
        if (isKilled)
            game.Kill();
        game.Close();

        var offered = ComeBackAfter(500);
        // 1000 and 500 seconds make 1500, give or take 10. The first offer was not claimed and
        // must be contained in the second, saved or not.
        Assert.InRange(offered.BasicCurrency, 1490 * perSecond, 1510 * perSecond);
        var before = GameManager.Pocket.Jules.Amount;
        offered.Claim(false);
        Assert.Equal(offered.BasicCurrency, GameManager.Pocket.Jules.Amount - before, 1.0);
        game.Wait(0.1);
        game.Kill();
        // Only the last 100 seconds are offered now. The claim must have been saved within the 0.1
        // seconds before the kill, or the old income would be offered again.
        Assert.InRange(ComeBackAfter(100).BasicCurrency, 90 * perSecond, 110 * perSecond);
        Assert.True(GameManager.Pocket.Jules.Amount >= before + offered.BasicCurrency);

        PassiveIncomeInformation ComeBackAfter(double seconds)
        {
            PassiveIncomeInformation? found = null;
            game.Clock.Advance(seconds);
            game.Start();
            // The handler is added after the start and before the first wait, so it is there when
            // the offer is announced. Found stays null until there is one.
            EventManager.OnPassiveIncomeStateChanged += () => GameManager.BackgroundBehaviour.TryGetPasivIncomeInformation(out found);
            game.Until(() => found != null && GameManager.IsPlaying, "Nothing is offered.");
            return found!;
        }
    }

    /// <summary>He was away since he left the other device, not since this one took him.</summary>
    [Fact]
    public void WhoLoadsHisPlayerFromTheCloudIsPaidForTheTimeAway()
    {
        using var game = new PlayedGame().Play();
        Earn();
        var stored = DataObject<Player>.CopyDataInternal(GameManager.Player)!;
        stored.Experience += 10;
        // The stored player was last seen 600 seconds ago, which at 10 each makes 6000 unclaimed.
        // The check allows 20 either way.
        stored.Timestamp = Timer.Timestamp() - 600;
        GameManager.TryOverridePlayer(stored, true);
        game.Until(static () => GameManager.IsPlaying, "The game does not come back.");
        Assert.InRange(GameManager.Player.UnclaimedIncome, 598 * PerSecond, 602 * PerSecond);
    }

    [Fact]
    public void AClockThatIsSetBackTakesNothingAndTheGameGoesOnSaving()
    {
        using var game = new PlayedGame().Play();
        Earn();
        game.Wait(1);
        var before = GameManager.Pocket.Jules.Amount;
        game.Clock.Advance(-7200);
        game.Wait(1);
        Assert.True(GameManager.Pocket.Jules.Amount >= before);
        GameManager.Player.Experience = 4321;
        // The game has to save by itself in this time, with the clock two hours back. The kill
        // saves nothing, so 4321 can only come from there.
        game.Wait(31);
        game.Kill();
        game.Play();
        Assert.Equal(4321, GameManager.Player.Experience);
    }

    [Theory]
    [InlineData(0.2, 1)]
    [InlineData(-50, 0)]
    [InlineData(59.5, 60)]
    public void SecondsLeftAreRoundedUp(double ahead, int left)
    {
        // Stands 30 seconds before midnight UTC, which is what the daily reset has to report.
        var clock = new ManualClock(DateTimeOffset.UnixEpoch.AddDays(20000).AddSeconds(-30));
        Time.Clock = clock;
        try
        {
            Runtime.Start();
            Assert.Equal(left, Timer.GetSecondsLeft(Timer.Timestamp() + ahead, false));
            Assert.Equal(30, Timer.DailyResetSecondsLeft(false));
            // A server time of zero is not taken over: the server's time stays equal to the local
            // one. The call below, 120 seconds ahead, does shift it.
            Timer.UpdateServerTimestamp(0);
            Assert.Equal(Timer.Timestamp(), Timer.ServerTimestamp());
            Timer.UpdateServerTimestamp(Timer.Timestamp() + 120);
            Assert.Equal(120, Timer.ServerTimestamp() - Timer.Timestamp(), 0.001);
        }
        finally
        {
            Time.Clock = TimeProvider.System;
        }
    }

    /// <summary>One creature that earns steadily.</summary>
    private static void Earn()
    {
        GameManager.IncomeObjects.Refresh([new IncomeObjectModel { Id = 1, IncomeCurrencyType = CurrencyType.Basic, InitialAmountPerSecond = (long)PerSecond, TimeForIncome = 1 }]);
        // The key must be the Id of the model above.
        GameManager.Iteration.BoughtIncomeObjects![1] = 1;
    }
}
