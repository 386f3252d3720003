/*
 * Checks what the server grants and refuses for events: quests, finds in the world, daily chests
 * and the calendar. JoinAsync, BeginRun, ActAsync, Config and Clock come from EventWorld; a test
 * makes a player, begins a run of an event, and then acts in it. Progress belongs to one run, so
 * beginning another or moving Clock changes what counts. Statuses tell the refusals apart: 404 for
 * what isn't there, 409 for what isn't possible now, 400 for a call without an event.
 */
using TarvelLogic;

namespace Tarvello.Server.Tests.Events;

/// <summary>Quests, finds and gifts of events, as honest and other games ask for them.</summary>
public sealed class EventBasicsTests : EventWorld
{
    /// <summary>
    /// Quests 4 and 6, used below, belong to this event, and each brings one Arrow.
    /// </summary>
    private const int Archery = 2;
    private const int Arrow = 602;

    [Fact]
    public async Task AQuestPaysOnceWhenItIsDoneInThisRun()
    {
        var player = await JoinAsync("quester");
        BeginRun(Archery);
        // What was done before counts for nothing.
        await CountAsync(EventCounter.UsedStamina, 500);
        // A second run of the same event: the 500 stamina of the first must not carry over, so
        // quest 4 is still refused.
        BeginRun(Archery);
        Assert.Equal(409, await ClaimAsync(4));
        var reply = await CountAsync(EventCounter.UsedStamina, 20);
        Assert.Equal(20, reply.EventProgress!.Progress[Archery].QuestsProgress!.UsedStamina);
        // Only the first of a chain is open.
        await CountAsync(EventCounter.UsedStamina, 200);
        // With 220 stamina used, quest 6 is refused because 4, before it in the chain, hasn't been
        // claimed. Quests 1 and 99 aren't found in this event.
        Assert.Equal((409, 404, 404), (await ClaimAsync(6), await ClaimAsync(1), await ClaimAsync(99)));

        (player.RequestId, player.IsKept) = ("lost answer", true);
        // Both calls go out under one request id, as when a game gets no answer and asks again.
        // The second must repeat the reward without paying it: he owns one Arrow after each.
        var first = await ActAsync(player, Archery, "claimEventQuest", ("questId", "4"));
        var again = await ActAsync(player, Archery, "claimEventQuest", ("questId", "4"));
        Assert.Equal((200, 1, 1), ((int)again.Status, Owned(first, Arrow), Owned(again, Arrow)));
        Assert.Equal(first.Reward!.Items.Single().Amount, again.Reward!.Items.Single().Amount);
        Assert.Equal([4], again.EventProgress!.Progress[Archery].ClaimedQuests!);
        (player.RequestId, player.IsKept) = (null, false);
        // Under a new request quest 4 counts as already claimed, and that claim has opened quest
        // 6. The tuple is evaluated from left to right.
        Assert.Equal((409, 200), (await ClaimAsync(4), await ClaimAsync(6)));
        Assert.Equal(2, (await player.LogInAsync()).Inventory.ItemIdToAmount[Arrow]);

        // The next run begins anew.
        BeginRun(Archery);
        Assert.Empty((await player.GetAsync("users/login")).EventProgress!.Progress[Archery].ClaimedQuests!);

        Task<RequestResponse> CountAsync(EventCounter counter, double amount) => player.PostAsync("count", ("counter", $"{counter}"), ("amount", $"{amount}"));
        async Task<int> ClaimAsync(int quest) => (int)(await ActAsync(player, Archery, "claimEventQuest", ("questId", $"{quest}"))).Status;
    }

    [Fact]
    public async Task OnlyRunningEventsTakeCallsAndTheRefusalTellsWhichRun()
    {
        var player = await JoinAsync("late");
        var run = BeginRun(Archery);
        Assert.Equal(200, await CollectAsync(Archery));
        // Events 77 and 9 aren't found, while event 1 is known but not running, hence 409.
        Assert.Equal((404, 404, 409), (await CollectAsync(77), await CollectAsync(9), (int)(await ActAsync(player, 1, "spin", ("amount", "1"))).Status));
        // Exactly at EndTs the run is over for spinning, but a find is still taken.
        Clock.Now = DateTimeOffset.FromUnixTimeSeconds((long)run.EndTs);
        // It was found while there was time.
        Assert.Equal(200, await CollectAsync(Archery));
        var late = await ActAsync(player, Archery, "spin", ("amount", "1"));
        Assert.Equal((409, null), ((int)late.Status, late.Reward));
        // The refusal brings the calendar with the end of the run, so the game can correct what it
        // shows.
        Assert.Contains(late.EventsCalendar!, one => one.Id == Archery && one.EndTs == Now);
        player.EventId = null;
        Assert.Equal(400, (int)(await player.GetAsync("users/newEvents/collectWorldItem")).Status);

        async Task<int> CollectAsync(int id) => (int)(await ActAsync(player, id, "collectWorldItem")).Status;
    }

