/*
 * Shows a chart of event runs over a span of days, and below it a scrolling list of posters for
 * the events that can be entered. Setup does the whole work: it writes the date, fills the line of
 * days, places today's light, packs the runs into rows and fills the list. FollowMoment and the
 * end of the quiet place lead back to Setup, while refreshed progress just redraws the posters.
 * Rows are kept and reused between calls, and the height of the chart decides where everything
 * below it begins.
 */
using System.Globalization;
using System.Numerics;
using SkiaSharp;

namespace Tarvello;

/// <summary>When which event runs, and the way into each.</summary>
public sealed class EventCalendarPopupBehaviour : PopableObject
{
    private const float HeadHeight = 52;
    private const float RowHeight = 36;
    private const float Gap = 6;
    private const int LeastRows = 3;

    private static readonly PanelStyle Lighter = new() { Fill = new SKColor(255, 255, 255, 0x0C) };

    /// <summary>
    /// Today counts among the upcoming days, so 3 and 7 make ten columns, from day -3 to day 6.
    /// </summary>
    internal readonly int _amountOfPastDaysDisplayed = 3;
    internal readonly int _amountOfUpcomingDaysDisplayed = 7;
    internal readonly Label _serverTime = new("", Look.Body with { Size = 18, Align = TextAlign.Center, Color = SKColors.White, MaxLines = 1 });
    internal readonly EventCalendarRowBehaviour _daysDates = new();
    internal readonly TodayMarkerBehaviour _todayMarker = new();
    internal readonly VirtualList _activeEventsLoopScroll = new()
    {
        Cell = EventCalendarSlotBehaviour.Create, CellHeight = EventCalendarSlotBehaviour.Height, Columns = 2, Spacing = new Vector2(10, 10), Padding = new Padding(0, 0, 0, 16),
    };

    internal readonly SceneObject _noActiveEventsNotification = QuietPlace.Calendar().Hidden();

    /// <summary>
    /// Grows as needed and never shrinks; a row's index here is also its place in the column, from
    /// the top.
    /// </summary>
    private readonly List<EventCalendarRowBehaviour> _rows = [];
    private readonly SceneObject _calendarParent = new("Events", new Column { Spacing = Gap, CrossAlign = Align.Stretch });
    private readonly SceneObject _chart;
    private readonly SceneObject _list;
    private readonly SceneObject _lights = FairyLights.Create(4, 4);
    /// <summary>
    /// Tells the next Setup to keep the list's place instead of starting from the top.
    /// </summary>
    private bool _isOnlyCovered;

    private EventCalendarPopupBehaviour()
    {
        (IsTopBarVisible, TakesPlaceOfWorld) = (true, true);
        _chart = new SceneObject("Calendar", new Panel(Look.Hollow with { Corners = 24 }) { CatchesPointer = false }, new Mask { Corners = 24 })
        {
            CreateColumns(),
            new SceneObject("Days", _daysDates).FillTop(HeadHeight - 6, 4),
            _calendarParent.Fill(0, HeadHeight + 8, 0, 0),
            new SceneObject("Today", _todayMarker, _todayMarker.Light).Fill(0, HeadHeight, 0, 0),
        };
        _list = Look.List("Posters", _activeEventsLoopScroll);
    }

    private static NewEventsCalendar Calendar => GameManager.Backend.NewEvents.NewEventsCalendar;

    private protected override int? Moment => HashCode.Combine(Timer.LocalDayTimestamp(0), Calendar.EventAbleToBeEntered(),
        Calendar.Events.Aggregate(0, static (moment, run) => HashCode.Combine(moment, run.IsActive())));

    public static SceneObject Create()
    {
        var screen = new EventCalendarPopupBehaviour();
        var page = Look.Page("Events", screen, "EVENTS_HEADER",
            new SceneObject("Date", screen._serverTime).FillTop(28, -32), screen._chart, screen._list, screen._lights, screen._noActiveEventsNotification);
        page.Find("Page/Header/Title")!.Fill(80, -12, 80, 12);
        return page;
    }

    public override void Setup(object? parameter)
    {
        // "en" alone would write the month first.
        var language = Translations.Instance?.Translation?.TwoLetterIsoCode ?? "en";
        var now = Timer.UnixTimeStampToDateTime(Timer.ServerTimestamp());
        var date = now.ToString(language == "en" ? "dddd, d MMMM yyyy" : "D", CultureInfo.GetCultureInfo(language));
        // Only the first of a month is counted that way, which no format knows.
        _serverTime.Text = language == "fr" && now.Day == 1 ? date.Replace(" 1 ", " 1er ", StringComparison.Ordinal) : date;
        // Clear frees the old bars for reuse, and Setup must set the scale before AddEvent, which
        // places a bar as soon as it is added.
        _daysDates.Clear();
        _daysDates.Setup(_amountOfPastDaysDisplayed, _amountOfUpcomingDaysDisplayed);
        // A day is a run without an event's id, from its own start to the start of the next day.
        // The cell knows it by that and shows weekday and date.
        for (var i = -_amountOfPastDaysDisplayed; i < _amountOfUpcomingDaysDisplayed; i++)
            _daysDates.AddEvent(new CalendarEvent(new CalendarEventModel { StartTs = Timer.LocalDayTimestamp(i), EndTs = Timer.LocalDayTimestamp(i + 1) }));
        _todayMarker.Setup(_amountOfPastDaysDisplayed, _amountOfUpcomingDaysDisplayed);
        _todayMarker.SetupTodayTimestamps(Timer.LocalDayTimestamp(0), Timer.LocalDayTimestamp(1));

        var events = Calendar.EventAbleToBeEntered().Order().ToList();
        ShowRows(events, Timer.LocalDayTimestamp(-_amountOfPastDaysDisplayed), Timer.LocalDayTimestamp(_amountOfUpcomingDaysDisplayed));
        _noActiveEventsNotification.SetActive(events.Count == 0);
        // An event that has just ended and soon begins anew has one poster.
        var posters = events.DistinctBy(static run => run.Id);
        // Whoever comes back from an event finds its poster where it was.
        if (_isOnlyCovered)
            _activeEventsLoopScroll.Replace(posters);
        else
            _activeEventsLoopScroll.RefillFromStart(posters);
    }

