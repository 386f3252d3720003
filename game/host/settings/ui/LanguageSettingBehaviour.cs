/*
 * Keeps a button labelled with the current language's name, in capitals by that language's own
 * culture, and opens the chooser from it. Refresh runs on enabling and after each change of
 * translation, so the chooser need not know this line.
 */
using System.Globalization;

namespace Tarvello;

/// <summary>Names the language that the game speaks, and leads to the others.</summary>
public sealed class LanguageSettingBehaviour : Component
{
    private readonly ButtonLoader _button;

    public LanguageSettingBehaviour() => _button = new ButtonLoader("", ButtonColor.Blue, ShowChooseLanguagePopup);

    public void ShowChooseLanguagePopup()
    {
        // A second tap must not open the chooser twice.
        if (!GameMaster.PopupManager.IsOpened(PopAbleType.ChooseLanguagePopup))
            GameMaster.PopupManager.Show(PopAbleType.ChooseLanguagePopup);
    }

    internal SceneObject Line() => SettingsRows.Line("Language", "language", "SETTINGS_LANGUAGE", new SceneObject("Choose", _button).Size(220, 56), this);

    protected override void OnEnable()
    {
        Listen(OrrisKit.EventManager.OnTranslationChanged, Refresh);
        Refresh();
    }

    private void Refresh()
    {
        _button.UpdateText(Translations.Instance?.Translation?.GetDisplayName().ToUpper(Translations.Culture), true);
    }
}
