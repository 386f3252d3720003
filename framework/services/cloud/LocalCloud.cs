namespace OrrisKit;

/// <summary>
/// The cloud services of a desktop: a silent account, configuration from the game's own server, and no push messages. They are
/// always usable, also without a network: otherwise every remote value would read as 0 instead of its default.
/// </summary>
public sealed class LocalCloud(ICloudServer server) : ICloudLibrary
{
    /// <summary>The live connection to the game's server, which the game brings.</summary>
    public IRealtimeDatabase? Database { get; init; }

    public CloudApplication? DefaultApplication => field ??= new CloudApplication
    {
        Accounts = new LocalAccounts(server),
        RemoteConfig = new LocalRemoteConfig(server),
        Documents = new LocalDocuments(),
        Push = new NoPush(),
        Database = Database,
    };

    public Task<DependencyStatus> CheckAndFixDependenciesAsync() => Task.FromResult(DependencyStatus.Available);
}
