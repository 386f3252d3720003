/*
 * Builds, for one place, a table from button number to what the button does, and keeps the choice
 * among its selectables. FindButtons merges the table on first use: own buttons, over them those
 * of the chosen selectable, over both those of the last stacked place. A change to the stack, the
 * selection or the base buttons has to drop the cached table, often through the global manager,
 * whose ClearCache runs down the stacked places. Selectables are taken in only while a gamepad is
 * connected, at once or by a routine spread over frames that ends in RegisterSelectables.
 */
using System.Collections;
using Engine;

namespace OrrisKit;

/// <summary>
/// A place through which the player moves with the gamepad: its buttons, what can be chosen in it, and the places stacked on top of it.
/// What a button does is asked from top to bottom: the stacked place, what is chosen, this place itself.
/// </summary>
public abstract class BaseGamepadOverride : Component, IGamepadController
{
    private static readonly int ButtonCount = Enum.GetValues<GamePadButton>().Length;
    private static int _lastId;

    internal readonly List<GamepadButtonConfig> _baseButtons = [];
    internal readonly List<GamepadSelectableControllerComponentBehaviour> _preRegisteredSelectables = [];
    internal bool PreRegisteredSelectables;
    internal bool IsGridSelectable;
    internal int NumberOfSlotsInRow;
    internal ScrollRectSnap? _snap;
    internal bool IsSnappinSelectables;
    internal bool _isMuting;

    private readonly HashSet<int> _addedButtonExtensionsKeys = [];
    private readonly int _id = ++_lastId;
    /// <summary>
    /// Own buttons alone, by number. ClearCache leaves it standing, so adding or removing an
    /// extension has to set it to null as well.
    /// </summary>
    private GamepadButtonConfig?[]? _baseButtonsArray;
    private GamepadButtonConfig?[]? _cachedOverrideButtons;
    private int _currentSelectedIndex;
    private IGamepadSelectableController? _currentSelectedObject;
    private List<IGamepadSelectableController>? _selectables;
    private Routine? _registerSelectablesRoutine;

    public static bool IsGamepadConnected { get; internal set; }

    public virtual IReadOnlyList<IGamepadOverrideDragDestination>? DropZones => null;

    public virtual List<IGamepadController> OverrideControllers { get => field ??= []; set; }

    /// <summary>
    /// Reads the answer of the last stacked place if there is one, but writes only this place's own
    /// flag.
    /// </summary>
    public virtual bool MuteOtherButtons { get => Top?.MuteOtherButtons ?? _isMuting; set => _isMuting = value; }

    public virtual GamepadButtonConfig?[] OverridenButtons => _cachedOverrideButtons ??= FindButtons();

    public virtual List<IGamepadSelectableController>? Selectables => _selectables;

    public virtual IGamepadController CurrentTopController => Top ?? this;

    internal int CurrentSelectedIndex => _currentSelectedIndex;

    internal IGamepadSelectableController? CurrentSelectedObject => _currentSelectedObject;

    private IGamepadController? Top => OverrideControllers is [.., var top] ? top : null;

    public virtual void RegisterOverrideController(IGamepadController? controller)
    {
        if (controller == null)
            return;
        RefreshHelpers();
        // One place must not be stacked twice, as unregistering takes away a single entry and
        // would leave the other behind.
        if (IsThisControllerOverriden(controller))
            return;
        OverrideControllers.Add(controller);
        controller.RegisterPreRegisteredSelectables();
        GameMaster.GamepadControlsOverrideManager?.ClearCache();
    }

    public virtual void UnregisterOverrideController(IGamepadController? controller)
    {
        if (controller == null)
            return;
        // Matched by id from the end, so the nearest match goes. Its routine is stopped first, or
        // it would go on collecting for a place no longer stacked.
        var index = OverrideControllers.FindLastIndex(one => one.GetOriginalId() == controller.GetOriginalId());
        if (index >= 0)
        {
            OverrideControllers[index].StopAllRoutines();
            OverrideControllers.RemoveAt(index);
        }

        GameMaster.GamepadControlsOverrideManager?.ClearCache();
    }

    public virtual bool IsThisControllerOverriden(IGamepadController controller) => OverrideControllers.Contains(controller);

