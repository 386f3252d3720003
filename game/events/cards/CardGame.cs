namespace Tarvello;

/// <summary>A board of cards that lie face down.</summary>
public sealed class CardGame(int eventId, EventCardsBackendConfig? model) : DataObject<EventCardsBackendConfig>(model)
{
    public EventProgress? Progress => GameManager.Backend.NewEvents.EventsProgress.GetById(eventId);
}
