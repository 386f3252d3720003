/*
 * Lays bars on a line of time by turning the start and end of a run into shares of the line's
 * width, which become the bar's anchors. Setup sets the span and must come before AddEvent; Clear
 * hands the cells back for reuse. A cell dresses itself as a day or as an event, depending on
 * whether the run has an id. The marker is a row with a single day's bar, which is then stripped
 * of its text and painted as a beam whose light swells and fades.
 */
using SkiaSharp;

namespace Tarvello;

/// <summary>A line of the calendar's chart. Time runs from its left edge to its right one, in days of the player's own.</summary>
public class EventCalendarRowBehaviour : Component
{
    private const float Gap = 3;

    /// <summary>
    /// Cells before _currentIndex are in use; those from there on are asleep and wait to be used
    /// again.
    /// </summary>
    private readonly List<EventCalendarCellBehaviour> _eventCells = [];
    private Config _config = new(1, 0, 0);
    private int _currentIndex;

    /// <summary>End of the last bar.</summary>
    internal double FreeFrom { get; private set; }

    public virtual void Setup(int pastDays, int upcomingDays)
    {
        // Bars that already stand are not moved, so a changed span needs Clear and new bars.
        _config = new Config((pastDays + upcomingDays) * OnceADay.Day, Timer.LocalDayTimestamp(upcomingDays), Timer.LocalDayTimestamp(-pastDays));
        // Clear doesn't touch FreeFrom, so a row that is to be filled anew needs both calls.
        FreeFrom = 0;
    }

    /// <summary>Takes all bars away.</summary>
    public void Clear()
    {
        foreach (var cell in _eventCells)
            cell.SceneObject.Deactivate();
        _currentIndex = 0;
    }

    public virtual EventCalendarCellBehaviour AddEvent(CalendarEvent run)
    {
        // A new cell is made when all the others are taken; otherwise one from before Clear is
        // dressed again.
        if (_currentIndex == _eventCells.Count)
        {
            var made = new EventCalendarCellBehaviour();
            _eventCells.Add(made);
            SceneObject.Add(made.Create());
        }

        var cell = _eventCells[_currentIndex++];
        // Shares may lie outside 0 to 1. In a span of ten days, a run from two days before it to
        // three days into it gets -0.2 and 0.3, and the chart's mask cuts off the rest.
        var (left, right) = (ShareOf(run.StartTimestamp), ShareOf(run.EndTimestamp));
        // Events keep a small gap from their neighbours, on the left just when they begin within
        // the span. Days get none, so that they match the columns behind them.
        var box = cell.SceneObject.Fill(left > 0 && run.Id > 0 ? Gap : 0, 0, run.Id > 0 ? Gap : 0, 0).Box;
        (box.AnchorMin, box.AnchorMax) = (new(left, 0), new(right, 1));
        // With -0.2 and 0.3 this is 0.2 / 0.5 = 0.4: the name begins after two fifths of the bar,
        // at the chart's edge.
        cell.Setup(run, hiddenShare: left < 0 ? -left / (right - left) : 0);
        cell.SceneObject.Activate();
        // Holds as the end of the row as long as bars are added in the order of time.
        FreeFrom = run.EndTimestamp;
        return cell;
    }

    /// <summary>By the clock on the wall: a day in which the clocks change is as wide as any other.</summary>
    private float ShareOf(double time) =>
        (float)((Timer.UnixTimeStampToDateTime(time) - Timer.UnixTimeStampToDateTime(_config.FirstDayBeginingTimestamp)).TotalSeconds / _config.BarLenghtRespresentedInSeconds);

    public sealed record Config(double BarLenghtRespresentedInSeconds, double LastDayEndTimestamp, double FirstDayBeginingTimestamp);
}

/// <summary>The light that falls on today.</summary>
public sealed class TodayMarkerBehaviour : EventCalendarRowBehaviour
{
    private const double SecondsOfLight = 6;

    /// <summary>
    /// Dims what stands on its own scene object, so the page puts it on the same one as the marker.
    /// </summary>
    private readonly CanvasGroup _light = new();
    private Pace _pace = new(10);

    internal CanvasGroup Light => _light;

    public void SetupTodayTimestamps(double start, double end)
    {
        Clear();
        // The bar is first set up as a common day, which shows its text and gives it a day's
        // style; BecomeMarker has to come afterwards to undo both.
        AddEvent(new CalendarEvent(new CalendarEventModel { StartTs = start, EndTs = end })).BecomeMarker();
    }

    protected override void OnUpdate()
    {
        // Swings between 0.7 and 1 once in six seconds: brightest a quarter of the way, at 1.5
        // seconds, and weakest at 4.5.
        if (_pace.IsDue())
            _light.Alpha = 0.85f + (0.15f * MathF.Sin((float)(Time.UnscaledNow / SecondsOfLight % 1 * Math.Tau)));
    }
}

