namespace Tarvello;

/// <summary>The wheel and the target in all their states. What they bring is made up here.</summary>
internal static class SpinSamples
{
    private const int Wheel = 1;
    private const int Target = 2;
    private const int Comet = 601;
    private const int Arrow = 602;

    [Sample("event wheel")]
    public static SceneObject Typical() => Show(Wheel, Comet, 13);

    [Sample("event wheel turning", After = 1.9)]
    public static SceneObject Turning() => Show(Wheel, Comet, 13, [0], static content => content.OnClickSpin());

    [Sample("event wheel won", After = 6.1)]
    public static SceneObject Won() => Show(Wheel, Comet, 13, [0], static content => content.OnClickSpin());

    [Sample("event wheel won ten", After = 7.6)]
    public static SceneObject WonTen() => Show(Wheel, Comet, 13, [1, 2, 3, 4, 5, 6, 7, 0, 3, 0], static content => content.OnClickSpinx10());

    [Sample("event wheel without tokens")]
    public static SceneObject WithoutTokens() => Show(Wheel, Comet, 0);

    [Sample("event wheel over")]
    public static SceneObject Over() => EventSamples.Show(Wheel, [], new EventProgressModel { EventSpinProgress = new() }, End);

    [Sample("event archery")]
    public static SceneObject Range() => Show(Target, Arrow, 12);

    [Sample("event archery shooting", After = 7)]
    public static SceneObject Shooting() => Show(Target, Arrow, 12, [1, 2, 3, 4, 5, 6, 7, 0, 3, 0], static content => content.OnClickSpinx10());

    /// <summary>Whatever event runs in the sample ended a moment ago.</summary>
    public static void End()
    {
        var events = GameManager.Backend.NewEvents;
        var ended = events.NewEventsCalendar.Data.ConvertAll(static run => new CalendarEventModel { Id = run.Id, StartTs = run.StartTs - 864000, EndTs = Timer.ServerTimestamp() - 60 });
        events.MakeEvents(GameMaster.ScriptableObjectConfigsManager.EventsConfig);
        events.TakeCalendar(ended);
    }

    private static SceneObject Show(int id, int token, int owned, List<int>? wins = null, Action<SpinEventContent>? then = null) =>
        EventSamples.Show(id, new() { [token] = owned }, new EventProgressModel { EventSpinProgress = new() }, () =>
        {
            new SampleServer().On("users/newEvents/spin", _ => new SpinEventResult { ResultIndexes = wins ?? [0] }).Use();
            if (then != null)
                SampleGame.After(0.4, () => then(GameMaster.PopupManager.GetCurrentPopup<EventPopup>()!.SceneObject.GetInChildren<SpinEventContent>().First()));
        });
}
