/*
 * Covers the economy of one family of objects: prices, buying, enhancing, the length of a cycle
 * and what it pays, and then the two buttons that act on all families. The worlds come from the
 * Economy helper, which fills GameManager.IncomeObjects and sets the player's level; a test then
 * sets amounts and money directly. Expected values are worked out from small models, mostly with a
 * first price of 10. GameManager is shared, so a ModelGame must exist before a family is set up.
 */
namespace Tarvello.Tests;

public sealed class IncomeObjectTests
{
    /// <summary>
    /// Ten objects at 10 × 1.15^10 cost 40. From level 4 on, a finished step keeps its last price
    /// as a fixed share and growth starts anew: with 12 owned, 2 count anew, 40 + 13. With 36 owned
    /// and two steps, 35 are used up and one is left: 40 + 329 + 11. A step number beyond the list,
    /// such as 9, counts as the two that exist.
    /// </summary>
    [Theory]
    [InlineData(3, 0, 10, 40)]
    [InlineData(4, 0, 10, 40)]
    [InlineData(3, 1, 10, 40)]
    [InlineData(4, 1, 10, 40 + 10)]
    [InlineData(4, 1, 12, 40 + 13)]
    [InlineData(4, 2, 36, 40 + 329 + 11)]
    [InlineData(4, 2, 30, 40 + 329 + 4)]
    [InlineData(4, 9, 35, 40 + 329 + 10)]
    public void EachStepLetsThePriceGrowAnewForAFixedShare(int level, int step, int owned, double price)
    {
        using var game = new ModelGame();
        var archeans = Economy.Alone(game, Economy.Model(steps: [10, 25]), owned, level);
        archeans.EnhanceStep = step;
        Assert.Equal(price, archeans.GetSingleCost(owned));
        // Asked again, the price must be the same. With 30 owned, fewer than the 35 of both steps,
        // the message stands in the log only once for the two calls.
        Assert.Equal(price, archeans.GetSingleCost(owned));
        Assert.Equal(owned == 30 ? ["Amount is smaller than 0 !!"] : [], game.Log);
    }

    /// <summary>Prices of the first objects: 10, 20, 40, 80, 160.</summary>
    [Theory]
    [InlineData(9.9, 0, 10)]
    [InlineData(10, 1, 10)]
    [InlineData(59, 1, 10)]
    [InlineData(60, 2, 30)]
    [InlineData(139, 2, 30)]
    [InlineData(140, 3, 70)]
    [InlineData(300, 4, 150)]
    public void AsManyAsPossibleCanAlwaysBePaid(double jules, int amount, double cost)
    {
        using var game = new ModelGame();
        var archeans = Economy.Alone(game, Economy.Model(growth: 2));
        game.Pocket.Jules.Initialize(jules);
        // 60 Jules pay for 10 + 20, and the 30 left do not reach the third price of 40. When not
        // even one can be paid, the amount is 0 but the cost is still that of the next object, so
        // there is a price to show.
        Assert.Equal((amount, cost), (archeans.GetAmountToBuyForMax(), archeans.GetCostForMaximum()));
        GameManager.IncomeObjects.BuyingMode = BuyingMode.Max;
        Assert.Equal((amount, cost), (archeans.GetAmountOfIncomeObjectsToBuy(), archeans.GetCurrentCost()));
        Assert.Equal(amount > 0, archeans.Buy());
        Assert.Equal((amount, amount > 0 ? jules - cost : jules), (archeans.Amount, game.Pocket.Jules.Amount));
    }

    [Fact]
    public void ThePlayerMayBeRichBeyondCounting()
    {
        using var game = new ModelGame();
        var archeans = Economy.Alone(game, Economy.Model(growth: 1.08f), owned: 100);
        game.Pocket.Jules.Initialize(1e153);
        // A purchase stops at 1001 objects however much money there is. This also ends the count
        // for infinite Jules, where no price could ever be too high.
        Assert.Equal(1001, archeans.GetAmountOfIncomeObjectsToBuy());
        Assert.True(archeans.Buy());
        Assert.Equal(1101, archeans.Amount);
        game.Pocket.Jules.Initialize(double.PositiveInfinity);
        Assert.Equal(1001, archeans.GetAmountOfIncomeObjectsToBuy());
    }

