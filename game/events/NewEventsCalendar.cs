namespace TarvelLogic;

/// <summary>When which event runs, as the server says.</summary>
public sealed class NewEventsCalendar(List<CalendarEventModel>? models, bool dontWarnAboutMissingData)
    : DataObject<List<CalendarEventModel>>(models, dontWarnAboutMissingData)
{
    private List<CalendarEvent>? _events;
    private List<CalendarEvent>? _enterable;
    private List<CalendarEvent>? _known;

    public List<CalendarEvent> Events => _events ??= (Data ?? []).ConvertAll(static model => new CalendarEvent(model));

    /// <summary>All that can be entered, also those that don't run now.</summary>
    public List<CalendarEvent> ActiveEvents() => _enterable ??= Events.FindAll(static one => one.IsAbleToBeEntered());

    /// <summary>Of those the ones that this game knows.</summary>
    public List<CalendarEvent> EventAbleToBeEntered() =>
        _known ??= ActiveEvents().FindAll(static one => GameMaster.ScriptableObjectConfigsManager.EventsConfig.GetEventById(one.Id, false) != null);

    /// <summary>The run that goes on, or else the next one.</summary>
    public CalendarEvent? GetEvent(int id)
    {
        CalendarEvent? next = null;
        foreach (var one in Events)
        {
            if (one.Id != id || one.IsFinished)
                continue;
            if (one.IsActive())
                return one;
            if (next == null || one.StartTimestamp < next.StartTimestamp)
                next = one;
        }

        return next;
    }

    protected override void OnDataRefreshed() => (_events, _enterable, _known) = (null, null, null);
}
