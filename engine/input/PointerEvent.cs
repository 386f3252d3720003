using System.Numerics;

namespace Engine;

/// <summary>What happened to the pointer, as an object under it hears it. Positions are design units from the picture's lower left corner.</summary>
public sealed class PointerEvent
{
    public Vector2 Position { get; internal set; }

    public Vector2 Delta { get; internal set; }

    public Vector2 PressPosition { get; internal set; }

    /// <summary>Mouse wheel notches, up is positive.</summary>
    public Vector2 Scroll { get; internal set; }

    public bool IsDragging { get; internal set; }

    /// <summary>What lies topmost under the pointer now.</summary>
    public SceneObject? Target { get; internal set; }

    /// <summary>Who got the press; keeps getting the release, also elsewhere.</summary>
    public SceneObject? Pressed { get; internal set; }

    /// <summary>Who is dragged. Code may put another object in its place while the drag goes on: for that one it begins then.</summary>
    public SceneObject? Dragged { get; set; }
}

public interface IPointerDown
{
    void OnPointerDown(PointerEvent pointer);
}

/// <summary>
/// The end of a press on this object: the release, wherever the pointer is by then, or the moment at which the press becomes
/// a drag of something else, such as the list around a button.
/// </summary>
public interface IPointerUp
{
    void OnPointerUp(PointerEvent pointer);
}

/// <summary>Keeps a press on anything inside its object for itself: a touch that stops a rolling list is none on the row beneath.</summary>
public interface IPressKeeper
{
    bool KeepsPress();
}

/// <summary>Press and release on the same object without a drag between.</summary>
public interface IPointerClick
{
    /// <summary>What a click does now. None takes every tap, however quickly they come.</summary>
    ClickMeaning? Meaning => null;

    void OnPointerClick(PointerEvent pointer);

    /// <summary>A press was no click, since the finger only taps on and this has a price.</summary>
    void OnPriceHeldBack()
    {
    }
}

public interface IPointerEnter
{
    void OnPointerEnter(PointerEvent pointer);
}

public interface IPointerExit
{
    void OnPointerExit(PointerEvent pointer);
}

public interface IBeginDrag
{
    void OnBeginDrag(PointerEvent pointer);
}

public interface IDrag
{
    void OnDrag(PointerEvent pointer);
}

/// <summary>Follows every <see cref="IBeginDrag"/>, also when the object was switched off meanwhile.</summary>
public interface IEndDrag
{
    void OnEndDrag(PointerEvent pointer);
}

/// <summary>Can't be dragged everywhere: a hand that shakes across its ways drags nothing.</summary>
public interface IDragWays
{
    /// <summary>How much of the way it can go along with.</summary>
    float Along(Vector2 way);
}

/// <summary>Something was dragged here and let go.</summary>
public interface IDrop
{
    void OnDrop(PointerEvent pointer);
}

public interface IScroll
{
    void OnScroll(PointerEvent pointer);
}
