namespace OrrisKit;

public enum FetchStatus
{
    Success,
    Failure,
    Pending,
}

public enum FetchFailureReason
{
    None,
    Invalid,
    Throttled,
    Error,
}

/// <summary>How the last fetch ended.</summary>
public sealed record FetchInfo(FetchStatus Status, FetchFailureReason Reason, DateTimeOffset Time, DateTimeOffset ThrottledUntil);

/// <summary>A failure that the service itself reports.</summary>
public sealed class RemoteConfigException(int code, string message) : Exception(message)
{
    public int Code => code;
}

/// <summary>Values that can be changed for everybody without a new version of the game.</summary>
public interface IRemoteConfigService
{
    FetchInfo LastFetch { get; }

    /// <summary>Values of an earlier run are in force, so nobody has to wait for the new ones.</summary>
    bool HasEarlierValues { get; }

    /// <summary>The values at hand are those that a fetch would bring.</summary>
    bool HasNewestValues => false;

    Task SetSettingsAsync(TimeSpan fetchTimeout, TimeSpan minimumFetchInterval);

    Task SetDefaultsAsync(IReadOnlyDictionary<string, object> defaults);

    /// <summary>Fetched values count only after <see cref="ActivateAsync"/>.</summary>
    Task FetchAsync();

    Task ActivateAsync();

    /// <summary>The reading fails with a <see cref="FormatException"/> when the value is of another kind.</summary>
    double GetDouble(string key);

    bool GetBool(string key);

    string GetString(string key);
}
