using OrrisKit.Networking;

namespace OrrisKit.MiniGames.Dots;

/// <summary>A cover: nothing below it can be chosen, merged or moved, and hits go to it.</summary>
public sealed class DotBlocker(BoardDotBlockModel model) : DataObject<BoardDotBlockModel>(model)
{
    public int TakenHp { get; internal set; }

    public int X => Data.X;

    public int Y => Data.Y;

    public int HPLeft => Data.Hp - TakenHp;

    public bool IsBlocked => HPLeft > 0;
}

/// <summary>Something on the board that the level asks for.</summary>
public sealed class Objective(BoardObjectiveModel model, Dot dot) : DataObject<BoardObjectiveModel>(model)
{
    public Dot Dot => dot;

    /// <summary>Hits taken.</summary>
    public int Actions { get; internal set; }

    public int Id => Data.Id;

    public bool IsFalling => Data.IsFalling;

    public int X => dot.X;

    public int Y => dot.Y;

    public int HPLeft => Data.Lives - Actions;

    public bool IsCollected => IsFalling ? dot.Y <= 0 || dot.IsDestroyed : HPLeft <= 0;
}

/// <summary>How often a merge has hit one cell.</summary>
public sealed class ObjectiveActionResult(int x, int y)
{
    public int X => x;

    public int Y => y;

    public int Actions { get; internal set; } = 1;
}
