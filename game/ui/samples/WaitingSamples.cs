/*
 * Registers samples that crowd the main screen with waiting things, plus two of the boosts popup.
 * Most go through Show or InHeaven, which hand SampleGame two callbacks: the first fills the
 * models before the world is built, the second starts what needs the finished screens. Changes to
 * the models therefore belong in the first callback, and whatever appears on screen in the second.
 */
namespace Tarvello;

/// <summary>The main screen with all that can wait over it.</summary>
internal static class WaitingSamples
{
    [Sample("waiting all", After = 5)]
    public static SceneObject All() => Show(AgeType.Jura);

    [Sample("waiting all in the city", After = 5)]
    public static SceneObject City() => Show(AgeType.QuaternaryHolocene);

    [Sample("waiting all on the beach", After = 5)]
    public static SceneObject Beach() => Show(AgeType.Dewon);

    /// <summary>
    /// This callback runs after the shared preparation in Show, so its values win over those set
    /// there.
    /// </summary>
    [Sample("waiting many shortcuts", After = 5)]
    public static SceneObject Shortcuts() => Show(AgeType.Kreda, static () =>
    {
        foreach (var shortcut in Enum.GetValues<QuickAccessMenuBehaviour.QuickAccessButton>())
        {
            // Shortcuts already in the menu are left alone, since the call below switches an entry
            // rather than plainly adding it.
            if (!GameManager.Settings.QuickAccessMenu.Contains((int)shortcut))
                GameManager.Settings.SwitchQuickAccessMenuBtn(shortcut);
        }

        GameManager.Settings.Stopper.Value = true;
        GameManager.Player.StopperRecord = 41_900;
    });

    [Sample("hint cloud", After = 5)]
    public static SceneObject Hint() => WithHint(AgeType.Jura);

    [Sample("hint cloud at night", After = 5)]
    public static SceneObject HintAtNight() => WithHint(AgeType.QuaternaryHolocene);

    [Sample("hint cloud by day", After = 5)]
    public static SceneObject HintByDay() => WithHint(AgeType.Kreda);

    [Sample("heaven full of news", After = 3)]
    public static SceneObject Heaven() => InHeaven();

    [Sample("running boosts")]
    public static SceneObject Boosts() => SampleGame.Show(PopAbleType.Boosts, SampleRuns.Typical);

    /// <summary>
    /// Without a preparation the models stay as SampleGame installed them, which gives the
    /// counterpart to the sample above.
    /// </summary>
    [Sample("running boosts none")]
    public static SceneObject NoBoosts() => SampleGame.Show(PopAbleType.Boosts);

    private static SceneObject InHeaven() => SampleGame.Create(static () =>
    {
        SampleRuns.Typical();
        SampleRuns.Reach(AgeType.Jura, level: 27);
        GuildSamples.JoinTypical();
        // Needs a logged-in user by now, otherwise this throws; keep it behind the calls above.
        GameManager.Backend.LoggedInUser!.Data.Enhances = [.. Enumerable.Repeat(1, 60)];
        GameManager.Player.OnePurchaseCompleted = true;
        GameManager.Player.GetInventory().AddItem(47, 12, 0);
        GameManager.Backend.Gluttony.Refresh(new GluttonyModel { InsertedSeconds = 600 });
    }, screens =>
    {
        PartySamples.Begin(17480, 1394, true);
        SoulSamples.EnterHeaven(screens);
    });

    /// <summary>
    /// Adds the banner step to the common preparation, so the banner is requested before the world
    /// and its interface are created.
    /// </summary>
    private static SceneObject WithHint(AgeType eon) => Show(eon, static () =>
    {
        // With another ads service the banner step is skipped and the rest of the sample still
        // opens.
        if (PlatformServices.Current.Ads is not LocalAds ads)
            return;
        ads.HideBanner("");
        ads.LoadBanner("");
        ads.ShowBanner("");
    });

    private static SceneObject Show(AgeType eon, Action? prepare = null) => SampleGame.Create(() =>
    {
        SampleRuns.Typical();
        SampleRuns.Reach(eon, level: 27);
        GuildSamples.JoinTypical();
        GameManager.Player.NumberOfClicks = 12_000;
        GameManager.Player.NumberOfDoneBigBangs = 2;
        EventSamples.Run(1, 3, 5, 7);
        // Comes last so that a sample can override what was set above, such as the number of
        // clicks.
        prepare?.Invoke();
    }, static _ =>
    {
        PartySamples.Begin(17480, 1394, true);
        GameManager.SpecialOffersManager.DisplaySpecialOffer(104);
        // The screen is still being opened here, so SampleGame queues this and starts the 1.2
        // seconds only once opening is done.
        SampleGame.After(1.2, static () => GameManager.Gifts.TryToRedeemGift());
    });
}
