using OrrisKit.MiniGames.Dots;

namespace OrrisKit.MiniGames.Dots
{
    public enum DotEffectType
    {
        Unknown = 0,
        Bomb = 1,
        HorizontalRocket = 2,
        VerticalRocket = 3,
        Scissors = 4,
    }

    public sealed record BoardDotModel(int Id, Template? Template = null);

    /// <summary>What has to be freed by merges beside it, or brought down to the lowest row.</summary>
    public sealed record BoardObjectiveModel(int Id, bool IsFalling, int Lives = 1, Template? Template = null)
    {
        public bool IsNotFalling => !IsFalling;
    }

    /// <summary>A fixed cell that is no dot.</summary>
    public sealed record BoardGridDefinitionModel(int Id, string DevName, Template? Template = null);

    public sealed record BoardSpecialEffectModel(int Id, DotEffectType EffectType, int Radius = 0, Template? Template = null);

    /// <summary>Where the puzzle finds what its boards are made of.</summary>
    public static class ConnectDots
    {
        public static BoardObjectsConfig BoardObjectsConfig { get; set; } = new();
    }
}

namespace OrrisKit
{
    /// <summary>All that may lie on a board.</summary>
    public sealed class BoardObjectsConfig
    {
        public List<BoardDotModel> Dots { get; init; } = [];

        public List<BoardObjectiveModel> Objectives { get; init; } = [];

        public List<BoardGridDefinitionModel> GridDefinitions { get; init; } = [];

        public List<BoardSpecialEffectModel> SpecialEffectModels { get; init; } = [];

        /// <summary>The definition of a place in the rectangle that is not part of the board.</summary>
        public int EmptyGridDefinition { get; init; }

        public Template? DefaultBackgroundSlot { get; init; }

        public BoardDotModel? GetDotModelById(int id) => Find(Dots, dot => dot.Id == id, "Didn't find dot model by id: {0}", id);

        public BoardObjectiveModel? GetObjectiveModelById(int id) => Find(Objectives, objective => objective.Id == id, "Didn't find objective by id: {0}", id);

        public BoardGridDefinitionModel? GetGridDefinitionById(int id) => Find(GridDefinitions, definition => definition.Id == id, "Didn't find grid definition by id: {0}", id);

        public BoardSpecialEffectModel? GetSpecialEffect(int id) => Find(SpecialEffectModels, effect => effect.Id == id, "Didn't find grid special effect model by id: {0}", id);

        public BoardSpecialEffectModel? GetSpecialEffectByType(DotEffectType type) =>
            Find(SpecialEffectModels, effect => effect.EffectType == type, "Didn't find grid special effect model by effect: {0}", type);

        private static T? Find<T>(List<T> models, Predicate<T> isWanted, string fault, object key) where T : class
        {
            var found = models.Find(isWanted);
            if (found == null)
                Log.Error(string.Format(System.Globalization.CultureInfo.InvariantCulture, fault, key));
            return found;
        }
    }
}