    public virtual void RegisterSelectables(List<IGamepadSelectableController>? selectables, bool isGrid, int slotsInRow)
    {
        if (!IsGamepadConnected)
            return;
        (_selectables, IsGridSelectable, NumberOfSlotsInRow) = (selectables, isGrid, slotsInRow);
        // All are told that they are not selected before the first is chosen, whatever state they
        // came in. A null list counts as empty.
        foreach (var (index, selectable) in (selectables ?? []).Index())
        {
            selectable.IsSelected = false;
            selectable.ChangeSelected(false, true);
            selectable.RegisterPreRegisteredSelectables();
            selectable.SnapIndex = index;
        }

        ChangeSelectable(0);
    }

    public virtual void RegisterSelectablesAsync<T>(List<T> selectables, bool isGrid, int slotsInRow) where T : Component
    {
        if (!IsGamepadConnected)
            return;
        // Only one collecting routine may run, or an older one that ends later would replace the
        // newer list.
        StopAllRoutines();
        (IsGridSelectable, NumberOfSlotsInRow) = (isGrid, slotsInRow);
        _registerSelectablesRoutine = StartRoutine(Collect(selectables, isGrid, slotsInRow));
    }

    /// <summary>What is switched off is left out.</summary>
    public void RegisterSelectablesAsync<T>(Dictionary<int, T> selectables, bool isGrid, int slotsInRow) where T : Component
    {
        if (!IsGamepadConnected)
            return;
        StopAllRoutines();
        _registerSelectablesRoutine = StartRoutine(CollectRunning(selectables, isGrid, slotsInRow));
    }

    public virtual int GetOriginalId() => _id;

    public virtual void RegisterPreRegisteredSelectables()
    {
        // Does nothing once at least one selectable is there, so repeated calls, such as one for
        // each selection, don't start over.
        if (PreRegisteredSelectables && _selectables is not { Count: > 0 })
            RegisterSelectablesAsync(_preRegisteredSelectables, false, 0);
    }

    public virtual void ClearCache()
    {
        // Goes on into the chosen selectable and the stacked places, since this table is merged
        // from theirs and would otherwise be rebuilt from old ones.
        _cachedOverrideButtons = null;
        _currentSelectedObject?.ClearCache();
        foreach (var controller in OverrideControllers)
            controller.ClearCache();
    }

    public virtual void StopAllRoutines()
    {
        _registerSelectablesRoutine?.Stop();
        _registerSelectablesRoutine = null;
    }

    public bool IsAbleToSelectIndex(int index) => _selectables != null && index >= 0 && index < _selectables.Count;

    public void ChangeSelectable(int index)
    {
        // There is no wrapping round: with 7 selectables in rows of 3, down from 4 asks for 7,
        // which is out of range, so 4 stays chosen; up from 1 asks for -2 and changes nothing
        // either.
        if (!IsAbleToSelectIndex(index))
            return;
        if (_currentSelectedObject is { } before)
        {
            before.IsSelected = false;
            before.ChangeSelected(false, true);
        }

        var chosen = _currentSelectedObject = _selectables![index];
        chosen.IsSelected = true;
        chosen.ChangeSelected(true, true);
        chosen.RegisterPreRegisteredSelectables();
        if (IsSnappinSelectables)
            _snap?.Snap(chosen.SnapIndex);
        _currentSelectedIndex = index;
        GameMaster.GamepadControlsOverrideManager?.ClearCache();
        Log.Info($"Selectable selected {index}");
        Log.Info($"Buttons Extended by  {Names(chosen.OverridenButtons)}");
        Log.Info($"Current override buttons list :  {Names(OverridenButtons)}");
    }

    public void TrySelectNext() => ChangeSelectable(_currentSelectedIndex + 1);

    public void TrySelectPrevious() => ChangeSelectable(_currentSelectedIndex - 1);

    public void TryGoDownOnGrid()
    {
        if (IsGridSelectable)
            ChangeSelectable(_currentSelectedIndex + NumberOfSlotsInRow);
    }

    public void TryGoUpOnGrid()
    {
        if (IsGridSelectable)
            ChangeSelectable(_currentSelectedIndex - NumberOfSlotsInRow);
    }

