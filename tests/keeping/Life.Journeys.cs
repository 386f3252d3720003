/*
 * Sends the player through weighted deeds at three places and keeps a reckoning for each place of
 * what he must own there. BeginJourneys makes the places, and Travel must then set _place and hand
 * that place's open questions to the ledger before a deed can use them. A tap in an event goes
 * from WishBehind through Note and Await to Ledger.Ask; FollowWishes then holds it against the
 * open and applied calls, and ForgetRefused drops what was turned down. Rounds and finds are
 * booked on the place at once. CountAll mends the line, waits until nothing is open, and has the
 * place check its reckoning.
 */
using Engine;
using Tarvello.Play;
using Tarvello.Server;
using TarvelLogic;

namespace Tarvello.Keeping;

/// <summary>
/// A traveller plays at home and on two servers, and in their events. The line breaks when he spins, buys, digs and crafts; he taps again,
/// or for something else, and goes away meanwhile. He pays what he has agreed to and gets what he was promised, there and once.
/// </summary>
internal sealed partial class Life
{
    /// <summary>A call is tried so long before he hears that it will follow.</summary>
    private const double Patience = 32;

    /// <summary>The wheel turns for a moment before it asks.</summary>
    private const double UntilAsked = 1.2;

    /// <summary>Calls without an answer are sent again after half an hour at the latest.</summary>
    private const double BetweenTries = 880;

    /// <summary>
    /// CountAll spends 880 + 5 seconds on each try, so eight tries give the game 7080 seconds
    /// before the ninth look throws.
    /// </summary>
    private const int MostTries = 8;

    private Place[] _places = [];
    /// <summary>
    /// Null until the first Travel, and the deeds below use it without asking.
    /// </summary>
    private Place? _place;
    /// <summary>
    /// Ids of calls that FollowWishes has met, open or applied. An applied id that is missing here
    /// was asked and answered between two looks.
    /// </summary>
    private readonly HashSet<string> _seenCalls = [];

    /// <summary>
    /// The weights add up to 175, and 50 of them belong to wishes in events. At home there is no
    /// line, so the deeds that cut, silence or mend it do nothing there.
    /// </summary>
    private (int Weight, string Name, Action Do)[] Journeys() =>
    [
        (12, "play on", () => Wait(_chance.NextDouble() * 40)),
        (5, "look away for some minutes", () => Pass(_chance.Next(1, 890))),
        (6, "buy beings", Buy),
        (50, "wish for something in an event", WishInEvent),
        (8, "play a round in an event", PlayPaidRound),
        (4, "find something in the world", FindInWorld),
        (10, "lose the line", () => _place!.Line?.IsCut = true),
        (10, "lose the server's answers", () => _place!.Line?.SwallowsAnswers = true),
        (12, "have the line back", () => _place!.Line?.Mend()),
        (6, "close and start again", () => Restart(isKilled: false)),
        (5, "crash", () => Restart(isKilled: true)),
        (12, "crash soon", () => _framesLeft = _chance.Next(3) == 0 ? _chance.Next(12) : _chance.Next(600)),
        (8, "crash with the next great thing", () => _isUnlucky = true),
        (3, "let the computer sleep", () => Pass(_chance.Next(900, 20_000))),
        (8, "go elsewhere", () => Travel(_places[_chance.Next(_places.Length)])),
        (4, "find the server at another address", MoveServer),
        (12, "count what he has there", CountAll),
    ];

    /// <summary>Each begins on another day of the events' fortnight.</summary>
    private void BeginJourneys(Func<GameServer> other)
    {
        _places = [new Place("home", null), new Place("the first server", new Line(_line.Server, isSeen: true)), new Place("the second server", new Line(other(), isSeen: true))];
        _now += _chance.Next(14) * 86400;
    }

    /// <summary>At the end of his life.</summary>
    private void ComeBackTo(Place place)
    {
        // Without this, Travel would first set up a place he never visited, only to count it.
        if (!place.IsKnown)
            return;
        Travel(place);
        CountAll();
    }