    [Fact]
    public void ABatchIsBoughtWholeOrNotAtAll()
    {
        using var game = new ModelGame();
        var archeans = Economy.Alone(game, Economy.Model(growth: 1, cost: 10));
        archeans.Data.WattsPerObject = 3;
        var watts = 0.0;
        archeans.AddListenerOnWattsAdded(amount => watts += amount);
        GameManager.IncomeObjects.BuyingMode = BuyingMode.Ten;
        // With a growth of 1 the price stays at 10, so ten cost 100. 99 Jules buy nothing at all,
        // not nine, and 105 leave 5 behind.
        game.Pocket.Jules.Initialize(99);
        Assert.False(archeans.IsAbleToBuyAtLeastTen());
        Assert.False(archeans.Buy());
        game.Pocket.Jules.Initialize(105);
        Assert.True(archeans.Buy());
        Assert.Equal((10, 5.0, 30.0), (archeans.Amount, game.Pocket.Jules.Amount, watts));
        // Bought objects count for the player's total and for the daily task, while the Watts are
        // reported to the listener as one sum of 10 × 3.
        Assert.Equal((10ul, 10.0), (game.Player.BoughtIncomeObjects, game.Player.DailyTasksProgress![TaskType.CreateIncomeObject]));
    }

    /// <summary>
    /// Discounts multiply: 100 × 0.9 × 0.9 is 81, and the trophy for plants does not touch this
    /// family. A full discount still leaves a price of 1. With 5000 owned, the doubling price runs
    /// over the range of a double and stays infinite.
    /// </summary>
    [Theory]
    [InlineData(0.1f, 0, 81)]
    [InlineData(1f, 0, 1)]
    [InlineData(0.1f, 5000, double.PositiveInfinity)]
    public void TrophiesMakeObjectsCheaperOneAfterTheOther(float discount, int owned, double price)
    {
        var modifiers = new Dictionary<int, Modifier>
        {
            [1] = new() { Id = 1, Value = discount, IsCostModifier = true },
            [2] = new() { Id = 2, Value = discount, IsCostModifier = true, FamilyTarget = Family.Archeans },
            [3] = new() { Id = 3, Value = discount, IsCostModifier = true, FamilyTarget = Family.Plants },
        };
        using var game = new ModelGame(
            [.. modifiers.Keys.Select(static id => new ItemModel { Id = 20 + id, Type = ItemType.Trophy, ModifiersList = [id] })],
            new GameSave { Modifiers = modifiers });
        var archeans = Economy.Alone(game, Economy.Model(cost: 100, growth: 2), owned);
        foreach (var id in modifiers.Keys)
            game.Player.GetTrophies().AddItem(20 + id, 1, 0);
        Assert.Equal(price, archeans.GetCurrentCost(BuyingMode.Single), 3);
    }

    [Fact]
    public void EnhancingTakesEnoughObjectsAndNothingElse()
    {
        using var game = new ModelGame();
        var archeans = Economy.Alone(game, Economy.Model(time: 10, steps: [10, 25]), owned: 9, level: 4);
        Assert.Equal((9, 10, 0.9f), (archeans.GetEnhanceValue(), archeans.GetEnhanceMilestone(), archeans.GetEnhanceProgress()));
        archeans.Enhance();
        Assert.Equal(0, archeans.EnhanceStep);
        // The first step needs 10 of the 36 objects, so 26 are left to count towards the 25 of the
        // second.
        archeans.Amount = 36;
        archeans.Enhance();
        Assert.Equal((1, 26, 25), (archeans.EnhanceStep, archeans.GetEnhanceValue(), archeans.GetEnhanceMilestone()));
        Assert.Equal((5, 9.5f), (archeans.GetEnhanceTimePercentOff(), archeans.GetTimeForIncome()));
        archeans.Enhance();
        archeans.Enhance();
        // The second call takes the last step and the third finds none, so the player's counter
        // stays at 2 and the progress stands at full.
        Assert.Equal((2, 1f, 2u), (archeans.EnhanceStep, archeans.GetEnhanceProgress(), game.Player.NumberOfEnhances));
        Assert.False(archeans.IsAbleToBeEnhanced());
    }

    /// <summary>
    /// Each step takes its share off the full time: two steps of 0.25 halve 10 seconds to 5. Four
    /// would leave nothing, and 0.5 is the shortest that enhancing can reach. A cycle that is 0.3
    /// long from the start keeps its 0.3.
    /// </summary>
    [Theory]
    [InlineData(10, 2, 0.25f, 5)]
    [InlineData(10, 4, 0.25f, 0.5)]
    [InlineData(0.3f, 0, 0.25f, 0.3)]
    [InlineData(2, 1, 0, 2)]
    public void ACycleHasItsShortestTime(float time, int steps, float perStep, float expected)
    {
        using var game = new ModelGame(save: new GameSave { Config = new Config { ModifierPerEnhanceStep = perStep } });
        var archeans = Economy.Alone(game, Economy.Model(time: time, steps: [1, 1, 1, 1]), level: 4);
        archeans.EnhanceStep = steps;
        Assert.Equal(expected, archeans.GetTimeForIncome(), 0.0001f);
    }

