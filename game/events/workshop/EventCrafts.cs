namespace TarvelLogic;

/// <summary>What a workshop makes.</summary>
public sealed class EventCrafts(int eventId, EventCraftsConfig? model) : DataObject<EventCraftsConfig>(model)
{
    public EventProgress? Progress => GameManager.Backend.NewEvents.EventsProgress.GetById(eventId);
}
