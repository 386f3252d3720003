using Microsoft.Data.Sqlite;
using TarvelLogic;

namespace Tarvello.Server;

/// <summary>The players that one call has to do with. What the call changes in them is stored when it ends well.</summary>
internal sealed class Players(SqliteConnection store)
{
    /// <summary>
    /// A player's record is one text that only he and the server read. What others look at lies beside it in profiles, small and
    /// easy to find, and what is ranked in scores.
    /// </summary>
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
        new("users 2", """
            create table profiles (
                user text primary key references users on delete cascade,
                guild text not null, last_active real not null, profile text not null, stats text not null, yesterday_stats text not null) without rowid;
            create index profiles_by_guild on profiles (guild) where guild <> '';
            insert into profiles select id, coalesce(record ->> '$.User.GuildId', ''), last_active,
                json_set(json_extract(record, '$.User'), '$.Experience', record -> '$.Experience', '$.Inventory', null),
                iif(length(stats) <= 2048, stats, ''), iif(length(yesterday_stats) <= 2048, yesterday_stats, '')
                from users left join saves on user = id;
            alter table users drop column last_active;
            alter table users add column number integer not null default 0;
            update users set number = 1, record = json_remove(record, '$.User.Save', '$.User.Stats', '$.User.YesterdayStats');
            """),
    ];

    private sealed class Found(Player player)
    {
        public Player Player => player;
        public string Stored { get; set; } = Json.Write(player);
    }

    private readonly Dictionary<string, Found> _found = [];

    /// <summary>Reads everybody as a log-in does.</summary>
    /// <exception cref="InvalidDataException">Somebody's record can't be read, or is not his.</exception>
    public static void Check(SqliteConnection store)
    {
        // A damaged save is the game's to replace, if it can only ask for it.
        store.Value<string>("select save from saves where user = ''");
        var players = new Players(store);
        foreach (var id in store.Rows("select id from users", static row => row.GetString(0)))
        {
            var isHis = false;
            try
            {
                isHis = players.Find(id)!.User.UserId == id && players.Profiles([id]) is [var profile] && profile.UserId == id;
            }
            catch (Exception fault) when (fault is not SqliteException)
            {
                // Whatever a reader stumbles over there, no log-in would get past it.
            }

            if (!isHis)
                throw new InvalidDataException("A player's record is not what was written");
        }
    }

    public bool AreChanged => _found.Values.Any(found => Json.Write(found.Player) != found.Stored);

    public Player? Find(string id)
    {
        if (_found.TryGetValue(id, out var known))
            return known.Player;
        var rows = store.Rows("select record, number, exists (select 1 from bans where user = id) from users where id = $1",
            row => (Record: row.GetString(0), Number: row.GetInt64(1), IsBanned: row.GetBoolean(2)), id);
        if (rows.Count == 0)
            return null;
        var player = Json.Read<Player>(rows[0].Record);
        player.Number = rows[0].Number;
        player.User.IsBanned = rows[0].IsBanned;
        _found[id] = new Found(player);
        return player;
    }

    public Player Create(string id, double now)
    {
        var player = new Player { User = new UserModel { UserId = id, CreatedAt = now } };
        var found = _found[id] = new Found(player);
        store.Run("insert into users (id, record) values ($1, $2)", id, found.Stored);
        store.Run("insert into profiles values ($1, '', $2, $3, '', '')", id, now, Json.Write(ProfileOf(player, now)));
        return player;
    }

    public void Store(double now)
    {
        foreach (var (id, found) in _found)
        {
            var player = found.Player;
            var record = Json.Write(player);
            if (record == found.Stored)
                continue;
            found.Stored = record;
            // With the time in it, the number rises even when the server goes on from an older copy of its data.
            player.Number = Math.Max(player.Number + 1, (long)(now * 1000));
            store.Run("update users set record = $2, number = $3 where id = $1", id, record, player.Number);
            store.Run("update profiles set guild = $2, profile = $3 where user = $1", id, player.User.GuildId, Json.Write(ProfileOf(player, now)));
        }
    }

    /// <summary>The record as the player himself gets it.</summary>
    public UserModel Complete(Player player, double now)
    {
        var user = player.User;
        user.Number = player.Number;
        user.IsDailyLoginClaimable = DailyLogin.IsClaimable(player, now);
        return user;
    }

    /// <summary>What everybody may see of these players. Unknown ones are left out.</summary>
    public List<SafeUserModel> Profiles(IEnumerable<string> ids) => Profiles("user in (select value from json_each($1))", Json.Write(ids));

    public List<SafeUserModel> Members(string guildId) => Profiles("guild = $1 and guild <> ''", guildId);

    private List<SafeUserModel> Profiles(string which, string value) =>
        store.Rows($"select profile, last_active, stats, yesterday_stats from profiles where {which}", row =>
        {
            var profile = Json.Read<SafeUserModel>(row.GetString(0));
            (profile.LastActive, profile.Stats, profile.YesterdayStats) = (row.GetDouble(1), row.GetString(2), row.GetString(3));
            return profile;
        }, value);

    private static SafeUserModel ProfileOf(Player player, double now)
    {
        var user = player.User;
        return new SafeUserModel
        {
            UserId = user.UserId,
            Avatar = user.Avatar,
            Frame = user.Frame,
            NickName = user.NickName,
            CreatedAt = user.CreatedAt,
            GuildId = user.GuildId,
            Experience = player.Experience,
            DonatedExp = user.DonatedExp,
            VipValidity = user.VipValidity,
            MineFloor = player.MineFinishTs > now ? user.MineFloor : 0,
            Enhances = user.Enhances,
            ExtraExperience = user.ExtraExperience,
        };
    }
}