    private void Travel(Place place)
    {
        // The old game has to end while its own place is still the current one. One time in three
        // it is killed instead of closed.
        if (_game != null)
            End(_chance.Next(3) == 0);
        _place = place;
        // Set before Start, because answers may come in as soon as the game runs. Note and
        // ForgetRefused look in the place's own list for what the ledger still asks.
        Ledger.Asked = place.Asked;
        Diary.Add("  at " + place.Name);
        _now += _chance.Next(60);
        Start();
        if (place.IsKnown)
            return;
        // The first visit starts the game twice. The first start, over a whole line, only yields
        // the id that Fill needs; the game is then closed, so that Fill works on the folder while
        // nothing runs, and the second start finds what was put there.
        place.Line?.Mend();
        Wait(2);
        var id = Id;
        End(isKilled: false);
        place.Fill(_device.Folder, id, _chance);
        Start();
    }

    /// <summary>As that of a friend's computer, whose address changes by itself.</summary>
    private void MoveServer()
    {
        if (!GameManager.Backend.IsLoggedIn)
            return;
        var account = OpenCalls.Account;
        // The address changes between the end of one game and the start of the next. If he is not
        // logged in afterwards, nothing can be said about the account, so only a login as somebody
        // else counts as a difference.
        Restart(_chance.Next(2) == 0, _ => _place!.Line?.Move());
        if (GameManager.Backend.IsLoggedIn && OpenCalls.Account != account)
            throw new Difference("The server has moved, and takes him for somebody else.");
    }

    private void WishInEvent()
    {
        if (!GameManager.Backend.IsLoggedIn || Running(static one => one.MiniGame == null && !one.IsExpBoosterConfig) is not { } running)
            return;
        GameMaster.PopupManager.Show(PopAbleType.EventPopup, running.Id);
        Wait(1.5);
        for (var taps = _chance.Next(1, 5); taps > 0 && Ledger.MayAsk(); taps--)
        {
            // Looked up anew for each turn, since the last tap may have changed the page, the
            // prices or what he can pay.
            var buttons = Sight.VisibleIn(Scenes.Root).Where(static one => Sight.Reaches(one) && Tarvello.Play.Player.TakesTaps(one))
                .Select(one => (Button: one, Wish: WishBehind(one, running))).Where(static one => one.Wish != null).ToList();
            if (buttons.Count == 0)
                break;
            var (button, _) = buttons[_chance.Next(buttons.Count)];
            // One time in three he taps two to four times in a row. The wish is read again before
            // each tap, as the price may have moved, and the taps stop when the button no longer
            // stands for one.
            for (var times = _chance.Next(3) == 0 ? _chance.Next(2, 5) : 1; times > 0 && WishBehind(button, running) is { } wish; times--)
            {
                // Noted before the tap, because a quick server can answer within the same frame.
                Note(wish);
                Tap(button);
            }

            Wait(UntilAsked + (_chance.Next(3) == 0 ? Patience : _chance.NextDouble() * 6));
        }

        // Some leave the page open.
        if (_chance.Next(3) > 0)
            GameMaster.PopupManager.HideAll();
        Wait(0.5);
        Unwrap();
    }

    /// <summary>The same tap is the same wish until that has come true.</summary>
    private void Note(Wish wish)
    {
        Diary.Add($"  taps for {wish.Name}");
        // A wish may still be listed although its question is gone, as after a refusal. Then this
        // tap begins a new one instead of joining it.
        if (_place!.Wishes.Find(same => same.Name == wish.Name) is not { } same || !_place.Asked.Exists(asked => asked.Name == wish.Name))
        {
            Await(_place, wish);
            return;
        }

        // The open wish collects the price of each further tap, since any of these taps may be the
        // one that is answered. The tap itself waits in the queue in case it turns out to be a
        // wish of its own.
        same.Agreed.AddRange(wish.Agreed);
        same.TappedAgain.Enqueue(wish);
    }

    private void Await(Place place, Wish wish)
    {
        // Keeps one wish to a name, which the search by name in Note relies on.
        place.Wishes.RemoveAll(same => same.Name == wish.Name);
        place.Wishes.Add(wish);
        // Only spins set Draws, so only they are asked vaguely: what the wheel gives is not known
        // beforehand.
        Ledger.Ask(new Question(wish.Name, wish.Come, () =>
        {
            place.Wishes.Remove(wish);
            place.Pay(wish.Agreed);
            if (wish.IsPromised)
                Ledger.Count("what was to follow");
            AwaitNext(place, wish);
        }, () => wish.IsAnswered), isVague: wish.Draws > 0);
    }

