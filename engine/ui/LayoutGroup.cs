using System.Numerics;

namespace Engine;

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
public abstract class LayoutGroup : Component, IArranged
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

    void IArranged.ArrangeNow()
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
