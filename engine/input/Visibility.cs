using System.Numerics;

namespace Engine;

/// <summary>What the player sees of an object, and whether he could point at it.</summary>
public static class Visibility
{
    /// <summary>Its place on the screen, as if nothing hid it.</summary>
    public static (Vector2 Min, Vector2 Max) Corners(SceneObject sceneObject)
    {
        var (size, toWorld) = (sceneObject.Box.ActualSize, sceneObject.Box.ToWorld);
        Span<Vector2> corners = [Vector2.Zero, new(size.X, 0), size, new(0, size.Y)];
        var min = new Vector2(float.MaxValue);
        var max = new Vector2(float.MinValue);
        foreach (var corner in corners)
        {
            var place = Vector2.Transform(corner, toWorld);
            min = Vector2.Min(min, place);
            max = Vector2.Max(max, place);
        }

        return (min, max);
    }

    /// <summary>The part inside the picture and inside what masks show; none when nothing is left.</summary>
    public static (Vector2 Min, Vector2 Max)? Seen(SceneObject sceneObject)
    {
        var (min, max) = Corners(sceneObject);
        min = Vector2.Max(min, Vector2.Zero);
        max = Vector2.Min(max, Screen.Size);
        for (var at = sceneObject.Parent; at != null; at = at.Parent)
        {
            if (at.Get<Mask>() is not { IsRunning: true })
                continue;
            var (maskMin, maskMax) = Corners(at);
            min = Vector2.Max(min, maskMin);
            max = Vector2.Min(max, maskMax);
        }

        return max.X - min.X < 1 || max.Y - min.Y < 1 ? null : (min, max);
    }

    /// <summary>A tap in the middle of what can be seen would reach the object or something inside it.</summary>
    public static bool Reaches(SceneObject sceneObject)
    {
        if (Seen(sceneObject) is not var (min, max))
            return false;
        for (var at = HitTest.Find((min + max) / 2); at != null; at = at.Parent)
        {
            if (at == sceneObject)
                return true;
        }

        return false;
    }
}
