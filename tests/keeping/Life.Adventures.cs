using Tarvello.Play;
using TarvelLogic;

namespace Tarvello.Keeping;

/// <summary>What he does beside the world: in the mine, with the glutton, in the events, and with what flies by.</summary>
internal sealed partial class Life
{
    /// <summary>Rests end by a few moments later than they should at most.</summary>
    private const double Slack = 90;

    private const double RestOfOneBlow = 900;

    /// <summary>Points that must have come, by what they are paid in.</summary>
    private readonly Dictionary<int, double> _points = [];

    /// <summary>A server that believes in another year takes no round of this one.</summary>
    private bool _hasLostYear;

    /// <summary>By the sun: since when the clock has not been touched, when he last had no strength left, and when the glutton began.</summary>
    private double _rightSince, _tiredSince, _mealSince;

    /// <summary>What time it really is, whatever the clocks say.</summary>
    private static double Sun => Engine.Time.Clock.GetUtcNow().ToUnixTimeMilliseconds() / 1000.0 - _clockError;

    /// <summary>Whoever has waited so long, with a clock that nobody touched, has waited enough.</summary>
    private bool HasRested(double since, double seconds) => Sun > Math.Max(since, _rightSince) + seconds + Slack;

    private void LetGiftFlyBy()
    {
        GameManager.Gifts.TryToRedeemGift();
        Wait(3);
        AwaitGift(1);
        if (Tap("Flying Gift/Gift"))
            Wait(0.2);
        Ledger.Forgo();
        ClaimFlyingGift();
    }

    /// <summary>There is no way around it, so it also waits for who comes back.</summary>
    private void ClaimFlyingGift()
    {
        if (!GameMaster.PopupManager.IsOpened(PopAbleType.Gift))
            return;
        Wait(1.2);
        var isMore = _chance.Next(3) == 0 && Sight.Find("Choices/Claim for Video") != null;
        AwaitGift(isMore ? 5 : 1);
        if (Tap(isMore ? "Choices/Claim for Video" : "Choices/Claim"))
            Wait(isMore ? 6 : 1);
        Ledger.Forgo();
    }

    private void AwaitGift(int times) => Ledger.Await("a flying gift", (mine, seen, before, now) =>
    {
        // A ticket stands for a video.
        if (times > 1 && seen["item 151"] < mine["item 151"])
            mine["item 151"]--;
        var (things, seconds) = Authored.FlyingGifts.FirstOrDefault(gift =>
            gift.Things.All(thing => seen[Belongings.NameOf(thing.Item)] - mine[Belongings.NameOf(thing.Item)] == thing.Amount * times));
        foreach (var (item, amount) in things ?? [])
            mine.Receive(item, amount * times, seen, now);
        // It is worth what he earned when it was opened: a boost may have ended since.
        var (least, most) = (Earnings.Income(before.Things, seconds, now, isBoosted: false), Earnings.Income(before.Things, seconds, before.Begin, isBoosted: true));
        return Math.Clamp(GameManager.Pocket.Jules.Amount - before.Jules, 0.99 * times * least, 1.01 * times * most);
    });

    private void UseBoost()
    {
        var boost = Authored.Boosts.Keys.FirstOrDefault(id => Ledger.Last.Things[$"item {id}"] > 0);
        if (boost == 0)
            return;
        Ledger.Await("a boost", (mine, _, _, now) =>
        {
            mine[$"item {boost}"]--;
            mine.Boost(boost, 1, now);
            return 0;
        });
        ItemExtensions.UseModifier(Item.Create(1, boost)!, 1);
        Wait(0.1);
        Ledger.Forgo();
    }

