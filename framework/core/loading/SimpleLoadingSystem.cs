/*
 * Queues routines and actions, then hands the parameterless Load to AnimateFadeIn, which must call
 * it back for the steps to start. RunSteps waits for each step in turn, reports progress, and
 * fades out at the end.
 */
using System.Collections;
using Engine;

namespace OrrisKit.LoadingSystem;

/// <summary>A one-off list of steps between a fade-in and a fade-out.</summary>
public abstract class SimpleLoadingSystem : Component
{
    private readonly List<IEnumerator> _operations = [];
    private Routine? _loadingRoutine;
    private bool _isLoading;

    public int DoneActions { get; private set; }

    public int ToDoActions => _operations.Count;

    /// <summary>
    /// One of four steps done gives 0.25; an empty list counts as complete.
    /// </summary>
    public float Progress => ToDoActions == 0 ? 1 : Math.Clamp(DoneActions / (float)ToDoActions, 0, 1);

    /// <summary>The routines first, then the plain actions, a frame each.</summary>
    public void Load(IEnumerable<IEnumerator> routines, IEnumerable<Action?> actionsToDo)
    {
        _operations.Clear();
        _operations.AddRange(routines);
        _operations.AddRange(actionsToDo.Select(InNextFrame));
        AnimateFadeIn(Load);
    }

    public void Load()
    {
        // A call during a running load is ignored.
        if (_isLoading)
            return;
        OnLoadingStarted();
        _loadingRoutine?.Stop();
        DoneActions = 0;
        _isLoading = true;
        _loadingRoutine = StartRoutine(RunSteps());
    }

    protected abstract void AnimateFadeIn(Action onFinishedAnimation);

    protected abstract void AnimateFadeOut();

    protected abstract void OnLoadingStarted();

    protected abstract void OnLoadingFinished();

    protected abstract void OnProgressChanged();

    /// <summary>The steps end with the component, and so does the load.</summary>
    protected override void OnDisable() => _isLoading = false;

    private static IEnumerator InNextFrame(Action? action)
    {
        yield return null;
        // A null action still takes its frame and counts as a step.
        action?.Invoke();
    }

    private IEnumerator RunSteps()
    {
        // The copy lets Load refill the list without breaking this loop.
        foreach (var operation in _operations.ToArray())
        {
            yield return StartRoutine(operation);
            DoneActions++;
            OnProgressChanged();
        }

        yield return null;
        // Cleared first, so that a Load called from OnLoadingFinished is not turned away.
        _isLoading = false;
        OnLoadingFinished();
        AnimateFadeOut();
    }
}
