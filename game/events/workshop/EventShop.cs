namespace TarvelLogic;

/// <summary>A stall that takes the event's own money.</summary>
public sealed class EventShop(int eventId, EventShopBackendConfig? model) : DataObject<EventShopBackendConfig>(model)
{
    public EventProgress? Progress => GameManager.Backend.NewEvents.EventsProgress.GetById(eventId);
}
