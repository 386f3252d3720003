/*
 * Trades with the market, the workshop and the leafcutters of a running server, by offers and by
 * recipes. The clock starts on a day when the first two are open, and tests that need the ants
 * move it on by five days. TradeAsync builds each request, and the results are read from three
 * places: the replies, the inventories of players and guild, and the guild's log in the server's
 * live data.
 */
using TarvelLogic;
using Tarvello.Server.Tests.Guilds;

namespace Tarvello.Server.Tests.Events;

/// <summary>The market and the workshops, with the content of the game: what is paid is made, once, and the guild's part reaches the guild.</summary>
public sealed class EventTradesTests : EventWorld
{
    private const int Market = 4;
    private const int Workshop = 7;
    private const int Leafcutters = 8;
    private const int Shell = 604;
    private const int Apple = 606;
    private const int Log = 607;
    private const int Leaf = 608;
    private const int Coin = 610;

    /// <summary>On this day the market and the beaver are open; the ants come five days later.</summary>
    public EventTradesTests() => Clock.Now = new DateTimeOffset(2026, 5, 4, 12, 0, 0, TimeSpan.Zero);

    [Fact]
    public async Task WhoeverHasNoRightToAThingGetsNothingAndLosesNothing()
    {
        // Eleven logs are one short of the twelve that recipe 1 of the workshop takes. Leaves,
        // apples and coins are plentiful, so the ants can refuse only because they haven't come
        // yet.
        var player = await JoinAsync("forger", (Shell, 39), (Log, 11), (Leaf, 500), (Apple, 500), (Coin, 500));
        foreach (var (id, field, value, status) in new[]
        {
            (Market, "offerId", "99", 404), (Market, "offerId", "-1", 400), (Market, "offerId", "1", 409), (Market, "craftId", "1", 400), (Workshop, "offerId", "1", 404), (77, "offerId", "1", 404),
            (Workshop, "craftId", "99", 404), (Workshop, "craftId", "1", 409), (Market, "craftId", "2", 400), (Leafcutters, "craftId", "1", 409),
        })
            Assert.Equal((id, value, status), (id, value, (int)(await TradeAsync(player, id, field, value)).Status));
        // Compares the whole inventory, so a thing gained by a refused call would show as well as
        // a thing lost.
        Assert.Equal(new() { [Shell] = 39, [Log] = 11, [Leaf] = 500, [Apple] = 500, [Coin] = 500 }, (await player.LogInAsync()).Inventory.ItemIdToAmount);

        Clock.Now += TimeSpan.FromDays(5);
        // Alone one makes what is one's own; the rest is for guilds and for their leaders.
        Assert.Equal((200, 409, 409), (await CraftAsync(1), await CraftAsync(4), await CraftAsync(6)));
        // The refused calls took no logs, but they gave none either: eleven are still too few.
        Assert.Equal(409, (int)(await TradeAsync(player, Workshop, "craftId", "1")).Status);

        async Task<int> CraftAsync(int recipe) => (int)(await TradeAsync(player, Leafcutters, "craftId", $"{recipe}")).Status;
    }

    [Fact]
    public async Task AnOfferIsSoldAsOftenAsItSaysHoweverFastItIsAskedFor()
    {
        var player = await JoinAsync("greedy", (Shell, 100), (Log, 100));
        // Fourteen calls at once for an offer that is sold five times in a run. The count has to
        // hold while they overlap, not just one after the other.
        var bought = await Task.WhenAll(Enumerable.Range(0, 14).Select(_ => TradeAsync(player, Market, "offerId", "2")));
        var sold = bought.Where(static reply => reply.Status == ResponseStatus.Ok).ToArray();
        Assert.Equal(5, sold.Length);
        Assert.All(sold, static reply => Assert.Equal((151, 1), (reply.Reward!.Items[0].TemplateId, reply.Reward.Items[0].Amount)));
        var made = await Task.WhenAll(Enumerable.Range(0, 14).Select(_ => TradeAsync(player, Workshop, "craftId", "1")));
        Assert.Equal(3, made.Count(static reply => reply.Status == ResponseStatus.Ok));

        // A lost answer is asked for again.
        (player.RequestId, player.IsKept) = ("once", true);
        for (var i = 0; i < 4; i++)
            Assert.Equal((1, 10), await BuyAsync(5));
        (player.RequestId, player.IsKept) = (null, false);
        // Offer 2 costs 8 shells and was sold five times, and offer 5 cost 7 once in spite of four
        // calls: 100 - 40 - 7 = 53. Three crafts at 12 logs leave 64.
        Assert.Equal(new() { [Shell] = 100 - (5 * 8) - 7, [Log] = 100 - (3 * 12) }, (await player.LogInAsync()).Inventory.ItemIdToAmount);

        // With the next run the counts begin anew, and the moneys stay.
        Clock.Now += TimeSpan.FromDays(14);
        // Fourteen days on the next run is open. Offer 2 had reached 5 and now counts 1, paid with
        // shells from the run before.
        Assert.Equal((1, 1), await BuyAsync(2));

        // Gives how often the offer has been bought in this run, as the reply itself reports it,
        // and the amount received. A refused call brings no reward and would end in an exception
        // here.
        async Task<(int, double)> BuyAsync(int offer)
        {
            var reply = await TradeAsync(player, Market, "offerId", $"{offer}");
            return (reply.EventProgress!.Progress[Market].EventShopProgress!.ShopSlotToBuyCount[offer], reply.Reward!.Items[0].Amount);
        }
    }

