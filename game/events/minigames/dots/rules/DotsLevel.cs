using System.Globalization;
using CaskmereHoldings;

namespace OrrisKit.MiniGames.Dots;

/// <summary>
/// A level as its author draws it: rows from the top down, their cells parted by spaces. A cell is "-" (no part of the board), "?" (any of
/// the level's colours), a colour's number or a name of <see cref="Cells"/>; "/2" behind it covers it with ice for two hits.
/// </summary>
internal sealed record DotsLevel
{
    public static readonly IReadOnlyDictionary<string, int> Cells = new Dictionary<string, int>
    {
        ["-"] = BoardModel.BOARD_DEFINITION_OFFSET + 1, ["rock"] = BoardModel.BOARD_DEFINITION_OFFSET + 2,
        ["egg"] = BoardModel.ObjectiveIdToGridId(1), ["clam"] = BoardModel.ObjectiveIdToGridId(2),
        ["bomb"] = BoardModel.SPECIAL_EFFECTS_OFFSET + 1, ["across"] = BoardModel.SPECIAL_EFFECTS_OFFSET + 2, ["up"] = BoardModel.SPECIAL_EFFECTS_OFFSET + 3,
    };

    public int Moves { get; init; }

    /// <summary>The colours that fall from above.</summary>
    public List<int> Dots { get; init; } = [];

    /// <summary>How many of which colour must be collected.</summary>
    public Dictionary<int, int> Collect { get; init; } = [];

    public List<string> Rows { get; init; } = [];

    public List<DotRepositionConfig> Repositions { get; init; } = [];

    /// <summary>A new board; what its author left open is drawn anew each time.</summary>
    public BoardModel Deal(int number, Random chance)
    {
        var rows = Rows.ConvertAll(static row => row.Split(' ', StringSplitOptions.RemoveEmptyEntries));
        var model = new BoardModel
        {
            Id = number, Width = rows[0].Length, Height = rows.Count, InitialBoard = new int[rows[0].Length, rows.Count], Moves = Moves, Dots = Dots, Repositions = Repositions,
            BoardRequirements = [.. Collect.Select(static wanted => new BoardRequirementModel { DotId = wanted.Key, Amount = wanted.Value })],
        };
        for (var y = 0; y < model.Height; y++)
        {
            for (var x = 0; x < model.Width; x++)
            {
                var cell = rows[model.Height - 1 - y][x].Split('/');
                model.InitialBoard[x, y] = cell[0] == "?" ? Dots[chance.Next(Dots.Count)]
                    : Cells.TryGetValue(cell[0], out var code) ? code
                    : int.Parse(cell[0], CultureInfo.InvariantCulture);
                if (cell.Length > 1)
                    model.Blockers.Add(new BoardDotBlockModel { X = x, Y = y, Hp = int.Parse(cell[1], CultureInfo.InvariantCulture) });
            }
        }

        return model;
    }
}
