using System.Collections;

namespace TarvelLogic;

/// <summary>The timed events, their calendar and the player's progress.</summary>
public sealed class NewEvents
{
    public NewEventsCalendar NewEventsCalendar { get; } = new([], true);

    public EventsProgress EventsProgress { get; } = new(new EventsProgressModel(), true);

    public IEnumerator RefreshEvents()
    {
        yield break;
    }
}
