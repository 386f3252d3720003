namespace TarvelloLogic;

/// <summary>What the members of the player's guild have made in one event.</summary>
public sealed class EventCraftLog(int eventId) : IDisposable
{
    public int EventId => eventId;

    public void Dispose()
    {
    }
}
