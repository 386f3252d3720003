namespace TarvelLogic;

/// <summary>A wheel with prizes.</summary>
public sealed class SpinEvent(int eventId, SpinEventBackendConfig? model) : DataObject<SpinEventBackendConfig>(model)
{
    public EventProgress? Progress => GameManager.Backend.NewEvents.EventsProgress.GetById(eventId);
}
