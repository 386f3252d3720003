namespace Tarvello;

/// <summary>
/// A part of an event's screen. It belongs to one event and lives as long as the screen; each time the event is opened it is set up
/// again.
/// </summary>
public abstract class EventPopupComponent : Component
{
    /// <summary>Parts of this part, set up with the same event.</summary>
    internal EventPopupComponent[] _additionalComponents = [];

    private Event? _event;

    public int EventId { get; private set; }

    /// <summary>Runs when the screen is closed by its cross.</summary>
    public Action? OnExitAction { get; set; }

    /// <summary>None for an event that this game does not know. It may be made anew while the screen exists.</summary>
    public Event? Event => _event is { IsDisposed: false } ? _event : _event = GameManager.Backend.NewEvents.GetEventById(EventId);

    /// <summary>The upper edge of the screen that this part lies on.</summary>
    internal EventHead? Head { get; set; }

    public virtual void Setup(int eventId)
    {
        if (EventId != eventId)
            (EventId, _event) = (eventId, null);
        foreach (var part in _additionalComponents)
        {
            part.Head = Head;
            part.Setup(eventId);
        }
    }

    /// <summary>A part that has something to finish first answers false, and closes the screen itself when it is done.</summary>
    internal virtual bool MayLeave() => true;
}

internal static class EventTime
{
    /// <summary>Says whether the event runs, as its timer does. For who acts in an event that is over.</summary>
    public static bool IsActiveOrTold(this Event @event)
    {
        if (!@event.IsActive)
            AlertManager.ShowTranslated(@event.GetTimerText());
        return @event.IsActive;
    }
}