    /// <summary>The answer may have come just before he tapped again: then that tap was for another one.</summary>
    private void AwaitNext(Place place, Wish wish)
    {
        if (!wish.TappedAgain.TryDequeue(out var next))
            return;
        // After three taps the first wish holds the second and third. When it comes true the
        // second is awaited, and the third moves into the second's queue.
        foreach (var later in wish.TappedAgain)
            next.TappedAgain.Enqueue(later);
        Await(place, next);
    }

    /// <summary>After each frame: a wish comes true in the moment in which its call is answered, or not at all.</summary>
    private void FollowWishes(Place place)
    {
        if (place.Wishes.Count == 0)
            return;
        var open = Ledger.OpenCalls.ToList();
        var applied = GameManager.Player.AppliedCalls ?? [];
        // A quick server answers within the frame in which it is asked.
        var isQuick = applied.Exists(id => !_seenCalls.Contains(id));
        // Must follow the test for a quick answer, or no applied call would ever look new.
        _seenCalls.UnionWith(open.Select(static call => call.Id).Concat(applied));
        // At home the line is null, which does not count as broken. Follow must not add or remove
        // wishes, as ForEach throws when its list changes.
        place.Wishes.ForEach(wish => wish.Follow(open, _isStarting || place.Line is { IsWhole: false }, isQuick));
    }

    private void ForgetRefused(Place place)
    {
        // FindAll makes a list of its own, so AwaitNext may change the wishes meanwhile. A refused
        // wish with no tap behind it stays listed, but its question is gone, so later passes leave
        // it alone.
        foreach (var wish in place.Wishes.FindAll(static wish => wish.IsRefused))
        {
            if (place.Asked.RemoveAll(asked => asked.Name == wish.Name) > 0)
                AwaitNext(place, wish);
        }
    }

    private Event? Running(Func<Event, bool> isMeant)
    {
        var events = GameManager.Backend.NewEvents;
        var running = events.NewEventsCalendar.Events.Where(static run => run.IsActive()).Select(run => events.GetEventById(run.Id)).OfType<Event>().Where(isMeant).ToList();
        return running.Count > 0 ? running[_chance.Next(running.Count)] : null;
    }

    private static Wish? WishBehind(SceneObject button, Event running)
    {
        if (running.Spin is { } spin && button.Parent?.Name == "Spins")
        {
            // The gem button counts as a gem spin only while its price is above zero. At 50 gems
            // the wish is "a spin for 50 gems" with an empty item price; at 0 it is a single spin
            // paid in items. As the price is part of the name, a new gem price makes another wish.
            var draws = button.Name == "Spin Ten Times" ? 10 : 1;
            var gems = button.Name == "Spin For Gems" ? spin.CurrentGemsPrice : 0;
            var price = (draws == 10 ? spin.TryPriceX10 : spin.TryPrice)!;
            return new Wish
            {
                Name = gems > 0 ? $"a spin for {gems} gems" : $"{draws} spins of {running.Id}", EventId = running.Id,
                Call = ("spin", price.Amount), Agreed = [gems > 0 ? [] : [(price.Id, price.Amount)]], Gems = gems,
                Things = Parts(running.Config!.SpinConfig!.Items), Draws = draws, IsPossible = () => gems > 0 ? spin.CurrentGemsPrice == gems : price.IsEnough(false),
            };
        }

        if (button.Get<CardBehaviour>() is { IsFaceUp: false } place
            && running.CardGame is { ActionItem: { } pickaxe } game && game.GetCardByIndex(place.Index) is { IsDiscovered: false, Item: { } found } card)
        {
            // The price is the one at the time of the tap. If the game asks for another amount
            // later, this wish is no longer possible.
            return new Wish
            {
                Name = $"stone {card.Id}", EventId = running.Id, Call = ("openCard", card.Id), Agreed = [[(pickaxe.Id, pickaxe.Amount)]], Things = Parts([found]),
                IsPossible = () => !card.IsDiscovered && game.CurrentPrice == pickaxe.Amount && pickaxe.IsEnough(false),
            };
        }

        if (button.Name == "Buy" && button.Parent?.Get<EventShopSlot>()?.Offer is { Price: { } cost } offer)
        {
            return new Wish
            {
                Name = $"offer {offer.OfferId}", EventId = running.Id, Call = ("buyShopOffer", offer.OfferId), Agreed = [Parts([cost])], Things = Parts([offer.Data.Item!]),
                IsPossible = () => !offer.IsLimitReached && offer.PriceItem!.IsEnough(false),
            };
        }

        if (button.Name == "Craft" && button.Parent?.Get<EventCraftSlotBehaviour>()?.Craft is EventCraft { IsToGuildInventory: false, IsLeaderCraft: false } craft)
        {
            return new Wish
            {
                Name = $"recipe {craft.Id} of {running.Id}", EventId = running.Id, Call = ("craft", craft.Id), Agreed = [Parts(craft.Data.Ingredients)], Things = Parts(craft.Data.Rewards),
                IsPossible = craft.IsAbleToBeCrafted,
            };
        }

        // Any other button means nothing to the ledger: WishInEvent filters it out, and a row of
        // taps ends on it.
        return null;

        static (int, double)[] Parts(List<ItemAmountModel> items) => [.. items.Select(static item => (item.TemplateId, item.Amount))];
    }

