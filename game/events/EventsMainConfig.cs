/// <summary>All events that authors made.</summary>
public sealed class EventsMainConfig;
