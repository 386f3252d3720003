/*
 * Reports a contact between registered shapes when it begins, not for as long as it lasts. Each
 * search traces the shapes, sweeps them from left to right and compares the touching pairs with
 * those of the search before; listeners on both objects hear of the new ones. The geometry below
 * works on closed outlines, whose last point joins the first, and edges that merely touch count as
 * meeting.
 */
using System.Numerics;

namespace Engine;

/// <summary>Finds out which shapes have begun to touch, and tells both.</summary>
internal sealed class Contacts
{
    private readonly List<HitShape> _shapes = [];
    private readonly List<(HitShape, HitShape)> _new = [];
    private HashSet<(HitShape, HitShape)> _touching = [];
    private HashSet<(HitShape, HitShape)> _before = [];

    public void Add(HitShape shape) => _shapes.Add(shape);

    public void Remove(HitShape shape)
    {
        _shapes.Remove(shape);
        // A shape that is added again thus reports its contacts anew. The older set needs no such
        // care, as the next search clears it before use.
        _touching.RemoveWhere(pair => pair.Item1 == shape || pair.Item2 == shape);
    }

    public void Find()
    {
        if (_shapes.Count < 2)
            return;
        foreach (var shape in _shapes)
            shape.Trace();
        // From left to right, so that each shape is held only against those that begin before it ends.
        _shapes.Sort(static (a, b) => a.Least.X != b.Least.X ? a.Least.X.CompareTo(b.Least.X) : a.SceneObject.Id.CompareTo(b.SceneObject.Id));
        (_touching, _before) = (_before, _touching);
        _touching.Clear();
        _new.Clear();
        for (var i = 0; i < _shapes.Count; i++)
        {
            var a = _shapes[i];
            for (var j = i + 1; j < _shapes.Count && _shapes[j].Least.X <= a.Most.X; j++)
            {
                var b = _shapes[j];
                if (b.Least.Y > a.Most.Y || b.Most.Y < a.Least.Y || !a.MayMeet(b) || !a.Touches(b))
                    continue;
                // Ordered by Id, a pair keeps the same key when its shapes change places in the
                // sort.
                var pair = a.SceneObject.Id < b.SceneObject.Id ? (a, b) : (b, a);
                if (_touching.Add(pair) && !_before.Contains(pair))
                    _new.Add(pair);
            }
        }

        // Told only after the sweep, because a listener may add or remove shapes and so change the
        // list being walked.
        foreach (var (a, b) in _new)
        {
            Tell(a, b);
            Tell(b, a);
        }
    }

    private static void Tell(HitShape to, HitShape other)
    {
        // An earlier contact of the same step may have ended one of them.
        if (!to.IsRunning || to.IsDestroyed || !other.IsRunning || other.IsDestroyed)
            return;
        foreach (var component in to.SceneObject.Components.ToArray())
        {
            if (component is IContact listener && component.IsRunning)
                component.Guard(_ => listener.OnContact(other));
        }
    }
}

/// <summary>Outlines on the plane: whether they meet.</summary>
internal static class Outlines
{
    public static bool Holds(ReadOnlySpan<Vector2> outline, Vector2 point)
    {
        var isInside = false;
        for (int i = 0, j = outline.Length - 1; i < outline.Length; j = i++)
        {
            var (a, b) = (outline[i], outline[j]);
            // Counts the edges to the right of the point; an odd number means inside. In a square
            // from 0 to 2, the point (1, 1) has only the edge at X = 2 to its right. A level edge
            // fails the first test, so the division never meets zero.
            if (a.Y > point.Y != b.Y > point.Y && point.X < ((b.X - a.X) * (point.Y - a.Y) / (b.Y - a.Y)) + a.X)
                isInside = !isInside;
        }

        return isInside;
    }

    /// <summary>They cross, or one lies inside the other.</summary>
    public static bool Touch(ReadOnlySpan<Vector2> a, ReadOnlySpan<Vector2> b)
    {
        for (int i = 0, before = a.Length - 1; i < a.Length; before = i++)
        {
            for (int j = 0, last = b.Length - 1; j < b.Length; last = j++)
            {
                if (Cross(a[before], a[i], b[last], b[j]))
                    return true;
            }
        }

        // Without crossing edges, one point of each tells whether it lies wholly inside the other.
        // Both outlines need at least one point.
        return Holds(a, b[0]) || Holds(b, a[0]);
    }

    public static bool TouchesCircle(ReadOnlySpan<Vector2> outline, Vector2 middle, float radius)
    {
        for (int i = 0, j = outline.Length - 1; i < outline.Length; j = i++)
        {
            var (from, way) = (outline[j], outline[i] - outline[j]);
            // The nearest point of the edge, as a share of its length: from (0, 0) to (4, 0), a
            // middle at (6, 1) gives 24 / 16, clamped to 1, the end. An edge without length would
            // divide zero by zero.
            var at = way == Vector2.Zero ? 0 : Math.Clamp(Vector2.Dot(middle - from, way) / way.LengthSquared(), 0, 1);
            if (Vector2.DistanceSquared(middle, from + (way * at)) <= radius * radius)
                return true;
        }

        return Holds(outline, middle);
    }

    private static bool Cross(Vector2 a, Vector2 b, Vector2 c, Vector2 d)
    {
        var (sideC, sideD) = (Side(a, b, c), Side(a, b, d));
        var (sideA, sideB) = (Side(c, d, a), Side(c, d, b));
        if (sideC == 0 && sideD == 0)
        {
            // On one line: they meet where they overlap.
            return Math.Min(a.X, b.X) <= Math.Max(c.X, d.X) && Math.Min(c.X, d.X) <= Math.Max(a.X, b.X)
                && Math.Min(a.Y, b.Y) <= Math.Max(c.Y, d.Y) && Math.Min(c.Y, d.Y) <= Math.Max(a.Y, b.Y);
        }

        // Each segment must have the other's ends on different sides; a zero, an end on the line,
        // counts too.
        return sideC * sideD <= 0 && sideA * sideB <= 0;
    }

    private static float Side(Vector2 a, Vector2 b, Vector2 point) => ((b.X - a.X) * (point.Y - a.Y)) - ((b.Y - a.Y) * (point.X - a.X));
}
