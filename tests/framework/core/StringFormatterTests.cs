/*
 * Tests the conversion of numbers, durations, names and marked-up text into display strings, and
 * the CSV parser. Most tests are tables of input and expected output, with the edge cases as rows
 * of their own. The expected strings use the decimal point and the comma of en-US, so the
 * constructor sets that culture and Dispose restores the former one. The TestGame supplies the
 * settings from which FormatCurrency takes its notation.
 */
using System.Globalization;
using SkiaSharp;

namespace OrrisKit.Tests;

public class StringFormatterTests : IDisposable
{
    private readonly TestGame _game = new();
    /// <summary>
    /// Field initializers run before the constructor body, so this holds the culture from before
    /// the switch.
    /// </summary>
    private readonly CultureInfo _culture = CultureInfo.CurrentCulture;

    public StringFormatterTests() => CultureInfo.CurrentCulture = CultureInfo.GetCultureInfo("en-US");

    public void Dispose()
    {
        CultureInfo.CurrentCulture = _culture;
        _game.Dispose();
    }

    /// <summary>
    /// The last row guards the sign change: 2147483648 seconds do not fit into an int, yet must
    /// come out as 596523 hours, 14 minutes and 8 seconds.
    /// </summary>
    [Theory]
    [InlineData(0, "0:00")]
    [InlineData(-5, "-0:05")]
    [InlineData(65, "1:05")]
    [InlineData(3599, "59:59")]
    [InlineData(3600, "1:00:00")]
    [InlineData(-3725, "-1:02:05")]
    [InlineData(86400, "24:00:00")]
    [InlineData(int.MinValue, "-596523:14:08")]
    public void Stopper(int seconds, string text) => Assert.Equal(text, StringFormatter.Stopper(seconds));

    /// <summary>
    /// The letters switch on the four bool arguments, in the order r, f, l, w. Without f, a clock
    /// is shown up to and including 86400 seconds, and for negative times. Zero hours are written
    /// only if minutes follow: 86460 gives "1d 0h 1m" but 86401 gives "1d 1s". With r a time of
    /// days stops at the hours.
    /// </summary>
    [Theory]
    [InlineData(86400, "", "24:00:00")]
    [InlineData(86401, "", "1d 1s")]
    [InlineData(86460, "", "1d 0h 1m")]
    [InlineData(90061, "", "1d 1h 1m 1s")]
    [InlineData(-90061, "", "-25:01:01")]
    [InlineData(-90061, "f", "-1d 1h 1m 1s")]
    [InlineData(90061, "r", "1d 1h")]
    [InlineData(3 * 86400 + 18 * 60 + 44, "r", "3d 0h")]
    [InlineData(3 * 86400 + 44, "r", "3d")]
    [InlineData(90061, "l", "1 day 1 hour 1 minute 1 second")]
    [InlineData(2 * 86400 + 3 * 3600, "lr", "2 days 3 hours")]
    [InlineData(3725, "f", "1h 2m 5s")]
    [InlineData(3725, "fw", "1h")]
    [InlineData(125, "fw", "2m 5s")]
    [InlineData(0, "f", "")]
    public void Durations(int seconds, string flags, string text) => Assert.Equal(
        text,
        StringFormatter.TimeWithSymbols(seconds, flags.Contains('r'), flags.Contains('f'), flags.Contains('l'), flags.Contains('w')));

    /// <summary>
    /// The suffix is chosen before rounding: 999999 becomes 999.999 thousand and then "1000k". Past
    /// the last suffix, "zz", the exponent takes over. Negative amounts are not shortened, and
    /// -0.04 loses its minus when it rounds to zero.
    /// </summary>
    [Theory]
    [InlineData(5, "5", "5", "5.0")]
    [InlineData(999.44, "999", "999", "999.4")]
    [InlineData(1500, "1.5k", "1.5e3", "1.5k")]
    [InlineData(12345, "12.35k", "1.2e4", "12.35k")]
    [InlineData(999999, "1000k", "1.0e6", "1000k")]
    [InlineData(2.5e129, "2.5zz", "2.5e129", "2.5zz")]
    [InlineData(1e140, "1.0e140", "1.0e140", "1.0e140")]
    [InlineData(double.PositiveInfinity, "∞", "∞", "∞")]
    [InlineData(-1500, "-1500", "-1500", "-1500.0")]
    [InlineData(-0.04, "0", "0", "0.0")]
    [InlineData(-0.7, "-1", "0", "-0.7")]
    public void Amounts(double value, string metric, string scientific, string withDigit)
    {
        Assert.Equal(metric, StringFormatter.FormatCurrency(value));
        Assert.Equal(withDigit, StringFormatter.FormatCurrency(value, true));
        // The two checks above need the notation that the settings start with, so the switch comes
        // after them.
        GameMaster.Settings!.SetCurrencyNotation(CurrencyNotation.Scientific);
        Assert.Equal(scientific, StringFormatter.FormatCurrency(value));
    }

