/*
 * Puts what an answer carries into the backend's objects, passing over each part that is null.
 * State is refreshed first, the shared events follow, and a deleted account comes last, since it
 * drops the user and quits the game.
 */
namespace TarvelLogic;

/// <summary>Any answer may carry fresh copies of what the server keeps. They are in place before the caller sees the answer.</summary>
internal static class ReplyState
{
    public static void Apply(RequestResponse reply, bool isUserUpdateEventDisabled)
    {
        var backend = GameManager.Backend;
        if (reply.User is { } model)
            ApplyUser(backend, model, isUserUpdateEventDisabled);
        if (reply.EventsCalendar is { } calendar)
            backend.NewEvents.NewEventsCalendar.Refresh(calendar);
        if (reply.HellMine is { } mine)
            backend.HellMine.Refresh(mine);
        if (reply.Reward is { } reward)
            new BackendReward(reward).Claim(1);
        // While MyGuild is null, the copy is dropped.
        if (reply.Guild is { } guild)
            backend.Guilds.MyGuild?.Refresh(guild);
        if (reply.Gluttony is { } gluttony)
            backend.Gluttony.Refresh(gluttony);
        if (reply.EventProgress is { } progress)
            backend.NewEvents.EventsProgress.Refresh(progress);
        // Raised once, even when both came, and after the refreshes above, so listeners find the
        // whole answer in place.
        if (reply.User != null || reply.Reward != null)
            EventManager.OnItemListRefresh.Invoke();
        if (reply.EventProgress != null)
            EventManager.OnDailyTasksUpdated.Invoke();
        if (reply.IsAccountDeleted)
            ForgetPlayer(backend);
    }

    private static void ApplyUser(Backend backend, UserModel model, bool isUserUpdateEventDisabled)
    {
        // With no user yet, one is made and the flag plays no part; later the same object is
        // refreshed.
        if (backend.LoggedInUser is not { } user)
        {
            backend.LoggedInUser = new User(model);
            return;
        }

        user.EnableUpdateEvent(!isUserUpdateEventDisabled);
        user.Refresh(model);
        // Back on whatever the flag was, so one silent answer does not mute the next.
        user.EnableUpdateEvent(true);
    }

    private static void ForgetPlayer(Backend backend)
    {
        InputBlocker.Unblock();
        backend.LoggedInUser = null;
        // Set before the deletion: from here OpenCalls.Store writes nothing back.
        GameMaster.DontSaveOnAppExit = true;
        GameMaster.Firebase.Auth.SignOut();
        GameMaster.Settings.DeleteAll();
        OrriskitApplication.Quit();
    }
}
