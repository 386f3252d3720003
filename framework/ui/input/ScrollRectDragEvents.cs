using Engine;

namespace OrrisKit;

public delegate void OnDragStarted();

public delegate void OnDragFinished();

/// <summary>Tells one listener each when the scroll view on the same object begins and ends to be dragged.</summary>
public sealed class ScrollRectDragEvents : Component, IBeginDrag, IEndDrag
{
    private OnDragStarted? _onDragStarted;
    private OnDragFinished? _onDragFinished;

    public void SetDragDelegate(OnDragStarted? onDragStarted) => _onDragStarted = onDragStarted;

    public void SetDragFinishedDelegate(OnDragFinished? onDragFinished) => _onDragFinished = onDragFinished;

    public void OnBeginDrag(PointerEvent pointer) => _onDragStarted?.Invoke();

    public void OnEndDrag(PointerEvent pointer) => _onDragFinished?.Invoke();
}
