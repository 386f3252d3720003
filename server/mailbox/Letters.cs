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
        // There are games that take sender and message for keys wherever they find this list, and others that read keys under their own names only.
        new("letters 2", """
            update letters set letter = json_remove(letter, '$.TextValues')
                where letter ->> 'DevMessage' and letter ->> 'TextValues' = '[]' and letter ->> 'Message' glob '*[^A-Z0-9_]*';
            update letters set letter = json_remove(
                    json_set(letter, '$.MessageParts', json_array(letter ->> 'MessageTag', letter ->> '$.TextValues[0]', letter ->> '$.TextValues[1]')),
                    '$.MessageTag', '$.TextValues')
                where letter ->> 'MessageTag' = 'LETTER_SEASON';
            update letters set letter = json_set(letter, '$.SenderTag', letter ->> 'Sender', '$.MessageTag', letter ->> 'Message')
                where letter ->> 'DevMessage' and letter ->> 'TextValues' <> '' and letter ->> 'Message' not glob '*[^A-Z0-9_]*';
            """),
    ];

    /// <summary>In one mailbox. Gifts for who never looks into his end here.</summary>
    public const int Most = 1000;

    /// <summary>What the game itself writes, for games that don't know these keys of its texts.</summary>
    public static (string Sender, string Message) InEnglish(SharedContent content, string sender, string message)
    {
        var texts = content.EnglishTexts();
        return (texts.GetValueOrDefault(sender, sender), texts.GetValueOrDefault(message, message));
    }

    /// <summary>The texts as they are stored, the newest first.</summary>
    public static List<string> Of(Call call) =>
        call.Connection.Rows("select letter from letters where user = $1 order by number desc", static row => row.GetString(0), call.Player.Id);

    public static bool IsFull(Call call, Player receiver) => call.Connection.Value<long>("select count(*) from letters where user = $1", receiver.Id) >= Most;

    /// <summary>Out of the caller's mailbox, if it is there.</summary>
    public static MailboxMessage? Take(Call call, int number) =>
        call.Connection.Value<string>("delete from letters where user = $1 and number = $2 returning letter", call.Player.Id, number) is { } letter
            ? Json.Read<MailboxMessage>(letter)
            : null;

    /// <summary>The sender is whoever calls, unless the letter names another one or the game itself. An invitation that still lies there is replaced.</summary>
    public static void Send(Call call, Player receiver, MailboxMessage letter)
    {
        var about = letter.GuildIdOfInvitation + letter.FriendIdInvitiation;
        if (about != "")
        {
            Remove(call, receiver, about);
            if (IsCrowded(call, receiver))
                throw Refusal.Conflict("This player has enough invitations from your network.").With(Carry.User);
        }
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

    /// <param name="about">The guild or the player that an invitation leads to.</param>
    public static bool Holds(Call call, Player receiver, string about) =>
        call.Connection.Value<long>("select count(*) from letters where user = $1 and about = $2 and about <> ''", receiver.Id, about) > 0;

    /// <summary>Those who live together invite each other as they like.</summary>
    private static bool IsCrowded(Call call, Player receiver) =>
        call.Caller.Network is { Length: > 0 } network &&
        !(network == FairShares.NetworkOf(call.Connection, receiver.Id) && FairShares.IsHousehold(call.Connection, network)) && call.Connection.Value<long>("""
            select count(*) from letters join presence on presence.user = letter ->> 'SenderId'
                where letters.user = $1 and about <> '' and network = $2 and letter ->> 'Timestamp' > $3
            """, receiver.Id, network, call.Now - Guilds.SecondsOfInvitation) >= FairShares.OpenInvitations;

    /// <summary>Takes back an invitation.</summary>
    /// <param name="about">The guild or the player that it leads to.</param>
    public static void Remove(Call call, Player receiver, string about) =>
        call.Connection.Run("delete from letters where user = $1 and about = $2 and about <> ''", receiver.Id, about);
}