    public void ExtendBaseButtons(int key, List<GamepadButtonConfig> buttons)
    {
        if (!_addedButtonExtensionsKeys.Add(key))
            return;
        _baseButtons.AddRange(buttons);
        _baseButtonsArray = null;
        RefreshHelpers();
        ClearCache();
    }

    public void RemoveBaseButtonsExtension(int key, List<GamepadButtonConfig> buttons)
    {
        if (!_addedButtonExtensionsKeys.Remove(key))
            return;
        // An extension was appended as one run, so its first action marks where the run starts.
        // Found at 5 in a list of 8, an extension of 3 takes away 5 to 7. An empty one gives -1
        // and removes nothing.
        var first = buttons.Count == 0 ? -1 : _baseButtons.FindIndex(button => ReferenceEquals(button.ButtonAction, buttons[0].ButtonAction));
        if (first >= 0)
            _baseButtons.RemoveRange(first, Math.Min(buttons.Count, _baseButtons.Count - first));
        _baseButtonsArray = null;
        ClearCache();
    }

    public void RefreshHelpers()
    {
        foreach (var button in _baseButtons)
            button.ChangeState(IsGamepadConnected);
    }

    public void GenerateBaseGridMovementButtonsConfig() => _baseButtons.AddRange(GamepadOverrideControlsConfig.Config.GridMovementConfigTemplate);

    protected override void OnCreate() => RefreshHelpers();

    /// <summary>
    /// Takes the entry of the upper table where there is one, and the lower one's elsewhere. The
    /// upper must be at least as long, as it is read at the lower one's positions; null or empty
    /// returns the lower array itself, not a copy.
    /// </summary>
    private static GamepadButtonConfig?[] Merge(GamepadButtonConfig?[] under, GamepadButtonConfig?[]? over) =>
        over is not { Length: > 0 } ? under : [.. under.Select((button, index) => over[index] ?? button)];

    private static string Names(GamepadButtonConfig?[] buttons) => string.Join(", ", buttons.OfType<GamepadButtonConfig>().Select(static button => button.GetButton()));

    private GamepadButtonConfig?[] FindButtons()
    {
        if (_baseButtonsArray == null)
        {
            _baseButtonsArray = new GamepadButtonConfig?[ButtonCount];
            // If two configs name the same button, the later in the list wins, so an extension
            // beats what was there before it.
            foreach (var button in _baseButtons)
                _baseButtonsArray[(int)button.GetButton()] = button;
        }

        var own = Merge(_baseButtonsArray, _currentSelectedObject?.OverridenButtons);
        // A muting top place supplies the whole table, so a button that it leaves empty does
        // nothing; otherwise its gaps fall through to the buttons below.
        return Top switch
        {
            null => own,
            { MuteOtherButtons: true } top => top.OverridenButtons,
            var top => Merge(own, top.OverridenButtons),
        };
    }

    private IEnumerator Collect<T>(List<T> components, bool isGrid, int slotsInRow) where T : Component
    {
        // The list is in place from the start and grows by at most one a frame, so Selectables
        // shows a partial list until RegisterSelectables chooses the first.
        var found = _selectables = [];
        foreach (var component in components.ToArray())
        {
            if (component is not { IsDestroyed: false } || component.Get<IGamepadSelectableController>() is not { } selectable)
                continue;
            found.Add(selectable);
            yield return null;
        }

        RegisterSelectables(found, isGrid, slotsInRow);
    }

    private IEnumerator CollectRunning<T>(Dictionary<int, T> components, bool isGrid, int slotsInRow) where T : Component
    {
        var found = new List<IGamepadSelectableController>();
        foreach (var component in components.Values.ToArray())
        {
            // Asked before the pause; the component may be destroyed during that frame, so that is
            // checked after it. Unlike in Collect, the former list stays until the collecting is
            // done.
            if (!component.IsRunning)
                continue;
            yield return null;
            if (!component.IsDestroyed && component.Get<IGamepadSelectableController>() is { } selectable)
                found.Add(selectable);
        }

        RegisterSelectables(found, isGrid, slotsInRow);
    }
}