/// <summary>A bar of the chart: a run of an event, or a day, which has no event's id.</summary>
public sealed class EventCalendarCellBehaviour : Component
{
    private const float Start = 14;

    /// <summary>
    /// Sunday stands first, because DayOfWeek counts from Sunday as 0 and serves as the index.
    /// </summary>
    private static readonly string[] Weekdays = ["SUNDAY_SHORT", "MONDAY_SHORT", "TUESDAY_SHORT", "WEDNESDAY_SHORT", "THURSDAY_SHORT", "FRIDAY_SHORT", "SATURDAY_SHORT"];
    private static readonly SKColor Past = SKColor.Parse("#A596E2");
    private static readonly SKColor Coming = SKColor.Parse("#E9E2FF");
    private static readonly SKColor OnGold = SKColor.Parse("#2A1656");
    private static readonly PanelStyle Today = new() { Fill = SKColor.Parse("#FFE08A"), FillBottom = SKColor.Parse("#F4AE34"), Corners = 14 };
    private static readonly PanelStyle Beam = new() { Fill = SKColor.Parse("#FFD070").WithAlpha(0x4C), FillBottom = SKColor.Parse("#F4A84A").WithAlpha(0x24) };

    internal readonly Panel _image = new(new PanelStyle()) { CatchesPointer = false };
    internal readonly Label _weekDayName = new("", Look.Small with { Size = 15.5f, Align = TextAlign.Center });
    internal readonly Label _date = new("", Look.Small with { Size = 17.5f, Weight = 900, Align = TextAlign.Center });
    internal readonly Label _eventName = new("", Look.Heading with { Size = 18, Outline = 2, SmallestSize = 11 });

    private readonly SceneObject _day;
    private readonly SceneObject _name;
    private readonly SceneObject _open;
    private int _eventId;

    public EventCalendarCellBehaviour()
    {
        _day = new SceneObject("Day") { new SceneObject("Weekday", _weekDayName).FillTop(22, 4), new SceneObject("Date", _date).FillTop(24, 22) }.Fill();
        _name = new SceneObject("Name", _eventName);
        // The id is read at the tap, not here, so a reused bar opens the event it shows by then.
        _open = new SceneObject("Open", new HitArea(), new Button(() => GameMaster.PopupManager.Show(PopAbleType.EventPopup, _eventId))).Fill();
    }

    internal SceneObject Create() => new("Bar", _image, this) { _day, _name, _open };

    /// <param name="hiddenShare">Of the bar, before the chart's left edge. The name begins where it can be seen.</param>
    internal void Setup(CalendarEvent run, float hiddenShare)
    {
        // All three parts are switched both ways, since a reused cell may have been the other kind
        // before.
        var isDay = run.Id == 0;
        _day.SetActive(isDay);
        _name.SetActive(!isDay);
        _open.SetActive(!isDay);
        _eventId = run.Id;
        if (!isDay)
        {
            // An event without a config still gets its bar, white and without a name.
            var config = GameMaster.ScriptableObjectConfigsManager.EventsConfig.GetEventById(run.Id);
            SceneObject.Name = _eventName.Text = config?.GetTitle() ?? "";
            var color = config?.GetColor() ?? SKColors.White;
            _image.Style = new PanelStyle
            {
                Fill = Shades.Mixed(color, SKColors.White, 0.22f), FillBottom = color, Corners = 12, Highlight = new SKColor(255, 255, 255, 0x1C), HighlightInset = 3,
                LowerEdge = Shades.Mixed(color, SKColors.Black, 0.35f), LowerEdgeHeight = 4,
            };
            _name.Fill(Start, 0, 6, 4).Box.AnchorMin = new(hiddenShare, 0);
            return;
        }

        var day = Timer.UnixTimeStampToDateTime(run.StartTimestamp);
        _date.Text = GameManager.Language.Get("EVENTS_DAY", day.Day, day.Month);
        _weekDayName.Text = GameManager.Language.Get(Weekdays[(int)day.DayOfWeek]);
        // Today is the day that is running now; a day whose end lies behind is dimmed, and the
        // others get the colour of coming days.
        var (now, isToday) = (Timer.ServerTimestamp(), run.IsActive());
        _image.Style = isToday ? Today : new PanelStyle();
        foreach (var label in (ReadOnlySpan<Label>)[_weekDayName, _date])
            label.Style = label.Style with { Color = isToday ? OnGold : run.EndTimestamp < now ? Past : Coming };
    }

    internal void BecomeMarker()
    {
        _day.Deactivate();
        _image.Style = Beam;
    }
}
