/*
 * Feeds calendars and progress into the static NewEvents as the server would, and checks which run
 * of an event counts, which quests are offered and what is affordable. Run builds a calendar entry
 * in days from today, and Reach replaces the progress with that of one event. The clock belongs to
 * the ModelGame of the test, so moving it on also moves what Run calls today.
 */
using TarvelLogic;

namespace Tarvello.Tests;

/// <summary>What the game makes of the calendar and the progress that the server sends.</summary>
public sealed class EventTests : IDisposable
{
    private const double Day = 86400;
    private const int Pickaxe = 603;
    private const int FreshGround = 609;

    private readonly ModelGame _game = new([new ItemModel { Id = Pickaxe, IsServerItem = true, SourceTag = "SOURCE_WORLD" }, new ItemModel { Id = FreshGround, IsServerItem = true }]);

    private static NewEvents Events => GameManager.Backend.NewEvents;

    private static double Today => Timer.DayTimestamp();

    public void Dispose() => _game.Dispose();

    [Theory]
    [InlineData(0, 2, true, true)]
    [InlineData(5, 9, false, true)]
    [InlineData(8, 9, false, true)]
    [InlineData(8.01, 9, false, false)]
    [InlineData(-5, -1, false, true)]
    [InlineData(-5, -2, false, false)]
    public void AnEventCanBeEnteredAWhileBeforeAndAfterItRuns(double from, double to, bool isActive, bool canBeEntered)
    {
        Events.TakeCalendar([Run(1, from, to), Run(99, from, to)]);
        // ActiveEvents goes by time alone, while EventAbleToBeEntered also leaves out the event 99
        // that the game does not know.
        Assert.Equal((isActive, canBeEntered), (Events.NewEventsCalendar.Events[0].IsActive(), Events.NewEventsCalendar.ActiveEvents().Count > 0));
        // This game knows only the first.
        Assert.Equal(canBeEntered ? [1] : [], Events.NewEventsCalendar.EventAbleToBeEntered().Select(static run => run.Id));
    }

    [Fact]
    public void TheRunThatGoesOnComesBeforeTheNextAndTheNextBeforeTheOneAfter()
    {
        Events.TakeCalendar([Run(1, 7, 8), Run(1, 3, 4), Run(1, -4, -1), Run(2, 1, 3), Run(3, 2, 3), Run(3, -1, 1)]);
        // Event 1 has a run that is over and two to come, and the nearer of these, in 3 days, is
        // given. An unknown id gives null.
        Assert.Equal((Today + (3 * Day), Today - Day, null),
            (Events.NewEventsCalendar.GetEvent(1)!.StartTimestamp, Events.NewEventsCalendar.GetEvent(3)!.StartTimestamp, Events.NewEventsCalendar.GetEvent(4)));
        // By start alone the finished run of event 1 would lead. Instead the running event 3 comes
        // first, and the runs of event 1 stand at the end.
        Assert.Equal([3, 2, 3, 1, 1, 1], Events.NewEventsCalendar.Events.Order().Select(static run => run.Id));
    }

    /// <summary>Whoever leaves the game open for weeks goes on taking part.</summary>
    [Fact]
    public void AnEventKeepsItsRunUntilItIsOverAndTheNextOneIsKnown()
    {
        Events.TakeCalendar([Run(1, -1, 2)]);
        var first = Events.GetEventById(1)!;
        Assert.True(first.IsActive);
        // The same run with an earlier end does not change the event that is already held: its end
        // stays two days off.
        Events.TakeCalendar([Run(1, -1, 1)]);
        Assert.Equal(Today + (2 * Day), first.CalendarEvent!.EndTimestamp);

        _game.Clock.Advance(4 * Day);
        // Today is now four days later, so these offsets mean the first run again, ended two days
        // ago. With no later run known, the event object stays; the next calendar brings one, and
        // the old object is disposed.
        Events.TakeCalendar([Run(1, -4, -2)]);
        Assert.Same(first, Events.GetEventById(1));
        Events.TakeCalendar([Run(1, -4, -2), Run(1, -1, 3)]);
        Assert.True(Events.GetEventById(1)!.IsActive);
        Assert.True(first.IsDisposed);
    }

    [Fact]
    public void OnlyTheDoubleStarThatRunsAddsExperience()
    {
        // The run starts a day from now, so being in the calendar adds nothing until the clock
        // reaches it.
        Events.TakeCalendar([Run(9, 1, 3)]);
        Assert.Equal(0, Events.GetAllExpBoostersFromAllEvents());
        _game.Clock.Advance(Day);
        Assert.Equal(1, Events.GetAllExpBoostersFromAllEvents());
    }

    [Fact]
    public void QuestsOfRunningEventsComeWithTheNearestFirst()
    {
        EventSamples.Run(2, 3);
        // For a newcomer the mine and the soul are closed, and so is what asks for them.
        Assert.Equal([7], Events.GetQuests().Select(static quest => quest.Id));
        Economy.SetLevel(_game, 12);
        // Quest 6 comes after quest 4.
        Reach(2, new EventQuestRequirementModel { UsedStamina = 15, CollectedStaminaPots = 3 });
        Assert.Equal([5, 4, 7, 8, 9], Events.GetQuests().Select(static quest => quest.Id));
        // The claimed quests 4 and 5 drop out, which opens quest 6. It leads the list with 0.2
        // although it cannot be claimed yet.
        Reach(2, new EventQuestRequirementModel { UsedStamina = 30 }, 4, 5);
        Assert.Equal((6, false, 0.2f), (Events.GetQuests()[0].Id, Events.GetQuests()[0].IsAbleToBeClaimed(), Events.GetQuests()[0].Requirement.GetProgress()));
    }

