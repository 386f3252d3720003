namespace Tarvello;

/// <summary>What waits behind the menu's last button: something of the day, or a letter.</summary>
public sealed class MenuMoreBadgeBehaviour : BadgeBehaviour
{
    public override DelegateValues GetDelegates() => new(Checker: BadgeActions.MenuMoreBadgeChecker, Exclamation: BadgeActions.MenuMoreBadgeExclamation);

    protected override void OnEnable()
    {
        base.OnEnable();
        Listen(EventManager.OnUserRefreshed, Refresh);
        Listen(EventManager.OnMailboxRefreshed, Refresh);
        Listen(OrrisKit.EventManager.OnPopupsStateChanged, Refresh);
        Listen(GameMaster.Events.OnGameSceneChanged, _ => Refresh());
        Listen(EventManager.DailyTaskChanged, Refresh);
        Listen(EventManager.DailyTaskStateChanged, _ => Refresh());
        Listen(GameMaster.Events.DailyTasksViewed, Refresh);
    }
}

public static partial class BadgeActions
{
    /// <summary>In every window the letters lie behind this button.</summary>
    public static bool MenuMoreBadgeChecker() => IsAnyDailyTaskToClaim() || IsMailWaiting();

    public static bool MenuMoreBadgeExclamation() => AreDailyTasksNotSeen();

    public static bool IsMailToDownload() => GameManager.Backend.LoggedInUser?.IsMailReceived == true;

    /// <summary>Also a letter that he has read, as long as it holds something.</summary>
    public static bool IsMailWaiting() => IsMailToDownload() || GameManager.Backend is { IsLoggedIn: true, Mailbox.HoldsGifts: true };
}
