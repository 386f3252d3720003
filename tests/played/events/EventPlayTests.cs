/*
 * Takes part in events through the popups, the quests and the things lying in the world, and kills
 * or restarts the game in between to see what the server has kept. State is reached through the
 * statics of GameManager and GameMaster, so whatever was fetched before a kill has to be fetched
 * again after the next Play. The tests drive time themselves: Until runs the game up to a
 * condition, Wait and Frame let it go on, and Clock.Advance lets hours pass while it is dead.
 * Things and Ready look up the current objects on each call, and the tests carry only ids and
 * amounts across a kill.
 */
using TarvelLogic;

namespace Tarvello.Tests;

/// <summary>Takes part in events as a player does, with the game's own server.</summary>
public sealed class EventPlayTests
{
    /// <summary>
    /// Several events have a quest with this id, so a quest is only identified together with the id
    /// of its event.
    /// </summary>
    private const int Tasks = 1;

    /// <summary>
    /// A property and not a field, because the tests start the game more than once and must not
    /// hold on to the events of the one that was killed.
    /// </summary>
    private static NewEvents Events => GameManager.Backend.NewEvents;

    [Fact]
    public void FromTheCalendarIntoEachEventAndBack()
    {
        using var game = new PlayedGame().Play();
        game.Until(static () => Events.NewEventsCalendar.Events.Count > 0, "No calendar comes.");
        GameMaster.PopupManager.Show(PopAbleType.EventCalendar);
        game.Wait(0.5);
        var calendar = GameMaster.PopupManager.GetCurrentPopup<EventCalendarPopupBehaviour>()!;
        var ids = calendar._activeEventsLoopScroll.Items.Cast<CalendarEvent>().Select(static run => run.Id).ToList();
        // The ids must differ, because the loop below takes the second appearance of an id for a
        // second visit to the same event.
        Assert.True(ids.Count >= 6 && ids.Distinct().Count() == ids.Count, $"Shown are {string.Join(' ', ids)}.");

        var parts = new Dictionary<int, SceneObject>();
        // Two rounds over the same ids. With 1, 2, 3 the order is 1, 2, 3, 1, 2, 3, so an event is
        // opened again only after the others have been on the screen.
        foreach (var id in ids.Concat(ids))
        {
            GameMaster.PopupManager.Show(PopAbleType.EventPopup, id);
            game.Wait(0.4);
            var screen = GameMaster.PopupManager.GetCurrentPopup<EventPopup>()!;
            // Each has parts of its own, which stay.
            var shown = screen._contentParent.Children.Single(static part => part.IsActiveSelf);
            Assert.Equal((id, Events.GetEventById(id)!.Name), (shown.Get<EventPopupComponent>()!.EventId, screen.SceneObject.Find("Plate/Title")!.Get<Label>()!.Text));
            // On the first visit nothing is stored and the fallback is the part itself, so this
            // holds trivially. On the second visit it demands the very same object, not one that
            // was built again.
            Assert.Same(parts.GetValueOrDefault(id, shown), shown);
            parts[id] = shown;
            screen.OnClickExitButton();
            game.Wait(0.4);
        }

        Assert.Empty(game.Errors);
    }

    /// <summary>Whenever the game dies: in the end he owns what the server has booked, once.</summary>
    [Fact]
    public void AClaimedQuestPaysOnceHoweverTheGameEnds()
    {
        using var game = new PlayedGame().Play();
        game.Until(static () => Events.GetQuests().Count > 0, "No quests come.");
        for (var i = 0; i < 5; i++)
            new DailyTaskClaimedRequest().Send();
        game.Until(static () => Ready().Count > 0, "The tasks do not count.");
        // Grows by two with each event, so the kill comes 0, 2, 4 and so on frames after the claim
        // and hits different stages of it.
        var frames = 0;
        // ConvertAll copies the ids before the first kill. The quests themselves belong to the
        // running game and would be stale from the second round on.
        foreach (var id in Ready().ConvertAll(static quest => quest.Event!.Id))
        {
            var quest = Events.GetEventById(id)!.Quests!.Find(static quest => quest.Id == Tasks)!;
            // Read before the claim, as the expected amount. Single demands that the quest gives
            // exactly one kind of item.
            var token = quest.Reward!.GetItems()!.Single()!;
            quest.Claim();
            // Claimed twice without a frame in between. The second call must not add to the amount
            // that is checked below.
            quest.Claim();
            for (var i = 0; i < frames; i++)
                game.Frame();
            game.Kill();
            game.Clock.Advance(30);
            game.Play();
            game.Until(() => GameManager.Backend.IsLoggedIn && Events.EventsProgress.GetById(id) != null, "The player does not come back.");
            game.Wait(40);
            // If the kill came before the server booked the claim, the quest is still open and is
            // claimed again here. If it was booked, this is skipped. Both ways must end with one
            // reward.
            if (Events.GetEventById(id)!.Quests!.Find(static quest => quest.Id == Tasks) is { IsClaimed: false } again)
            {
                again.Claim();
                game.Until(() => again.IsClaimed, "The quest can't be claimed any more.");
            }

            // Compares with the whole amount owned, not with a difference, so it relies on the
            // player having had none of this token before.
            Assert.Equal(token.Amount, GameManager.Backend.LoggedInUser!.Inventory.GetAmount(token.Id));
            frames += 2;
        }
    }

