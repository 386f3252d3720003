using System.Runtime.CompilerServices;
using System.Threading.Channels;
using Tarvello.Contract;

namespace Tarvello.Server.Live;

/// <summary>
/// One connected game. It walks through the states of the tree in their order, so that all its listeners
/// agree on what happened first.
/// </summary>
internal sealed class LiveSession(string userId, LiveRules rules, LivePace pace, TimeProvider clock)
{
    public const int MostListeners = 60;

    /// <summary>A screen or two look at the same place. More would only multiply what each of its changes costs.</summary>
    private const int MostListenersInOnePlace = 4;

    /// <summary>When hundreds have news at once, whoever calls still finds a free processor.</summary>
    private static readonly SemaphoreSlim Turns = new(Math.Max(1, Environment.ProcessorCount / 2));

    private const int MostCalls = 200;
    private static readonly TimeSpan CallPeriod = TimeSpan.FromSeconds(10);

    // A game that reads too slowly loses states in between, never the last one.
    private readonly Channel<LiveNode> _states = Channel.CreateBounded<LiveNode>(
        new BoundedChannelOptions(512) { FullMode = BoundedChannelFullMode.DropOldest, SingleReader = true });
    private readonly Lock _gate = new();
    private readonly Dictionary<int, LiveWatch> _watches = [];
    private readonly List<LiveUpdate> _refused = [];
    private DateTimeOffset _periodEnd;
    private int _calls;
    private int _isHeard;

    public string UserId => userId;

    public LivePace Pace => pace;

    public void Offer(LiveNode state) => _states.Writer.TryWrite(state);

    /// <summary>The listeners that ask for something sound. The game hears of the others with the next updates.</summary>
    public IReadOnlyList<LiveWatch> Check(LiveListener[] listeners)
    {
        var sound = new List<LiveWatch>();
        foreach (var listener in listeners)
        {
            try
            {
                sound.Add(new LiveWatch(listener));
            }
            catch (LiveRefusal refusal)
            {
                Refuse(listener.Id, refusal.Message);
            }
        }
        return sound;
    }

    /// <summary>False when the game has too many listeners.</summary>
    public bool Follow(LiveWatch watch)
    {
        lock (_gate)
        {
            if (_watches.Count < MostListeners && _watches.Values.Count(other => other.Path.SequenceEqual(watch.Path)) < MostListenersInOnePlace)
            {
                _watches[watch.Id] = watch;
                return true;
            }
        }
        Refuse(watch.Id, "Too many listeners.");
        return false;
    }

    public void Unfollow(int id)
    {
        lock (_gate) _watches.Remove(id);
    }

    public async IAsyncEnumerable<LiveUpdate[]> Updates([EnumeratorCancellation] CancellationToken cancellation)
    {
        if (Interlocked.Exchange(ref _isHeard, 1) == 1)
            throw new LiveRefusal("This connection hears its updates already.");
        while (true)
        {
            // Each wait looks whether anybody still listens, however many states are left.
            var state = await NextAsync(cancellation);
            await Turns.WaitAsync(cancellation);
            LiveUpdate[] updates;
            try
            {
                updates = Advance(state);
            }
            finally
            {
                Turns.Release();
            }
            if (updates.Length > 0)
                yield return updates;
        }
    }

    /// <summary>The next state; for whoever has heard a lot the newest one, as soon as he has rested.</summary>
    private async ValueTask<LiveNode> NextAsync(CancellationToken end)
    {
        var state = await _states.Reader.ReadAsync(end);
        if (Pace.RestAsync(end) is { IsCompleted: false } rest)
        {
            await rest;
            while (_states.Reader.TryRead(out var newer))
                state = newer;
        }
        return state;
    }

    /// <summary>Counts a call, and refuses it when the game sends more than any player could cause.</summary>
    public void Count()
    {
        lock (_gate)
        {
            var now = clock.GetUtcNow();
            if (now >= _periodEnd)
                (_periodEnd, _calls) = (now + CallPeriod, 0);
            if (++_calls > MostCalls)
                throw new LiveRefusal("Too many requests.");
        }
    }

    /// <summary>Whoever never asks for his updates hears of the first ones only.</summary>
    private void Refuse(int id, string reason)
    {
        lock (_gate)
            if (_refused.Count < MostListeners)
                _refused.Add(new LiveUpdate(id) { Error = reason });
    }

    private LiveUpdate[] Advance(LiveNode state)
    {
        LiveWatch[] watches;
        List<LiveUpdate> updates;
        lock (_gate)
        {
            updates = [.. _refused];
            _refused.Clear();
            watches = [.. _watches.Values];
        }
        var looks = 0;
        string? records = null;
        // Values first: a new guild party empties the party's log in the game, and only then may the log's new lines arrive.
        foreach (var watch in watches.OrderBy(watch => watch.IsByChild))
        {
            if (!watch.IsTouched(state))
                continue;
            looks++;
            // Asked each time, because a player may have left the guild since.
            if (rules.MayRead(userId, watch.Path))
            {
                if (watch.Advance(state) is { } update)
                    updates.Add(update.Value != null && watch.IsOfRecords ? update with { Value = records ??= rules.RecordsOf(userId) } : update);
                continue;
            }
            lock (_gate) _watches.Remove(watch.Id);
            updates.Add(new LiveUpdate(watch.Id) { Error = "No access." });
        }
        Pace.Add(looks, updates.Sum(static update => (update.Value?.Length ?? 0) + (update.Children?.Sum(static child => (long)child.Json.Length) ?? 0)));
        return [.. updates];
    }
}
