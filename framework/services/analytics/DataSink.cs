/*
 * Turns each call to the analytics, attribution and social interfaces into a SinkEntry and keeps
 * it in one queue shared by all receivers. The interface methods only choose a receiver name and
 * the values worth writing; Add does the formatting, the locking and the trimming. LocalAds calls
 * Add directly for its consent settings. Entries and Clear take the same lock, so calls may come
 * from different threads.
 */
using System.Globalization;

namespace OrrisKit;

/// <summary>One thing that an outside receiver was told.</summary>
/// <param name="Receiver">For example "hosted analytics".</param>
/// <param name="Values">What came with it, written as "name=value, ...".</param>
public sealed record SinkEntry(string Receiver, string What, string Values)
{
    /// <summary>
    /// Leaves out the brackets when nothing came with the entry, as in "hosted: reset".
    /// </summary>
    public override string ToString() => Values == "" ? $"{Receiver}: {What}" : $"{Receiver}: {What} ({Values})";
}

/// <summary>
/// Stands where analytics, attribution and the social network would listen. The last entries stay in memory, in their order,
/// and go nowhere else.
/// </summary>
public sealed class DataSink : IEngineAnalytics, IHostedAnalytics, IAttributionSdk, ISocialSdk
{
    /// <summary>
    /// When entry 501 comes in, the oldest one goes.
    /// </summary>
    private const int MostEntries = 500;

    /// <summary>
    /// Also serves as the lock for each access to itself.
    /// </summary>
    private readonly Queue<SinkEntry> _entries = new();

    public IReadOnlyList<SinkEntry> Entries
    {
        get
        {
            // Hands out a copy, so a reader can walk through it while other threads go on adding;
            // it doesn't grow with later entries.
            lock (_entries)
                return [.. _entries];
        }
    }

    public void Clear()
    {
        lock (_entries)
            _entries.Clear();
    }

    public void Add(string receiver, string what, params (string Name, object? Value)[] values)
    {
        // The invariant culture keeps numbers alike on every device: an amount of 0.5 is
        // "amount=0.5" even where a comma is usual. A null value leaves nothing after the "=". The
        // text is built outside the lock to hold it only briefly.
        var written = string.Join(", ", values.Select(static value => $"{value.Name}={Convert.ToString(value.Value, CultureInfo.InvariantCulture)}"));
        lock (_entries)
        {
            _entries.Enqueue(new SinkEntry(receiver, what, written));
            // Each call adds one entry, so removing one is enough to keep the limit.
            if (_entries.Count > MostEntries)
                _entries.Dequeue();
        }
    }

    void IEngineAnalytics.CustomEvent(string name) => Add("engine", name);

    void IEngineAnalytics.CustomEvent(string name, IReadOnlyDictionary<string, object> values) => Add("engine", name, Pairs(values));

    void IHostedAnalytics.LogEvent(string name) => Add("hosted", name);

    void IHostedAnalytics.LogEvent(string name, IReadOnlyList<Parameter> parameters) =>
        Add("hosted", name, [.. parameters.Select(static parameter => (parameter.Name, (object?)parameter.Value))]);

    void IHostedAnalytics.SetUserProperty(string name, string value) => Add("hosted", "user property", (name, value));

    /// <summary>
    /// Records that an ID was set, but not the ID itself.
    /// </summary>
    void IHostedAnalytics.SetUserId(string userId) => Add("hosted", "user id");

    /// <summary>
    /// Only noted: entries keep coming in after collection is switched off.
    /// </summary>
    void IHostedAnalytics.SetCollectionEnabled(bool isEnabled) => Add("hosted", "collection", ("enabled", isEnabled));

    /// <summary>
    /// Adds an entry and removes none; emptying the queue is up to Clear.
    /// </summary>
    void IHostedAnalytics.ResetData() => Add("hosted", "reset");

    /// <summary>
    /// Of the three arguments only the sandbox flag is written down; the token and the verbose flag
    /// are dropped.
    /// </summary>
    void IAttributionSdk.Start(string appToken, bool isSandbox, bool isVerbose) => Add("attribution", "start", ("sandbox", isSandbox));

    void IAttributionSdk.TrackEvent(string eventToken) => Add("attribution", eventToken);

    void IAttributionSdk.TrackAdRevenue(AdRevenue revenue) =>
        Add("attribution", "ad revenue", ("source", revenue.Source), ("amount", revenue.Amount), ("currency", revenue.Currency),
            ("network", revenue.Network), ("unit", revenue.AdUnit), ("placement", revenue.Placement));

    void IAttributionSdk.SetMeasurementConsent(bool isGiven) => Add("attribution", "consent", ("given", isGiven));

    void IAttributionSdk.ForgetMe() => Add("attribution", "forget me");

    void IAttributionSdk.DisableThirdPartySharing() => Add("attribution", "stop sharing");

    Task ISocialSdk.InitializeAsync() => Task.CompletedTask;

    void ISocialSdk.SetAutoLogAppEventsEnabled(bool isEnabled) => Add("social", "automatic events", ("enabled", isEnabled));

    /// <summary>
    /// Completes at once with null, so the caller goes on as if no link were waiting.
    /// </summary>
    Task<AppLink?> ISocialSdk.FetchDeferredAppLinkAsync() => Task.FromResult<AppLink?>(null);

    void ISocialSdk.LogAppEvent(string name, IReadOnlyDictionary<string, object>? values) => Add("social", name, Pairs(values));

    void ISocialSdk.SetAdvertiserTrackingEnabled(bool isEnabled) => Add("social", "tracking", ("enabled", isEnabled));

    /// <summary>
    /// Joined with "+", because ", " already separates the values: options a and b become
    /// "options=a+b".
    /// </summary>
    void ISocialSdk.SetDataProcessingOptions(string[] options, int country, int state) =>
        Add("social", "data processing", ("options", string.Join("+", options)), ("country", country), ("state", state));

    /// <summary>
    /// Null counts as empty, so an event without values is written by its name alone.
    /// </summary>
    private static (string, object?)[] Pairs(IReadOnlyDictionary<string, object>? values) =>
        [.. (values ?? new Dictionary<string, object>()).Select(static pair => (pair.Key, (object?)pair.Value))];
}
