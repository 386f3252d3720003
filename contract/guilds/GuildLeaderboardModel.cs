namespace TarvelLogic;

/// <summary>The best guilds, the first one on top.</summary>
public sealed class GuildLeaderboardModel
{
    public string Type { get; set; } = "";

    /// <summary>The guild of who asks stands behind the others when it is not among them.</summary>
    public List<GuildRankModel> Ranking { get; set; } = [];

    public double LastRefreshTs { get; set; }
    public double NextRefreshTs { get; set; }
    public double NextMonthTs { get; set; }
}

/// <summary>A guild's place in a ranking.</summary>
public sealed class GuildRankModel : MiniGuildModel
{
    /// <summary>From 1.</summary>
    public int Rank { get; set; }

    /// <summary>Its id.</summary>
    public string Guild { get; set; } = "";

    public ulong Score { get; set; }
}
