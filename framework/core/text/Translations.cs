/*
 * Looks texts up for the whole game through one current instance. OnSpawned makes the component
 * that instance, loads the tables unless some were set, and then tells the listeners. Get asks the
 * table of the language in the settings, then the English one, and ends with the ### marker.
 * GetChosenLanguage keeps the last table but compares it with the settings at each call, so a new
 * choice takes effect without a reset here.
 */
using System.Globalization;
using Engine;

namespace OrrisKit;

/// <summary>Finds every visible text by its key in the chosen language, and in English where that language lacks it.</summary>
public sealed class Translations : Component, ISpawnCallbackReceiver
{
    public const string NOT_FOUND_STRING = "###";

    private const string FormatFailed = "### EX";

    private static Func<string, string>? _replaceMarkersFunc;
    private static Translations? _instance;

    internal bool _destroyOnSceneChange;

    /// <summary>The game's own texts, unless others are set.</summary>
    internal TranslationsConfig? _config;
    private LanguageTranslation? _currentTranslation;
    private LanguageTranslation? _baseTranslation;

    /// <summary>
    /// A destroyed component counts as none, so callers fall back to their defaults.
    /// </summary>
    public static Translations? Instance => _instance is { IsDestroyed: false } translations ? translations : null;

    public LanguageTranslation? Translation => GetChosenLanguage();

    /// <summary>
    /// A missing table is not remembered, so the search is repeated until English is found.
    /// </summary>
    public LanguageTranslation? BaseTranslation => _baseTranslation ??= GetTranslation(SystemLanguage.English, null);

    /// <summary>How the language that the game speaks writes dates, numbers and capitals. Where the device speaks it too, its country's ways count.</summary>
    public static CultureInfo Culture
    {
        get
        {
            var (device, code) = (CultureInfo.CurrentCulture, Instance?.Translation?.TwoLetterIsoCode is { Length: > 0 } chosen ? chosen : "en");
            // A de-AT device keeps its own ways for a German game, while a fr-FR device gets plain
            // German ones. The culture with an empty name is the invariant one, which passes for
            // English.
            return device.TwoLetterISOLanguageName == code.Split('-')[0] || (device.Name.Length == 0 && code == "en") ? device : CultureInfo.GetCultureInfo(code);
        }
    }

    /// <summary>Sets what is done to every text before its parameters are filled in.</summary>
    public static void Initialize(Func<string, string>? func) => _replaceMarkersFunc = func;

    public LanguageTranslation? GetChosenLanguage()
    {
        if (GameMaster.Settings is not { } settings)
            return BaseTranslation;
        var lang = settings.ChosenLanguage;
        // Languages outside the enum share the value Unknown, so only there does the code decide.
        var isoCode = lang == SystemLanguage.Unknown ? settings.TwoLetterIsoCode : null;
        if (_currentTranslation != null && Matches(_currentTranslation, lang, isoCode))
            return _currentTranslation;
        _currentTranslation = GetTranslation(lang, isoCode);
        if (_currentTranslation != null)
            return _currentTranslation;

        // English becomes current first: the listeners of the change below ask for texts at once.
        _currentTranslation = GetTranslation(SystemLanguage.English, null);
        if (lang != SystemLanguage.English)
            settings.ChosenLanguage = SystemLanguage.English;
        if (_currentTranslation == null)
            Log.Exception("English should be inserted into translations config, as it's the base of the translation systen");
        return _currentTranslation;
    }

    public LanguageTranslation? GetTranslation(SystemLanguage lang, string? isoCode) =>
        Filled(_config?.Translations.Find(table => Matches(table, lang, isoCode)));

    public LanguageTranslation? GetTranslation(string isoCode) =>
        Filled(_config?.Translations.Find(table => table.TwoLetterIsoCode == isoCode));

    /// <summary>
    /// Only a missing entry leads on to English; an empty text counts as found and is returned.
    /// </summary>
    public string Get(string? key) => GetChosenLanguage()?.Find(key) ?? BaseTranslation?.Find(key) ?? NotFoundFor(key);

    /// <summary>{0} in the text is the first parameter.</summary>
    public string Get(string? key, params object?[] parameters)
    {
        // A call without parameters picks the other overload, so there markers and doubled braces
        // stay as written.
        var text = Get(key);
        try
        {
            if (_replaceMarkersFunc != null)
                text = _replaceMarkersFunc(text);
            return string.Format(Culture, text, parameters);
        }
        catch (Exception exception)
        {
            Log.Exception($"{key} got exception: {exception}");
            return FormatFailed;
        }
    }

    public List<LanguageTranslation>? GetAllTranslations() => _config?.Translations;

    public void SetChosenLanguage(LanguageTranslation translation)
    {
        if (GameMaster.Settings is not { } settings)
            return;
        // The code is set before the language, so that listeners to the language change already
        // read the matching code.
        settings.TwoLetterIsoCode = translation.TwoLetterIsoCode;
        settings.ChosenLanguage = translation.Language;
    }

    /// <summary>
    /// A key that only English has counts too, since Get falls back to it; an empty text does not.
    /// </summary>
    public bool HasKey(string? key) => Get(key) is not ("" or NOT_FOUND_STRING);

    public void OnSpawned()
    {
        _instance = this;
        _config ??= TranslationsConfig.Load();
        // Comes last because listeners look their texts up through Instance and the tables at
        // once.
        EventManager.OnTranslationChanged.Invoke();
    }

    protected override void OnCreate()
    {
        if (!_destroyOnSceneChange && SceneObject.Parent != Scenes.Root)
            SceneObject.SetParent(Scenes.Root);
        OnSpawned();
    }

    internal static string NotFoundFor(string? key)
    {
        if (GameMaster.Device.IsDevelopment())
            Log.Warning("Translation doesn't contains key: " + key);
        return NOT_FOUND_STRING;
    }

    /// <summary>
    /// Unknown without a code matches the first table whose language is Unknown.
    /// </summary>
    private static bool Matches(LanguageTranslation table, SystemLanguage lang, string? isoCode) =>
        lang == SystemLanguage.Unknown && !string.IsNullOrEmpty(isoCode) ? table.TwoLetterIsoCode == isoCode : table.Language == lang;

    private static LanguageTranslation? Filled(LanguageTranslation? table)
    {
        table?.Fill();
        return table;
    }
}
