/*
 * Checks that a drawn prize is booked once and paid once, for the two spin events and for the card
 * game, when the game is killed or the screen is closed at various moments. Begin brings the game
 * to a day on which the event runs, and Open shows its screen. Owned notes the amounts before a
 * spin, and AssertOwned later compares them with the number of spins that the server has counted.
 * The first test needs no game and drives only the motion of the wheel with times of its own.
 */
using Newtonsoft.Json;

namespace Tarvello.Tests;

/// <summary>What the server has drawn belongs to the player, whatever becomes of the screen, the line or the game.</summary>
public sealed class PrizesTests
{
    private const int Wheel = 1;
    private const int Target = 2;
    private const int Dig = 3;
    private const int Pickaxe = 603;
    private const double Gems = 1000;

    /// <summary>
    /// Counts the claims announced. It is static because the handlers are static lambdas, which
    /// can't capture a local, so a test has to set it to 0 before it starts counting.
    /// </summary>
    private static int _told;

    /// <summary>The wheel never tells of another prize than the server's, and does not turn back further than a peg throws it.</summary>
    [Fact]
    public void TheWheelStopsAtThePrizeThatWasDrawn()
    {
        // The fixed seed repeats the same pushes and times in each run, so a failure can be
        // reproduced.
        var luck = new Random(4);
        for (var i = 0; i < 600; i++)
        {
            var motion = new WheelMotion();
            var now = luck.NextDouble() * 1e6;
            // The same motion is pushed three times, so the later spins start from where the last
            // one came to rest.
            for (var spin = 0; spin < 3; spin++)
            {
                motion.Push(now);
                // The wheel turns freely for 0.8 to 2.8 seconds before the ending is known.
                now += 0.8 + (2 * luck.NextDouble());
                var before = motion.At(now);
                var field = motion.SlowDown(now, luck.Next(WheelMotion.NumberOfEndings) + 1);
                // Slowing down must begin where the wheel is at that moment, or it would be seen
                // to jump.
                Assert.Equal(before, motion.At(now), 6);
                var furthest = before;
                while (!motion.HasStopped(now))
                {
                    now += 1 / 60.0;
                    furthest = Math.Max(furthest, motion.At(now));
                    // Measured against the furthest point so far and not the last frame, so many
                    // small steps back can't add up to more than 14 unnoticed.
                    Assert.True(motion.At(now) > furthest - 14, "The wheel turns back.");
                }

                // The resting position and the field must cancel out to within 12. For a field of
                // 90 the wheel has to rest between -102 and -78.
                Assert.InRange(motion.Rest + field, -12, 12);
                now += 5;
            }
        }
    }

    [Theory]
    [InlineData(Wheel)]
    [InlineData(Target)]
    public void KilledWheneverItMayBeAPlayerOwnsWhatTheServerHasBooked(int id)
    {
        using var game = Begin(id);
        GameManager.Pocket.Premium.Initialize(Gems);
        GameManager.SaveImmediate();
        // Taken once before all the kills, so each check covers the sum of the spins so far and
        // not only the last one.
        var before = Owned(Spin(id));
        foreach (var frames in new[] { 0, 1, 3, 10, 90 })
        {
            Spin(id).SpinWheel(static (_, _) => { }, isForGems: true, is10x: false);
            game.KillAfter(frames);
            AssertOwned(id, before, $"Killed after {frames} frames");
        }

        // An early kill may lose a spin before it is booked, which is allowed as long as it isn't
        // paid either. At least two must have arrived, or the checks above would have compared
        // nothing but zeros.
        Assert.InRange(Spin(id).Progress!.EventSpinProgress.GemsBuyCount, 2, 5);
    }

    /// <summary>Escape closes everything at any moment. What the player has not seen by then he is told of, once.</summary>
    [Theory]
    [InlineData(Wheel, 0.3, 0)]
    [InlineData(Wheel, 0.83, 1)]
    [InlineData(Wheel, 2, 1)]
    [InlineData(Wheel, 7.5, 0)]
    [InlineData(Target, 3.5, 1)]
    public void WhoLeavesWhileItTurnsLosesNothing(int id, double seconds, int told)
    {
        using var game = Begin(id);
        GameManager.Pocket.Premium.Initialize(Gems);
        var before = Owned(Spin(id));
        _told = 0;
        EventManager.OnItemClaimed += static (_, _) => _told++;
        var content = Open<SpinEventContent>(game, id);
        content.OnClickSpin();
        // The second tap comes in the same frame and must not lead to a second announcement.
        content.OnClickSpin();
        game.Wait(seconds);
        GameMaster.PopupManager.HideAll();
        // Leaves time for the announcement to come after the screen has gone. Only then is the
        // count compared.
        game.Wait(3);
        Assert.Equal(told, _told);
        AssertOwned(id, before, $"Left after {seconds} s");

        // Nothing is locked, and the next spin is a spin like any other.
        var spins = Spin(id).Progress!.EventSpinProgress.GemsBuyCount;
        content = Open<SpinEventContent>(game, id);
        content.OnClickSpin();
        game.Wait(3);
        Assert.Equal(spins + 1, Spin(id).Progress!.EventSpinProgress.GemsBuyCount);
        AssertOwned(id, before, "After the next spin");
    }

