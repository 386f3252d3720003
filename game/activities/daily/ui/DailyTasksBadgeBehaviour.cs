namespace Tarvello;

/// <summary>Something of the day can be claimed, or its tasks have not been looked at yet.</summary>
public sealed class DailyTasksBadgeBehaviour : BadgeBehaviour
{
    public override DelegateValues GetDelegates() => new(Checker: BadgeActions.IsAnyDailyTaskToClaim, Exclamation: BadgeActions.AreDailyTasksNotSeen);

    protected override void OnEnable()
    {
        base.OnEnable();
        Listen(EventManager.DailyTaskChanged, RefreshUntilFull);
        Listen(EventManager.DailyTaskStateChanged, _ => RefreshUntilFull());
        Listen(GameMaster.Events.DailyTasksViewed, Refresh);
        Listen(EventManager.OnUserRefreshed, Refresh);
    }

    /// <summary>Whoever has opened the last chest needs no more points.</summary>
    private void RefreshUntilFull()
    {
        if (GameManager.DailyTasks.Progress < GameManager.Config.DailyTasksMaxProgress)
            Refresh();
    }
}

public static partial class BadgeActions
{
    public static bool IsAnyDailyTaskToClaim() =>
        GameManager.PlayerOrNone != null
        && (GameManager.DailyTasks.IsAnyMilestoneAbleToBeClaimed() || GameManager.DailyTasks.IsAnyDailyTaskAbleToBeClaimed() || GameManager.DailyLoginCalendar.IsPresentWaiting);

    public static bool AreDailyTasksNotSeen() => GameMaster.Settings.DailyTaskViewTimestamp < Timer.DayTimestamp();
}