    private protected override void FollowMoment()
    {
        // If the quiet place is just being woken, its end calls Setup, so nothing more is done
        // here. Otherwise the page is set up anew with the flag raised, so that the posters don't
        // jump to the top under the player's finger.
        if (WakeQuietPlace())
            return;
        _isOnlyCovered = true;
        Setup(null);
    }

    public override void Hide()
    {
        // Asked before the base hides the page: if the popup still counts as opened, it is merely
        // covered and the list keeps its place for the return.
        _isOnlyCovered = GameMaster.PopupManager.IsOpened(PopupType);
        base.Hide();
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        Listen(EventManager.OnEventsProgressesRefreshed, () =>
        {
            // Progress alters what the posters tell, not when events run, so the chart is left
            // alone.
            if (!WakeQuietPlace())
                _activeEventsLoopScroll.RefreshCells();
        });
    }

    /// <summary>Whoever waits there brings the first event, and then the page fills.</summary>
    private bool WakeQuietPlace()
    {
        // Acts when the quiet place is showing and at least one event can be entered. True tells
        // the caller that Setup comes by way of End, so that it doesn't refresh on its own.
        if (!_noActiveEventsNotification.IsActiveSelf || Calendar.EventAbleToBeEntered().Count == 0)
            return false;
        _noActiveEventsNotification.Get<QuietPlace>()!.End(() => Setup(null));
        return true;
    }

    /// <summary>Runs that follow one another share a row.</summary>
    private void ShowRows(List<CalendarEvent> events, double first, double last)
    {
        // All rows are emptied, hidden and set to the present days, for the span moves on with the
        // date. Setup also puts FreeFrom back to 0, so that a row can take a bar again.
        foreach (var row in _rows)
        {
            row.Clear();
            row.SceneObject.Deactivate();
            row.Setup(_amountOfPastDaysDisplayed, _amountOfUpcomingDaysDisplayed);
        }

        var used = 0;
        // Runs that merely touch the edge of the span are left out. The order by start matters: a
        // row remembers the end of its last bar alone, so a run added too late could lie over
        // another.
        foreach (var run in events.Where(run => run.EndTimestamp > first && run.StartTimestamp < last).OrderBy(static run => run.StartTimestamp))
        {
            // Takes the uppermost row in use that is free by then. Runs over days 1 to 3, 2 to 5
            // and 3 to 6 go to rows 0, 1 and 0 again, since an end at 3 leaves room for a start at
            // 3.
            var index = _rows.FindIndex(0, used, row => row.FreeFrom <= run.StartTimestamp);
            if (index < 0)
                index = used++;
            if (index == _rows.Count)
            {
                // Made after the loop above has run, so it needs its own Setup before its first
                // bar.
                var made = new EventCalendarRowBehaviour();
                made.Setup(_amountOfPastDaysDisplayed, _amountOfUpcomingDaysDisplayed);
                _rows.Add(made);
                _calendarParent.Add(new SceneObject("Row", made).Size(0, RowHeight));
            }

            _rows[index].SceneObject.Activate();
            _rows[index].AddEvent(run);
        }

        // Up to three rows give 52 + 16 + 3 * 42 = 194, and five give 278. At least three are
        // counted, so that a quiet calendar doesn't collapse; list, lights and notice hang on this
        // height.
        var height = HeadHeight + 16 + (Math.Max(LeastRows, used) * (RowHeight + Gap));
        _chart.FillTop(height, 10);
        _list.Fill(0, height + 36, 0, -16);
        _lights.FillTop(46, height + 14, -16, -16);
        _lights.SetActive(events.Count > 0);
        _noActiveEventsNotification.Fill(-16, height + 14, -16, -16);
    }

    /// <summary>Every other day is a little lighter.</summary>
    private SceneObject CreateColumns()
    {
        // A float, so that the shares below aren't cut to whole numbers: of ten days, the column
        // at i = 2 reaches from 0.2 to 0.3 of the width.
        var days = (float)(_amountOfPastDaysDisplayed + _amountOfUpcomingDaysDisplayed);
        var columns = new SceneObject("Columns").Fill();
        for (var i = 0; i < days; i += 2)
        {
            var column = new SceneObject("Column", new Panel(Lighter) { CatchesPointer = false }).Fill();
            (column.Box.AnchorMin, column.Box.AnchorMax) = (new Vector2(i / days, 0), new Vector2((i + 1) / days, 1));
            columns.Add(column);
        }

        return columns;
    }
}
