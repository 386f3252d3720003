/*
 * Holds the grid, covers, objectives and counts of one puzzle, and tells whether its goals are met
 * or no move is left. The constructor lays the level's rows, adds the stock above them and picks
 * the objectives out of the grid. Merging a chain, using an effect or placing one marks dots as
 * destroyed and then calls MoveDown, which lets the columns fall and fills the gaps, so that each
 * cell holds a dot again afterwards.
 */
using CaskmereHoldings;
using OrrisKit.Networking;

namespace OrrisKit.MiniGames.Dots;

/// <summary>
/// The puzzle's rules. Above the visible rows lies a stock of as many again, from which the board is filled. Screens show what
/// stands here and hand in the chains that the player draws.
/// </summary>
public sealed partial class Board : DataObject<BoardModel>
{
    private const int MostShuffles = 25;

    private static readonly (int X, int Y)[] Sides = [(-1, 0), (1, 0), (0, 1), (0, -1)];

    /// <summary>
    /// By column, then by row from the lowest; each column is twice Height long. A dot's X and Y
    /// must match its place here.
    /// </summary>
    private readonly List<List<Dot?>> _grid = [];
    /// <summary>
    /// Covers belong to cells and not to dots, and they stay listed when used up.
    /// </summary>
    private readonly List<DotBlocker> _blockers = [];
    private readonly List<Objective> _objectives = [];
    private readonly Dictionary<int, int> _collected = [];
    private readonly IReadOnlyDictionary<DotEffectType, bool> _unlocks;
    private readonly Random _chance;
    /// <summary>
    /// Counted up before use, so the first dot gets 2, and 0 stays free as GetId's answer for no
    /// dot.
    /// </summary>
    private int _lastDotId = 1;

    /// <param name="locks">Which effects the player has: those that stand here with true.</param>
    /// <param name="seed">The same one gives the same board and the same dots from above.</param>
    public Board(BoardModel model, IReadOnlyDictionary<DotEffectType, bool> locks, bool dontWarnAboutMissingData = false, int? seed = null)
        : base(model, dontWarnAboutMissingData)
    {
        _unlocks = locks;
        // The order of draws matters: drawing in another order gives other dots for the same seed.
        _chance = new Random(seed ?? (int)Time.Frame);
        for (var x = 0; x < model.InitialBoard.GetLength(0); x++)
        {
            _grid.Add([]);
            for (var y = 0; y < model.InitialBoard.GetLength(1); y++)
                _grid[x].Add(NewDot(x, y, model.InitialBoard[x, y]));
        }

        for (var x = 0; x < Width; x++)
        {
            // Add only appends, so the index matches y just when InitialBoard is Width by Height.
            for (var y = Height; y < Height * 2; y++)
                _grid[x].Add(NewDot(x, y, RandomCode()));
        }

        foreach (var dot in _grid.SelectMany(static column => column))
        {
            if (dot is { IsObjective: true, ObjectiveModel: { } objective })
                _objectives.Add(new Objective(objective, dot));
        }

        _blockers.AddRange(model.Blockers.Select(static blocker => new DotBlocker(blocker)));
    }

    public IReadOnlyList<List<Dot?>> GameBoard => _grid;

    public int Width => Data.Width;

    public int Height => Data.Height;

    public int DoneMoves { get; private set; }

    public int MovesLeft => Data.Moves - DoneMoves;

    public bool IsStoryDriven => Data.IsStoryDriven;

    public int StoryId => Data.StoryId;

    public IReadOnlyList<Objective> Objectives => _objectives;

    /// <summary>
    /// Only the visible rows count; a cell of the stock gives null like one outside.
    /// </summary>
    public Dot? GetDot(int x, int y) => IsInside(x, y) ? _grid[x][y] : null;

    public int GetId(int x, int y) => GetDot(x, y)?.Id ?? 0;

    public int GetColorId(int x, int y) => GetDot(x, y)?.ColorId ?? 0;

    public int GetFieldDotId(int x, int y) => GetColorId(x, y);

    public int CollectedAmount(int code) => _collected.GetValueOrDefault(code);

    /// <summary>All visible dots of a colour that nothing covers.</summary>
    public List<Dot> GetAllDotsByColor(int code) => [.. Visible().Where(dot => dot.ColorId == code && !dot.IsBlocker)];

    public Objective? GetObjective(int x, int y)
    {
        var found = _objectives.Find(objective => objective.X == x && objective.Y == y);
        if (found == null)
            Log.Warning($"Didn't find objective by x: {x} y: {y}");
        return found;
    }

    public DotBlocker? GetBlocker(int x, int y) => _blockers.Find(blocker => blocker.X == x && blocker.Y == y);

    public bool IsDotBlocker(int x, int y) => GetBlocker(x, y) is { IsBlocked: true };

    public bool IsStaticObjective(int x, int y) => GetDot(x, y) is { IsObjective: true, IsFallingObjective: false };

    /// <summary>Something below this cell holds up what falls.</summary>
    public bool IsAnyDotUnder(int x, int y)
    {
        // Empty cells hold nothing up, and neither do effects or falling objectives unless they
        // are covered. From row 0 the loop doesn't run, and the answer is false.
        for (var under = y - 1; under >= 0; under--)
        {
            if (_grid[x][under] is { IsEmpty: false } dot && (dot.IsBlocked || dot.IsNormalDot))
                return true;
        }

        return false;
    }

