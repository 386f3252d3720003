namespace Tarvello;

/// <summary>What the screens of all workshops do: they show recipes, and follow what the player has for them.</summary>
public abstract class CraftsContent : EventPopupComponent
{
    /// <summary>What could be made when the screen was opened comes first.</summary>
    private List<EventCraft> _order = [];
    private bool _isStale;

    /// <summary>None when the event has no recipes.</summary>
    protected abstract IReadOnlyList<EventCraft>? Shown { get; }

    private protected abstract VirtualList List { get; }

    public override void Setup(int eventId)
    {
        base.Setup(eventId);
        GameManager.Crafts.IsCraftAttemptInProgress = false;
        Refill(fromStart: true);
    }

    protected virtual void Refill(bool fromStart)
    {
        if (Shown is not { } crafts)
            return;
        if (!fromStart)
        {
            // Nothing moves away below a finger.
            List.Replace(_order);
            return;
        }

        _order = [.. crafts.OrderBy(static craft => !craft.IsAbleToBeCrafted())];
        List.RefillFromStart(_order);
    }

    protected override void OnEnable()
    {
        Listen(EventManager.OnEventsProgressesRefreshed, MarkStale);
        Listen(EventManager.OnUserRefreshed, MarkStale);
        Listen(EventManager.OnGuildRefreshed, MarkStale);
        Listen(EventManager.OnEventCraftDone, MarkStale);
        Listen(EventManager.InventoryStateChanged, MarkStale);
    }

    /// <summary>One craft changes several things; the list is gone through once for all of them.</summary>
    protected override void OnUpdate()
    {
        if (!_isStale)
            return;
        _isStale = false;
        Refill(fromStart: false);
    }

    private void MarkStale() => _isStale = true;
}
