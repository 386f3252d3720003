namespace Tarvello;

/// <summary>How an event looks.</summary>
public sealed class EventDefinition : Component;