    /// <summary>
    /// Amounts are cut to whole numbers: 3 × 5 × 1.5 is 22.5 and pays 22. A multiplier of 0.2 on a
    /// single Jule still pays 3 for 3 seconds, so one per second is the least here.
    /// </summary>
    [Theory]
    [InlineData(3, 5, 1.5, 1, 22)]
    [InlineData(1, 1, 1, 2.5f, 2)]
    [InlineData(1, 1, 0.2, 3, 3)]
    [InlineData(200_000, 40, 8, 10, 640_000_000)]
    public void ACycleEarnsForAllObjects(long perSecond, int owned, double multiplier, float time, double expected)
    {
        using var game = new ModelGame();
        var archeans = Economy.Alone(game, Economy.Model(perSecond: perSecond, time: time), owned);
        archeans.CurrentIncomeModifier = multiplier;
        Assert.Equal(expected, archeans.AmountToGet());
        // The rate is cut as well: 2 Jules in 2.5 seconds are 0.8 per second and come out as 0.
        Assert.Equal(Math.Floor(expected / time), archeans.IncomePerSecond(false));
    }

    /// <summary>
    /// 3.4 seconds pay three cycles of 7, and the 0.4 does not carry over. Less than a cycle pays
    /// nothing but stays as progress, and a negative time changes nothing.
    /// </summary>
    [Theory]
    [InlineData(0.9, 0, 0.9)]
    [InlineData(1, 1, 0)]
    [InlineData(3.4, 3, 0)]
    [InlineData(-5, 0, 0)]
    public void OnlyWholeCyclesArePaidAndTheRestIsLost(double seconds, int cycles, float rest)
    {
        using var game = new ModelGame();
        var archeans = Economy.Alone(game, Economy.Model(perSecond: 7), owned: 1);
        var paid = 0.0;
        archeans.AddListener(amount => paid += amount);
        game.Pocket.Update(seconds);
        // The listener and the purse must agree, so no payment is made unreported or reported
        // twice.
        Assert.Equal((7.0 * cycles, 7.0 * cycles), (paid, game.Pocket.Jules.Amount));
        Assert.Equal(rest, archeans.Progress(), 0.0001f);
    }

    [Fact]
    public void MaxAllBuysTheBestFirstAndCostsGemsOnlyWhenItDoesSomething()
    {
        using var game = new ModelGame();
        var bacteria = Economy.Model(cost: 1000, growth: 2, perSecond: 100);
        bacteria.Id = (int)Family.Bacteria;
        var locked = Economy.Model();
        locked.Id = (int)Family.Plants;
        locked.Requirements = new Requirements { MinimumAge = AgeType.Kambr };
        Economy.Fill([Economy.Model(growth: 2), bacteria, locked]);
        var objects = GameManager.IncomeObjects;
        objects.BuyingMode = BuyingMode.Ten;
        game.Pocket.Premium.Initialize(10);
        game.Pocket.Jules.Initialize(1100);

        // The level is still too low here, so the press ends in an alert.
        objects.MaxAll();
        Assert.Equal(["REQUAIRED_LEVEL"], game.Alerts);
        Economy.SetLevel(game, 5);
        // Nothing earns less so far than those of whom there is none yet.
        objects.GetByFamily(Family.Archeans)!.Amount = 1;
        game.Pocket.Jules.Initialize(2100);
        objects.MaxAll();
        // Bacteria come first: one for 1000, and the next at 2000 is too dear. The 1100 left buy
        // five archeans for 20 + 40 + 80 + 160 + 320 = 620, which makes six with the one owned.
        // Had the archeans come first, too little would remain for the bacteria. The locked plants
        // get none.
        Assert.Equal((1, 6, 0), (objects.GetById(2)!.Amount, objects.GetById(1)!.Amount, objects.GetById(4)!.Amount));
        // The purchase cost 2 gems, and the buying mode that the player had chosen is in place
        // again afterwards.
        Assert.Equal((8.0, BuyingMode.Ten), (game.Pocket.Premium.Amount, objects.BuyingMode));
        // It has left nothing for a second press.
        objects.MaxAll();
        Assert.Equal("NOTHING_TO_CREATE_MAX_ALL_BUTTON", game.Alerts[^1]);
        Assert.Equal(8, game.Pocket.Premium.Amount);
    }

    [Fact]
    public void EnhanceAllTakesEveryStepThatIsReady()
    {
        using var game = new ModelGame();
        // Of the 30 objects, the first two steps use 10 each. The 10 left fall short of the 20 for
        // the third, so a single press takes two steps and no more.
        var archeans = Economy.Alone(game, Economy.Model(steps: [10, 10, 20]), owned: 30, level: 10);
        game.Pocket.Premium.Initialize(25);
        GameManager.IncomeObjects.EnhanceAll();
        Assert.Equal((2, 15.0), (archeans.EnhanceStep, game.Pocket.Premium.Amount));
        // With no step ready, the second press only raises an alert and takes no gems.
        GameManager.IncomeObjects.EnhanceAll();
        Assert.Equal((2, 15.0), (archeans.EnhanceStep, game.Pocket.Premium.Amount));
        Assert.Equal(["NOTHING_TO_ENHANCE"], game.Alerts);
    }
}
