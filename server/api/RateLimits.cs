/*
 * Counts the calls of each caller on each route, in memory, by minute and by day. Periods begin at
 * multiples of their length: calls at seconds 59 and 60 fall into different minutes.
 */
using System.Collections.Concurrent;
using Tarvello.Contract;

namespace Tarvello.Server;

/// <summary>How often somebody may make one kind of call. Nothing of it is worth keeping over a restart.</summary>
internal sealed class RateLimits
{
    private const int Minute = 60;

    private sealed record Period(long Number, ConcurrentDictionary<(Route, string), int> Calls);

    private Period _minute = new(0, []);
    private Period _day = new(0, []);

    /// <summary>
    /// The day is counted only when the minute allows the call, so what the minute refuses uses up
    /// nothing of the day.
    /// </summary>
    public bool Allows(Route route, string who, double now) =>
        Count(ref _minute, (long)(now / Minute), route, who) <= route.EachMinute &&
        (route.EachDay == int.MaxValue || Count(ref _day, (long)(now / OnceADay.Day), route, who) <= route.EachDay);

    private static int Count(ref Period current, long number, Route route, string who)
    {
        var period = current;
        // A new period starts with an empty dictionary, which also lets go of all old callers.
        if (period.Number != number)
            current = period = new Period(number, []);
        return period.Calls.AddOrUpdate((route, who), 1, (_, calls) => calls + 1);
    }
}
