/*
 * Runs the board on the screen, between the player's touches and the Board that holds the rules.
 * SetupBoard has to come before LoadActions, whose steps spawn the dots, lay the background and
 * place the parent, in that order. While a finger is down, dots raise OnDotSelected or
 * DeselectLastDot and the chain in Selected grows or shrinks; when it lifts, FinishSelection hands
 * the chain to the Board and RefreshBehaviours brings the objects in line. Dot objects move
 * between _allDots and a pool by colour. The chain and the square flag are static, so OnDisable
 * has to reset them.
 */
using System.Collections;
using System.Numerics;

namespace OrrisKit.MiniGames.Dots;

public enum InputState
{
    /// <summary>
    /// No touch: passing it to OnInputStateChanged ends the chain.
    /// </summary>
    Unknown = 0,
    Dragging = 1,
}

/// <summary>
/// The board on the screen. It turns touches into chains, draws their line and keeps an object for each dot. A puzzle derives from it
/// and says how all of that looks. One board plays at a time.
/// </summary>
public abstract class BoardBehaviour : Component
{
    /// <summary>
    /// Together with KeyOfRow this makes one number from a cell: (3,2) gives 300 + 200000 = 200300.
    /// Keys stay distinct while x is below 1000.
    /// </summary>
    private const int KeyOfColumn = 100;
    private const int KeyOfRow = 100_000;
    private const int CornersOfSquare = 4;

    public static readonly Notice<DotBehaviour> OnDotSelected = new();
    /// <summary>
    /// Reports a dot that has already left the chain, while DeselectLastDot is the request to take
    /// one off.
    /// </summary>
    public static readonly Notice<DotBehaviour> OnDotDeselected = new();
    public static readonly Notice DeselectLastDot = new();
    public static readonly Notice OnSquareStateChanged = new();
    public static readonly Notice OnSelectionFinishedEvent = new();
    public static readonly Notice OnShuffleStarted = new();
    public static readonly Notice<bool> OnSelectionOfPlaceStateChanged = new();
    public static readonly Notice<DotEffectType> OnSpecialEffectPlaced = new();
    public static readonly Notice<DotBehaviour> OnDotDestroyed = new();
    public static readonly Notice OnMergeFinished = new();

    internal ChainLine? _line;
    internal SceneObject _parent = new("Dots");
    internal SceneObject? _bgParent;
    internal SceneObject _poolParent = new("Pool");

    protected readonly List<DotBehaviour> _allDots = [];
    /// <summary>
    /// Effects the Board reported as used whose objects are not yet back; ReturnToPool takes them
    /// off one by one.
    /// </summary>
    protected List<Dot> _destroyedSpecialEffects = [];
    protected Board? _board;
    /// <summary>
    /// While it is true, Select and Deselect drop the whole chain, since the objects may not match
    /// the board yet.
    /// </summary>
    protected bool _refreshing;

    /// <summary>
    /// Holds the idle objects, by ColorId; those in play are in _allDots.
    /// </summary>
    private readonly Dictionary<int, List<DotBehaviour>> _spawnedDots = [];
    private readonly Dictionary<int, BoardBackgroundSlotBehaviour> _spawnedBackgroundSlots = [];
    private InputState _inputState;
    private int _lastTouchCount;

    /// <summary>The chain; none between two of them.</summary>
    public static List<DotBehaviour>? Selected { get; protected set; }

    public static bool IsSquareSelected
    {
        get;
        private set
        {
            // Without this test listeners would be called for each dot added. The value is stored
            // before the notice goes out, so they read the new state.
            if (field == value)
                return;
            field = value;
            OnSquareStateChanged.Invoke();
        }
    }

