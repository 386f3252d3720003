/*
 * Feeds fixed values to four static rules and compares what comes back, without a server. Texts go
 * through ChatTextRule.Clean and NicknameRule.Check, pairs of saves through SaveOrder.IsAhead, and
 * a weighted table through LootRule.Draw. No case leaves anything behind for the next, so most new
 * cases need just another row.
 */
using Tarvello.Contract;

namespace Tarvello.Server.Tests;

/// <summary>The rules that game and server share.</summary>
public sealed class RulesTests
{
    /// <summary>
    /// Line breaks and outer spaces shrink, invisible characters alone leave an empty text, six
    /// stacked accents become three, and the direction mark goes. The last row must come out
    /// unchanged, with its emoji and angle brackets.
    /// </summary>
    [Theory]
    [InlineData("  one\nline ", "one line")]
    [InlineData("\u200b\u200b", "")]
    [InlineData("\u3164 \u2800", "")]
    [InlineData("a\u0301\u0301\u0301\u0301\u0301\u0301b", "a\u0301\u0301\u0301b")]
    [InlineData("turned \u202eround", "turned round")]
    [InlineData("👩‍🚀 ❤️ 👍🏽 สวัสดีครับ नमस्ते שלום <b>", "👩‍🚀 ❤️ 👍🏽 สวัสดีครับ नमस्ते שלום <b>")]
    public void AChatLineShowsWhatCanBeSeen(string written, string shown) => Assert.Equal(shown, ChatTextRule.Clean(written));

    private static readonly DateTime Evening = new(2030, 5, 1, 20, 0, 0);

    /// <summary>
    /// A row gives experience, save number and hour of the given save, then those of the held one.
    /// 80 against 50 wins although number 110 is below 900. 50.2 against 50.4 counts as no gain, so
    /// number 300 beats 200. Between two saves of number 0 the hour decides.
    /// </summary>
    [Theory]
    // One device, which uploaded its save number 100 and played on to 160.
    [InlineData("the upload, after more play", 50, 100, 20, 50, 160, 22, 0)]
    [InlineData("the upload, while the device's clock was a year behind", 50, 100, 20, 50, 160, -8760, 0)]
    [InlineData("the upload, made while the clock was hours ahead", 50, 100, 26, 50, 160, 21, 0)]
    [InlineData("the upload, on the device that lost everything", 50, 100, 20, 0, 2, 30, 1)]
    [InlineData("the upload, nothing played since", 50, 100, 20, 50, 100, 20, 0)]
    // A second device went on from number 100.
    [InlineData("the device that has gained more", 80, 110, 21, 50, 900, 30, 1)]
    [InlineData("without a gain, the device that was played longer", 50.2, 300, 21, 50.4, 200, 30, 1)]
    // Saves of the time before they were counted.
    [InlineData("the newer of two uncounted ones", 50, 0, 21, 50, 0, 20, 1)]
    [InlineData("an uncounted one from the future", 50, 0, 9000, 50, 1, 20, 0)]
    public void OfTwoSavesTheOneThatHasComeFurtherGoesOn(
        string name, double experience, long number, double hour, double heldExperience, long heldNumber, double heldHour, int isAhead)
    {
        var given = new SaveProgress(experience, number, Seconds(hour));
        var held = new SaveProgress(heldExperience, heldNumber, Seconds(heldHour));
        Assert.True(SaveOrder.IsAhead(given, held) == (isAhead == 1), name);
        // Two equal saves may both say no. If both could say yes, the outcome would depend on
        // which one is asked about first.
        Assert.False(SaveOrder.IsAhead(given, held) && SaveOrder.IsAhead(held, given), name);

        // Hours count from midnight of that day, so -8760 lands 365 days earlier.
        static double Seconds(double hour) => (Evening.Date.AddHours(hour) - DateTime.UnixEpoch).TotalSeconds;
    }

    /// <summary>
    /// Null means accepted. Length is counted as seen, from 3 to 12: twelve dinosaurs pass though
    /// they take 24 chars, and three invisible characters are too short. A joiner passes inside the
    /// family emoji but not between Latin letters.
    /// </summary>
    [Theory]
    [InlineData("Ann", null)]
    [InlineData("Дино~1", null)]
    [InlineData("Zoë\u0308x", null)]
    [InlineData("नमस्ते", null)]
    [InlineData("می\u200cخواهم", null)]
    [InlineData("🦕🦖👨\u200d👩\u200d👧", null)]
    [InlineData("❤\ufe0f❤\ufe0f❤\ufe0f", null)]
    [InlineData("🦕🦕🦕🦕🦕🦕🦕🦕🦕🦕🦕🦕", null)]
    [InlineData("An", "ALERT_NICK_TOO_SHORT")]
    [InlineData("🦕🦖", "ALERT_NICK_TOO_SHORT")]
    [InlineData("\u200d\u200d\u200d", "ALERT_NICK_TOO_SHORT")]
    [InlineData("\u3164\u3164\u3164", "ALERT_NICK_TOO_SHORT")]
    [InlineData("\u2800\u2800\u2800", "ALERT_NICK_TOO_SHORT")]
    [InlineData("\ufe0f\ufe0f\ufe0f", "ALERT_NICK_TOO_SHORT")]
    [InlineData("\u115f\u115f\u115f", "ALERT_NICK_TOO_SHORT")]
    [InlineData("Annabelle1234", "ALERT_NICK_TOO_LONG")]
    [InlineData("An na", "ALERT_NICK_CONTAINS_SPACE_CHAR")]
    [InlineData("<b>Ann", "ALERT_NICK_CONTAINS_NONALPHANUMERIC_CHAR")]
    [InlineData("Ann\u200dbel", "ALERT_NICK_CONTAINS_NONALPHANUMERIC_CHAR")]
    [InlineData("Ann\u202e", "ALERT_NICK_CONTAINS_NONALPHANUMERIC_CHAR")]
    [InlineData("Ann\u3164", "ALERT_NICK_CONTAINS_NONALPHANUMERIC_CHAR")]
    [InlineData("Ann\ufe0f", "ALERT_NICK_CONTAINS_NONALPHANUMERIC_CHAR")]
    [InlineData("Ann\U000E0061", "ALERT_NICK_CONTAINS_NONALPHANUMERIC_CHAR")]
    [InlineData("Ann\U000E0100", "ALERT_NICK_CONTAINS_NONALPHANUMERIC_CHAR")]
    [InlineData("Ann\u00a0", "ALERT_NICK_CONTAINS_NONALPHANUMERIC_CHAR")]
    public void ANameIsSeenAsItIs(string name, string? fault) => Assert.Equal(fault, NicknameRule.Check(name));

    [Fact]
    public void PackagesHoldWhatTheirWeightsPromise()
    {
        var table = new Dictionary<int, Dictionary<int, double>> { [900] = new() { [1] = 2 }, [100] = new() { [1] = 1, [2] = 5 } };
        var won = LootRule.Draw(table, 10_000, new Random(3));
        Assert.InRange(won[2] / 5, 850, 1150);
        // Item 2 comes five at a time, so won[2] / 5 is the number r of draws of the lighter
        // package. Item 1 then totals 2 * (10,000 - r) + r, which is exactly 20,000 - r.
        Assert.Equal(20_000 - won[2] / 5, won[1]);
        Assert.Empty(LootRule.Draw(null, 5, Random.Shared));
        Assert.Empty(LootRule.Draw(table, 0, Random.Shared));
    }
}
