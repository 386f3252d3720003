namespace Engine;

/// <summary>
/// Gives an object and all below it their own place in the order of drawing. Without <see cref="OverridesSorting"/> the
/// object is drawn where the tree puts it. Drawing and pointer events follow the same order.
/// </summary>
public sealed class Canvas : Component
{
    private static readonly List<Canvas> Overriding = [];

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
    internal static IReadOnlyList<Canvas> Sorted { get; private set; } = [];

    protected internal override void OnEnable() => Refresh();

    protected internal override void OnDisable() => Refresh();

    private void Refresh()
    {
        Overriding.Remove(this);
        if (IsRunning && _overridesSorting)
            Overriding.Add(this);
        Sorted = [.. Overriding.OrderBy(static canvas => canvas._order)];
        Screen.MarkDirty();
    }
}
