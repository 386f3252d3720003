namespace Tarvello;

/// <summary>A time in which big bangs bring more experience.</summary>
public sealed class ExperienceEvent(int eventId, EventExperienceBoosterBackendConfig? model) : DataObject<EventExperienceBoosterBackendConfig>(model)
{
    public int EventId => eventId;

    /// <summary>A share: 0.5 adds half.</summary>
    public double Modifier => Data?.Modifier ?? 0;
}
