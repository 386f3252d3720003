using System.Numerics;

namespace Engine;

/// <summary>A component that hears when its object's shape begins to touch another.</summary>
public interface IContact
{
    void OnContact(HitShape other);
}

/// <summary>
/// The shape of an object in the world: a circle, a polygon, or its whole rectangle. It catches the pointer and, when it
/// <see cref="ReportsContacts"/>, tells both sides when two shapes meet. Nothing is pushed; objects are moved by setting their place.
/// </summary>
public sealed class HitShape : Component, IHitTarget
{
    private static readonly List<HitShape> Solid = [];
    private static readonly HashSet<(HitShape, HitShape)> Touching = [];

    public bool CatchesPointer { get; set; } = true;

    public bool ReportsContacts { get; init; }

    /// <summary>Radius of a circle around the rectangle's middle, in design units; 0 takes the polygon or the rectangle.</summary>
    public float Radius { get; set; }

    /// <summary>Corners from the rectangle's lower left corner, in fractions of its size.</summary>
    public IReadOnlyList<Vector2> Polygon { get; set; } = [];

    public bool IsHit(Vector2 worldPoint)
    {
        if (Radius <= 0 && Polygon.Count == 0)
            return Box.Contains(worldPoint);
        var point = Box.FromWorld(worldPoint);
        if (Radius > 0)
            return Vector2.Distance(point, Box.ActualSize / 2) <= Radius;
        var isInside = false;
        for (int i = 0, j = Polygon.Count - 1; i < Polygon.Count; j = i++)
        {
            var (a, b) = (Polygon[i] * Box.ActualSize, Polygon[j] * Box.ActualSize);
            if (a.Y > point.Y != b.Y > point.Y && point.X < ((b.X - a.X) * (point.Y - a.Y) / (b.Y - a.Y)) + a.X)
                isInside = !isInside;
        }

        return isInside;
    }

    protected internal override void OnEnable()
    {
        if (ReportsContacts)
            Solid.Add(this);
    }

    protected internal override void OnDisable()
    {
        Solid.Remove(this);
        Touching.RemoveWhere(pair => pair.Item1 == this || pair.Item2 == this);
    }

    /// <summary>Finds the shapes that have met since the last frame. Few objects report contacts, so each is held against each.</summary>
    internal static void FindContacts()
    {
        for (var i = 0; i < Solid.Count; i++)
        {
            for (var j = i + 1; j < Solid.Count; j++)
            {
                var (a, b) = (Solid[i], Solid[j]);
                if (!Meet(a, b))
                    Touching.Remove((a, b));
                else if (Touching.Add((a, b)))
                    Tell(a, b);
                if (i >= Solid.Count || Solid[i] != a)
                    return;
            }
        }
    }

    internal static void Reset()
    {
        Solid.Clear();
        Touching.Clear();
    }

    private static void Tell(HitShape a, HitShape b)
    {
        foreach (var (to, other) in new[] { (a, b), (b, a) })
        {
            foreach (var component in to.SceneObject.Components.ToArray())
            {
                if (component is IContact listener && component.IsRunning)
                    component.Guard(_ => listener.OnContact(other));
            }
        }
    }

    private static bool Meet(HitShape a, HitShape b)
    {
        var (centerA, centerB) = (a.Box.WorldCenter, b.Box.WorldCenter);
        var (halfA, halfB) = (a.HalfExtent, b.HalfExtent);
        if (a.Radius > 0 && b.Radius > 0)
            return Vector2.Distance(centerA, centerB) <= halfA.X + halfB.X;
        if (a.Radius > 0 || b.Radius > 0)
        {
            var (circle, radius, box, half) = a.Radius > 0 ? (centerA, halfA.X, centerB, halfB) : (centerB, halfB.X, centerA, halfA);
            return Vector2.Distance(circle, Vector2.Clamp(circle, box - half, box + half)) <= radius;
        }

        var apart = Vector2.Abs(centerA - centerB);
        return apart.X <= halfA.X + halfB.X && apart.Y <= halfA.Y + halfB.Y;
    }

    private Vector2 HalfExtent
    {
        get
        {
            var toWorld = Box.ToWorld;
            var scale = new Vector2(new Vector2(toWorld.M11, toWorld.M12).Length(), new Vector2(toWorld.M21, toWorld.M22).Length());
            return Radius > 0 ? new Vector2(Radius * scale.X) : Box.ActualSize * scale / 2;
        }
    }
}
