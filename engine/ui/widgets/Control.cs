using System.Numerics;

namespace Engine;

public enum ControlState
{
    Normal,
    Hovered,
    Pressed,
    Disabled,
}

/// <summary>What a control's panel looks like in each state; a state left out looks like the normal one.</summary>
public sealed record ControlLook(PanelStyle Normal)
{
    public PanelStyle? Hovered { get; init; }

    public PanelStyle? Pressed { get; init; }

    public PanelStyle? Disabled { get; init; }

    public PanelStyle For(ControlState state) => state switch
    {
        ControlState.Hovered => Hovered,
        ControlState.Pressed => Pressed ?? Hovered,
        ControlState.Disabled => Disabled,
        _ => null,
    } ?? Normal;
}

/// <summary>Base of what the player operates: it knows whether it may be used now, and shows it.</summary>
public abstract class Control : Component, IPointerDown, IPointerUp, IPointerEnter, IPointerExit
{
    private bool _isInteractable = true;
    private bool _isOver;
    private bool _isPressed;
    private Vector2? _scaleAtRest;
    private ControlLook? _look;
    private Panel? _panel;

    /// <summary>The control's own switch; groups above it can forbid it too.</summary>
    public bool IsInteractable
    {
        get => _isInteractable;
        set
        {
            if (_isInteractable == value)
                return;
            _isInteractable = value;
            RefreshState();
            Show();
        }
    }

    public bool CanInteract => _isInteractable && IsRunning && CanvasGroup.AreAllInteractable(SceneObject);

    public ControlState State { get; private set; }

    /// <summary>Looks of the panel on this object.</summary>
    public ControlLook? Look
    {
        get => _look;
        set
        {
            _look = value;
            Show();
        }
    }

    /// <summary>How far the control gives way under the finger; 1 stands still.</summary>
    public float PressedScale { get; set; } = 0.96f;

    public event Action<ControlState>? StateChanged;

    /// <summary>Where a point would lie on the control at its full size, so that a press near its edge stays on it while it gives way.</summary>
    internal Vector2 AtRest(Vector2 worldPoint) =>
        _scaleAtRest == null ? worldPoint : Vector2.Lerp(Box.WorldPosition, worldPoint, PressedScale);

    public virtual void OnPointerDown(PointerEvent pointer)
    {
        _isPressed = true;
        RefreshState();
    }

    public virtual void OnPointerUp(PointerEvent pointer)
    {
        _isPressed = false;
        RefreshState();
    }

    public void OnPointerEnter(PointerEvent pointer)
    {
        _isOver = true;
        RefreshState();
    }

    public void OnPointerExit(PointerEvent pointer)
    {
        _isOver = false;
        RefreshState();
    }

    protected internal override void OnEnable()
    {
        _panel ??= Get<Panel>();
        RefreshState();
        Show();
    }

    protected internal override void OnDisable()
    {
        _isOver = _isPressed = false;
        RefreshState();
    }

    protected internal override void OnUpdate() => RefreshState();

    private void RefreshState()
    {
        var state = !_isInteractable || (IsRunning && !CanvasGroup.AreAllInteractable(SceneObject)) ? ControlState.Disabled
            : _isPressed && _isOver ? ControlState.Pressed
            : _isOver ? ControlState.Hovered
            : ControlState.Normal;
        if (state == State)
            return;
        if (state == ControlState.Pressed)
            GiveWay();
        else
            ComeBack();
        State = state;
        Show();
        StateChanged?.Invoke(state);
    }

    private void GiveWay()
    {
        if (PressedScale == 1)
            return;
        _scaleAtRest = Box.Scale;
        Box.Scale *= PressedScale;
    }

    private void ComeBack()
    {
        // An animation that has changed the size meanwhile keeps its own.
        if (_scaleAtRest is { } scale && Box.Scale == scale * PressedScale)
            Box.Scale = scale;
        _scaleAtRest = null;
    }

    /// <summary>Only what is switched off itself looks so: a screen that fades in or waits a moment must not turn grey.</summary>
    private void Show()
    {
        if (_look != null && _panel != null)
            _panel.Style = _look.For(State == ControlState.Disabled && _isInteractable ? ControlState.Normal : State);
    }
}
