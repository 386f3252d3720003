/*
 * Checks the wheel and card events from two sides: the draw functions are called directly to test
 * their spread, and a running GameServer with the game's content is called over HTTP to test
 * prices, refusals and repeats. InitializeAsync starts that server on a folder of its own and with
 * a Clock that tests can move. DisposeAsync also fails a test whose server has logged anything.
 * The HTTP tests begin with JoinAsync, which brings the clock into a run of the event and hands
 * out items through the Gifts route, and then send their calls through CallAsync.
 */
using Newtonsoft.Json;
using TarvelLogic;
using Tarvello.Contract;
using Tarvello.Server.Tests.Live;

namespace Tarvello.Server.Tests;

/// <summary>Wheels and boards of cards, with the content of the game: even draws, and nothing for who forges, repeats or comes late.</summary>
public sealed class EventPrizesTests : IAsyncLifetime
{
    /// <summary>
    /// Wheel and Dig are event ids; the other three are item ids. A spin takes Comet, opening a
    /// card takes Pickaxe, and resetting the board takes FreshGround.
    /// </summary>
    private const int Wheel = 1;
    private const int Dig = 3;
    private const int Comet = 601;
    private const int Pickaxe = 603;
    private const int FreshGround = 609;

    private static readonly SharedContent Content = new(SharedContent.FindFolder());

    private readonly TemporaryFolder _folder = new();
    private readonly Clock _clock = new();
    private readonly List<string> _log = [];
    private GameServer _server = null!;
    private HttpClient _http = null!;

    public async Task InitializeAsync()
    {
        _server = await GameServer.StartAsync(new ServerOptions { DataFolder = _folder.Path, ContentFolder = Content.Folder, Clock = _clock, Log = _log.Add, MoreFeatures = [new Gifts()] });
        // The slash at the end matters: without it, relative routes would replace "api" instead of
        // following it.
        _http = new HttpClient { BaseAddress = new Uri(_server.Address, "api/") };
    }

    public async Task DisposeAsync()
    {
        _http.Dispose();
        // The server stops before its folder goes, and the log is checked last, so that complaints
        // made while stopping count too.
        await _server.StopAsync();
        _folder.Dispose();
        Assert.Empty(_log);
    }

    [Fact]
    public void AMillionSpinsAndCardsAreSpreadEvenly()
    {
        const int draws = 1_000_000;
        // A fixed seed gives the same draws in each run, so the test does not fail by chance now
        // and then.
        var luck = new Random(19);
        AssertEven(SpinEvents.Draw(8, draws, luck), 8);

        var config = EventConfig.ReadAll(Content).Single(static one => one.Config!.EventId == Dig).Config!.CardsConfig!;
        var possible = config.PossibleCards.Count;
        // 1,000,000 / 9 gives 111,111 boards of nine cards, so each place below is judged by
        // 111,111 draws.
        var boards = Enumerable.Range(0, draws / 9).Select(_ => CardEvents.Deal(config, 9, luck)).ToList();
        Assert.All(boards, static board => Assert.Equal(9, board.Select(static card => card.CardId).Distinct().Count()));
        // Each place is judged by itself, since a deal could be even over whole boards and still
        // favour a card in one place. A card outside PossibleCards gives index -1 and fails in
        // AssertEven.
        for (var place = 0; place < 9; place++)
            AssertEven(boards.Select(board => config.PossibleCards.FindIndex(card => card.Id == board[place].CardId)), possible);

        static void AssertEven(IEnumerable<int> drawn, int fields)
        {
            var counts = new int[fields];
            foreach (var field in drawn)
                counts[field]++;
            var (sum, share) = (counts.Sum(), 1.0 / fields);
            // Allows five standard deviations of a binomial count, sqrt(n * p * (1 - p)), on
            // either side. For 1,000,000 spins on 8 fields that is 125,000 give or take about
            // 1,654.
            Assert.All(counts, count => Assert.InRange(count, (sum * share) - (5 * Math.Sqrt(sum * share * (1 - share))), (sum * share) + (5 * Math.Sqrt(sum * share * (1 - share)))));
        }
    }

