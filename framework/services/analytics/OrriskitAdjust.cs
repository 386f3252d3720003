/*
 * Hands events to the attribution SDK under the tokens that service uses for them. Initialize
 * fills the table from event name to token and then starts the SDK, in sandbox and verbose mode on
 * a development device. TrackEvent looks its name up in that table and drops it silently when
 * there is no entry, while TrackEventToken takes a token directly. The state is static, so it
 * lasts until Reset empties it.
 */
namespace OrrisKit;

/// <summary>Attribution. Only events that have a token there are passed on.</summary>
public static class OrriskitAdjust
{
    private static readonly Dictionary<string, string> RegisteredTokens = [];

    public static bool IsInitialized { get; private set; }

    public static void Initialize(string token, IEnumerable<KeyValuePair<string, string>> tokens)
    {
        if (IsInitialized)
            return;
        // The first token for a name stays; a second one is logged and ignored.
        foreach (var (eventName, eventToken) in tokens)
            if (!RegisteredTokens.TryAdd(eventName, eventToken))
                Log.Warning("Adjust token is already registered.");
        try
        {
            var isDevelopment = GameMaster.Device.IsDevelopment();
            PlatformServices.Current.Attribution.Start(token, isSandbox: isDevelopment, isVerbose: isDevelopment);
            // Set after Start has returned, so a start that throws leaves it false and a later
            // Initialize tries again.
            IsInitialized = true;
        }
        catch (Exception)
        {
            Log.Exception("Adjust initialization failed.");
        }
    }

    public static bool TryGetToken(string eventVal, out string? token) => RegisteredTokens.TryGetValue(eventVal, out token);

    public static void TrackEvent(string eventname)
    {
        if (TryGetToken(eventname, out var token))
            TrackEventToken(token!);
    }

    public static void TrackEventToken(string eventToken)
    {
        try
        {
            PlatformServices.Current.Attribution.TrackEvent(eventToken);
        }
        catch (Exception)
        {
            Log.Exception("Failed to track event by adjust");
        }
    }

    internal static void Reset()
    {
        RegisteredTokens.Clear();
        IsInitialized = false;
    }
}
