namespace OrrisKit;

/// <summary>Where the game's own server listens.</summary>
public interface ICloudServer
{
    /// <summary>Completes as soon as the server can be asked; none when the game plays without one.</summary>
    Task<Uri?> GetAddressAsync();
}

internal sealed class NoServer : ICloudServer
{
    public Task<Uri?> GetAddressAsync() => Task.FromResult<Uri?>(null);
}
