namespace TarvelLogic;

/// <summary>
/// The game's clock, in seconds since 1970. Ticks, saves and local pauses go by the device's time; what the server dates goes
/// by <see cref="ServerTimestamp"/>, which every answer of the server sets right.
/// </summary>
public static class Timer
{
    /// <summary>For so long after his last visit a guild's leader counts as present. Resets count 86400 seconds.</summary>
    public static int DayLenghtInSeconds = 86380;

    /// <summary>So long the server's time is believed without another answer.</summary>
    private const double SecondsSure = 3600;

    /// <summary>By so much the server's clock is ahead of the device's.</summary>
    private static readonly PerGame<double> ServerDifference = new();

    /// <summary>The device's time of the last answer.</summary>
    private static readonly PerGame<double> LastAnswer = new();

    /// <summary>Without a fresh answer nobody knows whether much time has passed or the device's clock has leapt.</summary>
    public static bool IsServerTimeSure => Math.Abs(CleanTimestamp() - LastAnswer.Value) < SecondsSure;

    public static DateTime Epoch() => DateTime.UnixEpoch;

    public static double CleanTimestamp() => (Time.UtcNow - DateTimeOffset.UnixEpoch).TotalSeconds;

    public static double Timestamp() => CleanTimestamp();

    /// <summary>An answer without a time stamp tells nothing about the server's clock.</summary>
    public static void UpdateServerTimestamp(double serverTimestamp)
    {
        if (serverTimestamp > 0)
            (ServerDifference.Value, LastAnswer.Value) = (serverTimestamp - CleanTimestamp(), CleanTimestamp());
    }

    public static double ServerTimestamp() => CleanTimestamp() + ServerDifference.Value;

    /// <summary>Midnight of the device's UTC day, corrected like every moment of the server.</summary>
    public static double DayTimestamp() => (Time.UtcNow.UtcDateTime.Date - DateTime.UnixEpoch).TotalSeconds + ServerDifference.Value;

    /// <summary>Midnight where the player lives, so many days from today.</summary>
    public static double LocalDayTimestamp(int day)
    {
        var midnight = UnixTimeStampToDateTime(ServerTimestamp()).Date.AddDays(day);
        return (midnight - DateTime.UnixEpoch - Time.Clock.LocalTimeZone.GetUtcOffset(midnight)).TotalSeconds;
    }

    public static int DailyResetSecondsLeft(bool serverTs) => Math.Max(0, (int)(DayTimestamp() + OnceADay.Day - Now(serverTs)));

    public static int GetSecondsLeft(double timestamp, bool useServerTimestamp) =>
        (int)Math.Min(int.MaxValue, Math.Ceiling(Math.Max(0, timestamp - Now(useServerTimestamp))));

    /// <summary>Until what was taken then can be had again, see <see cref="Tarvello.Contract.RestRule"/>.</summary>
    public static int GetRestLeft(double takenAt, double rest, bool useServerTimestamp) =>
        (int)Math.Min(int.MaxValue, Math.Ceiling(RestRule.SecondsLeft(takenAt, rest, Now(useServerTimestamp))));

    /// <summary>In local time. A value too large for seconds is taken as milliseconds.</summary>
    public static DateTime UnixTimeStampToDateTime(double unixTimeStamp)
    {
        try
        {
            return ToLocalTime(DateTime.UnixEpoch.AddSeconds(unixTimeStamp));
        }
        catch (ArgumentOutOfRangeException)
        {
            return ToLocalTime(DateTime.UnixEpoch.AddSeconds(unixTimeStamp / 1000));
        }

        static DateTime ToLocalTime(DateTime moment) => TimeZoneInfo.ConvertTimeFromUtc(moment, Time.Clock.LocalTimeZone);
    }

    private static double Now(bool isServerTime) => isServerTime ? ServerTimestamp() : Timestamp();
}
