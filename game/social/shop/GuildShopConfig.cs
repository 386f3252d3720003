namespace TarvelLogic;

/// <summary>What authors put on the guilds' cart, and onto its film strip.</summary>
public sealed class GuildShopConfig
{
    /// <summary>The offers as JSON, the default of the remote configuration.</summary>
    public string SerializedGuildShopModel { get; set; } = "";

    /// <summary>One for each video, over and over.</summary>
    public List<RewardModel> VideoRewards { get; init; } = [];

    /// <summary>Seconds from one video to the next,</summary>
    public int CooldownBetweenRewards { get; init; }

    /// <summary>and after the last of a round.</summary>
    public int LastCooldown { get; init; }
}
