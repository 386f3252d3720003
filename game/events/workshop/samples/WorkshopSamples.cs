/*
 * Sets up the event screens in chosen states, each method being one named sample. Those of the
 * market and the plain workshop go straight to EventSamples.Show, while the guild's mostly go
 * through ShowGuild or Prepare, which join a guild and run the event first. Tell then feeds
 * made-up lines into the real craft log through its own handler. Clicks and late lines are put off
 * with SampleGame.After, since they need a screen that is already open.
 */
using OrrisKit;

namespace Tarvello;

/// <summary>The stall, both workshops and their log, in all their states.</summary>
internal static class WorkshopSamples
{
    private const int Market = 4;
    private const int Workshop = 7;
    private const int Leafcutters = 8;

    private static readonly (string Name, int Item, double Amount)[] Lines =
    [
        ("Pebble", 61, 1), ("Mossy", 60, 3), ("Bruna", 421, 1), ("Truffle", 60, 3), ("Miss Paws", 5, 1),
        ("Zorb", 61, 1), ("Rusty", 60, 3), ("Hazel", 60, 3), ("Hazel", 521, 1), ("Tikta", 61, 1),
        ("Pebble", 5, 1), ("Bruna", 61, 1), ("Mossy", 60, 3),
    ];

    [Sample("event market", After = 1)]
    public static SceneObject Typical() => EventSamples.Show(Market, new() { [604] = 212 },
        new EventProgressModel { EventShopProgress = new ShopProgressModel { ShopSlotToBuyCount = { [2] = 1, [4] = 2, [5] = 3, [6] = 1, [8] = 2 } } });

    [Sample("event market new", After = 1)]
    public static SceneObject MarketNew() => EventSamples.Show(Market);

    [Sample("event market buying", After = 2)]
    public static SceneObject Buying() => EventSamples.Show(Market, new() { [604] = 212 }, null, static () =>
    {
        // The made-up server must be in use before the click at 1.6, which sends the request.
        new SampleServer().On("users/newEvents/buyShopOffer", static _ => null).Use();
        SampleGame.After(1.6, static () => Screen<EventShopContent>()._slots[1].OnClickBuy());
    });

    [Sample("event workshop", After = 1)]
    public static SceneObject AtBench() => EventSamples.Show(Workshop, new() { [607] = 36, [606] = 25, [610] = 12 },
        new EventProgressModel { CraftProgress = new EventCraftProgressModel { CraftAmounts = { [1] = 1, [2] = 2 } } });

    [Sample("event workshop new", After = 1)]
    public static SceneObject BenchNew() => EventSamples.Show(Workshop);

    [Sample("event workshop crafting", After = 1.75)]
    public static SceneObject Crafting() => EventSamples.Show(Workshop, new() { [607] = 999_999, [606] = 999_999, [610] = 999_999 }, null, static () =>
    {
        new SampleServer().On("users/newEvents/craft", static _ => null).Use();
        SampleGame.After(1.6, static () => Screen<CraftEventContent>()._scrollRect.Cells[1].Get<EventCraftSlotBehaviour>()!.OnClick());
    });

    [Sample("event leafcutters", After = 1)]
    public static SceneObject InGuild() => ShowGuild(static () => Tell(Lines.Length, 60));

    [Sample("event leafcutters leader", After = 1)]
    public static SceneObject ForTheLeader() => ShowGuild(static () =>
    {
        // Only the last two entries of Lines, the newer one 60 old and the other 1294.
        Tell(2, 60);
        SampleGame.After(0.5, static () => Screen<GuildCraftEventContent>().OnClickLeaderCrafts());
    });

    [Sample("event leafcutters crafting", After = 1.35)]
    public static SceneObject AntsAtWork() => ShowGuild(static () =>
    {
        new SampleServer().On("users/newEvents/craft", static _ => null).Use();
        SampleGame.After(1, static () => Screen<GuildCraftEventContent>()._scrollRect.Cells[1].Get<EventCraftSlotBehaviour>()!.OnClick());
    });

    [Sample("event leafcutters carrying", After = 1.3)]
    public static SceneObject Carrying() => ShowGuild(static () =>
    {
        GameManager.Settings.AreEventLogNotificationsEnabled = false;
        Tell(4, 60);
        // Sends the last entry of Lines once more, now with age 0. The log doesn't look for
        // duplicates, so it then holds five lines.
        SampleGame.After(1, static () => Tell(1));
    });

    [Sample("event leafcutters first day", After = 1)]
    public static SceneObject FirstDay() => ShowGuild(static () => { });

    /// <summary>
    /// Goes past Prepare, so no guild is joined here, though the event is the guild's own.
    /// </summary>
    [Sample("event leafcutters alone", After = 1)]
    public static SceneObject Alone() => EventSamples.Show(Leafcutters, new() { [608] = 24, [606] = 25 });

    [Sample("event log", After = 1)]
    public static SceneObject Log() => SampleGame.Show(PopAbleType.EventLogPopup, Prepare, static () =>
    {
        Tell(Lines.Length, 60);
        // A copy, so lines that arrive later don't show up in this list.
        return new List<IEventLogLine>(GameManager.Backend.NewEvents.GetEventById(Leafcutters)!.CraftLog!.Logs);
    });

    [Sample("event news", After = 2)]
    public static SceneObject News() => SampleGame.Show(PopAbleType.IncomeObjects, Prepare, static () =>
    {
        SampleGame.After(0.5, static () => Tell(1));
        return null;
    });

    /// <summary>
    /// Throws when no event popup is open or it holds no active T, so call it only after the popup
    /// has had time to open.
    /// </summary>
    private static T Screen<T>() where T : Component => GameMaster.PopupManager.GetCurrentPopup<EventPopup>()!.SceneObject.GetInChildren<T>(includeInactive: false).First();

    private static SceneObject ShowGuild(Action then) => EventSamples.Show(Leafcutters, prepare: () =>
    {
        // Has to run before the sample's own step, for Tell needs the running event and its
        // CraftLog.
        Prepare();
        then();
    });

    private static void Prepare()
    {
        GuildSamples.JoinTypical();
        EventSamples.Run(Leafcutters);
        GameManager.Backend.LoggedInUser!.Data.Inventory.ItemIdToAmount = new() { [608] = 64, [606] = 25, [610] = 12 };
        // EventCraftLog hears this and compares its guild. It has to happen before any line is
        // told, because a change of guild clears the lines kept so far.
        EventManager.OnUserRefreshed.Invoke();
    }

    /// <summary>Somebody has made something.</summary>
    private static void Tell(int count, double age = 0)
    {
        var log = GameManager.Backend.NewEvents.GetEventById(Leafcutters)!.CraftLog!;
        // Goes from the oldest to the newest, the order in which a live log would grow.
        foreach (var (index, (name, item, amount)) in Lines.TakeLast(count).Index())
        {
            // The last line is exactly age old and each one before it 1234 older: Tell(4, 60)
            // gives 3762, 2528, 1294 and 60.
            var line = new GuildCraftEventLogLineModel { I = item, Id = "m" + index, A = amount, N = name, Ts = Timer.ServerTimestamp() - age - ((count - 1 - index) * 1234) };
            // The model is serialized into a snapshot, so the line is read back in the same way as
            // one from the database. The handler makes no use of the sender, hence null.
            log.OnLineAdded(null, new LiveChange(new LiveSnapshot("l" + index, GameMaster.Serializer.Serialize(line, false))));
        }
    }
}
