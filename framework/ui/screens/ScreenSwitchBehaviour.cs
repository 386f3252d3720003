using System.Collections;

namespace OrrisKit;

/// <summary>What the player sees between two screens, while one is loaded and the other let go.</summary>
public abstract class ScreenSwitchBehaviour : LoadingSystem.LoadingSystem
{
    private readonly List<IEnumerator> _emptyActions = [];
    private readonly List<IEnumerator> _toDoActions = [];
    private Action? _onFinished;
    private bool _isBusy;

    /// <param name="onSwitchEnabled">Runs when the last screen is covered.</param>
    /// <param name="onLoadingFinished">Runs when all is loaded and the cover is gone.</param>
    public void Load(List<IEnumerator> toDo, Action? onLoadingFinished, Action? onSwitchEnabled)
    {
        if (_isBusy)
        {
            Log.Exception("Cannot load two things at the same time!");
            return;
        }

        _isBusy = true;
        Show(() =>
        {
            onSwitchEnabled?.Invoke();
            _toDoActions.Clear();
            _toDoActions.AddRange(toDo);
            _onFinished = onLoadingFinished;
            Reload();
        });
    }

    public abstract void Show(Action? onFinish);

    public abstract void Hide(Action? onFinish);

    public abstract void OnSpawned();

    protected override List<IEnumerator> GetToDoActions() => _toDoActions;

    protected override List<IEnumerator> GetActionsPerformedOnlyOnFirstStart() => _emptyActions;

    protected override List<IEnumerator>? GetActionsPerformedAfterLoadingFinishedOnlyOnStartup() => _emptyActions;

    protected override List<IEnumerator> GetActionsPerformedBeforeReload() => _emptyActions;

    protected override List<IEnumerator> GetActionsPerformedAfterAllAreFinished() => _emptyActions;

    protected override List<IEnumerator> GetActionsPerformedAfterLoadingFinished() => _emptyActions;

    protected override void OnLoadingFinished()
    {
        _isBusy = false;
        Hide(_onFinished);
    }
}
