using Microsoft.Data.Sqlite;
using TarvelLogic;
using Tarvello.Contract;

namespace Tarvello.Server;

/// <summary>
/// Who is ahead. Every answer is of its moment, read from indexes; games keep it until the time that it names, which is the same for
/// all. Whoever asks also learns his own place.
/// </summary>
internal sealed class Leaderboards : IFeature
{
    private const int Places = 100;
    private const double SecondsBetween = 600;

    public void Map(Api api) => api.Get("leaderboards/getLeaderboard", Get, Access.PlayerReader, eachMinute: 60);

    private static Reply Get(Call call) => call.Fields.Text("rankType") switch
    {
        var type and (Scores.Experience or Scores.Weekly or Scores.Mine) => Players(call, type, type),
        Scores.Event => Players(call, Scores.Event, call.Connection.Value<string>("select max(kind) from scores where kind > 'event ' and kind < 'event!'")),
        "guild-experience" => Guilds(call, "guild-experience", ByExperience(call)),
        "guild-party" => Guilds(call, "guild-party", BySeason(call, call.Fields.Whole("partySeason", 1))),
        _ => throw Refusal.BadInput("There is no such ranking."),
    };

    private static Reply Players(Call call, string type, string? kind)
    {
        var ranking = call.Connection.Rows("""
            select score, profile from (select user, score from scores where kind = $1 and score > 0 order by score desc, user limit $2) best
                join profiles on profiles.user = best.user order by score desc, best.user
            """, ReadScore, kind, Places);
        foreach (var (index, entry) in ranking.Index())
            entry.Rank = index + 1;
        if (!ranking.Exists(entry => entry.UserId == call.Player.Id))
            ranking.AddRange(call.Connection.Rows("select score, profile from scores join profiles on profiles.user = scores.user where kind = $1 and scores.user = $2 and score > 0",
                row =>
                {
                    var own = ReadScore(row);
                    own.Rank = PlaceOf(call, "scores where kind", "user", kind, own.Score, own.UserId);
                    return own;
                }, kind, call.Player.Id));
        return Reply.Of(new LeaderboardModel { Type = type, Ranking = ranking, LastRefreshTs = call.Now, NextRefreshTs = NextCount(call, ranking.Count) });
    }

    private static Reply Guilds(Call call, string type, List<GuildRankModel> ranking)
    {
        foreach (var guild in ranking)
            guild.Guild = guild.GuildId;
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
        var ranking = Server.Guilds.Short<GuildRankModel>(call.Connection, "select id from guilds order by experience desc, room desc, rowid desc limit " + Places);
        foreach (var (index, guild) in ranking.Index())
            guild.Rank = index + 1;
        if (OwnBeyond(call, ranking) is { } own)
        {
            own.Rank = 1 + (int)call.Connection.Value<long>(
                "select count(*) from guilds where (experience, room, rowid) > (select experience, room, rowid from guilds where id = $1)", own.GuildId);
            ranking.Add(own);
        }
        foreach (var guild in ranking)
            guild.Score = guild.Experience;
        return ranking;
    }

    private static List<GuildRankModel> BySeason(Call call, int season)
    {
        var scores = call.Connection.Rows("""
            select guild, score from party_scores join guilds on id = guild where season = $1 and score > 0 order by score desc, guild limit $2
            """, static row => KeyValuePair.Create(row.GetString(0), row.GetDouble(1)), season, Places);
        var guilds = Server.Guilds.Short<GuildRankModel>(call.Connection, "select value as id from json_each($1)", Json.Write(scores.Select(static entry => entry.Key)))
            .ToDictionary(static guild => guild.GuildId);
        var ranking = new List<GuildRankModel>();
        foreach (var (index, (id, score)) in scores.Index())
        {
            (guilds[id].Rank, guilds[id].Score) = (index + 1, (ulong)score);
            ranking.Add(guilds[id]);
        }
        if (OwnBeyond(call, ranking) is not { } own)
            return ranking;
        var points = call.Connection.Value<double>("select score from party_scores where season = $1 and guild = $2", season, own.GuildId);
        if (points <= 0)
            return ranking;
        (own.Rank, own.Score) = (PlaceOf(call, "party_scores where season", "guild", season, points, own.GuildId), (ulong)points);
        ranking.Add(own);
        return ranking;
    }

    private static GuildRankModel? OwnBeyond(Call call, List<GuildRankModel> ranking) =>
        call.Player.User.GuildId is { Length: > 0 } id && !ranking.Exists(guild => guild.GuildId == id)
            ? Server.Guilds.Short<GuildRankModel>(call.Connection, "select id from guilds where id = $1", id).FirstOrDefault()
            : null;

    /// <summary>One more than there are before it. Two counts, as an index can answer each.</summary>
    private static int PlaceOf(Call call, string table, string name, object? kind, double score, string id) => 1 + (int)call.Connection.Value<long>(
        $"select (select count(*) from {table} = $1 and score > $2) + (select count(*) from {table} = $1 and score = $2 and {name} < $3)", kind, score, id);

    /// <summary>Whoever sees an empty ranking may be the first in it a moment later.</summary>
    private static double NextCount(Call call, int entries) => entries == 0 ? call.Now : (Math.Floor(call.Now / SecondsBetween) + 1) * SecondsBetween;

    private static UserScoreModel ReadScore(SqliteDataReader row)
    {
        var profile = Json.Read<SafeUserModel>(row.GetString(1));
        return new UserScoreModel
        {
            UserId = profile.UserId,
            NickName = profile.NickName,
            Avatar = profile.Avatar,
            Frame = profile.Frame,
            Experience = profile.Experience,
            ExtraExperience = profile.ExtraExperience,
            VipValidity = profile.VipValidity,
            Score = row.GetDouble(0),
        };
    }
}
