/*
 * Walks the event calendar through ten years by plain arithmetic on seconds, with neither a server
 * nor a clock. The first test looks at three moments of each day and checks which runs are on and
 * which one is ranked. The second collects the announced runs into one dictionary, checks that
 * their ends stay put, and then measures the gaps between neighbours.
 */
using TarvelLogic;
using Tarvello.Contract;

namespace Tarvello.Server.Tests.Events;

/// <summary>The calendar of the game's own events, through ten years.</summary>
public sealed class EventCalendarTests
{
    private const double Day = 86400;
    /// <summary>
    /// From 2026 to 2035 there are 3652 days, with leap days in 2028 and 2032, so the last pass
    /// falls on 1 January 2036.
    /// </summary>
    private const int Days = 3653;

    /// <summary>1 January 2026.</summary>
    private const double Start = 1_767_225_600;

    private static readonly List<EventConfig> All = EventConfig.ReadAll(new SharedContent(SharedContent.FindFolder()));

    [Fact]
    public void SomethingIsAlwaysOnAndEveryKindEachWeek()
    {
        Assert.Equal(9, All.Count);
        var kinds = All.Select(static one => one.Config!.EventModelType).Distinct().ToList();
        // Zero counts as seen on day 0, so a kind that has not shown itself by day 7 fails there,
        // as 7 - 0 is not below 7.
        var lastSeen = kinds.ToDictionary(static kind => kind, static _ => 0);
        for (var day = 0; day < Days; day++)
        {
            // At midnight one run ends and the next begins.
            foreach (var now in new[] { Start + (day * Day), Start + ((day + 0.5) * Day), Start + ((day + 1) * Day) - 0.001 })
            {
                // At also returns runs that are over or still to come, as the bounds in the next
                // test show, so they are filtered out here.
                var running = EventCalendar.At(All, now).FindAll(run => run.IsRunning(now));
                Assert.InRange(running.Count, 2, 7);
                Assert.Equal(running.Count, running.DistinctBy(static run => run.Id).Count());
                foreach (var run in running)
                    lastSeen[KindOf(run)] = day;
                // The ranking counts a game of skill whenever there is one.
                var ranked = EventCalendar.Ranked(All, now)!;
                Assert.Equal(running.Exists(static run => KindOf(run) == EventModelType.MiniGame), KindOf(ranked) == EventModelType.MiniGame);
            }

            foreach (var (kind, last) in lastSeen)
                Assert.True(day - last < 7, $"No {kind} for a week on day {day}.");
        }
    }

    /// <summary>Games keep what they have heard of an event, so it must stay true.</summary>
    [Fact]
    public void WhatWasAnnouncedNeverMovesAndEachRunHasADayBeforeTheNext()
    {
        // A run whose start had moved would enter as a second key, and the gap check at the end
        // fails if the two lie less than a day apart.
        var known = new Dictionary<(int Id, double Start), double>();
        for (var now = Start; now < Start + (Days * Day); now += Day / 3)
        {
            var calendar = EventCalendar.At(All, now);
            foreach (var run in calendar)
            {
                Assert.InRange(run.StartTs, now - (20 * Day), now + (8 * Day));
                Assert.True(run.EndTs > now - (3 * Day));
                if (known.TryAdd((run.Id, run.StartTs), run.EndTs))
                    continue;
                Assert.Equal(known[(run.Id, run.StartTs)], run.EndTs);
            }

            foreach (var (config, run) in All.Select(config => (config, EventCalendar.Last(config, now)!)))
                Assert.True(run.StartTs <= now && run.StartTs > now - (config.Plan.Every * Day));
        }

        foreach (var runs in known.GroupBy(static run => run.Key.Id, static run => (run.Key.Start, End: run.Value)))
        {
            var inOrder = runs.Order().ToList();
            Assert.All(inOrder.Zip(inOrder.Skip(1)), static pair => Assert.True(pair.Second.Start - pair.First.End >= Day));
        }
    }

    private static EventModelType KindOf(CalendarEventModel run) => All.Single(one => one.Config!.EventId == run.Id).Config!.EventModelType;
}
