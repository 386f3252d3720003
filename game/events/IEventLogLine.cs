namespace Tarvello;

/// <summary>One line of what a guild did in an event.</summary>
public interface IEventLogLine;
