using System.Numerics;

namespace Engine;

/// <summary>Turns the pointer's state into events for the objects under it. An event goes to the nearest object, upwards, that listens to its kind.</summary>
public static class Pointers
{
    /// <summary>Design units that a press may wander before it is a drag.</summary>
    public const float DragThreshold = 10;

    /// <summary>The same on a button that lies in what would be dragged: few hold a mouse still while they click.</summary>
    public const float DragThresholdOnButton = 24;

    private const int MostHandovers = 8;
    private const double SecondsBetweenLooks = 0.1;

    private static readonly PerGame<State> Current = new(static () => new State());

    private static PointerEvent Event => Current.Value.Event;

    private static List<SceneObject> Entered => Current.Value.Entered;

    /// <summary>Raised every frame before the pointer's drag goes on; a listener may put another object in the dragged one's place.</summary>
    public static event Action<PointerEvent>? BeforeDrag;

    /// <summary>What lies topmost under the pointer.</summary>
    public static SceneObject? Target => Event.Target;

    /// <summary>The object that is being dragged, if any.</summary>
    public static SceneObject? Dragged => Event.IsDragging ? Event.Dragged : null;

    /// <summary>The pointer is on the object or on something inside it.</summary>
    public static bool IsOver(SceneObject sceneObject) => Entered.Contains(sceneObject);

    internal static void Dispatch()
    {
        var before = Event.Position;
        Event.Position = Input.PointerPosition;
        Event.Delta = Event.Position - before;
        if (!IsResting())
        {
            Current.Value.LastLook = Time.UnscaledNow;
            Event.Target = HitTest.Find(Event.Position);
            RefreshEntered();
        }

        if (Input.WasPointerPressed)
            Press();
        EngineLog.Shield("A drag was not handed over", static () => BeforeDrag?.Invoke(Event));
        // The way of the last frame counts too: a quick drag ends where the finger was, and a flick is no click.
        if ((Input.IsPointerDown || Input.WasPointerReleased) && (Event.Delta != Vector2.Zero || IsHandedOver))
            Move();
        if (Input.WasPointerReleased)
            Release();
        if (Input.Wheel != Vector2.Zero)
        {
            Event.Scroll = Input.Wheel;
            Send<IScroll>(Listener<IScroll>(Event.Target), static (it, e) => it.OnScroll(e));
        }
    }

    /// <summary>Enter and Space do what a tap anywhere does, where somebody asks for that. Whoever presses on taps on.</summary>
    public static bool TakeKeyAsTap()
    {
        if (!Input.TakeKey(Key.Enter) && !Input.TakeKey(Key.Space))
            return false;
        Current.Value.Finger.PressKey();
        return true;
    }

    /// <summary>The next press is meant for what it finds, however soon it comes: the player has chosen it, and not just tapped on.</summary>
    public static void LookAgain() => Current.Value.Finger.Rest();

    /// <summary>The last press followed another one at its place so soon that it may be the second half of a double click.</summary>
    public static bool IsTappingOn => Current.Value.Finger.IsTappingOn;

    /// <summary>Whoever taps there next without having moved still taps at one place: what he would tap has changed its own.</summary>
    public static void StayAt(Vector2 place) => Current.Value.Finger.StayAt(place);

    /// <summary>The press goes on without whoever was pressed: he hears of its end now, and no click follows.</summary>
    public static void LetGo()
    {
        var pressed = Event.Pressed;
        Event.Pressed = Current.Value.ClickTarget = null;
        Send<IPointerUp>(pressed, static (it, e) => it.OnPointerUp(e));
    }

    /// <summary>The nearest object, upwards, with a running component that listens to this kind of event.</summary>
    public static SceneObject? Listener<T>(SceneObject? from) where T : class
    {
        for (var at = from; at != null; at = at.Parent)
        {
            var components = at.Components;
            for (var i = 0; i < components.Count; i++)
            {
                if (components[i] is T && components[i].IsRunning)
                    return at;
            }
        }

        return null;
    }

    /// <summary>Under a pointer that lies still, it is enough to look now and then whether something else came there.</summary>
    private static bool IsResting() =>
        Event.Delta == Vector2.Zero && Input.Wheel == Vector2.Zero && !Input.IsPointerDown && !Input.WasPointerReleased && Event.Target is not { IsActive: false }
        && Time.UnscaledNow - Current.Value.LastLook is >= 0 and < SecondsBetweenLooks;

    private static bool IsHandedOver => Event.IsDragging && Event.Dragged != Current.Value.Begun;

    private static void Press()
    {
        Event.PressPosition = Event.Position;
        Event.IsDragging = false;
        Event.Dragged = Listener<IDrag>(Event.Target);
        if (IsKept())
        {
            Current.Value.Finger.StopList(Event.Position);
            return;
        }

        var state = Current.Value;
        (Event.Pressed, state.ClickTarget) = (Listener<IPointerDown>(Event.Target) ?? Listener<IPointerUp>(Event.Target), Listener<IPointerClick>(Event.Target));
        state.Meaning = MeaningOf(state.ClickTarget);
        if (!IsTaken(state))
        {
            if (Event.Pressed == state.ClickTarget)
                Event.Pressed = null;
            state.ClickTarget = null;
        }

        Send<IPointerDown>(Event.Pressed, static (it, e) => it.OnPointerDown(e));
    }

