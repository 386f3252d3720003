using TarvelLogic;

namespace Tarvello.Server;

/// <summary>What lies in the players' mailboxes.</summary>
internal static class Letters
{
    public static readonly SchemaStep[] Schema =
    [
        new("letters 1", """
            create table letters (
                user text references users on delete cascade, number integer, about text not null, letter text not null, primary key (user, number)) without rowid;
            create unique index letters_by_invitation on letters (user, about) where about <> '';
            """),
    ];

    /// <summary>The sender is whoever calls, unless the letter names another one or the game itself. An invitation that still lies there is replaced.</summary>
    public static void Send(Call call, Player receiver, MailboxMessage letter)
    {
        var about = letter.GuildIdOfInvitation + letter.FriendIdInvitiation;
        if (about != "") Remove(call, receiver, about);
        if (letter.SenderId == "" && !letter.DevMessage)
        {
            var sender = call.Player.User;
            (letter.SenderId, letter.Sender, letter.SenderAvatar) = (sender.UserId, sender.NickName, sender.Avatar);
            letter.Frame = call.Player.IsVip(call.Now) ? sender.Frame : 0;
        }
        letter.Number = ++receiver.LastLetter;
        letter.Timestamp = call.Now;
        call.Connection.Run("insert into letters values ($1, $2, $3, $4)", receiver.Id, letter.Number, about, Json.Write(letter));
        receiver.User.IsMailReceived = true;
        call.Tell(receiver.Id);
    }

    /// <summary>Takes back an invitation.</summary>
    /// <param name="about">The guild or the player that it leads to.</param>
    public static void Remove(Call call, Player receiver, string about) =>
        call.Connection.Run("delete from letters where user = $1 and about = $2 and about <> ''", receiver.Id, about);
}
