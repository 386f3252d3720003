/*
 * Holds the texts of one language as a list and as a dictionary by key, and makes both only when
 * they are needed. A lookup goes from Get through Find and TranslationsByTag to Fill, which builds
 * the dictionary from the list; the list itself comes from the reader given to the constructor.
 * Once made, both are kept.
 */
namespace OrrisKit;

/// <summary>All texts of one language.</summary>
/// <param name="read">Gets the texts when they are first asked for.</param>
public sealed class LanguageTranslation(Func<List<LanguageEntryModel>>? read = null)
{
    private Dictionary<string, LanguageEntryModel>? _translationsByTag;
    private List<LanguageEntryModel>? _translations;

    public SystemLanguage Language { get; set; } = SystemLanguage.Unknown;

    public string LanguageName { get; set; } = "";

    /// <summary>Names the language where <see cref="Language"/> is unknown.</summary>
    public string TwoLetterIsoCode { get; set; } = "";

    public List<LanguageEntryModel> Translations
    {
        get => _translations ??= read?.Invoke() ?? [];
        // Belongs before the first lookup, since a dictionary that is already built stays as it
        // is.
        set => _translations = value;
    }

    public Dictionary<string, LanguageEntryModel> TranslationsByTag
    {
        get
        {
            Fill();
            return _translationsByTag!;
        }
    }

    public void Fill()
    {
        if (_translationsByTag != null)
            return;
        _translationsByTag = new Dictionary<string, LanguageEntryModel>(Translations.Count);
        // A key that occurs twice keeps its last entry, where Add would throw.
        foreach (var entry in Translations)
            _translationsByTag[entry.Key] = entry;
    }

    public string Get(string? key) => Find(key) ?? OrrisKit.Translations.NotFoundFor(key);

    public string GetDisplayName() => (Language, TwoLetterIsoCode) switch
    {
        (not SystemLanguage.Unknown, _) => LanguageName,
        (_, "hi") => "Hindi",
        (_, "ms") => "Malay",
        _ => "Undefined",
    };

    internal string? Find(string? key) =>
        !string.IsNullOrEmpty(key) && TranslationsByTag.TryGetValue(key, out var entry) ? entry.Value : null;
}
