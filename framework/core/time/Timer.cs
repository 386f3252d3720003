using System.Runtime.CompilerServices;
using Cronos;
using Engine;

namespace OrrisKit;

/// <summary>
/// The framework's clock: the device's time, corrected by what the framework API said last. Moments are Unix seconds with
/// fractions; 0 stands for "no such moment".
/// </summary>
public static class Timer
{
    private const int KeptTexts = 10_000;
    private static readonly double FirstSecond = Math.Ceiling((DateTime.MinValue - DateTime.UnixEpoch).TotalSeconds);
    private static readonly double LastSecond = Math.Floor((DateTime.MaxValue - DateTime.UnixEpoch).TotalSeconds) - 1;

    /// <summary>Countdown texts by their whole seconds.</summary>
    private static readonly Dictionary<int, string> SecondsToString = [];
    private static LanguageTranslation? _languageOfKept;

    /// <summary>The seconds that each label shows.</summary>
    private static readonly ConditionalWeakTable<Label, StrongBox<int>> RefreshSec = [];

    private static readonly PerGame<double> ServerDifference = new();

    public static double CleanTimestamp() => (Time.UtcNow - DateTimeOffset.UnixEpoch).TotalSeconds;

    public static void UpdateServerTimestamp(double serverTimestamp) => ServerDifference.Value = serverTimestamp - CleanTimestamp();

    public static double ServerTimestamp() => CleanTimestamp() + ServerDifference.Value;

    /// <summary>Midnight of the device's UTC day, corrected like every other moment.</summary>
    public static double DayTimestamp() => TimestampFromDate(Time.UtcNow.UtcDateTime.Date) + ServerDifference.Value;

    public static double DaysToTimestamps(int daysCount) => daysCount * 24.0 * 60 * 60;

    public static int GetSecondsLeft(double timestamp) =>
        (int)Math.Min(int.MaxValue, Math.Ceiling(Math.Max(0, timestamp - ServerTimestamp())));

    /// <summary>In local time. A value too large for seconds is taken as milliseconds.</summary>
    public static DateTime UnixTimeStampToDateTime(double unixTimeStamp) =>
        Date(unixTimeStamp > LastSecond ? unixTimeStamp / 1000 : unixTimeStamp).ToLocalTime();

    public static DateTime DateFromTimestamp(double timestamp, DateTimeKind kind)
    {
        var date = Date(timestamp);
        return kind == DateTimeKind.Utc ? date : date.ToLocalTime();
    }

    /// <summary>Takes the date as UTC whatever it says of itself.</summary>
    public static double TimestampFromDate(DateTime date) => (date - DateTime.UnixEpoch).TotalSeconds;

    public static double TimestampFromFirestoreTimestamp(DateTimeOffset? firestoreTimestamp) =>
        firestoreTimestamp is { } stamp ? TimestampFromDate(stamp.UtcDateTime) : 0;

    public static double TimestampFromFirestoreTimestamp(object? firestoreTimestamp)
    {
        if (firestoreTimestamp == null)
            Log.Error("given firestoreTimestamp is null, returning 0");
        return TimestampFromFirestoreTimestamp(firestoreTimestamp as DateTimeOffset?);
    }

    /// <summary>When a five-field cron expression (UTC) comes due next, after the server's now.</summary>
    public static double TimeToReset(string expression) =>
        Evaluate(expression, static cron => cron.GetNextOccurrence(ServerNow()) is { } next ? TimestampFromDate(next) : 0);

    /// <summary>When the expression came due last within the past year.</summary>
    public static double LastOccurenceTimestamp(string? expression) =>
        Evaluate(expression, static cron => TimestampFromDate(LastOccurrence(cron, ServerNow().AddYears(-1), Time.UtcNow.UtcDateTime)));

    public static string GetSecLeftString(int sec)
    {
        var language = Translations.Instance?.Translation;
        if (language == _languageOfKept && SecondsToString.TryGetValue(sec, out var text))
            return text;
        if (language != _languageOfKept || SecondsToString.Count >= KeptTexts)
            SecondsToString.Clear();
        _languageOfKept = language;
        return SecondsToString[sec] = StringFormatter.TimeWithSymbols(sec);
    }

    public static void UpdateOnlyIfChanged(ref int lastSec, int sec, Action? onUpdate)
    {
        if (lastSec == sec)
            return;
        lastSec = sec;
        onUpdate?.Invoke();
    }

    /// <summary>Writes a countdown into a label, when its second has changed.</summary>
    /// <param name="langTag">Key of a text with the clock icon as {0} and the time as {1}.</param>
    public static void Update(Label txt, int sec, string clockIcon, string langTag)
    {
        if (RefreshSec.TryGetValue(txt, out var shown))
        {
            if (shown.Value == sec)
                return;
            shown.Value = sec;
        }
        else
        {
            RefreshSec.Add(txt, new StrongBox<int>(sec));
        }

        txt.Text = Translations.Instance?.Get(langTag, clockIcon, StringFormatter.TimeWithSymbols(sec, rounded: true)) ?? "";
    }

    /// <summary>What lies beyond the calendar is its first or last moment; what is no number is the beginning of all timestamps.</summary>
    private static DateTime Date(double timestamp) =>
        double.IsNaN(timestamp) ? DateTime.UnixEpoch : DateTime.UnixEpoch.AddSeconds(Math.Clamp(timestamp, FirstSecond, LastSecond));

    private static DateTime ServerNow() => DateFromTimestamp(ServerTimestamp(), DateTimeKind.Utc);

    private static double Evaluate(string? expression, Func<CronExpression, double> find)
    {
        try
        {
            return find(CronExpression.Parse(expression!));
        }
        catch (Exception exception) when (exception is CronFormatException or ArgumentException or InvalidOperationException)
        {
            Log.Error("Couldn't parse cron expression: " + expression);
            return 0;
        }
    }

    /// <summary>Looks back in growing steps, since an expression for every minute has half a million moments in a year.</summary>
    private static DateTime LastOccurrence(CronExpression cron, DateTime from, DateTime to)
    {
        for (var span = TimeSpan.FromHours(1); ; span *= 8)
        {
            var start = to - span;
            var isLast = start <= from;
            var found = cron.GetOccurrences(isLast ? from : start, to).ToList();
            if (found.Count > 0 || isLast)
                return found.Last();
        }
    }
}
