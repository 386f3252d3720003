/*
 * Checks the shops that sell for the game's currencies, on a static GameManager that each test
 * fills by building its own game. Most tests hand one small shop to New, move the model clock and
 * then call Shops.Loop, which is where a shop notices that time has passed. Slot gives the goods
 * one common price, so the sums in the assertions can be worked out by hand. Two tests walk
 * through the shipped content instead, and the last one kills a whole played game around a
 * purchase.
 */
using Newtonsoft.Json;

namespace Tarvello.Tests;

/// <summary>The shops that sell for the game's own currencies.</summary>
public sealed class GameShopTests
{
    private const int Gems = 3;
    private const int Bone = 24;
    /// <summary>
    /// First of three avatar ids in a row: New registers 200, 201 and 202, and the avatar test
    /// sells them from slots 1, 2 and 3.
    /// </summary>
    private const int Face = 200;

    /// <summary>
    /// Looked up at each use, because the shop must come from the game that runs now: Refresh,
    /// ReInitialize and a new Play can all change what GameManager holds.
    /// </summary>
    private static GameShop Stall => GameManager.Shops.GetShopOfType(GameShopType.BasicShop)!;

    /// <summary>
    /// With room for two of the four goods a restock shows two. Room for nine shows all four, since
    /// no good may fill a second place.
    /// </summary>
    [Theory]
    [InlineData(2, 2)]
    [InlineData(9, 4)]
    public void ARestockDrawsOtherGoodsEachOnce(int room, int drawn)
    {
        using var game = New(new() { AreSlotsRandomized = true, NumberOfSlotsToChoose = room, RefreshTime = 3600, Slots = [Slot(1), Slot(2), Slot(3), Slot(4)] });
        var seen = new HashSet<int>();
        // Sixty rounds make the check on seen dependable: if two of four goods are drawn evenly, a
        // given good stays away from all of them with a chance of one in 2 to the power of 60.
        for (var restock = 0; restock < 60; restock++)
        {
            GameManager.Shops.Loop();
            var ids = Stall.ActiveSlots.ConvertAll(static slot => slot.Id);
            Assert.Equal((drawn, drawn), (ids.Count, ids.Distinct().Count()));
            seen.UnionWith(ids);
            // Exactly one RefreshTime, so the next Loop finds a restock due.
            game.Clock.Advance(3600);
        }

        Assert.Equal(4, seen.Count);
    }

    [Fact]
    public void AGoodIsSoldOnceUntilTheNextRestock()
    {
        // Two places for two goods put both on sale whatever the draw, so the test may pick its
        // slots by their position in Slots.
        using var game = New(new() { AreSlotsRandomized = true, NumberOfSlotsToChoose = 2, RefreshTime = 3600, Slots = [Slot(1), Slot(2, isUnlimited: true)] });
        game.Pocket.Premium.Initialize(100);
        GameManager.Shops.Loop();
        var (single, endless) = (Stall.Slots[0], Stall.Slots[1]);
        // The array is filled from left to right, so the refused second purchase of the single
        // good comes before the two of the unlimited one.
        Assert.Equal([true, false, true, true], new[] { single.Buy(), single.Buy(), endless.Buy(), endless.Buy() });
        // Three of the four purchases succeed at 10 each: 100 - 30 leaves 70, and three bones are
        // in the bag.
        Assert.Equal((3, 70, true, false), (game.Inventory.GetAmount(Bone), game.Pocket.Premium.Amount, single.IsSoldout(), endless.IsSoldout()));
        // One second short of the restock: Loop must leave the sold good sold. The next second
        // brings the restock, and the same slot object must then report itself as for sale.
        game.Clock.Advance(3599);
        GameManager.Shops.Loop();
        Assert.Equal((1, true), (Stall.SecondsLeftToRefresh(), single.IsSoldout()));
        game.Clock.Advance(1);
        GameManager.Shops.Loop();
        Assert.Equal((3600, false), (Stall.SecondsLeftToRefresh(), single.IsSoldout()));
    }

