/*
 * Plays the soul and the glutton over HTTP against a server whose time is moved by hand through
 * _clock, and compares statuses, stocks and effects in the answers; the first test asks SoulRule
 * directly. The others begin with JoinAsync, which puts items on the server through the route
 * "give" that Gifts adds, then saves the player's experience. EnhanceAsync and the local DoAsync
 * boil each answer down to a tuple. Several tests send calls at once or repeat one under the same
 * request id, and then count how many were paid.
 */
using TarvelLogic;
using Tarvello.Contract;
using Tarvello.Server.Tests.Live;

namespace Tarvello.Server.Tests;

/// <summary>The soul and the glutton, with the content of the game: what they give, and that nobody gets more out of them than he put in.</summary>
public sealed class ToysTests : ServerOnAClock
{
    /// <summary>
    /// Static because xUnit makes a new ToysTests for each test. The server and the first test read
    /// the same folder, so the chances are checked against the records that the server plays by.
    /// </summary>
    private static readonly SharedContent Content = new(SharedContent.FindFolder());

    private protected override ServerOptions Prepare(ServerOptions options) => options with { ContentFolder = Content.Folder, MoreFeatures = [new Gifts()] };

    [Fact]
    public void AMillionTriesSucceedAsOftenAsTheirChanceSays()
    {
        var config = Content.Record<SoulOfTheGodConfigModel>("soul_config");
        Assert.Equal((20, 3, 9), (config.Chances.Count, config.Boosters.Count, config.Effects.Count));
        // The fixed seed makes each run draw the same numbers, so a result near the edge doesn't
        // come and go.
        var luck = new Random(5);
        const int tries = 10_000;
        // There are twenty chances, so levels 20 to 24 must go on with the last one. With no
        // booster and with each of three, that is 25 * 4 * 10,000 = one million tries.
        for (var level = 0; level < 25; level++)
        {
            foreach (var more in config.Boosters.Select(static booster => booster.BoostValue).Prepend(0))
            {
                var share = Math.Min(100, config.Chances[Math.Min(level, 19)] + more) / 100.0;
                var won = Enumerable.Range(0, tries).Count(_ => SoulRule.Succeeds(SoulRule.Chance(config, level, more), luck));
                Assert.InRange(won, (share * tries) - (4.5 * Deviation(share)), (share * tries) + (4.5 * Deviation(share)));
            }
        }

        // Standard deviation of the number of wins. A share of 0.5 gives 50, so 4775 to 5225 wins
        // pass; a share of 1 gives 0, so all 10,000 tries must win.
        static double Deviation(double share) => Math.Sqrt(tries * share * (1 - share));
    }

    [Fact]
    public async Task EveryTryTakesOneStoneAndOnlyAWonOneAddsItsEffect()
    {
        var player = await JoinAsync("tries", experience: 0, (405, 60));
        var won = 0;
        for (var i = 0; i < 60; i++)
        {
            // A forged bonus of skills that nobody has changes nothing.
            var reply = await EnhanceAsync(player, 405, skill: "100");
            won += reply.Data.Contains("\"Result\":1") ? 1 : 0;
            // After the first try 59 stones are left, after the last none. GetValueOrDefault reads
            // a missing entry as 0, so the check holds whether or not the server keeps an empty
            // one.
            Assert.Equal((won, 59 - i), (reply.User!.Enhances.Count, reply.User.Inventory.ItemIdToAmount.GetValueOrDefault(405)));
        }

        Assert.InRange(won, 8, 35);
        Assert.Equal(409, (await EnhanceAsync(player, 405)).Status);
        // The refused 61st try must not reach the events: they still know of 60.
        Assert.Equal([won, 60], await CountsAsync(player));
    }

    /// <summary>
    /// 400 means that the stone or booster can't be used at all, 409 that it could be but isn't
    /// owned. The player is given five of 410, so its 400 can't come from a lack of them. No
    /// refusal may cost the one stone 405.
    /// </summary>
    [Theory]
    [InlineData(405, 999, 400)]
    [InlineData(410, 0, 400)]
    [InlineData(406, 0, 409)]
    [InlineData(-5, 0, 400)]
    public async Task WhatIsNoStoneOrNotOwnedEnhancesNothing(int stone, int booster, int status)
    {
        var player = await JoinAsync($"forged {stone} {booster}", experience: 0, (405, 1), (410, 5));
        Assert.Equal(status, (await EnhanceAsync(player, stone, booster)).Status);
        Assert.Equal(1, (await player.LogInAsync()).Inventory.ItemIdToAmount[405]);
    }

