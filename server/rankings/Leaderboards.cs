/*
 * Answers one request for a ranking of players or guilds. Get turns the ranking's type into the
 * kind of score to read, and the helpers below take the first places in index order, number them
 * and add the caller or his guild if missing. Nothing is kept between calls. The order of each
 * list and the count that gives a place outside it must break ties alike, or ranks would
 * contradict each other.
 */
using Microsoft.Data.Sqlite;
using TarvelLogic;
using Tarvello.Contract;

namespace Tarvello.Server;

/// <summary>
/// Who is ahead. Every answer is of its moment, read from indexes; games keep it until the time that it names, which is the same for
/// all. Whoever asks also learns his own place.
/// </summary>
internal sealed class Leaderboards(Events events) : IFeature
{
    /// <summary>
    /// The caller's own entry may come on top of these, as the 101st.
    /// </summary>
    private const int Places = 100;
    /// <summary>
    /// Answers hold until the next multiple of this: one given at 1250 names 1800, and so does one
    /// given at 1799. An empty ranking names the present moment instead.
    /// </summary>
    private const double SecondsBetween = 600;

    public void Map(Api api) => api.Get("leaderboards/getLeaderboard", Get, Access.PlayerReader, eachMinute: 60);

    /// <summary>
    /// Without a current run the latest one with scores is shown. '!' follows the space in the
    /// character table, so the range holds just the kinds that begin with "event ", and the padded
    /// start time makes the greatest text the latest start. If there is none, kind is null, equals
    /// nothing in SQL and gives an empty ranking.
    /// </summary>
    private Reply Get(Call call) => call.Fields.Text("rankType") switch
    {
        var type and (Scores.Experience or Scores.Weekly or Scores.Mine) => Players(call, type, type),
        Scores.Event => EventCalendar.Ranked(events.All, call.Now) is { } run ? Players(call, Scores.Event, Scores.RunOf(run), run.Id)
            : Players(call, Scores.Event, call.Connection.Value<string>("select max(kind) from scores where kind > 'event ' and kind < 'event!'")),
        "guild-experience" => Guilds(call, "guild-experience", ByExperience(call)),
        "guild-party" => Guilds(call, "guild-party", BySeason(call, call.Fields.Whole("partySeason", 1))),
        _ => throw Refusal.BadInput("There is no such ranking."),
    };

    /// <summary>
    /// The type is what the game asked for, the kind is the key in scores; they differ only for
    /// events. The type also decides about newcomers: with 2 days played, a weekly score of 300000
    /// is above their limit of 200000 and marks the sharer, while the same score in the mine
    /// doesn't.
    /// </summary>
    private static Reply Players(Call call, string type, string? kind, int eventId = 0)
    {
        // The cross join makes SQLite walk through best first, which keeps its order by score.
        // Banned players drop out only after the limit, so they use up some of the rows looked
        // through. The left join keeps players without a presence row; their network is null.
        // ReadSharer reads these columns by position, so both must change together.
        var best = call.Connection.Stream("""
            select score, profile, best.user, guild, network, days from (select user, score from scores where kind = $1 and score > 0 order by score desc, user limit $2) best
                cross join profiles on profiles.user = best.user left join presence on presence.user = best.user where best.user not in (select user from bans)
            """, row => (Score: row.GetDouble(0), Profile: row.GetString(1), Sharer: ReadSharer(row, type)), kind, FairShares.MostLookedThrough);
        // Profiles are parsed after Take, so only for those who are listed.
        var ranking = FairShares.Of(call, best, static entry => entry.Sharer).Take(Places).Select(static entry => ReadScore(entry.Score, entry.Profile)).ToList();
        foreach (var (index, entry) in ranking.Index())
            entry.Rank = index + 1;
        // A caller without a score above 0 gets no entry.
        if (!ranking.Exists(entry => entry.UserId == call.Player.Id))
            ranking.AddRange(call.Connection.Rows("select score, profile from scores join profiles on profiles.user = scores.user where kind = $1 and scores.user = $2 and score > 0",
                row =>
                {
                    var own = ReadScore(row.GetDouble(0), row.GetString(1));
                    // The count knows nothing of bans or fair shares. Somebody left out of a list
                    // of 100 might be counted as 40th, a rank that another holds there; he gets
                    // 101 instead.
                    own.Rank = Math.Max(PlaceOf(call, "scores where kind", "user", kind, own.Score, own.UserId), ranking.Count + 1);
                    return own;
                }, kind, call.Player.Id));
        return Reply.Of(new LeaderboardModel { Type = type, EventId = eventId, Ranking = ranking, LastRefreshTs = call.Now, NextRefreshTs = NextCount(call, ranking.Count) });
    }

