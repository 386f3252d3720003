/*
 * Follows timed events from collecting their items to crafting, buying and the news of what others
 * made. The first test plays against the server and kills the game amid trades, then compares
 * stock with the counters of the events. The second builds one recipe's situation by hand and asks
 * why it can't be made, and the third feeds log lines to the banner through EventManager. Event
 * items are read with Owned from the logged-in user, ordinary ones with Bag from the player.
 */
namespace Tarvello.Tests;

/// <summary>The market, the workshops and their log as a player meets them.</summary>
public sealed class EventTradesGameTests
{
    /// <summary>
    /// Market and Leafcutters are ids of events, the other four are ids of items. Shells pay in the
    /// market, leaves pay for what the ants make.
    /// </summary>
    private const int Market = 4;
    private const int Leafcutters = 8;
    private const int Shell = 604;
    private const int Leaf = 608;
    private const int Cookies = 60;
    private const int Oysters = 21;

    private static Inventory Bag => GameManager.Player.GetInventory();

    /// <summary>
    /// Asked for anew each time, so it also gives the right object after the game was killed.
    /// </summary>
    private static Event Ants => GameManager.Backend.NewEvents.GetEventById(Leafcutters)!;

    [Fact]
    public void WhatIsMadeAndBoughtIsOwnedOnceWheneverTheGameIsKilled()
    {
        using var game = new PlayedGame();
        // The ants' last day is the market's first. By the evening twenty shells have lain about.
        game.Clock.Advance((2 * 86400) + (8 * 3600));
        // Started only after the clock was moved, so the game meets both events open from its
        // first moment.
        game.Play();
        game.Until(static () => GameManager.Backend.IsLoggedIn, "Nobody logs in.");
        GameManager.Pocket.Premium.Initialize(1000);
        GameManager.Backend.Guilds.CreateGuild("The Ants", "Leaf by leaf.", "ANTS", GuildEmblems.BaseEmblem, new GuildSettingsModel { IsFreeToJoin = true }, null);
        game.Until(static () => GameManager.Backend.Guilds.MyGuild != null, "There is no guild.");
        foreach (var id in new[] { Market, Leafcutters })
        {
            // Twenty reports for each event bring two items apiece, which makes the 40 shells and
            // 40 leaves asserted below.
            for (var i = 0; i < 20; i++)
            {
                new ReportEventItemCollectionRequest(id).Send();
                game.Wait(3.1);
            }
        }

        Assert.Equal((40, 40), (Owned(Shell), Owned(Leaf)));
        Screens.Open(PopAbleType.EventPopup, Leafcutters);
        game.Wait(1);
        var screen = GameMaster.PopupManager.GetCurrentPopup<EventPopup>()!.SceneObject;
        // Read before the first craft, so the sums in the loop below can count from the beginning
        // with the full number of crafts.
        var cookies = Bag.GetAmount(Cookies);
        screen.Find("Star cookies/Craft")!.GetInChildren<Button>().First().Click();
        game.Until(static () => Ants.CraftLog!.Logs.Count == 1, "The guild doesn't hear of it.");
        // One craft turns ten leaves into three cookies, so 30 of the 40 leaves are left.
        Assert.Equal((cookies + 3, 30, Cookies), (Bag.GetAmount(Cookies), Owned(Leaf), Ants.CraftLog!.Logs[0].ItemId));
        Assert.True(screen.Find("Log/Leaves/Line 1") is { IsActive: true });
        screen.Find("All Lines")!.GetInChildren<Button>().First().Click();
        game.Wait(1);
        GameMaster.PopupManager.GetCurrentPopup<EventLogPopupBehaviour>()!.OnClickExitButton();
        game.Wait(1);
        // Closing the log must lead back to the event's popup, with the same scene still showing
        // its recipes.
        Assert.True(GameMaster.PopupManager.GetCurrentPopup<EventPopup>() != null && screen.Find("Star cookies/Craft") is { IsActive: true });
        Assert.Empty(game.Errors);

        var oysters = Bag.GetAmount(Oysters);
        // The kill comes at once, after two frames or after twelve, so a trade may be caught at
        // different stages. No single trade is required to succeed; what counts is that goods,
        // price and counter agree afterwards. With three crafts made there must be nine cookies
        // more and 10 leaves left; with two purchases, twenty oysters more and 26 shells left.
        foreach (var frames in new[] { 0, 2, 12 })
        {
            Ants.Crafts!.Crafts[0].MakeCraft(null);
            GameManager.Backend.NewEvents.GetEventById(Market)!.Shop!.ShopOffers.Find(static offer => offer.ItemId!.TemplateId == Oysters)!.Buy(null);
            game.KillAfter(frames);
            var made = Ants.Progress!.CraftProgress.GetCraftedAmount(1);
            // The offer was found by its item but is counted under 5, so both have to mean the
            // same offer.
            var bought = GameManager.Backend.NewEvents.GetEventById(Market)!.Progress!.ShopProgress.GetBuyCount(5);
            Assert.Equal((cookies + (3 * made), 40 - (10 * made)), (Bag.GetAmount(Cookies), Owned(Leaf)));
            Assert.Equal((oysters + (10 * bought), 40 - (7 * bought)), (Bag.GetAmount(Oysters), Owned(Shell)));
        }

        // One craft before the loop and three in it make four at most, and no more than one may be
        // lost to the kills.
        Assert.InRange(Ants.Progress!.CraftProgress.GetCraftedAmount(1), 3, 4);
    }

