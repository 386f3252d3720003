/*
 * Turns the server's updates for one reference into calls of its handlers. The first handler makes
 * the client follow the reference, and the last one to go ends that. Apply compares each update
 * with the known state, and Tell posts what differs. Nothing here is locked: updates arrive
 * through the client's Post, so Add and Remove belong on that same thread.
 */
using OrrisKit;
using Tarvello.Contract;

namespace Tarvello.Live;

internal enum LiveEvent
{
    Value,
    Added,
    Changed,
    Removed,
}

/// <summary>
/// The handlers of one reference and the state that they know. After a lost connection the server tells the whole
/// state again; only what differs from the known one reaches the handlers.
/// </summary>
internal sealed class LiveSubscription(LiveClient client, LiveReference reference, LiveQuery query, bool isByChild)
{
    private sealed record Handler(LiveEvent Event, EventHandler<LiveChange> Action)
    {
        public bool IsRemoved { get; set; }
    }

    private readonly List<Handler> _handlers = [];
    private readonly Dictionary<string, LiveSnapshot> _children = [];
    private readonly List<string> _order = [];
    private LiveSnapshot? _value;
    private int _id;

    public void Add(LiveEvent kind, EventHandler<LiveChange> action)
    {
        var handler = new Handler(kind, action);
        _handlers.Add(handler);
        // Nobody listened until now, so what is known may be out of date. The server's first
        // answer fills it anew.
        if (_handlers.Count == 1)
        {
            _value = null;
            _children.Clear();
            _order.Clear();
            _id = client.Follow(this, id => new LiveListener(id, reference.Path, query, isByChild));
            return;
        }
        // The server won't repeat itself for a later handler, so it alone is told what is already
        // known.
        if (kind == LiveEvent.Value && _value != null)
            Tell([handler], new LiveChange(_value));
        if (kind == LiveEvent.Added)
            foreach (var key in _order)
                Tell([handler], new LiveChange(_children[key]));
    }

    public void Remove(LiveEvent kind, EventHandler<LiveChange> action)
    {
        var place = _handlers.FindLastIndex(handler => handler.Event == kind && handler.Action == action);
        if (place < 0)
            return;
        // Calls already posted still hold this handler, and look at the mark before they run.
        _handlers[place].IsRemoved = true;
        _handlers.RemoveAt(place);
        if (_handlers.Count == 0)
            client.Unfollow(_id);
    }

    public void Apply(LiveUpdate update)
    {
        if (update.Error != null)
        {
            // Forgotten, so that the same value is told again once the error is over.
            _value = null;
            Tell([.. _handlers], new LiveChange(null, update.Error));
        }
        else if (isByChild)
        {
            ApplyChildren(update.Children ?? [], update.Removed ?? [], update.IsComplete);
        }
        else if (update.Value != _value?.Json)
        {
            _value = new LiveSnapshot(reference.Key, update.Value ?? "null");
            Tell(LiveEvent.Value, _value);
        }
    }

    private void ApplyChildren(LiveChild[] children, string[] removed, bool isComplete)
    {
        // A complete list names no losses: with a, b, c known and a, c sent, b is gone.
        if (isComplete)
            removed = [.. _order.Except(children.Select(child => child.Key))];
        foreach (var key in removed)
        {
            if (!_children.Remove(key, out var gone))
                continue;
            _order.Remove(key);
            Tell(LiveEvent.Removed, gone);
        }
        // All come out before any goes back in, or a key would stand there twice. From a, b, c,
        // with c first and a after c, b stays, then c, b, then c, a, b.
        foreach (var child in children)
            if (_children.ContainsKey(child.Key))
                _order.Remove(child.Key);
        foreach (var (key, json, after) in children)
        {
            _order.Insert(after == null ? 0 : _order.LastIndexOf(after) + 1, key);
            var old = _children.GetValueOrDefault(key);
            // Only its place has changed, which no handler hears of.
            if (old?.Json == json)
                continue;
            var child = _children[key] = new LiveSnapshot(key, json);
            Tell(old == null ? LiveEvent.Added : LiveEvent.Changed, child);
        }
    }

    private void Tell(LiveEvent kind, LiveSnapshot snapshot) =>
        Tell([.. _handlers.Where(handler => handler.Event == kind)], new LiveChange(snapshot));

    /// <summary>One post for each call: a handler that fails takes no news from the others.</summary>
    private void Tell(Handler[] handlers, LiveChange change)
    {
        foreach (var handler in handlers)
            client.Post(() =>
            {
                if (!handler.IsRemoved)
                    handler.Action(reference, change);
            });
    }
}
