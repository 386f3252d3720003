/*
 * Checks when routines go on, how they end, and how work is posted to the main thread. The tests
 * drive time by hand: Runtime.Step runs a whole frame, while BeginFrame and EndFrame allow a look
 * in between. Routines write to _log, whose order shows what ran and when. The constructor starts
 * the runtime before each test.
 */
using System.Collections;
using Engine;

namespace Tarvello.Engine.Tests.Timing;

public class RoutineTests
{
    private readonly List<string> _log = [];

    public RoutineTests() => Runtime.Start();

    [Fact]
    public void WaitsEndAtTheirMoment()
    {
        IEnumerator Steps()
        {
            _log.Add("first part");
            yield return null;
            _log.Add("next frame");
            yield return Wait.EndOfFrame;
            _log.Add("end of the same frame");
            yield return Wait.Seconds(0.25);
            _log.Add("after three frames");
            yield return Inner();
            _log.Add("after inner");
            yield return Task.CompletedTask;
            _log.Add("after task");
        }

        IEnumerator Inner()
        {
            yield return Wait.FixedStep;
            _log.Add("fixed step");
        }

        var routine = Routine.Start(Steps());
        // Start runs the routine up to its first yield before it returns.
        Assert.Equal(["first part"], _log);
        Runtime.BeginFrame(0.1);
        Assert.Equal("next frame", _log[^1]);
        Runtime.EndFrame();
        Assert.Equal("end of the same frame", _log[^1]);
        Runtime.Step(0.1);
        Runtime.Step(0.1);
        // With frames of 0.1 s the wait of 0.25 s is not over at 0.2 but at 0.3, so the third step
        // brings the next line.
        Assert.Equal(3, _log.Count);
        Runtime.Step(0.1);
        Assert.Equal("after three frames", _log[^1]);
        Runtime.Step(0.1);
        Runtime.Step(0.1);
        // Skips the four lines checked above. The inner routine has to end before the outer one
        // goes on.
        Assert.Equal(["fixed step", "after inner", "after task"], _log.Skip(4));
        Assert.True(routine.IsEnded);
    }

    [Fact]
    public void AFailureEndsOnlyThatRoutineAndCountsAsItsEnd()
    {
        IEnumerator Failing()
        {
            // Puts the failure off to a later frame, when the other routine is already waiting for
            // this one.
            yield return null;
            throw new InvalidOperationException("meant");
        }

        IEnumerator Waiting(Routine other)
        {
            yield return other;
            _log.Add("went on");
        }

        Routine.Start(Waiting(Routine.Start(Failing())));
        Runtime.Step(0.1);
        Runtime.Step(0.1);
        Assert.Equal(["went on"], _log);
    }

    [Fact]
    public void AConditionThatFailsEndsTheRoutineWithItsLastStepAndAFailedTaskIsTold()
    {
        IEnumerator Steps(object wait)
        {
            try
            {
                yield return wait;
                _log.Add("went on");
            }
            finally
            {
                _log.Add("unlocked");
            }
        }

        var faults = new List<string>();
        void Keep(LogLevel level, string message) => faults.Add(message);
        EngineLog.Written += Keep;
        Routine.Start(Steps(Wait.Until(static () => throw new InvalidOperationException("meant"))));
        Runtime.Step(0.1);
        // A throwing condition ends the routine without "went on", yet its finally block runs.
        Assert.Equal(["unlocked"], _log);
        Routine.Start(Steps(Task.FromException(new InvalidOperationException("also meant"))));
        Runtime.Step(0.1);
        EngineLog.Written -= Keep;
        // A failed task differs from a failed condition: the routine goes on behind it, and the
        // failure appears in the log instead.
        Assert.Equal(["unlocked", "went on", "unlocked"], _log);
        Assert.Contains(faults, static fault => fault.Contains("also meant"));
    }

    [Fact]
    public void AComponentsRoutineEndsWhenItsObjectIsSwitchedOffAndRunsItsLastStep()
    {
        IEnumerator Steps(string name)
        {
            try
            {
                while (true)
                    yield return null;
            }
            finally
            {
                _log.Add($"{name} ended");
            }
        }

        var owner = new Owner();
        var top = Scenes.Keep(new SceneObject("top", owner));
        var owned = owner.StartRoutine(Steps("owned"));
        var free = Routine.Start(Steps("free"));
        // Ends the routine started through the component, including its finally block. The free
        // one has no owner and lives on.
        top.SetActive(false);
        Runtime.Step(0.1);
        Assert.True(owned.IsEnded);
        Assert.False(free.IsEnded);
        Assert.Equal(["owned ended"], _log);
        // Started on an object that is switched off, a routine has ended by the time the call
        // returns.
        Assert.True(owner.StartRoutine(Steps("late")).IsEnded);
    }

    [Fact]
    public void PostedWorkRunsInOrderInALaterFrameAndAwaitComesBackToTheMainThread()
    {
        MainThread.Post(() =>
        {
            _log.Add("one");
            MainThread.Post(() => _log.Add("posted inside"));
            // Must neither stop the work posted after it nor escape from Step.
            throw new InvalidOperationException("meant");
        });
        MainThread.Post(() => _log.Add("two"));
        Assert.Empty(_log);
        Runtime.Step(0.1);
        // Work posted while posted work runs waits for the next frame, so "posted inside" is not
        // here yet.
        Assert.Equal(["one", "two"], _log);
        Runtime.Step(0.1);

        async Task Work()
        {
            await Task.Run(static () => { });
            _log.Add(MainThread.IsCurrent ? "main" : "elsewhere");
        }

        var work = Work();
        // Blocking on the task would hang, because what follows the await needs a frame to run in.
        // Each round therefore steps the runtime and then looks.
        Assert.True(SpinWait.SpinUntil(() =>
        {
            Runtime.Step(0.1);
            return work.IsCompleted;
        }, BusyMachine.Longest));
        Assert.Equal(["one", "two", "posted inside", "main"], _log);
    }

    /// <summary>
    /// Adds nothing to Component; the test needs an owner to start routines from.
    /// </summary>
    private sealed class Owner : Component;
}
