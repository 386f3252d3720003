using Engine;

namespace OrrisKit;

/// <summary>A button with a selected and an unselected look.</summary>
public class FoldableToggleButtonBehaviour : Button
{
    internal Label? _buttonText;
    internal SceneObject? _selectedLook;
    internal SceneObject? _unselectedLook;

    public Box Rect => Box;

    public void Setup(bool selected, Action onClick, string text)
    {
        SetupSelecterState(selected);
        SetOnClick(onClick);
        SetText(text);
    }

    public void SetupSelecterState(bool selected)
    {
        _selectedLook.ChangeActive(selected);
        _unselectedLook.ChangeActive(!selected);
    }

    public void SetText(string text)
    {
        _buttonText?.Text = text;
    }

    /// <summary>The only thing that a click does from now on.</summary>
    public void SetOnClick(Action onClick)
    {
        RemoveAllListeners();
        Clicked += onClick;
    }

    public void OnClick() => Click();
}
