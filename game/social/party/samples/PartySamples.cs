/*
 * Builds sample scenes of the party, its rewards and the guild shop without a server. Nearly all
 * party scenes go through Begin, which feeds made-up records to the same handlers of Save that the
 * live database calls, so caches and events behave as in play. Show, ShowRewards and ShowShop open
 * the screen in a typical guild and may run a further step a moment later, once the popup is there
 * to act on.
 */
using OrrisKit;

namespace Tarvello;

/// <summary>The guild's party, its rewards and its shop as members see them.</summary>
internal static class PartySamples
{
    /// <summary>
    /// The player's id in the log lines; m1 and m3 are other members.
    /// </summary>
    private const string Own = "5f2e9c41";

    /// <summary>
    /// Each id must stand among the ingredients of the remote configuration, where Begin looks it
    /// up.
    /// </summary>
    private static readonly int[] Today = [2, 47, 12, 14, 18, 61];

    private static GuildParty Party => GameManager.Backend.GuildParty;

    /// <summary>
    /// 1394 seconds are 23 minutes and 14 seconds left.
    /// </summary>
    [Sample("party", After = 1)]
    public static SceneObject Typical() => Show(static () => Begin(17480, 1394, true), static () => Choose(61));

    [Sample("party plain", After = 1)]
    public static SceneObject Plain() => Show(static () => Begin(1240, 3100, false));

    [Sample("party new", After = 1)]
    public static SceneObject New() => Show(static () =>
    {
        // Begin stocks the inventory and the Watts, so both are emptied after it. With 3590
        // seconds left the party is 10 seconds old.
        Begin(0, 3590, false, isEmpty: true);
        GameManager.Player.GetInventory().ItemIdToAmount!.Clear();
        GameManager.Pocket.Watts.Initialize(0);
    });

    /// <summary>
    /// Item 14 is chosen because the player's line for it is only 134 seconds old, while that for
    /// 61 is 3000.
    /// </summary>
    [Sample("party resting", After = 1)]
    public static SceneObject Resting() => Show(static () => Begin(17480, 95, true), static () => Choose(14));

    /// <summary>
    /// The party began 5400 seconds ago and ended after 3600. It is still opened, but no longer
    /// active.
    /// </summary>
    [Sample("party over", After = 1)]
    public static SceneObject Over() => Show(static () => Begin(17480, -1800, true));

    [Sample("party full", After = 1)]
    public static SceneObject Full() => Show(static () =>
    {
        // Tries the layout with more ingredients, huge numbers and wide names.
        Begin(9.99e14, 3500, true, [2, 47, 12, 14, 13, 18, 20, 61]);
        foreach (var id in (ReadOnlySpan<int>)[47, 12, 14, 13, 18, 20, 61])
            GameManager.Player.GetInventory().AddItem(id, 1e153, 0);
        GameManager.Pocket.Watts.Initialize(1e153);
        GameManager.Backend.Guilds.MyGuild!.Data.Members.ForEach(static member => member.NickName = "WWWWWWWWWWWWWWWWWWWWWWWWW");
        // Set after Begin, which has put 86240 there.
        Party.Save.TotalScore = 9.99e14;
    }, static () => Choose(2));

    /// <summary>The player throws something in as soon as the screen is there; others do so a moment later.</summary>
    [Sample("party throwing", After = 1)]
    public static SceneObject Throwing() => Show(static () => Begin(17480, 1394, true), static () =>
    {
        Choose(61);
        // Both delays count from the same moment, so the other member follows 1.5 seconds after
        // the player.
        SampleGame.After(0.5, static () =>
        {
            var screen = GameMaster.PopupManager.GetCurrentPopup<GuildPartyPopupBehaviour>()!;
            // Calls the screen's callback directly, as no server will answer.
            screen._information.Inserted!(Party.GetIngredientById(61)!, 12);
            // Id and Ts are repeated so that only the score changes, here from 17480 to 17720.
            Hear(Party.Save.OnPartyChanged, new NewGuildPartySaveModel { Id = 27, Ts = Party.Save.Data.Ts, Sc = 17720 });
        });
        SampleGame.After(2, static () =>
        {
            // The line comes first, then the score that includes it, 40 more than before.
            Hear(Party.Save.OnGuildLogAdded, Line("m1", 14, 40, 0));
            Hear(Party.Save.OnPartyChanged, new NewGuildPartySaveModel { Id = 27, Ts = Party.Save.Data.Ts, Sc = 17760 });
        });
    });

