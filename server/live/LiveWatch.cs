/*
 * Remembers what one listener last saw at its path and turns each new tree into the difference.
 * LiveSession asks IsTouched first and calls Advance only then, from its single update loop, so no
 * two calls change these fields at once.
 */
using Tarvello.Contract;

namespace Tarvello.Server.Live;

/// <summary>One listener, and what it was told last.</summary>
internal sealed class LiveWatch(LiveListener listener)
{
    private readonly LiveSelection _selection = new(listener.Query);
    private LiveNode? _node;
    private string? _value;

    public int Id => listener.Id;

    public bool IsByChild => listener.IsByChild;

    public string[] Path { get; } = LivePath.Split(listener.Path);

    /// <summary>The node only says that they have changed.</summary>
    public bool IsOfRecords => Path is [LiveRules.Records, _];

    /// <summary>
    /// Until the first Advance the remembered node is null, so a new listener counts as touched.
    /// </summary>
    public bool IsTouched(LiveNode tree) => tree.At(Path) != _node;

    /// <summary>The difference to the state before; null when this listener sees none.</summary>
    public LiveUpdate? Advance(LiveNode tree)
    {
        var before = _node;
        _node = tree.At(Path);
        return IsByChild ? AdvanceChildren(before, _node) : AdvanceValue(_node, before == null);
    }

    private LiveUpdate? AdvanceValue(LiveNode node, bool isFirst)
    {
        var value = _selection.JsonOf(node);
        // Compared as JSON text, so a touched node whose selected part reads the same sends
        // nothing.
        if (value == _value)
            return null;
        _value = value;
        return new LiveUpdate(Id) { IsComplete = isFirst, Value = value };
    }

    private LiveUpdate? AdvanceChildren(LiveNode? before, LiveNode node)
    {
        var (changed, removed) = _selection.Compare(before ?? LiveNode.Nothing, node);
        // The first update goes out even when there are no children, so that the listener gets a
        // complete answer.
        return before == null || changed.Length + removed.Length > 0
            ? new LiveUpdate(Id) { IsComplete = before == null, Children = changed, Removed = removed }
            : null;
    }
}
