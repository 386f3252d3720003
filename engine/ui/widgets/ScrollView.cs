using System.Numerics;

namespace Engine;

/// <summary>
/// Moves its content under the finger or the mouse wheel, with a run-out and a soft end. The content hangs at the upper
/// left corner of this object, fills it across the ways that don't scroll, and becomes its child; the object should also carry a <see cref="Mask"/> and something that catches the pointer.
/// </summary>
public class ScrollView : Component, IBeginDrag, IDrag, IEndDrag, IDragWays, IScroll, IPressKeeper, ISettled
{
    private const float WheelStep = 110;
    private const float RunOut = 0.135f;
    private const float SlowestSpeed = 8;
    // Faster than this, or farther from where it comes to rest, the player can't be sure of what he touches.
    private const float RollingSpeed = 60;
    private const float RollingWay = 24;

    private Vector2 _offset;
    private Vector2 _velocity;
    private Vector2? _wheelTarget;
    private Vector2 _knownRange;
    private bool _isDragged;

    public required SceneObject Content { get; init; }

    public bool IsHorizontal { get; set; }

    public bool IsVertical { get; set; } = true;

    public bool HasInertia { get; set; } = true;

    /// <summary>A thin bar at the side, for the mouse and the keyboard.</summary>
    public bool HasBar { get; init; } = true;

    /// <summary>Raised whenever the content has moved.</summary>
    public event Action? Scrolled;

    /// <summary>How far the content was moved to the left and up, in design units.</summary>
    public Vector2 Offset
    {
        get => _offset;
        set
        {
            StopMoving();
            Move(Clamp(value));
        }
    }

    /// <summary>How far the content can be moved.</summary>
    public Vector2 Range => Vector2.Max(Vector2.Zero, Content.Box.ActualSize - Box.ActualSize);

    /// <summary>1 is the top, 0 the bottom.</summary>
    public float VerticalPosition
    {
        get => Range.Y <= 0 ? 1 : 1 - (_offset.Y / Range.Y);
        set => Offset = _offset with { Y = (1 - Math.Clamp(value, 0, 1)) * Range.Y };
    }

    /// <summary>0 is the left end, 1 the right.</summary>
    public float HorizontalPosition
    {
        get => Range.X <= 0 ? 0 : _offset.X / Range.X;
        set => Offset = _offset with { X = Math.Clamp(value, 0, 1) * Range.X };
    }

    public bool IsMoving => _isDragged || _velocity != Vector2.Zero || _wheelTarget != null;

    public void StopMoving()
    {
        _velocity = Vector2.Zero;
        _wheelTarget = null;
    }

    /// <summary>Where the content is going to be after the last turn of the wheel.</summary>
    internal Vector2 Target => _wheelTarget ?? _offset;

    /// <summary>Glides to a place, as after a turn of the wheel.</summary>
    public void GlideTo(Vector2 offset)
    {
        _velocity = Vector2.Zero;
        _wheelTarget = Clamp(offset);
    }

    /// <summary>A touch that stops a rolling list, or one that the player can't have aimed at a row, is none on the row.</summary>
    bool IPressKeeper.KeepsPress()
    {
        var rest = _wheelTarget ?? Clamp(_offset);
        var isRolling = _velocity.Length() > RollingSpeed || Vector2.Distance(rest, _offset) > RollingWay;
        StopMoving();
        return isRolling;
    }

    /// <summary>A list that shows all it has needs no drag.</summary>
    float IDragWays.Along(Vector2 way)
    {
        var range = Range;
        return new Vector2(IsHorizontal && range.X > 0 ? way.X : 0, IsVertical && range.Y > 0 ? way.Y : 0).Length();
    }

    public virtual void OnBeginDrag(PointerEvent pointer)
    {
        var way = Vector2.Abs(pointer.Position - pointer.PressPosition);
        var isAcross = way.X > way.Y ? !IsHorizontal : !IsVertical;
        if (isAcross && Pointers.Listener<IDrag>(SceneObject.Parent) is { } outer)
        {
            // A list inside a pager: the drag across it belongs to the outer one.
            pointer.Dragged = outer;
            return;
        }

        StopMoving();
        _isDragged = true;
    }

    public virtual void OnDrag(PointerEvent pointer)
    {
        if (!_isDragged)
            return;
        var step = new Vector2(IsHorizontal ? -pointer.Delta.X : 0, IsVertical ? pointer.Delta.Y : 0);
        var beyond = _offset - Clamp(_offset);
        // Beyond its end the content follows less and less.
        step.X *= 1 / (1 + (Math.Abs(beyond.X) / 60));
        step.Y *= 1 / (1 + (Math.Abs(beyond.Y) / 60));
        Move(_offset + step);
        if (Time.UnscaledDelta > 0)
            _velocity = Vector2.Lerp(_velocity, step / Time.UnscaledDelta, 0.5f);
    }

