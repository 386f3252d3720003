/*
 * Names one place in the realtime database together with a query, and passes reads, writes and
 * events on to the LiveClient. Path and query never change: each step such as Child or
 * OrderByChild gives a new reference with subscriptions of its own. So a handler must be taken off
 * the same instance that it was added to.
 */
using Newtonsoft.Json;
using OrrisKit;
using Tarvello.Contract;

namespace Tarvello.Live;

/// <inheritdoc cref="ILiveReference"/>
public sealed class LiveReference : ILiveReference
{
    private readonly LiveClient _client;
    private readonly LiveQuery _query;
    private readonly LiveSubscription _value, _children;

    internal LiveReference(LiveClient client, string path, LiveQuery query)
    {
        _client = client;
        _query = query;
        // Trimmed, so that Child works at the root too: "" + "/" + "a" becomes "a".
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

    public event EventHandler<LiveChange> ChildRemoved
    {
        add => _children.Add(LiveEvent.Removed, value);
        remove => _children.Remove(LiveEvent.Removed, value);
    }

    public string Path { get; }

    /// <summary>
    /// Without a slash LastIndexOf gives -1, and the whole path is the key. "a/b" gives "b".
    /// </summary>
    public string Key => Path[(Path.LastIndexOf('/') + 1)..];

    public ILiveReference Child(string path) => new LiveReference(_client, Path + "/" + path, LiveQuery.All);

    /// <summary>
    /// Only makes the key, from the client's clock. Nothing is sent until the new reference is
    /// written to.
    /// </summary>
    public ILiveReference Push() => Child(PushKey.Next(_client.Clock.GetUtcNow()));

    public ILiveReference OrderByChild(string path) => With(_query with { Order = LiveOrder.Child, Child = path });

    public ILiveReference OrderByValue() => With(_query with { Order = LiveOrder.Value });

    /// <summary>
    /// Kept as JSON, so the text "5" and the number 5 stay different bounds.
    /// </summary>
    public ILiveReference StartAt(object value) => With(_query with { StartAt = JsonConvert.SerializeObject(value) });

    public ILiveReference EndAt(object value) => With(_query with { EndAt = JsonConvert.SerializeObject(value) });

    /// <summary>
    /// Clears the other limit: of the two, the last one called counts.
    /// </summary>
    public ILiveReference LimitToFirst(int count) => With(_query with { First = count, Last = null });

    public ILiveReference LimitToLast(int count) => With(_query with { First = null, Last = count });

    public async Task<LiveSnapshot> ReadAsync() => new(Key, await _client.ReadAsync(Path, _query));

    /// <summary>Done when the server has stored it. <see cref="LiveTime.Now"/> inside stands for the server's time.</summary>
    public Task WriteAsync(object? content) => _client.WriteAsync(Path, JsonConvert.SerializeObject(content));

    private LiveReference With(LiveQuery query) => new(_client, Path, query);
}
