using Microsoft.Data.Sqlite;
using Newtonsoft.Json.Linq;

namespace Tarvello.Server.Live;

internal enum LiveReaders
{
    Everybody,
    Owner,
    Guild,
    OwnerOrGuild,
}

/// <summary>
/// Who may read what. The server writes everything itself; all that a player may add is a line in a chat.
/// A node without a rule on its path is closed.
/// </summary>
internal sealed class LiveRules(Database database, LivePlayers players, ChatWriter chat, Api api)
{
    /// <summary>Whatever changes here means that somebody else has changed what the player holds: his own record, or his guild's.</summary>
    public const string Records = "Records";

    /// <summary>"*" is the user or guild that the node belongs to, "?" any other key. The first match counts.</summary>
    private static readonly (string[] Path, LiveReaders Readers)[] Rules =
    [
        Rule(Records + "/*", LiveReaders.Owner),
        Rule("Chats/Messages/" + ChatWriter.GlobalChat, LiveReaders.Everybody),
        Rule("Chats/Messages/*", LiveReaders.Guild),
        Rule("Chats/Bans/*", LiveReaders.Owner),
        Rule("Parties/Config", LiveReaders.Everybody),
        Rule("Parties/PartySeason", LiveReaders.Everybody),
        Rule("Parties/Party/*", LiveReaders.OwnerOrGuild),
        Rule("Parties/Scores/*", LiveReaders.Guild),
        Rule("GuildShop/TimeTillLimitReset", LiveReaders.Everybody),
        Rule("GuildShop/GuildProgresses/*", LiveReaders.Guild),
        Rule("GuildShop/UsersProgresses/*", LiveReaders.Owner),
        Rule("Guilds/?/GuildEmblem", LiveReaders.Everybody),
        Rule("GuildTags/?", LiveReaders.Everybody),
        Rule("CraftLogs/?/*", LiveReaders.Guild),
    ];

    public bool MayRead(string userId, string[] path)
    {
        foreach (var (pattern, readers) in api.ReadableNodes.Concat(Rules))
        {
            if (!Fits(pattern, path))
                continue;
            var owner = Array.IndexOf(pattern, "*") is >= 0 and var place ? path[place] : "";
            return readers switch
            {
                LiveReaders.Everybody => true,
                LiveReaders.Owner => owner == userId,
                LiveReaders.Guild => IsMember(userId, owner),
                _ => owner == userId || IsMember(userId, owner),
            };
        }
        return false;
    }

    /// <summary>What is heard in place of the node's own value.</summary>
    public string RecordsOf(string userId) => api.RecordsOf(userId);

    public void Write(SqliteConnection writing, string userId, string[] path, JToken content)
    {
        if (path is not ["Chats", "Messages", var name, var key])
            throw new LiveRefusal("No access.");
        var player = players.Find(writing, userId) ?? throw new LiveRefusal("Unknown player.");
        chat.Write(writing, player, name, key, content);
    }

    private bool IsMember(string userId, string guildId) =>
        database.Read(connection => connection.Value<string>("select guild from profiles where user = $1", userId)) == guildId;

    private static bool Fits(string[] pattern, string[] path)
    {
        if (path.Length < pattern.Length)
            return false;
        for (var i = 0; i < pattern.Length; i++)
            if (pattern[i] is not ("*" or "?") && pattern[i] != path[i])
                return false;
        return true;
    }

    private static (string[], LiveReaders) Rule(string path, LiveReaders readers) => (path.Split('/'), readers);
}
