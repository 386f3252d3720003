/*
 * Checks the currencies in the player's pocket: gains, taps, spending and the alert when something
 * is lacking. Initialize sets a starting balance, after which AddSingle and Spend change it and
 * update counters on the Player, such as total earnings and the piggy bank. The balance and the
 * reported gain are rounded separately, so they can differ.
 */
namespace Tarvello.Tests;

public sealed class PocketTests
{
    /// <summary>
    /// Without the flag a half goes to the even neighbour in the balance: 2.5 becomes 2 and 3.5
    /// becomes 4. With it, 7.9 is reported as 7, yet the balance rounds to 8.
    /// </summary>
    [Theory]
    [InlineData(0, 2.5, false, 2, 2.5)]
    [InlineData(0, 3.5, false, 4, 3.5)]
    [InlineData(10.25, 5, true, 15, 5)]
    [InlineData(0, 7.9, true, 8, 7)]
    public void AGainIsRoundedToTheBalanceButToldAsItIs(double before, double gain, bool round, double after, double told)
    {
        using var game = new ModelGame();
        game.Pocket.Watts.Initialize(before);
        Assert.Equal(told, game.Pocket.Watts.AddSingle(gain, true, round, Family.Unknown));
        Assert.Equal(after, game.Pocket.Watts.Amount);
        // The total grows by the reported gain, not by the change in balance.
        Assert.Equal(told, game.Player.TotalEarnedWatts);
    }

    [Fact]
    public void TheFirstTapsEarnOneEachAndAreCounted()
    {
        using var game = new ModelGame();
        Assert.Equal(1, game.Pocket.Click(false));
        Assert.Equal(1, game.Pocket.Click(true));
        Assert.Equal(2, game.Pocket.Jules.Amount);
        // Both taps pay, but the one made with true counts neither as a click nor towards the
        // daily task.
        Assert.Equal(1ul, game.Player.NumberOfClicks);
        Assert.Equal(1, game.Player.DailyTasksProgress![TaskType.TapTap]);
        Assert.Equal("1", game.Pocket.StringRepresentation!.ValueInString);
    }

    [Fact]
    public void SpentGemsFeedThePiggyBankAndAPriceTooHighChangesNothing()
    {
        using var game = new ModelGame(save: new GameSave { Config = new Config { PiggyBankModifier = 0.5f } });
        game.Pocket.Premium.Initialize(20);
        game.Pocket.Premium.Spend(9.9);
        Assert.Equal(10.1, game.Pocket.Premium.Amount, 9);
        // Only whole gems count for the bank: 9 of the 9.9, times 0.5, make 4.5. What can be paid
        // out is the whole part, 4.
        Assert.Equal(4.5f, game.Player.PiggyBank);
        Assert.Equal(4, game.Player.GetPiggyBankValue());
        game.Pocket.Premium.Spend(11);
        // NaN passes no ordinary comparison, so a price check has to refuse it explicitly or by
        // its form; otherwise the balance would become NaN as well.
        game.Pocket.Premium.Spend(double.NaN);
        Assert.Equal(10.1, game.Pocket.Premium.Amount, 9);
        game.Player.BreakPiggyBankSuccess();
        // The bank pays 4, so 10.1 becomes 14.1. The remaining 0.5 is lost when it is emptied.
        Assert.Equal(14.1, game.Pocket.Premium.Amount, 9);
        Assert.Equal(0, game.Player.PiggyBank);
    }

    [Theory]
    [InlineData(30, 45, 45)]
    [InlineData(30, 12, 30)]
    public void GemsNotedBesideAnOlderSaveAreKept(double saved, double noted, double expected)
    {
        using var game = new ModelGame();
        // The note has to be set before Initialize, which keeps the higher of the two amounts: 45
        // beats 30, 12 does not.
        GameMaster.Settings.Prem = noted;
        game.Pocket.Premium.Initialize(saved);
        Assert.Equal(expected, game.Pocket.Premium.Amount);
    }

    [Theory]
    [InlineData(CurrencyType.Basic, "NOT_ENOUGH_ENERGY_ALERT")]
    [InlineData(CurrencyType.Watts, "NOT_ENOUGH_POWDER_ALERT")]
    [InlineData(CurrencyType.Premium, "NOT_ENOUGH_GEMS_ALERT")]
    public void WhoeverLacksSomethingIsToldThePrice(CurrencyType type, string alert)
    {
        using var game = new ModelGame();
        var currency = game.Pocket.GetCurrencyByType(type)!;
        currency.Initialize(100);
        // A price equal to the balance can be paid and raises no alert.
        Assert.True(currency.IsEnoughWithAlert(100));
        Assert.Empty(game.Log);
        Assert.False(currency.IsEnoughWithAlert(500));
        Assert.Equal([alert], game.Alerts);
    }
}
