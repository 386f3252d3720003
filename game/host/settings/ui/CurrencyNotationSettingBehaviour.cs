/*
 * Shows the current notation on a button and switches between the two notations when it is
 * pressed. OnClick only writes the setting; the text follows through SetupButton, which runs on
 * the notation event, on a change of language and whenever the line is enabled.
 */
namespace Tarvello;

/// <summary>How large numbers are written.</summary>
public sealed class CurrencyNotationSettingBehaviour : Component
{
    internal readonly ButtonLoader _button;

    private readonly Dictionary<CurrencyNotation, string> _notationToLangTag = new()
    {
        [CurrencyNotation.Metric] = "METRIC_NOTATION",
        [CurrencyNotation.Scientific] = "SCIENTIFIC_NOTATION",
    };

    public CurrencyNotationSettingBehaviour() => _button = new ButtonLoader("", ButtonColor.Blue, OnClick);

    internal SceneObject Line() => SettingsRows.Line("Numbers", "hundred", "SETTINGS_NOTATION", new SceneObject("Notation", _button).Size(190, 56), this);

    /// <summary>
    /// Any value besides these two is left as it is, so a third notation would need its own step
    /// here and a tag in the dictionary.
    /// </summary>
    public void OnClick()
    {
        var notation = GameManager.Settings.GetCurrencyNotation();
        if (notation == CurrencyNotation.Metric)
            GameManager.Settings.SetCurrencyNotation(CurrencyNotation.Scientific);
        else if (notation == CurrencyNotation.Scientific)
            GameManager.Settings.SetCurrencyNotation(CurrencyNotation.Metric);
    }

    public void SetupButton() =>
        _button.UpdateText(GameManager.Language.Get(_notationToLangTag.GetValueOrDefault(GameManager.Settings.GetCurrencyNotation(), "")), true);

    protected override void OnEnable()
    {
        Listen(EventManager.OnNotationTypeChanged, SetupButton);
        Listen(OrrisKit.EventManager.OnTranslationChanged, SetupButton);
        SetupButton();
    }
}
