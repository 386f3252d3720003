namespace Tarvello;

/// <summary>Events that run at the moment at which somebody looks at them.</summary>
internal static class EventSamples
{

    /// <summary>Lets events run: since yesterday, and for some days to come.</summary>
    public static void Run(params ReadOnlySpan<int> ids)
    {
        var today = Timer.DayTimestamp();
        var calendar = new List<CalendarEventModel>();
        foreach (var id in ids)
            calendar.Add(new CalendarEventModel { Id = id, StartTs = today - OnceADay.Day, EndTs = today + (3 * OnceADay.Day) });
        GameManager.Backend.NewEvents.TakeCalendar(calendar);
    }

    /// <summary>The screen of an event, with what the player has of the server's things and has reached.</summary>
    public static SceneObject Show(int id, Dictionary<int, double>? inventory = null, EventProgressModel? progress = null, Action? prepare = null) =>
        SampleGame.Show(PopAbleType.EventPopup, () =>
        {
            SampleRuns.Typical();
            Run(id);
            GameManager.Backend.LoggedInUser = new User(new UserModel { UserId = "sample", Inventory = { ItemIdToAmount = inventory ?? [] } });
            progress ??= new EventProgressModel();
            progress.EventId = id;
            GameManager.Backend.NewEvents.EventsProgress.Refresh(new EventsProgressModel { Progress = { [id] = progress } });
            prepare?.Invoke();
        }, () => id);

    [Sample("events calendar", After = 1)]
    public static SceneObject Calendar() => SampleGame.Show(PopAbleType.EventCalendar, static () =>
    {
        SampleRuns.Typical();
        var today = Timer.DayTimestamp();
        var runs = new List<(int Id, double From, double To)> { (4, -6, 7), (1, -3, 3), (2, -2, 1.3), (3, -1, 4.7), (5, 0, 6), (6, 2, 9) };
        GameManager.Backend.NewEvents.TakeCalendar(runs.ConvertAll(run => new CalendarEventModel
        {
            Id = run.Id, StartTs = today + (run.From * OnceADay.Day), EndTs = today + (run.To * OnceADay.Day),
        }));
    });

    [Sample("events calendar empty", After = 1)]
    public static SceneObject Nothing() => SampleGame.Show(PopAbleType.EventCalendar, SampleRuns.Typical);

    [Sample("quests of events", After = 1)]
    public static SceneObject Quests() => SampleGame.Show(PopAbleType.Quests, static () =>
    {
        SampleRuns.Typical();
        Run(1, 3, 4, 5);
        GameManager.Backend.LoggedInUser = new User(new UserModel { UserId = "sample" });
        var reached = new EventQuestRequirementModel
        {
            ClaimedDailyTasks = 14, UsedStamina = 60, CollectedStaminaPots = 2, EnhanceTries = 2, DonateGuild = 2, CollectedPartyPoints = 640,
        };
        GameManager.Backend.NewEvents.EventsProgress.Refresh(new EventsProgressModel
        {
            Progress = new[] { 1, 3, 4, 5 }.ToDictionary(static id => id,
                id => new EventProgressModel { EventId = id, QuestsProgress = reached, ClaimedQuests = id == 1 ? [1] : [1, 2] }),
        });
        SampleGame.After(0.1, static () => GameMaster.PopupManager.GetCurrentPopup<QuestsPanelBehaviour>()!.OnClickEventQuestsTabInternal());
    });

    [Sample("events in the world", After = 1)]
    public static SceneObject InTheWorld() => SampleGame.Show(prepare: static () =>
    {
        SampleRuns.Typical();
        SampleRuns.LogIn();
        Run(1, 3, 5);
    });

    [Sample("event explained", After = 1)]
    public static SceneObject Explained() => SampleGame.Create(static () => Run(2), static screens =>
    {
        foreach (var type in new[] { PopAbleType.EventPopup, PopAbleType.InformationPopup })
            Screens.Make(Screens.Popups.First(toLoad => toLoad.Type == type), screens);
        GameMaster.PopupManager.Show(PopAbleType.EventPopup, 2);
        RoutineInvoker.Rise(10, () => screens.Find("Information")!.Get<EventInformationCloudComponent>()?.OnClick());
    });

    [Sample("event double star", After = 1)]
    public static SceneObject DoubleStar() => Show(9);
}
