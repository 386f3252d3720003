/*
 * Answers the live database from the game server's own data: whether a connecting device belongs
 * to the player it claims, and how that player looks to others.
 */
using Microsoft.Data.Sqlite;
using Tarvello.Server.Live;

namespace Tarvello.Server;

/// <summary>Tells the live database who connects and how he appears.</summary>
internal sealed class LivePlayers(Database database, TimeProvider clock) : ILivePlayers
{
    /// <summary>
    /// Only the key's own user passes, so a known device can't connect as another player. Without a
    /// device key the database isn't read.
    /// </summary>
    public string? Identify(HttpContext request)
    {
        var headers = request.Request.Headers;
        var device = Identity.KeyOf(headers["deviceId"].ToString());
        var user = headers["userId"].ToString();
        return device != "" && database.Read(store => Identity.UserOf(store, device)) == user ? user : null;
    }

    /// <summary>
    /// A frame stays in the record after VIP has run out, so it is shown as 0 from then on.
    /// </summary>
    public LivePlayer? Find(SqliteConnection connection, string userId)
    {
        if (new Players(connection).Find(userId) is not { } player) return null;
        var user = player.User;
        var frame = player.IsVip(clock.GetUtcNow().ToUnixTimeMilliseconds() / 1000d) ? user.Frame : 0;
        return new LivePlayer(user.UserId, user.GuildId, user.NickName, user.Avatar, frame, Rank: 0);
    }
}
