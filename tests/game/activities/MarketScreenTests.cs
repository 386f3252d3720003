/*
 * Checks how goods in two shop stalls are paid for: with gems, with a video ticket or by watching
 * a video. Each test builds its game with New(), which loads a basic stall and a bot stall into
 * GameManager.Shops, and then opens the shop popup and clicks by path or, in the last test, drives
 * a VideoRewardButtonBehaviour on its own. The tests that need the video good put its slot into
 * Player.ChosenShopSlots and refresh the shops before they open the popup. Purse, inventory and
 * alerts live in the running game, so the steps within a test build on each other.
 */
namespace Tarvello.Tests;

/// <summary>The stalls as the player sees them, and the button that pays with a video.</summary>
public sealed class MarketScreenTests
{
    private const int Gems = 3;
    private const int Bone = 24;
    private const int Bot = 50;
    private const string Stall = "Stalls/BasicShop";

    /// <summary>
    /// The gems are counted so that each step just succeeds or just fails: 12 - 10 for the good
    /// leaves 2, too few for a restock at 10; 2 + 8 pays for that restock and leaves 0, too few for
    /// the second good.
    /// </summary>
    [Fact]
    public void AGoodIsBoughtForItsPriceAndThenRests()
    {
        using var game = New();
        GameManager.Pocket.Premium.Initialize(12);
        game.Show(PopAbleType.Shop, TargetPlace.GameShopBasic);
        Assert.Equal(("10", true), (Price(game), game.IsEnabled($"{Stall}/Fossil/Buy")));
        game.Click($"{Stall}/Fossil/Buy");
        Assert.Equal((1, "Sold out", false), (game.Model.Inventory.GetAmount(Bone), game.Text($"{Stall}/Fossil/Sold Out"), game.IsShown($"{Stall}/Fossil/Buy")));

        game.Click($"{Stall}/Restock");
        Assert.Contains("NOT_ENOUGH_GEMS_ALERT", game.Model.Alerts);
        GameManager.Pocket.Premium.AddSingle(8, true, false, Family.Unknown);
        game.Click($"{Stall}/Restock");
        // The first eleven characters are the words; the price stands at the end. It is 20 now,
        // because the first entry of GameShopRefreshGemsCost is used up and the second one counts.
        Assert.Equal(("10", "RESTOCK NOW"), (Price(game), game.Text($"{Stall}/Restock")[..11]));
        Assert.EndsWith("20", game.Text($"{Stall}/Restock"), StringComparison.Ordinal);
        // Without this the earlier alert would still be in the list, and Assert.Single below would
        // fail.
        game.Model.Alerts.Clear();
        game.Click($"{Stall}/Fossil/Buy");
        Assert.Equal(("NOT_ENOUGH_GEMS_ALERT", 1), (Assert.Single(game.Model.Alerts), game.Model.Inventory.GetAmount(Bone)));
    }

    /// <summary>Whoever wants gems stands among them, wherever he was before.</summary>
    [Fact]
    public void ThePlusAtTheGemsLeadsToThem()
    {
        using var game = New();
        game.Show(PopAbleType.Shop, TargetPlace.GameShopAvatars);
        GameMaster.PopupManager.Hide();
        game.Wait(0.5);
        GameMaster.SceneManager.ShowShop();
        game.Wait(0.5);
        // The tab that is open cannot be pressed, so a disabled SHOP_TREASURES beside an enabled
        // SHOP_AVATARS shows that ShowShop did not return to the tab seen last.
        Assert.Equal((false, true), (game.IsEnabled("Tabs/SHOP_TREASURES"), game.IsEnabled("Tabs/SHOP_AVATARS")));
    }

    /// <summary>
    /// A ticket is spent on a bot only after the question: "No" leaves both tickets and brings
    /// nothing, "Yes" turns one ticket into one bot.
    /// </summary>
    [Theory]
    [InlineData("No", 2, 0)]
    [InlineData("Yes", 1, 1)]
    public void ATicketPaysForABotAfterAYes(string answer, double tickets, double bots)
    {
        using var game = New();
        game.Model.Inventory.AddItem(ScreensGame.VideoTicket, 2, 0);
        game.Show(PopAbleType.Shop, TargetPlace.GameShopBasic);
        game.Click("Bots/1 Bots/Buy");
        game.Wait(0.3);
        game.Click($"Question/{answer}");
        Assert.Equal((tickets, bots), (game.Model.Inventory.GetAmount(ScreensGame.VideoTicket), game.Model.Inventory.GetAmount(Bot)));
        // The bot stall has one slot, so the places for 3 and 7 bots must stay hidden.
        Assert.Equal((false, false), (game.IsShown("Bots/3 Bots"), game.IsShown("Bots/7 Bots")));
    }

    [Fact]
    public void AVideoPaysForAGood()
    {
        using var game = New();
        // Videos can be had only after this call and some time to load; the tests that pay with a
        // ticket leave it out.
        GameMaster.MaxSdkAdsManager!.Initialize(null);
        game.Wait(2);
        // Slot 2 is the video good. It has no chance in the draw, so it is chosen by hand, and the
        // Refresh with the same data makes the stall take up the choice.
        GameManager.Player.ChosenShopSlots = new() { [GameShopType.BasicShop] = [2] };
        GameManager.Shops.Refresh(GameManager.Shops.Data);
        game.Show(PopAbleType.Shop, TargetPlace.GameShopBasic);
        game.Click($"{Stall}/Fossil/Buy");
        // The click only starts the video. The five bones come when it has ended, which the eight
        // seconds below leave time for.
        Assert.Equal(0, game.Model.Inventory.GetAmount(Bone));
        game.Wait(8);
        Assert.Equal((5, "Sold out"), (game.Model.Inventory.GetAmount(Bone), game.Text($"{Stall}/Fossil/Sold Out")));
    }