    /// <summary>What the player has picked and is about to put onto the board.</summary>
    public DotEffectType SelectedSpecialEffectType
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            // Switching from one effect straight to another sends true a second time.
            OnSelectionOfPlaceStateChanged.Invoke(IsSelectingPlaceForSpecialEffect);
        }
    }

    public bool IsSelectingPlaceForSpecialEffect => SelectedSpecialEffectType != DotEffectType.Unknown;

    /// <summary>
    /// Behaviours without a dot are left out, so the result can be shorter than the input; the
    /// order stays.
    /// </summary>
    public static List<Dot> ToDots(IEnumerable<DotBehaviour> behaviours) => [.. behaviours.Select(static behaviour => behaviour.Dot).OfType<Dot>()];

    public static List<Vector2> GetPositions(IEnumerable<DotBehaviour> behaviours) => [.. behaviours.Select(static behaviour => behaviour.Box.WorldPosition)];

    /// <summary>The objects of a square's corners; none when one of them has none.</summary>
    public static List<DotBehaviour>? GetDots(List<DotBehaviour> all, List<Dot>? square)
    {
        if (square is not { Count: >= CornersOfSquare })
        {
            Log.Warning("Sqaure can't have less then 4 corners");
            return null;
        }

        if (square.Count > CornersOfSquare)
        {
            Log.Exception("Square should have 4 corners!!!!");
            return null;
        }

        var corners = new List<DotBehaviour>(CornersOfSquare);
        foreach (var dot in square)
        {
            // Matches by Id and keeps the square's order, which DrawLine needs to go around the
            // corners rather than across.
            if (all.Find(behaviour => behaviour.Id == dot.Id) is not { } corner)
            {
                Log.Warning($"Couldn't find dot behaviour for square corner: {dot.Id}");
                return null;
            }

            corners.Add(corner);
        }

        return corners;
    }

    public virtual void SetupBoard(Board board) => _board = board;

    /// <summary>To run one after another when the puzzle loads.</summary>
    public IEnumerable<IEnumerator> LoadActions() => [PrepareBoard(), SetupBackground(), AdjustParentPosition()];

    public IEnumerable<IEnumerator> UnloadActions() => [DestroyPooledObjects()];

    /// <summary>Gives the board new dots when no chain is left on it.</summary>
    public IEnumerator CheckForPossibleMoves()
    {
        // Stops when there is no board as well as when no swap was needed.
        if (_board?.TrySwapIfMoveNotAvailable() != true)
            yield break;
        OnShuffleStarted.Invoke();
        yield return RoutineInvoker.Run(RefreshBehaviours());
    }

    /// <summary>
    /// Takes an idle object of the same colour if there is one, or else builds one from the board's
    /// template. The result is null if there is no template or if it lacks a DotBehaviour.
    /// </summary>
    public DotBehaviour? SpawnBehaviour(Dot dot)
    {
        DotBehaviour? behaviour = null;
        if (_spawnedDots.TryGetValue(dot.ColorId, out var pooled) && pooled.Count > 0)
        {
            behaviour = pooled[0];
            pooled.RemoveAt(0);
            behaviour.SceneObject.SetParent(_parent);
        }
        else if (_board?.GetTemplate(dot.ColorId) is { } template)
        {
            var made = template();
            behaviour = made.Get<DotBehaviour>();
            if (behaviour == null)
            {
                // The new object has no parent yet, so UnloadActions would not find it; it has to
                // go here.
                made.Destroy();
                Log.Exception($"The template of '{dot.ColorId}' has no dot behaviour.");
                return null;
            }

            _parent.Add(made);
        }

        if (behaviour == null)
            return null;
        _allDots.Add(behaviour);
        behaviour.SceneObject.SetActive(true);
        // The dot gets ReturnToPool as a callback, so it can hand itself back when it is done.
        behaviour.Setup(this, dot, _board!, ReturnToPool);
        return behaviour;
    }

    public void ReturnToPool(DotBehaviour dotBehaviour)
    {
        if (dotBehaviour.IsSpecialEffect)
        {
            // Removes a single entry, the last with this Id.
            var last = _destroyedSpecialEffects.FindLastIndex(effect => effect.Id == dotBehaviour.Id);
            if (last >= 0)
                _destroyedSpecialEffects.RemoveAt(last);
        }

        _allDots.Remove(dotBehaviour);
        // The dot must still be set here: its ColorId decides which pool the object joins, and
        // SpawnBehaviour looks it up by the same number. Without a dot it lands under 0.
        var code = dotBehaviour.Dot?.ColorId ?? 0;
        if (!_spawnedDots.TryGetValue(code, out var pooled))
            _spawnedDots[code] = pooled = [];
        pooled.Add(dotBehaviour);
        dotBehaviour.SceneObject.SetActive(false);
        dotBehaviour.SceneObject.SetParent(_poolParent);
        // Undoes what animations left behind, so the next dot to use the object starts at its
        // plain place and size.
        dotBehaviour.Box.LocalPosition = Vector2.Zero;
        dotBehaviour.Box.Scale = Vector2.One;
    }

    public void SpeecialEffectUsed(Dot dot)
    {
        if (_board?.SpecialEffectUsed(dot) is not { } used)
            return;
        _destroyedSpecialEffects = used;
        RoutineInvoker.Run(RefreshBehaviours());
    }

    public void PlaceSpecialEffect(DotBehaviour dotBehaviour)
    {
        // A locked effect stays picked, as the method returns before the choice is cleared.
        if (!IsSelectingPlaceForSpecialEffect || !IsUnlocked(SelectedSpecialEffectType))
            return;
        _board!.PlaceSpecialDot(dotBehaviour, SelectedSpecialEffectType);
        // Ends the choice of a place and sends false to OnSelectionOfPlaceStateChanged before the
        // refresh starts.
        SelectedSpecialEffectType = DotEffectType.Unknown;
        RoutineInvoker.Run(RefreshBehaviours());
    }

    public bool IsUnlocked(DotEffectType type) => _board?.IsUnlocked(type) == true;

    /// <summary>The player holds on to the board, or lets go of it.</summary>
    public void OnInputStateChanged(InputState state)
    {
        _inputState = state;
        if (state == InputState.Unknown)
            FinishSelection();
    }

    public BoardBackgroundSlotBehaviour? GetBgSlot(int x, int y) =>
        ResourceLoader.Instantiate(_board?.GetBacgkroundSlot(), _bgParent!, (x * KeyOfColumn) + (y * KeyOfRow), _spawnedBackgroundSlots);

    /// <summary>Runs after loading.</summary>
    protected abstract IEnumerator AdjustParentPosition();

    /// <summary>Brings the objects in line with the board.</summary>
    protected abstract IEnumerator RefreshBehaviours();

    protected abstract void GameFinished(bool result);

    protected override void OnCreate()
    {
        ListenAlways(OnDotSelected, Select);
        ListenAlways(DeselectLastDot, Deselect);
    }

    /// <summary>A finger that goes up counts in the same frame, however short its touch was.</summary>
    protected override void OnUpdate()
    {
        // A release counts as no touch even if the list still holds the finger, so the chain ends
        // in this frame.
        var touches = Input.WasPointerReleased ? 0 : Input.Touches.Count;
        // Reacts to a change in the number of fingers. Going from one to two reports Dragging
        // again, which leaves the chain as it is.
        if (touches != _lastTouchCount)
        {
            _lastTouchCount = touches;
            OnInputStateChanged(touches > 0 ? InputState.Dragging : InputState.Unknown);
        }

        DrawLine();
    }

    protected override void OnDisable()
    {
        (Selected, _lastTouchCount, _inputState) = (null, 0, InputState.Unknown);
        IsSquareSelected = false;
        DotBehaviour.WaitingEffect = null;
    }

    private IEnumerator PrepareBoard()
    {
        if (_board == null)
        {
            Log.Exception("Board is null");
            yield break;
        }

        if (_refreshing)
        {
            Log.Warning("Refreshing second time!!!");
            yield break;
        }

        // Stays set until the refresh has run to its end, so touches during loading build no
        // chain.
        _refreshing = true;
        yield return RoutineInvoker.Run(RefreshBehaviours());
        _refreshing = false;
    }

    private IEnumerator SetupBackground()
    {
        if (_bgParent == null || _board == null)
            yield break;
        for (var x = 0; x < _board.Width; x++)
        {
            for (var y = 0; y < _board.Height; y++)
                GetBgSlot(x, y)?.SetupSlot(x, y, _board);
        }
    }

    private IEnumerator DestroyPooledObjects()
    {
        // The lists are emptied along with the objects, so that a later load does not reuse
        // destroyed ones. Dots in play hang below _parent and idle ones below _poolParent, so both
        // have to be cleared.
        _spawnedDots.Clear();
        _allDots.Clear();
        _spawnedBackgroundSlots.Clear();
        _bgParent?.DestroyChildren();
        _poolParent.DestroyChildren();
        _parent.DestroyChildren();
        yield break;
    }

    private void Select(DotBehaviour dot)
    {
        if (_refreshing)
        {
            Selected = null;
            return;
        }

        if (Selected == null)
        {
            // One dot cannot make a square, so the check waits for the second.
            Selected = [dot];
            return;
        }

        if (Selected.Exists(selected => selected.Id == dot.Id))
            return;
        Selected.Add(dot);
        RefreshSquare();
    }

    private void Deselect()
    {
        if (_refreshing)
        {
            Selected = null;
            return;
        }

        // The first dot stays until the finger lifts; a chain of one cannot be shortened.
        if (Selected is not { Count: >= 2 } chain)
            return;
        var last = chain[^1];
        chain.RemoveAt(chain.Count - 1);
        // The chain and the square flag are up to date before listeners hear of the removed dot.
        RefreshSquare();
        OnDotDeselected.Invoke(last);
    }

    private void RefreshSquare() => IsSquareSelected = _board!.IsFourDotSquareDone(ToDots(Selected!));

    private void FinishSelection()
    {
        IsSquareSelected = false;
        var chain = Selected;
        // Selected is cleared before Merge and the notice, so whatever they set off sees no chain;
        // the local copy carries it on.
        Selected = null;
        if (chain is { Count: >= 2 } && _board!.Merge(ToDots(chain)))
            RoutineInvoker.Run(RefreshBehaviours());
        // Goes out after a single tap or a refused merge too, because the background tiles rely on
        // it to fade back.
        OnSelectionFinishedEvent.Invoke();
    }

    private void DrawLine()
    {
        if (_line == null)
            return;
        if (Selected is not { Count: > 0 } chain || _inputState != InputState.Dragging)
        {
            _line.Hide();
            return;
        }

        // A finished square is drawn around its corners A, B, C, D and back to A. If a corner has
        // no object, GetDots gives null and the open chain is drawn instead.
        var corners = IsSquareSelected ? GetDots(_allDots, _board!.GetSquare(ToDots(chain))) : null;
        if (corners == null)
            _line.Show(GetPositions(chain), chain[0].LineColor, isClosed: false);
        else
            _line.Show(GetPositions([.. corners, corners[0]]), chain[0].LineColor, isClosed: true);
    }
}