    private static Reply Guilds(Call call, string type, List<GuildRankModel> ranking)
    {
        foreach (var guild in ranking)
            guild.Guild = guild.GuildId;
        // No month has more than 31 days, so 32 days after its start lie in the next one: 1
        // January leads to 2 February, whose month starts on 1 February.
        return Reply.Of(new GuildLeaderboardModel
        {
            Type = type,
            Ranking = ranking,
            LastRefreshTs = call.Now,
            NextRefreshTs = NextCount(call, ranking.Count),
            NextMonthTs = Recurring.StartOf(Period.Month, Recurring.StartOf(Period.Month, call.Now) + (32 * OnceADay.Day)),
        });
    }

    private static List<GuildRankModel> ByExperience(Call call)
    {
        // The rowid settles what experience and room leave equal, so no two guilds share a place.
        var ranking = Server.Guilds.Best<GuildRankModel>(call, Places, "order by experience desc, room desc, rowid desc");
        foreach (var (index, guild) in ranking.Index())
            guild.Rank = index + 1;
        if (OwnBeyond(call, ranking) is { } own)
        {
            // SQLite compares the three values from left to right, which is the order of the list
            // above: (500, 3, 7) comes before (500, 2, 9). A change to one must be made to the
            // other.
            own.Rank = 1 + (int)call.Connection.Value<long>(
                "select count(*) from guilds where (experience, room, rowid) > (select experience, room, rowid from guilds where id = $1)", own.GuildId);
            ranking.Add(own);
        }
        // This comes after the caller's guild was added, so that it gets its score too.
        foreach (var guild in ranking)
            guild.Score = guild.Experience;
        return ranking;
    }

    /// <summary>
    /// Ranks guilds by their points in one season. Equal points go to the lower guild id, in the
    /// list as in PlaceOf.
    /// </summary>
    private static List<GuildRankModel> BySeason(Call call, int season)
    {
        var ranking = Server.Guilds.BestOf<GuildRankModel>(call, Places,
            "select guild as id from party_scores where season = $1 and score > 0 order by score desc, guild limit $2", season, FairShares.MostLookedThrough);
        // The points are read again for each guild listed, and the cast drops any fraction.
        foreach (var (index, guild) in ranking.Index())
            (guild.Rank, guild.Score) = (index + 1, (ulong)PointsOf(guild.GuildId));
        if (OwnBeyond(call, ranking) is not { } own)
            return ranking;
        var points = PointsOf(own.GuildId);
        // The list takes only scores above 0, so a guild without points gets no place either.
        if (points <= 0)
            return ranking;
        (own.Rank, own.Score) = (PlaceOf(call, "party_scores where season", "guild", season, points, own.GuildId), (ulong)points);
        ranking.Add(own);
        return ranking;

        double PointsOf(string id) => call.Connection.Value<double>("select score from party_scores where season = $1 and guild = $2", season, id);
    }

    /// <summary>
    /// Gives null if the caller has no guild, if it is already listed or if it no longer exists.
    /// </summary>
    private static GuildRankModel? OwnBeyond(Call call, List<GuildRankModel> ranking) =>
        call.Player.User.GuildId is { Length: > 0 } id && !ranking.Exists(guild => guild.GuildId == id)
            ? Server.Guilds.Short<GuildRankModel>(call.Connection, "select id from guilds where id = $1", id).FirstOrDefault()
            : null;

    /// <summary>One more than there are before it. Two counts, as an index can answer each.</summary>
    private static int PlaceOf(Call call, string table, string name, object? kind, double score, string id) => 1 + (int)call.Connection.Value<long>(
        $"select (select count(*) from {table} = $1 and score > $2) + (select count(*) from {table} = $1 and score = $2 and {name} < $3)", kind, score, id);

    /// <summary>Whoever sees an empty ranking may be the first in it a moment later.</summary>
    private static double NextCount(Call call, int entries) => entries == 0 ? call.Now : (Math.Floor(call.Now / SecondsBetween) + 1) * SecondsBetween;

    /// <summary>Digging and events are counted by the server. Experience is what a save says.</summary>
    private static Sharer ReadSharer(SqliteDataReader row, string type) => row.IsDBNull(4)
        ? new Sharer(row.GetString(2), row.GetString(3), "")
        : new Sharer(row.GetString(2), row.GetString(3), row.GetString(4),
            type is not (Scores.Experience or Scores.Weekly) || row.GetInt32(5) >= Presence.DaysOfNewcomers || row.GetDouble(0) <= Scores.MostOfNewcomers);

    /// <summary>
    /// The score is that of the ranking asked for, while Experience is the total from the profile;
    /// in a weekly ranking they differ. The rank is left for the caller to set.
    /// </summary>
    private static UserScoreModel ReadScore(double score, string text)
    {
        var profile = Json.Read<SafeUserModel>(text);
        return new UserScoreModel
        {
            UserId = profile.UserId,
            NickName = profile.NickName,
            Avatar = profile.Avatar,
            Frame = profile.Frame,
            Experience = profile.Experience,
            ExtraExperience = profile.ExtraExperience,
            VipValidity = profile.VipValidity,
            Score = score,
        };
    }
}
