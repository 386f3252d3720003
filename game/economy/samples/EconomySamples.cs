/*
 * Shows the popups for the world, the researches, the eons and the passive income, each in several
 * states. A sample names the popup and a method from SampleRuns that prepares the game; some add
 * further steps after that run. Where a popup needs data of its own, a third argument supplies it,
 * and a path such as "Choices/Claim" names what is pressed.
 */
namespace Tarvello;

/// <summary>The economy's screens in their states: a new game, an evening's progress, and everything at its largest.</summary>
internal static class EconomySamples
{
    [Sample("world panel empty")]
    public static SceneObject WorldEmpty() => SampleGame.Show(PopAbleType.IncomeObjects, prepare: SampleRuns.New);

    [Sample("world panel first hour")]
    public static SceneObject World() => SampleGame.Show(PopAbleType.IncomeObjects, prepare: SampleRuns.Typical);

    /// <summary>Thousands of creatures, and four too few to enhance them.</summary>
    [Sample("world panel late")]
    public static SceneObject WorldLate() => SampleGame.Show(PopAbleType.IncomeObjects, prepare: static () =>
    {
        // The run comes first because it sets amounts itself, which would overwrite the 4271 given
        // below.
        SampleRuns.Typical();
        foreach (var family in GameManager.IncomeObjects.GetAll())
        {
            family.Amount = 4271;
            // Goes on until the family refuses, so the number of steps follows from the game's
            // rules and not from a count here.
            while (family.IsAbleToBeEnhanced())
                family.Enhance();
        }
    });

    /// <summary>
    /// Taken half a second after the press, when its effect is under way.
    /// </summary>
    [Sample("world panel enhanced", After = SampleGame.SecondsToPress + 0.5)]
    public static SceneObject WorldEnhanced() => SampleGame.Show(PopAbleType.IncomeObjects, SampleRuns.Typical, pressed: "Archeans/Enhancing/Enhance");

    [Sample("world panel full", After = 2)]
    public static SceneObject WorldFull() => SampleGame.Show(PopAbleType.IncomeObjects, prepare: SampleRuns.Full);

    /// <summary>The README shows it.</summary>
    [Sample("world panel in the evening")]
    public static SceneObject WorldInTheEvening() => SampleGame.Show(PopAbleType.IncomeObjects, prepare: SampleRuns.Evening);

    [Sample("researches")]
    public static SceneObject Researches() => SampleGame.Show(PopAbleType.Researches, prepare: SampleRuns.Researching);

    /// <summary>
    /// LogIn is called with its defaults, which make the player a VIP whose validity lies in the
    /// future.
    /// </summary>
    [Sample("researches vip")]
    public static SceneObject ResearchesVip() => SampleGame.Show(PopAbleType.Researches, static () =>
    {
        SampleRuns.Researching();
        SampleRuns.LogIn();
    });

    /// <summary>
    /// Full sets no limit on completed researches, so Reach repeats until none can be researched,
    /// and the list has nothing to offer.
    /// </summary>
    [Sample("researches none")]
    public static SceneObject NoResearches() => SampleGame.Show(PopAbleType.Researches, prepare: SampleRuns.Full);

    [Sample("researches new")]
    public static SceneObject FirstResearch() => SampleGame.Show(PopAbleType.Researches, prepare: SampleRuns.New);

    [Sample("researches with tickets")]
    public static SceneObject ResearchesForTickets() => SampleGame.Show(PopAbleType.Researches, static () =>
    {
        // With a limit of two, Reach completes two researches and returns at the third, which
        // leaves that one open for the tickets.
        SampleRuns.Reach(AgeType.Archean, level: 2, most: 2);
        GameManager.Pocket.Jules.Initialize(5000);
        GameManager.Player.GetInventory().AddItem(GameManager.Config.TicketItemId, 5, 0);
    });

    [Sample("eons new")]
    public static SceneObject EonsNew() => SampleGame.Show(PopAbleType.Age, prepare: SampleRuns.New);

    /// <summary>
    /// The next eon began 60 percent of its invention time ago.
    /// </summary>
    [Sample("eons in progress")]
    public static SceneObject Eons() => SampleGame.Show(PopAbleType.Age, prepare: SampleRuns.Processing);

    [Sample("eons last")]
    public static SceneObject EonsLast() => SampleGame.Show(PopAbleType.Age, prepare: SampleRuns.Full);

    [Sample("new eon", After = 2.5)]
    public static SceneObject NewEon() => SampleGame.Show(PopAbleType.NewAgePresentation, prepare: SampleRuns.Typical);

    [Sample("passive income giving", After = SampleGame.SecondsToPress + 0.55)]
    public static SceneObject PassiveIncomeGiving() => SampleGame.Show(PopAbleType.PassiveIncomePopup, SampleRuns.Typical, SampleRuns.AwayForTheNight, "Choices/Claim");

    /// <summary>
    /// AwayForTheNight is handed over as a method and not as a result. It reckons with 31,000
    /// seconds away, which is 8 hours, 36 minutes and 40 seconds.
    /// </summary>
    [Sample("passive income")]
    public static SceneObject PassiveIncome() => SampleGame.Show(PopAbleType.PassiveIncomePopup, SampleRuns.Typical, SampleRuns.AwayForTheNight);

    [Sample("passive income multiplied yesterday")]
    public static SceneObject PassiveIncomeAgain() => SampleGame.Show(PopAbleType.PassiveIncomePopup, static () =>
    {
        SampleRuns.Typical();
        // 86400 seconds are one day, so the last multiplied income lies exactly a day back.
        GameManager.Player.MultipliedIncomeTs = Timer.Timestamp() - 86400;
    }, SampleRuns.AwayForTheNight);

    [Sample("passive income endless")]
    public static SceneObject PassiveIncomeEndless() => SampleGame.Show(PopAbleType.PassiveIncomePopup, SampleRuns.Full, SampleRuns.AwayForTheNight);
}
