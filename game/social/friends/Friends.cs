/*
 * Answers questions about friends and invitations from the record of the logged-in user, and asks
 * the server to change them. The record is looked up anew with every question, and without one the
 * answers are no, 0 or an empty list. The requests don't touch the lists here: they only report
 * through their callbacks, since nobody can await an async void method. Whatever needs a player
 * begins with IsLoggedInWithAlert, which also tells him why nothing happens.
 */
namespace TarvelLogic;

/// <summary>Friends and their blessings. All of it stands in the record that the server keeps of the player.</summary>
public sealed partial class Friends
{
    private static User? User => GameManager.Backend.LoggedInUser;

    private static NetworkConfig Config => GameManager.Backend.NetworkConfiguration;

    public bool IsFriend(string friendId) => User?.FriendIds?.Contains(friendId) == true;

    /// <summary>
    /// A missing record or list counts as not full. The limit itself is already full: with a
    /// maximum of 20, the twentieth friend closes the list.
    /// </summary>
    public bool IsFriendsListFull() => User?.FriendIds is { } friends && friends.Count >= Config.MaxNumberOfFriends;

    public int CurrentFriendsCount() => User?.FriendIds?.Count ?? 0;

    /// <summary>This player has asked him, however long ago.</summary>
    public bool IsInvited(string userId)
    {
        if (string.IsNullOrEmpty(userId))
        {
            Log.Warning("Couldnt find if user is invited because passed user Id is null");
            return false;
        }

        if (User?.FriendInvitations is { } invitations)
            return invitations.Exists(invitation => invitation.ReciverId == userId);
        Log.Info("Couldnt find if user is invited because FriendInvitations list is null");
        return false;
    }

    /// <summary>
    /// An invitation sent at 1000 and valid for 600 runs out at 1600. None at all gives 0 and so
    /// counts as expired in IsInvitationValid.
    /// </summary>
    public int GetSecondsLeftTillInvitationExpire(FriendInvitationModel? invitation) =>
        invitation == null ? 0 : Timer.GetSecondsLeft(invitation.Timestamp + Config.FriendInvitationValidityTime, true);

    public bool IsInvitationValid(FriendInvitationModel? invitation) => GetSecondsLeftTillInvitationExpire(invitation) > 0;

    /// <summary>Somebody has yet to answer this player.</summary>
    public bool IsAnybodyAsked => User?.FriendInvitations?.Exists(IsInvitationValid) == true;

    /// <param name="onFinish">Hears whether the invitation is on its way.</param>
    public async void InviteFriend(string friendId, Action<bool>? onFinish)
    {
        if (!IsLoggedInWithAlert())
        {
            onFinish?.Invoke(false);
            return;
        }

        if (IsFriend(friendId) || IsFriendsListFull())
        {
            onFinish?.Invoke(false);
            // Being a friend already goes before a full list, so a friend in a full list is named
            // as such.
            if (IsFriend(friendId))
                AlertManager.Show("ALERT_ALREADY_FRIEND");
            else
                AlertManager.Show("ALERT_FULL_FRIENDS_LIST", Config.MaxNumberOfFriends);
            return;
        }

        var isSent = await new InviteFriendRequest(friendId).AskAloneAsync() is { Status: ResponseStatus.Ok };
        if (!isSent)
            AlertManager.Show("ALERT_FRIEND_NOT_INVITED");
        onFinish?.Invoke(isSent);
    }

    public async void RemoveFriend(string friendId, Action? onFinish)
    {
        if (!IsLoggedInWithAlert() || !IsFriend(friendId))
        {
            onFinish?.Invoke();
            // Without a user IsLoggedInWithAlert has already shown its own alert, and a second one
            // would only cover it.
            if (User != null)
                AlertManager.Show("ALERT_NOT_FRIEND");
            return;
        }

        if (await new RemoveFriendRequest(friendId).AskAloneAsync() is not { Status: ResponseStatus.Ok })
            AlertManager.Show("WE_CANT_CONNECT_TO_SERVER");
        onFinish?.Invoke();
        // Raised after a refusal too. An open FriendsListPanelBehaviour answers it by asking for
        // the list again.
        EventManager.OnFriendsRefresh.Invoke();
    }

    /// <param name="onFinish">Gets none when nobody is logged in.</param>
    public void GetAllFriends(Action<List<SafeUser>?> onFinish)
    {
        if (IsLoggedInWithAlert())
            GameManager.Backend.Users.GetProfiles(User!.FriendIds ?? [], onFinish, false);
        else
            onFinish(null);
    }

    /// <summary>
    /// The list itself is dropped, only the request matters. The callback also runs when nobody is
    /// logged in, so a start that waits for it goes on.
    /// </summary>
    public void DownloadListOnStart(Action? onFinish) => GetAllFriends(_ =>
    {
        Log.Info("List of friends is downloaded");
        onFinish?.Invoke();
    });

    private static bool IsLoggedInWithAlert()
    {
        if (User == null)
            AlertManager.Show("WE_CANT_CONNECT_TO_SERVER_NOT_LOGGED_IN");
        return User != null;
    }
}
