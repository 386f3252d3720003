using Microsoft.Data.Sqlite;
using TarvelLogic;

namespace Tarvello.Server;

/// <summary>The players that one call has to do with. What the call changes in them is stored when it ends well.</summary>
internal sealed class Players(SqliteConnection store)
{
    private const double ActiveStepSeconds = 30;

    public static readonly SchemaStep[] Schema =
    [
        new("users 1", """
            create table users (id text primary key, record text not null, last_active real not null) without rowid;
            create table deleted_users (id text primary key) without rowid;
            create table saves (
                user text primary key references users on delete cascade,
                save text not null, stats text not null, yesterday_stats text not null,
                timestamp real not null, experience real not null);
            """),
    ];

    private readonly Dictionary<string, (Player Player, string Stored)> _found = [];

    public Player? Find(string id)
    {
        if (_found.TryGetValue(id, out var known)) return known.Player;
        var rows = store.Rows("select record, last_active from users where id = $1", row => (Record: row.GetString(0), LastActive: row.GetDouble(1)), id);
        if (rows.Count == 0) return null;
        var player = Json.Read<Player>(rows[0].Record);
        player.LastActive = rows[0].LastActive;
        _found[id] = (player, rows[0].Record);
        return player;
    }

    public Player Create(string id, double now)
    {
        var player = new Player { User = new UserModel { UserId = id, CreatedAt = now }, LastActive = now };
        var record = Json.Write(player);
        store.Run("insert into users values ($1, $2, $3)", id, record, now);
        _found[id] = (player, record);
        return player;
    }

    public void Store()
    {
        foreach (var (id, (player, stored)) in _found)
        {
            var record = Json.Write(player);
            if (record != stored) store.Run("update users set record = $2 where id = $1", id, record);
        }
    }

    /// <summary>Others see when a player was last here, to half a minute.</summary>
    public void Touch(Player player, double now)
    {
        if (Math.Abs(now - player.LastActive) < ActiveStepSeconds) return;
        player.LastActive = now;
        store.Run("update users set last_active = $2 where id = $1", player.Id, now);
    }

    /// <summary>The whole record for the player himself.</summary>
    public UserModel Complete(Player player, double now)
    {
        var user = player.User;
        (user.Save, user.Stats, user.YesterdayStats) = Texts(player.Id, "save");
        user.IsDailyLoginClaimable = DailyLogin.IsClaimable(player, now);
        return user;
    }

    /// <summary>What everybody may see.</summary>
    public SafeUserModel? Profile(string id)
    {
        if (Find(id) is not { } player) return null;
        var (_, stats, yesterday) = Texts(id, "''");
        var user = player.User;
        return new SafeUserModel
        {
            UserId = user.UserId,
            Avatar = user.Avatar,
            Frame = user.Frame,
            NickName = user.NickName,
            Stats = stats,
            YesterdayStats = yesterday,
            LastActive = player.LastActive,
            CreatedAt = user.CreatedAt,
            GuildId = user.GuildId,
            Experience = player.Experience,
            DonatedExp = user.DonatedExp,
            VipValidity = user.VipValidity,
            MineFloor = user.MineFloor,
            Enhances = user.Enhances,
            ExtraExperience = user.ExtraExperience,
        };
    }

    private (string Save, string Stats, string Yesterday) Texts(string id, string saveColumn) =>
        store.Rows($"select {saveColumn}, stats, yesterday_stats from saves where user = $1", row => (row.GetString(0), row.GetString(1), row.GetString(2)), id)
            .FirstOrDefault(("", "", ""));
}
