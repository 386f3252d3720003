namespace OrrisKit;

/// <summary>Remote configuration with a typed default for every key.</summary>
public sealed class FirebaseConfig
{
    public string GetStringValue(string key) => "";
}
