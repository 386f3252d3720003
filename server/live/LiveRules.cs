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
/// Who may read what: each feature says so of its own nodes (<see cref="Api.Readable"/>), and all others are closed. The server writes
/// everything itself; all that a player may add is a line in a chat.
/// </summary>
internal sealed class LiveRules(Database database, LivePlayers players, ChatWriter chat, Api api)
{
    /// <summary>Whatever changes here means that somebody else has changed what the player holds: his own record, or his guild's.</summary>
    public const string Records = "Records";

    public bool MayRead(string userId, string[] path)
    {
        foreach (var (pattern, readers) in api.ReadableNodes)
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
}
