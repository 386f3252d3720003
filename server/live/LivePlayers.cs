using Microsoft.Data.Sqlite;

namespace Tarvello.Server.Live;

/// <summary>What others see of a player beside his words, and where he belongs.</summary>
/// <param name="Frame">0 unless he is VIP.</param>
/// <param name="Rank">In his guild: 0 member, 1 officer, 2 leader.</param>
internal sealed record LivePlayer(string UserId, string GuildId, string NickName, int Avatar, int Frame, int Rank, bool IsBanned);

/// <summary>What the live database asks the rest of the server about players.</summary>
internal sealed class LivePlayers(Database database, TimeProvider clock)
{
    /// <summary>The user who sent the request; null when user and device do not belong together.</summary>
    public string? Identify(HttpContext request)
    {
        var headers = request.Request.Headers;
        var device = Identity.KeyOf(headers["deviceId"].ToString());
        var user = headers["userId"].ToString();
        return device != "" && database.Read(store => Identity.UserOf(store, device)) == user ? user : null;
    }

    public LivePlayer? Find(SqliteConnection connection, string userId) =>
        new Players(connection).Find(userId) is { } player ? Describe(connection, player, clock.GetUtcNow().ToUnixTimeMilliseconds() / 1000d) : null;

    public static LivePlayer Describe(SqliteConnection connection, Player player, double now)
    {
        var user = player.User;
        return new LivePlayer(user.UserId, user.GuildId, user.NickName, user.Avatar, player.IsVip(now) ? user.Frame : 0, Guilds.RankOf(connection, user), player.IsBanned);
    }
}
