using System.Collections;
using System.Diagnostics;
using System.Globalization;
using Engine;

namespace OrrisKit.LoadingSystem;

/// <summary>
/// Runs loading steps strictly one after another and tells how far it is. The steps run on the routine invoker, so that a
/// load goes on when the screen that shows it is switched off; a step that fails counts as done.
/// </summary>
public abstract class LoadingSystem : Component
{
    // A step that takes longer waits for the server or the player, and nobody is served by a busy processor.
    private const double LongestHurry = 0.3;

    private readonly Stopwatch _stopwatch = new();
    private readonly Stopwatch _singleAction = new();
    private readonly List<IEnumerator> _operations = [];
    private readonly List<LoadingPerformanceModel> _performance = [];
    private bool _isLoading;
    private bool _isReloading;
    private int _operationsToDo;
    private int _progress;
    private Routine? _loadingRoutine;

    /// <summary>Begins the first load when the component starts.</summary>
    internal bool _loadOnStart;

    /// <summary>True during the first load of a fresh installation.</summary>
    public bool IsLoadingFirstTime { get; private set; }

    public float Progress => _operationsToDo == 0 ? 1 : Math.Clamp(_progress / (float)_operationsToDo, 0, 1);

    public int DoneActions => _progress;

    public int ToDoActions => _operationsToDo;

    /// <summary>How long each step of the last load took.</summary>
    public IReadOnlyList<LoadingPerformanceModel> Performance => _performance;

    public void LoadFirstStartup()
    {
        _isReloading = false;
        IsLoadingFirstTime = OrriskitAnalytics.IsFirstOpen();
        Assign(GetActionsPerformedOnlyOnFirstStart());
        Load();
    }

    /// <summary>During a running load nothing is loaded again, but that load ends as a reload does.</summary>
    public void Reload()
    {
        _isReloading = true;
        if (_isLoading)
            return;
        Assign(GetActionsPerformedBeforeReload());
        Load();
    }

    public void Load()
    {
        if (_isLoading)
            return;
        _stopwatch.Restart();
        OnLoadingStarted();
        _progress = 0;
        _isLoading = true;
        _operationsToDo = _operations.Count;
        _loadingRoutine?.Stop();
        _loadingRoutine = RoutineInvoker.Run(RunSteps());
    }

    protected abstract List<IEnumerator> GetActionsPerformedOnlyOnFirstStart();

    protected abstract List<IEnumerator>? GetActionsPerformedAfterLoadingFinishedOnlyOnStartup();

    protected abstract List<IEnumerator> GetToDoActions();

    protected abstract List<IEnumerator> GetActionsPerformedBeforeReload();

    protected abstract List<IEnumerator> GetActionsPerformedAfterAllAreFinished();

    /// <summary>Run side by side once the load is over; nobody waits for them.</summary>
    protected abstract List<IEnumerator> GetActionsPerformedAfterLoadingFinished();

    protected abstract void OnLoadingFinished();

    protected abstract void OnLoadingStarted();

    protected abstract void OnProgressChanged();

    protected override void OnStart()
    {
        if (_loadOnStart)
            LoadFirstStartup();
    }

    private void Assign(List<IEnumerator> first)
    {
        _operations.Clear();
        _operations.AddRange(first);
        _operations.AddRange(GetToDoActions());
        _operations.AddRange(GetActionsPerformedAfterAllAreFinished());
    }

    private IEnumerator RunSteps()
    {
        _performance.Clear();
        Tell(OnProgressChanged);
        for (var i = 0; i < _operationsToDo; i++)
        {
            _singleAction.Restart();
            Runtime.Hurry(LongestHurry);
            var step = RoutineInvoker.Run(_operations[i]);
            // Looking at the end of the frame in which a step ends saves a frame for each of some fifty steps.
            while (step is { IsEnded: false })
                yield return Wait.EndOfFrame;
            _progress++;
            Tell(OnProgressChanged);
            _singleAction.Stop();
            _performance.Add(new LoadingPerformanceModel(NameOf(_operations[i]), _singleAction.ElapsedMilliseconds));
        }

        _isLoading = false;
        Runtime.Hurry(0);
        Tell(OnLoadingFinished);
        _stopwatch.Stop();
        Report(_stopwatch.ElapsedMilliseconds);

        var followers = GetActionsPerformedAfterLoadingFinished();
        if (!_isReloading && GetActionsPerformedAfterLoadingFinishedOnlyOnStartup() is { } onlyOnStartup)
            followers = [.. followers, .. onlyOnStartup];
        foreach (var follower in followers)
            RoutineInvoker.Run(follower);
        IsLoadingFirstTime = false;
    }

    /// <summary>A screen that fails to show the progress must not stop the load.</summary>
    private static void Tell(Action screen)
    {
        try
        {
            screen();
        }
        catch (Exception exception)
        {
            Log.Exception($"The loading screen failed: {exception}");
        }
    }

    private static void Report(long milliseconds)
    {
        GameMaster.Analytics?.SendEvent("LoadingTime", new Parameter("miliseconds", milliseconds));
        var seconds = milliseconds / 1000f;
        Log.Info(string.Format(CultureInfo.CurrentCulture, "Loading: Loading finished in {0}:{1}", MathF.Floor(seconds / 60), seconds % 60));
    }

    /// <summary>The name of the method that made the routine, which the compiler keeps between angle brackets.</summary>
    private static string NameOf(IEnumerator step)
    {
        var name = step.GetType().Name;
        var end = name.IndexOf('>');
        return name.StartsWith('<') && end > 1 ? name[1..end] : name;
    }
}
