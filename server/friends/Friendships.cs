using TarvelLogic;
using Tarvello.Contract;

namespace Tarvello.Server;

/// <summary>
/// Who is friends with whom. An invitation travels as a letter; who has sent it remembers it, and a yes ends both. A no only ends the
/// letter: he who asked doesn't hear of it, and asks again tomorrow at the earliest.
/// </summary>
internal sealed class Friendships(SharedContent content) : IFeature
{
    private const int MostInvitations = 50;

    private readonly Lazy<NetworkConfig> _config = new(() => content.Record<NetworkConfig>("network_config"));

    public void Map(Api api)
    {
        api.Fill(Carry.User, (call, envelope) => DropExpired(envelope.User!, call.Now));
        api.Get("users/mailbox/inviteUserToFriends", Invite, eachMinute: 20);
        api.Get("users/mailbox/acceptOrDeclineFriendInvitation", Answer);
        api.Get("users/removeFriend", Remove);
        api.OnAccountEnd(Forget);
    }

    /// <summary>Who has an open invitation gets no second letter, and two who invite each other are friends.</summary>
    private Reply Invite(Call call)
    {
        var player = call.Player;
        var receiver = call.Players.Find(call.Fields.Text("receiverId")) ?? throw Refusal.NotFound("There is no such player.").With(Carry.User);
        if (receiver.Id == player.Id)
            throw Refusal.Conflict("Nobody invites himself.");
        if (player.IsBanned)
            throw Refusal.Unauthorized("Banned players invite nobody.");
        if (player.User.FriendIds.Contains(receiver.Id))
            throw Refusal.Conflict("These two are friends already.").With(Carry.User);
        if (IsFull(player) || IsFull(receiver))
            throw Refusal.Conflict("One of the two has as many friends as one can have.").With(Carry.User);
        DropExpired(player.User, call.Now);
        var sent = player.User.FriendInvitations;
        if (IsInvited(receiver, player, call.Now))
        {
            Befriend(call, receiver);
        }
        else if (!sent.Exists(invitation => invitation.ReciverId == receiver.Id))
        {
            if (sent.Count >= MostInvitations)
                throw Refusal.Conflict("Nobody invites so many players at once.").With(Carry.User);
            sent.Add(new FriendInvitationModel { ReciverId = receiver.Id, Timestamp = call.Now });
            Letters.Send(call, receiver, new MailboxMessage { FriendIdInvitiation = player.Id, FriendInvitationTimestamp = call.Now });
        }
        return new Reply(Carry: Carry.User);
    }

    /// <summary>The answer says whether it was taken. A letter that may still lead to a friendship stays: somebody could make room.</summary>
    private Reply Answer(Call call)
    {
        var isAccepted = call.Fields.Flag("isAccepted");
        var (id, player) = (call.Fields.Text("friendId"), call.Player);
        var inviter = call.Players.Find(id);
        var isOpen = inviter != null && IsInvited(inviter, player, call.Now) && Letters.Holds(call, player, id);
        if (isOpen && isAccepted)
        {
            if (IsFull(player) || IsFull(inviter!))
                return new Reply("false", Carry.User);
            Befriend(call, inviter!);
        }
        else
        {
            if (isOpen)
                inviter!.User.FriendInvitations.Find(invitation => invitation.ReciverId == player.Id)!.Timestamp = call.Now - _config.Value.FriendInvitationValidityTime + OnceADay.Day;
            Letters.Remove(call, player, id);
        }
        return new Reply(!isAccepted || player.User.FriendIds.Contains(id) ? "true" : "false", Carry.User);
    }

    /// <summary>What was sent stays known: parting and meeting again must not shorten any wait.</summary>
    private static Reply Remove(Call call)
    {
        if (call.Players.Find(call.Fields.Text("friendId")) is { } friend)
            Part(call, friend);
        return new Reply(Carry: Carry.User);
    }

    private static void Forget(Call call)
    {
        var user = call.Player.User;
        foreach (var friend in user.FriendIds.Select(call.Players.Find).OfType<Player>().ToArray())
            Part(call, friend);
        foreach (var receiver in user.FriendInvitations.Select(invitation => call.Players.Find(invitation.ReciverId)).OfType<Player>())
            Letters.Remove(call, receiver, call.Player.Id);
    }

    private static void Part(Call call, Player friend)
    {
        if (!call.Player.User.FriendIds.Remove(friend.Id))
            return;
        friend.User.FriendIds.Remove(call.Player.Id);
        call.Tell(friend.Id);
    }

    private static void Befriend(Call call, Player other)
    {
        var player = call.Player;
        player.User.FriendIds.Add(other.Id);
        other.User.FriendIds.Add(player.Id);
        EndInvitation(call, player, other);
        EndInvitation(call, other, player);
        call.Tell(other.Id);
    }

    private static void EndInvitation(Call call, Player from, Player to)
    {
        from.User.FriendInvitations.RemoveAll(invitation => invitation.ReciverId == to.Id);
        Letters.Remove(call, to, from.Id);
    }

    private bool IsFull(Player player) => player.User.FriendIds.Count >= _config.Value.MaxNumberOfFriends;

    private bool IsInvited(Player by, Player player, double now) =>
        by.User.FriendInvitations.Exists(invitation => invitation.ReciverId == player.Id && !IsExpired(invitation, now));

    /// <summary>The game takes everybody in the list for invited, however long ago.</summary>
    private void DropExpired(UserModel user, double now) => user.FriendInvitations.RemoveAll(invitation => IsExpired(invitation, now));

    private bool IsExpired(FriendInvitationModel invitation, double now) => now - invitation.Timestamp > _config.Value.FriendInvitationValidityTime;
}
