using Microsoft.Data.Sqlite;
using Newtonsoft.Json.Linq;

namespace Tarvello.Server.Live;

/// <summary>Takes a player's chat line. Only the words are his: who he is, the server knows better.</summary>
internal sealed class ChatWriter(LiveDatabase live, TimeProvider clock)
{
    public const string GlobalChat = "Global";

    private const int LongestMessage = 512;
    private const int MostMessages = 50;
    private static readonly TimeSpan OldestMessage = TimeSpan.FromDays(3);

    /// <summary>The game itself waits 5 seconds; the rest is for messages that overtake each other on their way.</summary>
    private static readonly TimeSpan Pause = TimeSpan.FromSeconds(4);

    public void Write(SqliteConnection writing, LivePlayer player, string chat, string key, JToken content)
    {
        if (chat != GlobalChat && chat != player.GuildId) throw new LiveRefusal("No access.");
        var words = content is JObject map && map["Msg"] is JValue { Value: string text } ? text : "";
        if (string.IsNullOrWhiteSpace(words) || words.Length > LongestMessage || words.Any(letter => char.IsControl(letter) && letter != '\n'))
            throw new LiveRefusal($"A message has 1 to {LongestMessage} characters.");

        var path = "Chats/Messages/" + chat;
        var now = clock.GetUtcNow();
        var messages = live.At(writing, path).Children.Select(child => (child.Key, Message: child.Value.Read<Message>()!))
            .OrderBy(entry => entry.Message.Ts).ToList();
        if (messages.Find(entry => entry.Key == key).Message is { } known)
        {
            // The game repeats a message whose answer got lost.
            if (known.UserId == player.UserId && known.Msg == words) return;
            throw new LiveRefusal("Messages can't be changed.");
        }
        if (live.At(writing, "Chats/Bans/" + player.UserId).Read<double?>() is { } end && now.ToUnixTimeMilliseconds() <= end * 1000)
            throw new LiveRefusal("Banned.");
        if (messages.Exists(entry => entry.Message.UserId == player.UserId && entry.Message.Ts > (now - Pause).ToUnixTimeMilliseconds()))
            throw new LiveRefusal("Too fast.");

        // The game shows the name as markup, so the tag must not bring any of its own.
        var tag = player.GuildId == "" ? null : live.At(writing, "GuildTags/" + player.GuildId).Read<string>()?.Replace("<", "").Replace(">", "");
        var nick = string.IsNullOrEmpty(tag) ? player.NickName : $"<color=#006CBC>{tag}</color> {player.NickName}";
        var message = new Message(player.UserId, player.Avatar, player.Frame, nick, words, now.ToUnixTimeMilliseconds(), player.Rank);
        var oldest = (now - OldestMessage).ToUnixTimeMilliseconds();
        var outdated = messages.Where((entry, place) => place <= messages.Count - MostMessages || entry.Message.Ts < oldest);
        live.Set(writing, [.. outdated.Select(entry => ($"{path}/{entry.Key}", (object?)null)), ($"{path}/{key}", message)]);
    }

    /// <summary>The names are those that the game reads.</summary>
    private sealed record Message(string UserId, int Avatar, int Frame, string Nick, string Msg, double Ts, int Tp);
}
