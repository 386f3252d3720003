/*
 * Sets up sample scenes of the quest list, the popup of one golden quest and the main screen, each
 * in a chosen state. A method hands SampleGame a preparation that starts from a run of SampleRuns
 * and then changes the player's data, sometimes with a button to press. Claimed quests are made by
 * writing their ids straight into the claimed lists, so no reward is paid and no event is raised.
 */
namespace Tarvello;

/// <summary>Quests as they begin, on the way, all done, and in the words of those who ask.</summary>
internal static class QuestSamples
{
    /// <summary>
    /// This and the next are quest ids, as GetById and SeenGoldenQuests take them; they have to
    /// match the authored quests.
    /// </summary>
    private const int Introductions = 1;
    private const int DidIMissAnything = 4;

    [Sample("quests new")]
    public static SceneObject QuestsNew() => SampleGame.Show(PopAbleType.Quests, SampleRuns.New);

    /// <summary>
    /// The extra 0.4 lies beyond the time of the press, so the sample shows what the press has set
    /// off.
    /// </summary>
    [Sample("quests claiming", After = SampleGame.SecondsToPress + 0.4)]
    public static SceneObject Claiming() => Show("Scroll/Claim");

    [Sample("quests claiming all", After = SampleGame.SecondsToPress + 1.6)]
    public static SceneObject ClaimingAll() => SampleGame.Show(PopAbleType.Quests, SampleRuns.Full, pressed: "Quests/Claim All");

    [Sample("quests")]
    public static SceneObject Quests() => Show(null);

    /// <summary>
    /// A typical run where whatever is ready has been claimed, except quest 504, which is left for
    /// the claim button. With null nothing is pressed.
    /// </summary>
    private static SceneObject Show(string? pressed) => SampleGame.Show(PopAbleType.Quests, static () =>
    {
        SampleRuns.Typical();
        Claim(static quest => quest.Id != 504);
    }, pressed: pressed);

    [Sample("quests unfinished")]
    public static SceneObject QuestsUnfinished() => SampleGame.Show(PopAbleType.Quests, static () =>
    {
        SampleRuns.Typical();
        // Takes everything that is ready, so only quests still on the way remain.
        Claim(static _ => true);
    });

    [Sample("quests full")]
    public static SceneObject QuestsFull() => SampleGame.Show(PopAbleType.Quests, SampleRuns.Full);

    [Sample("quests with much to say")]
    public static SceneObject LongQuests() => SampleGame.Show(PopAbleType.Quests, static () =>
    {
        // The counters are raised before Claim, because it looks at what is reached at that
        // moment.
        SampleRuns.Typical();
        (GameManager.Player.NumberOfDoneBigBangs, GameManager.Player.NumberOfEnhances) = (5, 12);
        Claim(static quest => quest.Id != DidIMissAnything);
        // Added after Claim, so a quest fulfilled by these trophies would still be waiting to be
        // claimed. The game needs at least two trophies for this.
        GameManager.Player.GetTrophies().AddItem(GameManager.Items.GetTrophies()[0].Id, 1, 0);
        GameManager.Player.GetTrophies().AddItem(GameManager.Items.GetTrophies()[1].Id, 1, 0);
    });

    [Sample("quests all done")]
    public static SceneObject QuestsDone() => SampleGame.Show(PopAbleType.Quests, static () =>
    {
        SampleRuns.Full();
        // Unlike Claim below, this doesn't ask whether a quest is reached: all of them are marked.
        foreach (var quest in GameManager.Quests.GetAll())
            (quest.IsGolden ? GameManager.Player.ClaimedGoldenQuests ??= [] : GameManager.Iteration.ClaimedQuests!).Add(quest.Id);
    });

    [Sample("quests of no event")]
    public static SceneObject EventQuests() => SampleGame.Create(static () =>
    {
        SampleRuns.Typical();
        SampleRuns.LogIn();
    }, static screens =>
    {
        // The popup has to be made and shown before its tab can be opened, since GetCurrentPopup
        // finds it only then.
        Screens.Make(Screens.Popups.First(static toLoad => toLoad.Type == PopAbleType.Quests), screens);
        GameMaster.PopupManager.Show(PopAbleType.Quests);
        GameMaster.PopupManager.GetCurrentPopup<QuestsPanelBehaviour>()!.OnClickEventQuestsTabInternal();
    });

    [Sample("golden quest", After = 1)]
    public static SceneObject GoldenQuest() => SampleGame.Show(PopAbleType.Quest, static () =>
    {
        SampleRuns.Typical();
        GameManager.Player.NumberOfDoneBigBangs = 5;
    }, static () => GameManager.Quests.GetById(DidIMissAnything));

    [Sample("golden quest unfinished", After = 1)]
    public static SceneObject UnfinishedGoldenQuest() => SampleGame.Show(PopAbleType.Quest, SampleRuns.Typical, static () => GameManager.Quests.GetById(Introductions));

    [Sample("golden quests on the main screen")]
    public static SceneObject Heads() => SampleGame.Show(prepare: static () =>
    {
        SampleRuns.Typical();
        GameManager.Player.NumberOfClicks = 12_000;
        GameManager.Player.NumberOfDoneBigBangs = 2;
        // Quest 1 counts as seen, so other golden quests on the screen still appear as new.
        GameManager.Player.SeenGoldenQuests = [Introductions];
    });

    /// <summary>
    /// The condition only selects. A selected quest that isn't reached, or is claimed already, is
    /// left as it is, so even a condition that is true for all doesn't finish the list.
    /// </summary>
    private static void Claim(Func<Quest, bool> isClaimed)
    {
        foreach (var quest in GameManager.Quests.GetAll().Where(isClaimed))
        {
            if (quest.IsAbleToBeClaimed)
                (quest.IsGolden ? GameManager.Player.ClaimedGoldenQuests ??= [] : GameManager.Iteration.ClaimedQuests!).Add(quest.Id);
        }
    }
}
