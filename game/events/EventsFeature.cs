/*
 * Connects the events with the rest of the game: it offers their popups, menu entry and world
 * element, and passes incoming data on to NewEvents. The constructor registers handlers for the
 * calendar and the progress that answers carry, and Load builds the events from their authored
 * definitions.
 */
namespace Tarvello;

/// <summary>The timed events.</summary>
internal sealed class EventsFeature : Feature
{
    public override IEnumerable<PopupToLoad> Popups => [new(PopAbleType.EventCalendar, EventCalendarPopupBehaviour.Create), new(PopAbleType.EventPopup, EventPopup.Create)];

    public override IEnumerable<MenuPlace> Places => [MenuPlace.To(PopAbleType.EventCalendar, 30, "Events", "MENU_EVENTS", "events")];

    /// <summary>Above what hangs over the world, so that each can be tapped, and below every screen.</summary>
    public override IEnumerable<TemplateToLoad> Parts => [new(EventCollectableElementController.Create, 56)];

    public EventsFeature()
    {
        Carried.On<List<CalendarEventModel>>("eventsCalendar", static calendar => GameManager.Backend.NewEvents.TakeCalendar(calendar));
        Carried.On<EventsProgressModel>("eventsProgress", static progress =>
        {
            // Progress without news ends here, so the lists aren't rebuilt and no listener is
            // called for nothing.
            if (!GameManager.Backend.NewEvents.IsNews(progress))
                return;
            // Has to precede the invoke, so that listeners of the daily tasks already read the new
            // progress.
            GameManager.Backend.NewEvents.EventsProgress.Refresh(progress);
            EventManager.OnDailyTasksUpdated.Invoke();
        });
    }

    public override void Load(ScriptableObjectConfigsManager authored) => GameManager.Backend.NewEvents.MakeEvents(authored.EventsConfig);
}
