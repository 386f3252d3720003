/*
 * Checks the two helpers that act without the player: the bot that taps and the automatic start of
 * researches. Both tests advance the game's clock in small steps and call GameManager.Update after
 * each, so a helper gets many chances to act within a second. Updates have to be enabled first.
 */
namespace Tarvello.Tests;

/// <summary>Those who play while the player does something else.</summary>
public sealed class HelpersTests
{
    private const int Ticket = 88;

    [Fact]
    public void TheBotTapsTenTimesASecondAsLongAsItIsThere()
    {
        using var game = new ModelGame([new() { Id = 50, NameTag = "Bot", Type = ItemType.AutoClickBot, IsTimeValid = true, ValiditySeconds = 60 }]);
        GameManager.EnableUpdate();
        var taps = 0;
        EventManager.OnAutoBotClicked += _ => taps++;
        Play(10);
        Assert.Equal(0, taps);
        new Reward { ItemIdsAmount = new() { [50] = 1 } }.Claim(false, 1, true);
        Play(1);
        // Ten taps are due in a second, but the last may fall just past the final step of 1/60
        // second, so 9 is accepted too.
        Assert.InRange(taps, 9, 10);
        // A clock that is set back does not stop it.
        game.Clock.Advance(-30);
        Play(1);
        Assert.InRange(taps, 18, 20);
        // This jump exceeds the bot's 60 seconds of validity. One tap more is tolerated, then it
        // has to stop.
        game.Clock.Advance(120);
        Play(1);
        Assert.InRange(taps, 18, 21);
        // The bot's taps earn one Jule each but do not count as clicks of the player.
        Assert.Equal((0ul, taps), (game.Player.NumberOfClicks, game.Pocket.Jules.Amount));

        void Play(double seconds)
        {
            for (var i = 0; i < seconds * 60; i++)
            {
                game.Clock.Advance(1 / 60.0);
                GameManager.Update();
            }
        }
    }

    [Fact]
    public void AVipsResearchesBeginByThemselvesTheCheapestFirst()
    {
        using var game = new ModelGame([new() { Id = Ticket, NameTag = "Ticket" }]);
        GameManager.Researches.Refresh(
        [
            new() { Id = 1, Name = "A", InventionCost = 30, InventionTime = 100 },
            new() { Id = 2, Name = "B", InventionCost = 20, InventionTime = 4 },
            new() { Id = 3, Name = "C", InventionCost = 10, InventionTime = 3 },
            new() { Id = 4, Name = "D", InventionCost = 40, InventionTime = 100 },
        ]);
        GameManager.Ages.Refresh([new() { Id = 2, Type = AgeType.Archean + 1, Name = "E", InventionCost = 50, InventionTime = 100 }]);
        game.Pocket.Jules.Initialize(1000);
        game.Inventory.AddItem(Ticket, 2, 0);
        GameManager.EnableUpdate();
        // Before the login there is no VIP, so nothing is started and no Jules are spent, although
        // all the costs could be paid.
        Play(3);
        Assert.Equal(1000, game.Pocket.Jules.Amount);

        game.Login(new UserModel { VipValidity = ModelGame.Start + 10_000 });
        Play(0.5);
        // The cheapest go first: C for 10, then B for 20. Both are complete within half a second,
        // and A for 30 is running.
        Assert.Equal([3, 2], GameManager.Iteration.CompletedResearches!);
        Assert.Equal(1, GameManager.Researches.GetCurrentlyInvented()?.Id);
        Assert.Null(GameManager.Ages.GetAgeInProgress());
        Play(2);
        // The age for 50 is now in progress beside A. D for 40 has not been paid, as A still
        // occupies the researches.
        Assert.Equal((2, 1000 - 30 - 20 - 10 - 50), (GameManager.Ages.GetAgeInProgress()?.Id, game.Pocket.Jules.Amount));

        GameManager.Autoresearch.SetValue(false);
        // A needs 100 seconds, so 101 are enough to finish it. With the automatic start switched
        // off, D does not follow.
        Play(101);
        Assert.Null(GameManager.Researches.GetCurrentlyInvented());
        // The next start is no reason to spend his Jules again.
        Assert.False(new Autoresearch().IsAutoresearchRunning);

        void Play(double seconds)
        {
            for (var i = 0; i < seconds * 20; i++)
            {
                game.Clock.Advance(0.05);
                Runtime.Step(0.05);
                GameManager.Update();
            }
        }
    }
}
