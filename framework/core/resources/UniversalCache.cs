/*
 * Loads objects by id and keeps those asked for last. Both forms of Load look in the cache first
 * through Find, and hand a newly loaded object to Keep, which stores it and drops the oldest above
 * the bound. The dictionary holds the objects and the linked list the order of their ids, latest
 * first. Both must hold the same ids, so change them together.
 */
using Engine;

namespace OrrisKit;

/// <summary>Keeps a bounded number of loaded objects and drops those that were not asked for the longest.</summary>
public sealed class UniversalCache<T> where T : class
{
    /// <summary>A cache above its bound shrinks over several loads instead of in one.</summary>
    private const int MostRemovalsAtOnce = 5;

    private readonly int _maximumCachedSprites;
    private readonly string _cacheName;
    /// <summary>
    /// Only one of the two load functions is set, by the constructor chosen. An object not yet kept
    /// can only be loaded by the form of Load that matches it.
    /// </summary>
    private readonly Func<int, T?>? _loadFunction;
    private readonly Action<int, Action<T?>, Component>? _loadFunctionAsync;
    private readonly LinkedList<int> _lastlyRequestedSprites = [];
    private readonly Dictionary<int, T> _cachedSprites = [];

    public UniversalCache(int maximum, Func<int, T?> loadFunction, string cacheName)
        : this(maximum, cacheName) => _loadFunction = loadFunction;

    public UniversalCache(int maximum, Action<int, Action<T?>, Component> loadFunctionAsync, string cacheName)
        : this(maximum, cacheName) => _loadFunctionAsync = loadFunctionAsync;

    private UniversalCache(int maximum, string cacheName)
    {
        _maximumCachedSprites = maximum;
        _cacheName = cacheName;
    }

    public T? Load(int id) => Find(id) ?? Keep(id, _loadFunction?.Invoke(id));

    /// <summary>Calls back at once when the object is kept, else after it was loaded.</summary>
    public void Load(int id, Action<T?> onLoad, Component requester)
    {
        if (Find(id) is { } kept)
            onLoad(kept);
        else if (_loadFunctionAsync == null)
            onLoad(Keep(id, null));
        else
            _loadFunctionAsync(id, loaded => onLoad(Keep(id, loaded)), requester);
    }

    private T? Find(int id)
    {
        if (!_cachedSprites.TryGetValue(id, out var kept))
            return null;
        MoveToFront(id);
        return kept;
    }

    private T? Keep(int id, T? loaded)
    {
        // A failed load is not remembered, so the next request for this id tries again.
        if (loaded == null)
        {
            Log.Error("Cannot load by id: " + id + " from cache name: " + _cacheName);
            return null;
        }

        MoveToFront(id);
        // Assigning instead of adding allows for two loads of one id that overlap: the later
        // result replaces the earlier one.
        _cachedSprites[id] = loaded;
        // With a bound of 2, loading 1 and 2, asking for 1 again and then loading 3 gives the
        // order 3, 1, 2, so 2 is dropped. It is only let go here, not disposed.
        for (var i = 0; i < MostRemovalsAtOnce && _cachedSprites.Count > _maximumCachedSprites; i++)
        {
            _cachedSprites.Remove(_lastlyRequestedSprites.Last!.Value);
            _lastlyRequestedSprites.RemoveLast();
        }

        return loaded;
    }

    private void MoveToFront(int id)
    {
        // Removing first keeps each id in the list once; for a new id it does nothing. The search
        // walks the list, so its cost grows with the bound.
        _lastlyRequestedSprites.Remove(id);
        _lastlyRequestedSprites.AddFirst(id);
    }
}
