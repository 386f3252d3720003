/*
 * Gives typed access to the framework's own values, each under a fixed key through Load and Save
 * of the base class. Language, ISO code, e-mail and notation are also kept in fields after the
 * first read, while the configurations and ad values are read from the store on each call. The
 * password takes another way, through the credentials of the platform. Changes of language and
 * notation are announced through EventManager after they were saved.
 */
using System.Globalization;

namespace OrrisKit;

/// <summary>What the framework itself remembers: language, e-mail sign-in, number notation, downloaded configurations, ad counters.</summary>
public sealed class InnerSettings : GameplaySettings
{
    /// <summary>
    /// What is saved is found only by these exact texts, so changing a key makes players lose the
    /// value under it.
    /// </summary>
    private const string LanguageKey = "gs_chosen_language";
    private const string IsoCodeKey = "gs_chosen_language_2_let_iso_code";
    private const string AuthEmailKey = "gs_auth_email";
    private const string JsonConfigsKey = "gs_stored_json_configs";
    private const string NotationKey = "gs_currency_notation_v4";
    private const string AdsCounterKey = "gs_ads_counter";
    private const string AdRevenueKey = "gs_ad_lifetime_revenue";
    private const string AdEventsKey = "ga_ads_event_list";

    /// <summary>
    /// None means not read yet; the getter then fills it from the store.
    /// </summary>
    private SystemLanguage? _chosenLanguage;
    private string? _twoLetterIsoCode;
    private string? _authEmail;
    private int? _notation;

    /// <summary>The language of the texts; <see cref="SystemLanguage.Unknown"/> stands for one that only <see cref="TwoLetterIsoCode"/> names.</summary>
    public SystemLanguage ChosenLanguage
    {
        // Saved as the number of the enum member, so the members must keep their numbers. Without
        // a saved choice the system's language is used, but it isn't saved by reading.
        get => _chosenLanguage ??= (SystemLanguage)Load(LanguageKey, (int)LanguageHelper.SystemLanguage);
        set
        {
            _chosenLanguage = value;
            if (value != SystemLanguage.Unknown)
                TwoLetterIsoCode = null;
            Save((int)value, LanguageKey);
            // Comes last, so that listeners who read the language again get the new one.
            EventManager.OnTranslationChanged.Invoke();
        }
    }

    public string? TwoLetterIsoCode
    {
        // An empty code counts as not read yet. Without a saved one, the code comes from the
        // current culture.
        get => string.IsNullOrEmpty(_twoLetterIsoCode)
            ? _twoLetterIsoCode = Load(IsoCodeKey, CultureInfo.CurrentCulture.TwoLetterISOLanguageName)
            : _twoLetterIsoCode;
        set
        {
            _twoLetterIsoCode = value;
            Save(value, IsoCodeKey);
        }
    }

    public string? AuthEmail
    {
        get => string.IsNullOrEmpty(_authEmail) ? _authEmail = Load<string?>(AuthEmailKey, null) : _authEmail;
        set
        {
            _authEmail = value;
            Save(value, AuthEmailKey);
        }
    }

    /// <summary>Lies in the system's own store for passwords. Where there is none, the player is asked again after a restart.</summary>
    public string? AuthPass
    {
        // The key is the one of the e-mail, but in the credential store, so the two don't collide.
        // Once found, the password is answered from memory.
        get => field ??= PlatformServices.Current.Credentials.Read(AuthEmailKey);
        set
        {
            field = value;
            // The system may first ask the player to open the store.
            var store = PlatformServices.Current.Credentials;
            // Runs on another thread so that the caller needn't wait for the player. The field
            // already holds the new value, so reading it doesn't depend on this ending.
            Task.Run(() => store.Keep(AuthEmailKey, value));
        }
    }

    /// <summary>
    /// Each read builds a new list, so changes to it are lost unless it is handed to
    /// SaveJsonConfigs.
    /// </summary>
    public List<StoredJsonConfig> JsonConfigs => Load(JsonConfigsKey, new List<StoredJsonConfig>());

    public void SaveJsonConfigs(List<StoredJsonConfig> configs) => Save(configs, JsonConfigsKey);

    public CurrencyNotation GetCurrencyNotation() => (CurrencyNotation)(_notation ??= Load(NotationKey, (int)CurrencyNotation.Metric));

    public void SetCurrencyNotation(CurrencyNotation value)
    {
        _notation = (int)value;
        Save((int)value, NotationKey);
        // Raised on each call, even when the notation stays the same.
        EventManager.OnNotationTypeChanged.Invoke();
    }

    public int LoadAdsCounter() => Load(AdsCounterKey, 0);

    public void SaveAdsCounter(int value) => Save(value, AdsCounterKey);

    public double LoadAdLifetimeRevenue() => Load(AdRevenueKey, 0.0);

    public void SaveAdLifetimeRevenue(double value) => Save(value, AdRevenueKey);

    /// <summary>
    /// A new list on each call, as with JsonConfigs: add to it, then pass it to SaveAdsEventsList.
    /// </summary>
    public List<string> LoadAdsEventsList() => Load(AdEventsKey, new List<string>());

    public void SaveAdsEventsList(List<string> list) => Save(list, AdEventsKey);
}
