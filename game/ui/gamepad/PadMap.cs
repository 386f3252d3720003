using System.Numerics;

namespace Tarvello;

/// <summary>All that can be tapped now, and what lies next to what. It is looked at anew for each step, so no screen has to tell.</summary>
internal sealed class PadMap
{
    /// <summary>Something that takes taps everywhere, such as the ground of a screen, is chosen only when there is nothing else.</summary>
    private const float ShareOfGround = 0.45f;

    private const float Margin = 24;
    private const float SideCounts = 2.5f;
    private const float FarInRowCounts = 0.6f;
    private const float PageOfStep = 0.55f;
    private const float Page90 = 0.9f;
    private const float Faintest = 0.05f;

    private readonly List<SceneObject> _found = [];

    public static bool CanTap(SceneObject thing) => IsThere(thing) && TakesTaps(thing);

    /// <summary>It may be switched off for now, such as a button whose price is still to be earned.</summary>
    public static bool IsThere(SceneObject thing) => thing is { IsDestroyed: false, IsActive: true } && Visibility.Reaches(thing);

    /// <summary>One can go back to it: it is there, and no screen around it is still fading.</summary>
    public static bool IsReady(SceneObject thing) => IsThere(thing) && CanvasGroup.AreAllInteractable(thing);

    /// <summary>All that the directions have to lead to.</summary>
    internal SceneObject[] FindAll()
    {
        LookFurther();
        return [.. _found.Where(static thing => !IsGround(thing))];
    }

    /// <summary>The things of a screen as one reads: its content comes before its tabs, and what closes it last.</summary>
    public SceneObject[] Read(SceneObject screen)
    {
        Look(screen);
        return [.. _found.OrderBy(IsGround).ThenBy(static thing => thing.Name is "Close" or "Handle").ThenBy(static thing => thing.GetInParents<TabMenu>() != null)
            .ThenByDescending(static thing => MathF.Round(Middle(thing).Y / 40)).ThenBy(static thing => Middle(thing).X)];
    }

    /// <summary>What takes the place of something that is gone.</summary>
    /// <param name="page">Where to look; all of the window when there is none. What lies over all of it can always be found.</param>
    public SceneObject? FindNearest((Vector2 Min, Vector2 Max) place, SceneObject? page)
    {
        Look(Scenes.Root);
        return _found.Where(thing => page == null || IsInside(thing, page) || IsGround(thing))
            .OrderBy(IsGround).ThenBy(static thing => thing.Name is "Close" or "Handle").ThenBy(thing => Vector2.Distance(Middle(thing), (place.Min + place.Max) / 2)).FirstOrDefault();
    }

    /// <summary>The nearest thing in a direction; what lies straight ahead counts as nearer than what lies to the side.</summary>
    public SceneObject? FindNext(SceneObject from, (Vector2 Min, Vector2 Max) place, Vector2 way)
    {
        LookFurther();
        var (best, least) = (default(SceneObject), float.MaxValue);
        foreach (var thing in _found)
        {
            if (thing == from || IsGround(thing) || Visibility.Seen(thing) is not var (min, max))
                continue;
            var ahead = Vector2.Dot(((min + max) - (place.Min + place.Max)) / 2, way);
            // Ahead means beyond the edge of what is chosen; things may overlap by a little.
            var gap = way.X + way.Y > 0 ? Vector2.Dot(min - place.Max, way) : Vector2.Dot(max - place.Min, way);
            var across = new Vector2(Math.Abs(way.Y), Math.Abs(way.X));
            var off = Math.Abs(Vector2.Dot(((min + max) - (place.Min + place.Max)) / 2, across));
            // A button on a row that can be tapped itself lies where its middle lies.
            var isBeyond = IsInside(thing, from) || IsInside(from, thing)
                ? ahead > off
                : gap >= -0.5f * Math.Min(Vector2.Dot(max - min, Vector2.Abs(way)), Vector2.Dot(place.Max - place.Min, Vector2.Abs(way)));
            if (ahead < 4 || !isBeyond)
                continue;
            var side = Math.Max(0, Math.Max(Vector2.Dot(min - place.Max, across), Vector2.Dot(place.Min - max, across)));
            // The two ends of a bar belong together, however far apart they are.
            var cost = (Math.Max(0, gap) * (side == 0 ? FarInRowCounts : 1)) + (SideCounts * side) + (0.2f * off);
            if (cost < least)
                (best, least) = (thing, cost);
        }

        return best;
    }

