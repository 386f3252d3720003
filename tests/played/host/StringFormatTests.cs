/*
 * Checks how amounts, times and dates are turned into text or parts, and what skipping a wait
 * costs, with values chosen at the edges where the result changes.
 */
namespace Tarvello.Tests;

public sealed class StringFormatTests
{
    /// <summary>
    /// Metric rounds 999.9 up to 1000 but gives it no suffix, while scientific cuts it to 999.
    /// Suffixes end with zz: 1e132 looks the same in both notations. A small negative amount loses
    /// its sign.
    /// </summary>
    [Theory]
    [InlineData(-0.4, "0", "0")]
    [InlineData(999, "999", "999")]
    [InlineData(999.9, "1000", "999")]
    [InlineData(1000, "1k", "1.0e3")]
    [InlineData(1010, "1.01k", "1.0e3")]
    [InlineData(999999, "1000k", "1.0e6")]
    [InlineData(1234567, "1.23m", "1.2e6")]
    [InlineData(1e18, "1e", "1.0e18")]
    [InlineData(1e21, "1aa", "1.0e21")]
    [InlineData(1e129, "1zz", "1.0e129")]
    [InlineData(1e132, "1.0e132", "1.0e132")]
    [InlineData(double.PositiveInfinity, "∞", "∞")]
    public void AmountsFollowTheChosenNotation(double amount, string metric, string scientific)
    {
        using var game = new PlayedGame();
        // The notation is kept in the game's settings, so a game has to be started first.
        game.Start();
        GameManager.Settings.SetCurrencyNotation(CurrencyNotation.Metric);
        Assert.Equal(metric, StringFormat.FormatCurrency(amount));
        GameManager.Settings.SetCurrencyNotation(CurrencyNotation.Scientific);
        Assert.Equal(scientific, StringFormat.FormatCurrency(amount));
    }

    /// <summary>
    /// Hours don't turn into days: 90000 seconds are 25 hours. Without hours the same value shows
    /// 00:00.
    /// </summary>
    [Theory]
    [InlineData(3725, "01:02:05", "02:05")]
    [InlineData(90000, "25:00:00", "00:00")]
    [InlineData(0, "00:00:00", "00:00")]
    public void CountdownsLookLikeClocks(double seconds, string withHours, string withoutHours) =>
        Assert.Equal((withHours, withoutHours), (StringFormat.Stoper(seconds, false), StringFormat.Stoper(seconds, true)));

    /// <summary>Sums of small parts end just below a whole number.</summary>
    [Theory]
    [InlineData(0.9999998, "1s")]
    [InlineData(1.9, "1.9s")]
    [InlineData(9.97, "10s")]
    [InlineData(59.4, "59s")]
    [InlineData(59.9999, "1:00")]
    [InlineData(3725, "1:02:05")]
    public void TimesAreShortAndRounded(double seconds, string text) => Assert.Equal(text, StringFormat.Duration(seconds));

    [Fact]
    public void TheCalendarCountsMonthsByTheirOwnLength()
    {
        // One month after 31 January is 28 February, at 10:00. From there to 1 March, 9:00, 23
        // hours are left.
        var difference = DateTimeSpan.CompareDates(new DateTime(2027, 3, 1, 9, 0, 0), new DateTime(2027, 1, 31, 10, 0, 0));
        Assert.Equal(new DateTimeSpan(0, 1, 0, 23, 0, 0, 0), difference);
    }

    /// <summary>
    /// One second above half an hour or an hour costs no further gem.
    /// </summary>
    [Theory]
    [InlineData(30, 1)]
    [InlineData(1800, 30)]
    [InlineData(1801, 30)]
    [InlineData(3600, 45)]
    [InlineData(3601, 45)]
    [InlineData(7200, 65)]
    public void NotWaitingCostsGems(int seconds, int gems) => Assert.Equal(gems, TarvelLogic.Settings.GetCostForTime(seconds));
}
