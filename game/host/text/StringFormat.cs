using System.Globalization;

namespace TarvelLogic;

/// <summary>Writes amounts, countdowns and times as the game's screens show them.</summary>
public static class StringFormat
{
    private const string Endless = "∞";
    private const double LongestWritten = 1e12;

    private static readonly NumberFormatInfo Groups = new() { NumberGroupSeparator = "\u00a0" };

    /// <summary>By the power of 1000 that was divided out.</summary>
    private static readonly string[] CurrencySuffixes =
    [
        "", "k", "m", "g", "t", "p", "e",
        "aa", "ab", "bb", "bc", "cc", "cd", "dd", "de", "ee", "ef",
        "ff", "fg", "gg", "gh", "hh", "hi", "ii", "ij", "jj", "jl",
        "ll", "ln", "nn", "no", "oo", "op", "pp", "pr", "rr", "rs",
        "ss", "tt", "uu", "vv", "xx", "yy", "zz",
    ];

    public static string FormatCurrency(double value)
    {
        if (double.IsInfinity(value))
            return value > 0 ? Endless : "-" + Endless;
        return GameManager.Settings.GetCurrencyNotation() == CurrencyNotation.Metric ? Metric(value) : Scientific(value);
    }

    public static string FormatJulesCurrency(double value) => FormatCurrency(value);

    public static string FormatWattsCurrency(double value) => FormatCurrency(value);

    /// <summary>Few are paid at a time, so each is shown as long as there is room: 1 530.</summary>
    public static string FormatPremiumCurrency(double value) => value is >= 1000 and < 100_000 ? Grouped(value) : FormatCurrency(value);

    /// <summary>Each unit of it counts, as with experience: 21 732 622. Beyond a trillion nobody reads that.</summary>
    public static string Grouped(double number) => number < LongestWritten ? Math.Floor(number).ToString("#,0", Groups) : FormatCurrency(number);

    public static string FormatItemAmount(int amount) => "x" + FormatCurrency(amount);

    /// <summary>How long something takes, and how long it still takes: 1.9s, 45s, 1:30, 1:02:05.</summary>
    public static string Duration(double seconds) => seconds switch
    {
        < 9.95 => seconds.ToString("0.#", Translations.Culture) + TimeLetters.Second,
        < 59.5 => seconds.ToString("0", CultureInfo.InvariantCulture) + TimeLetters.Second,
        _ => StringFormatter.Stopper((int)Math.Min(int.MaxValue, Math.Round(seconds))),
    };

    /// <summary>The time left where there is room for five signs: 0:45, 29:58, 1:59h, 12d.</summary>
    public static string TimeLeft(int seconds) => Math.Max(0, seconds) switch
    {
        < 3600 and var left => $"{left / 60}:{left % 60:D2}",
        < 100 * 3600 and var left => $"{left / 3600}:{left / 60 % 60:D2}{TimeLetters.Hour}",
        var left => $"{left / 86400}{TimeLetters.Day}",
    };

    /// <summary>A countdown with all its digits, for places that must not change their width.</summary>
    public static string Stoper(double timeLeft, bool withoutHours)
    {
        var seconds = (long)timeLeft;
        var clock = $"{seconds / 60 % 60:D2}:{seconds % 60:D2}";
        return withoutHours ? clock : $"{seconds / 3600:D2}:{clock}";
    }

    /// <summary>English alone doesn't say whether the day or the month comes first, so there the month has its name.</summary>
    public static string Day(DateTime date) => Translations.Culture.TwoLetterISOLanguageName is "en" or "iv"
        ? date.ToString("d MMM yyyy", CultureInfo.InvariantCulture)
        : date.ToString("d", Translations.Culture);

    public static string TimeTillNowShort(double timestamp) => TimeTillNowShort(OrrisKit.Timer.DateFromTimestamp(timestamp, DateTimeKind.Utc));

    /// <summary>By the server's clock, as what the server says about others.</summary>
    /// <param name="time">In UTC: local time leaps by an hour twice a year.</param>
    public static string TimeTillNowShort(DateTime time) => DateTimeSpan.CompareDates(time, OrrisKit.Timer.DateFromTimestamp(Timer.ServerTimestamp(), DateTimeKind.Utc)) switch
    {
        { Years: > 0 } or { Months: > 0 } or { Days: > 30 } => GameManager.Language.Get("DAYS_SHORT", ">30"),
        { Days: > 0 and var days } => GameManager.Language.Get("DAYS_SHORT", days),
        { Hours: > 0 and var hours } => GameManager.Language.Get("HOURS_SHORT", hours),
        { Minutes: > 0 and var minutes } => GameManager.Language.Get("MINS_SHORT", minutes),
        _ => GameManager.Language.Get("LAST_ACTIVE_NOW"),
    };

    public static string Round(float value, int decimalPlaces) =>
        Math.Round((double)value, decimalPlaces, MidpointRounding.ToEven).ToString("0.###############", CultureInfo.InvariantCulture);

    /// <summary>Two decimals, cut short rather than rounded.</summary>
    public static string FormatFloatString(float value) => value.ToString("N5", Translations.Culture)[..^3];

    /// <summary>Place of the n-th occurrence, or -1.</summary>
    public static int GetNthIndex(string? s, char t, int n)
    {
        for (var i = 0; i < s?.Length; i++)
        {
            if (s[i] == t && --n == 0)
                return i;
        }

        return -1;
    }

    private static string Metric(double value)
    {
        if (!(value >= 1000))
            return Whole(value);
        var rest = value;
        var power = 0;
        while (rest >= 1000)
        {
            rest /= 1000;
            power++;
        }

        return power < CurrencySuffixes.Length ? rest.ToString("0.##", Translations.Culture) + CurrencySuffixes[power] : Scientific(value);
    }

    /// <summary>What rounds to nothing has no sign.</summary>
    private static string Whole(double value) => value.ToString("0", CultureInfo.InvariantCulture) is var text && text == "-0" ? "0" : text;

    private static string Scientific(double value)
    {
        if (double.IsNaN(value))
            Log.Error("the value is NaN");
        return value < 1000
            ? Whole(Math.Truncate(value))
            : value.ToString("#.0e0", Translations.Culture);
    }
}
