using System.Numerics;
using Engine;

namespace Tarvello.Play;

/// <summary>What a player sees of the tree: active objects that are not faded out, inside the picture and inside what masks show.</summary>
internal static class Sight
{
    private const float Faintest = 0.05f;

    /// <summary>The visible object of a name; among several, one that can be reached with the pointer.</summary>
    public static SceneObject? Find(string name)
    {
        SceneObject? found = null;
        foreach (var seen in VisibleIn(Scenes.Root))
        {
            if (!seen.IsNamed(name))
                continue;
            if (Reaches(seen))
                return seen;
            found ??= seen;
        }

        return found;
    }

    public static IEnumerable<SceneObject> VisibleIn(SceneObject sceneObject)
    {
        if (!sceneObject.IsActive || sceneObject.IsDestroyed || sceneObject.Get<CanvasGroup>() is { IsEnabled: true, Alpha: < Faintest })
            yield break;
        if (sceneObject != Scenes.Root && PlaceOf(sceneObject) != null)
            yield return sceneObject;
        foreach (var child in sceneObject.Children.ToArray())
        {
            foreach (var seen in VisibleIn(child))
                yield return seen;
        }
    }

    /// <summary>The middle of the part that can be seen; nothing when it lies outside the picture or a mask.</summary>
    public static Vector2? PlaceOf(SceneObject sceneObject)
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

        return max.X - min.X < 1 || max.Y - min.Y < 1 ? null : (min + max) / 2;
    }

    /// <summary>A tap at its place would reach the object or something inside it.</summary>
    public static bool Reaches(SceneObject sceneObject)
    {
        if (PlaceOf(sceneObject) is not { } place)
            return false;
        for (var at = HitTest.Find(place); at != null; at = at.Parent)
        {
            if (at == sceneObject)
                return true;
        }

        return false;
    }

    public static string OwnText(SceneObject sceneObject)
    {
        if (sceneObject.Get<TextField>() is { } field)
            return field.Text;
        return sceneObject.Get<Label>() is { } label ? TextLayout.Get(label.Text, label.Style).PlainText.Replace("\uFFFC", "").Replace('\n', ' ').Trim() : "";
    }

    /// <summary>Left, top, width and height in design units, from the picture's upper left corner.</summary>
    public static (float Left, float Top, float Width, float Height) Rectangle(SceneObject sceneObject)
    {
        var (min, max) = Corners(sceneObject);
        return (min.X, Screen.Size.Y - max.Y, max.X - min.X, max.Y - min.Y);
    }

    private static (Vector2 Min, Vector2 Max) Corners(SceneObject sceneObject)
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
}
