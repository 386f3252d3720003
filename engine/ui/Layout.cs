using System.Numerics;

namespace Engine;

/// <summary>Arranges rows, columns and grids after the updates of a frame, the innermost first.</summary>
public static class Layout
{
    private const int MostPasses = 8;

    private static readonly HashSet<LayoutGroup> Dirty = [];

    internal static void Mark(LayoutGroup group) => Dirty.Add(group);

    internal static void Forget(LayoutGroup group) => Dirty.Remove(group);

    /// <summary>Arranges at once what waits; for code that needs sizes in the same frame.</summary>
    public static void Run()
    {
        for (var pass = 0; pass < MostPasses && Dirty.Count > 0; pass++)
        {
            var groups = Dirty.OrderByDescending(static group => group.SceneObject.Depth).ToArray();
            Dirty.Clear();
            foreach (var group in groups)
                group.ArrangeNow();
        }
    }
}

/// <summary>Space between a group's edge and its children.</summary>
public readonly record struct Padding(float Left, float Top, float Right, float Bottom)
{
    public Padding(float all) : this(all, all, all, all) { }

    public Padding(float horizontal, float vertical) : this(horizontal, vertical, horizontal, vertical) { }
}

public enum Align
{
    Start,
    Center,
    End,
    Stretch,
}

/// <summary>What a child asks of the row or column that it stands in.</summary>
public sealed class LayoutElement : Component
{
    private float _flexible;
    private bool _ignoresLayout;

    /// <summary>Share of the room that is left over along the group's direction; 0 keeps the object's own size.</summary>
    public float Flexible
    {
        get => _flexible;
        set
        {
            _flexible = value;
            Changed();
        }
    }

    public bool IgnoresLayout
    {
        get => _ignoresLayout;
        set
        {
            _ignoresLayout = value;
            Changed();
        }
    }

    private void Changed() => SceneObjectOrNone?.Parent?.Box.ChildrenChanged();
}

/// <summary>Base of what places its object's active children.</summary>
public abstract class LayoutGroup : Component
{
    private Padding _padding;
    private bool _fitsContent;
    private bool _isArranging;

    public Padding Padding
    {
        get => _padding;
        set => Set(ref _padding, value);
    }

    /// <summary>The object takes the size that its children need.</summary>
    public bool FitsContent
    {
        get => _fitsContent;
        set => Set(ref _fitsContent, value);
    }

    protected internal override void OnEnable()
    {
        Box.ChildrenAltered += MarkDirty;
        MarkDirty();
    }

    protected internal override void OnDisable()
    {
        Box.ChildrenAltered -= MarkDirty;
        Layout.Forget(this);
    }

    public void MarkDirty()
    {
        if (IsRunning && !_isArranging)
            Layout.Mark(this);
    }

    internal void ArrangeNow()
    {
        if (!IsRunning)
            return;
        _isArranging = true;
        try
        {
            Arrange([.. SceneObject.Children.Where(static child => child.IsActiveSelf && !child.IsDestroyed && child.Get<LayoutElement>() is not { IgnoresLayout: true })]);
        }
        finally
        {
            _isArranging = false;
        }
    }

    protected abstract void Arrange(IReadOnlyList<SceneObject> children);

    protected void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        MarkDirty();
    }

    /// <summary>Puts a child's upper left corner at a place measured from the group's upper left corner, y growing downwards.</summary>
    protected static void Place(SceneObject child, float left, float top, Vector2 size)
    {
        var box = child.Box;
        box.AnchorMin = box.AnchorMax = new Vector2(0, 1);
        box.Size = size;
        box.Position = new Vector2(left + (size.X * box.Pivot.X), -top - (size.Y * (1 - box.Pivot.Y)));
    }
}

/// <summary>Children one after another along one direction.</summary>
public abstract class Line(bool isVertical) : LayoutGroup
{
    private float _spacing;
    private Align _align = Align.Start;
    private Align _crossAlign = isVertical ? Align.Stretch : Align.Center;

    public float Spacing
    {
        get => _spacing;
        set => Set(ref _spacing, value);
    }

    /// <summary>Where the children stand along the line when room is left.</summary>
    public Align Align
    {
        get => _align;
        set => Set(ref _align, value);
    }

    /// <summary>Where each child stands across the line; <see cref="Align.Stretch"/> makes it as wide as the group.</summary>
    public Align CrossAlign
    {
        get => _crossAlign;
        set => Set(ref _crossAlign, value);
    }

