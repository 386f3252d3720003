using Microsoft.Data.Sqlite;

namespace Tarvello.Server;

/// <summary>
/// Players whom the server's owner has banned: they play on alone. He does it from a second program, while the server runs. All that
/// looks at a player sees it at once; what he has said goes within a minute.
/// </summary>
internal sealed class Bans : IFeature
{
    public IEnumerable<SchemaStep> Schema =>
    [
        new("bans 1", "create table bans (user text primary key references users on delete cascade, is_new integer not null) without rowid"),
    ];

    public void Map(Api api) => api.Each(Period.Minute, "bans", Announce);

    /// <returns>What to tell the owner.</returns>
    public static string Set(string dataFolder, string user, bool isBanned)
    {
        using var store = Open(dataFolder, user);
        if (isBanned)
            store.Run("insert or ignore into bans values ($1, 1)", user);
        else
            store.Run("delete from bans where user = $1", user);
        return isBanned ? $"{user} is banned." : $"{user} is banned no more.";
    }

    /// <summary>The data of a server that may be running, for something that concerns this player.</summary>
    public static SqliteConnection Open(string dataFolder, string user)
    {
        var file = Database.FileIn(dataFolder);
        if (!File.Exists(file))
            throw new IOException($"There is no {file}. Name the server's folder with --data.");
        var store = Database.Connect(file);
        if (store.Value<long>("select count(*) from users where id = $1", user) > 0)
            return store;
        store.Dispose();
        throw new IOException($"There is no player {user}. His id stands in his profile.");
    }

    private static void Announce(Call call)
    {
        foreach (var user in call.Connection.Rows("update bans set is_new = 0 where is_new = 1 returning user", static row => row.GetString(0)))
        {
            ChatLines.Remove(call, call.Players.Find(user)!);
            call.Tell(user);
        }
    }
}
