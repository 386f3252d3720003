namespace OrrisKit;

/// <summary>
/// The cloud services of a desktop: a silent account, configuration from the game's own server, and no push messages. They are
/// always usable, also without a network: otherwise every remote value would read as 0 instead of its default.
/// </summary>
/// <param name="connect">Makes the line to the realtime database of the server at an address.</param>
public sealed class LocalCloud(ICloudServer server, Func<Uri, ILiveDatabase>? connect = null) : ICloudLibrary
{
    private const double SecondsForServer = 5;

    private Uri? _address;

    public CloudApplication? DefaultApplication => field ??= new CloudApplication
    {
        Accounts = new LocalAccounts(server),
        RemoteConfig = new LocalRemoteConfig(server),
        Documents = new LocalDocuments(),
        Push = new NoPush(),
        Database = _address == null ? null : connect?.Invoke(_address),
    };

    /// <summary>The server may be starting beside the game; it is given a moment, so that the services after this find it.</summary>
    public async Task<DependencyStatus> CheckAndFixDependenciesAsync()
    {
        try
        {
            _address = await server.GetAddressAsync().Within(SecondsForServer, "The game's server");
        }
        catch (Exception exception)
        {
            Log.Warning($"The game goes on without its server: {exception.Message}");
        }

        return DependencyStatus.Available;
    }
}