    [Sample("party rewards", After = 1)]
    public static SceneObject Rewards() => ShowRewards(17480, [1, 2, 3, 4, 5, 6]);

    [Sample("party rewards new", After = 1)]
    public static SceneObject NewRewards() => ShowRewards(620, []);

    [Sample("party rewards eaten", After = 1)]
    public static SceneObject AllEaten() => ShowRewards(9.99e14, [1, 2, 3, 4, 5, 6, 7, 8, 9]);

    /// <summary>
    /// The seventh claim arrives while the screen is open. All seven are sent, since the handler
    /// replaces the list.
    /// </summary>
    [Sample("party rewards claiming", After = 1)]
    public static SceneObject Claiming() => ShowRewards(17480, [1, 2, 3, 4, 5, 6], static () => Hear(Party.Save.OnClaimsChanged, new[] { 1, 2, 3, 4, 5, 6, 7 }));

    [Sample("party button", After = 1)]
    public static SceneObject Running() => SampleGame.Create(static () => GuildSamples.JoinTypical(), static _ => Begin(17480, 1394, true));

    /// <summary>
    /// Begins no party, so the button shows the state before one is opened.
    /// </summary>
    [Sample("party button of an officer", After = 1)]
    public static SceneObject Waiting() => SampleGame.Create(static () => GuildSamples.JoinTypical(), static _ => { });

    /// <summary>
    /// The numbers are purchases by slot, then watched videos.
    /// </summary>
    [Sample("guild shop", After = 1)]
    public static SceneObject Shop() => ShowShop(new() { [1] = 1, [3] = 4, [4] = 2, [5] = 2 }, 2);

    [Sample("guild shop for the guild", After = 1)]
    public static SceneObject LeaderShop() => ShowShop([], 7, static () => GameMaster.PopupManager.GetCurrentPopup<GuildShopPopupBehaviour>()!.OnClickLeaderShop());

    [Sample("guild shop new", After = 1)]
    public static SceneObject NewShop() => ShowShop([], 0);

    /// <summary>
    /// The next video is put 5000 seconds ahead only after the screen has opened.
    /// </summary>
    [Sample("guild shop closed", After = 1)]
    public static SceneObject SoldOut() => ShowShop(new() { [1] = 3, [2] = 1, [3] = 5, [4] = 5, [5] = 2, [6] = 2 }, 5, static () => GameManager.Player.NextGuildShopVideoTs = Timer.Timestamp() + 5000);

    private static SceneObject ShowShop(Dictionary<int, int> bought, int videos, Action? then = null) => SampleGame.Show(PopAbleType.GuildShop, static () => GuildSamples.JoinTypical(), () =>
    {
        var progress = GameManager.Backend.GuildShop.ShopProgress!;
        progress.UserShopProgress.ShopSlotToBuyCount = bought;
        // 273,700 seconds are 3 days, 4 hours, 1 minute and 40 seconds.
        progress.ShowTime(Timer.ServerTimestamp() + 273_700);
        GameManager.Player.NumberOfWatchedGuildShopVideos = videos;
        GameManager.Player.GetInventory().AddItem(151, videos, 0);
        GameManager.Player.GetInventory().AddItem(47, 320, 0);
        if (then != null)
            SampleGame.After(0.4, then);
        return null;
    });

