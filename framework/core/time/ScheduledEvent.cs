namespace OrrisKit;

/// <summary>A callback that waits for a moment of the server's time.</summary>
public sealed record ScheduledEvent(int Id, Action Action, double Ts)
{
    /// <summary>Calls back in <paramref name="delay"/> seconds of server time; returns the number to cancel it with.</summary>
    public static int ScheduleEvent(double delay, Action action) => CreateScheduledEvent(Timer.ServerTimestamp() + delay, action);

    public static int CreateScheduledEvent(double timestamp, Action action)
    {
        if (GameMaster.ScheduledEvents is not { } events)
        {
            Log.Error("Nothing can be scheduled before the application object was created.");
            return 0;
        }

        var id = events.GenerateNewId();
        events.Register(new ScheduledEvent(id, action, timestamp));
        return id;
    }

    public static void Cancel(int? id)
    {
        if (id is { } known)
            GameMaster.ScheduledEvents?.Deregister(known);
    }
}
