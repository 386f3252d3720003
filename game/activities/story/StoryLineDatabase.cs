namespace Tarvello.Scriptables;

/// <summary>The story as authors wrote it, in its order.</summary>
public sealed class StoryLineDatabase
{
    public List<StoryModel> StoryLine { get; set; } = [];
}
