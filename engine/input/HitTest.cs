using System.Numerics;

namespace Engine;

/// <summary>A component that can be under the pointer.</summary>
public interface IHitTarget
{
    bool CatchesPointer { get; }

    bool IsHit(Vector2 worldPoint);
}

/// <summary>A component that hides what lies below its object outside a shape; hidden parts get no pointer either.</summary>
public interface IMask
{
    bool Shows(Vector2 worldPoint);
}

/// <summary>Finds what lies topmost under a point: the reverse of the order of drawing.</summary>
public static class HitTest
{
    public static SceneObject? Find(Vector2 point)
    {
        var canvases = Canvas.Sorted;
        var next = canvases.Count - 1;
        for (; next >= 0 && canvases[next].Order >= 0; next--)
        {
            if (FindIn(canvases[next], point) is { } above)
                return above;
        }

        if (FindBelow(Scenes.Root, point) is { } inTree)
            return inTree;
        for (; next >= 0; next--)
        {
            if (FindIn(canvases[next], point) is { } behind)
                return behind;
        }

        return null;
    }

    private static SceneObject? FindIn(Canvas canvas, Vector2 point)
    {
        for (var above = canvas.SceneObject.Parent; above != null; above = above.Parent)
        {
            var components = above.Components;
            for (var i = 0; i < components.Count; i++)
            {
                if (LetsThrough(components[i]))
                    return null;
            }
        }

        return FindBelow(canvas.SceneObject, point);
    }

    private static SceneObject? FindBelow(SceneObject at, Vector2 point)
    {
        if (!at.IsActive)
            return null;
        var components = at.Components;
        var isMasked = false;
        for (var i = 0; i < components.Count; i++)
        {
            if (LetsThrough(components[i]))
                return null;
            if (components[i] is Control control)
                point = control.AtRest(point);
            isMasked |= components[i] is IMask mask && !mask.Shows(point);
        }

        for (var i = isMasked ? -1 : at.Children.Count - 1; i >= 0; i--)
        {
            var child = at.Children[i];
            if (child.Get<Canvas>() is not { IsRunning: true, OverridesSorting: true } && FindBelow(child, point) is { } found)
                return found;
        }

        for (var i = 0; i < components.Count; i++)
        {
            if (components[i] is IHitTarget { CatchesPointer: true } target && components[i].IsRunning && target.IsHit(point))
                return at;
        }

        return null;
    }

    /// <summary>Nothing on this component's object or below it gets the pointer: a group says so, or it is not drawn where it stands.</summary>
    private static bool LetsThrough(Component component) =>
        component is CanvasGroup { IsEnabled: true, BlocksRaycasts: false } or OffscreenView or WorldCamera { IsRunning: false };
}
