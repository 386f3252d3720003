using System.Globalization;

namespace Tarvello.LanguageChooser;

/// <summary>Offers every language for which the game has texts.</summary>
public sealed class LanguageChoosePopupBehaviour : PopableObject
{
    /// <summary>As many languages as fit are offered; rows that are left over stay hidden.</summary>
    internal List<LanguageSlotBehaviour> _languageSlots = [];

    /// <summary>Fits the window to so many languages.</summary>
    internal Action<int>? _fit;

    private static readonly string English = Number(SystemLanguage.English);

    private static IReadOnlyList<LanguageTranslation> Languages => Translations.Instance?.GetAllTranslations() ?? [];

    public override void Setup(object? parameter)
    {
        var languages = Languages;
        _fit?.Invoke(Math.Min(languages.Count, _languageSlots.Count));
        for (var i = 0; i < _languageSlots.Count; i++)
        {
            var slot = _languageSlots[i];
            slot.SceneObject.SetActive(i < languages.Count);
            if (i >= languages.Count)
                continue;
            var id = GetLanguageId(languages[i]);
            var chosen = GameMaster.Settings.CurrentLanguage;
            var isChosen = Means(string.IsNullOrEmpty(chosen) ? English : chosen, languages[i]);
            if (isChosen)
                GameMaster.Settings.CurrentLanguage = id;
            slot.Set(() => OnClickSlot(id), languages[i].GetDisplayName(), isChosen);
        }
    }

    public void OnClickSlot(string languageId)
    {
        foreach (var slot in _languageSlots.Where(static slot => slot.SceneObject.IsActiveSelf))
            slot.Deselect();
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
