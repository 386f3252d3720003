using Newtonsoft.Json;

namespace OrrisKit;

/// <summary>A record with data that may lie in downloadable content. Whoever no longer needs it disposes it.</summary>
public abstract class RemoteScriptableObject : IDisposable
{
    /// <summary>Set when it was loaded from there.</summary>
    [JsonIgnore]
    public AssetReference? Reference { get; set; }

    public void Dispose()
    {
        var reference = Reference;
        Reference = null;
        if (reference != null)
            GameMaster.AddressableManager?.ReleaseReference(reference);
        GC.SuppressFinalize(this);
    }
}