    [Fact]
    public void AQuestIsDoneWhenEachOfItsPartsIs()
    {
        Reach(1, new EventQuestRequirementModel { XpToGainWithinEvent = 500, CollectedExpPots = 9 });
        var both = new EventQuestRequirement(1, new EventQuestRequirementModel { XpToGainWithinEvent = 1000, CollectedExpPots = 5 });
        // Progress is the mean of the parts, each capped at 1: 500 of 1000 gives 0.5 and 9 of 5
        // gives 1, so 0.75. The sums are not capped: 500 + 9 = 509 of 1000 + 5 = 1005.
        Assert.Equal((0.75f, 509.0, 1005.0), (both.GetProgress(), both.Value, both.ReqValue));
        Assert.Equal(0, new EventQuestRequirement(1, new EventQuestRequirementModel()).GetProgress());
        Assert.Contains("NO REQUIREMENT GIVEN IN QUEST REQUIREMENT!!!!!", _game.Log);
        // The same demands for event 2 give 0, as only event 1 has progress.
        Assert.Equal(0, new EventQuestRequirement(2, both.Data).GetProgress());
    }

    [Fact]
    public void APartyGetsWhatTheFirstRunningEventAdds()
    {
        Assert.False(Events.IsAnyPartyMilestoneEventActive());
        EventSamples.Run(1, 3, 8);
        Assert.True(Events.IsAnyPartyMilestoneEventActive());
        Assert.Equal(603, Events.GetActiveMilestoneEventRewardForIndex(9)!.Single().TemplateId);
        // Indexes on either side of the list give null and do not throw.
        Assert.Null(Events.GetActiveMilestoneEventRewardForIndex(0));
        Assert.Null(Events.GetActiveMilestoneEventRewardForIndex(10));
    }

    [Fact]
    public void CountersOfWhatAnEventHasNotReadAsNothing()
    {
        var told = 0;
        EventManager.OnEventsProgressesRefreshed += () => told++;
        Reach(3, new EventQuestRequirementModel());
        var progress = Events.GetEventById(3)!.Progress!;
        Assert.Equal((1, 0, 0, 0, 0),
            (told, progress.ShopProgress.GetBuyCount(1), progress.CraftProgress.GetCraftedAmount(1),
                progress.MinigameProgress.GemsRetryCount, progress.EventSpinProgress.GemsBuyCount));
        // Without a board a card counts as discovered, though the number of revealed cards is 0.
        Assert.Equal((false, 0, true), (progress.EventCardsProgress.IsBoardPrepared, progress.EventCardsProgress.GetRevealedCardsAmount(), progress.EventCardsProgress.IsDiscovered(7)));
        // A refresh replaces everything: an event missing from the new model loses its progress,
        // and listeners are told once more.
        Events.EventsProgress.Refresh(new EventsProgressModel());
        Assert.Equal((2, null), (told, Events.GetEventById(3)!.Progress));
    }

    [Theory]
    [InlineData(0, 0, 0, true)]
    [InlineData(9, 0, 1, false)]
    [InlineData(9, 4, 0, false)]
    [InlineData(9, 4, 1, true)]
    [InlineData(9, 9, 0, true)]
    public void NewStonesCostNothingWhereNoneIsLeft(int stones, int open, int owned, bool isAble)
    {
        _game.Login(new UserModel { UserId = "player", Inventory = { ItemIdToAmount = { [FreshGround] = owned } } });
        // Stones are numbered from 1, and the first ones up to the given count are open.
        var board = Enumerable.Range(1, stones).Select(id => new EventCardProgressModel { CardId = id, IsDiscovered = id <= open });
        Events.EventsProgress.Refresh(new EventsProgressModel { Progress = { [3] = new EventProgressModel { EventId = 3, CardsProgressModel = new() { Board = [.. board] } } } });
        Assert.Equal(isAble, Events.GetEventById(3)!.CardGame!.IsAbleToReset());
    }

    /// <summary>A price that is only shown covers nothing with a message. Whoever tries to pay is told, also for what the server keeps.</summary>
    [Fact]
    public void WhoLacksSomethingIsToldWhenHeTriesToPay()
    {
        _game.Login(new UserModel { UserId = "player" });
        var game = Events.GetEventById(3)!.CardGame!;
        Assert.False(game.IsEnoughForCardReveal() || Item.Create(1, Pickaxe)!.IsEnough(false));
        Assert.Empty(_game.Alerts);
        // Each part is expected to be false, so || goes on to the next and all three run. That is
        // why three alerts follow, in this order.
        Assert.False(game.ActionItem!.IsEnough(true) || Item.Create(1, Pickaxe)!.IsEnough(true) || game.IsEnoughItemsForReset());
        Assert.Equal(["NOT_ENOUGH_ITEM_FROM_ALERT", "NOT_ENOUGH_ITEM_FROM_ALERT", "NOT_ENOUGH_ITEM_ALERT"], _game.Alerts);
    }

    private static CalendarEventModel Run(int id, double from, double to) => new() { Id = id, StartTs = Today + (from * Day), EndTs = Today + (to * Day) };

    /// <summary>
    /// The model holds this event alone, so a call also wipes the progress of others and the claims
    /// of an earlier call.
    /// </summary>
    private static void Reach(int id, EventQuestRequirementModel reached, params int[] claimed) => Events.EventsProgress.Refresh(new EventsProgressModel
    {
        Progress = { [id] = new EventProgressModel { EventId = id, QuestsProgress = reached, ClaimedQuests = [.. claimed] } },
    });
}
