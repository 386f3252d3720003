namespace Tarvello;

public sealed class LanguageSlotBehaviour : Component
{
    internal Label _text = null!;
    internal Picture _image = null!;
    internal SceneObject _selectedFrame = null!;

    private Action? _onClick;

    public void Set(Action onClick, string displayName, bool isSelected)
    {
        _onClick = onClick;
        _text.Text = displayName;
        _selectedFrame.ChangeActive(isSelected);
    }

    public void OnClick() => _onClick?.Invoke();

    public void Deselect() => _selectedFrame.Deactivate();
}
