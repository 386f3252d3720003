using Microsoft.Data.Sqlite;
using Newtonsoft.Json.Linq;
using TarvelLogic;
using Tarvello.Contract;

namespace Tarvello.Server.Live;

/// <summary>Takes a player's chat line. Only the words are his: who he is, the server knows better.</summary>
internal sealed class ChatWriter(LiveDatabase live, NetworkConfig config)
{
    public const string GlobalChat = "Global";

    /// <summary>Each player's last line in each chat.</summary>
    public static readonly SchemaStep[] Schema =
    [
        new("chat lines 1", """
            create table chat_lines (user text references users on delete cascade, chat text, key text not null, at integer not null, primary key (user, chat)) without rowid
            """),
        // Those that were left behind in guilds.
        new("chat lines 2", $"""
            delete from chat_lines where chat <> '{GlobalChat}' and not exists (select 1 from profiles where profiles.user = chat_lines.user and guild = chat)
            """),
    ];

    /// <summary>The game itself waits 5 seconds; the rest is for messages that overtake each other on their way.</summary>
    private static readonly TimeSpan Pause = TimeSpan.FromSeconds(4);

    /// <summary>A household of ten speaks all at once, and then each second one of them.</summary>
    private readonly Pace _networks = new(10, TimeSpan.FromSeconds(1));

    /// <param name="key">Its place in the chat. Who sends a line again sends the same one.</param>
    public void Write(SqliteConnection writing, LivePlayer player, string chat, string key, JToken content)
    {
        if (chat != GlobalChat && chat != player.GuildId)
            throw new LiveRefusal("No access.");
        var words = WordsOf(content);
        var path = "Chats/Messages/" + chat;
        var now = live.Now.ToUnixTimeMilliseconds();
        var messages = live.At(writing, path).Children;
        if (messages.TryGetValue(key, out var known))
        {
            // The game repeats a message whose answer got lost.
            if (known.At("UserId").Read<string>() == player.UserId && known.At("Msg").Read<string>() == words)
                return;
            throw new LiveRefusal("Messages can't be changed.");
        }
        var last = writing.Rows("select key, at from chat_lines where user = $1 and chat = $2", row => (Key: row.GetString(0), At: row.GetInt64(1)), player.UserId, chat);
        // Others have pushed it out of the chat since, or it was taken back: it was said all the same.
        if (last is [var (lastKey, _)] && lastKey == key)
            return;
        if (player.IsBanned || (live.At(writing, "Chats/Bans/" + player.UserId).Read<double?>() is { } end && now <= end * 1000))
            throw new LiveRefusal("Banned.");
        if (last is [var (_, lastTime)] && Math.Abs(now - lastTime) < Pause.TotalMilliseconds)
            throw new LiveRefusal("Too fast.");
        var network = chat == GlobalChat ? FairShares.NetworkOf(writing, player.UserId) : "";
        if (network != "" && !_networks.Take(network, live.Now))
            throw new LiveRefusal("Too many speak at once.");
        writing.Run("replace into chat_lines values ($1, $2, $3, $4)", player.UserId, chat, key, now);

        // The game shows the name as markup, so the tag must not bring any of its own.
        var tag = player.GuildId == "" ? null : live.At(writing, "GuildTags/" + player.GuildId).Read<string>()?.Replace("<", "").Replace(">", "");
        var nick = string.IsNullOrEmpty(tag) ? player.NickName : $"<color=#006CBC>{tag}</color> {player.NickName}";
        var message = new Message(player.UserId, player.Avatar, player.Frame, nick, words, now, player.Rank);
        var lines = messages.Select(static entry => (entry.Key, Ts: entry.Value.At("Ts").Read<double>(), User: entry.Value.At("UserId").Read<string>() ?? ""))
            .Where(line => line.Ts >= now - (config.MaximumChatMessageSeconds * 1000.0)).OrderBy(static line => line.Ts).ToList();
        if (network != "")
            MakeRoomForOthers(writing, network, lines);
        var kept = lines.TakeLast(config.MaximumChatMessagesCount - 1).Select(static line => line.Key).ToHashSet();
        live.Set(writing, [.. messages.Keys.Where(old => !kept.Contains(old)).Select(old => ($"{path}/{old}", (object?)null)), ($"{path}/{key}", message)]);
    }

    /// <summary>Who leaves a guild leaves nothing in its chat's books, so there are never more of them than players.</summary>
    public static void Leave(SqliteConnection store, string user, string chat) => store.Run("delete from chat_lines where user = $1 and chat = $2", user, chat);

    /// <summary>One network's oldest lines go when the new one would push away what others have said. As long as it talks to itself, all of them stay.</summary>
    private static void MakeRoomForOthers(SqliteConnection store, string network, List<(string Key, double Ts, string User)> lines)
    {
        var near = store.Rows("select user from presence where network = $1 and user in (select value from json_each($2))",
            static row => row.GetString(0), network, Json.Write(lines.Select(static line => line.User).Distinct())).ToHashSet();
        var tooMany = lines.Count(line => near.Contains(line.User)) - (FairShares.LinesInChat - 1);
        if (lines.Exists(line => !near.Contains(line.User)))
            lines.RemoveAll(line => near.Contains(line.User) && tooMany-- > 0);
    }

    /// <summary>One line, whatever was pasted: many would push away what others say.</summary>
    private string WordsOf(JToken content)
    {
        var longest = config.MaximumChatCharacters;
        var text = content is JObject map && map["Msg"] is JValue { Value: string written } ? written : "";
        var words = text.Length <= 2 * longest ? ChatTextRule.Clean(text) : "";
        if (words.Length == 0 || words.Length > longest)
            throw new LiveRefusal($"A message has 1 to {longest} characters.");
        return words;
    }

    /// <summary>The names are those that the game reads.</summary>
    private sealed record Message(string UserId, int Avatar, int Frame, string Nick, string Msg, double Ts, int Tp);
}
