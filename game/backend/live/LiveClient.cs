using System.Threading.Channels;
using Microsoft.AspNetCore.Http.Connections;
using Microsoft.AspNetCore.SignalR;
using Microsoft.AspNetCore.SignalR.Client;
using Microsoft.Extensions.Logging;
using OrrisKit;
using Tarvello.Contract;

namespace Tarvello.Live;

public sealed record LiveClientOptions
{
    /// <summary>The game server's address. Asked for each new connection, after the headers.</summary>
    public required Func<Uri> Server { get; init; }

    /// <summary>Asked for each new connection: the headers that say who plays. Null while nobody is logged in.</summary>
    public required Func<IReadOnlyDictionary<string, string>?> Headers { get; init; }

    /// <summary>Asked for each new connection too: whether those headers are still meant for whoever answers there.</summary>
    public Func<Task<bool>> IsStillThere { get; init; } = static () => Task.FromResult(true);

    /// <summary>Hands an action to the game's main thread. Keeps their order.</summary>
    public required Action<Action> Post { get; init; }

    /// <summary>How long a reading or writing waits for a lost connection and its answer.</summary>
    public TimeSpan LongestCall { get; init; } = TimeSpan.FromSeconds(15);

    /// <summary>A server that hangs takes the connection and says nothing. The next one may find it awake.</summary>
    public TimeSpan LongestStart { get; init; } = TimeSpan.FromSeconds(15);

    /// <summary>Only for the keys of new children.</summary>
    public TimeProvider Clock { get; init; } = TimeProvider.System;
}

/// <summary>
/// The game's line to the realtime database. It connects by itself, again and again, until it is stopped; what is
/// followed stays followed all the while.
/// </summary>
public sealed class LiveClient : ILiveDatabase, IAsyncDisposable
{
    private static readonly TimeSpan ShortestPause = TimeSpan.FromMilliseconds(200);
    private static readonly TimeSpan LongestPause = TimeSpan.FromSeconds(10);

    private readonly LiveClientOptions _options;
    private readonly LineLog _log = new();
    private readonly CancellationTokenSource _stop = new();
    private readonly Lock _gate = new();
    private readonly Dictionary<int, (LiveListener Listener, LiveSubscription Subscription)> _followed = [];
    private readonly Channel<bool> _isFollowedChanged =
        Channel.CreateBounded<bool>(new BoundedChannelOptions(1) { FullMode = BoundedChannelFullMode.DropWrite });
    private volatile TaskCompletionSource<HubConnection> _line = NewLine();
    private Task _running = Task.CompletedTask;
    private int _lastId;

    public LiveClient(LiveClientOptions options) => _options = options;

    public bool IsConnected => _line.Task.IsCompletedSuccessfully;

    internal TimeProvider Clock => _options.Clock;

    public void Start() => _running = Task.Run(RunAsync);

    /// <summary>After this no handler is called any more.</summary>
    public async Task StopAsync()
    {
        await _stop.CancelAsync();
        await _running;
    }

    public async ValueTask DisposeAsync() => await StopAsync();

    public ILiveReference GetReference(string path) => new LiveReference(this, path, LiveQuery.All);

    public void SetDebugLog(bool isEnabled) => _log.IsDetailed = isEnabled;

    internal void Post(Action action) =>
        _options.Post(() =>
        {
            if (!_stop.IsCancellationRequested)
                action();
        });

    internal int Follow(LiveSubscription subscription, Func<int, LiveListener> listener)
    {
        lock (_gate) _followed.Add(++_lastId, (listener(_lastId), subscription));
        _isFollowedChanged.Writer.TryWrite(true);
        return _lastId;
    }

    internal void Unfollow(int id)
    {
        lock (_gate) _followed.Remove(id);
        _isFollowedChanged.Writer.TryWrite(true);
    }

    internal Task<string> ReadAsync(string path, LiveQuery query) =>
        CallAsync((line, end) => line.InvokeAsync<string>("Read", path, query, end));

    internal Task WriteAsync(string path, string json) =>
        CallAsync(async (line, end) =>
        {
            await line.InvokeAsync("Write", path, json, end);
            return true;
        });

