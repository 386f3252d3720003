using Tarvello.Server.Live;

namespace Tarvello.Server;

/// <summary>
/// What was said can be taken back. Games keep lines longer than the server does, so they also learn whose lines are gone, and up to when.
/// </summary>
internal static class ChatLines
{
    public const string Messages = "Chats/Messages";
    public const string Removed = "Chats/Removed";

    /// <summary>All that a player has said, to everybody and to his guild.</summary>
    public static void Remove(Call call, Player player)
    {
        Remove(call, player.Id, ChatWriter.GlobalChat);
        if (player.User.GuildId != "")
            Remove(call, player.Id, player.User.GuildId);
    }

    public static void Remove(Call call, string userId, string chat)
    {
        var said = call.Live.At($"{Messages}/{chat}").Children.Where(line => line.Value.At("UserId").Read<string>() == userId);
        call.Live.Set([.. said.Select(line => ($"{Messages}/{chat}/{line.Key}", (object?)null)), ($"{Removed}/{chat}/{userId}", (long)(call.Now * 1000))]);
    }

    /// <summary>Lines grow old also where nobody speaks any more. No game holds older ones.</summary>
    public static void Tidy(Call call, double secondsKept)
    {
        var oldest = (call.Now - secondsKept) * 1000;
        foreach (var (chat, lines) in call.Live.At(Messages).Children)
            call.Live.Set([.. lines.Children.Where(line => line.Value.At("Ts").Read<double>() < oldest).Select(line => ($"{Messages}/{chat}/{line.Key}", (object?)null))]);
        foreach (var (chat, users) in call.Live.At(Removed).Children)
            foreach (var (user, time) in users.Children)
                if (time.Read<double>() < oldest)
                    call.Live.Set(($"{Removed}/{chat}/{user}", null));
    }
}
