/*
 * Prepares game states around the end of a run and returns each as a scene that carries a Sample
 * name. One group opens the big bang page through SampleGame.Show, after a callback has filled the
 * run, the Watts, the potions or an event. The other goes through AfterARun, which builds a run
 * without opening the page, and mostly through Moment, which ends it at once with Begin. All of
 * them write to the shared GameManager state, so a callback's steps build on one another, and
 * logging in comes before anything that touches the logged-in user.
 */
namespace Tarvello;

/// <summary>The end of a run: before it, and at its great moments after runs of every length.</summary>
internal static class BigBangSamples
{
    /// <summary>
    /// Passed to SampleRuns.Reach wherever a sample sets its own eon, so those runs differ by eon
    /// and level but not by this limit.
    /// </summary>
    private const int MostResearches = 400;

    [Sample("big bang new")]
    public static SceneObject New() => SampleGame.Show(PopAbleType.BigBang, prepare: SampleRuns.New);

    [Sample("big bang")]
    public static SceneObject Typical() => SampleGame.Show(PopAbleType.BigBang, static () =>
    {
        SampleRuns.Typical();
        GameManager.Player.GetInventory().AddItem(GameManager.Config.ExpBoostPotionItemId, 3, 0);
    });

    [Sample("big bang ripe")]
    public static SceneObject Ripe() => SampleGame.Show(PopAbleType.BigBang, static () =>
    {
        SampleRuns.Typical();
        SampleRuns.Reach(AgeType.Jura, level: 6, MostResearches);
        // With the experience added next, 2600 less than GetExpNeededForNextLevel gives, it is up
        // to the gain from these Watts to bring the level.
        GameManager.Pocket.Watts.Initialize(3_020_000);
        GameManager.Player.AddExperience(GameManager.Player.GetExpNeededForNextLevel() - 2600);
        GameManager.Player.GetInventory().AddItem(GameManager.Config.ExpBoostPotionItemId, 3, 0);
    });

    [Sample("big bang under the double star")]
    public static SceneObject DoubleStar() => SampleGame.Show(PopAbleType.BigBang, static () =>
    {
        SampleRuns.Typical();
        // The page asks for event boosters only when the backend is logged in; without this step
        // the running event would leave no trace on it.
        SampleRuns.LogIn();
        EventSamples.Run(9);
        GameManager.Pocket.Watts.Initialize(2_184_000);
        GameManager.Player.GetInventory().AddItem(GameManager.Config.ExpBoostPotionItemId, 3, 0);
    });

    [Sample("big bang vip")]
    public static SceneObject Full() => SampleGame.Show(PopAbleType.BigBang, static () =>
    {
        SampleRuns.Full();
        SampleRuns.LogIn();
        // Five digits try the width of the small count badge, which writes the number without
        // separators.
        GameManager.Player.GetInventory().AddItem(GameManager.Config.ExpBoostPotionItemId, 12_345, 0);
        // A claim that lies 5000 back gives the page's countdown a past moment to reckon from.
        GameManager.Player.LastExpBoosterCollectTs = Timer.ServerTimestamp() - 5000;
    });

    [Sample("big bang past the last level")]
    public static SceneObject PastTheLastLevel() => SampleGame.Show(PopAbleType.BigBang, static () =>
    {
        SampleRuns.Typical();
        SampleRuns.Reach(AgeType.QuaternaryPleistocene, level: 41, MostResearches);
        SampleRuns.LogIn();
        EventSamples.Run(9);
        // LoggedInUser is taken as not null here, which holds only after LogIn above.
        GameManager.Backend.LoggedInUser!.Data.ExtraExperience = 1_150_000;
        GameManager.Pocket.Watts.Initialize(2_357_288_000);
        GameManager.Player.GetInventory().AddItem(GameManager.Config.ExpBoostPotionItemId, 3, 0);
        // The next eon is entered with the present time as its value. GetNextAge has to find one,
        // so the eon reached above must not be the last.
        GameManager.Iteration.Data.CurrentAge = new Pair<int, double> { Key = GameManager.Ages.GetNextAge()!.Id, Value = Timer.Timestamp() };
    });

