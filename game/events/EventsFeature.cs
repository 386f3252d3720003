namespace Tarvello;

/// <summary>The timed events.</summary>
internal sealed class EventsFeature : Feature
{
    public override IEnumerable<PopupToLoad> Popups => [new(PopAbleType.EventPopup, EventPopup.Create)];

    public EventsFeature()
    {
        Carried.On<List<CalendarEventModel>>("eventsCalendar", static calendar => GameManager.Backend.NewEvents.TakeCalendar(calendar));
        Carried.On<EventsProgressModel>("eventsProgress", static progress =>
        {
            GameManager.Backend.NewEvents.EventsProgress.Refresh(progress);
            EventManager.OnDailyTasksUpdated.Invoke();
        });
    }

    public override void Load(ScriptableObjectConfigsManager authored) => GameManager.Backend.NewEvents.MakeEvents(authored.EventsConfig);
}