    /// <summary>Repeats the call when the connection broke before its answer: the server takes a repeated write for the same one.</summary>
    private async Task<T> CallAsync<T>(Func<HubConnection, CancellationToken, Task<T>> call)
    {
        using var end = CancellationTokenSource.CreateLinkedTokenSource(_stop.Token);
        end.CancelAfter(_options.LongestCall);
        while (true)
        {
            try
            {
                return await call(await _line.Task.WaitAsync(end.Token), end.Token);
            }
            catch (HubException refusal)
            {
                throw new LiveException(refusal.Message, refusal);
            }
            catch (Exception error) when (end.IsCancellationRequested)
            {
                throw new LiveException("The realtime database can't be reached.", error);
            }
            catch (Exception)
            {
                await Task.Delay(ShortestPause, CancellationToken.None);
            }
        }
    }

    private async Task RunAsync()
    {
        var pause = ShortestPause;
        while (!_stop.IsCancellationRequested)
        {
            if (_options.Headers() is { } headers)
            {
                await using var line = Build(headers);
                // Whatever ended the connection, the answer is the next one.
                await ServeAsync(line).ConfigureAwait(ConfigureAwaitOptions.SuppressThrowing);
                pause = IsConnected ? ShortestPause : pause * 2 < LongestPause ? pause * 2 : LongestPause;
                if (IsConnected)
                    _line = NewLine();
            }
            // Uneven pauses: after a restart of the server not everybody comes in the same moment.
            await Task.Delay(pause * (0.5 + Random.Shared.NextDouble()), _stop.Token).ConfigureAwait(ConfigureAwaitOptions.SuppressThrowing);
        }
    }

    private async Task ServeAsync(HubConnection line)
    {
        if (!await _options.IsStillThere())
            return;
        using var end = CancellationTokenSource.CreateLinkedTokenSource(_stop.Token);
        using (var start = CancellationTokenSource.CreateLinkedTokenSource(end.Token))
        {
            start.CancelAfter(_options.LongestStart);
            await line.StartAsync(start.Token);
        }

        Task[] work = [ReceiveAsync(line, end.Token), ListenAsync(line, end.Token)];
        await Task.WhenAny(work);
        await end.CancelAsync();
        await Task.WhenAll(work);
    }

    private async Task ReceiveAsync(HubConnection line, CancellationToken end)
    {
        await foreach (var updates in line.StreamAsync<LiveUpdate[]>("Updates", end))
            Post(() =>
            {
                foreach (var update in updates)
                    Find(update.Id)?.Apply(update);
            });
    }

    /// <summary>Keeps the server's list of listeners equal to ours. A new connection starts with an empty one.</summary>
    private async Task ListenAsync(HubConnection line, CancellationToken end)
    {
        var known = new HashSet<int>();
        do
        {
            LiveListener[] added;
            int[] removed;
            lock (_gate)
            {
                added = [.. _followed.Where(entry => !known.Contains(entry.Key)).Select(entry => entry.Value.Listener)];
                removed = [.. known.Where(id => !_followed.ContainsKey(id))];
            }
            await line.InvokeAsync("Listen", added, removed, end);
            known.ExceptWith(removed);
            known.UnionWith(added.Select(listener => listener.Id));
            _line.TrySetResult(line);
        }
        while (await _isFollowedChanged.Reader.ReadAsync(end));
    }

    private LiveSubscription? Find(int id)
    {
        lock (_gate) return _followed.TryGetValue(id, out var found) ? found.Subscription : null;
    }

    private HubConnection Build(IReadOnlyDictionary<string, string> headers)
    {
        var line = new HubConnectionBuilder()
            .ConfigureLogging(logging => logging.SetMinimumLevel(Microsoft.Extensions.Logging.LogLevel.Debug).AddProvider(_log))
            .WithUrl(new Uri(_options.Server(), "/live"), connection =>
        {
            connection.SkipNegotiation = true;
            connection.Transports = HttpTransportType.WebSockets;
            // Past the system's proxy, like all calls to this server.
            connection.WebSocketConfiguration = static socket => socket.Proxy = null;
            foreach (var (name, value) in headers)
                connection.Headers[name] = value;
        }).Build();
        line.KeepAliveInterval = TimeSpan.FromSeconds(5);
        line.ServerTimeout = TimeSpan.FromSeconds(20);
        return line;
    }

    private static TaskCompletionSource<HubConnection> NewLine() => new(TaskCreationOptions.RunContinuationsAsynchronously);
}