    [Sample("big bang fall", After = 0.94)]
    public static SceneObject Fall() => Moment(AgeType.Jura);

    [Sample("big bang silence", After = 1.62)]
    public static SceneObject Silence() => Moment(AgeType.Jura);

    [Sample("big bang early", After = 2.64)]
    public static SceneObject Early() => Moment(AgeType.Kambr);

    [Sample("big bang middle", After = 2.64)]
    public static SceneObject Middle() => Moment(AgeType.Jura);

    [Sample("big bang late", After = 2.64)]
    public static SceneObject Late() => Moment(AgeType.QuaternaryHolocene);

    [Sample("big bang dawn", After = 4.5)]
    public static SceneObject Dawn() => Moment(AgeType.Jura);

    [Sample("big bang level", After = 7.1)]
    public static SceneObject Level() => Moment(AgeType.Jura);

    [Sample("big bang landing", After = 8)]
    public static SceneObject Landing() => Moment(AgeType.Jura);

    [Sample("big bang landing past the last level", After = 7.5)]
    public static SceneObject LandingPastTheLastLevel() => AfterARun(AgeType.QuaternaryPleistocene, static () =>
    {
        // This comes on top of the experience that AfterARun has already added. It has to be in
        // place before Begin, as do the login and the extra experience.
        GameManager.Player.AddExperience(1e12);
        SampleRuns.LogIn();
        GameManager.Backend.LoggedInUser!.Data.ExtraExperience = 1_150_000;
        Begin();
    });

    /// <summary>The run ends.</summary>
    public static void Begin()
    {
        // The listeners hear of the start before the animator moves, in the same order as on the
        // page. The scene needs a living BigBangAnimator, since a missing Instance throws here.
        EventManager.OnBigBangStarted.Invoke();
        BigBangAnimator.Instance!.Animate();
    }

    /// <summary>A world that has come so far and is ready to burst.</summary>
    public static SceneObject AfterARun(AgeType eon, Action? then = null) => SampleGame.Create(() =>
    {
        // Every income object gets the same amount before the eon is reached, so the world isn't
        // left to the amounts a new game has.
        foreach (var incomeObject in GameManager.IncomeObjects.GetAll())
            incomeObject.Amount = 40;
        SampleRuns.Reach(eon, level: 6, MostResearches);
        GameManager.Player.AddExperience(GameManager.Player.GetExpNeededForNextLevel() - 2600);
        GameManager.Pocket.Watts.Initialize(3_020_000);
        // The cast comes first and the division drops the remainder: an eon with the value 12
        // gives 2 earlier big bangs, one below 5 gives none.
        GameManager.Player.NumberOfDoneBigBangs = (uint)eon / 5;
        GameManager.RegisterLoadConfigFunc(static () => GameContent.DefaultGameData);
    }, screens =>
    {
        // The game's scenes do this; a sample has none.
        screens.Parent!.Add(new SceneObject("Worlds", new WorldChanger()));
        then?.Invoke();
    });

    /// <summary>
    /// Begin is handed over as the last step of the preparation, so these samples differ in nothing
    /// but the eon and the After value of their attribute.
    /// </summary>
    private static SceneObject Moment(AgeType eon) => AfterARun(eon, Begin);

    /// <summary>
    /// Swaps the world when the run is done. AfterARun adds it before its last step runs, because
    /// that step may already begin the big bang.
    /// </summary>
    private sealed class WorldChanger : Component
    {
        protected override void OnEnable() => Listen(EventManager.OnBigBangDone, () =>
        {
            // The eon is read when the event comes and not when listening starts, so the new world
            // fits the run that follows.
            var sample = SceneObject.GetInParents<SampleGame>()!.SceneObject;
            sample.Find("World")!.Destroy();
            sample.Add(WorldTemplate.Create(GameManager.Ages.CurrentAge()));
        });
    }
}