    [Fact]
    public async Task ASpinTakesTokensFirstAndThenAsManyGemSpinsAsThereAre()
    {
        var player = await JoinAsync("spinner", Wheel, (Comet, 11));
        Assert.Equal(10, (await SpinAsync(player, 10)).ResultIndexes.Count);
        // One token is left of the 11. Ten spins are refused as a whole, and the token stays for
        // the calls below.
        Assert.Equal(409, await StatusAsync(player, Wheel, "spin", ("amount", "10")));

        // Twelve calls at once compete for one token and five gem spins. Exactly six may succeed,
        // each at its own price: 0 for the token, then 10, 20, 40, 60 and 80. Two calls that saw
        // the same state would show up as a price that occurs twice.
        var side = await Task.WhenAll(Enumerable.Range(0, 12).Select(async _ => await CallAsync(player, Wheel, "spin", ("amount", "1"))));
        var paid = side.Where(static reply => reply.Status == ResponseStatus.Ok).Select(static reply => reply.GetData()).ToList();
        Assert.Equal([0, 10, 20, 40, 60, 80], paid.Select(static result => result.GemsPrice).Order());
        Assert.All(paid, static result => Assert.InRange(Assert.Single(result.ResultIndexes), 0, 7));

        // A lost answer comes again as it was.
        await player.PostAsync("give", ("item", $"{Comet}"), ("amount", "3"));
        (player.RequestId, player.IsKept) = ("a lost answer", true);
        // All five calls bear the same request id, so one spin is made and its answer repeated
        // word for word. Of the 3 tokens 2 remain.
        var first = (await CallAsync(player, Wheel, "spin", ("amount", "1"))).RawData;
        for (var i = 0; i < 4; i++)
            Assert.Equal(first, (await CallAsync(player, Wheel, "spin", ("amount", "1"))).RawData);
        Assert.Equal(2, (await player.LogInAsync()).Inventory.ItemIdToAmount[Comet]);
    }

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
        // No event 99 can be joined, so that case plays on the Wheel's days and only its call
        // names 99. The items are there in plenty, so a refusal cannot come from an empty
        // inventory, and a wrong charge would show in the amounts.
        var player = await JoinAsync($"forger {id} {action} {value}", id == 99 ? Wheel : id, (Comet, 20), (Pickaxe, 20), (FreshGround, 5));
        Assert.Equal(status, await StatusAsync(player, id, action, (name, value)));
        var owned = (await player.LogInAsync()).Inventory.ItemIdToAmount;
        Assert.Equal([20, 20, 5], new[] { Comet, Pickaxe, FreshGround }.Select(item => owned.GetValueOrDefault(item)));
    }

    /// <summary>
    /// The nine prices add up to 25, so 26 pickaxes clear the board and leave one for the next.
    /// </summary>
    [Fact]
    public async Task StonesCostMoreAndMoreAndTheLastOneBringsTheNextBoard()
    {
        var player = await JoinAsync("digger", Dig, (Pickaxe, 26), (FreshGround, 1));
        var board = await BoardAsync(player);
        var pickaxes = 26.0;
        foreach (var (price, card) in new[] { 1, 1, 2, 2, 3, 3, 4, 4, 5 }.Zip(board))
        {
            var reply = await CallAsync(player, Dig, "openCard", ("cardId", $"{card.CardId}"));
            // The expected side also does the subtraction, so "pickaxes" already holds the new
            // amount in the check below.
            Assert.Equal((ResponseStatus.Ok, pickaxes -= price), (reply.Status, reply.User!.Inventory.ItemIdToAmount.GetValueOrDefault(Pickaxe)));
            // An open card cannot be opened again. The check is left out after the ninth card,
            // when one pickaxe remains: the next board is there by then and may hold the same card
            // id.
            if (pickaxes > 1)
                Assert.Equal(409, await StatusAsync(player, Dig, "openCard", ("cardId", $"{card.CardId}")));
        }

        var next = await BoardAsync(player);
        Assert.Equal((9, 0), (next.Count, next.Count(static card => card.IsDiscovered)));
        // The price starts again at 1, which takes the last pickaxe. The second card is therefore
        // refused, and the one FreshGround pays for a new board.
        Assert.Equal(200, await StatusAsync(player, Dig, "openCard", ("cardId", $"{next[0].CardId}")));
        Assert.Equal(409, await StatusAsync(player, Dig, "openCard", ("cardId", $"{next[1].CardId}")));
        Assert.Equal(200, await StatusAsync(player, Dig, "resetBoard"));
        Assert.DoesNotContain(await BoardAsync(player), static card => card.IsDiscovered);
        // An item that is used up leaves the inventory altogether, rather than staying with amount
        // 0.
        Assert.False((await player.LogInAsync()).Inventory.ItemIdToAmount.ContainsKey(FreshGround));
    }

    [Theory]
    [InlineData(Wheel, "spinVideo", Comet, 1)]
    [InlineData(Dig, "cardsVideo", Pickaxe, 2)]
    public async Task AVideoPaysOnceInFourHoursAndOnlyWhileTheEventRuns(int id, string action, int token, int amount)
    {
        var player = await JoinAsync("viewer " + action, id);
        // Five calls at once, of which one may be paid. After exactly four hours the next is
        // accepted.
        var tries = await Task.WhenAll(Enumerable.Range(0, 5).Select(_ => CallAsync(player, id, action)));
        Assert.Equal(amount, Assert.Single(tries, static reply => reply.Status == ResponseStatus.Ok).User!.Inventory.ItemIdToAmount[token]);
        _clock.Now += TimeSpan.FromHours(4);
        Assert.Equal(200, await StatusAsync(player, id, action));

        // Moves the clock to the very second of EndTs, which no longer belongs to the event.
        _clock.Now += TimeSpan.FromSeconds((await player.GetAsync("users/login")).EventsCalendar!.First(run => run.Id == id).EndTs - _clock.Now.ToUnixTimeSeconds());
        Assert.Equal(409, await StatusAsync(player, id, action));
        Assert.Equal(409, await StatusAsync(player, id, id == Wheel ? "spin" : "resetBoard", ("amount", "1")));
    }

    /// <summary>On a day on which the event runs.</summary>
    private async Task<GameClient> JoinAsync(string name, int id, params (int Id, int Amount)[] items)
    {
        var player = await GameClient.ConnectAsync(() => _http, name);
        var now = _clock.Now.ToUnixTimeSeconds();
        // The run must end more than 90,000 seconds (25 hours) from now, which leaves room for the
        // four hours that the video test waits. If it has not begun, the clock jumps to a minute
        // after its start, before any item is given.
        var run = (await player.GetAsync("users/login")).EventsCalendar!.First(run => run.Id == id && run.EndTs > now + 90000);
        if (run.StartTs > now)
            _clock.Now = DateTimeOffset.FromUnixTimeSeconds((long)run.StartTs + 60);
        foreach (var (item, amount) in items)
            await player.PostAsync("give", ("item", $"{item}"), ("amount", $"{amount}"));
        return player;
    }

    private static async Task<int> StatusAsync(GameClient player, int id, string action, params (string Name, string Value)[] fields) => (int)(await CallAsync(player, id, action, fields)).Status;

    private static Task<RequestResponse> CallAsync(GameClient player, int id, string action, params (string Name, string Value)[] fields)
    {
        // Fields without a name are dropped, so the "resetBoard" case of the forged calls sends no
        // parameter.
        var query = string.Join("&", fields.Where(static field => field.Name.Length > 0).Select(static field => $"{field.Name}={Uri.EscapeDataString(field.Value)}"));
        // The event id goes into this request's own header. The player's EventId must stay unset
        // here, or GameClient would add a second value to the same header.
        return player.SendAsync(new HttpRequestMessage(HttpMethod.Get, $"users/newEvents/{action}?{query}") { Headers = { { "eventId", $"{id}" } } });
    }

    private static async Task<SpinEventResult> SpinAsync(GameClient player, int amount) => (await CallAsync(player, Wheel, "spin", ("amount", $"{amount}"))).GetData();

    private static async Task<List<EventCardProgressModel>> BoardAsync(GameClient player) => (await player.GetAsync("users/login")).EventProgress!.Progress[Dig].CardsProgressModel!.Board;

    private sealed class Gifts : IFeature
    {
        public void Map(Api api) => api.Post("give", static call =>
        {
            // Sets the amount and does not add to it: giving 3 leaves 3, whatever was there
            // before.
            call.Player.User.Inventory.ItemIdToAmount[call.Fields.Whole("item")] = call.Fields.Whole("amount");
            return new Reply(Carry: Carry.User);
        });
    }
}

file static class Results
{
    /// <summary>
    /// Only for replies that carry RawData, since the deserializer throws on null.
    /// </summary>
    public static SpinEventResult GetData(this RequestResponse reply) => JsonConvert.DeserializeObject<SpinEventResult>(reply.RawData!)!;
}
