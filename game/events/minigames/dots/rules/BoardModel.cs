namespace CaskmereHoldings
{
    /// <summary>So many dots of a colour must be collected.</summary>
    public sealed class BoardRequirementModel
    {
        public int DotId { get; set; }

        public int Amount { get; set; }
    }

    /// <summary>Where a dot falls on when the cell below it is blocked.</summary>
    public sealed class DotRepositionConfig
    {
        public int X { get; set; }

        public int Y { get; set; }

        public int NextX { get; set; }

        public int NextY { get; set; }
    }
}

namespace OrrisKit.MiniGames.Dots
{
    /// <summary>A cover over a cell.</summary>
    public sealed class BoardDotBlockModel
    {
        public int X { get; set; }

        public int Y { get; set; }

        public int Hp { get; set; }
    }

    /// <summary>A level as its author made it. What a cell is lies in the range of its code.</summary>
    public sealed class BoardModel
    {
        public const int OBJECTIVE_GRID_ID_OFFSET = 1000;
        public const int BOARD_DEFINITION_OFFSET = 2000;
        public const int SPECIAL_EFFECTS_OFFSET = 3000;

        public int Id { get; set; }

        public bool IsStoryDriven { get; set; }

        public int StoryId { get; set; }

        public int Width { get; set; }

        public int Height { get; set; }

        /// <summary>By column and row; row 0 is the lowest.</summary>
        public int[,] InitialBoard { get; set; } = new int[0, 0];

        public int Moves { get; set; } = 20;

        /// <summary>The colours that fall from above, and the only ones that a chain may merge.</summary>
        public List<int> Dots { get; set; } = [];

        public List<int> Objectives { get; set; } = [];

        public List<int> BoardDefinitions { get; set; } = [];

        public List<CaskmereHoldings.BoardRequirementModel> BoardRequirements { get; set; } = [];

        public List<CaskmereHoldings.DotRepositionConfig> Repositions { get; set; } = [];

        public List<BoardDotBlockModel> Blockers { get; set; } = [];

        public Template? BackgroundSlot { get; set; }

        public static int ObjectiveIdToGridId(int id) => id + OBJECTIVE_GRID_ID_OFFSET;

        public static int GridIdToObjectiveId(int code) => code <= OBJECTIVE_GRID_ID_OFFSET ? 0 : code - OBJECTIVE_GRID_ID_OFFSET;
    }
}
