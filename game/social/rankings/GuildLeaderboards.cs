/*
 * Fetches guild rankings and keeps them by name, party ones by name and season. GetLeaderboard
 * makes the key, returns a kept ranking while it is valid and otherwise asks the server, remembers
 * the guilds' emblems and keeps the answer. onFinish is called once on each of these ways, with
 * null when there is nothing to give. GetCurrentLeaderboard only looks at what is kept.
 */
using System.Globalization;

namespace TarvelLogic;

/// <summary>Who is ahead among the guilds: by their experience, and by what they have cooked in a season.</summary>
public sealed class GuildLeaderboards
{
    /// <summary>What the server calls them.</summary>
    private static readonly OrderedDictionary<GuildLeaderboardType, string> Names = new()
    {
        [GuildLeaderboardType.Experience] = "guild-experience",
        [GuildLeaderboardType.Party] = "guild-party",
    };

    private readonly Dictionary<string, GuildLeaderboard> _leaderboards = [];

    /// <param name="onFinish">Gets none when it can't be had.</param>
    /// <param name="season">Of the party.</param>
    public async void GetLeaderboard(GuildLeaderboardType type, Action<GuildLeaderboard?> onFinish, int? season = null)
    {
        if (!GameManager.Backend.IsLoggedIn)
        {
            onFinish(null);
            return;
        }

        if (GetTypeInString(type, season) is not { } key)
        {
            Log.Error("CANT DOWNLOAD LEADERBOARD!!!");
            onFinish(null);
            return;
        }

        if (_leaderboards.TryGetValue(key, out var known) && known.IsValid(season))
        {
            onFinish(known);
            return;
        }

        // Settled before the wait, since the season may change until the answer comes. IsValid
        // heeds it only for party rankings.
        var isResult = season != GameManager.Backend.GuildParty.Season;
        // Names surely has the type here, because a key was made from it.
        var request = new GetLeaderboardRequest(Names[type], null, type == GuildLeaderboardType.Party ? season : null);
        if (await request.AskAsync<GuildLeaderboardModel>() is { } model)
        {
            GameManager.Backend.GuildEmblems.Remember([.. model.Ranking]);
            // It is kept before onFinish runs, so the callback finds it in GetCurrentLeaderboard
            // too.
            onFinish(_leaderboards[key] = new GuildLeaderboard(model) { IsResult = isResult });
            return;
        }

        onFinish(null);
        _leaderboards.Remove(key);
    }

    /// <summary>Under this a ranking is kept; each season has its own.</summary>
    public string? GetTypeInString(GuildLeaderboardType type, int? season)
    {
        // Unknown has no name and ends here.
        if (!Names.TryGetValue(type, out var name))
        {
            Log.Error("Can't find string type of leaderboard type: " + type);
            return null;
        }

        if (type != GuildLeaderboardType.Party)
            return name;
        // Season 12 gives "guild-party-12". This is only the key; the server gets name and season
        // apart.
        if (season is { } number)
            return name + "-" + number.ToString(CultureInfo.InvariantCulture);
        Log.Error("Not provided season for type of the party");
        return null;
    }

    /// <summary>
    /// Doesn't look at the age, so a ranking may come that GetLeaderboard would fetch anew.
    /// </summary>
    public GuildLeaderboard? GetCurrentLeaderboard(GuildLeaderboardType type, int? season) =>
        GetTypeInString(type, season) is { } key ? _leaderboards.GetValueOrDefault(key) : null;

    /// <summary>
    /// When no name fits, the default entry has the key 0, which is Unknown.
    /// </summary>
    public GuildLeaderboardType GetLeaderboardType(string type) => Names.FirstOrDefault(entry => entry.Value == type).Key;
}
