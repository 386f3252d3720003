/*
 * Carries points between the vectors of the engine and a form with plain fields. Vectors convert
 * implicitly on the way in and by a named method on the way out.
 */
using System.Numerics;

namespace OrrisKit;

/// <summary>A point as it is saved.</summary>
public record SerializableVector2
{
    public float x;
    public float y;

    public static implicit operator SerializableVector2(Vector2 vector) => new() { x = vector.X, y = vector.Y };

    public Vector2 GetEngineVector2() => new(x, y);
}

/// <summary>
/// Inherits x and y, so GetEngineVector2 works here as well and leaves z out.
/// </summary>
public sealed record SerializableVector3 : SerializableVector2
{
    public float z;

    public static implicit operator SerializableVector3(Vector3 vector) => new() { x = vector.X, y = vector.Y, z = vector.Z };

    public Vector3 GetEngineVector3() => new(x, y, z);
}
