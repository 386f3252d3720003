namespace TarvelLogic;

/// <summary>The best players in one thing, the first one on top. Times are those of the server.</summary>
public sealed class LeaderboardModel
{
    public string Type { get; set; } = "";

    /// <summary>Of a ranking of events: the one whose points it counts.</summary>
    public int EventId { get; set; }

    /// <summary>Who asks stands behind the others when he is not among them.</summary>
    public List<UserScoreModel> Ranking { get; set; } = [];

    public double LastRefreshTs { get; set; }
    public double NextRefreshTs { get; set; }
}
