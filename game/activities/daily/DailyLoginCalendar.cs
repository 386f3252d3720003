namespace TarvelLogic;

/// <summary>A small present for each day on which the player comes.</summary>
public sealed class DailyLoginCalendar
{
    /// <summary>Lets a tester claim without waiting for the next day.</summary>
    public bool NoDayTimestampTestingCalendar { get; set; }

    public void Initialize(string? text) { }

    /// <summary>Shows it when there is something to claim.</summary>
    public void TryToDisplayCalendar() { }
}
