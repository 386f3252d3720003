using OrrisKit.MiniGames.Dots;

namespace Tarvello.MiniGames;

/// <summary>One thing that a level asks for, and how much of it there is.</summary>
internal readonly record struct CellGoal(string Picture, int Have, int Wanted)
{
    public bool IsReached => Have >= Wanted;
}

/// <summary>The levels, and what the player has by then.</summary>
internal static class CellRound
{
    /// <summary>Who has seen them all goes on with the later ones, which never lie the same way twice.</summary>
    private const int FirstToRepeat = 9;

    private static readonly List<DotsLevel> Levels = GameContent.List<DotsLevel>("dots/levels");

    /// <summary>What comes with which level.</summary>
    private static readonly Dictionary<DotEffectType, int> FirstLevels = new()
    {
        [DotEffectType.Bomb] = 9, [DotEffectType.HorizontalRocket] = 4, [DotEffectType.VerticalRocket] = 4, [DotEffectType.Scissors] = 16,
    };

    public static int Count => Levels.Count;

    public static IEnumerable<DotEffectType> Effects => FirstLevels.Keys;

    public static int FirstLevelOf(DotEffectType effect) => FirstLevels[effect];

    /// <param name="number">From 1 on.</param>
    public static Board Begin(int number, int? seed = null)
    {
        ConnectDots.BoardObjectsConfig = Cells.Catalogue;
        var level = number <= Levels.Count ? Levels[number - 1] : Levels[FirstToRepeat - 1 + ((number - Levels.Count - 1) % (Levels.Count - FirstToRepeat + 1))];
        var chance = seed is { } known ? new Random(known) : Luck.Dice;
        return new Board(level.Deal(number, chance), FirstLevels.ToDictionary(static entry => entry.Key, entry => number >= entry.Value), seed: chance.Next());
    }

    public static List<CellGoal> GoalsOf(Board board) =>
    [
        .. board.Data.BoardRequirements.Select(wanted => new CellGoal(Cells.PictureOf(wanted.DotId), Math.Min(wanted.Amount, board.CollectedAmount(wanted.DotId)), wanted.Amount)),
        .. board.Objectives.GroupBy(static objective => objective.Id)
            .Select(static kind => new CellGoal(Cells.PictureOfObjective(kind.Key), kind.Count(static objective => objective.IsCollected), kind.Count())),
    ];
}
