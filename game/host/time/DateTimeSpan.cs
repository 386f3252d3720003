/*
 * Splits the gap between two dates, given in either order, into whole years, then whole months,
 * then plain elapsed time.
 */
namespace TarvelLogic;

/// <summary>The difference of two dates as the calendar counts it.</summary>
public readonly record struct DateTimeSpan(int Years, int Months, int Days, int Hours, int Minutes, int Seconds, int Milliseconds)
{
    public static DateTimeSpan CompareDates(DateTime date1, DateTime date2)
    {
        var (from, to) = date1 < date2 ? (date1, date2) : (date2, date1);
        var years = Count(from, to, static (date, n) => date.AddYears(n));
        from = from.AddYears(years);
        var months = Count(from, to, static (date, n) => date.AddMonths(n));
        from = from.AddMonths(months);
        var rest = to - from;
        return new DateTimeSpan(years, months, rest.Days, rest.Hours, rest.Minutes, rest.Seconds, rest.Milliseconds);
    }

    /// <summary>
    /// Each try adds to the unchanged start, since stepping month by month would lose days: 31
    /// January plus two is 31 March, not 28 March by way of February.
    /// </summary>
    private static int Count(DateTime from, DateTime to, Func<DateTime, int, DateTime> add)
    {
        var count = 0;
        while (add(from, count + 1) <= to)
            count++;
        return count;
    }
}
