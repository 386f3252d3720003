namespace Tarvello.Tests;

/// <summary>What the player owns, what he does with it, and how he is shown what he gets.</summary>
public sealed class ItemScreenTests
{
    private const int Berries = 12;
    private const int Box = 40;
    private const int Chest = 41;

    [Fact]
    public void WhatIsNewShinesUntilTheNextOpening()
    {
        using var game = New();
        game.Model.Inventory.AddItem(Berries, 3, 0);
        Assert.Equal(1, BadgeActions.NotSeenItems());
        foreach (var isNew in (ReadOnlySpan<bool>)[true, false])
        {
            game.Show(PopAbleType.Character);
            Assert.Equal(("x3", isNew, 0), (game.Text("Berries/Amount"), game.IsShown("Berries/Light"), BadgeActions.NotSeenItems()));
            GameMaster.PopupManager.Hide(PopAbleType.Character);
            game.Wait(0.5);
        }
    }

    [Theory]
    [InlineData(ScreensGame.JulesBoost, 10, true, "USE", "USE 00:05:00")]
    [InlineData(ScreensGame.JulesBoost, 1, true, "USE", null)]
    [InlineData(ScreensGame.JulesBoost, 10, false, null, null)]
    [InlineData(Box, 4, true, "OPEN", "OPEN ALL 4")]
    [InlineData(Box, 1, true, "OPEN", null)]
    [InlineData(Berries, 5, true, "GO TO CRAFTS", null)]
    [InlineData(ScreensGame.VideoTicket, 5, true, null, null)]
    public void AnItemOffersWhatCanBeDoneWithIt(int id, double amount, bool fromInventory, string? first, string? second)
    {
        using var game = New();
        game.Model.Inventory.AddItem(id, amount, 0);
        Item.Create(amount, id).ShowPopup(fromInventory);
        game.Wait(0.5);
        Assert.Equal((first, second), (TextOf("Board/Use"), TextOf("Board/Use Many")));

        string? TextOf(string button) => game.IsShown(button) ? game.Text(button) : null;
    }

    [Theory]
    [InlineData(0.05f, 9, 60)]
    [InlineData(0.55f, 5, 300)]
    [InlineData(1, 0, 600)]
    public void TheSliderSaysHowManyBoostsRun(float slider, double left, double seconds)
    {
        using var game = New();
        game.Model.Inventory.AddItem(ScreensGame.JulesBoost, 10, 0);
        Item.Create(10, ScreensGame.JulesBoost).ShowPopup(true);
        game.Wait(0.5);
        game.Find("Board/Choose").GetInChildren<Slider>().First().Value = slider;
        Assert.Equal("USE " + StringFormat.Stoper(seconds, false), game.Text("Board/Use Many"));
        game.Click("Board/Use Many");
        Assert.Equal((left, false), (game.Model.Inventory.GetAmount(ScreensGame.JulesBoost), game.IsShown("Item Window")));
    }

    [Fact]
    public void EachThingIsShownAloneAndHeldAsLongAsItAsks()
    {
        using var game = New();
        EventManager.OnItemClaimed.Invoke(Item.Create(1, Chest)!, 1);
        EventManager.OnItemClaimed.Invoke(Item.Create(1, Berries)!, 1500);
        game.Wait(0.1);
        Assert.Equal(("Treasure chest", "", true), (game.Text("Reward/Light/Name"), game.Text("Reward/Light/Amount"), game.IsShown("Sun/Sunrays")));
        game.Click("Reward/Light/Dusk");
        Assert.Equal("Treasure chest", game.Text("Reward/Light/Name"));
        game.Wait(0.5);
        game.Click("Reward/Light/Dusk");
        Assert.Equal(("Berries", "x1.5k", false), (game.Text("Reward/Light/Name"), game.Text("Reward/Light/Amount"), game.IsShown("Sun/Sunrays")));
        game.Click("Reward/Light/Dusk");
        game.Wait(0.5);
        Assert.False(game.IsShown("Reward/Light"));
    }

    [Fact]
    public void AGainWaitsUntilTheScreenThatTellsOfOneIsClosed()
    {
        using var game = New();
        game.Show(PopAbleType.PassiveIncomePopup);
        EventManager.OnItemClaimed.Invoke(Item.Create(1, Berries)!, 2);
        game.Wait(0.3);
        Assert.False(game.IsShown("Reward/Light"));
        GameMaster.PopupManager.Hide(PopAbleType.PassiveIncomePopup);
        game.Wait(0.5);
        Assert.True(game.IsShown("Reward/Light"));
    }

    private static ScreensGame New() => new(ages: [new() { Id = 1, Type = AgeType.Archean }], items:
    [
        new() { Id = Berries, NameTag = "ITEM_BERRIES", Target = TargetPlace.Craft },
        new() { Id = Box, Type = ItemType.Package, NameTag = "ITEM_SMALL_BOX" },
        new() { Id = Chest, Type = ItemType.Package, NameTag = "ITEM_TREASURE_CHEST", RewardPopOffsetTime = 0.5 },
    ]);
}