    public virtual void OnEndDrag(PointerEvent pointer)
    {
        _isDragged = false;
        if (!HasInertia)
            _velocity = Vector2.Zero;
    }

    public void OnScroll(PointerEvent pointer)
    {
        var step = IsVertical ? new Vector2(0, -pointer.Scroll.Y) : new Vector2(-pointer.Scroll.Y + pointer.Scroll.X, 0);
        var from = Target;
        var target = Clamp(from + (step * WheelStep));
        var outer = SceneObject.Parent?.GetInParents<ScrollView>();
        // A strip inside a page leaves the page its wheel, and so does a list that has come to its end.
        if (outer != null && (target == from || (!IsVertical && outer.IsVertical && pointer.Scroll.X == 0 && outer.Range.Y > 0)))
        {
            outer.OnScroll(pointer);
            return;
        }

        GlideTo(target);
    }

    protected internal override void OnCreate()
    {
        if (Content.Parent == null)
            SceneObject.Add(Content);
        var box = Content.Box;
        var size = box.ActualSize;
        box.AnchorMin = IsHorizontal ? new Vector2(0, IsVertical ? 1 : 0) : new Vector2(0, 1);
        box.AnchorMax = new Vector2(IsHorizontal ? 0 : 1, 1);
        box.Pivot = new Vector2(0, 1);
        box.Size = new Vector2(IsHorizontal ? size.X : 0, IsVertical ? size.Y : 0);
        Place();
        if (HasBar && IsVertical)
            SceneObject.Add(ScrollBar.Create(this));
    }

    protected internal override void OnEnable()
    {
        Box.ChildrenAltered += SizesChanged;
        Content.Box.ChildrenAltered += SizesChanged;
        _knownRange = Range;
    }

    protected internal override void OnDisable()
    {
        Box.ChildrenAltered -= SizesChanged;
        Content.Box.ChildrenAltered -= SizesChanged;
        _isDragged = false;
        StopMoving();
        Move(Clamp(_offset));
    }

    protected internal override void OnLateUpdate()
    {
        if (_isDragged)
        {
            // A finger that rests before it lifts throws nothing.
            if (!Input.IsPointerDown)
                _isDragged = false;
            else if (Input.Touches is [{ Phase: TouchPhase.Stationary }])
                _velocity *= 0.7f;
            return;
        }

        var seconds = Time.UnscaledDelta;
        if (_wheelTarget is { } target)
        {
            var next = Vector2.Lerp(_offset, target, 1 - MathF.Exp(-18 * seconds));
            if (Vector2.Distance(next, target) < 0.5f)
            {
                next = target;
                _wheelTarget = null;
            }

            Move(next);
            return;
        }

        var inside = Clamp(_offset);
        if (inside != _offset)
        {
            _velocity = Vector2.Zero;
            var back = Vector2.Lerp(_offset, inside, 1 - MathF.Exp(-14 * seconds));
            Move(Vector2.Distance(back, inside) < 0.5f ? inside : back);
            return;
        }

        if (_velocity == Vector2.Zero)
            return;
        Move(_offset + (_velocity * seconds));
        _velocity *= MathF.Pow(RunOut, seconds);
        if (_velocity.Length() < SlowestSpeed)
            _velocity = Vector2.Zero;
    }

    /// <summary>Entries came in front or left: the ones that the player looks at stay where they are, also under his finger.</summary>
    internal void Shift(float down)
    {
        _wheelTarget += new Vector2(0, down);
        Move(_offset + new Vector2(0, down));
    }

    /// <summary>The content or the view has another size: nobody must look at the empty space behind its end.</summary>
    internal void Settle()
    {
        var (before, now) = (_knownRange, Range);
        _knownRange = now;
        if (now.X >= before.X && now.Y >= before.Y)
            return;
        if (_wheelTarget is { } target)
            _wheelTarget = Clamp(target);
        // A finger that has pulled the content beyond its end keeps that bit.
        var pulled = _offset - Vector2.Clamp(_offset, Vector2.Zero, before);
        Move(Clamp(_offset - pulled) + pulled);
    }

    void ISettled.Settle() => Settle();

    private void SizesChanged() => Layout.SettleLater(this);

    private Vector2 Clamp(Vector2 offset) => Vector2.Clamp(offset, Vector2.Zero, Range);

    private void Move(Vector2 offset)
    {
        if (!IsHorizontal)
            offset.X = 0;
        if (!IsVertical)
            offset.Y = 0;
        if (offset == _offset)
            return;
        _offset = offset;
        Place();
        Scrolled?.Invoke();
    }

    private void Place() => Content.Box.Position = new Vector2(-_offset.X, _offset.Y);
}
