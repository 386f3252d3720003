namespace Tarvello;

public sealed class EventExperienceBoosterBackendConfig
{
    /// <summary>A share: 0.5 adds half.</summary>
    public double Modifier { get; set; }
}
