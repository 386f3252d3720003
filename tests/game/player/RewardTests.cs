/*
 * Follows rewards from their contents to the place where they end up: currencies in the pocket,
 * trophies and avatars in collections of their own, and other items in the inventory or at work at
 * once. Reward.Claim does the sorting and tells OnItemClaimed, while packages and gifts are opened
 * through their item and use up what the inventory holds. The tests share one static item list,
 * and each builds a fresh ModelGame, so amounts start at zero.
 */
using Tarvello.Contract;

namespace Tarvello.Tests;

public sealed class RewardTests
{
    /// <summary>
    /// Ids 1 and 3 are not listed here although rewards use them: they are paid into the pocket as
    /// Jules and Premium. Package 80 points to loot 1, which a test supplies, and package 81 to
    /// loot 9, which none does.
    /// </summary>
    private static readonly ItemModel[] Items =
    [
        new() { Id = 20, NameTag = "Amber", Type = ItemType.Trophy },
        new() { Id = 36, NameTag = "Fox", Type = ItemType.Avatar },
        new() { Id = 50, NameTag = "Bot", Type = ItemType.AutoClickBot, IsTimeValid = true, ValiditySeconds = 3600 },
        new() { Id = 60, NameTag = "Boost", Type = ItemType.Modyfier },
        new() { Id = 70, NameTag = "Ore", IsServerItem = true },
        new() { Id = 80, NameTag = "Box", Type = ItemType.Package, LootId = 1 },
        new() { Id = 81, NameTag = "Empty box", Type = ItemType.Package, LootId = 9 },
        new() { Id = 90, NameTag = "Gift", Type = ItemType.Gift, PackageReward = new RewardModel { Items = [new() { TemplateId = 1, Amount = 10 }] } },
    ];

    [Fact]
    public void EachItemGoesWhereItsKindBelongs()
    {
        using var game = new ModelGame(Items);
        var claimed = new List<(int, double)>();
        EventManager.OnItemClaimed += (item, amount) => claimed.Add((item.Id, amount));
        // Id 999 belongs to no item. It is passed over without an event and doesn't stop the rest
        // from being claimed.
        var reward = new Reward { ItemIdsAmount = new() { [1] = 100, [3] = 2, [20] = 1, [36] = 1, [50] = 2, [60] = 1, [70] = 5, [999] = 1 } };
        reward.AddJules(7);
        // The second argument multiplies everything, including the Jules added separately: 3 * 100
        // + 3 * 7 = 321.
        reward.Claim(false, 3, false);
        Assert.Equal((321, 6), (game.Pocket.Jules.Amount, game.Pocket.Premium.Amount));
        Assert.Equal(3, game.Player.GetTrophies().GetAmount(20));
        Assert.Equal(3, game.Player.GetAvatars().GetAmount(36));
        // The validity of several bots adds up: 2 bots claimed threefold are 6, and they last 6 *
        // 3600 seconds.
        Assert.Equal((6, 6 * 3600), (game.Inventory.GetAmount(50), game.Inventory.SecondsLeft(50)));
        // A server item is announced with its full amount of 15, yet nothing of it enters the
        // local inventory.
        Assert.Equal((3, 0), (game.Inventory.GetAmount(60), game.Inventory.GetAmount(70)));
        // Events come in the order of the dictionary, and the separately added Jules come last, as
        // a second entry for item 1.
        Assert.Equal([(1, 300), (3, 6), (20, 3), (36, 3), (50, 6), (60, 3), (70, 15), (1, 21)], claimed);

        // With true as the last argument, this claim raises no event, so the count stays at eight.
        reward.Claim(false, 1, true);
        Assert.Equal(8, claimed.Count);
    }

    [Theory]
    [InlineData(true, true, 120, 0)]
    [InlineData(false, true, 0, 2)]
    [InlineData(false, false, 120, 0)]
    public void ABoostRunsAtOnceForThoseWhoWantItSoOrHaveNoBackpackYet(bool isWanted, bool hasBackpack, double seconds, double kept)
    {
        // Two boosts of 60 seconds run for 120 seconds in all when they start at once.
        var boost = new IncomeModyfierModel { CurrType = CurrencyType.Basic, Mul = 1, D = 60 };
        using var game = new ModelGame([new() { Id = 61, Type = ItemType.Modyfier, IncomeModyfier = boost }]);
        GameManager.Settings.IsAutoCollectIcomeModifierEnabled = isWanted;
        // A finished tutorial stands for having a backpack. Boosts are kept only in the second
        // case, where the setting is off and the tutorial is done.
        game.Player.IsTutorialFinished = hasBackpack;
        new Reward { ItemIdsAmount = new() { [61] = 2 } }.Claim(false, 1, false);
        Assert.Equal((seconds, kept), (GameManager.DynamicIncomeModyfiers.GetActiveModyfiers().Sum(static boost => boost.SecondsLeft()), game.Inventory.GetAmount(61)));
    }