    /// <summary>A tap on what can't be made says what is in the way.</summary>
    [Theory]
    [InlineData(1, false, 0, 0, "CRAFT_NOT_ENOUGH_MATERIALS_ALERT")]
    [InlineData(1, false, 500, 9, null)]
    [InlineData(1, false, 500, 10, "ALERT_CRAFT_LIMIT_REACHED")]
    [InlineData(3, false, 500, 999, null)]
    [InlineData(4, false, 500, 0, "EVENT_CRAFT_NEEDS_GUILD")]
    [InlineData(4, true, 500, 0, null)]
    [InlineData(6, true, 500, 0, "EVENT_CRAFT_NEEDS_LEADER")]
    public void EveryRecipeSaysWhyItCanNotBeMade(int id, bool isInGuild, double owned, int made, string? reason)
    {
        // Items 600 to 619 are declared as server items, which covers the three that are put into
        // the user's inventory next.
        using var game = new ModelGame(Enumerable.Range(600, 20).Select(static id => new ItemModel { Id = id, IsServerItem = true }));
        EventSamples.Run(Leafcutters);
        game.Login(new UserModel { UserId = "me", GuildId = isInGuild ? "guild" : "", Inventory = { ItemIdToAmount = new() { [606] = owned, [Leaf] = owned, [610] = owned } } });
        // Sets how often the recipe under test was already made. Recipe 1 is still open at 9 and
        // closed at 10, while recipe 3 is open even at 999.
        GameManager.Backend.NewEvents.EventsProgress.Refresh(new EventsProgressModel
        {
            Progress = { [Leafcutters] = new EventProgressModel { EventId = Leafcutters, CraftProgress = new EventCraftProgressModel { CraftAmounts = { [id] = made } } } },
        });
        var crafts = Ants.Crafts!;
        // The leader's recipe is not among the five of GuildAndNormalCrafts (2 + 3), so the search
        // below has to join both lists to find recipe 6. WhyNot gives null when nothing is in the
        // way.
        Assert.Equal((2, 3, 1, 5), (crafts.GuildCrafts.Count, crafts.Crafts.Count, crafts.GuildLeaderCrafts.Count, crafts.GuildAndNormalCrafts.Count));
        Assert.Equal(reason, crafts.GuildAndNormalCrafts.Concat(crafts.GuildLeaderCrafts).Single(craft => craft.Id == id).WhyNot());
    }

    [Fact]
    public void NewsOfTheGuildComeOneAfterAnotherAndOnlyToWhoeverWantsThem()
    {
        using var game = new ScreensGame();
        game.Show(PopAbleType.IncomeObjects);
        // Stamped ten seconds in the past, so it must be left out; otherwise it would stand where
        // Ann is expected.
        Tell("Old", -10);
        foreach (var name in new[] { "Ann", "Bob", "<b>Cid" })
            Tell(name, 1);
        // Each name holds the banner for about four seconds. Looking after 2, 6 and 10 seconds
        // therefore falls into the turns of Ann, Bob and Cid, and after 14 the banner is folded
        // away.
        game.Wait(2);
        Assert.Contains("Ann", News());
        game.Wait(4);
        Assert.Contains("Bob", News());
        game.Wait(4);
        // The opening bracket is exchanged for a similar sign, so a name can't start a tag in the
        // banner.
        Assert.Contains("‹b>Cid", News());
        game.Wait(4);
        Assert.Equal(0, game.Find("Event News").Box.Scale.Y);

        Tell("Dan", 1);
        Tell("Eve", 1);
        // Dan and Eve were told before the switch, Fay after it. Five seconds later Dan is still
        // the last text and the banner is folded, so Eve, who was already waiting, is dropped as
        // well.
        GameManager.Settings.AreEventLogNotificationsEnabled = false;
        Tell("Fay", 1);
        game.Wait(5);
        Assert.Contains("Dan", News());
        Assert.Equal(0, game.Find("Event News").Box.Scale.Y);

        string News() => game.Text("Event News");

        static void Tell(string name, double after) =>
            EventManager.OnEventLogReceived.Invoke(new CraftEventLogLine(Leafcutters, new GuildCraftEventLogLineModel { N = name, I = 3, A = 2, Ts = Timer.ServerTimestamp() + after }));
    }

    private static double Owned(int item) => GameManager.Backend.LoggedInUser!.Inventory.GetAmount(item);
}
