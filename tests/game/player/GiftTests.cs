/*
 * Checks when gifts are offered and what they pay. The first test moves the clock and calls
 * GameManager.Gifts.Update by hand, collecting what OnDisplayGift reports. The second shows that a
 * reward based on income is fixed when it is first prepared.
 */
namespace Tarvello.Tests;

public sealed class GiftTests
{
    private const int Berries = 12;

    [Fact]
    public void OneGiftComesAtATimeAndTheNextAWhileAfterItsClaim()
    {
        using var game = new ModelGame([new() { Id = Berries, NameTag = "Berries" }], WithGift());
        var archeans = Economy.Alone(game, Economy.Model(), 99);
        GameManager.Config.TimeBetweenGifts = 300;
        var gifts = new List<Gift>();
        EventManager.OnDisplayGift += gifts.Add;
        // With 99 archeans even 400 seconds bring no gift; at 100 one appears. It is still
        // unclaimed after 4000 more seconds, so no second one comes.
        Pass(400);
        Assert.Empty(gifts);
        archeans.Amount = 100;
        Pass(1);
        Pass(4000);
        var gift = Assert.Single(gifts);

        gift.ClaimX5();
        // The gift was already claimed fivefold, so this call adds nothing and the berries stay at
        // 5.
        gift.Claim();
        Assert.Equal(5, game.Inventory.GetAmount(Berries));
        // The 300 seconds count from the claim: 299 are too few, one more brings the next gift.
        Pass(299);
        Assert.Single(gifts);
        Pass(1);
        Assert.Equal(2, gifts.Count);

        // Nobody sees the gift of a game that was loaded anew, so another one comes.
        GameManager.Gifts.Initialize(WithGift());
        game.Clock.Advance(-86400);
        Pass(1);
        Assert.Equal(3, gifts.Count);

        void Pass(double seconds)
        {
            game.Clock.Advance(seconds);
            GameManager.Gifts.Update();
        }
    }

    [Fact]
    public void TheJulesStayWhatTheyWereWhenThePlayerLookedIn()
    {
        using var game = new ModelGame();
        var archeans = Economy.Alone(game, Economy.Model(), 12);
        var gift = new Gift { IsContainingBasicCurrency = true, SecondsOfIncomeToAdd = 300 };
        // 12 archeans over 300 seconds give 3600, which is one Jule per archean and second. This
        // call has to precede the change to 100, because it stores the reward that Claim pays.
        Assert.Equal(3600, gift.GetPreparedItems().GetItems().Single()!.Amount);
        archeans.Amount = 100;
        gift.Claim();
        Assert.Equal(3600, game.Pocket.Jules.Amount);
        Assert.DoesNotContain(nameof(Gift.CachedReward), GameMaster.Serializer.Serialize(gift, false));
    }

    private static GameSave WithGift() => new()
    {
        Config = new Config { TimeBetweenGifts = 300 },
        GiftTemplates = [new() { Id = 1, OfferedItems = new() { ItemIdsAmount = new() { [Berries] = 1 } } }],
    };
}
