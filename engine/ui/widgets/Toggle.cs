namespace Engine;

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
