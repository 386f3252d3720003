using Microsoft.Data.Sqlite;
using Newtonsoft.Json.Linq;

namespace Tarvello.Server.Live;

/// <summary>
/// Who may read what. The server writes everything itself; all that a player may add is a line in a chat.
/// A node without a rule on its path is closed.
/// </summary>
internal sealed class LiveRules(Database database, LivePlayers players, ChatWriter chat)
{
    private enum Readers
    {
        Everybody,
        Owner,
        Guild,
        OwnerOrGuild,
    }

    /// <summary>"*" is the user or guild that the node belongs to, "?" any other key. The first match counts.</summary>
    private static readonly (string[] Path, Readers Readers)[] Rules =
    [
        Rule("Chats/Messages/" + ChatWriter.GlobalChat, Readers.Everybody),
        Rule("Chats/Messages/*", Readers.Guild),
        Rule("Chats/Bans/*", Readers.Owner),
        Rule("Parties/Config", Readers.Everybody),
        Rule("Parties/PartySeason", Readers.Everybody),
        Rule("Parties/Party/*", Readers.OwnerOrGuild),
        Rule("Parties/Scores/*", Readers.Guild),
        Rule("GuildShop/TimeTillLimitReset", Readers.Everybody),
        Rule("GuildShop/GuildProgresses/*", Readers.Guild),
        Rule("GuildShop/UsersProgresses/*", Readers.Owner),
        Rule("Guilds/?/GuildEmblem", Readers.Everybody),
        Rule("GuildTags/?", Readers.Everybody),
        Rule("CraftLogs/?/*", Readers.Guild),
    ];

    public bool MayRead(string userId, string[] path)
    {
        foreach (var (pattern, readers) in Rules)
        {
            if (!Fits(pattern, path)) continue;
            var owner = Array.IndexOf(pattern, "*") is >= 0 and var place ? path[place] : "";
            return readers switch
            {
                Readers.Everybody => true,
                Readers.Owner => owner == userId,
                Readers.Guild => IsMember(userId, owner),
                _ => owner == userId || IsMember(userId, owner),
            };
        }
        return false;
    }

    public void Write(SqliteConnection writing, string userId, string[] path, JToken content)
    {
        if (path is not ["Chats", "Messages", var name, var key]) throw new LiveRefusal("No access.");
        var player = players.Find(writing, userId) ?? throw new LiveRefusal("Unknown player.");
        chat.Write(writing, player, name, key, content);
    }

    private bool IsMember(string userId, string guildId) =>
        database.Read(connection => connection.Value<string>("select guild from profiles where user = $1", userId)) == guildId;

    private static bool Fits(string[] pattern, string[] path)
    {
        if (path.Length < pattern.Length) return false;
        for (var i = 0; i < pattern.Length; i++)
            if (pattern[i] is not ("*" or "?") && pattern[i] != path[i]) return false;
        return true;
    }

    private static (string[], Readers) Rule(string path, Readers readers) => (path.Split('/'), readers);
}
