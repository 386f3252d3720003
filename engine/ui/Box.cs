using System.Numerics;
using SkiaSharp;

namespace Engine;

/// <summary>
/// The rectangle of a scene object, in design units with y growing upwards. It hangs on its parent's rectangle by two
/// anchors (fractions of the parent, from its lower left corner), has a pivot (a fraction of itself) that is the point
/// which <see cref="Position"/> places and around which it scales and turns, and a size that is added to what lies between the anchors.
/// </summary>
public sealed class Box(SceneObject owner)
{
    private Vector2 _anchorMin = new(0.5f);
    private Vector2 _anchorMax = new(0.5f);
    private Vector2 _pivot = new(0.5f);
    private Vector2 _position;
    private Vector2 _size;
    private Vector2 _scale = Vector2.One;
    private float _rotation;

    private bool _isSizeKnown;
    private Vector2 _knownSize;
    private bool _isMatrixKnown;
    private Matrix3x2 _knownMatrix;

    public SceneObject SceneObject => owner;

    public Vector2 AnchorMin
    {
        get => _anchorMin;
        set => Change(ref _anchorMin, value, resizes: true);
    }

    public Vector2 AnchorMax
    {
        get => _anchorMax;
        set => Change(ref _anchorMax, value, resizes: true);
    }

    public Vector2 Pivot
    {
        get => _pivot;
        set => Change(ref _pivot, value, resizes: false);
    }

    /// <summary>Place of the pivot, measured from the anchors' point (where the pivot would lie between them).</summary>
    public Vector2 Position
    {
        get => _position;
        set => Change(ref _position, value, resizes: false);
    }

    /// <summary>Size added to the span between the anchors; the whole size when the anchors meet.</summary>
    public Vector2 Size
    {
        get => _size;
        set => Change(ref _size, value, resizes: true);
    }

    public Vector2 Scale
    {
        get => _scale;
        set => Change(ref _scale, value, resizes: false);
    }

    /// <summary>Degrees, counter-clockwise.</summary>
    public float Rotation
    {
        get => _rotation;
        set
        {
            if (_rotation == value)
                return;
            _rotation = value;
            Moved();
        }
    }

    /// <summary>Lower left corner, measured from the lower anchor.</summary>
    public Vector2 OffsetMin
    {
        get => _position - (_size * _pivot);
        set
        {
            var change = value - OffsetMin;
            Size -= change;
            Position += change * (Vector2.One - _pivot);
        }
    }

    /// <summary>Upper right corner, measured from the upper anchor.</summary>
    public Vector2 OffsetMax
    {
        get => _position + (_size * (Vector2.One - _pivot));
        set
        {
            var change = value - OffsetMax;
            Size += change;
            Position += change * _pivot;
        }
    }

    public float Width => ActualSize.X;

    public float Height => ActualSize.Y;

    /// <summary>The whole size, whatever the anchors span.</summary>
    public Vector2 ActualSize
    {
        get
        {
            if (_isSizeKnown)
                return _knownSize;
            var parent = owner.Parent?.Box.ActualSize ?? Vector2.Zero;
            _knownSize = Vector2.Max(Vector2.Zero, ((_anchorMax - _anchorMin) * parent) + _size);
            _isSizeKnown = true;
            return _knownSize;
        }
        set => Size += value - ActualSize;
    }

    /// <summary>Place of the pivot, measured from the parent's pivot.</summary>
    public Vector2 LocalPosition
    {
        get => PivotInParent - (ParentSize * ParentPivot);
        set => Position += value - LocalPosition;
    }

    /// <summary>Place of the pivot on the whole picture.</summary>
    public Vector2 WorldPosition
    {
        get => Vector2.Transform(PivotInParent, owner.Parent?.Box.ToWorld ?? Matrix3x2.Identity);
        set
        {
            var toWorld = owner.Parent?.Box.ToWorld ?? Matrix3x2.Identity;
            if (Matrix3x2.Invert(toWorld, out var fromWorld))
                Position += Vector2.Transform(value, fromWorld) - PivotInParent;
        }
    }

    /// <summary>From this rectangle's lower left corner to the picture's lower left corner, y growing upwards.</summary>
    public Matrix3x2 ToWorld
    {
        get
        {
            if (_isMatrixKnown)
                return _knownMatrix;
            var own = Matrix3x2.CreateTranslation(-_pivot * ActualSize);
            if (_scale != Vector2.One)
                own *= Matrix3x2.CreateScale(_scale);
            if (_rotation != 0)
                own *= Matrix3x2.CreateRotation(_rotation * MathF.PI / 180);
            own *= Matrix3x2.CreateTranslation(PivotInParent);
            _knownMatrix = owner.Parent is { } parent ? own * parent.Box.ToWorld : own;
            _isMatrixKnown = true;
            return _knownMatrix;
        }
    }

    /// <summary>A point of the whole picture, seen from this rectangle's lower left corner.</summary>
    public Vector2 FromWorld(Vector2 point) =>
        Matrix3x2.Invert(ToWorld, out var inverse) ? Vector2.Transform(point, inverse) : new Vector2(float.NaN);

    public bool Contains(Vector2 worldPoint)
    {
        var point = FromWorld(worldPoint);
        var size = ActualSize;
        return point.X >= 0 && point.Y >= 0 && point.X <= size.X && point.Y <= size.Y;
    }

    /// <summary>The place of the rectangle's middle on the whole picture.</summary>
    public Vector2 WorldCenter => Vector2.Transform(ActualSize / 2, ToWorld);

    /// <summary>For drawing: from the rectangle's upper left corner, y growing downwards, to the picture's.</summary>
    public SKMatrix ToPicture(float pictureHeight)
    {
        var m = ToWorld;
        var height = ActualSize.Y;
        return new SKMatrix(
            m.M11, -m.M21, m.M31 + (m.M21 * height),
            -m.M12, m.M22, pictureHeight - m.M32 - (m.M22 * height),
            0, 0, 1);
    }

    /// <summary>Raised when what its layout depends on may have changed: its own size, or children that joined, left, moved or were switched.</summary>
    internal event Action? ChildrenAltered;

    internal void ChildrenChanged()
    {
        ChildrenAltered?.Invoke();
        Canvas.SortAgain();
        Screen.MarkDirty();
    }

    internal void ParentChanged() => Resized();

    private Vector2 ParentSize => owner.Parent?.Box.ActualSize ?? Vector2.Zero;

    private Vector2 ParentPivot => owner.Parent?.Box._pivot ?? Vector2.Zero;

    private Vector2 PivotInParent => (_anchorMin * ParentSize)
        + ((_anchorMax - _anchorMin) * ParentSize * _pivot) + _position;

    private void Change(ref Vector2 field, Vector2 value, bool resizes)
    {
        if (field == value)
            return;
        field = value;
        if (resizes)
            Resized();
        else
            Moved();
    }

    private void Resized()
    {
        _isSizeKnown = false;
        _isMatrixKnown = false;
        foreach (var child in owner.Children)
            child.Box.Resized();
        ChildrenAltered?.Invoke();
        owner.Parent?.Box.ChildrenAltered?.Invoke();
        Screen.MarkDirty();
    }

    private void Moved()
    {
        ForgetMatrix();
        Screen.MarkDirty();
    }

    private void ForgetMatrix()
    {
        // A known matrix implies known ones above it, so an unknown one has only unknown ones below.
        if (!_isMatrixKnown)
            return;
        _isMatrixKnown = false;
        foreach (var child in owner.Children)
            child.Box.ForgetMatrix();
    }
}