    /// <summary>Whoever was without a connection reports the finds of days at once. More than can have lain about are none.</summary>
    [Fact]
    public async Task FindsAreAsManyAsCanHaveLainAbout()
    {
        var player = await JoinAsync("finder");
        var rest = Config(Archery).WorldCollectableConfig!.WorldCollectableSpawnTimeDuration;
        BeginRun(Archery, hours: 49);
        // One find for each full spawn time in 49 hours, plus four. If the spawn time were 3600
        // seconds, this would be 49 + 4 = 53. The division drops the begun one.
        var most = (49 * 3600 / rest) + 4;
        // Sent all at once, so that counting and paying have to hold together: ten too many are
        // asked for and exactly ten refused.
        var replies = await Task.WhenAll(Enumerable.Range(0, most + 10).Select(_ => CollectAsync()));
        Assert.Equal((most, 10), (replies.Count(static status => status == 200), replies.Count(static status => status == 409)));
        Assert.Equal(most, (await player.LogInAsync()).Inventory.ItemIdToAmount[Arrow]);
        Clock.Now += TimeSpan.FromSeconds(rest);
        // One more spawn time allows one more find, not a fresh allowance.
        Assert.Equal((200, 409), (await CollectAsync(), await CollectAsync()));

        async Task<int> CollectAsync() => (int)(await ActAsync(player, Archery, "collectWorldItem")).Status;
    }

    [Fact]
    public async Task AChestHoldsSomethingOfEachRunningEventOnceADay()
    {
        var player = await JoinAsync("tidy");
        BeginRun(Archery, hours: 30);
        var first = await OpenAsync(3);
        Assert.Contains(first.Reward!.Items, static item => item.TemplateId == Arrow);
        Assert.Equal(1, Owned(first, Arrow));
        // Opening it again on the same day is no error: the answer is Ok, but without a reward.
        Assert.Equal((ResponseStatus.Ok, null), ((await OpenAsync(3)).Status, (await OpenAsync(3)).Reward));
        Clock.Now += TimeSpan.FromDays(1);
        // By its other name it is the same chest.
        Assert.Equal((2, null), (Owned(await OtherNameAsync(3), Arrow), (await OpenAsync(3)).Reward));
        Assert.Equal(404, (int)(await OpenAsync(6)).Status);

        Task<RequestResponse> OpenAsync(int chest) => player.GetAsync("/users/eventsProgress/claimDailyTaskMilestone", ("milestoneId", $"{chest}"));
        Task<RequestResponse> OtherNameAsync(int chest) => player.GetAsync("users/events/claimeventdailyquest", ("dailyIndex", $"{chest}"));
    }

    /// <summary>Whatever a player does there, in the right time he goes on where he was.</summary>
    [Fact]
    public async Task AClockThatRanAheadOpensTheNextRunBesideThePresentOne()
    {
        var player = await JoinAsync("ahead");
        BeginRun(Archery);
        var time = Clock.Now;
        await player.PostAsync("count", ("counter", $"{EventCounter.UsedStamina}"), ("amount", "20"));
        Assert.Equal(200, (int)(await ActAsync(player, Archery, "claimEventQuest", ("questId", "4"))).Status);
        // Two weeks on, the event runs again, and this run starts with no claimed quests.
        Clock.Now += TimeSpan.FromDays(14);
        var ahead = await ActAsync(player, Archery, "spinVideo");
        Assert.Empty(ahead.EventProgress!.Progress[Archery].ClaimedQuests!);
        Clock.Now = time;
        var back = await ActAsync(player, Archery, "spinVideo");
        // The progress of the later run didn't replace that of the present one: quest 4 is still
        // claimed, and the spin there doesn't use up the one here.
        Assert.Equal((200, 4), ((int)back.Status, back.EventProgress!.Progress[Archery].ClaimedQuests!.Single()));
    }

    [Fact]
    public async Task TheFirstAnswerOfEachDayBringsTheCalendar()
    {
        var player = await JoinAsync("always there");
        for (var day = 0; day < 3; day++)
        {
            var (first, second) = (await player.PostAsync("users/changeAvatar", ("avatar", "37")), await player.PostAsync("users/changeAvatar", ("avatar", "38")));
            // A missing calendar makes the comparison with 5 false, not an exception. On the first
            // day this holds right after JoinAsync, so joining doesn't use up that day's calendar.
            Assert.Equal((true, false), (first.EventsCalendar?.Count > 5, second.EventsCalendar != null));
            Clock.Now += TimeSpan.FromDays(1);
        }

        var login = await player.GetAsync("users/login");
        Assert.Equal(9, login.EventProgress!.Progress.Count);
        // Counts the different cards, not the places on the board, where a card may lie more than
        // once.
        Assert.Equal(9, login.EventProgress.Progress[3].CardsProgressModel!.Board.DistinctBy(static card => card.CardId).Count());
        Assert.NotNull(login.EventProgress.Progress[1].EventSpinProgress);
    }
}
