/*
 * Lets a player bless one friend or all rested ones, by two routes that end in the same private
 * Bless. Each blessing is noted in the giver's sent list and the friend's received list. The sent
 * list decides when a friend can be blessed again, so IsRested has to be asked before Bless renews
 * the entry.
 */
using System.Globalization;
using TarvelLogic;
using Tarvello.Contract;

namespace Tarvello.Server;

/// <summary>Once a day each friend can be blessed, which raises his income for some hours. What the blessing earns, the game books itself.</summary>
internal sealed class Blessings(SharedContent content) : IFeature
{
    private readonly Lazy<NetworkConfig> _config = new(() => content.Record<NetworkConfig>("network_config"));

    public void Map(Api api)
    {
        api.Get("users/blessFriend", Bless);
        api.Get("users/blessFriends", BlessAll);
    }

    private Reply Bless(Call call)
    {
        var id = call.Fields.Text("friendId");
        if (!call.Player.User.FriendIds.Contains(id) || call.Players.Find(id) is not { } friend)
            throw Refusal.Conflict("Only friends are blessed.").With(Carry.User);
        if (!IsRested(call, id))
            throw Refusal.Conflict("This friend was blessed a short time ago.").With(Carry.User);
        Bless(call, friend);
        return new Reply(Carry: Carry.User);
    }

    private Reply BlessAll(Call call)
    {
        // Ids without a player drop out, and the array settles who is rested before the first
        // blessing changes the sent list.
        var friends = call.Player.User.FriendIds.Where(id => IsRested(call, id)).Select(call.Players.Find).OfType<Player>().ToArray();
        if (friends.Length == 0)
            throw Refusal.Conflict("All friends were blessed a short time ago.").With(Carry.User);
        foreach (var friend in friends)
            Bless(call, friend);
        return new Reply(friends.Length.ToString(CultureInfo.InvariantCulture), Carry.User);
    }

    /// <summary>
    /// A friend without an entry in the sent list counts as rested.
    /// </summary>
    private bool IsRested(Call call, string friendId) =>
        !call.Player.User.SentBlessings.Exists(blessing => blessing.UserId == friendId && RestRule.SecondsLeft(blessing.Timestamp, _config.Value.FriendBlessCooldown, call.Now) > 0);

    private void Bless(Call call, Player friend)
    {
        // Each list is cleared by its own span: the sent one by the cooldown, the received one by
        // the validity.
        Note(call.Player.User.SentBlessings, friend.Id, call.Now, _config.Value.FriendBlessCooldown);
        Note(friend.User.ReceivedBlessings, call.Player.Id, call.Now, _config.Value.BlessValidity);
        call.Tell(friend.Id);
    }

    /// <summary>One entry for each friend: games look at the first. Those that have run out go.</summary>
    private static void Note(List<FriendBlessModel> blessings, string userId, double now, double seconds)
    {
        // An entry for the same user goes even while it lasts, so a new blessing restarts its
        // time.
        blessings.RemoveAll(blessing => blessing.UserId == userId || RestRule.SecondsLeft(blessing.Timestamp, seconds, now) == 0);
        blessings.Add(new FriendBlessModel { UserId = userId, Timestamp = now });
    }
}
