using System.Numerics;

namespace Tarvello;

/// <summary>A smooth way through space.</summary>
public sealed class Spline(params Spline.Point[] points)
{
    /// <param name="Before">Where the way comes from, and <paramref name="After"/> where it leaves to, both seen from the point.</param>
    /// <param name="Rotation">How somebody may look from here.</param>
    public readonly record struct Point(Vector3 Position, Vector3 Before, Vector3 After, Quaternion Rotation);

    /// <param name="at">0 at its beginning, 1 at its end.</param>
    public Vector3 GetPoint(float at)
    {
        var (from, to, share) = Find(at);
        var (a, b) = (from.Position + from.After, to.Position + to.Before);
        var rest = 1 - share;
        return (rest * rest * rest * from.Position) + (3 * rest * rest * share * a) + (3 * rest * share * share * b) + (share * share * share * to.Position);
    }

    public Vector3 GetTangent(float at)
    {
        var (from, to, share) = Find(at);
        var (a, b) = (from.Position + from.After, to.Position + to.Before);
        var rest = 1 - share;
        return 3 * ((rest * rest * (a - from.Position)) + (2 * rest * share * (b - a)) + (share * share * (to.Position - b)));
    }

    public Quaternion GetRotation(float at)
    {
        var (from, to, share) = Find(at);
        return Quaternion.Lerp(from.Rotation, to.Rotation, share);
    }

    private (Point From, Point To, float Share) Find(float at)
    {
        var way = Math.Clamp(at, 0, 1) * (points.Length - 1);
        var first = Math.Min((int)way, points.Length - 2);
        return (points[first], points[first + 1], way - first);
    }
}
