namespace OrrisKit;

/// <summary>The server that the game plays on: its own, unless the player visits another one.</summary>
public interface ICloudServer
{
    /// <summary>Completes as soon as the server can be asked; none when the game plays without one.</summary>
    Task<Uri?> GetAddressAsync();

    /// <summary>
    /// Asked before each new connection, since an address may change hands while the game plays on. False when nobody answers there, or
    /// somebody else: he must not hear what the calls carry.
    /// </summary>
    Task<bool> IsStillThereAsync() => Task.FromResult(true);

    /// <summary>
    /// What the server learns of this device. It opens the player's account, so it is worth as much as a password. The game's own
    /// server may know the device itself.
    /// </summary>
    string DeviceId => GameMaster.Device.GetDeviceUniqueIdentifier();

    /// <summary>What it would learn if one of the two stood on another machine; none when one does.</summary>
    string? DeviceIdElsewhere => null;

    /// <summary>Tells this server from all others, wherever it answers. Empty for the game's own.</summary>
    string Id => "";

    /// <summary>Under which key the device remembers something that only holds on this server. What is remembered on a visit ends with it.</summary>
    string KeyOf(string key) => key;

    /// <summary>The remote values that this server is going to send, when the game can know them without asking.</summary>
    string? RemoteValues => null;
}

internal sealed class NoServer : ICloudServer
{
    public Task<Uri?> GetAddressAsync() => Task.FromResult<Uri?>(null);
}
