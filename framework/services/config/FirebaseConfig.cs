/*
 * Sets up remote values at the start and answers typed reads of them. Initialize merges the
 * framework's defaults with the game's, hands them to the service and starts Fetch, which ends by
 * running FetchComplete to activate what arrived. The getters share Get, which checks the key,
 * then _defaultsAreSet, then the merged defaults, and only then asks the service. Until that flag
 * is set, reads are answered from _defaults or with the getter's zero, so Initialize belongs
 * before the first read.
 */
using System.Globalization;

namespace OrrisKit;

/// <summary>
/// Remote configuration. A key is answered only when it has a default, and only a default of the getter's own type stands in
/// for a value that can't be read.
/// </summary>
public sealed class FirebaseConfig(MobileAndEditorFirebase hub)
{
    public const string TAG_IS_GPG_AUTH_REQUEST_CONSENT_ENABLED = "is_google_play_consent_enabled";
    public const string TAG_CHAT_GUIDE_NAME = "chat_guide_channel_name";
    public const string TAG_CHAT_GLOBAL_NAME = "chat_global_channel_name";
    public const string TAG_CCPA_MIN_AGE = "ccpa_min_age";
    public const string TAG_DATA_COLLECTOR_COMPANY_NAME = "data_collector_company_name";
    public const string TAG_DO_NOT_SELL_MY_DATA_LINK = "do_not_sell_my_data_link";
    public const string TAG_PRIVACY_POLICY_LINK = "privacy_policy_link";
    public const string TAG_TERMS_OF_SERVICE_LINK = "terms_of_service_link";
    public const string TAG_API_REQUEST_TIMEOUT = "orriskit_request_timeout";
    public const string TAG_MAX_SDK_KEY = "max_sdk_key";
    public const string TAG_MAX_REWARDED_AD_ID_IOS = "TAG_MAX_REWARDED_AD_ID_IOS";
    public const string TAG_MAX_REWARDED_AD_ID_ANDROID = "TAG_MAX_REWARDED_AD_ID_ANDROID";
    public const string TAG_MAX_BANNER_AD_ID_ANDROID = "TAG_MAX_BANNER_AD_ID_ANDROID";
    public const string TAG_MAX_BANNER_AD_ID_IOS = "TAG_MAX_BANNER_AD_ID_IOS";
    public const string TAG_MAX_BANNER_REFRESH_TIME = "TAG_MAX_BANNER_REFRESH_TIME";

    private const string Tag = "[Firebase Remote Config] ";

    /// <summary>
    /// Limits only the waiting in Initialize, and only when earlier values exist; the fetch itself
    /// runs on.
    /// </summary>
    private const double LongestWaitForNews = 0.5;

    /// <summary>
    /// Stays null when the hub has no application or no remote configuration; Initialize then
    /// returns before it builds any defaults.
    /// </summary>
    private IRemoteConfigService? _config;
    private Dictionary<string, object>? _defaults;
    /// <summary>
    /// Turns true only after the service has accepted _defaults. It gates both the download in
    /// Fetch and every read from the service in Get.
    /// </summary>
    private bool _defaultsAreSet;

    private delegate T Reader<out T>(IRemoteConfigService config, string key);

    /// <summary>
    /// Completes when there are values to play by: the defaults are set, and the one fetch of this run has ended, well or not. Who has
    /// those of an earlier run waits only for a moment.
    /// </summary>
    public async Task Initialize(IFirebaseRemoteConfigDefaultsProvider? provider)
    {
        try
        {
            _config = hub.Application?.RemoteConfig;
            if (_config == null)
                return;
            // Development builds and the editor get a fetch timeout of 10 s and a minimum interval
            // of 30 s, so changed values show up soon.
            if (GameMaster.Device.IsDevelopment() || GameMaster.Device.IsEditor())
                await _config.SetSettingsAsync(TimeSpan.FromMilliseconds(10000), TimeSpan.FromMilliseconds(30000));
            if (provider == null)
                Log.Info(Tag + "Provider not set, using only orriskit defaults");
            // The framework's defaults go in first, so the game's overwrite them: a provider's 18
            // for TAG_CCPA_MIN_AGE replaces the 16. A null provider and a null dictionary both add
            // nothing.
            _defaults = CreateDefaults();
            foreach (var (key, value) in provider?.GetDefaults() ?? new Dictionary<string, object>())
                _defaults[key] = value;
            await _config.SetDefaultsAsync(_defaults);
            _defaultsAreSet = true;
        }
        catch (RemoteConfigException exception)
        {
            // The start goes on after this. If the defaults were refused, Fetch skips the download
            // and Get answers from the merged _defaults.
            Report(exception);
        }

        // Started but not yet awaited, so that the cases below can decide how long to wait for it.
        var fetch = Fetch();
        if (_config is { HasNewestValues: true })
            return;
        if (_config is not { HasEarlierValues: true })
        {
            await fetch;
            return;
        }

        try
        {
            // Much is read once, while the game starts: a change should not need two starts.
            await fetch.Within(LongestWaitForNews, "The remote configuration");
        }
        catch (TimeoutException exception)
        {
            Log.Info($"{Tag}{exception.Message} The earlier values stay in force until it does.");
        }
    }

    /// <summary>
    /// The type of the zero picks T, and with it the only type of default that can stand in: here a
    /// double.
    /// </summary>
    public double GetNumber(string key) => Get(key, 0d, "0", static (config, key) => config.GetDouble(key));

