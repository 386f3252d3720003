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

    private void Show()
    {
        if (_look != null && _panel != null)
            _panel.Style = _look.For(State);
    }
}

/// <summary>A button. Listeners are called in the order in which they were added.</summary>
public class Button : Control, IPointerClick
{
    public Button()
    {
    }

    public Button(Action onClick) => Clicked += onClick;

    public event Action? Clicked;

    public void RemoveAllListeners() => Clicked = null;

    /// <summary>Does what a tap does, when the button may be used.</summary>
    public void Click()
    {
        if (CanInteract)
            Clicked?.Invoke();
    }

    public void OnPointerClick(PointerEvent pointer) => Click();
}

/// <summary>A two-state switch; <see cref="Mark"/> is shown while it is on.</summary>
public sealed class Toggle : Control, IPointerClick
{
    private bool _isOn;

    /// <summary>Raised on a real change only, by the player or by code.</summary>
    public event Action<bool>? Changed;

    public SceneObject? Mark { get; init; }

    public bool IsOn
    {
        get => _isOn;
        set
        {
            if (_isOn == value)
                return;
            SetSilently(value);
            Changed?.Invoke(value);
        }
    }

    public void SetSilently(bool isOn)
    {
        _isOn = isOn;
        Mark?.SetActive(isOn);
        Screen.MarkDirty();
    }

    public void OnPointerClick(PointerEvent pointer)
    {
        if (CanInteract)
            IsOn = !IsOn;
    }

    protected internal override void OnEnable()
    {
        base.OnEnable();
        Mark?.SetActive(_isOn);
    }
}

/// <summary>A value chosen by dragging a handle along the object's width.</summary>
public sealed class Slider : Control, IBeginDrag, IDrag, IScroll
{
    private float _min;
    private float _max = 1;
    private float _value;

    /// <summary>Raised on a real change only.</summary>
    public event Action<float>? Changed;

    /// <summary>Moved along the object's width.</summary>
    public SceneObject? Handle { get; init; }

    /// <summary>Stretched from the left end to the handle.</summary>
    public SceneObject? Fill { get; init; }

    public bool IsWhole { get; set; }

    /// <summary>Off: only shows a value.</summary>
    public bool IsDraggable { get; set; } = true;

    public float Min
    {
        get => _min;
        set => SetRange(value, _max);
    }

    public float Max
    {
        get => _max;
        set => SetRange(_min, value);
    }

    public float Value
    {
        get => _value;
        set
        {
            if (SetSilently(value))
                Changed?.Invoke(_value);
        }
    }

    public float NormalizedValue
    {
        get => _max > _min ? (_value - _min) / (_max - _min) : 0;
        set => Value = _min + (Math.Clamp(value, 0, 1) * (_max - _min));
    }

    public void RemoveAllListeners() => Changed = null;

    public void SetRange(float min, float max)
    {
        _min = min;
        _max = max;
        Value = _value;
        Show();
    }

    public bool SetSilently(float value)
    {
        value = Math.Clamp(IsWhole ? MathF.Round(value) : value, _min, Math.Max(_min, _max));
        if (float.IsNaN(value) || value == _value)
            return false;
        _value = value;
        Show();
        return true;
    }

    public override void OnPointerDown(PointerEvent pointer)
    {
        base.OnPointerDown(pointer);
        Follow(pointer);
    }

    public void OnBeginDrag(PointerEvent pointer) => Follow(pointer);

    public void OnDrag(PointerEvent pointer) => Follow(pointer);

    public void OnScroll(PointerEvent pointer)
    {
        if (IsDraggable && CanInteract)
            Value += Math.Sign(pointer.Scroll.Y) * (IsWhole ? 1 : (_max - _min) / 20);
        else
            SceneObject.GetInParents<ScrollView>()?.OnScroll(pointer);
    }

    protected internal override void OnEnable()
    {
        base.OnEnable();
        PressedScale = 1;
        Show();
    }

    private void Follow(PointerEvent pointer)
    {
        if (IsDraggable && CanInteract && Box.Width > 0)
            NormalizedValue = Box.FromWorld(pointer.Position).X / Box.Width;
    }

    private void Show()
    {
        var at = NormalizedValue;
        if (Handle != null)
        {
            Handle.Box.AnchorMin = new Vector2(at, Handle.Box.AnchorMin.Y);
            Handle.Box.AnchorMax = new Vector2(at, Handle.Box.AnchorMax.Y);
        }

        if (Fill != null)
            Fill.Box.AnchorMax = new Vector2(at, Fill.Box.AnchorMax.Y);
    }
}