    [Fact]
    public void Numbers()
    {
        // Halves go to the even neighbour: 12.5 becomes 12 and 13.5 becomes 14.
        Assert.Equal(["25%", "12%", "14%", "100%", "0%"], new[] { 0.25, 0.125, 0.135, 1, -0.001 }.Select(StringFormatter.FormatToPercents));
        // The next unit begins just above half of it, so 512 stays in bytes and 513 is "0.5KB". PB
        // is the largest: 2^63 / 2^50 = 8192.
        Assert.Equal(["512.0Bytes", "0.5KB", "1.5KB", "1.0MB", "8,192.0PB"], new[] { 512, 513, 1536, 1048576, long.MaxValue }.Select(StringFormatter.FormatSize));
        Assert.Equal(["MCMXCIV", "MMMM", "XIV", "IX", "", ""], new[] { 1994, 4000, 14, 9, 0, -3 }.Select(StringFormatter.ToRoman));
        Assert.Equal("st nd rd th th th th st th th th", string.Join(' ', new[] { 1, 2, 3, 4, 11, 12, 13, 21, 111, 112, 0 }.Select(StringFormatter.ToOccurrenceSuffix)));
        Assert.Equal(["007", "07"], [StringFormatter.AddLeadingZeros(7, 3), StringFormatter.AddLeadingZeros(7, 1)]);
        // The alpha comes last: 192 is C0.
        Assert.Equal("#FF8000C0", StringFormatter.GetColorInHex(new SKColor(255, 128, 0, 192)));
    }

    [Fact]
    public void Words()
    {
        Assert.Equal("Hell Mine", StringFormatter.SplitCamelCase("HellMine"));
        Assert.Equal("hell_mine", StringFormatter.UnderscoreCamelCase("HellMine"));
        Assert.Equal("ab_1", StringFormatter.AlphanumericWithUnderscoreOnly("a-b_ 1é"));
        Assert.Equal("one two", StringFormatter.TruncateAtWord("one two three", 8));
        // The dots are not counted in the limit of 8. Without a space to cut at, as in the next
        // line, the word itself is cut.
        Assert.Equal("one two...", StringFormatter.TruncateAtWord("one two three", 8, true));
        Assert.Equal("onetw", StringFormatter.TruncateAtWord("onetwothree", 5));
        Assert.Equal("short", StringFormatter.TruncateAtWord("short", 8, true));
        // The second argument is a whole prefix, removed once. As a set of characters it would
        // leave nothing.
        Assert.Equal("bab", StringFormatter.TrimStart("abbab", "ab"));
        Assert.Equal("abb", StringFormatter.TrimEnd("abbab", "ab"));
    }

    [Theory]
    [InlineData("<b>Big</b> <color=#fff>white</color> <size=20>word</size>", "Big white word")]
    [InlineData("5 < 6 and <color=#fff", "5 < 6 and <color=#fff")]
    [InlineData("<nobr>a b</nobr>", "<nobr>a b")]
    [InlineData("<sprite name=\"jule\">12", "12")]
    public void TagsAreStripped(string text, string bare) => Assert.Equal(bare, TextMeshProStringTagStripper.RemoveRichText(text));

    /// <summary>
    /// The fields of all rows come in one flat list. Quotes protect a comma, doubled quotes give
    /// one, and a comma at the very end still opens an empty field.
    /// </summary>
    [Fact]
    public void CsvFields() => Assert.Equal(
        ["id", "text", "1", "a, \"b\"", "2", ""],
        CsvHelper.Parse("id,text\r\n1,\"a, \"\"b\"\"\"\r\n2,"));
}
