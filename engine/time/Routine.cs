using System.Collections;

namespace Engine;

/// <summary>
/// A sequence of steps that goes on across frames. Its first part runs inside the call that starts it; an exception ends
/// this routine only and counts as its end for whoever waits for it.
/// </summary>
public sealed class Routine
{
    private static readonly List<Routine> Running = [];

    private readonly Stack<IEnumerator> _steps = new();
    private Wait _wait = Wait.NextFrame;
    private bool _isStepping;
    private Stage? _stage;

    private Routine()
    {
    }

    public bool IsEnded { get; private set; }

    internal static Routine Ended { get; } = new() { IsEnded = true };

    /// <summary>Starts a routine that nobody owns: it lives through scene changes.</summary>
    public static Routine Start(IEnumerator steps) => Start(steps, null);

    /// <param name="stage">Whose fixed steps the routine waits for.</param>
    internal static Routine Start(IEnumerator steps, Action<Routine>? onOwned, Stage? stage = null)
    {
        var routine = new Routine { _stage = stage };
        routine._steps.Push(steps);
        onOwned?.Invoke(routine);
        routine.Step();
        if (!routine.IsEnded)
            Running.Add(routine);
        return routine;
    }

    /// <summary>Ends the routine at its current wait, with every enumerator that it runs inside.</summary>
    public void Stop()
    {
        if (IsEnded)
            return;
        IsEnded = true;
        if (!_isStepping)
            Dispose();
    }

    internal static void Resume(Moment moment, Stage? stage = null)
    {
        var count = Running.Count;
        for (var i = 0; i < count; i++)
        {
            var routine = Running[i];
            if (!routine.IsEnded && routine._wait.Moment == moment && (moment != Moment.FixedStep || routine._stage == stage) && routine.IsWaitOver())
                routine.Step();
        }

        if (moment == Moment.EndOfFrame)
            Running.RemoveAll(static routine => routine.IsEnded);
    }

    internal static void StopAll()
    {
        foreach (var routine in Running.ToArray())
            routine.Stop();
        Running.Clear();
    }

    private bool IsWaitOver()
    {
        try
        {
            return _wait.IsOver?.Invoke() ?? true;
        }
        catch (Exception exception)
        {
            Fail(exception);
            Dispose();
            return false;
        }
    }

    private void Step()
    {
        _isStepping = true;
        try
        {
            while (!IsEnded && _steps.TryPeek(out var steps))
            {
                if (!steps.MoveNext())
                {
                    (_steps.Pop() as IDisposable)?.Dispose();
                    continue;
                }

                if (steps.Current is IEnumerator inner)
                {
                    _steps.Push(inner);
                    continue;
                }

                _wait = Wait.For(steps.Current);
                // What has ended already is not worth a frame.
                if (steps.Current is Routine { IsEnded: true } or SceneOperation { IsDone: true })
                    continue;
                break;
            }

            if (_steps.Count == 0)
                IsEnded = true;
        }
        catch (Exception exception)
        {
            Fail(exception);
        }

        _isStepping = false;
        if (IsEnded)
            Dispose();
    }

    private void Fail(Exception exception)
    {
        IsEnded = true;
        EngineLog.Error($"A routine failed and ended: {exception}");
    }

    private void Dispose()
    {
        while (_steps.TryPop(out var steps))
        {
            try
            {
                (steps as IDisposable)?.Dispose();
            }
            catch (Exception exception)
            {
                EngineLog.Error($"The last step of a routine failed: {exception}");
            }
        }
    }
}