    [Fact]
    public async Task OneStoneIsOneTryHoweverOftenAndFastItIsAsked()
    {
        var player = await JoinAsync("greedy", experience: 0, (405, 1), (407, 30));
        var side = await Task.WhenAll(Enumerable.Range(0, 12).Select(_ => EnhanceAsync(player, 405)));
        Assert.Equal(1, side.Count(static reply => reply.Status == 200));

        (player.RequestId, player.IsKept) = ("a lost answer", true);
        // Six calls under one request id are one try: each gets the data of the first, even if
        // that was a loss, and the stock goes from 30 to 29.
        var first = await EnhanceAsync(player, 407);
        for (var i = 0; i < 5; i++)
            Assert.Equal(first.Data, (await EnhanceAsync(player, 407)).Data);
        Assert.Equal(29, (await player.LogInAsync()).Inventory.ItemIdToAmount[407]);
    }

    /// <summary>His newest save may still be on its way, but not for ever.</summary>
    [Fact]
    public async Task PowderThatNobodyHasHelpsOnlyForAMoment()
    {
        var player = await JoinAsync("powder", experience: 0, (405, 9));
        var tries = new List<int>();
        for (var i = 0; i < 5; i++)
            tries.Add((await EnhanceAsync(player, 405, booster: 58)).Status);
        await player.SaveAsync("""{"Experience":1,"SaveNumber":7,"SaveAbleInventory":{"ItemIdToAmount":{"58":1}}}""");
        for (var i = 0; i < 5; i++)
            tries.Add((await EnhanceAsync(player, 405, booster: 58)).Status);
        // Three tries pass on powder not yet seen, then two are refused. The save brings one
        // powder, and four more pass before the next refusal. Seven tries took a stone and the
        // three refusals none, so 2 of 9 are left.
        Assert.Equal([200, 200, 200, 409, 409, 200, 200, 200, 200, 409], tries);
        Assert.Equal(2, (await player.LogInAsync()).Inventory.ItemIdToAmount[405]);
    }

    [Fact]
    public async Task StonesOutOfNothingComeToAnEnd()
    {
        var player = await JoinAsync("mason", experience: 0);
        var answers = new List<ResponseStatus>();
        for (var i = 0; i < 12; i++)
            answers.Add((await player.PostAsync("users/enhance/craft", ("stoneId", "405"), ("amount", "10"))).Status);
        // Nothing he owns on the server pays for these stones, so a limit has to stop them: ten
        // orders of ten pass, two are refused, and the stock stays at 100.
        Assert.Equal(10, answers.Count(static answer => answer == ResponseStatus.Ok));
        Assert.Equal(100, (await player.LogInAsync()).Inventory.ItemIdToAmount[405]);
    }

    [Fact]
    public async Task AnEffectEndsAtItsCapAndComingApartPaysOnce()
    {
        var player = await JoinAsync("cap", experience: 0, (407, 200));
        // Puts ten effects of kind 7 on him directly, as winning them would depend on luck. Stone
        // 407 is then refused and all 200 stay.
        await player.PostAsync("give", ("enhances", "10"), ("kind", "7"));
        var refused = await EnhanceAsync(player, 407);
        Assert.Equal((409, 200), (refused.Status, refused.User!.Inventory.ItemIdToAmount[407]));

        var parts = await Task.WhenAll(Enumerable.Range(0, 5).Select(_ => player.GetAsync("users/enhance/reset")));
        var paid = Assert.Single(parts, static reply => reply.Status == ResponseStatus.Ok);
        // Five resets at once, and one may pay. The comparison also fixes the order of the items.
        Assert.Equal([(410, 5), (147, 20), (411, 5)], paid.Reward!.Items.Select(static item => (item.TemplateId, item.Amount)));
        Assert.Empty(paid.User!.Enhances);
    }