    [Fact]
    public void EachEarlyRestockOfADayCostsMore()
    {
        using var game = New(new() { AreSlotsRandomized = true, NumberOfSlotsToChoose = 1, RefreshTime = 3600, IsAbleToBeRefreshedByGems = true, Slots = [Slot(1)] });
        GameManager.Config.GameShopRefreshGemsCost = [10, 20, 40];
        game.Pocket.Premium.Initialize(115);
        // The first Loop runs before the handler is attached, so the list holds only what the paid
        // restocks announce.
        GameManager.Shops.Loop();
        var announced = new List<int>();
        EventManager.OnGameShopRefreshed += () => announced.Add(Stall.GetGemsRefreshPrice());
        // Starting at 115, the restocks cost 10, 20, 40 and 40, since the last price repeats once
        // the list is used up. That leaves 5, so the fifth try is refused: it raises an alert,
        // announces nothing and takes nothing. Each announcement already shows the price of the
        // next restock, which is why the list starts with 20.
        for (var i = 0; i < 5; i++)
            Stall.Refresh(forGems: true);
        Assert.Equal([20, 40, 40, 40], announced);
        Assert.Equal((5, "NOT_ENOUGH_GEMS_ALERT"), (game.Pocket.Premium.Amount, Assert.Single(game.Alerts)));

        // The server's clock corrects the device's by a few seconds: no new day.
        Timer.UpdateServerTimestamp(Timer.Timestamp() + 5);
        GameManager.Shops.Loop();
        Assert.Equal(40, Stall.GetGemsRefreshPrice());
        // Neither is a clock that goes back and forth again.
        game.Clock.Advance(-86400);
        GameManager.Shops.Loop();
        Assert.Equal(40, Stall.GetGemsRefreshPrice());
        // Counted from the time that the last Loop saw, this is a full day forward, and the price
        // list starts again at 10.
        game.Clock.Advance(86400);
        GameManager.Shops.Loop();
        Assert.Equal(10, Stall.GetGemsRefreshPrice());
    }

    [Fact]
    public void AClockThatWasSetBackMakesNobodyWaitForYears()
    {
        using var game = New(new() { AreSlotsRandomized = true, NumberOfSlotsToChoose = 1, RefreshTime = 3600, Slots = [Slot(1)] });
        game.Pocket.Premium.Initialize(100);
        // The restock that this Loop plans lies a year and an hour ahead of the time to which the
        // clock returns below.
        game.Clock.Advance(365 * 86400);
        GameManager.Shops.Loop();
        Assert.True(Stall.Slots[0].Buy());
        game.Clock.Advance(-365 * 86400);
        GameManager.Shops.Loop();
        // Without a limit the wait would be 31,536,000 + 3600 seconds. It must be one RefreshTime
        // at most, and the good stays sold out, so turning the clock back brings no fresh goods
        // either.
        Assert.Equal((3600, true), (Stall.SecondsLeftToRefresh(), Stall.Slots[0].IsSoldout()));
    }

    [Fact]
    public void AnotherDevicesSaveBringsItsGoodsAndItsPurchases()
    {
        using var game = New(new() { AreSlotsRandomized = true, NumberOfSlotsToChoose = 1, RefreshTime = 3600, Slots = [Slot(1), Slot(2)] });
        GameManager.Shops.Loop();
        // Kept as a plain number, because the shop's state is replaced below. The ids are 1 and 2,
        // so 3 - here is the good that this device did not draw.
        var here = Stall.ActiveSlots.Single().Id;
        // The trip through JSON makes a separate copy, so the changes below reach the game only
        // through ReInitialize. ChosenShopSlots is there to be changed because Loop has already
        // drawn.
        var save = JsonConvert.DeserializeObject<GameSave>(JsonConvert.SerializeObject(GameManager.Save))!;
        save.Player.ChosenShopSlots![GameShopType.BasicShop] = [3 - here];
        save.Player.BoughtShopSlots = new() { [GameShopType.BasicShop] = [3 - here] };
        GameManager.ReInitialize(save);
        // The clock has not moved, so no restock is due and this Loop must keep the choice that
        // came with the save.
        GameManager.Shops.Loop();
        Assert.Equal((3 - here, true), (Stall.ActiveSlots.Single().Id, Stall.ActiveSlots.Single().IsSoldout()));
    }

