using System.Diagnostics.CodeAnalysis;

namespace OrrisKit;

/// <summary>Owns objects by unique keys and keeps the order in which they came.</summary>
public sealed class UniqueObjectsStorage<K, V> : IDisposable
    where K : notnull
    where V : class, IDisposable
{
    private readonly List<V> _list = [];
    private readonly Dictionary<K, V> _dictionary = [];
    private readonly Dictionary<V, K> _valToKey = [];

    public bool IsDisposed { get; private set; }

    public int Count => _list.Count;

    public V? this[int index] => IsDisposed ? null : _list[index];

    /// <summary>A key that is taken keeps its object, and an object its key.</summary>
    public bool Add(K key, V value)
    {
        if (IsRefused())
            return false;
        if (_dictionary.ContainsKey(key))
        {
            Log.Exception($"This storage already contains key: {key}");
            return false;
        }

        if (!_valToKey.TryAdd(value, key))
        {
            Log.Exception($"This storage already contains the object for key {key}, under key {_valToKey[value]}");
            return false;
        }

        _dictionary.Add(key, value);
        _list.Add(value);
        return true;
    }

    public bool Has(K key) => !IsRefused() && _dictionary.ContainsKey(key);

    public V? Get(K key) => IsRefused() ? null : _dictionary.GetValueOrDefault(key);

    public bool TryGetValue(K key, [MaybeNullWhen(false)] out V value) => _dictionary.TryGetValue(key, out value);

    public bool ContainsKey(K key) => _dictionary.ContainsKey(key);

    public void Remove(K key, bool dispose)
    {
        if (IsRefused() || !_dictionary.TryGetValue(key, out var value))
            return;
        Remove(key, value, _list.IndexOf(value), dispose);
    }

    /// <summary>Removes all but the objects of these keys; without a list, all.</summary>
    public void RemoveAbsent(List<K>? keysToKeep, bool dispose)
    {
        if (IsRefused())
            return;
        if (keysToKeep == null)
        {
            Clear(dispose);
            return;
        }

        var kept = keysToKeep.ToHashSet();
        for (var i = _list.Count - 1; i >= 0; i--)
        {
            var value = _list[i];
            var key = _valToKey[value];
            if (!kept.Contains(key))
                Remove(key, value, i, dispose);
        }
    }

    public void Clear(bool disposeOnClear)
    {
        if (!IsRefused())
            Empty(disposeOnClear);
    }

    public List<V>? GetAsList() => IsRefused() ? null : [.. _list];

    /// <summary>The storage's own list, for reading without a copy.</summary>
    public List<V>? GetRefList() => IsRefused() ? null : _list;

    public List<K> GetKeys() => [.. _dictionary.Keys];

    public void Dispose()
    {
        IsDisposed = true;
        Empty(true);
    }

    private void Remove(K key, V value, int index, bool dispose)
    {
        _list.RemoveAt(index);
        _dictionary.Remove(key);
        _valToKey.Remove(value);
        if (dispose)
            value.Dispose();
    }

    private void Empty(bool dispose)
    {
        if (dispose)
            _list.ForEach(static value => value.Dispose());
        _list.Clear();
        _dictionary.Clear();
        _valToKey.Clear();
    }

    private bool IsRefused()
    {
        if (IsDisposed)
            Log.Error("This storage is already disposed");
        return IsDisposed;
    }
}