    /// <summary>
    /// The numbers build on each other, so a call moved or added here changes all that follow.
    /// Refusals carry the seconds eaten so far too, which shows that they changed nothing.
    /// </summary>
    [Fact]
    public async Task TheGluttonEatsDigestsAndPaysInThisOrderOnly()
    {
        var player = await JoinAsync("feeder", experience: 1e6, (606, 3));
        Assert.Equal((409, 0), await ClaimAsync());
        Assert.Equal((409, 0), await DoAsync("startWorking"));
        Assert.Equal((400, 0), await FeedAsync(410, 1));
        Assert.Equal((400, 0), await FeedAsync(14, 0));
        // Food 14 gives 120 seconds apiece and is accepted though the server has none in his
        // inventory. These 240 seconds are still too few to start.
        Assert.Equal((200, 240), await FeedAsync(14, 2));
        Assert.Equal((409, 240), await DoAsync("startWorking"));
        // Server food is his own, and of it he has three.
        Assert.Equal((409, 240), await FeedAsync(606, 4));
        // Food 606 gives 150 seconds apiece: 240 + 3 * 150 = 690. Eating the last one removes its
        // entry instead of leaving a 0.
        Assert.Equal((200, 690), await FeedAsync(606, 3));
        Assert.False((await player.LogInAsync()).Inventory.ItemIdToAmount.ContainsKey(606));
        // So large an amount would overflow an int when multiplied by the seconds of one piece; it
        // must be refused, not wrap round to something small.
        Assert.Equal((409, 690), await FeedAsync(14, int.MaxValue));
        // 690 + 173 * 120 = 21450. Two more would make 21690, which is over the limit.
        Assert.Equal((200, 21450), await FeedAsync(14, 173));
        Assert.Equal((409, 21450), await FeedAsync(14, 2));

        Assert.Equal((200, 21450), await DoAsync("startWorking"));
        Assert.Equal((409, 21450), await DoAsync("startWorking"));
        Assert.Equal((409, 21450), await FeedAsync(14, 1));
        // Digesting takes as long as the seconds eaten: ten seconds early the claim is refused, at
        // 21450 it passes.
        _clock.Now += TimeSpan.FromSeconds(21440);
        Assert.Equal((409, 21450), await ClaimAsync());
        _clock.Now += TimeSpan.FromSeconds(10);
        var claims = await Task.WhenAll(Enumerable.Range(0, 6).Select(_ => player.PostAsync("users/gluttony/claim")));
        Assert.Equal("{\"InsertedSeconds\":21450}", Assert.Single(claims, static reply => reply.Status == ResponseStatus.Ok).RawData);
        // The paid claim emptied him, so he eats again and counts from 0.
        Assert.Equal((200, 120), await FeedAsync(14, 1));

        Task<(int, int)> FeedAsync(int food, int amount) => DoAsync("insert", ("itemId", $"{food}"), ("amount", $"{amount}"));
        Task<(int, int)> ClaimAsync() => DoAsync("claim");
        async Task<(int, int)> DoAsync(string what, params (string, string)[] fields)
        {
            var reply = await player.PostAsync("users/gluttony/" + what, fields);
            // An answer without a glutton counts as 0 seconds, the same as an empty one.
            return ((int)reply.Status, reply.Gluttony?.InsertedSeconds ?? 0);
        }
    }

    /// <summary>
    /// Too little experience refuses the food, yet the login still brings the glutton's state.
    /// </summary>
    [Fact]
    public async Task BelowHisLevelNobodyFeedsHim()
    {
        var player = await JoinAsync("beginner", experience: 100);
        Assert.Equal(409, (int)(await player.PostAsync("users/gluttony/insert", ("itemId", "14"), ("amount", "1"))).Status);
        Assert.NotNull((await player.GetAsync("users/login")).Gluttony);
    }

    private async Task<GameClient> JoinAsync(string name, double experience, params (int Id, int Amount)[] items)
    {
        var player = await GameClient.ConnectAsync(() => _http, name);
        foreach (var (id, amount) in items)
            await player.PostAsync("give", ("item", $"{id}"), ("amount", $"{amount}"));
        // This save names no inventory, and what was given before must survive it.
        await player.SaveAsync($$"""{"Experience":{{experience}}}""");
        return player;
    }

    private static async Task<(int Status, string Data, UserModel? User)> EnhanceAsync(GameClient player, int stone, int booster = 0, string skill = "0")
    {
        var reply = await player.PostAsync("users/enhance/enhance", ("stoneId", $"{stone}"), ("boosterId", $"{booster}"), ("enhanceSkillBooster", skill));
        return ((int)reply.Status, reply.RawData ?? "", reply.User);
    }

    /// <summary>Enhancements that the player has, and tries that events have heard of.</summary>
    private static async Task<int[]> CountsAsync(GameClient player) =>
        [(await player.LogInAsync()).Enhances.Count, int.Parse((await player.GetAsync("tries")).RawData!)];

    private sealed class Gifts : IFeature
    {
        public void Map(Api api)
        {
            // Sets the amount of an item instead of adding to it. Without the field "item" it
            // appends effects of one kind. Carry.User puts the player into the answer.
            api.Post("give", static call =>
            {
                if (call.Fields.Text("item") != "")
                    call.Player.User.Inventory.ItemIdToAmount[call.Fields.Whole("item")] = call.Fields.Whole("amount");
                else
                    call.Player.User.Enhances.AddRange(Enumerable.Repeat(call.Fields.Whole("kind"), call.Fields.Whole("enhances")));
                return new Reply(Carry: Carry.User);
            });
            // The window begins at the present moment and spans a day. The answer is a bare
            // number, which CountsAsync parses as an int.
            api.Get("tries", static call => Reply.Of(EventCounters.Between(call, call.Now, call.Now + 86400).EnhanceTries));
        }
    }
}