    /// <summary>Each round counts, whenever the server hears of it, and another try is paid only if he gets it.</summary>
    private void PlayPaidRound()
    {
        if (!GameManager.Backend.IsLoggedIn || Running(static one => one.MiniGame != null) is not { MiniGame: { } game } running || !game.IsAbleToPlay())
            return;
        var (round, score) = (new OpenRound(), _chance.Next(1, 15));
        // Kept before anything else, so that the result is already stored if the game ends before
        // it is sent.
        round.Keep(running.Id, score);
        Diary.Add($"  {score} points in {running.Id}");
        // Points and the price of the round are booked now, not when the server answers, so they
        // are expected even if the game ends over the result.
        _place!.Add(game.Data.TokenId, score);
        _place.Add(game.Data.TryPrice!.TemplateId, -game.Data.TryPrice.Amount);
        var price = game.CurrentGemsPrice();
        if (_chance.Next(2) == 0 && Ledger.MayAsk() && GameManager.Pocket.Premium.IsEnough(price))
        {
            var isPaid = default(bool?);
            Ledger.Await("another try", (mine, _, _, _) =>
            {
                mine["gems"] -= price;
                return 0;
            });
            game.Retry(price, isThere => isPaid = isThere);
            Wait(_place.Line is { IsWhole: false } ? Patience : Answer);
            // Awaiting means that the gems have not been taken yet. True and still awaiting is a
            // free try; false and no longer awaiting is a price paid for nothing. Without an
            // answer isPaid is null, equals neither, and nothing is judged.
            if (isPaid == Ledger.IsAwaiting)
                throw new Difference(isPaid == true ? "He has another try, and nobody took its price." : "He has paid for another try, and does not get it.");
            Ledger.Forgo();
        }

        // Some end the game over the result.
        if (_chance.Next(4) == 0)
        {
            Restart(_chance.Next(2) == 0);
            return;
        }

        var (points, call) = round.Take();
        game.RegisterGameFinished(points, false, null, call);
        Wait(Answer);
    }

    private void FindInWorld()
    {
        if (!GameManager.Backend.IsLoggedIn || Running(static one => one.IsWorldItemDue) is not { WorldCollectableItem: { } item } running)
            return;
        running.CollectWorldItem();
        Diary.Add($"  {item.Amount} of {item.Id}");
        // Booked without waiting for the server; CountAll looks later whether it arrived.
        _place!.Add(item.Id, item.Amount);
        Wait(Answer);
    }

    /// <summary>The line is back, and all that was open has had its answer.</summary>
    private void CountAll()
    {
        _place!.Line?.Mend();
        Unwrap();
        for (var tries = 0; !GameManager.Backend.IsLoggedIn || !Ledger.IsAllAnswered; tries++)
        {
            if (tries == MostTries)
                throw new Difference($"The line is back, and the game still waits for {string.Join(", ", Ledger.OpenCalls.Select(static call => call.Route))}.");
            // The long pass brings the time for sending open calls again, and the short wait lets
            // the game run so that answers can arrive.
            Pass(BetweenTries);
            Wait(5);
        }

        Wait(1);
        _place.Check();
        Ledger.Count("a count at " + _place.Name);
    }
}
