using System.Numerics;

namespace Engine;

/// <summary>Places a scene object in one readable chain: <c>new SceneObject("Buy") { ... }.Size(170, 54).At(Anchor.TopRight, -20, -16)</c>.</summary>
public static class BoxExtensions
{
    public static T Size<T>(this T sceneObject, float width, float height) where T : SceneObject
    {
        sceneObject.Box.Size = new Vector2(width, height);
        return sceneObject;
    }

    /// <summary>Pins the object to a point of its parent; the same point of the object lies there, moved by x (right) and y (up).</summary>
    public static T At<T>(this T sceneObject, Anchor anchor, float x = 0, float y = 0) where T : SceneObject
    {
        var point = Point(anchor);
        var box = sceneObject.Box;
        box.AnchorMin = box.AnchorMax = box.Pivot = point;
        box.Position = new Vector2(x, y);
        return sceneObject;
    }

    /// <summary>Changes the point around which the object grows and turns, without moving it.</summary>
    public static T PivotAt<T>(this T sceneObject, float x, float y) where T : SceneObject
    {
        var box = sceneObject.Box;
        var pivot = new Vector2(x, y);
        box.Position += (pivot - box.Pivot) * box.Size;
        box.Pivot = pivot;
        return sceneObject;
    }

    /// <summary>Fills the parent but for the given margins.</summary>
    public static T Fill<T>(this T sceneObject, float left = 0, float top = 0, float right = 0, float bottom = 0) where T : SceneObject =>
        Stretch(sceneObject, Vector2.Zero, Vector2.One, new Vector2(left, bottom), new Vector2(-right, -top));

    /// <summary>As wide as the parent, at its upper edge.</summary>
    public static T FillTop<T>(this T sceneObject, float height, float top = 0, float left = 0, float right = 0) where T : SceneObject =>
        Stretch(sceneObject, new Vector2(0, 1), Vector2.One, new Vector2(left, -top - height), new Vector2(-right, -top));

    /// <summary>As wide as the parent, at its lower edge.</summary>
    public static T FillBottom<T>(this T sceneObject, float height, float bottom = 0, float left = 0, float right = 0) where T : SceneObject =>
        Stretch(sceneObject, Vector2.Zero, new Vector2(1, 0), new Vector2(left, bottom), new Vector2(-right, bottom + height));

    /// <summary>As high as the parent, at its left edge.</summary>
    public static T FillLeft<T>(this T sceneObject, float width, float left = 0, float top = 0, float bottom = 0) where T : SceneObject =>
        Stretch(sceneObject, Vector2.Zero, new Vector2(0, 1), new Vector2(left, bottom), new Vector2(left + width, -top));

    /// <summary>As high as the parent, at its right edge.</summary>
    public static T FillRight<T>(this T sceneObject, float width, float right = 0, float top = 0, float bottom = 0) where T : SceneObject =>
        Stretch(sceneObject, new Vector2(1, 0), Vector2.One, new Vector2(-right - width, bottom), new Vector2(-right, -top));

    public static T Hidden<T>(this T sceneObject) where T : SceneObject
    {
        sceneObject.SetActive(false);
        return sceneObject;
    }

    private static T Stretch<T>(T sceneObject, Vector2 anchorMin, Vector2 anchorMax, Vector2 offsetMin, Vector2 offsetMax) where T : SceneObject
    {
        var box = sceneObject.Box;
        box.AnchorMin = anchorMin;
        box.AnchorMax = anchorMax;
        box.OffsetMin = offsetMin;
        box.OffsetMax = offsetMax;
        return sceneObject;
    }

    private static Vector2 Point(Anchor anchor) => anchor switch
    {
        Anchor.TopLeft => new(0, 1),
        Anchor.Top => new(0.5f, 1),
        Anchor.TopRight => new(1, 1),
        Anchor.Left => new(0, 0.5f),
        Anchor.Right => new(1, 0.5f),
        Anchor.BottomLeft => new(0, 0),
        Anchor.Bottom => new(0.5f, 0),
        Anchor.BottomRight => new(1, 0),
        _ => new(0.5f, 0.5f),
    };
}

public enum Anchor
{
    TopLeft, Top, TopRight, Left, Center, Right, BottomLeft, Bottom, BottomRight,
}
