using TarvelLogic;

namespace Tarvello.Contract;

/// <summary>How far a guild has come.</summary>
/// <param name="OnLevel">Experience since the last level; 0 at the end of the table.</param>
/// <param name="Needed">What the level takes from its start to its end; 0 at the end of the table.</param>
public readonly record struct GuildProgress(int Level, ulong OnLevel, ulong Needed);

public static class GuildLevelRule
{
    /// <summary>49 steps that rise by 11,000, and 70 that rise by 50,000.</summary>
    private static readonly List<ulong> DefaultTable =
    [
        .. Enumerable.Range(0, 49).Select(static step => 22_000 + 11_000 * (ulong)step),
        .. Enumerable.Range(0, 70).Select(static step => 600_000 + 50_000 * (ulong)step),
    ];

    public static GuildProgress ProgressOf(ulong experience, NetworkConfig? config)
    {
        var table = TableOf(config);
        for (var step = 0; step < table.Count; step++)
        {
            if (experience < table[step])
                return new GuildProgress(step + 1, experience, table[step]);
            experience -= table[step];
        }
        return new GuildProgress(table.Count + 1, 0, 0);
    }

    public static bool IsMaxLevelReached(ulong experience, NetworkConfig? config) => experience >= TableOf(config).Aggregate(0UL, static (sum, step) => sum + step);

    private static List<ulong> TableOf(NetworkConfig? config) => config?.GuildExperienceForLevel ?? DefaultTable;
}
