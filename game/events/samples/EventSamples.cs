namespace Tarvello;

/// <summary>Events that run at the moment at which somebody looks at them.</summary>
internal static class EventSamples
{
    private const double Day = 86400;

    /// <summary>Lets events run: since yesterday, and for some days to come.</summary>
    public static void Run(params ReadOnlySpan<int> ids)
    {
        var today = Timer.DayTimestamp();
        var calendar = new List<CalendarEventModel>();
        foreach (var id in ids)
            calendar.Add(new CalendarEventModel { Id = id, StartTs = today - Day, EndTs = today + (3 * Day) });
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

    [Sample("event double star", After = 1)]
    public static SceneObject DoubleStar() => Show(9);
}
