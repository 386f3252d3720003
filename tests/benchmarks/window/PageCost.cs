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
            foreach (var page in Screens.Popups.Where(static page => Pages.Contains(page.Type)))
                Screens.Make(page, screens);
        }));
        game.WaitForRest();
        foreach (var page in Pages)
        {
            GameMaster.PopupManager.Show(page);
            Bound.Check($"{page}, left open", game.Load(Seconds), 5, "%");
        }

        return Task.CompletedTask;
    }
}