    private static SceneObject ShowRewards(double score, int[] claims, Action? then = null) => SampleGame.Show(PopAbleType.Milestones, static () => GuildSamples.JoinTypical(), () =>
    {
        Begin(score, 1394, true);
        // Has to follow Begin, which sends claims 1 to 6 of its own.
        Hear(Party.Save.OnClaimsChanged, claims);
        if (then != null)
            SampleGame.After(0.8, then);
        // Begin has delivered a plan, so the milestones are not null here.
        return new List<Milestone>(Party.Milestones!);
    });

    private static SceneObject Show(Action prepare, Action? then = null) => SampleGame.Show(PopAbleType.GuildPartyPopup, static () => GuildSamples.JoinTypical(), () =>
    {
        prepare();
        // The step may use the current popup, which Choose takes for granted, so it waits until
        // the screen is up.
        if (then != null)
            SampleGame.After(0.4, then);
        return null;
    });

    private static void Choose(int item) => GameMaster.PopupManager.GetCurrentPopup<GuildPartyPopupBehaviour>()!._pot.OnGameItemDropped(Item.Create(1, item)!);

    /// <param name="left">Seconds until it ends; below 0 it has.</param>
    internal static void Begin(double score, double left, bool isBoosted, int[]? today = null, bool isEmpty = false)
    {
        var config = Party.Config;
        // The plan goes first: one with another number than the last would wipe the logs filled
        // below.
        Hear(Party.Save.OnConfigChanged, new GuildPartyModel
        {
            Id = 27, Season = 3, Ingredients = [.. (today ?? Today).Select(id => config.GuildPartyIngredientModels.Find(one => one.ItemId == id)!)], Milestones = config.Milestones[0].Milestones,
        });
        // Counts the start back from the end, for a party of 3600 seconds: with 1394 left it began
        // 2206 seconds ago.
        Hear(Party.Save.OnPartyChanged, new NewGuildPartySaveModel { Id = 27, Ts = Timer.ServerTimestamp() + left - 3600, Sc = score });
        Hear(Party.Save.OnTotalScoreChanged, isEmpty ? 0 : 86240);
        var inventory = GameManager.Player.GetInventory();
        foreach (var (id, amount) in (ReadOnlySpan<(int, double)>)[(47, 64), (12, 118), (14, 72), (18, 31), (61, 24), (13, 12), (20, 7)])
            inventory.AddItem(id, amount, 0);
        GameManager.Pocket.Watts.Initialize(8.4e6);
        // Only now, since BoostParty records the number of the party just heard.
        if (isBoosted)
            Party.BoostParty();
        if (isEmpty)
            return;
        // Sent oldest first, at 160, 134 and 60 seconds ago; the log turns them round.
        foreach (var line in (ReadOnlySpan<GuildPartyLogLineModel>)[Line("m3", 18, 25, 160), Line(Own, 14, 40, 134), Line("m1", 61, 6, 60)])
            Hear(Party.Save.OnGuildLogAdded, line);
        // The player's lines have a node of their own, so his line from the guild log is sent
        // again here.
        Hear(Party.Save.OnUserLogAdded, Line(Own, 14, 40, 134));
        // Missing from the guild's log on purpose of the data: 3000 seconds ago lies before the
        // start when 1394 are left.
        Hear(Party.Save.OnUserLogAdded, Line(Own, 61, 12, 3000));
        Hear(Party.Save.OnClaimsChanged, new[] { 1, 2, 3, 4, 5, 6 });
    }

    /// <summary>
    /// Times are relative to now, so a scene looks the same whenever it is opened.
    /// </summary>
    private static GuildPartyLogLineModel Line(string who, int item, double amount, double ago) => new() { Id = who, I = item, A = amount, Ts = Timer.ServerTimestamp() - ago };

    /// <summary>
    /// Goes through JSON because the handlers read a snapshot's text. They ignore the sender, so
    /// null will do.
    /// </summary>
    private static void Hear(EventHandler<LiveChange> hear, object content) => hear(null, new LiveChange(new LiveSnapshot("", Newtonsoft.Json.JsonConvert.SerializeObject(content))));
}
