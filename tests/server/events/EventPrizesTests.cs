/*
 * Plays the wheel (spins) and the dig (boards of cards) first as bare draws and then through a
 * running server. Each server test moves the clock into a run, lets a player join with given
 * items, acts, and compares statuses and inventory. Several calls are sent at the same moment or
 * under one kept request id, because payment has to come out right there too. The extension at the
 * end turns the raw reply of a spin into its result.
 */
using Newtonsoft.Json;
using TarvelLogic;

namespace Tarvello.Server.Tests.Events;

/// <summary>Wheels and boards of cards, with the content of the game: even draws, and nothing for who forges, repeats or comes late.</summary>
public sealed class EventPrizesTests : EventWorld
{
    private const int Wheel = 1;
    private const int Dig = 3;
    private const int Comet = 601;
    private const int Pickaxe = 603;
    private const int FreshGround = 609;

    [Fact]
    public void AMillionSpinsAndCardsAreSpreadEvenly()
    {
        const int draws = 1_000_000;
        // The fixed seed gives the same draws in each test run, so a statistical check can't fail
        // now and then.
        var luck = new Random(19);
        AssertEven(SpinEvents.Draw(8, draws, luck), 8);

        var config = Config(Dig).CardsConfig!;
        var possible = config.PossibleCards.Count;
        // A board takes nine cards, so a million draws make 111,111 boards. Within a board no card
        // may appear twice.
        var boards = Enumerable.Range(0, draws / 9).Select(_ => CardEvents.Deal(config, 9, luck)).ToList();
        Assert.All(boards, static board => Assert.Equal(9, board.Select(static card => card.CardId).Distinct().Count()));
        // Each place is counted by itself, as a card could be even over whole boards and still
        // favour one corner. A card that isn't among the possible ones gives index -1, and
        // counting it throws.
        for (var place = 0; place < 9; place++)
            AssertEven(boards.Select(board => config.PossibleCards.FindIndex(card => card.Id == board[place].CardId)), possible);

        static void AssertEven(IEnumerable<int> drawn, int fields)
        {
            var counts = new int[fields];
            foreach (var field in drawn)
                counts[field]++;
            var (sum, share) = (counts.Sum(), 1.0 / fields);
            // The bounds are five standard deviations of a binomial count. For eight fields and a
            // million spins the middle is 125,000 and the deviation about 331, so each field may
            // be off by some 1,650.
            Assert.All(counts, count => Assert.InRange(count, (sum * share) - (5 * Math.Sqrt(sum * share * (1 - share))), (sum * share) + (5 * Math.Sqrt(sum * share * (1 - share)))));
        }
    }

    [Fact]
    public async Task ASpinTakesOnlyWhatWasAgreed()
    {
        // Eleven tokens pay for one spin of ten and leave a single one. A second ten is then
        // refused whole, because the player agreed to 0 gems.
        var player = await BeginAsync("spinner", Wheel, (Comet, 11));
        Assert.Equal(10, (await ActAsync(player, Wheel, "spin", ("amount", "10"), ("gems", "0"))).GetData().ResultIndexes.Count);
        Assert.Equal(409, await StatusAsync(player, Wheel, "spin", ("amount", "10"), ("gems", "0")));

        // Impatient taps for the last token never reach for the gems.
        var side = await Task.WhenAll(Enumerable.Range(0, 12).Select(async _ => await ActAsync(player, Wheel, "spin", ("amount", "1"), ("gems", "0"))));
        // Twelve calls compete for one token. One wins with a price of 0, and the others are
        // refused instead of being charged in gems.
        Assert.Equal(0, Assert.Single(side, static reply => reply.Status == ResponseStatus.Ok).GetData().GemsPrice);
        // The first games don't name a price, but they have shown it.
        Assert.Equal(10, (await ActAsync(player, Wheel, "spin", ("amount", "1"))).GetData().GemsPrice);
        // The price in gems climbs with each paid spin: 10 was taken just above, then come 20, 40,
        // 60 and 80. An offer of the price before, such as 10 when 20 is due, gets 409 and leaves
        // the price where it was, so the next line of the list can still succeed.
        foreach (var (gems, status) in new[] { ("10", 409), ("20", 200), ("40", 200), ("40", 409), ("60", 200), ("80", 200), ("80", 409) })
        {
            var reply = await ActAsync(player, Wheel, "spin", ("amount", "1"), ("gems", gems));
            Assert.Equal(status, (int)reply.Status);
            if (status == 200)
                Assert.Equal((gems, 1), ($"{reply.GetData().GemsPrice}", reply.GetData().ResultIndexes.Count));
        }

        // A lost answer comes again as it was.
        await player.PostAsync("give", ("item", $"{Comet}"), ("amount", "3"));
        (player.RequestId, player.IsKept) = ("a lost answer", true);
        // The id is kept, so five calls are one spin: the raw text is the same each time, and of
        // three tokens two remain.
        var first = (await ActAsync(player, Wheel, "spin", ("amount", "1"))).RawData;
        for (var i = 0; i < 4; i++)
            Assert.Equal(first, (await ActAsync(player, Wheel, "spin", ("amount", "1"))).RawData);
        Assert.Equal(2, (await player.LogInAsync()).Inventory.ItemIdToAmount[Comet]);
    }

