namespace Tarvello;

/// <summary>The timed events.</summary>
internal sealed class EventsFeature : Feature
{
    public EventsFeature()
    {
        Carried.On<List<CalendarEventModel>>("eventsCalendar", static calendar => GameManager.Backend.NewEvents.NewEventsCalendar.Refresh(calendar));
        Carried.On<EventsProgressModel>("eventsProgress", static progress =>
        {
            GameManager.Backend.NewEvents.EventsProgress.Refresh(progress);
            EventManager.OnDailyTasksUpdated.Invoke();
        });
    }
}
