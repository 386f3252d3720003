namespace TarvelLogic;

/// <summary>Snapshots of what the player has achieved, one kept for each day.</summary>
public sealed class PlayerStatistics
{
    public Stats? GetCurrentStats() => null;

    public Stats? GetOldStats() => null;

    public void SaveCurrentStatsAsLastStats() { }

    public void RegisterEvents() { }

    public sealed class Stats
    {
        public double Timestamp { get; set; }
    }
}