    [Fact]
    public void AFaceThatIsOwnedStandsBehindThoseForSale()
    {
        // This shop sets neither a random draw nor a refresh time, so all its slots are on display
        // without a Loop.
        using var game = New(new() { Type = GameShopType.Avatars, Slots = [Slot(1, Face), Slot(2, Face + 1), Slot(3, Face + 2)] });
        game.Pocket.Premium.Initialize(100);
        var shop = GameManager.Shops.GetShopOfType(GameShopType.Avatars)!;
        Assert.Equal([3, 2, 1], shop.ActiveSlots.ConvertAll(static slot => slot.Id));
        // The first purchase makes slot 3's avatar the player's own, so the second is refused and
        // the purse falls only once, from 100 to 90.
        Assert.Equal([true, false], new[] { shop.Slots[2].Buy(), shop.Slots[2].Buy() });
        Assert.Equal((90, 1, 0), (game.Pocket.Premium.Amount, shop.SecondsLeftToRefresh(), shop.GetGemsRefreshPrice()));
        GameManager.Shops.Refresh(GameManager.Shops.Data);
        // The order is not expected to change during the purchase but after the shops are set up
        // again: slot 3 moves from the front to the back, and the others keep their order. The
        // shop is fetched anew for that reason.
        Assert.Equal([2, 1, 3], GameManager.Shops.GetShopOfType(GameShopType.Avatars)!.ActiveSlots.ConvertAll(static slot => slot.Id));
    }

    [Fact]
    public void TheStallShowsNoGoodTwiceAndTheGemsStallHasNothingElse()
    {
        using var game = new ModelGame(authored: ScriptableObjectConfigsManager.FromContent(), save: JsonConvert.DeserializeObject<GameSave>(GameContent.DefaultGameData));
        // The second number counts different items, not slots: the basic shop must show six of
        // them, while all slots of the gems shop sell one and the same item.
        foreach (var (type, goods) in new[] { (GameShopType.BasicShop, 6), (GameShopType.GemsShop, 1) })
        {
            var shop = GameManager.Shops.GetShopOfType(type)!;
            for (var restocks = 0; restocks < 40; restocks++)
            {
                // A restock that is not paid for needs neither gems nor a step of the clock, so
                // forty draws can follow each other at once.
                shop.Refresh(forGems: false);
                Assert.Equal((shop.NumberOfSlotsToChoose, goods), (shop.ActiveSlots.Count, shop.ActiveSlots.DistinctBy(static slot => slot.ToBuy!.Id).Count()));
            }
        }
    }

    /// <summary>Nothing is refused without its reason, and nothing costs or gives anything else than it says.</summary>
    [Fact]
    public void EverythingOnSaleCanBeBoughtByWhoeverHasItsPrice()
    {
        using var game = new ModelGame(authored: ScriptableObjectConfigsManager.FromContent(), save: JsonConvert.DeserializeObject<GameSave>(GameContent.DefaultGameData));
        GameManager.Settings.IsAutoCollectIcomeModifierEnabled = false;
        GameManager.EnableUpdate();
        // Without this count an empty list of shops would pass the loop below unnoticed.
        Assert.Equal(5, GameManager.Shops.Shops.Count);
        foreach (var shop in GameManager.Shops.Shops)
        {
            // As if this restock had brought all of them.
            shop.Refresh(forGems: false);
            (game.Player.ChosenShopSlots ??= [])[shop.ShopType] = shop.Slots.ConvertAll(static slot => slot.Id);
            foreach (var slot in shop.Slots)
            {
                var (good, price) = (slot.ToBuy!, slot.Price);
                // Leaves only this slot's refusal for Assert.Single to count.
                game.Alerts.Clear();
                if (price != null)
                {
                    // With an empty purse the purchase must fail with exactly one alert. Then the
                    // player is given the price once, so the purchase below has to work with that
                    // alone.
                    Take(price);
                    Assert.False(slot.Buy(), $"{shop.ShopType} {slot.Id} sells for nothing.");
                    Assert.Single(game.Alerts);
                    Reward.ClaimItem(price, 1, true);
                }

                // Measured after the refusal and the refill, so the differences below belong to
                // the one successful purchase. A slot without a price counts as 0 on both sides.
                var (before, purse) = (good.GetOwnedAmount(), price?.GetOwnedAmount() ?? 0);
                Assert.True(slot.Buy(), $"{shop.ShopType} {slot.Id} can't be bought.");
                Assert.Equal((good.Amount, price?.Amount ?? 0), (good.GetOwnedAmount() - before, purse - (price?.GetOwnedAmount() ?? 0)));
                // For a limited slot the second Buy is really tried, and must be refused. An
                // unlimited slot stops at the first condition and is not bought again.
                Assert.True(slot.Data.IsUnlimited || (slot.IsSoldout() && !slot.Buy()), $"{shop.ShopType} {slot.Id} is sold twice.");
            }
        }

        static void Take(Item item)
        {
            // Currencies are spent from their own purse, everything else from the inventory that
            // holds the item. Both are emptied completely, whatever the price is.
            if (GameManager.Items.GetCurrencyOfItem(item.Id) is { } currency)
                currency.Spend(currency.Amount);
            else
                item.GetInventory()!.Spend(item.Id, item.GetOwnedAmount());
        }
    }

