/*
 * Spreads analytics events and user properties over the engine's analytics, the hosted service,
 * the attribution SDK and the social SDK. The SendEvent overloads do the spreading and send
 * nothing from the editor. The remaining methods concern the hosted service, and several of them
 * do nothing until Firebase is safe to use. SetFirebaseFirstOpenTs also keeps a mark in
 * PlayerData, by which IsFirstOpen tells a new installation from a known one.
 */
using System.Globalization;

namespace OrrisKit;

/// <summary>The one door for analytics: each event goes to every receiver that is ready for it.</summary>
public class OrriskitAnalytics
{
    public const string EVENT_TUTORIAL_COMPLETE = "tutorial_complete";
    public const string EVENT_VIP_BOUGHT = "vip_bought";
    public const string EVENT_VIP_STARTER_PACK_BOUGHT = "vip_starter_pack_bought";
    public const string EVENT_JOIN_GROUP = "join_group";
    public const string EVENT_AD_IMPRESSION = "ad_impression";
    public const string EVENT_AD_COMPLETE = "rewarded_ad_finished";
    public const string EVENT_AD_VIEW = "rewarded_ad_started";
    public const string EVENT_REWARDED_ADS_2 = "rewarded_ads_2";
    public const string EVENT_REWARDED_ADS_5 = "rewarded_ads_5";
    public const string EVENT_REWARDED_ADS_10 = "rewarded_ads_10";
    public const string EVENT_REWARDED_ADS_15 = "rewarded_ads_15";
    public const string EVENT_REWARDED_ADS_20 = "rewarded_ads_20";
    public const string EVENT_REWARDED_ADS_25 = "rewarded_ads_25";
    public const string EVENT_REWARDED_ADS_30 = "rewarded_ads_30";
    /// <summary>
    /// Serves both as the name of a user property and as the key in PlayerData. With another text,
    /// installations that are already marked would count as new again.
    /// </summary>
    public const string FIRST_OPEN_TAG = "kelpline_first_open_ts";

    private const string LastOpenTag = "kelpline_last_open_ts";

    public static bool IsFirebaseSaveToUse => GameMaster.Firebase.IsSafeToUse;

    private static PlatformServices Platform => PlatformServices.Current;

    /// <summary>
    /// False too while GameMaster has no Facebook object, so callers need no null check of their
    /// own.
    /// </summary>
    private static bool IsSocialReady => GameMaster.Facebook is { IsInitialized: true };

    public static bool ContainsFirstOpenTs() => PlayerData.HasKey(FIRST_OPEN_TAG);

    /// <summary>True until the first start of this installation has got as far as the cloud services.</summary>
    public static bool IsFirstOpen() => !ContainsFirstOpenTs();

    public void SendEvent(string eventName)
    {
        if (GameMaster.Device.IsEditor())
            return;
        Platform.EngineAnalytics.CustomEvent(eventName);
        if (IsFirebaseSaveToUse)
            Platform.HostedAnalytics.LogEvent(eventName);
        // Reaches the attribution SDK if the name has a token there; otherwise the lookup ends it.
        OrriskitAdjust.TrackEvent(eventName);
        if (IsSocialReady)
            Platform.Social.LogAppEvent(eventName, null);
    }

    public void SendEvent(string eventName, params Parameter[] param)
    {
        if (GameMaster.Device.IsEditor())
            return;
        // Parameter names must differ within one event: the dictionary's constructor throws on a
        // duplicate, before any receiver has been given the event.
        var values = new Dictionary<string, object>(param.Select(static parameter => parameter.Param));
        Platform.EngineAnalytics.CustomEvent(eventName, values);
        if (IsSocialReady)
            Platform.Social.LogAppEvent(eventName, values);
        Platform.HostedAnalytics.LogEvent(eventName, param);
    }

    public virtual void SetupUserSpecifics()
    {
        if (IsFirebaseSaveToUse)
            Platform.HostedAnalytics.SetUserProperty("UserDeviceId", Masked.DeviceId());
    }

    /// <summary>Notes each start, and tells once for each installation that there is a new one.</summary>
    public void SetFirebaseFirstOpenTs()
    {
        // Leaving here writes no mark, so the installation still counts as new at the next call.
        if (!IsFirebaseSaveToUse)
            return;
        var ts = Timer.ServerTimestamp();
        // The invariant culture keeps the decimal separator a point in every device language, and
        // fifteen digits write a value such as 1700000000.25 in full, without an exponent.
        var text = ts.ToString("G15", CultureInfo.InvariantCulture);
        // Comes before the check for a known installation, because the last opening is renewed
        // each time and the first one is not.
        Platform.HostedAnalytics.SetUserProperty(LastOpenTag, text);
        if (ContainsFirstOpenTs())
            return;
        Platform.HostedAnalytics.SetUserProperty(FIRST_OPEN_TAG, text);
        SendEvent("kelpline_first_open", new Parameter("first_open_ts", ts), new Parameter("device_id", Masked.DeviceId()));
        // Saved last: if something above throws, the mark is missing and the next call reports the
        // first opening again.
        PlayerData.SaveData(FIRST_OPEN_TAG, text);
    }

    public void ResetAnalytics() => Platform.HostedAnalytics.ResetData();

    public void ChangeDataSendConsent(bool value) => Platform.HostedAnalytics.SetCollectionEnabled(value);

    public void SetUserProperty(string propertyName, string property)
    {
        if (!GameMaster.Device.IsEditor() && IsFirebaseSaveToUse)
            Platform.HostedAnalytics.SetUserProperty(propertyName, property);
    }

    /// <summary>
    /// The property is text, and the literals keep it in lower case, where bool.ToString would give
    /// "True" and "False".
    /// </summary>
    public void ChangeAdPersonaizationSetting(bool state) =>
        Platform.HostedAnalytics.SetUserProperty("allow_personalized_ads", state ? "true" : "false");

    public void SetUserId(string firebaseUserUserId)
    {
        if (IsFirebaseSaveToUse)
            Platform.HostedAnalytics.SetUserId(firebaseUserUserId);
    }
}
