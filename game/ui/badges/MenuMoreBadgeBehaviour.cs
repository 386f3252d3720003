namespace Tarvello;

/// <summary>What waits behind the menu's last button: something of the day, or a letter.</summary>
public sealed class MenuMoreBadgeBehaviour : BadgeBehaviour
{
    public override DelegateValues GetDelegates() => new(Checker: BadgeActions.MenuMoreBadgeChecker, Exclamation: BadgeActions.MenuMoreBadgeExclamation);

    protected override void OnEnable()
    {
        base.OnEnable();
        Listen(EventManager.OnUserRefreshed, Refresh);
        Listen(GameMaster.Events.OnGameSceneChanged, _ => Refresh());
        Listen(EventManager.DailyTaskChanged, Refresh);
        Listen(EventManager.DailyTaskStateChanged, _ => Refresh());
        Listen(GameMaster.Events.DailyTasksViewed, Refresh);
    }
}

public static partial class BadgeActions
{
    private const float WidestWithLetters = 2 / 3f;

    /// <summary>A wide window has a shortcut to the letters.</summary>
    public static bool MenuMoreBadgeChecker() => IsAnyDailyTaskToClaim() || (IsMailToDownload() && Screen.Size.X / Screen.Size.Y < WidestWithLetters);

    public static bool MenuMoreBadgeExclamation() => AreDailyTasksNotSeen();

    public static bool IsMailToDownload() => GameManager.Backend.LoggedInUser?.IsMailReceived == true;
}
