using System.Collections;

namespace TarvelLogic;

/// <summary>The timed events, their calendar and the player's progress.</summary>
public sealed class NewEvents
{
    public NewEventsCalendar NewEventsCalendar { get; } = new([], true);

    public EventsProgress EventsProgress { get; } = new(new EventsProgressModel(), true);

    /// <summary>The share that the running events together add to the experience of a big bang.</summary>
    public double GetAllExpBoostersFromAllEvents() => 0;

    public IEnumerator RefreshEvents()
    {
        yield break;
    }
}