    /// <summary>
    /// The statuses fall into three groups. 400 is for values that can't be used, such as "1e9" or
    /// an amount of 2; 404 is for an unknown event or an action that belongs to another kind of
    /// event; 409 is for a well-formed call that isn't allowed now, such as resetting a board on
    /// which nothing is open yet.
    /// </summary>
    [Theory]
    [InlineData(Wheel, "spin", "amount", "0", 400)]
    [InlineData(Wheel, "spin", "amount", "2", 400)]
    [InlineData(Wheel, "spin", "amount", "-1", 400)]
    [InlineData(Wheel, "spin", "amount", "1e9", 400)]
    [InlineData(Wheel, "spin", "amount", "", 400)]
    [InlineData(Dig, "spin", "amount", "1", 404)]
    [InlineData(99, "spin", "amount", "1", 404)]
    [InlineData(Wheel, "openCard", "cardId", "1", 404)]
    [InlineData(Dig, "openCard", "cardId", "77", 409)]
    [InlineData(Dig, "openCard", "cardId", "-1", 400)]
    [InlineData(Dig, "resetBoard", "", "", 409)]
    public async Task ForgedCallsGainNothing(int id, string action, string name, string value, int status)
    {
        // Event 99 doesn't exist and has no run to go to, so the wheel is begun in its place. The
        // items would be enough to pay, so a refusal comes from the call and not from an empty
        // purse.
        var player = await BeginAsync($"forger {id} {action} {value}", id == 99 ? Wheel : id, (Comet, 20), (Pickaxe, 20), (FreshGround, 5));
        Assert.Equal(status, await StatusAsync(player, id, action, name.Length > 0 ? [(name, value)] : []));
        var owned = (await player.LogInAsync()).Inventory.ItemIdToAmount;
        Assert.Equal([20, 20, 5], new[] { Comet, Pickaxe, FreshGround }.Select(item => owned.GetValueOrDefault(item)));
    }

