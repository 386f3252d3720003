namespace Tarvello;

/// <summary>Serves the avatar frames by id.</summary>
public sealed class FramesManager : Component;
