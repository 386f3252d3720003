using System.Globalization;

namespace Tarvello.LanguageChooser;

/// <summary>Offers every language for which the game has texts.</summary>
public sealed class LanguageChoosePopupBehaviour : PopableObject
{
    private const int MostLanguages = 24;

    private const float Gap = 8;

    /// <summary>As many languages as fit are offered; rows that are left over stay hidden.</summary>
    internal readonly List<LanguageSlotBehaviour> _languageSlots = [.. Enumerable.Range(0, MostLanguages).Select(static _ => new LanguageSlotBehaviour())];

    private readonly WindowHost _host = WindowHost.Languages();

    private static IReadOnlyList<LanguageTranslation> Languages => Translations.Instance?.GetAllTranslations() ?? [];

    public static SceneObject Create()
    {
        var popup = new LanguageChoosePopupBehaviour();
        var rows = new SceneObject("Rows", new Column { Spacing = Gap, FitsContent = true });
        foreach (var (index, slot) in popup._languageSlots.Index())
            rows.Add(slot.Create($"Language {index + 1}"));
        return Look.Hosted("Languages", popup, "LANGUAGE_HEADER", popup._host, Look.List("List", rows).Fill());
    }

    public override void Setup(object? parameter)
    {
        var languages = Languages;
        _host.Fit((languages.Count * (LanguageSlotBehaviour.Height + Gap)) - Gap);
        for (var i = 0; i < _languageSlots.Count; i++)
        {
            var slot = _languageSlots[i];
            slot.SceneObject.SetActive(i < languages.Count);
            if (i >= languages.Count)
                continue;
            var id = GetLanguageId(languages[i]);
            // A new game speaks the device's language before anybody has chosen one.
            var isChosen = languages[i] == Translations.Instance?.Translation;
            if (isChosen)
                GameMaster.Settings.CurrentLanguage = id;
            slot.Set(() => OnClickSlot(id), languages[i].GetDisplayName(), isChosen);
        }
    }

    public void OnClickSlot(string languageId)
    {
        foreach (var (slot, offered) in _languageSlots.Zip(Languages))
        {
            slot.Deselect();
            if (GetLanguageId(offered) == languageId)
                slot._selectedFrame.Activate();
        }

        GameMaster.Settings.CurrentLanguage = languageId;
        if (GetLanguageById(languageId) is { } language)
            Translations.Instance?.SetChosenLanguage(language);
    }

    /// <summary>The language's two letters, or its number where it has none.</summary>
    public static string GetLanguageId(LanguageTranslation language) =>
        string.IsNullOrEmpty(language.TwoLetterIsoCode) ? Number(language.Language) : language.TwoLetterIsoCode;

    /// <summary>English for a language that the game no longer speaks.</summary>
    public static LanguageTranslation? GetLanguageById(string languageId) =>
        Languages.FirstOrDefault(language => Means(languageId, language)) ?? Translations.Instance?.BaseTranslation;

    /// <summary>The device may remember the number of a language that has letters by now.</summary>
    private static bool Means(string id, LanguageTranslation language) => id == GetLanguageId(language) || id == Number(language.Language);

    private static string Number(SystemLanguage language) => ((int)language).ToString(CultureInfo.InvariantCulture);
}
