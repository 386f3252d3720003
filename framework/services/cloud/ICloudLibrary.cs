namespace OrrisKit;

public enum DependencyStatus
{
    Available,
    Unavailable,
}

/// <summary>The client library of the cloud services.</summary>
public interface ICloudLibrary
{
    /// <summary>Looks whether everything that the services need is there, and repairs what it can.</summary>
    Task<DependencyStatus> CheckAndFixDependenciesAsync();

    CloudApplication? DefaultApplication { get; }
}

/// <summary>The services of one application; those that are missing behave as absent.</summary>
public sealed record CloudApplication
{
    public IAccountService? Accounts { get; init; }

    public IRemoteConfigService? RemoteConfig { get; init; }

    public ILiveDatabase? Database { get; init; }

    public IDocumentDatabase? Documents { get; init; }

    public IPushService? Push { get; init; }
}
