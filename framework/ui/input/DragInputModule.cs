using Engine;

namespace OrrisKit;

/// <summary>Lets code hand the drag that is going on to another object. Active while it stands somewhere in the running tree.</summary>
public class DragInputModule : Component
{
    private static SceneObject? _draggedObject;

    /// <summary>The object takes over the drag in the next step, if there is a drag by then.</summary>
    public static void SetDraggedObject(Component behaviour)
    {
        if (behaviour.Get<IDrag>() == null)
            Log.Error($"{behaviour.GetType().Name} on '{behaviour.SceneObject.Name}' can't be dragged: the object has no drag handler.");
        _draggedObject = behaviour.SceneObject;
    }

    protected virtual void ProcessDrag(PointerEvent pointer)
    {
        if (pointer.IsDragging && _draggedObject is { IsDestroyed: false })
            pointer.Dragged = _draggedObject;
        _draggedObject = null;
    }

    protected override void OnEnable() => Pointers.BeforeDrag += ProcessDrag;

    protected override void OnDisable() => Pointers.BeforeDrag -= ProcessDrag;
}