    private void Dig()
    {
        var mine = GameManager.Backend.HellMine;
        if (!GameManager.Backend.IsLoggedIn || !mine.IsMinLevelMet || !mine.IsOpened)
            return;
        for (var blows = _chance.Next(1, 40); blows > 0 && Ledger.MayAsk(); blows--)
        {
            if (mine.FieldSlots?.Find(static slot => slot.IsActive && (slot.IsEntrance || slot.NumberOfActionsLeft > 0)) is not { } place)
                return;
            if (place.IsEntrance)
            {
                mine.GoToNextFloor(place.SlotId);
                Wait(0.1);
                continue;
            }

            Ledger.Ask("a find in the mine", static (mine, seen, _, _) =>
            {
                foreach (var (item, most) in Authored.Ores)
                {
                    var name = Belongings.NameOf(item);
                    mine[name] += Math.Clamp(seen[name] - mine[name], 0, most);
                }

                return 0;
            }, isVague: true);
            var isDone = false;
            mine.Backend.PreformActionOnFieldSlot(place.SlotId, result => isDone = result != null);
            Wait(0.1);
            if (isDone)
                _tiredSince = 0;
            if (isDone || _line.SwallowsAnswers || mine.Stamina > 0)
                continue;
            if (_tiredSince > 0 && HasRested(_tiredSince, RestOfOneBlow))
                throw new Difference("He has rested, and has no strength for a single blow.");
            if (_tiredSince == 0)
                _tiredSince = Sun;
            return;
        }
    }

    private void FeedGlutton()
    {
        var glutton = GameManager.Backend.Gluttony;
        if (!MayAsk || !glutton.IsMinimumLevelReached)
            return;
        if (!glutton.IsStarted)
        {
            var food = Authored.Foods.Keys.FirstOrDefault(food => Ledger.Last.Things[$"item {food}"] > 0);
            if (glutton.InsertedSeconds >= 300 && _chance.Next(2) == 0)
            {
                glutton.StartWorking();
                _mealSince = Sun;
            }
            else if (food > 0 && glutton.GetPossibleAmountToBeInserted(food) >= 1)
            {
                BringRecord(() =>
                {
                    Ledger.Ask("a meal", (mine, _, _, _) =>
                    {
                        mine[$"item {food}"] = Math.Max(0, mine[$"item {food}"] - 1);
                        return 0;
                    });
                    glutton.Insert(food, 1, null);
                    Wait(Answer);
                });
            }
        }
        else if (glutton.IsFinished)
        {
            var seconds = glutton.InsertedSeconds;
            Ledger.Ask("what the glutton leaves", (mine, _, _, _) =>
            {
                mine["watts"] += Authored.Meal(mine["experience"], seconds);
                return 0;
            });
            glutton.Claim();
        }
        else if (HasRested(_mealSince, glutton.InsertedSeconds))
        {
            throw new Difference($"The glutton has had {Sun - _mealSince} s for {glutton.InsertedSeconds} s of food, and is not done.");
        }

        Wait(Answer);
    }

    /// <summary>What was played before an event's end counts, whenever it is claimed.</summary>
    private void PlayRound()
    {
        if (!GameManager.Backend.IsLoggedIn || !Ledger.IsAllAnswered)
            return;
        CheckPoints();
        var events = GameManager.Backend.NewEvents;
        if (events.NewEventsCalendar.ActiveEvents().Select(run => events.GetEventById(run.Id)).FirstOrDefault(static one => one?.MiniGame != null) is not { } running)
            return;
        var game = running.MiniGame!;
        if (running.IsWorldItemDue)
        {
            var before = game.Price!.GetItem().GetOwnedAmount();
            running.CollectWorldItem();
            Wait(4);
            if (Ledger.IsAllAnswered && game.Price!.GetItem().GetOwnedAmount() <= before)
                throw new Difference("He has found something in the world, and does not have it.");
        }

        if (!game.IsAbleToPlay())
            return;
        var score = _chance.Next(1, 15);
        var round = new OpenRound();
        round.Keep(running.Id, score);
        // Another try never takes away what was reached.
        if (_chance.Next(3) == 0)
            round.Keep(running.Id, _chance.Next(score));
        _points[game.Data.TokenId] = _points.GetValueOrDefault(game.Data.TokenId) + score;
        // Some leave the result open over night, or end the game over it.
        if (_chance.Next(4) == 0)
            Pass(_chance.Next(86400));
        if (_chance.Next(4) == 0)
            return;
        var (points, call) = round.Take();
        game.RegisterGameFinished(points, false, null, call);
        Wait(Answer);
    }

    /// <summary>With a second computer, the answers to the first may still be on their way.</summary>
    private void CheckPoints()
    {
        foreach (var (token, points) in _hasLostYear ? [] : _points)
        {
            var there = GameManager.Backend.LoggedInUser!.Inventory.GetAmount(token);
            if (there == points)
                Ledger.Count("points in events");
            else if (there > points || _devices.Count == 1)
                throw new Difference($"{points} points were made in events, and {there} of item {token} are there.");
        }
    }
}
