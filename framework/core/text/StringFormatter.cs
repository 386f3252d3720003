/*
 * Turns numbers, durations, amounts, sizes, dates and identifiers into text. Durations pass from
 * TimeWithSymbols to Stopper and on to Clock when they are short enough; only the form with
 * symbols uses the shared builder. FormatCurrency clears tiny values and hands the rest to the
 * scientific or the metric writer, as the settings say. Dates and sizes follow
 * Translations.Culture, while Round and the amounts with a metric suffix keep the invariant
 * decimal point.
 */
using System.Globalization;
using System.Text;
using System.Text.RegularExpressions;
using Engine;
using SkiaSharp;

namespace OrrisKit;

/// <summary>Numbers, times, sizes and dates as players read them.</summary>
public static partial class StringFormatter
{
    private const int SecondsInDay = 86400;
    private const int SecondsInHour = 3600;

    /// <summary>Takes the sign from what was rounded to nothing, and changes no other number.</summary>
    private const float PlainZero = 0;

    /// <summary>One builder for every duration, since countdowns write many.</summary>
    private static readonly StringBuilder TimeBuilder = new();

    /// <summary>By the power of 1000 that was divided out.</summary>
    private static readonly string[] _currencySuffixes =
    [
        "", "k", "m", "g", "t", "p", "e", "aa", "ab", "bb", "bc", "cc", "cd", "dd", "de", "ee", "ef", "ff", "fg", "gg", "gh", "hh",
        "hi", "ii", "ij", "jj", "jl", "ll", "ln", "nn", "no", "oo", "op", "pp", "pr", "rr", "rs", "ss", "tt", "uu", "vv", "xx", "yy", "zz",
    ];

    private static readonly string[] SizeSuffixes = ["Bytes", "KB", "MB", "GB", "TB", "PB"];

    private static readonly (int Value, string Letters)[] RomanDigits =
    [
        (1000, "M"), (900, "CM"), (500, "D"), (400, "CD"), (100, "C"), (90, "XC"),
        (50, "L"), (40, "XL"), (10, "X"), (9, "IX"), (5, "V"), (4, "IV"), (1, "I"),
    ];

    /// <summary>65 gives 1:05.</summary>
    public static string Clock(int seconds)
    {
        // Widened to long because Math.Abs throws for int.MinValue.
        var absolute = Math.Abs((long)seconds);
        // Minutes run on past 59, so 3725 gives 62:05.
        return $"{(seconds < 0 ? "-" : "")}{absolute / 60}:{absolute % 60:00}";
    }

    /// <summary>3725 gives 1:02:05; below an hour as <see cref="Clock"/>.</summary>
    public static string Stopper(int totalSeconds)
    {
        var absolute = Math.Abs((long)totalSeconds);
        if (absolute < SecondsInHour)
            return Clock(totalSeconds);
        return $"{(totalSeconds < 0 ? "-" : "")}{absolute / SecondsInHour}:{absolute % SecondsInHour / 60:00}:{absolute % 60:00}";
    }

    /// <summary>90061 gives 1d 1h 1m 1s. Up to a day it is written as <see cref="Stopper"/> unless symbols are forced.</summary>
    public static string TimeWithSymbols(
        int totalSeconds, bool rounded = false, bool forceSymbols = false, bool longSymbols = false, bool withoutMinutesAndSeconds = false)
    {
        // Exactly one day still counts as short and gives 24:00:00. Negative durations also end
        // here however long they are: -90061 gives -25:01:01.
        if (totalSeconds <= SecondsInDay && !forceSymbols)
            return Stopper(totalSeconds);

        var absolute = Math.Abs((long)totalSeconds);
        var days = absolute / SecondsInDay;
        var hours = absolute % SecondsInDay / SecondsInHour;
        var minutes = absolute % SecondsInHour / 60;
        var seconds = absolute % 60;

        // The builder is shared, so the last duration must go first, and two calls must not run at
        // the same time.
        TimeBuilder.Clear();
        if (totalSeconds < 0)
            TimeBuilder.Append('-');
        if (days > 0)
            AppendPart(days, "day", TimeLetters.Day, longSymbols);
        // A zero hour is written between days and minutes: 86460 gives 1d 0h 1m, while 86405 gives
        // 1d 5s.
        if (hours > 0 || (days > 0 && minutes > 0))
            AppendPart(hours, "hour", TimeLetters.Hour, longSymbols);
        // Below an hour the minutes and seconds stay even if they were to be left out, as nothing
        // else would remain to show.
        if (absolute < SecondsInHour || !withoutMinutesAndSeconds)
        {
            // Zero minutes are kept after hours, so 3605 with forced symbols gives 1h 0m 5s.
            // Rounding drops the minutes once there is a day, and the seconds from one hour on.
            if ((minutes > 0 || hours > 0) && !(rounded && days > 0))
                AppendPart(minutes, "minute", TimeLetters.Minute, longSymbols);
            if (seconds > 0 && !(rounded && absolute >= SecondsInHour))
                AppendPart(seconds, "second", TimeLetters.Second, longSymbols);
        }

        return TimeBuilder.ToString().TrimEnd();
    }