    private static bool IsTaken(State state)
    {
        // What is grey takes no tap: whoever taps until he can use it has done nothing yet. What only waits with all around it may be ready
        // when the finger lifts.
        if (state.ClickTarget?.Get<Control>() is { IsInteractable: false })
        {
            state.Finger.PressInVain(Event.Position, state.Meaning);
            return false;
        }

        if (state.Finger.Press(Event.Position, state.Meaning))
            return true;
        if (state.Meaning is { Price: > 0 })
            Send<IPointerClick>(state.ClickTarget, static (it, _) => it.OnPriceHeldBack());
        return false;
    }

    private static ClickMeaning? MeaningOf(SceneObject? target) => target?.Components.OfType<IPointerClick>().FirstOrDefault()?.Meaning;

    /// <summary>An answer may have changed the button while the finger was down, and nobody pays for what he didn't see.</summary>
    private static bool IsStillMeant() => MeaningOf(Current.Value.ClickTarget) is not { Price: > 0 } now || now.IsCoveredBy(Current.Value.Meaning);

    private static bool IsKept()
    {
        var isKept = false;
        for (var at = Event.Target; at != null; at = at.Parent)
        {
            var components = at.Components;
            for (var i = 0; i < components.Count; i++)
                isKept |= components[i] is IPressKeeper keeper && components[i].IsRunning && keeper.KeepsPress();
        }

        return isKept;
    }

    private static void Move()
    {
        if (!Event.IsDragging)
        {
            if (Event.Dragged == null || WayOfDrag() < (Current.Value.ClickTarget is { } button && button != Event.Dragged ? DragThresholdOnButton : DragThreshold))
                return;
            Event.IsDragging = true;
            Current.Value.Finger.Rest();
        }

        // Whoever is told may hand the drag on at once, as a list does to the pager around it.
        for (var i = 0; i < MostHandovers && IsHandedOver; i++)
        {
            Send<IEndDrag>(Current.Value.Begun, static (it, e) => it.OnEndDrag(e), alsoWhenOff: true);
            Current.Value.Begun = Event.Dragged;
            Send<IBeginDrag>(Current.Value.Begun, static (it, e) => it.OnBeginDrag(e));
        }

        if (Event.Pressed != null && Event.Pressed != Event.Dragged)
            LetGo();
        Send<IDrag>(Event.Dragged, static (it, e) => it.OnDrag(e));
    }

    /// <summary>As far as the dragged object, or one around it that would take over, can go along.</summary>
    private static float WayOfDrag()
    {
        var (way, longest) = (Event.Position - Event.PressPosition, 0f);
        for (var at = Event.Dragged; at != null; at = Listener<IDrag>(at.Parent))
            longest = Math.Max(longest, at.Components.OfType<IDragWays>().FirstOrDefault() is { } ways ? ways.Along(way) : way.Length());
        return longest;
    }

    private static void Release()
    {
        Send<IPointerUp>(Event.Pressed, static (it, e) => it.OnPointerUp(e));
        if (Event.IsDragging)
        {
            Send<IDrop>(Listener<IDrop>(Event.Target), static (it, e) => it.OnDrop(e));
            Send<IEndDrag>(Event.Dragged, static (it, e) => it.OnEndDrag(e), alsoWhenOff: true);
        }
        else if (Current.Value.ClickTarget != null && Listener<IPointerClick>(Event.Target) == Current.Value.ClickTarget && IsStillMeant())
        {
            Send<IPointerClick>(Current.Value.ClickTarget, static (it, e) => it.OnPointerClick(e));
        }

        Event.Pressed = Event.Dragged = Current.Value.ClickTarget = Current.Value.Begun = null;
        Event.IsDragging = false;
    }

    private static void RefreshEntered()
    {
        for (var i = Entered.Count - 1; i >= 0; i--)
        {
            var left = Entered[i];
            if (IsAbove(left, Event.Target))
                continue;
            Entered.RemoveAt(i);
            Send<IPointerExit>(left, static (it, e) => it.OnPointerExit(e));
        }

        for (var at = Event.Target; at != null; at = at.Parent)
        {
            if (Entered.Contains(at))
                continue;
            Entered.Add(at);
            Send<IPointerEnter>(at, static (it, e) => it.OnPointerEnter(e));
        }
    }

    private static bool IsAbove(SceneObject upper, SceneObject? lower)
    {
        for (var at = lower; at != null; at = at.Parent)
        {
            if (at == upper)
                return true;
        }

        return false;
    }

    /// <param name="alsoWhenOff">A list may have taken away the dragged cell; what began with the drag must end all the same.</param>
    private static void Send<T>(SceneObject? to, Action<T, PointerEvent> call, bool alsoWhenOff = false) where T : class
    {
        if (to is not { IsDestroyed: false })
            return;
        foreach (var component in to.Components.ToArray())
        {
            if (component is T listener && (component.IsRunning || alsoWhenOff))
                component.Guard(_ => call(listener, Event));
        }
    }

    private sealed class State
    {
        public readonly PointerEvent Event = new();
        public readonly List<SceneObject> Entered = [];
        public SceneObject? ClickTarget;
        public double LastLook;
        public readonly TappingFinger Finger = new();
        public ClickMeaning? Meaning;
        /// <summary>Who was told last that a drag began.</summary>
        public SceneObject? Begun;
    }
}
