using System.Collections;
using Engine;

namespace OrrisKit;

/// <summary>Runs routines for code that has no scene object of its own. It outlives every scene.</summary>
public sealed class RoutineInvoker : Component
{
    private static RoutineInvoker? _instance;

    public static RoutineInvoker? Instance => _instance is { IsDestroyed: false } invoker ? invoker : null;

    public static Routine? Run(IEnumerator routine) => InstanceOrError()?.StartRoutine(routine);

    public static void Stop(Routine? handle)
    {
        if (InstanceOrError() != null)
            handle?.Stop();
    }

    /// <summary>Calls back at the end of this frame, after it was drawn.</summary>
    public static Routine? RunNextFrame(Action callback) => InstanceOrError()?.StartRoutine(NextFrame(callback));

    public static Routine? RunInFixedUpdate(Action callback) => InstanceOrError()?.StartRoutine(WaitForFixedUpdate(callback));

    /// <summary>Calls back after the end of so many frames; with none to wait for, inside the call.</summary>
    public static void Rise(int frames, Action callback)
    {
        if (frames <= 0)
            callback();
        else
            InstanceOrError()?.StartRoutine(WaitFrames(frames, callback));
    }

    /// <summary>Calls back after so many seconds of game time.</summary>
    public static Routine? RunAfterSeconds(double seconds, Action callback) => InstanceOrError()?.StartRoutine(WaitSeconds(seconds, callback));

    public static IEnumerator NextFrame(Action callback)
    {
        yield return Wait.EndOfFrame;
        callback();
    }

    public static IEnumerator WaitSeconds(double seconds, Action callback)
    {
        yield return Wait.Seconds(seconds);
        callback();
    }

    public static IEnumerator WaitFrames(int frames, Action callback)
    {
        while (frames > 0)
        {
            yield return Wait.EndOfFrame;
            frames--;
        }

        callback();
    }

    public static IEnumerator WaitForFixedUpdate(Action callback)
    {
        yield return Wait.FixedStep;
        callback();
    }

    protected override void OnCreate() => _instance = this;

    private static RoutineInvoker? InstanceOrError()
    {
        var invoker = Instance;
        if (invoker == null)
            Log.Error("There is no routine invoker: nothing runs before the application object was created.");
        return invoker;
    }
}