    [Fact]
    public void APurchaseIsMadeOrNotWheneverTheGameIsKilled()
    {
        using var game = new PlayedGame().Play();
        // Frames that pass between the purchase and the kill, from none at all to enough for the
        // save to be written.
        foreach (var frames in new[] { 0, 1, 2, 30 })
        {
            // Makes the slot available again after an earlier round may have sold it.
            Stall.Refresh(forGems: false);
            var (player, slot) = (GameManager.Player, Stall.Slots.Find(static slot => slot.Price?.Id == Gems)!);
            player.ChosenShopSlots![GameShopType.BasicShop] = [slot.Id];
            // Drops what earlier rounds have brought, so that the owned amount after the restart
            // speaks of this purchase alone.
            player.SaveAbleInventory = null;
            GameManager.Pocket.Premium.Spend(GameManager.Pocket.Premium.Amount);
            // The purse holds exactly the price, so after the restart an amount of 0 means paid
            // and any other means not paid.
            GameManager.Pocket.Premium.AddSingle(slot.Price!.Amount, true, false, Family.Unknown);
            // The state before the purchase has to be saved first, since that is what the game
            // must fall back to if the kill comes too early.
            GameManager.SaveImmediate();
            game.Frame();

            Assert.True(slot.Buy());
            for (var i = 0; i < frames; i++)
                game.Frame();
            game.Kill();
            game.Play();
            // The old slot belongs to the killed game and is used only for its id. The assignment
            // happens after Find has returned, so the lambda still compares with the old one.
            slot = Stall.Slots.Find(again => again.Id == slot.Id)!;
            var left = (GameManager.Pocket.Premium.Amount == 0, slot.ToBuy!.GetOwnedAmount() == slot.ToBuy.Amount, slot.IsSoldout());
            // All three or none: (true, false, true), for instance, would be a good that is paid
            // for and lost.
            Assert.True(left is (true, true, true) or (false, false, false), $"Killed after {frames} frames: {left} are paid, there and gone from the shop.");
            // A game that saved nothing would pass the check above each time, so after thirty
            // frames the purchase has to be there.
            Assert.True(frames < 30 || left.Item1, "Nothing was saved.");
        }
    }

    private static GameShopSlotModel Slot(int id, int good = Bone, bool isUnlimited = false) => new()
    {
        Id = id, IsUnlimited = isUnlimited, ToBuy = new() { TemplateId = good, Amount = 1 }, PriceModel = new() { TemplateId = Gems, Amount = 10 },
    };

    private static ModelGame New(GameShopConfigurationModel shop)
    {
        var game = new ModelGame(
        [
            new() { Id = Bone }, new() { Id = Face, Type = ItemType.Avatar }, new() { Id = Face + 1, Type = ItemType.Avatar }, new() { Id = Face + 2, Type = ItemType.Avatar },
        ]);
        // A test that names no type gets the basic shop, which is the one that Stall looks for.
        // This changes the caller's own object.
        if (shop.Type == GameShopType.Unknown)
            shop.Type = GameShopType.BasicShop;
        // Replaces the shops with the single one under test before updates are switched on.
        GameManager.Shops.Refresh(new GameShopConfigurations { GameShops = [shop] });
        GameManager.EnableUpdate();
        return game;
    }
}
