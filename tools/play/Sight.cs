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
    public static Vector2? PlaceOf(SceneObject sceneObject) => Visibility.Seen(sceneObject) is var (min, max) ? (min + max) / 2 : null;

    /// <summary>A tap at its place would reach the object or something inside it.</summary>
    public static bool Reaches(SceneObject sceneObject) => Visibility.Reaches(sceneObject);

    public static string OwnText(SceneObject sceneObject)
    {
        if (sceneObject.Get<TextField>() is { } field)
            return field.Text;
        return sceneObject.Get<Label>() is { } label ? TextLayout.Get(label.Text, label.Style).PlainText.Replace("\uFFFC", "").Replace('\n', ' ').Trim() : "";
    }

    /// <summary>Left, top, width and height in design units, from the picture's upper left corner.</summary>
    public static (float Left, float Top, float Width, float Height) Rectangle(SceneObject sceneObject)
    {
        var (min, max) = Visibility.Corners(sceneObject);
        return (min.X, Screen.Size.Y - max.Y, max.X - min.X, max.Y - min.Y);
    }
}
