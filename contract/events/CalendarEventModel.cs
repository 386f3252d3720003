namespace TarvelLogic;

/// <summary>One run of an event. The same event may stand in the calendar several times.</summary>
public sealed class CalendarEventModel
{
    public int Id { get; set; }
    public double StartTs { get; set; }
    public double EndTs { get; set; }
}