    /// <summary>Whoever taps on after his last token is told that he has none. Gems have a button of their own.</summary>
    [Theory]
    [InlineData(Wheel)]
    [InlineData(Target)]
    public void NobodyPaysGemsWhereHePaidWithTokens(int id)
    {
        using var game = Begin(id);
        GameManager.Pocket.Premium.Initialize(Gems);
        var content = Open<SpinEventContent>(game, id);
        content._spinButtonForCollectable.OnClick.Invoke();
        game.Wait(3);
        // No progress may exist before the first spin, and that counts as zero spins here.
        Assert.Equal(0, Spin(id).Progress?.EventSpinProgress.GemsBuyCount ?? 0);
        content._spinButtonForGems.OnClick.Invoke();
        game.Wait(3);
        Assert.Equal(1, Spin(id).Progress!.EventSpinProgress.GemsBuyCount);
    }

    [Theory]
    [InlineData(0.02, 1)]
    [InlineData(0.6, 1)]
    [InlineData(1.6, 0)]
    public void WhoLeavesWhileAStoneOpensHasWhatWasInIt(double seconds, int told)
    {
        using var game = Begin(Dig);
        EventGame(Dig).CardGame!.SendGetRewardVideoRequest(true);
        game.Until(static () => GameManager.Backend.LoggedInUser!.Inventory.GetAmount(Pickaxe) == 2, "There are no pickaxes.");
        var cards = EventGame(Dig).CardGame!;
        // The content of the card is read before it is opened, because its amount owned has to be
        // noted first. The click below must go to the same index, 4.
        var item = cards.GetCardByIndex(4)!.CreateItem()!;
        var before = item.GetOwnedAmount();
        var content = Open<CardGameEventContent>(game, Dig);
        game.Wait(1.5);
        _told = 0;
        EventManager.OnItemClaimed += static (_, _) => _told++;
        content.OnClickOnCard(content._cards[4]);
        game.Wait(seconds);
        GameMaster.PopupManager.HideAll();
        game.Wait(3);
        // One announcement or none, depending on the moment, but in each case the whole content
        // once and a single open card.
        Assert.Equal((told, item.Amount, 1), (_told, item.GetOwnedAmount() - before, EventGame(Dig).CardGame!.ReveleadCardsAmount));
        Assert.Equal(1, GameManager.Backend.LoggedInUser!.Inventory.GetAmount(Pickaxe));
    }

    private static Event EventGame(int id) => GameManager.Backend.NewEvents.GetEventById(id)!;

    private static SpinEvent Spin(int id) => EventGame(id).Spin!;

    /// <summary>A game on a day on which the event runs.</summary>
    private static PlayedGame Begin(int id)
    {
        var game = new PlayedGame().Play();
        game.Until(static () => GameManager.Backend.IsLoggedIn, "The game does not log in.");
        // Restarts a day later until the event is active, at most 20 times. The login has to be
        // awaited after each restart, before the event is asked again.
        for (var days = 0; !EventGame(id).IsActive; days++)
        {
            Assert.True(days < 20, "The event never runs.");
            game.Restart(86400);
            game.Until(static () => GameManager.Backend.IsLoggedIn, "The game does not log in.");
        }

        return game;
    }

    private static T Open<T>(PlayedGame game, int id) where T : EventPopupComponent
    {
        GameMaster.PopupManager.Show(PopAbleType.EventPopup, id);
        game.Wait(0.5);
        // The popup keeps the parts of events shown earlier as inactive children, so only active
        // ones are searched.
        return GameMaster.PopupManager.GetCurrentPopup<EventPopup>()!.SceneObject.GetInChildren<T>(includeInactive: false).First();
    }

    /// <summary>
    /// The amounts stand in the order of the rewards, and AssertOwned pairs them by place.
    /// </summary>
    private static double[] Owned(SpinEvent spin) => [.. spin.Rewards.Select(static prize => prize!.GetOwnedAmount())];

    /// <summary>As many prizes as spins, and each spin paid once.</summary>
    private static void AssertOwned(int id, double[] before, string when)
    {
        var spin = Spin(id);
        var spins = spin.Progress!.EventSpinProgress.GemsBuyCount;
        var paid = spin.Data.GemPrices.Take(spins).Sum();
        // Turns gains into numbers of wins. The price is added back where the prize is a currency:
        // if two spins cost 10 and 20 gems and one win brings 50, the balance grows by 20, and (20
        // + 30) / 50 gives 1 win.
        var won = spin.Rewards.Select((prize, place) => (prize!.GetOwnedAmount() - before[place] + (GameManager.Items.GetCurrencyOfItem(prize.Id) != null ? paid : 0)) / prize.Amount).ToArray();
        // A fraction would be a prize booked in part or a price that doesn't fit, and a negative
        // number something taken away.
        Assert.True(won.Sum() == spins && won.All(static count => count >= 0 && count == Math.Floor(count)), $"{when}: {spins} spins, won {JsonConvert.SerializeObject(won)}.");
    }
}
