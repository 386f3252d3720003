namespace OrrisKit;

/// <summary>The engine's own analytics.</summary>
public interface IEngineAnalytics
{
    void CustomEvent(string name);

    void CustomEvent(string name, IReadOnlyDictionary<string, object> values);
}

/// <summary>The analytics service of the cloud.</summary>
public interface IHostedAnalytics
{
    void LogEvent(string name);

    void LogEvent(string name, IReadOnlyList<Parameter> parameters);

    void SetUserProperty(string name, string value);

    void SetUserId(string userId);

    void SetCollectionEnabled(bool isEnabled);

    /// <summary>Forgets what was collected on this device.</summary>
    void ResetData();
}

/// <summary>Tells which campaign brought a player.</summary>
public interface IAttributionSdk
{
    void Start(string appToken, bool isSandbox, bool isVerbose);

    void TrackEvent(string eventToken);

    void TrackAdRevenue(AdRevenue revenue);

    void SetMeasurementConsent(bool isGiven);

    void ForgetMe();

    void DisableThirdPartySharing();
}

public sealed record AdRevenue(string Source, double Amount, string Currency, string Network, string AdUnit, string Placement);

/// <summary>App events for a social network.</summary>
public interface ISocialSdk
{
    /// <summary>Completes also when the SDK can't start.</summary>
    Task InitializeAsync();

    void SetAutoLogAppEventsEnabled(bool isEnabled);

    /// <summary>The link through which the app was installed, if there was one.</summary>
    Task<AppLink?> FetchDeferredAppLinkAsync();

    void LogAppEvent(string name, IReadOnlyDictionary<string, object>? values);

    void SetAdvertiserTrackingEnabled(bool isEnabled);

    void SetDataProcessingOptions(string[] options, int country, int state);
}

public sealed record AppLink(string Ref, string TargetUrl, string Url, string Raw);
