using Tarvello.Contract;

namespace Tarvello.Server.Live;

/// <summary>One listener, and what it was told last.</summary>
internal sealed class LiveWatch(LiveListener listener)
{
    private readonly LiveSelection _selection = new(listener.Query);
    private LiveNode? _node;
    private string? _value;
    private Dictionary<string, LiveNode> _children = [];

    public int Id => listener.Id;

    public bool IsByChild => listener.IsByChild;

    public string[] Path { get; } = LivePath.Split(listener.Path);

    public bool IsTouched(LiveNode tree) => tree.At(Path) != _node;

    /// <summary>The difference to the state before; null when this listener sees none.</summary>
    public LiveUpdate? Advance(LiveNode tree)
    {
        var isFirst = _node == null;
        _node = tree.At(Path);
        return IsByChild ? AdvanceChildren(_node, isFirst) : AdvanceValue(_node, isFirst);
    }

    private LiveUpdate? AdvanceValue(LiveNode node, bool isFirst)
    {
        var value = _selection.JsonOf(node);
        if (value == _value) return null;
        _value = value;
        return new LiveUpdate(Id) { IsComplete = isFirst, Value = value };
    }

    private LiveUpdate? AdvanceChildren(LiveNode node, bool isFirst)
    {
        var children = new Dictionary<string, LiveNode>();
        var changed = new List<LiveChild>();
        string? after = null;
        foreach (var (key, child) in _selection.Of(node))
        {
            if (!_children.Remove(key, out var old) || (old != child && old.Json != child.Json)) changed.Add(new LiveChild(key, child.Json, after));
            children[key] = child;
            after = key;
        }
        string[] removed = [.. _children.Keys];
        _children = children;
        return isFirst || changed.Count + removed.Length > 0
            ? new LiveUpdate(Id) { IsComplete = isFirst, Children = [.. changed], Removed = removed }
            : null;
    }
}
