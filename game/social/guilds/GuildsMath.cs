namespace TarvelLogic;

/// <summary>Turns the experience of a guild into its level, by the table that the server uses too.</summary>
public static class GuildsMath
{
    private static NetworkConfig Config => GameManager.Backend.NetworkConfiguration;

    public static int GetCurrentLevel(ulong experience) => GuildLevelRule.ProgressOf(experience, Config).Level;

    public static ulong GetExpOnCurrentLevel(ulong experience) => GuildLevelRule.ProgressOf(experience, Config).OnLevel;

    public static ulong GetExpNeededForNextLevel(ulong experience) => GuildLevelRule.ProgressOf(experience, Config).Needed;

    public static bool IsMaxLevelReached(ulong experience) => GuildLevelRule.IsMaxLevelReached(experience, Config);
}
