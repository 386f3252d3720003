namespace Tarvello.Server;

/// <summary>Levels follow from experience by the table that the game has too.</summary>
internal sealed class PlayerLevels(SharedContent content)
{
    internal sealed class Table
    {
        public List<ulong> LevelThresholds { get; set; } = [];
    }

    private readonly Lazy<Table> _table = new(() => content.Record<Table>("config"));

    public int Of(Player player)
    {
        var (level, rest) = (1, player.Experience);
        foreach (var step in _table.Value.LevelThresholds)
        {
            if (rest < step) break;
            rest -= step;
            level++;
        }
        return level;
    }
}
