namespace Engine;

/// <summary>Where in the frame a waiting routine goes on.</summary>
internal enum Moment
{
    Frame,
    FixedStep,
    EndOfFrame,
}

/// <summary>
/// What a routine yields to wait. Besides these it may yield null (next frame), another <see cref="Routine"/>, an
/// enumerator (runs it inside), a <see cref="SceneOperation"/> or a <see cref="Task"/>.
/// </summary>
public sealed class Wait
{
    private Wait(Moment moment, Func<bool>? isOver = null)
    {
        Moment = moment;
        IsOver = isOver;
    }

    /// <summary>Goes on in this same frame, after it was drawn.</summary>
    public static Wait EndOfFrame { get; } = new(Moment.EndOfFrame);

    public static Wait FixedStep { get; } = new(Moment.FixedStep);

    internal static Wait NextFrame { get; } = new(Moment.Frame);

    internal Moment Moment { get; }

    internal Func<bool>? IsOver { get; }

    /// <summary>Seconds of game time, which stands still while <see cref="Time.Scale"/> is 0.</summary>
    public static Wait Seconds(double seconds)
    {
        var end = Time.Now + seconds;
        return new Wait(Moment.Frame, () => Time.Now >= end);
    }

    public static Wait RealSeconds(double seconds)
    {
        var end = Time.UnscaledNow + seconds;
        return new Wait(Moment.Frame, () => Time.UnscaledNow >= end);
    }

    public static Wait Until(Func<bool> condition) => new(Moment.Frame, condition);

    /// <summary>Whoever waits goes on after a failure too, and may look at the task; the log tells it in any case.</summary>
    private static bool HasEnded(Task task)
    {
        if (task.IsFaulted)
            EngineLog.Error($"A routine waited for something that failed: {task.Exception!.GetBaseException()}");
        return task.IsCompleted;
    }

    internal static Wait For(object? yielded) => yielded switch
    {
        null => NextFrame,
        Wait wait => wait,
        Routine routine => new Wait(Moment.Frame, () => routine.IsEnded),
        SceneOperation operation => new Wait(Moment.Frame, () => operation.IsDone),
        Task task => new Wait(Moment.Frame, () => HasEnded(task)),
        _ => throw new InvalidOperationException($"A routine can't wait for a {yielded.GetType().Name}."),
    };
}
