namespace OrrisKit;

/// <summary>A place that the system itself protects, for passwords.</summary>
public interface ICredentialStore
{
    string? Read(string name);

    /// <param name="secret">Null forgets it.</param>
    void Keep(string name, string? secret);
}

/// <summary>Keeps nothing: anywhere else a password could be read.</summary>
internal sealed class NoCredentialStore : ICredentialStore
{
    public string? Read(string name) => null;

    public void Keep(string name, string? secret)
    {
    }
}