    [Fact]
    public void RewardsAreSummedAndCutToWholeNumbers()
    {
        using var game = new ModelGame(Items);
        // Fractions are cut towards zero, not rounded down: 2.9 becomes 2, and -2.9 becomes -2
        // rather than -3.
        var reward = Reward.FromRewardModel(new RewardModel { Items = [new() { TemplateId = 1, Amount = 2.9 }, new() { TemplateId = 2, Amount = -2.9 }] });
        Assert.Equal(new Dictionary<int, double> { [1] = 2, [2] = -2 }, reward.ItemIdsAmount);
        reward.SumReward(new Reward { ItemIdsAmount = new() { [1] = 5, [3] = 1 } });
        // This takes entry 3 from 1 to 4 and makes no entry 4. The null that follows is ignored.
        reward.AddItem(Item.Create(4, 3));
        reward.AddItem(null);
        Assert.Equal(new Dictionary<int, double> { [1] = 7, [2] = -2, [3] = 4 }, reward.ItemIdsAmount);
    }

    /// <summary>
    /// The comparison minds upper and lower case, so "OK" is as wrong as an unknown word.
    /// </summary>
    [Theory]
    [InlineData("ok", RedeemCodeStatus.Ok)]
    [InlineData("claimed", RedeemCodeStatus.Claimed)]
    [InlineData("OK", RedeemCodeStatus.Wrong)]
    public void OnlyKnownAnswersToACouponCount(string status, RedeemCodeStatus expected) =>
        Assert.Equal(expected, new ReedemCode { Status = status }.GetStatus());

    /// <summary>The first entry wins with one more number than its weight.</summary>
    [Theory]
    [InlineData(0, 1)]
    [InlineData(10, 1)]
    [InlineData(11, 2)]
    [InlineData(40, 2)]
    public void ANumberDrawsALoot(long drawn, int item)
    {
        // The keys are the weights. The numbers 0 to 10 fall to the first entry, which makes
        // eleven, and 11 to 40 to the second, which makes thirty. As weights are dictionary keys,
        // two entries of one loot can't share the same weight.
        var loot = new Loot { ChanceToReward = new() { [10] = new() { [1] = 1 }, [30] = new() { [2] = 1 } } };
        Assert.Equal([item], loot.ChanceToReward[LootRule.Pick(loot.ChanceToReward.Keys, drawn)!.Value].Keys);
    }

    [Fact]
    public void PackagesOpenOneByOneOrTogetherAndOnlyWithContent()
    {
        var loot = new Loot { Id = 1, ChanceToReward = new() { [1] = new() { [1] = 10 } } };
        using var game = new ModelGame(Items, new GameSave { Loots = [loot] });
        var box = GameManager.Items.GetItem(80)!;
        // No box is owned yet, so opening all of them pays nothing.
        box.Open(true);
        Assert.Equal(0, game.Pocket.Jules.Amount);
        game.Inventory.AddItem(80, 4, 0);
        // False opens one box, 10 Jules with three boxes left. True then opens those three, which
        // makes 40.
        box.Open(false);
        Assert.Equal((10, 3), (game.Pocket.Jules.Amount, game.Inventory.GetAmount(80)));
        box.Open(true);
        Assert.Equal((40, 0), (game.Pocket.Jules.Amount, game.Inventory.GetAmount(80)));

        // No loot with id 9 exists in this save, so the boxes must stay in the inventory instead
        // of being used up for nothing.
        game.Inventory.AddItem(81, 2, 0);
        GameManager.Items.GetItem(81)!.Open(true);
        Assert.Equal(2, game.Inventory.GetAmount(81));
    }

    [Fact]
    public void AGiftIsForAFriendOrForWhoeverPlaysAlone()
    {
        using var game = new ModelGame(Items);
        var gift = GameManager.Items.GetItem(90)!;
        game.Inventory.AddItem(90, 3, 0);
        // Nobody is logged in, so the gift is opened for the player himself: one of three is used,
        // and its 10 Jules are paid.
        gift.Open(false);
        Assert.Equal((10, 2), (game.Pocket.Jules.Amount, game.Inventory.GetAmount(90)));
        // Now there is a friend who could receive it. Opening neither pays the player nor uses up
        // a gift, even when all are asked for.
        game.Login(new UserModel { UserId = "1", FriendIds = ["2"] });
        gift.Open(true);
        Assert.Equal((10, 2), (game.Pocket.Jules.Amount, game.Inventory.GetAmount(90)));
    }
}
