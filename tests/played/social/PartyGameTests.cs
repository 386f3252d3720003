namespace Tarvello.Tests;

/// <summary>The whole game at a party on its server, with somebody else at the same pot.</summary>
public sealed class PartyGameTests
{
    private static GuildParty Party => GameManager.Backend.GuildParty;

    private static Inventory Bag => GameManager.Player.GetInventory();

    [Fact]
    public void APartyIsOpenedCookedAndPaidForOnceAndItsRewardIsClaimedOnce()
    {
        using var game = new PlayedGame().Play();
        GameManager.Pocket.Premium.Initialize(1000);
        Until(game, static () => GameManager.Backend.IsLoggedIn, "Nobody logs in.");
        GameManager.Backend.Guilds.CreateGuild("Soup and Company", "Bring a spoon.", "SOUP", GuildEmblems.BaseEmblem, new GuildSettingsModel { IsFreeToJoin = true }, null);
        Until(game, static () => GameManager.Backend.Guilds.MyGuild != null && Party.Ingredients is { Count: > 0 }, "There is no plan for a party.");
        // In the last hour of a day no party begins anywhere, also not in a test.
        if (Party.SecondsLeftTillOpeningIsPossible <= 0)
            return;
        var guest = OtherPlayer.Join("Guest");
        guest.Get("users/guilds/join", ("guildId", GameManager.Backend.Guilds.MyGuild!.GuildId));
        GameMaster.Settings.IsStoreNoticeAccepted = true;
        GameManager.SpecialOffersManager.GetGuildPartyOffer()!.Buy();
        Until(game, static () => Bag.GetAmount(430) > 0, "The basket is empty.");
        // A second helping waits for something to eat, and one is enough.
        Bag.AddItem(430, 3 - Bag.GetAmount(430), 0);
        GameManager.Items.GetItem(430)!.BoostTheParty();
        Assert.Equal((3, false), (Bag.GetAmount(430), Party.IsBoosted));
        Party.OpenParty(null);
        Until(game, static () => Party.IsActive, "The party doesn't begin.");
        Screens.Open(PopAbleType.GuildPartyPopup);
        game.Wait(1);
        GameMaster.PopupManager.GetCurrentPopup<GuildPartyPopupBehaviour>()!.OnClickSpecialOffer();
        game.Wait(0.5);
        GameMaster.PopupManager.GetCurrentPopup<ConfirmPopup>()!.OnClickYes();
        game.Wait(0.5);
        GameManager.Items.GetItem(430)!.BoostTheParty();
        Assert.Equal((2, true), (Bag.GetAmount(430), Party.IsBoosted));
        Assert.Equal(1, WaterInPot());

        var ingredient = Party.Ingredients!.Find(static one => one.TierId == 1)!;
        Bag.AddItem(ingredient.ItemId, 200, 0);
        var had = Bag.GetAmount(ingredient.ItemId);
        Party.InsertIngredient(ingredient.ItemId, 201, null);
        Party.InsertIngredient(ingredient.ItemId, 150, null);
        // The same thing at once, and again before it has rested: the server takes one.
        Party.InsertIngredient(ingredient.ItemId, 150, null);
        guest.Post("users/guilds/insertIngredient", ("itemId", ingredient.ItemId.ToString()), ("itemAmount", "200"), ("isBoosted", "false"));
        Until(game, static () => Party.GuildPartyScore == 500 && Party.Save.UserLog.Count == 1, "The soup is not what two have made of it.");
        game.Wait(1);
        Assert.Equal((had - 150, 50, 300), (Bag.GetAmount(ingredient.ItemId), ingredient.MaxToInsert, Party.GetScoreForGuildMember(GameManager.Backend.LoggedInUser!.UserId)));
        Assert.InRange(ingredient.GetCooldown(), 2600, 2700);
        Until(game, static () => Party.Leaderboard.Count == 2, "Only one has cooked.");
        Assert.Equal([1, 2], Party.Leaderboard.Select(static cook => cook.Rank));
        Until(game, static () => WaterInPot() == 0, "After two gifts there is still clear water in the pot.");

        // All that he may still give goes in, to the last Watt.
        var watts = Party.GetIngredientById(2)!;
        GameManager.Pocket.Watts.Initialize(30e6);
        Party.InsertIngredient(watts.ItemId, 1_000_001, null);
        Until(game, () => watts.GetCooldown() > 0, "The first Watts aren't taken.");
        game.Wait(watts.GetCooldown());
        var page = GameMaster.PopupManager.GetCurrentPopup<GuildPartyPopupBehaviour>()!;
        page._pot.OnGameItemDropped(watts.Item!);
        page._information._amountToInsert.NormalizedValue = 1;
        // Somebody else is faster, and changes nothing of it.
        var lines = Party.Save.Log.Count;
        guest.Post("users/guilds/insertIngredient", ("itemId", "2"), ("itemAmount", "1000000"), ("isBoosted", "false"));
        Until(game, () => Party.Save.Log.Count > lines, "Nobody hears of the guest's Watts.");
        page._information.OnClickInsert();
        game.Wait(0.5);
        GameMaster.PopupManager.GetCurrentPopup<ConfirmPopup>()!.OnClickYes();
        Until(game, () => watts.MaxToInsert == 0, "The rest of the Watts is refused.");

        Assert.Empty(game.Errors);

        // Killed between the claim and its answer: it comes once.
        GameManager.SaveImmediate();
        var fossils = Bag.GetAmount(24);
        Party.ClaimMilestone(1, null);
        for (var i = 0; i < 3; i++)
            Runtime.Step(1 / 60.0);
        game.Kill();
        game.Restart(30);
        Until(game, () => Party.IsMilestoneClaimed(1) && Bag.GetAmount(24) > fossils, "The reward is lost.");
        game.Wait(5);
        Assert.Equal((fossils + 5, 1U), (Bag.GetAmount(24), GameManager.Player.NumberOfGuildPartyMilestonesClaimed));
        Party.ClaimMilestone(1, null);
        Party.ClaimMilestone(2, null);
        game.Wait(1);
        Assert.Equal([1], Party.UserClaims);

        // The shop takes its coins once, and what is for the guild is the guild's.
        Bag.AddItem(47, 400, 0);
        var coins = Bag.GetAmount(47);
        Screens.Open(PopAbleType.GuildShop);
        game.Wait(1);
        var shop = GameManager.Backend.GuildShop;
        var rune = shop.LeaderProducts[0];
        rune.Buy(null);
        Until(game, () => rune.BoughtCount == 1, "The purchase isn't counted.");
        rune.Buy(null);
        game.Wait(1);
        Assert.Equal((coins - 350, 1, 0), (Bag.GetAmount(47), GameManager.Backend.Guilds.MyGuild!.Inventory.GetAmount(421), Bag.GetAmount(421)));
    }

    /// <summary>How much of it covers the soup.</summary>
    private static float WaterInPot() => GameMaster.PopupManager.GetCurrentPopup<GuildPartyPopupBehaviour>()!._pot.SceneObject.Find("Pot/water")!.Get<CanvasGroup>()!.Alpha;

    /// <summary>What the server tells by itself comes in its own time, however fast the game's clock runs here.</summary>
    private static void Until(PlayedGame game, Func<bool> condition, string fault) =>
        BusyMachine.Until(condition, () => $"{fault}\n{string.Join('\n', game.Log)}", game.Frame);
}
