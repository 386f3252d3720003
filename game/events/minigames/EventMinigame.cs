namespace TarvelloLogic;

/// <summary>A game of skill: what a round costs and brings.</summary>
public sealed class EventMinigame(int eventId, EventMinigameConfig? model) : DataObject<EventMinigameConfig>(model)
{
    public EventProgress? Progress => GameManager.Backend.NewEvents.EventsProgress.GetById(eventId);
}
