namespace OrrisKit.MiniGames.Dots;

/// <summary>What lies in one cell. It knows how it falls.</summary>
public sealed class Dot
{
    private readonly Board _board;
    private readonly BoardObjectiveModel? _objective;
    private BoardSpecialEffectModel? _effect;

    internal Dot(Board board, int id, int x, int y, int colorId)
    {
        (_board, Id, X, Y, ColorId) = (board, id, x, y, colorId);
        if (IsObjective)
            _objective = ConnectDots.BoardObjectsConfig.GetObjectiveModelById(BoardModel.GridIdToObjectiveId(colorId));
    }

    public int Id { get; }

    public int X { get; private set; }

    /// <summary>0 is the lowest row.</summary>
    public int Y { get; private set; }

    /// <summary>The cell code.</summary>
    public int ColorId { get; }

    public bool IsDestroyed { get; internal set; }

    /// <summary>What the merge of this dot has made.</summary>
    public Dot? CreatedEffect { get; internal set; }

    public BoardObjectiveModel? ObjectiveModel => _objective;

    public BoardSpecialEffectModel? EffectModel =>
        IsSpecialEffect ? _effect ??= ConnectDots.BoardObjectsConfig.GetSpecialEffect(ColorId - BoardModel.SPECIAL_EFFECTS_OFFSET) : null;

    public bool IsSpecialEffect => ColorId >= BoardModel.SPECIAL_EFFECTS_OFFSET;

    public bool IsNormalDot => ColorId is > 0 and < BoardModel.OBJECTIVE_GRID_ID_OFFSET;

    public bool IsBoardDefinition => ColorId is >= BoardModel.BOARD_DEFINITION_OFFSET and < BoardModel.SPECIAL_EFFECTS_OFFSET;

    public bool IsObjective => !IsDestroyed && ColorId is > BoardModel.OBJECTIVE_GRID_ID_OFFSET and < BoardModel.BOARD_DEFINITION_OFFSET;

    public bool IsFallingObjective => _objective is { IsFalling: true };

    /// <summary>This cell is no part of the board.</summary>
    public bool IsEmpty => IsBoardDefinition && ColorId == ConnectDots.BoardObjectsConfig.EmptyGridDefinition + BoardModel.BOARD_DEFINITION_OFFSET;

    public bool IsBlocker => _board.IsDotBlocker(X, Y);

    /// <summary>It stays where it is, and what falls goes past it.</summary>
    public bool IsBlocked => IsBoardDefinition || (IsObjective && !IsFallingObjective) || IsBlocker;

    public bool IsVisible => X >= 0 && X < _board.Width && Y >= -1 && Y < _board.Height;

    /// <summary>Falls to the lowest free cell on its way.</summary>
    public void MoveDown(IReadOnlyList<List<Dot?>> grid)
    {
        if (Y == 0 || IsDestroyed || IsBlocked)
            return;
        var (x, y) = (X, Y - 1);
        // A way that an author has led in a circle ends, too.
        for (var steps = grid.Count * grid[X].Count; y >= 0 && steps > 0; steps--)
        {
            if (x < 0 || x >= grid.Count || y >= grid[x].Count)
                return;
            if (grid[x][y] is { } target)
            {
                if (target.IsBlocked)
                {
                    if (IsFallingObjective && !target.IsEmpty)
                        return;
                    (x, y) = target.GetNextPostion();
                    continue;
                }

                if (!target.IsDestroyed)
                    return;
            }

            grid[X][Y] = null;
            grid[x][y] = this;
            (X, Y) = (x, y);
            y--;
        }
    }

    /// <summary>Where something goes on that can't stay in this cell.</summary>
    public (int X, int Y) GetNextPostion() => _board.GetReposition(X, Y) is { } way ? (way.NextX, way.NextY) : (X, Y - 1);
}
