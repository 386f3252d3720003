/*
 * Checks what time earns: complete income cycles, boosts over long gaps, taps, and the memory that
 * a tick uses. Economy.Alone sets up a single income object, so the expected sums can be worked
 * out by hand. Some tests call the pocket directly, while others go through GameManager.Update,
 * which takes the elapsed time from the model's clock and must be enabled first.
 */
namespace Tarvello.Tests;

public sealed class TickTests
{
    /// <summary>
    /// Ten objects at 3 each earn 30 a cycle. At 0.9 seconds no cycle is complete, and at 2.7 there
    /// are two, so 60 is paid and the rest of the third is not.
    /// </summary>
    [Theory]
    [InlineData(0.9, 0)]
    [InlineData(1, 30)]
    [InlineData(2.7, 60)]
    public void CompleteCyclesArePaid(double seconds, double earned)
    {
        using var game = new ModelGame();
        var heard = 0.0;
        Economy.Alone(game, Economy.Model(perSecond: 3), 10).AddListener(income => heard += income);
        game.Pocket.Update(seconds);
        Assert.Equal((earned, earned), (game.Pocket.Jules.Amount, heard));
    }

    /// <summary>The window was minimised, the computer slept or a mini-game ran. One object earns 10 a second, the boost doubles it.</summary>
    [Theory]
    [InlineData(0, 600, 605, 12_050)]
    [InlineData(0, 600, 300, 6_000)]
    [InlineData(0, 0, 605, 6_050)]
    [InlineData(-500, 600, 605, 7_050)]
    public void ABoostThatEndsWhileNoFrameRunsIsPaidToItsEnd(double begins, double lasts, double away, double earned)
    {
        // With the boost a second earns 20, without it 10. Away for 605 seconds, a boost of 600
        // gives 600 * 20 + 5 * 10 = 12,050. One claimed 500 seconds before the start has 100 left:
        // 100 * 20 + 505 * 10 = 7,050.
        using var game = new ModelGame(save: new GameSave
        {
            CurrModifiers = new() { [CurrencyType.Basic] = [new() { CurrType = CurrencyType.Basic, Mul = 1, Id = 5, ClaimTs = ModelGame.Start + begins, D = lasts }] },
        });
        Economy.Alone(game, Economy.Model(perSecond: 10), owned: 1);
        GameManager.EnableUpdate();
        // The timestamp and the first Update fix the moment from which the gap is counted, so that
        // only the time away is paid.
        game.Player.Timestamp = ModelGame.Start;
        GameManager.Update();
        game.Clock.Advance(away);
        // Whoever shows the income asks for it before it is paid.
        GameManager.DynamicIncomeModyfiers.GetCurrentModifier(CurrencyType.Basic, null);
        // The whole gap is paid in this one call. By now the boost may have run out and been asked
        // for, and it still has to count for the seconds in which it ran.
        GameManager.Update();
        Assert.Equal(earned, game.Pocket.Jules.Amount);
    }

    [Fact]
    public void ATapEarnsItsShareOfTheIncomeAndFollowsIt()
    {
        using var game = new ModelGame();
        // Ten objects at 100 earn 1000 a second, and a tap gives 20, which is 2 percent of that.
        var archeans = Economy.Alone(game, Economy.Model(perSecond: 100), 10);
        Assert.Equal(20, game.Pocket.Click(false));
        // A changed amount alone doesn't reach the tap, which works with a remembered income. Only
        // OnIncomeStateChanged renews it, to 10,000 a second and so 200 a tap.
        archeans.Amount = 100;
        Assert.Equal(20, game.Pocket.Click(false));
        EventManager.OnIncomeStateChanged.Invoke();
        Assert.Equal(200, game.Pocket.Click(false));
        Assert.Equal(10_000, game.Player.BiggestIncomePerSecond);
    }

    /// <summary>The game runs all day. What each tick leaves behind would be cleaned up again and again.</summary>
    [Fact]
    public void ATickWithEverythingOwnedAllocatesNothing()
    {
        // Trophy modifier, bot, guild and extra experience are all present so that the tick passes
        // through the code for each of them. With an empty game the measurement would prove
        // little.
        using var game = new ModelGame(
            [new ItemModel { Id = 300, NameTag = "Trilobite", Type = ItemType.Trophy, ModifiersList = [1] }, new ItemModel { Id = 50, NameTag = "Bot", IsTimeValid = true }],
            new GameSave { Modifiers = new() { [1] = new Modifier { Value = 0.05f, CurrencyType = CurrencyType.Basic } } });
        game.Login(new UserModel { GuildId = "guild", ExtraExperience = 5_000_000 });
        GameManager.Backend.Guilds.MyGuild = new Guild(new GuildModel { GuildId = "guild" });
        game.Player.GetTrophies().AddItem(300, 2, 0);
        game.Inventory.AddItem(50, 1, 3600);
        Economy.Fill([.. Enumerable.Range(1, 6).Select(static id => new IncomeObjectModel
        {
            Id = id, IncomeCurrencyType = CurrencyType.Basic, InitialObjectCost = 10, CostModifierPerAmount = 1.1f, InitialAmountPerSecond = 5, TimeForIncome = 2, EnhanceSteps = [25],
        })]);
        foreach (var incomeObject in GameManager.IncomeObjects.GetAll())
            incomeObject.Amount = 30;
        GameManager.EnableUpdate();
        // The save of every 30 seconds is no part of a tick.
        Tick(40);
        // The 40 seconds before contain the save at 30 and let first-time allocations happen
        // unmeasured. The 15 measured seconds end at 55, ahead of the save at 60.
        var before = game.Pocket.Jules.Amount;
        Assert.Equal(0, Tick(15));
        // A tick that did nothing would allocate nothing either, so the income has to have grown.
        Assert.True(game.Pocket.Jules.Amount > before);

        long Tick(int seconds)
        {
            var allocated = 0L;
            for (var i = 0; i < seconds * 9; i++)
            {
                game.Clock.Advance(1 / 9.0);
                // The counter is read directly around Update and for this thread, which keeps the
                // clock's own allocations and other threads out of the sum.
                var start = GC.GetAllocatedBytesForCurrentThread();
                GameManager.Update();
                allocated += GC.GetAllocatedBytesForCurrentThread() - start;
            }

            return allocated;
        }
    }
}
