namespace Engine;

/// <summary>
/// Gives an object and all below it their own place in the order of drawing. Without <see cref="OverridesSorting"/> the
/// object is drawn where the tree puts it. Drawing and pointer events follow the same order.
/// </summary>
public sealed class Canvas : Component
{
    private static readonly List<Canvas> Overriding = [];
    private static bool _isSorted = true;

    private bool _overridesSorting;
    private int _order;

    public bool OverridesSorting
    {
        get => _overridesSorting;
        set
        {
            if (_overridesSorting == value)
                return;
            _overridesSorting = value;
            Refresh();
        }
    }

    /// <summary>Higher is nearer to the player. What has no canvas of its own lies at 0.</summary>
    public int Order
    {
        get => _order;
        set
        {
            if (_order == value)
                return;
            _order = value;
            Refresh();
        }
    }

    /// <summary>The canvases that stand out of the tree's order, from the farthest to the nearest; equal orders keep the tree's order.</summary>
    internal static IReadOnlyList<Canvas> Sorted
    {
        get
        {
            if (!_isSorted)
                Overriding.Sort(Compare);
            _isSorted = true;
            return Overriding;
        }
    }

    protected internal override void OnEnable() => Refresh();

    protected internal override void OnDisable() => Refresh();

    private void Refresh()
    {
        Overriding.Remove(this);
        if (IsRunning && _overridesSorting)
            Overriding.Add(this);
        SortAgain();
        Screen.MarkDirty();
    }

    /// <summary>Orders or places in the tree have changed.</summary>
    internal static void SortAgain() => _isSorted = false;

    private static int Compare(Canvas a, Canvas b)
    {
        if (a == b || a._order != b._order)
            return a._order.CompareTo(b._order);
        var (atA, atB) = (a.SceneObject, b.SceneObject);
        var (depthA, depthB) = (atA.Depth, atB.Depth);
        for (var depth = depthA; depth > depthB; depth--)
            atA = atA.Parent!;
        for (var depth = depthB; depth > depthA; depth--)
            atB = atB.Parent!;
        if (atA == atB)
            return depthA.CompareTo(depthB);
        while (atA.Parent != atB.Parent)
            (atA, atB) = (atA.Parent!, atB.Parent!);
        return atA.SiblingIndex.CompareTo(atB.SiblingIndex);
    }
}
