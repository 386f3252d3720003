namespace TarvelLogic;

/// <summary>Who is ahead among the players. A ranking is asked for again when the server has counted anew.</summary>
public sealed class Leaderboards
{
    /// <summary>What the server calls them.</summary>
    private static readonly OrderedDictionary<LeaderboardType, string> Names = new()
    {
        [LeaderboardType.Experience] = "experience",
        [LeaderboardType.WeeklyExperience] = "experience_weekly",
        [LeaderboardType.Event] = "event",
        [LeaderboardType.Mine] = "mine",
        [LeaderboardType.MineFriendsAndGuild] = "MineFriendsAndGuild",
    };

    private readonly Dictionary<int, Leaderboard> _leaderboards = [];

    /// <param name="onFinish">Gets none when it can't be had.</param>
    public async void GetLeaderboard(LeaderboardType type, Action<Leaderboard?> onFinish)
    {
        if (!GameManager.Backend.IsLoggedIn)
        {
            onFinish(null);
            return;
        }

        if (_leaderboards.TryGetValue(GetTypeId(type), out var known) && known.IsValid())
        {
            onFinish(known);
            return;
        }

        if (await new GetLeaderboardRequest(Names[type], null).AskAsync<LeaderboardModel>() is { } model)
        {
            onFinish(_leaderboards[GetTypeId(type)] = new Leaderboard(model, dontHaveTimer: false));
            return;
        }

        onFinish(null);
        _leaderboards.Remove(GetTypeId(type));
    }

    /// <summary>Tells the server how far the player has come. It answers with the levels past the table that his Watts brought.</summary>
    public void ReportExperience(double watts)
    {
        if (!GameManager.Backend.IsLoggedIn)
            return;
        new ReportScoreRequest(Names[LeaderboardType.Experience], GameManager.Player.Experience, GameManager.Player.GetExtraExperienceModifier(), watts, null).Send();
    }

    public LeaderboardType GetLeaderboardType(string type) => Names.FirstOrDefault(entry => entry.Value == type).Key;

    public int GetTypeId(LeaderboardType type) => (int)type;
}
