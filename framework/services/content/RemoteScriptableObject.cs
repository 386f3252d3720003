namespace OrrisKit;

/// <summary>A configuration record that may lie in downloadable content.</summary>
public abstract class RemoteScriptableObject
{
    /// <summary>Names the downloadable asset, if there is one.</summary>
    public string? Reference { get; set; }
}
