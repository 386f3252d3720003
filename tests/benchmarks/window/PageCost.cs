namespace Tarvello.Benchmarks;

/// <summary>What the pages cost that somebody may leave open, while nobody touches them.</summary>
internal static class PageCost
{
    private const double Seconds = 8;

    private static readonly PopAbleType[] Pages =
    [
        PopAbleType.IncomeObjects, PopAbleType.Researches, PopAbleType.Quests, PopAbleType.Age, PopAbleType.Species, PopAbleType.BigBang,
        PopAbleType.DailyTasks, PopAbleType.DailyCalendar, PopAbleType.EventCalendar, PopAbleType.Crafts, PopAbleType.Gluttony, PopAbleType.Shop, PopAbleType.NewAgePresentation,
    ];

    public static Task RunAsync()
    {
        using var game = new FullWorld(static () => SampleGame.Create(SampleRuns.Full, static screens =>
        {
            foreach (var page in Screens.Popups.Where(static page => page.Type == PopAbleType.EventPopup || Pages.Contains(page.Type)))
                Screens.Make(page, screens);
        }));
        game.WaitForRest();
        foreach (var page in Pages)
        {
            GameMaster.PopupManager.Show(page);
            Bound.Check($"{page}, left open", game.Load(Seconds), 5, "%");
        }

        MiniGameHost.RegisterScenes();
        var events = GameContent.Events().ConvertAll(static one => one.Config!.EventId);
        EventSamples.Run([.. events]);
        foreach (var id in events)
        {
            GameMaster.PopupManager.Show(PopAbleType.EventPopup, id);
            Bound.Check($"{GameManager.Backend.NewEvents.GetEventById(id)!.Name}, left open", game.Load(Seconds), 5, "%");
        }

        return Task.CompletedTask;
    }
}
