/*
 * Changes what others see of a player and reads it back for them. The three changes only set
 * fields of the caller's own record; storing the players at the end of the call writes them and
 * rebuilds the profile. The two readers answer from those stored profiles, never from the full
 * record.
 */
using TarvelLogic;
using Tarvello.Contract;

namespace Tarvello.Server;

/// <summary>How a player appears to others: name, avatar and frame.</summary>
internal sealed class Profiles(ItemCatalogue items) : IFeature
{
    private const int MostProfiles = 50;

    public void Map(Api api)
    {
        api.Post("users/changeNick", ChangeNick);
        api.Post("users/changeAvatar", ChangeAvatar);
        api.Post("users/changeFrame", ChangeFrame);
        api.Get("users/getSafeUser", GetSafeUser, Access.PlayerReader);
        api.Get("users/getSafeUsers", GetSafeUsers, Access.PlayerReader, eachMinute: 20);
    }

    /// <summary>
    /// The rule gives null for a nickname that it accepts, and anything else refuses the call
    /// before the record is touched.
    /// </summary>
    private static Reply ChangeNick(Call call)
    {
        var nick = call.Fields.Text("nick");
        if (NicknameRule.Check(nick) != null)
            throw Refusal.BadInput("A nickname has 3 to 12 visible characters, without spaces and punctuation.");
        call.Player.User.NickName = nick;
        return new Reply(Carry: Carry.User);
    }

    /// <summary>Games send it at every start, so an unchanged one carries nothing.</summary>
    private Reply ChangeAvatar(Call call)
    {
        var avatar = call.Fields.Whole("avatar");
        var user = call.Player.User;
        if (avatar == user.Avatar)
            return new Reply();
        // While the catalogue is empty nothing can be looked up, so the number is taken as it
        // comes. Otherwise it must be an avatar, and one marked as a server item must also lie in
        // the player's inventory.
        if (!items.IsEmpty)
        {
            if (items.Find(avatar) is not { Type: ItemType.Avatar } item)
                throw Refusal.BadInput("This item is no avatar.");
            if (item.IsServerItem && !user.Inventory.Has(avatar, 1))
                throw Refusal.Conflict("This avatar is not owned.");
        }
        user.Avatar = avatar;
        return new Reply(Carry: Carry.User);
    }

    /// <summary>
    /// VIP is checked first, so without it even the frame that he already has is refused.
    /// </summary>
    private static Reply ChangeFrame(Call call)
    {
        var frame = call.Fields.Whole("frameId");
        if (!call.Player.IsVip(call.Now))
            throw Refusal.Unauthorized("Frames are for VIP players.");
        if (frame == call.Player.User.Frame)
            return new Reply();
        call.Player.User.Frame = frame;
        return new Reply(Carry: Carry.User);
    }

    /// <summary>An unknown player is no error: the answer is empty.</summary>
    private static Reply GetSafeUser(Call call) =>
        call.Players.Profiles([call.Fields.Text("userToGet")]) is [var profile] ? Reply.Of(profile) : new Reply();

    /// <summary>
    /// Unknown players are left out and the query sets no order, so callers must match the answers
    /// by UserId and not by position.
    /// </summary>
    private static Reply GetSafeUsers(Call call) => Reply.Of(call.Players.Profiles(call.Fields.Texts("usersToGet", MostProfiles)));
}