    /// <summary>What the player has seen when he found it is his, and there is no more of it because he starts the game anew.</summary>
    [Fact]
    public void ThingsInTheWorldComeAfterTheirRestAndAreAllBooked()
    {
        using var game = new PlayedGame().Play();
        // Amounts by item id, added up over all three starts, so two events that give the same
        // item share one entry.
        var found = new Dictionary<int, double>();
        var resting = new HashSet<int>();
        for (var start = 0; start < 3; start++)
        {
            game.Until(static () => GameManager.Backend.IsLoggedIn && Events.NewEventsCalendar.Events.Count > 0, "No calendar comes.");
            // Who has not made his first steps yet is spared them. They are looked for every quarter of a minute.
            GameManager.Player.NumberOfDoneBigBangs = 1;
            // One second more than the quarter of a minute between two looks, so at least one look
            // falls into it.
            game.Wait(16);
            var things = Things();
            // Where no room was left for the thing of another event, that one comes in the second game.
            if (start == 1)
                Assert.DoesNotContain(things, thing => resting.Contains(thing.Event!.Id));
            else
                Assert.NotEmpty(things);
            foreach (var thing in things)
            {
                var item = thing.Event!.WorldCollectableItem!;
                found[item.Id] = found.GetValueOrDefault(item.Id) + item.Amount;
                resting.Add(thing.Event.Id);
                thing.OnClick();
            }

            // A single frame lies between the clicks and the kill, so the finds have to outlive a
            // game that dies almost at once.
            game.Frame();
            game.Kill();
            // Ten minutes are too short a rest, so the second game must not show things of the
            // events already served. Six hours are enough for the third game to have some again.
            game.Clock.Advance(start == 0 ? 600 : 6 * 3600);
            game.Play();
        }

        // Equality catches both faults: a find that was lost and one that was booked twice keep
        // the condition false until the waiting ends.
        game.Until(() => GameManager.Backend.LoggedInUser is { } user && found.All(one => user.Inventory.GetAmount(one.Key) == one.Value), "Something that was found is not there.");
    }

    /// <summary>There isn't room for the things of all events. Whoever has looked at one finds what it takes.</summary>
    [Fact]
    public void WhatAnEventTakesLiesInTheWorldWhenItWasLookedAt()
    {
        using var game = new PlayedGame().Play();
        Event[] running;
        // Moves on a day at a time until at least five events want to place a thing, and gives up
        // after 20 restarts.
        for (var days = 0; ; days++)
        {
            Assert.True(days < 20, "There is always room for all.");
            game.Until(static () => GameManager.Backend.IsLoggedIn && Events.NewEventsCalendar.Events.Count > 0, "No calendar comes.");
            running = [.. Events.NewEventsCalendar.ActiveEvents().Select(static run => Events.GetEventById(run.Id)!).Where(static one => one is { IsActive: true, IsWorldItemDue: true }).Distinct()];
            if (running.Length > 4)
                break;
            game.Restart(86400);
        }

        GameManager.Player.NumberOfDoneBigBangs = 1;
        GameMaster.PopupManager.HideAll();
        game.Wait(16);
        // Except compares the event objects themselves, which works because the game is not
        // restarted after running was filled. If all had found room, First would throw.
        var missing = running.Except(Things().Select(static thing => thing.Event!)).First();
        GameMaster.PopupManager.Show(PopAbleType.EventPopup, missing.Id);
        game.Wait(1);
        GameMaster.PopupManager.Hide();
        game.Wait(1);
        Assert.Contains(missing, Things().Select(static thing => thing.Event));
    }

    private static List<EventCollectableElementBehaviour> Things() => [.. Scenes.Root.GetInChildren<EventCollectableElementBehaviour>()];

    /// <summary>Gems are paid in the last minutes of an event, and the game dies over the result: the points are there in the morning.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(6)]
    public void WhatAnAutopilotWasPaidForComesAlsoAfterTheEnd(double seconds)
    {
        const int flight = 5, feather = 605, coin = 610;
        using var game = new PlayedGame();
        // The clock is set before the first start. 8.49 days and 600 seconds are 734,136 seconds,
        // at which the flight must still be running, while nine hours later it must be over.
        game.Clock.Advance((8.49 * 86400) + 600);
        game.Play();
        game.Until(static () => GameManager.Backend.IsLoggedIn && Events.GetEventById(flight)!.IsActive, "The flight is over.");
        GameManager.Pocket.Premium.Initialize(50);
        new ReportEventItemCollectionRequest(flight).Send();
        game.Until(static () => GameManager.Backend.LoggedInUser!.Inventory.GetAmount(feather) == 2, "There is no feather.");
        GameMaster.PopupManager.Show(PopAbleType.EventPopup, flight);
        game.Wait(1);
        GameMaster.PopupManager.GetCurrentPopup<EventPopup>()!.SceneObject.GetInChildren<FlappyEventContent>().Single().OnClickAutoplay();
        game.Wait(seconds);
        // All 50 gems must be gone before the kill, after one second as well as after six, or the
        // test would not show that something paid for is delivered.
        Assert.Equal(0, GameManager.Pocket.Premium.Amount);
        game.Kill();
        game.Clock.Advance(9 * 3600);
        game.Play();
        game.Until(static () => GameManager.Backend.LoggedInUser is { } user && user.Inventory.GetAmount(coin) > 0, "The points are lost.");
        Assert.False(Events.GetEventById(flight)!.IsActive);
        // Two feathers were there before the flight, so one left means that it was charged once,
        // and neither given back nor taken again after the restart.
        Assert.Equal(1, GameManager.Backend.LoggedInUser!.Inventory.GetAmount(feather));
    }

    private static List<EventQuest> Ready() => Events.GetQuests().FindAll(static quest => quest.Id == Tasks && quest.IsAbleToBeClaimed());
}