    [Fact]
    public async Task StonesCostMoreAndMoreAndTheLastOneBringsTheNextBoard()
    {
        // The nine stones cost 1+1+2+2+3+3+4+4+5 = 25, so one pickaxe is left for the next board.
        var player = await BeginAsync("digger", Dig, (Pickaxe, 26), (FreshGround, 1));
        var board = await BoardAsync(player);
        var pickaxes = 26.0;
        foreach (var (price, card) in new[] { 1, 1, 2, 2, 3, 3, 4, 4, 5 }.Zip(board))
        {
            var reply = await ActAsync(player, Dig, "openCard", ("cardId", $"{card.CardId}"));
            // The expected side lowers the count while it is compared: 26 becomes 25, 24, 22 and
            // so on down to 1.
            Assert.Equal((ResponseStatus.Ok, pickaxes -= price), (reply.Status, reply.User!.Inventory.ItemIdToAmount.GetValueOrDefault(Pickaxe)));
            // An open card can't be opened again. After the ninth stone only one pickaxe is left
            // and the check is skipped, since by then a new board lies there and the same card may
            // be closed on it.
            if (pickaxes > 1)
                Assert.Equal(409, await StatusAsync(player, Dig, "openCard", ("cardId", $"{card.CardId}")));
        }

        var next = await BoardAsync(player);
        Assert.Equal((9, 0), (next.Count, next.Count(static card => card.IsDiscovered)));
        // Prices start at 1 again on the new board: the last pickaxe opens one card, and the
        // second finds nothing to pay with.
        Assert.Equal(200, await StatusAsync(player, Dig, "openCard", ("cardId", $"{next[0].CardId}")));
        Assert.Equal(409, await StatusAsync(player, Dig, "openCard", ("cardId", $"{next[1].CardId}")));
        Assert.Equal(200, await StatusAsync(player, Dig, "resetBoard"));
        Assert.DoesNotContain(await BoardAsync(player), static card => card.IsDiscovered);
        // An item that is used up leaves the inventory altogether and doesn't stay there with an
        // amount of 0.
        Assert.False((await player.LogInAsync()).Inventory.ItemIdToAmount.ContainsKey(FreshGround));
    }

    [Theory]
    [InlineData(Wheel, "spinVideo", Comet, 1)]
    [InlineData(Dig, "cardsVideo", Pickaxe, 2)]
    public async Task AVideoPaysOnceInFourHoursAndOnlyWhileTheEventRuns(int id, string action, int token, int amount)
    {
        var run = BeginRun(id);
        var player = await JoinAsync("viewer " + action);
        // Of five calls at once one is paid. The player joined without tokens, so the amount owned
        // is just what the video brought.
        var tries = await Task.WhenAll(Enumerable.Range(0, 5).Select(_ => ActAsync(player, id, action)));
        Assert.Equal(amount, Assert.Single(tries, static reply => reply.Status == ResponseStatus.Ok).User!.Inventory.ItemIdToAmount[token]);
        Clock.Now += TimeSpan.FromHours(4);
        Assert.Equal(200, await StatusAsync(player, id, action));

        // Who began to watch it in time is paid.
        Clock.Now = DateTimeOffset.FromUnixTimeSeconds((long)run.EndTs).AddMinutes(1);
        Assert.Equal(200, await StatusAsync(player, id, action));
        // The minute after the end was still paid. Four hours later the waiting time is over, so
        // the 409 comes from the event being closed.
        Clock.Now += TimeSpan.FromHours(4);
        Assert.Equal(409, await StatusAsync(player, id, action));
        Assert.Equal(409, await StatusAsync(player, id, id == Wheel ? "spin" : "resetBoard", ("amount", "1")));
    }

    /// <summary>
    /// The run is begun before the player joins, so the gifts arrive while the event is on.
    /// </summary>
    private Task<GameClient> BeginAsync(string name, int id, params (int Id, double Amount)[] items)
    {
        BeginRun(id);
        return JoinAsync(name, items);
    }

    private static async Task<int> StatusAsync(GameClient player, int id, string action, params (string, string)[] fields) => (int)(await ActAsync(player, id, action, fields)).Status;

    /// <summary>
    /// Logs in anew for each look at the board, so the tests see what the server keeps and not what
    /// an earlier reply said.
    /// </summary>
    private static async Task<List<EventCardProgressModel>> BoardAsync(GameClient player) => (await player.GetAsync("users/login")).EventProgress!.Progress[Dig].CardsProgressModel!.Board;
}

file static class Results
{
    /// <summary>
    /// Fits only replies to a spin that went through: without raw data the deserializer throws.
    /// </summary>
    public static SpinEventResult GetData(this RequestResponse reply) => JsonConvert.DeserializeObject<SpinEventResult>(reply.RawData!)!;
}
