/*
 * Holds the table of features and their opening levels that FeatureLocks reads, and the
 * configuration that carries it as objects and as JSON.
 */
namespace Tarvello;

public sealed class FeatureLocksModel
{
    public List<FeatureLockModel> Locks { get; set; } = [];
}

public sealed class FeatureLockModel
{
    public FeatureType Type { get; set; }
    public int Level { get; set; }
}

public enum FeatureType
{
    /// <summary>
    /// Also the Type of an entry that sets none, because 0 is the enum's default.
    /// </summary>
    Trophies = 0,
    Guilds = 1,
    HellMine = 2,
    Events = 3,
    SoulOfTheGod = 4,
    DailyTasks = 5,
    None = 9999,
}

public sealed class FeatureLocksConfig
{
    public FeatureLocksModel Locks { get; set; } = new();

    /// <summary>The same table as JSON, the default of the remote configuration.</summary>
    public string SerializedLocks { get; set; } = "";
}
