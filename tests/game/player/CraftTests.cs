/*
 * Checks what crafts cost, give and block. Each test makes a ModelGame from the shared item
 * templates and a new Book, then works through the static GameManager.Crafts, so the game has to
 * exist before First or Second is read. AmountToCraft is set on GameManager.Crafts and applies to
 * both recipes: it scales the ingredients and the reward and adds a price in gems.
 */
namespace Tarvello.Tests;

public sealed class CraftTests
{
    private const int Gems = 3;
    private const int Bone = 24;
    private const int Tooth = 30;
    private const int Feather = 31;

    private static readonly ItemModel[] Items =
    [
        new() { Id = Bone, NameTag = "Bone" },
        new() { Id = Tooth, NameTag = "Tooth", Type = ItemType.Trophy },
        new() { Id = Feather, NameTag = "Feather", Type = ItemType.Trophy },
    ];

    /// <summary>
    /// A property, not a field: each read builds new crafts and a new config, so what one test
    /// changes does not reach the next.
    /// </summary>
    private static GameSave Book => new()
    {
        Config = new Config { GemsPricesForMultipleCraftsAmount = [5, 9, 12] },
        Crafts =
        [
            new() { Id = 1, BelongTab = CraftTab.Trophies, Cooldown = 3600, Slots = new() { [Bone] = 2 }, Reward = new() { ItemIdsAmount = new() { [Tooth] = 1 } } },
            new() { Id = 2, BelongTab = CraftTab.Exchange, Cooldown = 60, Slots = new() { [Tooth] = 1, [Gems] = 10 }, Reward = new() { ItemIdsAmount = new() { [Feather] = 1 } } },
        ],
    };

    private static Craft First => GameManager.Crafts.GetCrafts(CraftTab.Trophies).Single();

    private static Craft Second => GameManager.Crafts.GetCrafts(CraftTab.Exchange).Single();

    /// <summary>
    /// The chosen amount is held between 1 and 10, so 0 becomes 1 and 25 becomes 10. One craft
    /// costs no gems, two cost the first price (5), four the third (12), and larger amounts stay at
    /// the last price.
    /// </summary>
    [Theory]
    [InlineData(0, 1, 0)]
    [InlineData(2, 2, 5)]
    [InlineData(4, 4, 12)]
    [InlineData(25, 10, 12)]
    public void SeveralAtOnceCostGems(uint chosen, uint amount, int gems)
    {
        using var game = new ModelGame(Items, Book);
        Assert.Equal(1u, GameManager.Crafts.AmountToCraft);
        GameManager.Crafts.AmountToCraft = chosen;
        Assert.Equal((amount, gems), (GameManager.Crafts.AmountToCraft, GameManager.Crafts.GemsPrice()));
        // The gem price is part of the required items. For amount 1 the entry may be missing,
        // hence the default of 0.
        Assert.Equal((2 * amount, (double)gems, amount),
            (First.GetRequiredItems().ItemIdsAmount[Bone], First.GetRequiredItems().ItemIdsAmount.GetValueOrDefault(Gems), First.GetReward().ItemIdsAmount[Tooth]));
    }

    [Fact]
    public void ACraftTakesAllThatItNeedsAndRests()
    {
        using var game = new ModelGame(Items, Book);
        game.Inventory.AddItem(Bone, 7, 0);
        game.Pocket.Premium.Initialize(5);
        GameManager.Crafts.AmountToCraft = 4;
        // Four crafts need 8 bones, so 7 give 7 / 8 = 0.875. Having 5 of the 12 gems does not
        // lower this figure.
        Assert.Equal((0.875f, false), (First.Progress(), First.IsAbleToBeCrafted()));
        GameManager.Crafts.AmountToCraft = 2;
        var ends = 0;
        First.MakeCraft(() => ends++);
        First.MakeCraft(() => ends++);
        // The callback has run twice after two calls, but goods moved once: 7 - 2 * 2 = 3 bones, 2
        // teeth, and 5 - 5 = 0 gems.
        Assert.Equal((2, 3, 2, 0), (ends, game.Inventory.GetAmount(Bone), game.Player.GetTrophies().GetAmount(Tooth), game.Pocket.Premium.Amount));
        // CraftsToday counts the double craft as one, while the other two counters add its amount
        // of 2.
        Assert.Equal((1, 2u, 2), (game.Player.CraftsToday![1], game.Player.NumberOfCrafts, game.Player.DailyTasksProgress![TaskType.CraftItem]));
        game.Clock.Advance(1800.4);
        // 1799.6 seconds remain and are rounded up to 1800.
        Assert.Equal((1800, 0.5f), (First.SecondsOfCooldownLeft(), MathF.Round(First.CooldownProgress(), 3)));
        // A clock that was set back by a year makes nobody wait for a year.
        game.Clock.Advance(-365 * 86400);
        Assert.Equal(3600, First.SecondsOfCooldownLeft());
    }

    [Fact]
    public void GemsThatGoInAndGemsForTheAmountMustBothBeThere()
    {
        // Two exchanges need 2 * 10 gems as ingredients plus 5 for the amount, 25 together. With
        // 24 nothing at all is taken; the single gem added later makes it possible.
        using var game = new ModelGame(Items, Book);
        game.Player.GetTrophies().AddItem(Tooth, 2, 0);
        game.Pocket.Premium.Initialize(24);
        GameManager.Crafts.AmountToCraft = 2;
        Assert.True(Second.IsUsingTrophies());
        Second.MakeCraft(null);
        Assert.Equal((24, 2), (game.Pocket.Premium.Amount, game.Player.GetTrophies().GetAmount(Tooth)));
        game.Pocket.Premium.AddSingle(1, true, false, Family.Unknown);
        Second.MakeCraft(null);
        Assert.Equal((0, 0, 2), (game.Pocket.Premium.Amount, game.Player.GetTrophies().GetAmount(Tooth), game.Player.GetTrophies().GetAmount(Feather)));
    }

    [Fact]
    public void NotToWaitCostsMoreWithEachCraftOfTheDay()
    {
        using var game = new ModelGame(Items, Book);
        game.Inventory.AddItem(Bone, 100, 0);
        // The first six resets cost 285, which leaves 15 gems. The seventh cannot be paid, so the
        // cooldown stays, the eighth craft does not happen and the price remains 100.
        game.Pocket.Premium.Initialize(300);
        GameManager.Crafts.Update();
        Assert.Equal(0, First.GetResetCooldownPrice());
        var prices = new List<int>();
        for (var i = 0; i < 8; i++)
        {
            First.MakeCraft(null);
            prices.Add(First.GetResetCooldownPrice());
            Assert.True(First.ResetCooldown() || game.Pocket.Premium.Amount < 100);
        }

        Assert.Equal([10, 20, 30, 50, 75, 100, 100, 100], prices);
        GameManager.Crafts.Update();
        Assert.Equal(100, First.GetResetCooldownPrice());
        game.Clock.Advance(86400);
        // After a day the price falls back to 10, the first step, and not to the 0 seen before any
        // craft.
        GameManager.Crafts.Update();
        Assert.Equal(10, First.GetResetCooldownPrice());
    }
}