    [Fact]
    public void ATicketPaysForAGoodAtOnce()
    {
        using var game = New();
        game.Model.Inventory.AddItem(ScreensGame.VideoTicket, 2, 0);
        GameManager.Player.ChosenShopSlots = new() { [GameShopType.BasicShop] = [2] };
        GameManager.Shops.Refresh(GameManager.Shops.Data);
        game.Show(PopAbleType.Shop, TargetPlace.GameShopBasic);
        Assert.EndsWith("You have 2", game.Text($"{Stall}/Fossil/Buy"), StringComparison.Ordinal);
        game.Click($"{Stall}/Fossil/Buy");
        // There is no wait and no question between the click and this check, unlike with the bots:
        // the ticket goes and the goods come within the click.
        Assert.Equal((5, 1), (game.Model.Inventory.GetAmount(Bone), game.Model.Inventory.GetAmount(ScreensGame.VideoTicket)));
    }

    [Fact]
    public void TheVideoButtonTakesATicketFirstAndRestsBetweenTwo()
    {
        using var game = New();
        game.Model.Inventory.AddItem(ScreensGame.VideoTicket, 1, 0);
        // The lambda given to Setup reads this variable on each call, so setting it to 0 later
        // ends the rest without another Setup.
        var (cooldown, heard) = (90, new List<bool>());
        var button = new VideoRewardButtonBehaviour();
        Scenes.Keep(button.Create("Free Spin").Size(200, 60));
        // Before Setup there is nobody to tell about the reward, so the click has to end in a log
        // line and not in an exception.
        button.OnClick();
        Assert.Contains(game.Model.Log, static line => line.Contains("_onVideoFinished is null", StringComparison.Ordinal));

        button.Setup("SPIN", heard.Add, "spin", () => cooldown);
        button.OnClick();
        // During the rest a click gives an alert and no reward. The only ticket is kept too, since
        // it still pays further down.
        Assert.Equal(("NEXT_AD_COOLDOWN", true, 0), (Assert.Single(game.Model.Alerts), button._isCooldownActive.Value, heard.Count));
        cooldown = 0;
        game.Wait(0.1);
        Assert.False(button._isCooldownActive.Value || button._button.IsEnabled, "It waits for a video, whatever the player holds.");
        // OnClick is called directly, so the disabled button does not hold it back. The ticket
        // pays, and the callback hears true at once.
        button.OnClick();
        Assert.Equal((true, 0), (Assert.Single(heard), game.Model.Inventory.GetAmount(ScreensGame.VideoTicket)));

        // The ticket is gone, so from here only a video can pay; the button becomes enabled once
        // one is loaded.
        GameMaster.MaxSdkAdsManager!.Initialize(null);
        game.Wait(2);
        Assert.True(button._button.IsEnabled);
        button.OnClick();
        game.Wait(8);
        Assert.Equal([true, true], heard);
    }

    /// <summary>It stands in the button, behind its picture.</summary>
    private static string Price(ScreensGame game) => game.Text($"{Stall}/Fossil/Buy").Split(' ')[^1]
        .Replace("<color=#FFB4C0>", "", StringComparison.Ordinal).Replace("</color>", "", StringComparison.Ordinal);

    private static ScreensGame New()
    {
        var game = new ScreensGame(ages: [new() { Id = 1, Type = AgeType.Archean }], items: [new() { Id = Bone, NameTag = "ITEM_FOSSIL" }, new() { Id = Bot, NameTag = "ITEM_TAPPING_BOT" }]);
        GameManager.Config.GameShopRefreshGemsCost = [10, 20];
        GameManager.Shops.Refresh(new GameShopConfigurations
        {
            GameShops =
            [
                new()
                {
                    // One slot of the two is drawn. Chance = 0 on the second leaves the gem good
                    // as the one on sale, which the test with the gems relies on.
                    Type = GameShopType.BasicShop, AreSlotsRandomized = true, NumberOfSlotsToChoose = 1, RefreshTime = 3600, IsAbleToBeRefreshedByGems = true,
                    Slots =
                    [
                        new() { Id = 1, ToBuy = new() { TemplateId = Bone, Amount = 1 }, PriceModel = new() { TemplateId = Gems, Amount = 10 } },
                        new() { Id = 2, Chance = 0, ToBuy = new() { TemplateId = Bone, Amount = 5 }, IsForVideo = true },
                    ],
                },
                new()
                {
                    Type = GameShopType.AutoBot, AreSlotsRandomized = true, NumberOfSlotsToChoose = 1, RefreshTime = 3600,
                    Slots = [new() { Id = 10001, ToBuy = new() { TemplateId = Bot, Amount = 1 }, IsForVideo = true }],
                },
            ],
        });
        game.Wait(0.1);
        return game;
    }
}
