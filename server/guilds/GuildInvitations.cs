/*
 * Lets the leader and officers of a guild invite a player, and lets that player answer. Invite
 * notes the player in the guild's record and sends a letter that names the guild. Answer needs
 * both halves, the letter and an entry that has not run out, before Guilds.Admit takes the player
 * in. Both entries and letters are kept in step by hand, so a change to one path must look after
 * the other.
 */
using TarvelLogic;
using Tarvello.Contract;

namespace Tarvello.Server;

/// <summary>Invitations travel as letters. The guild remembers whom it has asked, and a yes ends both. After a no it may ask again tomorrow.</summary>
internal sealed class GuildInvitations(Guilds guilds) : IFeature
{
    private const int MostInvitations = 50;

    public void Map(Api api)
    {
        api.Get("users/mailbox/inviteToGuild", Invite, eachMinute: 20);
        api.Get("users/mailbox/acceptDeclineInvitation", Answer);
    }

    /// <summary>Who has an open invitation gets no second letter.</summary>
    private Reply Invite(Call call)
    {
        var guild = guilds.OwnAsOfficer(call);
        if (call.Player.IsBanned)
            throw Refusal.Unauthorized("Banned players invite nobody.");
        var receiver = call.Players.Find(call.Fields.Text("receiverId")) ?? throw Refusal.NotFound("There is no such player.").With(Carry.Guild);
        if (guild.MemberIds.Contains(receiver.Id))
            throw Refusal.Conflict("This player is a member already.").With(Carry.Guild);
        // Entries that have run out must go first, or they would pass for open ones below and fill
        // places among the 50.
        guild.Invitations.RemoveAll(invitation => call.Now - invitation.At > Guilds.SecondsOfInvitation);
        if (guild.Invitations.Exists(invitation => invitation.UserId == receiver.Id))
            return new Reply(Carry: Carry.Guild);
        if (guild.Invitations.Count >= MostInvitations)
            throw Refusal.Conflict("The guild has invited as many as it may at once.").With(Carry.Guild);
        guild.Invitations.Add(new GuildRequest(receiver.Id, call.Now));
        Letters.Send(call, receiver, new MailboxMessage { GuildIdOfInvitation = guild.Id, GuildInvitationTimestamp = call.Now, Message = guild.Name });
        guilds.Store(call, guild);
        return new Reply(Carry: Carry.Guild);
    }

    /// <summary>The answer says whether it was taken. A letter that may still lead into the guild stays: somebody could make room.</summary>
    private Reply Answer(Call call)
    {
        var isAccepted = call.Fields.Flag("isAccepted");
        var (id, player) = (call.Fields.Text("guildId"), call.Player);
        var guild = Guilds.Find(call.Connection, id);
        // True only if the guild was found, which is why the code below may use guild! wherever
        // isOpen holds.
        var isOpen = Letters.Holds(call, player, id) &&
            guild?.Invitations.Exists(invitation => invitation.UserId == player.Id && call.Now - invitation.At <= Guilds.SecondsOfInvitation) == true;
        // This must come before the letter is removed, so that the player can say yes again once
        // he has left his guild or a place is free.
        if (isAccepted && isOpen && (player.User.GuildId != "" || guilds.RoomIn(guild!) == 0))
            return new Reply("false", Carry.User);
        Letters.Remove(call, player, id);
        if (isAccepted && isOpen && !player.IsBanned)
        {
            guilds.Admit(call, guild!, player);
            return new Reply("true", Carry.User | Carry.Guild);
        }
        if (isOpen)
        {
            guild!.Invitations.RemoveAll(invitation => invitation.UserId == player.Id);
            // The time is set back so that only OnceADay.Day remains of the 259200 seconds. Until
            // then Invite finds the entry and sends nothing, while Answer finds no letter and
            // treats the invitation as closed.
            guild.Invitations.Add(new GuildRequest(player.Id, call.Now - Guilds.SecondsOfInvitation + OnceADay.Day));
            guilds.Store(call, guild);
        }
        // A no has been taken, so it gets "true". A yes arrives here when the invitation is no
        // longer open or the player is banned, and gets "false".
        return new Reply(isAccepted ? "false" : "true", Carry.User);
    }
}
