using System.Numerics;

namespace Engine;

/// <summary>A component that hears when its object's shape begins to touch another.</summary>
public interface IContact
{
    void OnContact(HitShape other);
}

/// <summary>
/// The shape of an object in the world: a circle, a polygon, or its whole rectangle, turned and scaled as the object is. It
/// catches the pointer and, when it <see cref="ReportsContacts"/>, tells both sides when two shapes meet. Nothing is pushed;
/// objects are moved by setting their place.
/// </summary>
public sealed class HitShape : Component, IHitTarget
{
    private static readonly Vector2[] Corners = [new(0, 0), new(1, 0), new(1, 1), new(0, 1)];

    private Contacts? _contacts;
    private OffscreenView? _view;
    private Vector2[] _outline = [];
    private Vector2 _middle;
    private float _radius;

    public bool CatchesPointer { get; set; } = true;

    public bool ReportsContacts { get; init; }

    /// <summary>What the shape belongs to, such as "coin", for the ones that don't meet everything.</summary>
    public string Group { get; set; } = "";

    /// <summary>The groups that the shape can touch; nothing stands for all. Two shapes meet when each allows the other.</summary>
    public IReadOnlyList<string>? Meets { get; set; }

    /// <summary>Radius of a circle around the rectangle's middle, in design units; 0 takes the polygon or the rectangle.</summary>
    public float Radius { get; set; }

    /// <summary>Corners from the rectangle's lower left corner, in fractions of its size.</summary>
    public IReadOnlyList<Vector2> Polygon { get; set; } = [];

    /// <summary>The lower left corner of all that the shape covers.</summary>
    internal Vector2 Least { get; private set; }

    internal Vector2 Most { get; private set; }

    public bool IsHit(Vector2 worldPoint)
    {
        if (Radius <= 0 && Polygon.Count == 0)
            return Box.Contains(worldPoint);
        Trace();
        return _radius > 0 ? Vector2.Distance(worldPoint, _middle) <= _radius : Outlines.Holds(_outline, worldPoint);
    }

    protected internal override void OnEnable()
    {
        if (!ReportsContacts)
            return;
        _view = SceneObject.GetInParents<OffscreenView>();
        _contacts = (Stage.Of(this)?.Steps ?? Runtime.Steps).Contacts;
        _contacts.Add(this);
    }

    protected internal override void OnDisable() => _contacts?.Remove(this);

    /// <summary>Finds the shape's present place on the picture.</summary>
    internal void Trace()
    {
        var toWorld = Box.ToWorld;
        if (Radius > 0)
        {
            _middle = Box.WorldCenter;
            _radius = Radius * new Vector2(toWorld.M11, toWorld.M12).Length();
            Least = _middle - new Vector2(_radius);
            Most = _middle + new Vector2(_radius);
            return;
        }

        _radius = 0;
        var corners = Polygon.Count > 0 ? Polygon : Corners;
        if (_outline.Length != corners.Count)
            _outline = new Vector2[corners.Count];
        var size = Box.ActualSize;
        var (least, most) = (new Vector2(float.MaxValue), new Vector2(float.MinValue));
        for (var i = 0; i < _outline.Length; i++)
        {
            _outline[i] = Vector2.Transform(corners[i] * size, toWorld);
            least = Vector2.Min(least, _outline[i]);
            most = Vector2.Max(most, _outline[i]);
        }

        (Least, Most) = (least, most);
    }

    /// <summary>Both allow it, and they are shown in the same picture.</summary>
    internal bool MayMeet(HitShape other) => Allows(other) && other.Allows(this) && _view == other._view;

    internal bool Touches(HitShape other) => (_radius > 0, other._radius > 0) switch
    {
        (true, true) => Vector2.Distance(_middle, other._middle) <= _radius + other._radius,
        (true, false) => Outlines.TouchesCircle(other._outline, _middle, _radius),
        (false, true) => Outlines.TouchesCircle(_outline, other._middle, other._radius),
        _ => Outlines.Touch(_outline, other._outline),
    };

    private bool Allows(HitShape other)
    {
        if (Meets == null)
            return true;
        for (var i = 0; i < Meets.Count; i++)
        {
            if (Meets[i] == other.Group)
                return true;
        }

        return false;
    }
}
