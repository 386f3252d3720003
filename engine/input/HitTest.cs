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
        var top = canvas.SceneObject;
        return top.Parent == null || CanvasGroup.DoAllBlockRaycasts(top.Parent) ? FindBelow(top, point) : null;
    }

    private static SceneObject? FindBelow(SceneObject at, Vector2 point)
    {
        if (!at.IsActive || at.Get<CanvasGroup>() is { IsEnabled: true, BlocksRaycasts: false })
            return null;
        if (at.Get<IMask>() is not { } mask || mask.Shows(point))
        {
            for (var i = at.Children.Count - 1; i >= 0; i--)
            {
                var child = at.Children[i];
                if (child.IsActive && child.Get<Canvas>() is not { IsRunning: true, OverridesSorting: true } && FindBelow(child, point) is { } found)
                    return found;
            }
        }

        foreach (var component in at.Components)
        {
            if (component is IHitTarget { CatchesPointer: true } target && component.IsRunning && target.IsHit(point))
                return at;
        }

        return null;
    }
}
