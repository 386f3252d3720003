namespace OrrisKit;

/// <summary>What the framework itself remembers about the player's device.</summary>
public sealed class OrriskitStoredData
{
    public bool IsSoundOn { get; set; } = true;
}
