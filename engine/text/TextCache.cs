namespace Engine;

/// <summary>
/// Keeps the layouts that were asked for lately. Two generations: when the young one is full it becomes the old one, and
/// what nobody asked for since is forgotten with the old one before it.
/// </summary>
internal sealed class TextCache(int generation = 600)
{
    private readonly Lock _lock = new();
    private Dictionary<TextLayout.TextKey, TextLayout> _young = [];
    private Dictionary<TextLayout.TextKey, TextLayout> _old = [];

    public TextLayout Get(TextLayout.TextKey key, Func<TextLayout.TextKey, TextLayout> make)
    {
        lock (_lock)
        {
            if (_young.TryGetValue(key, out var known))
                return known;
            if (!_old.Remove(key, out known))
                known = make(key);
            if (_young.Count >= generation)
                (_old, _young) = (_young, []);
            return _young[key] = known;
        }
    }

    public void Clear()
    {
        lock (_lock)
        {
            _young = [];
            _old = [];
        }
    }
}
