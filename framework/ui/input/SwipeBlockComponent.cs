/*
 * Each update compares the pointer with the rectangle, and _isBlocking lets only a change through,
 * so SwipeManager's count goes up once per visit and down once after it.
 */
using Engine;

namespace OrrisKit;

/// <summary>No swipe is told while the pointer is over this rectangle.</summary>
public sealed class SwipeBlockComponent : Component
{
    internal Box? _myRect;

    private bool _isBlocking;

    public void TryBlock()
    {
        if (_isBlocking)
            return;
        Log.Info("SwipeBlockDebug: Component Invoked Block Event");
        _isBlocking = true;
        EventManager.OnSwipeBlock.Invoke();
    }

    public void TryUnblock()
    {
        if (!_isBlocking)
            return;
        Log.Info("SwipeBlockDebug: Component Invoked Unblock Event");
        _isBlocking = false;
        EventManager.OnSwipeUnblock.Invoke();
    }

    protected override void OnUpdate()
    {
        if ((_myRect ?? Box).Contains(Input.PointerPosition))
            TryBlock();
        else
            TryUnblock();
    }

    /// <summary>
    /// Gives back a block still held, or SwipeManager's count would stay raised.
    /// </summary>
    protected override void OnDisable() => TryUnblock();
}
