using Engine;

namespace OrrisKit;

/// <summary>Something that the player can choose.</summary>
public sealed record ElementToSelect
{
    /// <summary>Whatever the caller wants back.</summary>
    public object? Data { get; init; }

    /// <summary>A translation key, or the text itself with <see cref="DontTranslate"/>.</summary>
    public string ToDisplay { get; init; } = "";

    /// <summary>A picture's id.</summary>
    public string? Icon { get; init; }

    public bool DontTranslate { get; init; }
}

/// <summary>One line of a selector.</summary>
public class SelectionElementBehaviour : Component
{
    /// <summary>One choice may change another, so every line looks again after each click.</summary>
    private static Notice _onRefresh = new();

    internal Picture _icon = null!;
    internal Label? _text;
    internal SwitchBehaviour? _isSelected;

    private Action? _onClick;
    private Func<bool>? _getIsSelected;

    public void Setup(string key, Func<bool>? getIsSelected, Action? onClick, string? icon, bool dontTranslate)
    {
        _text?.Text = dontTranslate ? key : Translations.Instance?.Get(key) ?? Translations.NOT_FOUND_STRING;
        _icon.Id = icon ?? "";
        _icon.SceneObject.ChangeActive(icon != null);
        _onClick = onClick;
        _getIsSelected = getIsSelected;
        Refresh();
    }

    public void Refresh() => _isSelected?.SetValue(_getIsSelected?.Invoke() == true, animate: false);

    public void OnClickSelectDeselect()
    {
        _onClick?.Invoke();
        _onRefresh.Invoke();
    }

    protected override void OnEnable() => Listen(_onRefresh, Refresh);
}
