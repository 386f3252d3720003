using System.Numerics;

namespace Tarvello;

/// <summary>A place in space and the way it faces: z is ahead, y is up.</summary>
public sealed class Node
{
    public Vector3 Position { get; set; }

    public Quaternion Rotation { get; set; } = Quaternion.Identity;

    public Vector3 Forward => Vector3.Transform(Vector3.UnitZ, Rotation);

    /// <summary>Faces a point and stays upright. Where it stands it can't look.</summary>
    public void LookAt(Vector3 point)
    {
        var way = point - Position;
        if (way.LengthSquared() < 1e-12f)
            return;
        var ahead = Vector3.Normalize(way);
        // Straight up or down any side is as good as another.
        var across = Vector3.Cross(Vector3.UnitY, ahead);
        var side = across.LengthSquared() < 1e-10f ? Vector3.UnitX : Vector3.Normalize(across);
        var top = Vector3.Cross(ahead, side);
        Rotation = Quaternion.CreateFromRotationMatrix(new Matrix4x4(side.X, side.Y, side.Z, 0, top.X, top.Y, top.Z, 0, ahead.X, ahead.Y, ahead.Z, 0, 0, 0, 0, 1));
    }

    /// <summary>Goes a share of the way, at most all of it.</summary>
    public void MoveTowards(Vector3 point, float share) => Position = Vector3.Lerp(Position, point, Math.Clamp(share, 0, 1));
}

/// <summary>A node through which one looks at a screen. Points on it count from the lower left corner.</summary>
/// <param name="FieldOfView">From the upper to the lower edge, in degrees.</param>
public sealed record Eye(Node Node, Vector2 Screen, float FieldOfView = 60)
{
    /// <summary>Half of what it sees at a distance of 1.</summary>
    private Vector2 Reach => new Vector2(Screen.X / Screen.Y, 1) * MathF.Tan(FieldOfView / 2 * MathF.PI / 180);

    /// <summary>The point in space behind a point of the screen.</summary>
    public Vector3 ToSpace(Vector2 point, float distance)
    {
        var at = ((point / Screen * 2) - Vector2.One) * Reach * distance;
        return Node.Position + Vector3.Transform(new Vector3(at, distance), Node.Rotation);
    }

    /// <summary>Where it is seen, and in z how far ahead it lies.</summary>
    public Vector3 ToScreen(Vector3 point)
    {
        var seen = Vector3.Transform(point - Node.Position, Quaternion.Inverse(Node.Rotation));
        var at = (new Vector2(seen.X, seen.Y) / (Reach * seen.Z) + Vector2.One) / 2 * Screen;
        return new Vector3(at, seen.Z);
    }
}
