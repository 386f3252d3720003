namespace TarvelLogic;

/// <summary>A ranking of players as the server counted it.</summary>
/// <param name="dontHaveTimer">The game has put it together by itself: nobody counts it again.</param>
public sealed class Leaderboard(LeaderboardModel? model, bool dontHaveTimer) : DataObject<LeaderboardModel>(model)
{
    public bool DontHaveTimer => dontHaveTimer;

    public string Type => Data.Type;

    /// <summary>The event whose points it counts; none for all others.</summary>
    public Event? Event => GameManager.Backend.NewEvents.GetEventById(Data.EventId);

    public double LastRefreshTs => Data.LastRefreshTs;

    public double NextRefreshTs => Data.NextRefreshTs;

    public List<UserScore> Ranking => field ??= Data.Ranking.ConvertAll(static model => new UserScore(model));

    public bool IsValid() => Timer.ServerTimestamp() <= NextRefreshTs;

    public int SecondsLeftTillRefresh() => Timer.GetSecondsLeft(NextRefreshTs, true);

    public LeaderboardType GetLeaderboardType() => GameManager.Backend.Leaderboards.GetLeaderboardType(Type);
}
