namespace TarvelLogic;

/// <summary>Friends and their blessings.</summary>
public sealed class Friends
{
    public double GetTotalPowderModificator() => 0;

    /// <param name="onFinish">Gets none when they can't be had.</param>
    public async void GetAllFriends(Action<List<SafeUser>?> onFinish)
    {
        if (GameManager.Backend.LoggedInUser is not { } user)
        {
            AlertManager.Show("WE_CANT_CONNECT_TO_SERVER_NOT_LOGGED_IN");
            onFinish(null);
            return;
        }

        var models = user.FriendIds.Count == 0 ? [] : await new GetSafeUsersRequest(user.FriendIds).AskAsync<List<SafeUserModel>>();
        onFinish(models?.ConvertAll(static model => new SafeUser(model)));
    }

    /// <summary>Blessings raise what is earned in Watts.</summary>
    public void AddBlessingsPowderModifier(ref double amount)
    {
        var modifier = GameManager.Backend.IsLoggedIn ? GetTotalPowderModificator() : 0;
        if (modifier > 0.01)
            amount *= 1 + modifier;
    }
}
