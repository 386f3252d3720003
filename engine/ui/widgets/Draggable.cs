using System.Numerics;
using SkiaSharp;

namespace Engine;

/// <summary>
/// Lets the player carry something from here to a <see cref="DropPlace"/>: a copy of this object's picture follows the pointer
/// above everything, while the object itself stays. Inside a list the first movement decides: along the list it scrolls, across it lifts.
/// </summary>
public sealed class Draggable : Component, IBeginDrag, IDrag
{
    /// <summary>What the drop places are given.</summary>
    public object? Cargo { get; set; }

    /// <summary>True when it was lifted, false when it was put down, wherever that was.</summary>
    public event Action<bool>? Carried;

    public void OnBeginDrag(PointerEvent pointer)
    {
        if (Cargo == null || IsForTheList(pointer))
            pointer.Dragged = Pointers.Listener<IDrag>(SceneObject.Parent);
        else
            CarriedCopy.Lift(this, Cargo, pointer.PressPosition, isCarried => Carried?.Invoke(isCarried));
    }

    /// <summary>The copy follows the pointer by itself, since a list may take this object away meanwhile.</summary>
    public void OnDrag(PointerEvent pointer)
    {
    }

    private bool IsForTheList(PointerEvent pointer)
    {
        var way = Vector2.Abs(pointer.Position - pointer.PressPosition);
        return SceneObject.GetInParents<ScrollView>() is { } list && (way.Y > way.X ? list.IsVertical : list.IsHorizontal);
    }
}

/// <summary>Takes what a <see cref="Draggable"/> brings. Something on its object or below must catch the pointer.</summary>
public sealed class DropPlace(Action<object> dropped) : Component
{
    /// <summary>What is not accepted passes on to a place around this one.</summary>
    public Func<object, bool> Accepts { get; init; } = static _ => true;

    /// <summary>Something that would be accepted has come over the place (true) or left it (false), also by being dropped.</summary>
    public Action<bool>? Hovered { get; init; }

    internal static DropPlace? Find(SceneObject? under, object cargo)
    {
        for (var at = under; at != null; at = at.Parent)
        {
            if (at.Get<DropPlace>() is { IsRunning: true } place && place.Accepts(cargo))
                return place;
        }

        return null;
    }

    internal void Hover(bool isOver) => Guard(_ => Hovered?.Invoke(isOver));

    internal void Take(object cargo) => Guard(_ => dropped(cargo));
}

/// <summary>What the player carries. It ends where it is dropped, or flies back to where it came from.</summary>
internal sealed class CarriedCopy(object cargo, Vector2 home, Vector2 grip, Action<bool> told) : Component
{
    private const float Margin = 16;
    private const float LiftedScale = 1.08f;

    private DropPlace? _over;
    private bool _isGoingBack;

    public static void Lift(Component from, object cargo, Vector2 pressed, Action<bool> told)
    {
        var (place, size) = (from.Box.ToWorld, from.Box.ActualSize + new Vector2(2 * Margin));
        var picture = new Picture { Image = SceneRenderer.Shot(from.SceneObject, Margin), CatchesPointer = false };
        var home = from.Box.WorldCenter;
        var copy = new SceneObject("Carried", new Canvas { OverridesSorting = true, Order = int.MaxValue }, picture, new CarriedCopy(cargo, home, home - pressed, told));
        copy.Size(size.X, size.Y).At(Anchor.BottomLeft).Box.Pivot = new Vector2(0.5f);
        copy.Box.Scale = new Vector2(new Vector2(place.M11, place.M12).Length() * LiftedScale);
        Scenes.Keep(copy);
    }

    protected internal override void OnEnable()
    {
        Follow();
        told(true);
    }

    protected internal override void OnLateUpdate()
    {
        if (_isGoingBack)
        {
            GoBack();
            return;
        }

        Follow();
        Hover(DropPlace.Find(Pointers.Target, cargo));
        if (Input.IsPointerDown)
            return;
        var place = _over;
        Hover(null);
        _isGoingBack = place == null;
        if (place != null)
            SceneObject.Destroy();
        place?.Take(cargo);
        told(false);
    }

    private void Follow() => Box.WorldPosition = Input.PointerPosition + grip;

    private void Hover(DropPlace? place)
    {
        if (place == _over)
            return;
        _over?.Hover(false);
        _over = place;
        _over?.Hover(true);
    }

    private void GoBack()
    {
        Box.WorldPosition = Vector2.Lerp(Box.WorldPosition, home, 1 - MathF.Exp(-20 * Time.UnscaledDelta));
        if (Vector2.Distance(Box.WorldPosition, home) < 2)
            SceneObject.Destroy();
    }
}