    /// <summary>When the way leads out of a list that goes on, the list moves first.</summary>
    /// <returns>False when it did not.</returns>
    public bool Scroll(SceneObject from, SceneObject? next, Vector2 way)
    {
        for (var list = from.GetInParents<ScrollView>(); list != null; list = list.SceneObject.Parent?.GetInParents<ScrollView>())
        {
            if (next != null && IsInside(next, list.SceneObject))
                return false;
            if (MoveBy(list, new Vector2(way.X, -way.Y) * list.Box.ActualSize * PageOfStep))
                return true;
        }

        return false;
    }

    /// <summary>Turns a page of the list around a thing, or of the largest one on the screen.</summary>
    public void Page(SceneObject? around, int pages)
    {
        var list = around?.GetInParents<ScrollView>() ?? Scenes.Root.GetInChildren<ScrollView>(includeInactive: false).Where(static list => Visibility.Reaches(list.SceneObject))
            .MaxBy(static list => list.Box.ActualSize.X * list.Box.ActualSize.Y);
        if (list != null)
            MoveBy(list, (list.IsVertical ? Vector2.UnitY : Vector2.UnitX) * list.Box.ActualSize * Page90 * pages);
    }

    /// <summary>Lists follow what is chosen in them.</summary>
    public static void BringIntoSight(SceneObject thing)
    {
        for (var list = thing.GetInParents<ScrollView>(); list != null; list = list.SceneObject.Parent?.GetInParents<ScrollView>())
        {
            var ((min, max), (from, to)) = (Visibility.Corners(thing), Visibility.Corners(list.SceneObject));
            var below = Math.Min(0, min.Y - Margin - from.Y);
            var above = Math.Max(0, max.Y + Margin - to.Y);
            var left = Math.Min(0, min.X - Margin - from.X);
            var right = Math.Max(0, max.X + Margin - to.X);
            MoveBy(list, new Vector2(right > 0 ? right : left, below < 0 ? -below : -above));
        }
    }

    /// <summary>A point where a tap reaches a component of this kind and nothing else.</summary>
    public static Vector2? FindFree<T>() where T : Component
    {
        for (var row = 1; row < 12; row++)
        {
            for (var column = 1; column < 8; column++)
            {
                var point = Screen.Size * new Vector2(((column * 3) % 8) / 8f, 1 - (row / 12f));
                if (HitTest.Find(point) is { } hit && hit.GetInParents<T>() != null && hit.GetInParents<Control>() == null)
                    return point;
            }
        }

        return null;
    }

    private static bool MoveBy(ScrollView list, Vector2 way)
    {
        var before = list.Offset;
        list.Offset += new Vector2(list.IsHorizontal ? way.X : 0, list.IsVertical ? way.Y : 0);
        return Vector2.Distance(before, list.Offset) > 1;
    }

    private static bool TakesTaps(SceneObject thing)
    {
        var takes = false;
        foreach (var component in thing.Components)
        {
            if (component is Control { CanInteract: false })
                return false;
            takes |= component.IsRunning && component is IPointerClick or Slider or TextField;
        }

        return takes;
    }

    internal static bool IsGround(SceneObject thing) => Visibility.Seen(thing) is var (min, max) && (max.X - min.X) * (max.Y - min.Y) > Screen.Size.X * Screen.Size.Y * ShareOfGround;

    internal static bool IsInside(SceneObject inner, SceneObject outer)
    {
        for (var at = inner; at != null; at = at.Parent)
        {
            if (at == outer)
                return true;
        }

        return false;
    }

    private static Vector2 Middle(SceneObject thing) => Visibility.Seen(thing) is var (min, max) ? (min + max) / 2 : default;

    private static bool IsSwitchedOff(SceneObject thing) => thing.Get<Button>() is { IsRunning: true, IsInteractable: false };

    private void Look(SceneObject from)
    {
        _found.Clear();
        Gather(from, passes: false);
    }

    /// <summary>Whoever walks through a list comes by what is switched off in it, too: he reads it, and stays in the list.</summary>
    private void LookFurther()
    {
        _found.Clear();
        Gather(Scenes.Root, passes: true);
    }

    /// <param name="passes">By what is switched off in lists.</param>
    private void Gather(SceneObject at, bool passes, bool isInList = false)
    {
        if (!at.IsActive || at.Get<CanvasGroup>() is { IsEnabled: true } group && (group.Alpha < Faintest || !group.BlocksRaycasts || !group.IsInteractable))
            return;
        if ((TakesTaps(at) || (passes && isInList && IsSwitchedOff(at))) && Visibility.Reaches(at))
            _found.Add(at);
        isInList |= passes && at.Get<ScrollView>() != null;
        foreach (var child in at.Children)
            Gather(child, passes, isInList);
    }
}
