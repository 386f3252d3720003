/*
 * Draws one row of the language list and passes its tap to whatever action Set stored last. The
 * row decides nothing itself: its popup fills it, marks it and clears the mark.
 */
namespace Tarvello;

/// <summary>One language to choose.</summary>
public sealed class LanguageSlotBehaviour : Component
{
    public const float Height = 72;

    internal readonly Label _text = new("", Look.Heading);
    internal readonly Picture _image = new("language");
    /// <summary>
    /// The frame fills the whole row, so it lets the pointer through to the row's button.
    /// </summary>
    internal readonly SceneObject _selectedFrame = new SceneObject("Chosen", new Panel(Look.CardChosen) { CatchesPointer = false })
    {
        Look.Icon("check", 36).At(Anchor.Right, -20),
    }.Fill();

    /// <summary>
    /// Null until Set is called; a tap before that does nothing.
    /// </summary>
    private Action? _onClick;

    public void Set(Action onClick, string displayName, bool isSelected)
    {
        _onClick = onClick;
        _text.Text = displayName;
        _selectedFrame.ChangeActive(isSelected);
    }

    public void OnClick() => _onClick?.Invoke();

    public void Deselect() => _selectedFrame.Deactivate();

    internal SceneObject Create(string name) => new SceneObject(name, new Panel(Look.Card), new Button(OnClick), this)
    {
        _selectedFrame,
        Look.Framed(_image, 52).At(Anchor.Left, 10),
        new SceneObject("Name", _text).Fill(82, 4, 70, 4),
    }.Size(0, Height);
}
