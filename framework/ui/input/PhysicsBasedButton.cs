using Engine;

namespace OrrisKit;

/// <summary>A button for an object of the world, hit by its shape. A short press is a click, a long one a hold; one that leaves the shape is neither.</summary>
public class PhysicsBasedButton : Component, IPointerDown, IPointerUp, IPointerExit
{
    private bool _interactable = true;
    private bool _isHolding;

    /// <summary>Without it the button reacts to nothing.</summary>
    internal bool _isUsingHold;

    internal bool _isUsingClick;
    internal Action? _onClickedEvent;
    internal Action? _onHoldStarted;
    internal Action? _onHoldFinished;

    /// <summary>Seconds that turn a press into a hold.</summary>
    internal float _minHideTime = 0.25f;

    internal HitShape? _collider;

    /// <summary>Off: the pointer passes through the shape.</summary>
    public bool Interactable
    {
        get => _interactable;
        set
        {
            if (_interactable == value)
                return;
            _interactable = value;
            if ((_collider ?? Get<HitShape>()) is { } shape)
                shape.IsEnabled = value;
        }
    }

    public bool IsPointerDown { get; private set; }

    public bool IsMidHoldReached { get; private set; }

    public double PointerDownTime { get; private set; }

    public virtual void OnPointerDown(PointerEvent pointer)
    {
        PointerDownTime = Time.UnscaledNow;
        IsPointerDown = true;
        OnPointerDownInternalButtonAction();
    }

    public virtual void OnPointerUp(PointerEvent pointer) => ButtonActionFinished();

    public virtual void OnPointerExit(PointerEvent pointer) => Forget();

    public void ButtonActionFinished()
    {
        // The release reaches the button also after the finger has left it.
        if (!IsPointerDown)
            return;
        var wasHolding = _isHolding;
        Forget();
        if (wasHolding)
            _onHoldFinished?.Invoke();
        else if (_isUsingHold && _isUsingClick)
            _onClickedEvent?.Invoke();
    }

    protected virtual void OnHoldStarted()
    {
    }

    protected virtual void OnMidHoldTimeReached()
    {
    }

    protected virtual void OnPointerDownInternalButtonAction()
    {
    }

    protected override void OnUpdate()
    {
        if (!_isUsingHold || !IsPointerDown)
            return;
        var elapsed = Time.UnscaledNow - PointerDownTime;
        if (!IsMidHoldReached && elapsed >= _minHideTime * 0.5f)
        {
            IsMidHoldReached = true;
            OnMidHoldTimeReached();
        }

        if (_isHolding || elapsed < _minHideTime)
            return;
        _isHolding = true;
        _onHoldStarted?.Invoke();
        OnHoldStarted();
    }

    private void Forget() => IsPointerDown = IsMidHoldReached = _isHolding = false;
}
