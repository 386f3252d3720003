using TarvelLogic;
using Tarvello.Contract;

namespace Tarvello.Server;

/// <summary>
/// Works the runs of all events out from the date alone: the calendar has no end, is the same for everybody, and what was once
/// announced never moves.
/// </summary>
internal static class EventCalendar
{

    /// <summary>Games show and enter events from this many days before their start to this many after their end.</summary>
    private const int DaysAhead = 8;
    private const int DaysBehind = 2;

    /// <summary>From 1 January 1970 to the first Monday.</summary>
    private const int FirstMonday = 4;

    /// <summary>What games need to know at this moment, by start.</summary>
    public static List<CalendarEventModel> At(IEnumerable<EventConfig> events, double now)
    {
        var today = Math.Floor(now / OnceADay.Day);
        return
        [
            .. events.SelectMany(config => Runs(config, today - DaysBehind, today + DaysAhead))
                .OrderBy(static run => run.StartTs).ThenBy(static run => run.EndTs).ThenBy(static run => run.Id),
        ];
    }

    /// <summary>The run that goes on, or else the last one.</summary>
    public static CalendarEventModel? Last(EventConfig config, double now)
    {
        var today = Math.Floor(now / OnceADay.Day);
        return Runs(config, today - config.Plan.Every, today).LastOrDefault();
    }

    /// <summary>The one whose ranking is shown: the game of skill, of which there is never more than one, or else what began last.</summary>
    public static CalendarEventModel? Ranked(IEnumerable<EventConfig> events, double now) => events
        .Select(config => (IsSkill: config.Config!.EventModelType == EventModelType.MiniGame, Run: Last(config, now)))
        .Where(one => one.Run?.IsRunning(now) == true).OrderByDescending(static one => one.IsSkill).ThenByDescending(static one => one.Run!.StartTs).ThenBy(static one => one.Run!.Id)
        .FirstOrDefault().Run;

    /// <param name="longer">Seconds after its end for which it still counts as running.</param>
    public static bool IsRunning(this CalendarEventModel run, double now, double longer = 0) => run.StartTs <= now && now < run.EndTs + longer;

    /// <summary>Those that end after one day's beginning and have begun at another's.</summary>
    private static IEnumerable<CalendarEventModel> Runs(EventConfig config, double endsAfter, double beginsBy)
    {
        var plan = config.Plan;
        if (plan.Every <= 0 || plan.Days <= 0)
            yield break;
        var first = FirstMonday + plan.From;
        for (var cycle = Math.Floor((endsAfter - plan.Days - first) / plan.Every); first + cycle * plan.Every <= beginsBy; cycle++)
        {
            var start = first + cycle * plan.Every;
            if (start + plan.Days > endsAfter)
                yield return new CalendarEventModel { Id = config.Config!.EventId, StartTs = start * OnceADay.Day, EndTs = (start + plan.Days) * OnceADay.Day };
        }
    }
}