    /// <summary>Makes a negative value positive and says whether it was negative.</summary>
    public static bool MakeNonNegative(ref int value)
    {
        if (value >= 0)
            return false;
        value = -value;
        return true;
    }

    public static StringBuilder AddNegativeSign(bool negative, StringBuilder output) => negative ? output.Insert(0, "-") : output;

    /// <summary>An amount in the notation that the player chose.</summary>
    /// <param name="showDigitBeforeThousands">Below 1000, shows one decimal.</param>
    public static string FormatCurrency(double value, bool showDigitBeforeThousands = false)
    {
        // Dividing would never end.
        if (double.IsInfinity(value))
            return value > 0 ? "∞" : "-∞";
        // What would round to zero becomes plain zero, so -0.3 is written 0 and not -0. The limit
        // is half of the last digit shown.
        if (Math.Abs(value) < (showDigitBeforeThousands ? 0.05 : 0.5))
            value = 0;
        return GameMaster.Settings?.GetCurrencyNotation() == CurrencyNotation.Scientific
            ? FormatScientific(value, showDigitBeforeThousands)
            : FormatMetric(value, showDigitBeforeThousands);
    }

    /// <summary>0.25 gives 25%.</summary>
    public static string FormatToPercents(double value) => Percents(Round(value * 100, 0));

    public static string FormatToPercents(float value) => Percents(Round(value * 100, 0));

    /// <summary>Some languages leave a space before the sign.</summary>
    public static string Percents(string number) => number + (Translations.Instance?.Get("PERCENT_SIGN") ?? "%");

    /// <summary>
    /// Halves go to the even neighbour, so 2.5 gives 2 and 3.5 gives 4. Trailing zeros are not
    /// written, and more than 15 places throw.
    /// </summary>
    public static string Round(double value, int decimalPlaces) =>
        (Math.Round(value, decimalPlaces, MidpointRounding.ToEven) + PlainZero).ToString(CultureInfo.InvariantCulture);

    public static string Round(float value, int decimalPlaces) =>
        (MathF.Round(value, decimalPlaces, MidpointRounding.ToEven) + PlainZero).ToString(CultureInfo.InvariantCulture);

    /// <summary>The larger unit begins above 512 of the smaller: 513 bytes are 0.5KB.</summary>
    public static string FormatSize(long bytes)
    {
        decimal count = bytes;
        var unit = 0;
        // Math.Round takes a half to the even zero, so 512 bytes stay 512.0Bytes while 1536 become
        // 1.5KB. PB is the last unit whatever the size, and a negative count stays in Bytes.
        while (unit < SizeSuffixes.Length - 1 && Math.Round(count / 1024) >= 1)
        {
            count /= 1024;
            unit++;
        }

        return string.Format(Translations.Culture, "{0:n1}{1}", count, SizeSuffixes[unit]);
    }

    public static string ToRoman(int number)
    {
        var roman = new StringBuilder();
        // Takes the largest value as often as it fits, which needs the table in falling order:
        // 1994 gives M, CM, XC and IV. Zero and negative numbers give an empty text.
        foreach (var (value, letters) in RomanDigits)
        {
            for (; number >= value; number -= value)
                roman.Append(letters);
        }

        return roman.ToString();
    }

    /// <summary>The "st" of 1st.</summary>
    public static string ToOccurrenceSuffix(int integer) => (integer % 100, integer % 10) switch
    {
        (11 or 12 or 13, _) => "th",
        (_, 1) => "st",
        (_, 2) => "nd",
        (_, 3) => "rd",
        _ => "th",
    };

    public static string AddLeadingZeros(int number, int countOfCharactersToShow)
    {
        if (countOfCharactersToShow <= 1)
        {
            Log.Warning("Current minimum count of numbers in string is 2 !");
            countOfCharactersToShow = 2;
        }

        // Pads but never cuts: 7 with a width of 3 gives 007, and 1234 stays as it is.
        return number.ToString(CultureInfo.InvariantCulture).PadLeft(countOfCharactersToShow, '0');
    }

    /// <summary>The local time in so many seconds from now.</summary>
    public static string Date(int seconds, string dateFormat) => Date(Time.UtcNow.AddSeconds(seconds).LocalDateTime, dateFormat);

    public static string Date(double ts, string dateFormat) => Date(Timer.UnixTimeStampToDateTime(ts), dateFormat);

    public static string Date(DateTime dateToShow, string dateFormat) => dateToShow.ToString(dateFormat, Translations.Culture);

    public static string DateTimeToString(DateTime input) => InDeviceCulture(culture => input.ToString(culture));

    public static string FormatDouble(string format, double _double) => InDeviceCulture(culture => _double.ToString(format, culture));