    protected override void Arrange(IReadOnlyList<SceneObject> children)
    {
        var (before, after) = isVertical ? (Padding.Top, Padding.Bottom) : (Padding.Left, Padding.Right);
        var (crossBefore, crossAfter) = isVertical ? (Padding.Left, Padding.Right) : (Padding.Top, Padding.Bottom);
        var shares = children.Sum(static child => child.Get<LayoutElement>()?.Flexible ?? 0);
        var needed = before + after + (_spacing * Math.Max(0, children.Count - 1))
            + children.Where(static child => child.Get<LayoutElement>() is not { Flexible: > 0 }).Sum(Along);
        if (FitsContent)
        {
            var cross = _crossAlign == Align.Stretch ? AcrossOf(Box.ActualSize) : crossBefore + crossAfter + children.Select(Across).DefaultIfEmpty(0).Max();
            Resize(Box, Vector(needed, cross));
        }

        var room = Math.Max(0, AlongOf(Box.ActualSize) - needed);
        var at = before + (shares > 0 ? 0 : _align switch { Align.Center => room / 2, Align.End => room, _ => 0 });
        var crossRoom = AcrossOf(Box.ActualSize) - crossBefore - crossAfter;
        foreach (var child in children)
        {
            var flexible = child.Get<LayoutElement>()?.Flexible ?? 0;
            var along = flexible > 0 ? room * flexible / shares : Along(child);
            var across = _crossAlign == Align.Stretch ? crossRoom : Across(child);
            var crossAt = crossBefore + _crossAlign switch { Align.Center => (crossRoom - across) / 2, Align.End => crossRoom - across, _ => 0 };
            if (isVertical)
                Place(child, crossAt, at, new Vector2(across, along));
            else
                Place(child, at, crossAt, new Vector2(along, across));
            at += along + _spacing;
        }
    }

    /// <summary>Sets the whole size, whatever the anchors span.</summary>
    internal static void Resize(Box box, Vector2 size) => box.Size += size - box.ActualSize;

    private float Along(SceneObject child) => AlongOf(child.Box.ActualSize);

    private float Across(SceneObject child) => AcrossOf(child.Box.ActualSize);

    private float AlongOf(Vector2 size) => isVertical ? size.Y : size.X;

    private float AcrossOf(Vector2 size) => isVertical ? size.X : size.Y;

    private Vector2 Vector(float along, float across) => isVertical ? new Vector2(across, along) : new Vector2(along, across);
}

public sealed class Column() : Line(isVertical: true);

public sealed class Row() : Line(isVertical: false);

/// <summary>Children of one size in lines that break at the group's width.</summary>
public sealed class Grid : LayoutGroup
{
    private Vector2 _cellSize = new(100);
    private Vector2 _spacing;
    private int _columns;
    private Align _align = Align.Start;

    public Vector2 CellSize
    {
        get => _cellSize;
        set => Set(ref _cellSize, value);
    }

    public Vector2 Spacing
    {
        get => _spacing;
        set => Set(ref _spacing, value);
    }

    /// <summary>Fixed number of columns; 0 takes as many as fit.</summary>
    public int Columns
    {
        get => _columns;
        set => Set(ref _columns, value);
    }

    /// <summary>Where the lines stand when the columns leave room at the side.</summary>
    public Align Align
    {
        get => _align;
        set => Set(ref _align, value);
    }

    protected override void Arrange(IReadOnlyList<SceneObject> children)
    {
        var width = Box.Width - Padding.Left - Padding.Right;
        var columns = _columns > 0 ? _columns : Math.Max(1, (int)((width + _spacing.X + 0.01f) / (_cellSize.X + _spacing.X)));
        var lines = (children.Count + columns - 1) / columns;
        if (FitsContent)
        {
            var height = Padding.Top + Padding.Bottom + (lines * _cellSize.Y) + (Math.Max(0, lines - 1) * _spacing.Y);
            Line.Resize(Box, new Vector2(Box.Width, height));
        }

        var inALine = Math.Min(columns, Math.Max(1, children.Count));
        var used = (inALine * _cellSize.X) + ((inALine - 1) * _spacing.X);
        var left = Padding.Left + _align switch { Align.Center => (width - used) / 2, Align.End => width - used, _ => 0 };
        for (var i = 0; i < children.Count; i++)
            Place(children[i], left + (i % columns * (_cellSize.X + _spacing.X)), Padding.Top + (i / columns * (_cellSize.Y + _spacing.Y)), _cellSize);
    }
}
