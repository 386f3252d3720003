/*
 * Sets up the player for pictures of the daily tasks and the daily calendar. Each sample hands
 * SampleGame.Show a popup type and a routine that prepares the game. Those routines first lay down
 * a run from SampleRuns and then write the daily state over it. Task samples go through Begin
 * before they add progress or claims, and calendar samples go through ComeOn, which takes the day
 * to show. All of them write to the shared GameManager.
 */
namespace Tarvello;

/// <summary>The tasks of the day and the badger's hill: as they begin, as they are on most days, full, and with nothing left.</summary>
internal static class DailySamples
{
    [Sample("daily tasks new")]
    public static SceneObject TasksNew() => SampleGame.Show(PopAbleType.DailyTasks, SampleRuns.New);

    /// <summary>
    /// The wait is a quarter of a second longer than SecondsToPress, so the picture shows what
    /// follows the press on the claim button.
    /// </summary>
    [Sample("daily tasks claiming", After = SampleGame.SecondsToPress + 0.25)]
    public static SceneObject Claiming() => ShowTasks("List/Claim");

    [Sample("daily tasks")]
    public static SceneObject Tasks() => ShowTasks(null);

    private static SceneObject ShowTasks(string? pressed) => SampleGame.Show(PopAbleType.DailyTasks, static () =>
    {
        SampleRuns.Typical();
        Typical();
    }, pressed: pressed);

    [Sample("daily tasks event")]
    public static SceneObject TasksInEvent() => SampleGame.Show(PopAbleType.DailyTasks, static () =>
    {
        SampleRuns.Typical();
        Typical();
        EventSamples.Run(4);
    });

    [Sample("daily tasks full")]
    public static SceneObject TasksFull() => SampleGame.Show(PopAbleType.DailyTasks, static () =>
    {
        SampleRuns.Full();
        Begin();
        foreach (var task in GameManager.DailyTasks.GetAll())
        {
            // The huge amount reaches every task by its type, and pinning them all as well gives
            // the list its widest numbers and its fullest state at once.
            GameManager.Player.IncrementTaskProgress(task.Type, 1e153);
            GameManager.Player.GetPinnedDailyTasks().Add(task.Id);
        }
    });

    [Sample("daily tasks done")]
    public static SceneObject TasksDone() => SampleGame.Show(PopAbleType.DailyTasks, static () =>
    {
        SampleRuns.Typical();
        Begin();
        GameManager.Player.ClaimedDailyTasks = [.. GameManager.DailyTasks.GetAll().Select(static task => task.Id)];
        GameManager.Player.ClaimedDailyMilestones = [1, 2, 3, 4];
    });

    /// <summary>
    /// The popup sets out its days one after another: 28 of them at 0.03 seconds take about 0.84,
    /// then the last one still has to light up. Two seconds leave room for that.
    /// </summary>
    [Sample("daily calendar new", After = 2)]
    public static SceneObject CalendarNew() => SampleGame.Show(PopAbleType.DailyCalendar, static () => ComeOn(1));

    [Sample("daily calendar", After = 2)]
    public static SceneObject Calendar() => SampleGame.Show(PopAbleType.DailyCalendar, static () => ComeOn(17));

    [Sample("daily calendar last day", After = 2)]
    public static SceneObject CalendarLastDay() => SampleGame.Show(PopAbleType.DailyCalendar, static () => ComeOn(28));

    /// <summary>Longer than the window, with presents that no author would give.</summary>
    [Sample("daily calendar full", After = 2)]
    public static SceneObject CalendarFull() => SampleGame.Show(PopAbleType.DailyCalendar, static () =>
    {
        // 63 days make nine rows of seven, and the item ids run from 12 to 23. The calendar is put
        // in place before ComeOn chooses day 45, which lies in its seventh row.
        GameManager.DailyLoginCalendar.Initialize(new DailyLoginCalendarConfig
        {
            Days = [.. Enumerable.Range(1, 63).Select(static day => new DailyLoginCalendarSlot { DayNumber = day, Reward = new Reward { ItemIdsAmount = { [12 + (day % 12)] = 1e153 } } })],
        });
        ComeOn(45);
    });

    [Sample("daily calendar locked", After = 2)]
    public static SceneObject CalendarLocked() => SampleGame.Show(PopAbleType.DailyCalendar, SampleRuns.New);

    /// <summary>The day's first tick would take what the sample has done.</summary>
    private static void Begin() => GameManager.Player.LastDailyTasksReset = Contract.OnceADay.NoonOf(Timer.DayTimestamp());

    private static void Typical()
    {
        // This comes before the progress and the claims below, so that the day already counts as
        // begun when they are written.
        Begin();
        var player = GameManager.Player;
        player.ClaimedDailyTasks = [3, 4, 5, 6, 8, 10, 11];
        player.ClaimedDailyMilestones = [1, 2];
        player.PinnedDailyTasks = [1, 7, 12];
        foreach (var (type, amount) in (ReadOnlySpan<(TaskType, double)>)[(TaskType.TapTap, 300), (TaskType.CreateIncomeObject, 14), (TaskType.StaminaUse, 8), (TaskType.MineDrops, 2)])
            player.IncrementTaskProgress(type, amount);
    }

    private static void ComeOn(int day)
    {
        SampleRuns.Typical();
        var player = GameManager.Player;
        player.BoughtIncomeObjects = 300;
        player.CurrentDailyLoginCalendarDay = day;
        // Every day before this one is claimed and the day itself is left open. Day 17 gives 1 to
        // 16; day 1 asks for a count of 0 and gives an empty list.
        player.ClaimedDailyLoginCalendar = [.. Enumerable.Range(1, day - 1)];
    }
}
