using System.Numerics;
using Engine;

namespace OrrisKit;

/// <summary>
/// Turns touches into swipes in four directions and tells the framework's event hub. One long movement can hold several
/// swipes. While anybody blocks, swipes are still followed but not told.
/// </summary>
public sealed class SwipeManager : Component
{
    internal Label? SwipeText;
    internal bool detectSwipeOnlyAfterRelease;

    /// <summary>Travel along the main direction that makes a swipe.</summary>
    internal float SWIPE_THRESHOLD = 20;

    private Vector2 fingerDown;
    private Vector2 fingerUp;
    private int _blockRefCount;

    public bool IsBlocked => _blockRefCount > 0;

    public float verticalMove() => Math.Abs(fingerDown.Y - fingerUp.Y);

    public float horizontalValMove() => Math.Abs(fingerDown.X - fingerUp.X);

    public void OnSwipeUp() => Tell(EventManager.OnSwipeUpDetected);

    public void OnSwipeDown() => Tell(EventManager.OnSwipeDownDetected);

    public void OnSwipeLeft() => Tell(EventManager.OnSwipeLeftDetected);

    public void OnSwipeRight() => Tell(EventManager.OnSwipeRightDetected);

    public void OnSwipeBlock() => Count(1);

    /// <summary>The block holds until the end of the frame, so that the touch which ends it makes no swipe.</summary>
    public void OnSwipeUnblock() => RoutineInvoker.RunNextFrame(() =>
    {
        Count(-1);
        if (_blockRefCount < 0)
            Log.Error("SwipeBlockDebug: Block ref count is smaller than 0!");
    });

    /// <summary>Counts also while it is switched off, or a block that ends meanwhile would hold for good.</summary>
    protected override void OnCreate()
    {
        Listen(EventManager.OnSwipeBlock, OnSwipeBlock);
        Listen(EventManager.OnSwipeUnblock, OnSwipeUnblock);
    }

    protected override void OnUpdate()
    {
        foreach (var touch in Input.Touches)
        {
            switch (touch.Phase)
            {
                case TouchPhase.Began:
                    fingerUp = fingerDown = touch.Position;
                    break;
                case TouchPhase.Ended:
                case TouchPhase.Moved when !detectSwipeOnlyAfterRelease:
                    fingerDown = touch.Position;
                    CheckSwipe();
                    break;
            }
        }
    }

    private void CheckSwipe()
    {
        var (vertical, horizontal) = (verticalMove(), horizontalValMove());
        if (vertical > SWIPE_THRESHOLD && vertical > horizontal)
        {
            if (fingerDown.Y > fingerUp.Y)
                OnSwipeUp();
            else
                OnSwipeDown();
        }
        else if (horizontal > SWIPE_THRESHOLD && horizontal > vertical)
        {
            if (fingerDown.X > fingerUp.X)
                OnSwipeRight();
            else
                OnSwipeLeft();
        }
        else
        {
            return;
        }

        fingerUp = fingerDown;
    }

    private void Tell(Notice listeners)
    {
        if (!IsBlocked)
            listeners.Invoke();
    }

    private void Count(int change)
    {
        _blockRefCount += change;
        Log.Info($"SwipeBlockDebug: _blockRefCount is : {_blockRefCount}");
        SwipeText?.Text = $"_blockRefCount is : {_blockRefCount}";
    }
}