    /// <summary>Rounds a half to the even neighbour.</summary>
    public long GetLongValue(string key) => (long)Math.Round(GetNumber(key), MidpointRounding.ToEven);

    public bool GetBoolValue(string key) => Get(key, false, "false", static (config, key) => config.GetBool(key));

    public string GetStringValue(string key) => Get(key, "", "string.Empty", static (config, key) => config.GetString(key));

    /// <summary>
    /// Fetch calls this in its finally block, so it also runs after a failed or skipped download.
    /// It judges by the service's LastFetch, and only a success activates anything; otherwise the
    /// values in force stay.
    /// </summary>
    public void FetchComplete()
    {
        try
        {
            var fetch = _config!.LastFetch;
            switch (fetch.Status)
            {
                case FetchStatus.Success:
                    Log.Info($"{Tag}Remote data loaded and ready (last fetch time {fetch.Time.ToString(CultureInfo.InvariantCulture)}).");
                    // Fetched values don't count until this call. LocalRemoteConfig swaps them in
                    // before the call returns, so with it they are in force when Fetch completes.
                    _ = _config.ActivateAsync();
                    break;
                case FetchStatus.Failure when fetch.Reason == FetchFailureReason.Throttled:
                    Log.Info(Tag + "Fetch throttled until " + fetch.ThrottledUntil.ToString(CultureInfo.InvariantCulture));
                    break;
                case FetchStatus.Failure when fetch.Reason == FetchFailureReason.Error:
                    Log.Info(Tag + "Fetch failed for unknown reason");
                    break;
                case FetchStatus.Pending:
                    Log.Info(Tag + "Latest Fetch call still pending.");
                    break;
            }
        }
        catch (Exception exception)
        {
            // Everything is caught, because an exception leaving here would pass through Fetch
            // into Initialize and disturb the start.
            Log.Info($"{Tag} {exception}");
            Log.Exception(Tag + "Wasn't able to activate remote config because of exception");
        }
    }

    private static void Report(RemoteConfigException exception)
    {
        Log.Info($"{Tag}error code {exception.Code}  error message {exception.Message}\r\n{exception}");
        Log.Exception(Tag + "Wasn't able to finish firebase remote config fetch because of exception");
    }

    private async Task Fetch()
    {
        try
        {
            // Values are fetched only on top of accepted defaults, as Get wouldn't read them from
            // the service otherwise.
            if (_defaultsAreSet)
                await _config!.FetchAsync();
        }
        catch (RemoteConfigException exception)
        {
            Report(exception);
        }
        finally
        {
            FetchComplete();
        }
    }

    /// <summary>
    /// Builds a new dictionary on each call, because Initialize writes the game's values into it.
    /// The type of each value matters as well as its content: see OwnType.
    /// </summary>
    private static Dictionary<string, object> CreateDefaults() => new()
    {
        [TAG_IS_GPG_AUTH_REQUEST_CONSENT_ENABLED] = false,
        [TAG_CHAT_GUIDE_NAME] = "Guide",
        [TAG_CHAT_GLOBAL_NAME] = "Global",
        [TAG_CCPA_MIN_AGE] = 16,
        [TAG_MAX_SDK_KEY] = "",
        [TAG_MAX_REWARDED_AD_ID_IOS] = "",
        [TAG_MAX_REWARDED_AD_ID_ANDROID] = "",
        [TAG_MAX_BANNER_AD_ID_ANDROID] = "",
        [TAG_MAX_BANNER_AD_ID_IOS] = "",
        [TAG_DATA_COLLECTOR_COMPANY_NAME] = "",
        // The pages lie on the server that the game plays on, so only the game can name them.
        [TAG_DO_NOT_SELL_MY_DATA_LINK] = "",
        [TAG_PRIVACY_POLICY_LINK] = "",
        [TAG_TERMS_OF_SERVICE_LINK] = "",
        [TAG_API_REQUEST_TIMEOUT] = 10,
        [TAG_MAX_BANNER_REFRESH_TIME] = 30,
    };

    private T Get<T>(string key, T zero, string zeroName, Reader<T> read)
    {
        if (string.IsNullOrEmpty(key))
        {
            Log.Error(Tag + "Tag is null or empty");
            return zero;
        }

        if (!_defaultsAreSet)
        {
            Log.Warning(Tag + "Defaults were not set yet");
            // The service isn't asked yet, but a default that is already merged can answer,
            // provided it has the getter's type.
            return _defaults != null && _defaults.TryGetValue(key, out var early) ? OwnType(early, zero, zeroName) : zero;
        }

        // A key without a default gets the zero even if the server has a value for it, so a new
        // key needs an entry in CreateDefaults or from the provider.
        if (!_defaults!.TryGetValue(key, out var standard))
        {
            Log.Warning($"{Tag}Defaults doesn't contain tag: {key} returning {zeroName}");
            return zero;
        }

        try
        {
            // Any failure counts as unreadable, such as the FormatException for text where a
            // number is expected, and leads to the default.
            return read(_config!, key);
        }
        catch (Exception)
        {
            Log.Warning(Tag + "Couldn't get value from remote config, returning default");
            return OwnType(standard, zero, zeroName);
        }
    }

    /// <summary>
    /// Unboxing converts nothing: a default stored as the int 16 doesn't match when T is double, so
    /// the result is 0, while 16d would give 16.
    /// </summary>
    private static T OwnType<T>(object standard, T zero, string zeroName)
    {
        if (standard is T value)
            return value;
        if (zero is not string)
            Log.Warning($"{Tag}Couldn't cast default value, returning {zeroName}");
        return zero;
    }
}
