using Newtonsoft.Json;
using Tarvello.Contract;

namespace Tarvello.Live;

/// <summary>
/// A place in the realtime database, or some of its children in an order. Asking for one costs nothing; following
/// starts with the first handler and ends with the last.
/// </summary>
/// <remarks>
/// A new handler hears the present state first: one value, also when the node is empty, or one added child after
/// another in the order of the query. Handlers are added, removed and called on the game's main thread.
/// </remarks>
public sealed class LiveReference
{
    private readonly LiveClient _client;
    private readonly LiveQuery _query;
    private readonly LiveSubscription _value, _children;

    internal LiveReference(LiveClient client, string path, LiveQuery query)
    {
        _client = client;
        _query = query;
        Path = path.Trim('/');
        _value = new LiveSubscription(client, this, query, false);
        _children = new LiveSubscription(client, this, query, true);
    }

    public event EventHandler<LiveChange> ValueChanged
    {
        add => _value.Add(LiveEvent.Value, value);
        remove => _value.Remove(LiveEvent.Value, value);
    }

    public event EventHandler<LiveChange> ChildAdded
    {
        add => _children.Add(LiveEvent.Added, value);
        remove => _children.Remove(LiveEvent.Added, value);
    }

    public event EventHandler<LiveChange> ChildChanged
    {
        add => _children.Add(LiveEvent.Changed, value);
        remove => _children.Remove(LiveEvent.Changed, value);
    }

    /// <summary>Also for a child that leaves the query's limits. Tells what it held last.</summary>
    public event EventHandler<LiveChange> ChildRemoved
    {
        add => _children.Add(LiveEvent.Removed, value);
        remove => _children.Remove(LiveEvent.Removed, value);
    }

    public string Path { get; }

    public string Key => Path[(Path.LastIndexOf('/') + 1)..];

    public LiveReference Child(string path) => new(_client, Path + "/" + path, LiveQuery.All);

    /// <summary>A new child whose key sorts behind all earlier ones.</summary>
    public LiveReference Push() => Child(PushKey.Next(_client.Clock.GetUtcNow()));

    public LiveReference OrderByChild(string path) => With(_query with { Order = LiveOrder.Child, Child = path });

    public LiveReference OrderByValue() => With(_query with { Order = LiveOrder.Value });

    /// <summary>Leaves out what comes before the value in the order.</summary>
    public LiveReference StartAt(object value) => With(_query with { StartAt = JsonConvert.SerializeObject(value) });

    /// <summary>Leaves out what comes after the value in the order.</summary>
    public LiveReference EndAt(object value) => With(_query with { EndAt = JsonConvert.SerializeObject(value) });

    public LiveReference LimitToFirst(int count) => With(_query with { First = count, Last = null });

    public LiveReference LimitToLast(int count) => With(_query with { First = null, Last = count });

    /// <summary>Reads once. Waits a while for a lost connection, then fails with a <see cref="LiveException"/>.</summary>
    public async Task<LiveSnapshot> ReadAsync() => new(Key, await _client.ReadAsync(Path, _query));

    /// <summary>Done when the server has stored it. <see cref="LiveTime.Now"/> inside stands for the server's time.</summary>
    public Task WriteAsync(object? content) => _client.WriteAsync(Path, JsonConvert.SerializeObject(content));

    private LiveReference With(LiveQuery query) => new(_client, Path, query);
}
