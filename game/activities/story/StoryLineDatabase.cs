namespace Tarvello.Scriptables;

/// <summary>The story as authors wrote it.</summary>
public sealed class StoryLineDatabase;