    /// <summary>#RRGGBBAA.</summary>
    public static string GetColorInHex(SKColor color) => $"#{color.Red:X2}{color.Green:X2}{color.Blue:X2}{color.Alpha:X2}";

    /// <summary>HellMine gives Hell Mine.</summary>
    public static string SplitCamelCase(string input) => Capital().Replace(input, " $1").Trim();

    /// <summary>HellMine gives hell_mine.</summary>
    public static string UnderscoreCamelCase(string input) => InnerCapital().Replace(input, "_$0").ToLowerInvariant();

    public static string AlphanumericWithUnderscoreOnly(string str) =>
        string.Concat(str.Where(static letter => char.IsAsciiLetterOrDigit(letter) || letter == '_'));

    /// <summary>
    /// Removes one occurrence at most. The comparison follows culture rules, which can match texts
    /// of unequal length, so the cut is limited to the length of the text.
    /// </summary>
    public static string TrimStart(string str, string sStartValue) =>
        str.StartsWith(sStartValue, false, CultureInfo.InvariantCulture) ? str[Math.Min(str.Length, sStartValue.Length)..] : str;

    public static string TrimEnd(string str, string sEndValue) =>
        str.EndsWith(sEndValue, false, CultureInfo.InvariantCulture) ? str[..Math.Max(0, str.Length - sEndValue.Length)] : str;

    /// <summary>Cuts a long text at the last blank that fits.</summary>
    public static string? TruncateAtWord(string? input, int length, bool appendDots = false)
    {
        if (input == null || input.Length < length)
            return input;
        // The search starts at the index just behind the limit, so a word that ends right there is
        // kept: "Hell Mine deep" with 9 gives "Hell Mine".
        var blank = input.Length == 0 ? -1 : input.LastIndexOf(' ', Math.Min(length, input.Length - 1));
        // Without a blank, or with only a leading one, the text is cut at the length itself. The
        // dots come on top of it.
        var cut = input[..(blank > 0 ? blank : length)].Trim();
        return appendDots ? cut + "..." : cut;
    }

    /// <summary>Names the object and all that it hangs from, for messages.</summary>
    public static string TransformPath(SceneObject t) => t.Parent == null ? t.Name : TransformPath(t.Parent) + " -> " + t.Name;

    private static void AppendPart(long number, string unit, string letter, bool longSymbols)
    {
        TimeBuilder.Append(number);
        if (longSymbols)
            TimeBuilder.Append(' ').Append(unit).Append(number == 1 ? " " : "s ");
        else
            TimeBuilder.Append(letter).Append(' ');
    }

    private static string FormatScientific(double value, bool showDigitBeforeThousands)
    {
        if (double.IsNaN(value))
            Log.Error("the value is NaN");
        // 1234 gives 1.2e3. Negative amounts and NaN go on to the plain forms below.
        if (value >= 1000)
            return value.ToString("#.0e0", Translations.Culture);
        // Cuts the fraction off where the metric form rounds it: 2.7 gives 2 here and 3 there.
        return showDigitBeforeThousands
            ? value.ToString("F1", Translations.Culture)
            : (Math.Truncate(value) + PlainZero).ToString(CultureInfo.InvariantCulture);
    }

    private static string FormatMetric(double value, bool showDigitBeforeThousands)
    {
        // The negated comparison catches NaN as well; negative amounts of any size are also
        // written without a suffix.
        if (!(value >= 1000))
            return value.ToString(showDigitBeforeThousands ? "F1" : "0", Translations.Culture);
        var quotient = value;
        var thousands = 0;
        // 1234567 is divided twice, to 1.234567, and gives 1.23m. From 1000 to the power of 44 on
        // there is no suffix left, and the exponent form takes over.
        while (quotient >= 1000)
        {
            quotient /= 1000;
            thousands++;
        }

        return thousands < _currencySuffixes.Length
            ? quotient.ToString("0.##", CultureInfo.InvariantCulture) + _currencySuffixes[thousands]
            : value.ToString("#.0e0", Translations.Culture);
    }

    /// <summary>
    /// Writes in Translations.Culture, which is the device's own only where the languages agree. An
    /// unknown culture or a date outside its calendar leads to the invariant culture; a malformed
    /// format string throws again from the second call.
    /// </summary>
    private static string InDeviceCulture(Func<CultureInfo, string> write)
    {
        try
        {
            return write(Translations.Culture);
        }
        catch (Exception exception) when (exception is FormatException or ArgumentException)
        {
            return write(CultureInfo.InvariantCulture);
        }
    }

    /// <summary>
    /// Matches the first capital too, whose blank SplitCamelCase trims away. A run such as HTML
    /// falls apart into single letters.
    /// </summary>
    [GeneratedRegex("([A-Z])")]
    private static partial Regex Capital();

    /// <summary>
    /// Needs a character in front, which spares the first capital its underscore.
    /// </summary>
    [GeneratedRegex("(?<=.)([A-Z])")]
    private static partial Regex InnerCapital();
}
