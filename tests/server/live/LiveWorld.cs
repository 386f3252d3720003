/*
 * Sets up a whole game for a test: a server on a folder of its own, a line that can be cut, and
 * clients that post their callbacks to one main thread. Join makes an account by a plain request
 * straight to the server and then calls Connect, whose client knows only the address of the line.
 * The line looks up the address of the current server, so clients can find it again after
 * RestartAsync. Folder and Clock stay the same over a restart, and with them the stored data and
 * the time.
 */
using TarvelLogic;
using Tarvello.Live;
using Tarvello.Server.Live;

namespace Tarvello.Server.Tests.Live;

/// <summary>A running game server and players who reach it over a line that can be cut.</summary>
internal sealed class LiveWorld : IAsyncDisposable
{
    private readonly TemporaryFolder _folder = new();
    private readonly List<LiveClient> _clients = [];
    private readonly BreakableLine _line;
    private GameServer _server;

    public LiveWorld()
    {
        _server = Start();
        // The lambda reads the field at each call; a fixed address would lead to the stopped
        // server after a restart.
        _line = new BreakableLine(() => _server.Address);
    }

    public Clock Clock { get; } = new();

    public MainThread Main { get; } = new();

    public LiveNode Tree => _server.Live.Tree;

    public void Cut() => _line.Cut();

    /// <summary>The next connection gets no answer, ever; those after it do.</summary>
    public void HangOnce()
    {
        // Hangs must be set before the cut, so that the client coming back runs into it. It is
        // reset only once a connection has hung, or none might.
        _line.Hangs = true;
        _line.Cut();
        Assert.True(SpinWait.SpinUntil(() => _line.HasHung, TimeSpan.FromMinutes(1)));
        _line.Hangs = false;
    }

    public async Task RestartAsync()
    {
        // Connected games must not hold up the end.
        await _server.StopAsync().WaitAsync(TimeSpan.FromMinutes(1));
        _server = Start();
    }

    public void Set(params (string Path, object? Content)[] changes) => SetAsync(changes).Wait();

    public Task SetAsync(params (string Path, object? Content)[] changes)
    {
        // Taken now, because the write may run later, when the field could already hold another
        // server.
        var live = _server.Live;
        return _server.Database.WriteAsync((writing, _) =>
        {
            live.Set(writing, changes);
            return true;
        });
    }

    /// <summary>
    /// The name serves as device id and as nickname. The profile is written before the live client
    /// starts, so its first look finds it complete.
    /// </summary>
    public LiveClient Join(string name, string guild = "")
    {
        using var http = new HttpClient { DefaultRequestHeaders = { { "deviceId", name } } };
        var userId = Json.Read<RequestResponse>(http.GetStringAsync(new Uri(_server.Address, Api.Prefix + "/connectDevice")).Result).RawData!;
        Change(userId, user => (user.NickName, user.GuildId, user.Avatar, user.Frame) = (name, guild, 3, 4));
        return Connect(name, userId);
    }

    /// <summary>
    /// Works on the stored player within one write. Store has to follow the change, and the user
    /// must exist.
    /// </summary>
    public void Change(string userId, Action<UserModel> change) => _server.Database.Write((writing, _) =>
    {
        var players = new Players(writing);
        change(players.Find(userId)!.User);
        players.Store(now: 1);
    });

    public string UserOf(string device) => _server.Database.Read(store => Identity.UserOf(store, Identity.KeyOf(device)))!;

    public LiveClient Connect(string device, string userId)
    {
        // Callbacks go through Main.Post, so they run one after another on the thread that
        // Main.Ask and Main.Run use as well.
        var client = new LiveClient(new LiveClientOptions
        {
            Server = () => _line.Address,
            Headers = () => new Dictionary<string, string> { ["deviceId"] = device, ["userId"] = userId },
            Post = Main.Post,
            // However busy the machine is.
            LongestCall = TimeSpan.FromMinutes(2),
            LongestStart = TimeSpan.FromSeconds(5),
        });
        client.Start();
        _clients.Add(client);
        return client;
    }

    /// <summary>
    /// The order matters: clients stop while line and server are still there, Main ends after those
    /// who post to it, and the folder goes last because the server's database lies in it.
    /// </summary>
    public async ValueTask DisposeAsync()
    {
        foreach (var client in _clients)
            await client.StopAsync();
        _line.Dispose();
        await _server.StopAsync();
        Main.Dispose();
        _folder.Dispose();
    }

    private GameServer Start() => GameServer.StartAsync(new ServerOptions { DataFolder = _folder.Path, Clock = Clock }).Result;
}

/// <summary>
/// A clock that moves only when a test sets Now. Timers are not overridden, so they still run in
/// real time.
/// </summary>
internal sealed class Clock : TimeProvider
{
    public DateTimeOffset Now
    {
        get;
        set
        {
            // Stays true once the time has gone back, even if it is later set forward again.
            WasSetBack |= value < field;
            field = value;
        }
    } = new(2026, 5, 4, 12, 0, 0, TimeSpan.Zero);

    public bool WasSetBack { get; private set; }

    public override DateTimeOffset GetUtcNow() => Now;

    /// <summary>
    /// Elapsed time is taken from the same Now: set it five seconds ahead, and five seconds have
    /// passed by this measure too.
    /// </summary>
    public override long GetTimestamp() => Now.UtcTicks;

    public override long TimestampFrequency => TimeSpan.TicksPerSecond;
}