    public DotRepositionConfig? GetReposition(int x, int y) => Data.Repositions.Find(way => way.X == x && way.Y == y);

    public Template? GetTemplate(int code)
    {
        var config = ConnectDots.BoardObjectsConfig;
        // The ranges are tried from the highest down, since 3001 would pass each lower test too.
        // It is effect 1, while 2002 is grid definition 2 and 1001 is objective 1.
        return code switch
        {
            >= BoardModel.SPECIAL_EFFECTS_OFFSET => config.GetSpecialEffect(code - BoardModel.SPECIAL_EFFECTS_OFFSET)?.Template,
            >= BoardModel.BOARD_DEFINITION_OFFSET => config.GetGridDefinitionById(code - BoardModel.BOARD_DEFINITION_OFFSET)?.Template,
            >= BoardModel.OBJECTIVE_GRID_ID_OFFSET => config.GetObjectiveModelById(BoardModel.GridIdToObjectiveId(code))?.Template,
            _ => config.GetDotModelById(code)?.Template,
        };
    }

    public Template? GetBacgkroundSlot() => Data.BackgroundSlot ?? ConnectDots.BoardObjectsConfig.DefaultBackgroundSlot;

    public bool IsUnlocked(DotEffectType type) => _unlocks.GetValueOrDefault(type);

    /// <summary>
    /// A requirement whose DotId is 0 or less is skipped, and empty lists count as met.
    /// </summary>
    public bool IsRequirementMet() => _objectives.TrueForAll(static objective => objective.IsCollected)
        && Data.BoardRequirements.TrueForAll(requirement => requirement.DotId <= 0 || CollectedAmount(requirement.DotId) >= requirement.Amount);

    /// <summary>
    /// A move is a free effect or two free neighbours with the same code, as Merge takes chains
    /// from two dots on.
    /// </summary>
    public bool IsMoveUnavaileble() => !Visible().Any(dot => IsFree(dot) && (dot.IsSpecialEffect
        || Array.Exists(Sides, side => GetDot(dot.X + side.X, dot.Y + side.Y) is { } other && other.ColorId == dot.ColorId && IsFree(other))));

    /// <summary>Gives the board new dots when no chain is left.</summary>
    /// <returns>True when that was needed and has helped. A board that can't be helped stays as it was.</returns>
    public bool TrySwapIfMoveNotAvailable()
    {
        if (!IsMoveUnavaileble())
            return false;
        // Kept as a list, because the grid is overwritten below and these dots may have to come
        // back. No effect is among them, since a free one would have been a move.
        var before = Visible().Where(static dot => dot is { IsObjective: false, IsBlocked: false }).ToList();
        for (var tries = 0; tries < MostShuffles; tries++)
        {
            foreach (var dot in before)
                _grid[dot.X][dot.Y] = NewDot(dot.X, dot.Y, RandomCode());
            if (!IsMoveUnavaileble())
            {
                // Marked only on success, as a dot that is put back must not count as destroyed.
                before.ForEach(static dot => dot.IsDestroyed = true);
                return true;
            }

            Log.Warning($"Another iteration of shuffle try: {tries}");
        }

        foreach (var dot in before)
            _grid[dot.X][dot.Y] = dot;
        Log.Exception("Couldn't shuffle the board correctly!!!");
        return false;
    }

    /// <summary>
    /// A falling objective isn't blocked by itself, so objectives need their own test.
    /// </summary>
    private static bool IsFree(Dot dot) => dot is { IsDestroyed: false, IsObjective: false, IsBlocked: false };

    private bool IsInside(int x, int y) => x >= 0 && y >= 0 && x < Width && y < Height;

    private IEnumerable<Dot> Visible()
    {
        for (var x = 0; x < Width; x++)
        {
            for (var y = 0; y < Height; y++)
            {
                if (_grid[x][y] is { } dot)
                    yield return dot;
            }
        }
    }

    /// <summary>
    /// Needs at least one colour; one that is listed twice comes twice as often.
    /// </summary>
    private int RandomCode() => Data.Dots[_chance.Next(Data.Dots.Count)];

    private Dot NewDot(int x, int y, int code) => new(this, ++_lastDotId, x, y, code);

    private void Collect(int code, int amount) => _collected[code] = CollectedAmount(code) + amount;

    /// <summary>Everything falls as far as it can, and new dots follow from above.</summary>
    private void MoveDown()
    {
        for (var x = 0; x < Width; x++)
        {
            // From the lowest row up, so that a dot has moved away before the one above it looks
            // for room.
            for (var y = 0; y < Height * 2; y++)
            {
                if (_grid[x][y] is not { } dot)
                    continue;
                dot.MoveDown(_grid);
                // Asks for the dot's own X and Y, because it may just have moved. Once marked, it
                // has arrived and counts as collected.
                if (dot.IsFallingObjective && !IsAnyDotUnder(dot.X, dot.Y))
                    dot.IsDestroyed = true;
            }

            for (var y = (Height * 2) - 1; y >= 0; y--)
            {
                // With rows 3 and 4 destroyed in an open column and a Height of 8, rows 5 to 15
                // drop by two, and new dots take 14 and 15.
                if (_grid[x][y] is null or { IsDestroyed: true })
                    _grid[x][y] = NewDot(x, y, RandomCode());
            }
        }
    }
}
