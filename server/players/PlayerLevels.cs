using Tarvello.Contract;

namespace Tarvello.Server;

/// <summary>Levels follow from experience by the table that the game has too.</summary>
internal sealed class PlayerLevels(SharedContent content)
{
    internal sealed class Table
    {
        public List<ulong> LevelThresholds { get; set; } = [];
    }

    private readonly Lazy<Table> _table = new(() => content.Record<Table>("config"));

    public int Of(Player player) => LevelRule.Climb(player.Experience, _table.Value.LevelThresholds).Level;
}
