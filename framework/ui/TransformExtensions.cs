using System.Diagnostics.CodeAnalysis;
using System.Numerics;
using Engine;

namespace OrrisKit;

/// <summary>Questions and changes to the tree of scene objects and their rectangles.</summary>
public static class TransformExtensions
{
    private const float AlmostInvisible = 0.02f;

    /// <summary>True for none as well: asked before touching something that may have gone with its scene.</summary>
    public static bool IsDestroyed([NotNullWhen(false)] this Component? behaviour) => behaviour == null || behaviour.IsDestroyed;

    public static void ResetLocals(this SceneObject transform)
    {
        transform.Box.LocalPosition = Vector2.Zero;
        transform.Box.Scale = Vector2.One;
        transform.Box.Rotation = -Above(transform).Sum(static above => above.Box.Rotation);
    }

    /// <summary>Orders the children by name, capital letters before small ones.</summary>
    public static void SortChilds(this SceneObject transform)
    {
        foreach (var child in transform.Children.OrderBy(static child => child.Name, StringComparer.Ordinal).ToArray())
            child.MakeLastSibling();
    }

    public static void SetUIWidth(this SceneObject transform, float width) => transform.Box.Size = transform.Box.Size with { X = width };

    public static void SetUIHeight(this SceneObject transform, float height) => transform.Box.Size = transform.Box.Size with { Y = height };

    public static void SetUISize(this SceneObject transform, float width, float height) => transform.Box.Size = new Vector2(width, height);

    public static float GetUIWidth(this SceneObject transform) => transform.Box.Size.X;

    public static float GetUIHeight(this SceneObject transform) => transform.Box.Size.Y;

    /// <summary>Places a rectangle, anchored to the middle of a canvas, over a point of the world.</summary>
    /// <param name="camera">The one that looks at the point; none when it lies on the screen.</param>
    public static void SetCanvasPosition(this Box rectangle, Vector2 worldPosition, Box canvas, WorldCamera? camera = null) =>
        rectangle.Position = ((camera?.ToPicture(worldPosition) ?? worldPosition) / Screen.Size * canvas.ActualSize) - (canvas.ActualSize / 2);

    /// <summary>Makes everything from here on down so opaque. With the flag, what can't be seen any more lets the pointer through.</summary>
    public static void SetAlphaRecursive(this SceneObject transform, float alpha, bool withDisablicRaycast)
    {
        var group = transform.Get<CanvasGroup>() ?? transform.AddComponent<CanvasGroup>();
        group.Alpha = alpha;
        if (withDisablicRaycast)
            group.BlocksRaycasts = alpha > AlmostInvisible;
    }

    /// <summary>The first object named exactly so, beginning with this one.</summary>
    public static SceneObject? FindRecursive(this SceneObject? transform, string name)
    {
        if (transform == null || transform.Name == name)
            return transform;
        foreach (var child in transform.Children)
        {
            if (child.FindRecursive(name) is { } found)
                return found;
        }

        return null;
    }

    public static void FindRecursive<T>(this SceneObject? transform, List<T> found) where T : Component =>
        transform.DoForAllChilds(at => found.AddRange(at.GetAll<T>().Where(static component => !component.IsDestroyed)));

    /// <summary>Looks at the object, then at all its children, and only then deeper.</summary>
    public static T? FindFirstFromTop<T>(this SceneObject transform) where T : Component
    {
        if (transform.Get<T>() is { } own)
            return own;
        foreach (var child in transform.Children)
        {
            if (child.Get<T>() is { } found)
                return found;
        }

        foreach (var child in transform.Children)
        {
            if (child.FindFirstFromTop<T>() is { } found)
                return found;
        }

        return null;
    }

    public static void DoForAllChilds(this SceneObject? transform, Action<SceneObject>? callback)
    {
        if (transform == null)
            return;
        callback?.Invoke(transform);
        foreach (var child in transform.Children.ToArray())
            child.DoForAllChilds(callback);
    }

    public static void SetLeft(this Box rectangle, float left) => rectangle.OffsetMin = rectangle.OffsetMin with { X = left };

    public static void SetRight(this Box rectangle, float right) => rectangle.OffsetMax = rectangle.OffsetMax with { X = -right };

    public static void SetTop(this Box rectangle, float top) => rectangle.OffsetMax = rectangle.OffsetMax with { Y = -top };

    public static void SetBottom(this Box rectangle, float bottom) => rectangle.OffsetMin = rectangle.OffsetMin with { Y = bottom };

    private static IEnumerable<SceneObject> Above(SceneObject at)
    {
        for (var above = at.Parent; above != null; above = above.Parent)
            yield return above;
    }
}