    [Fact]
    public async Task WhatMembersMakeForTheGuildIsTheGuilds()
    {
        Clock.Now += TimeSpan.FromDays(5);
        (int, double)[] things = [(Leaf, 1000), (Apple, 1000), (Coin, 1000)];
        // Ann founds the guild and so leads it, and Bob joins as a plain member. The difference
        // decides who may use recipe 6.
        var (leader, member) = (await JoinNamedAsync("Ann", things), await JoinNamedAsync("Bob", things));
        var id = (await leader.FoundAsync("The Ants")).Guild().GuildId;
        await member.AskAsync("join", "guildId", id);

        // Both make the guild's rune in the same moment, several times: each may once.
        var both = await Task.WhenAll(Enumerable.Range(0, 12).Select(i => TradeAsync(i % 2 == 0 ? leader : member, Leafcutters, "craftId", "4")));
        Assert.Equal(2, both.Count(static reply => reply.Status == ResponseStatus.Ok));
        // A rune for the guild is no reward for its maker, so even the calls that went through
        // carry none.
        Assert.All(both, static reply => Assert.Null(reply.Reward));
        Assert.Equal((409, 200), ((int)(await TradeAsync(member, Leafcutters, "craftId", "6")).Status, (int)(await TradeAsync(leader, Leafcutters, "craftId", "6")).Status));
        Assert.Equal(200, (int)(await TradeAsync(member, Leafcutters, "craftId", "3")).Status);

        var inventory = (await member.GuildAsync())!.Inventory!.ItemIdToAmount;
        // Two of item 421 come from the rune each member made, and one of 423 from the leader's
        // recipe.
        Assert.Equal((2, 1), (inventory[421], inventory[423]));
        var own = (await member.LogInAsync()).Inventory.ItemIdToAmount;
        // Bob paid for both his crafts himself, 60 and 8 leaves, which leaves 932. The rune isn't
        // among his own things.
        Assert.Equal((1000 - 60 - 8, false), (own[Leaf], own.ContainsKey(421)));
        Assert.Equal([("Ann", 423), ("Bob", 61)], Lines(id).TakeLast(2));
        // Either of the two may have been first with the rune, so these lines are sorted before
        // they are compared. The last two were made one after the other and keep their order.
        Assert.Equal([("Ann", 421), ("Bob", 421)], Lines(id).Take(2).Order());
    }

    [Fact]
    public async Task TheLogKeepsTheLastHundredLinesOfOneRun()
    {
        Clock.Now += TimeSpan.FromDays(5);
        var player = await JoinNamedAsync("Cid", (Leaf, 5000), (Coin, 5000));
        var id = (await player.FoundAsync("Busy")).Guild().GuildId;
        // 104 crafts are four more than the log holds, so the oldest lines have to go.
        for (var i = 0; i < 104; i++)
        {
            Clock.Now += TimeSpan.FromSeconds(1);
            Assert.Equal(ResponseStatus.Ok, (await TradeAsync(player, Leafcutters, "craftId", "3")).Status);
        }

        Assert.Equal(100, Lines(id).Length);
        Clock.Now += TimeSpan.FromDays(14);
        await TradeAsync(player, Leafcutters, "craftId", "1");
        // The first craft of the next run stands alone: the hundred lines of the run before are
        // gone from what is read here.
        Assert.Equal([("Cid", 60)], Lines(id));
    }

    private static Task<RequestResponse> TradeAsync(GameClient player, int eventId, string field, string value)
    {
        // Crafts are posted as a form, and purchases are a GET with a query. A craftId for the
        // market goes the way of a purchase on purpose, to see that a shop call without an offerId
        // gets 400.
        var isCraft = field == "craftId" && eventId != Market;
        var request = isCraft
            ? new HttpRequestMessage(HttpMethod.Post, "users/newEvents/craft") { Content = new FormUrlEncodedContent([KeyValuePair.Create(field, value)]) }
            : new HttpRequestMessage(HttpMethod.Get, $"users/newEvents/buyShopOffer/?{field}={value}");
        request.Headers.Add("eventId", $"{eventId}");
        return player.SendAsync(request);
    }

    /// <summary>
    /// Log lines carry the nick, so it is set here to a known name that the tests can compare with.
    /// </summary>
    private async Task<GameClient> JoinNamedAsync(string name, params (int Id, double Amount)[] items)
    {
        var player = await JoinAsync(name, items);
        await player.PostAsync("users/changeNick", ("nick", name));
        return player;
    }

    /// <summary>
    /// Reads the log straight from the server's live data, below the event and the guild, as pairs
    /// of nick and item in the order of the entries.
    /// </summary>
    private (string, int)[] Lines(string guild) =>
        [.. Server.Live.At($"CraftLogs/{Leafcutters}/{guild}").Children.Values.Select(static line => line.Read<TarvelloLogic.GuildCraftEventLogLineModel>()!).Select(static line => (line.N, line.I))];
}
