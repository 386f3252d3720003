/*
 * Gives each test a server of its own in a temporary folder, with the game's content and a clock
 * that only moves when a test sets it. xUnit calls InitializeAsync before a test and DisposeAsync
 * after it, and the latter also demands that the server has logged nothing. In between, a test
 * uses BeginRun to move into a run, JoinAsync to get a player with items, and ActAsync to call an
 * event. The items come through the small Gifts feature, which is added to the server for the
 * tests.
 */
using System.Globalization;
using TarvelLogic;
using Tarvello.Contract;
using Tarvello.Server.Tests.Live;

namespace Tarvello.Server.Tests.Events;

/// <summary>A server with the game's own events, and a clock that can be set to any run of them.</summary>
public abstract class EventWorld : IAsyncLifetime
{
    /// <summary>
    /// Content and events are read once and shared by the tests. Folder, log, clock and server
    /// belong to one test, as xUnit makes a new instance for each.
    /// </summary>
    private static readonly SharedContent Content = new(SharedContent.FindFolder());
    private static readonly List<EventConfig> All = EventConfig.ReadAll(Content);

    private readonly TemporaryFolder _folder = new();
    private readonly List<string> _log = [];
    private HttpClient _http = null!;

    internal Clock Clock { get; } = new() { Now = new DateTimeOffset(2030, 5, 1, 0, 0, 0, TimeSpan.Zero) };

    internal GameServer Server { get; private set; } = null!;

    /// <summary>
    /// Handed to the server when it starts, so an override must have its value by then. An
    /// initialised property does, as in the test of the mine.
    /// </summary>
    private protected virtual Random Luck => Random.Shared;

    public async Task InitializeAsync()
    {
        Server = await GameServer.StartAsync(new ServerOptions { DataFolder = _folder.Path, ContentFolder = Content.Folder, Clock = Clock, Luck = Luck, Log = _log.Add, MoreFeatures = [new Gifts()] });
        _http = new HttpClient { BaseAddress = new Uri(Server.Address, "api/") };
    }

    public async Task DisposeAsync()
    {
        _http.Dispose();
        await Server.StopAsync();
        _folder.Dispose();
        // A line in the log fails the test even if its own checks passed. It comes last, so lines
        // written while the server stops count too.
        Assert.Empty(_log);
    }

    internal static EventBackendConfig Config(int id) => All.Single(one => one.Config!.EventId == id).Config!;

    /// <summary>Goes on to the next run of an event, and some hours into it.</summary>
    internal CalendarEventModel BeginRun(int id, double hours = 12)
    {
        var config = All.Single(one => one.Config!.EventId == id);
        var before = EventCalendar.Last(config, Now)!;
        // Goes on by whole days until the latest start changes, so a run that is on now is left
        // behind. Runs lie at least a day apart, and a step can't jump over one. The last step may
        // land up to a day after the start, and the clock is then set to the start plus the hours.
        while (EventCalendar.Last(config, Now)!.StartTs == before.StartTs)
            Clock.Now += TimeSpan.FromDays(1);
        var run = EventCalendar.Last(config, Now)!;
        Clock.Now = DateTimeOffset.FromUnixTimeSeconds((long)run.StartTs).AddHours(hours);
        return run;
    }

    /// <summary>
    /// The calendar counts in seconds. Going through milliseconds keeps the fraction.
    /// </summary>
    internal double Now => Clock.Now.ToUnixTimeMilliseconds() / 1000d;

    /// <summary>A player with things that the server keeps.</summary>
    internal async Task<GameClient> JoinAsync(string name, params (int Item, double Amount)[] items)
    {
        var player = await GameClient.ConnectAsync(() => _http, name);
        // A gift sets the amount and doesn't add to it, so an item named twice ends with its last
        // amount.
        foreach (var (item, amount) in items)
            await player.PostAsync("give", ("item", Text(item)), ("amount", Text(amount)));
        return player;
    }

    /// <summary>Acts in an event; <see cref="GameClient.RequestId"/> makes it a repeated call.</summary>
    internal static Task<RequestResponse> ActAsync(GameClient player, int id, string action, params (string, string)[] fields)
    {
        // The id stays on the player after this call, until another action sets it.
        player.EventId = id;
        return player.GetAsync("/users/newEvents/" + action, fields);
    }

    /// <summary>
    /// An item that is used up is missing from the inventory and counts as 0.
    /// </summary>
    internal static double Owned(RequestResponse reply, int item) => reply.User!.Inventory.ItemIdToAmount.GetValueOrDefault(item);

    private static string Text(double value) => value.ToString(CultureInfo.InvariantCulture);

    private sealed class Gifts : IFeature
    {
        public void Map(Api api)
        {
            api.Post("give", static call =>
            {
                call.Player.User.Inventory.ItemIdToAmount[call.Fields.Whole("item")] = call.Fields.Number("amount");
                return new Reply();
            });
            api.Post("count", static call =>
            {
                call.Count(Enum.Parse<EventCounter>(call.Fields.Text("counter")), call.Fields.Number("amount"));
                return new Reply();
            });
        }
    }
}
