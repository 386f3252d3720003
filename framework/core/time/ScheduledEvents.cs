using Engine;

namespace OrrisKit;

/// <summary>
/// Looks every half second for callbacks whose time has come. It goes with the frames instead of a thread of its own, so
/// that a clock that is stepped by hand moves it too.
/// </summary>
public sealed class ScheduledEvents : IDisposable
{
    private const double Period = 0.5;

    private readonly List<ScheduledEvent> _scheduledEvents = [];
    private double _nextLook = Period;

    /// <summary>The next number to hand out.</summary>
    public int Id { get; private set; } = 1;

    public int GenerateNewId() => Id++;

    public void Register(ScheduledEvent scheduledEvent) => _scheduledEvents.Add(scheduledEvent);

    public void Deregister(int id) => _scheduledEvents.RemoveAll(scheduled => scheduled.Id == id);

    /// <summary>What still waits is dropped.</summary>
    public void Dispose()
    {
        _scheduledEvents.Clear();
        Log.Debug("ScheduledEvents: Thread stopped");
    }

    /// <summary>Every frame, by the application object.</summary>
    internal void Update()
    {
        _nextLook -= Time.UnscaledDelta;
        if (_nextLook > 0)
            return;
        _nextLook = Period;
        var now = Timer.ServerTimestamp();
        for (var i = _scheduledEvents.Count - 1; i >= 0; i--)
        {
            if (_scheduledEvents[i].Ts > now)
                continue;
            MainThread.Post(_scheduledEvents[i].Action);
            _scheduledEvents.RemoveAt(i);
        }
    }
}
