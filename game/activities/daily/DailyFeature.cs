namespace Tarvello;

/// <summary>The tasks of the day and the calendar of presents.</summary>
internal sealed class DailyFeature : Feature
{
    public DailyFeature()
    {
        OpenCalls.OnAnswer("/users/claimDailyLogin/", static (_, _) => GameManager.DailyLoginCalendar.TakePresent());
        OpenCalls.OnAnswer("/users/eventsProgress/claimDailyTaskMilestone", OpenChest);
    }

    public override IEnumerable<PopupToLoad> Popups =>
        [new(PopAbleType.DailyTasks, DailyTasksPanel.Create), new(PopAbleType.DailyCalendar, DailyCalendarPopupBehaviour.Create)];

    public override IEnumerable<MenuPlace> Places => [MenuPlace.To(PopAbleType.DailyTasks, 10, "Daily Tasks", "MENU_DAILY_TASKS", "daily tasks")];

    public override IEnumerable<(PopAbleType Screen, Func<BadgeBehaviour> Badge)> Badges => [(PopAbleType.DailyTasks, static () => new DailyTasksBadgeBehaviour())];

    /// <summary>Before the save: an answer to last night's claim may come as soon as the player is there.</summary>
    public override void Load(ScriptableObjectConfigsManager authored) => GameManager.DailyLoginCalendar.Initialize(GameContent.Text("daily_login_calendar"));

    public override void Take(GameSave content) => GameManager.DailyTasks.InitializeDailyTasks(content);

    public override void Tick(double now) => GameManager.DailyLoginCalendar.Update(now);

    /// <summary>An event has counted the chest.</summary>
    private static void OpenChest(RequestResponse reply, OpenCall call)
    {
        if (call.Whole("milestoneId") is > 0 and var chest)
            GameManager.DailyTasks.Open(chest, isOfToday: call.Id == DailyTasks.CallFor(chest));
    }
}
