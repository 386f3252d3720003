namespace OrrisKit;

/// <summary>
/// The cloud services of a desktop: accounts and configuration from the game's own server, and documents on this device. They are
/// always usable, also without a network: otherwise every remote value would read as 0 instead of its default. The server may
/// still be starting beside the game, so each of them waits for it by itself.
/// </summary>
/// <param name="connect">Makes the line to the realtime database.</param>
public sealed class LocalCloud(ICloudServer server, Func<ILiveDatabase>? connect = null, IPushService? push = null) : ICloudLibrary
{
    public CloudApplication? DefaultApplication => field ??= new CloudApplication
    {
        Accounts = new LocalAccounts(server),
        RemoteConfig = new LocalRemoteConfig(server),
        Documents = new LocalDocuments(),
        Push = push ?? new NoPush(),
        Database = connect?.Invoke(),
    };

    public Task<DependencyStatus> CheckAndFixDependenciesAsync() => Task.FromResult(DependencyStatus.Available);
}
