using Engine;

namespace OrrisKit;

/// <summary>A scroll view inside another one: a drag across its own way belongs to the outer view, from its beginning to its end.</summary>
public class ScrollRectEx : ScrollView
{
    internal ScrollRectEx? _parentScroll;

    private bool _routeToParent;

    public Action? OnEndDragEvent { get; set; }

    public Action? OnBeginDragEvent { get; set; }

    public override void OnBeginDrag(PointerEvent pointer)
    {
        var way = pointer.Position - pointer.PressPosition;
        var (across, along) = (Math.Abs(way.X), Math.Abs(way.Y));
        _routeToParent = _parentScroll != null && ((IsHorizontal && across < along) || (IsVertical && across > along));
        if (_routeToParent)
            _parentScroll!.OnBeginDrag(pointer);
        else
            BeginDrag(pointer);
    }

    public override void OnDrag(PointerEvent pointer)
    {
        if (_routeToParent)
            _parentScroll!.OnDrag(pointer);
        else
            Drag(pointer);
    }

    public override void OnEndDrag(PointerEvent pointer)
    {
        if (_routeToParent)
            _parentScroll!.OnEndDrag(pointer);
        else
            EndDrag(pointer);
    }

    /// <summary>Begins the drag on this view whatever its way.</summary>
    public void BeginDrag(PointerEvent pointer)
    {
        OnBeginDragEvent?.Invoke();
        base.OnBeginDrag(pointer);
    }

    public void Drag(PointerEvent pointer) => base.OnDrag(pointer);

    public void EndDrag(PointerEvent pointer)
    {
        OnEndDragEvent?.Invoke();
        base.OnEndDrag(pointer);
        _routeToParent = false;
    }
}
