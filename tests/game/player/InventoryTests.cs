/*
 * Checks how the inventory counts items, lets timed ones run out and drops unknown ones. Timed
 * items share one end per id, which AddItem extends and Loop compares with the clock. Loop runs
 * through EventManager once RegisterEvents was called, or is called directly. Timer keeps the
 * server's time beside the local clock, which decides whether a remaining time is believed.
 */
namespace Tarvello.Tests;

public sealed class InventoryTests
{
    private static readonly ItemModel[] Items =
    [
        new() { Id = 50, NameTag = "Bot", Type = ItemType.AutoClickBot, IsTimeValid = true, ValiditySeconds = 3600 },
        new() { Id = 60, NameTag = "Stone" },
        new() { Id = 118, NameTag = "Gone" },
    ];

    [Fact]
    public void TimeIsAddedToWhatIsLeftOfIt()
    {
        using var game = new ModelGame(Items);
        game.Inventory.RegisterEvents();
        game.Inventory.AddItem(50, 1, 100);
        game.Inventory.AddItem(50, 3, 3 * 3600);
        // The 100 seconds left and the 3 * 3600 added make 10,900. All four bots share this end
        // and vanish together when it is reached.
        Assert.Equal(10_900, game.Inventory.SecondsLeft(50));
        game.Clock.Advance(10_899);
        EventManager.Loop.Invoke();
        Assert.Equal(4, game.Inventory.GetAmount(50));
        game.Clock.Advance(1);
        EventManager.Loop.Invoke();
        Assert.Equal((0, 0), (game.Inventory.GetAmount(50), game.Inventory.SecondsLeft(50)));
        Assert.Empty(game.Inventory.GetItems());
        game.Clock.Advance(5000);
        // The old end lies 5000 seconds back and is not built upon: the new hour starts now.
        game.Inventory.AddItem(50, 1, 3600);
        Assert.Equal(3600, game.Inventory.SecondsLeft(50));
    }

    [Fact]
    public void WhatCameWhileTheClockRanAheadLastsAsLongAsItShould()
    {
        using var game = new ModelGame(Items);
        game.Inventory.AddItem(50, 1, 3600);
        game.Clock.Advance(30 * 86400);
        game.Inventory.Loop();
        game.Inventory.AddItem(50, 2, 7200);
        game.Clock.Advance(-30 * 86400);
        game.Inventory.Loop();
        // The end was set 30 days ahead, so with the clock put back the bot seems to last that
        // much longer. Until the server's time is known, this is left alone.
        Assert.Equal((30 * 86400) + 7200, game.Inventory.SecondsLeft(50));
        // Now it is clear that it was not the server's clock that leapt.
        Timer.UpdateServerTimestamp(Timer.Timestamp());
        game.Inventory.Loop();
        Assert.Equal((2, 7200), (game.Inventory.GetAmount(50), game.Inventory.SecondsLeft(50)));
        // A visit to a server whose clock is behind takes nothing of it.
        Timer.UpdateServerTimestamp(Timer.Timestamp() - 20_000);
        game.Inventory.Loop();
        Timer.UpdateServerTimestamp(Timer.Timestamp());
        Assert.Equal(7200, game.Inventory.SecondsLeft(50));
    }

    [Fact]
    public void WhatIsSpentIsGone()
    {
        using var game = new ModelGame(Items);
        Assert.False(game.Inventory.IsEnough(60, 0));
        game.Inventory.AddItem(60, 5, 0);
        // Zero of an item that is not owned is enough here, while the same question was answered
        // with no when the inventory was still empty.
        Assert.True(game.Inventory.IsEnough(77, 0));
        game.Inventory.Spend(60, 2);
        Assert.Equal(3, Assert.Single(game.Inventory.GetItems()).Amount);
        // Spending 4 of 3 is not refused: the item is removed and a message is logged.
        game.Inventory.Spend(60, 4);
        Assert.Empty(game.Inventory.GetItems());
        Assert.Equal("Item amount, after removing, is now smaller than zero", Assert.Single(game.Log));
        // No template has the id 999, so nothing is added.
        game.Inventory.AddItem(999, 1, 0);
        Assert.Empty(game.Inventory.ItemIdToAmount!);
    }

    [Fact]
    public void AnInstalledSaveLosesWhatTheGameNoLongerHas()
    {
        var player = new Player { SaveAbleInventory = new Inventory { ItemIdToAmount = new() { [118] = 2, [60] = 1, [999] = 1, [50] = 0 } } };
        using var game = new ModelGame(Items, new GameSave { Player = player });
        // Installing the save drops 118 although it has a template here, but keeps 999, which has
        // none, and 50, whose amount is 0.
        Assert.Equal([60, 999, 50], game.Inventory.ItemIdToAmount!.Keys);
        // Until the game plays, an id without a template may still get one.
        Assert.Equal([60], game.Inventory.GetItems().Select(static item => item.Id));
        // GetItems has removed the entry with amount 0. It left 999 in the dictionary and only
        // skipped it in its result.
        Assert.Equal([60, 999], game.Inventory.ItemIdToAmount!.Keys);
    }
}
