using System.Numerics;

namespace Engine;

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

    /// <summary>What a notch of the mouse wheel changes: up to a hundred one counts one by one, then by tens, but nobody counts up to a million like that.</summary>
    public float Step => IsWhole
        ? Math.Clamp(MathF.Pow(10, MathF.Floor(MathF.Log10(Math.Max(1, MathF.Abs(_value)))) - 1), 1, Math.Max(1, MathF.Floor((_max - _min) / 100)))
        : (_max - _min) / 20;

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
        // Who scrolls a list past a slider does not mean to change it.
        if (SceneObject.GetInParents<ScrollView>() is { } list)
            list.OnScroll(pointer);
        else if (IsDraggable && CanInteract)
            Value += Math.Sign(pointer.Scroll.Y) * Step;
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
