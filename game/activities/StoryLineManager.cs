using Tarvello.Scriptables;

namespace Tarvello;

/// <summary>Tells the story as the player gets on.</summary>
public sealed class StoryLineManager(StoryLineDatabase? database, bool dontWarnAboutMissingData)
    : DataObject<StoryLineDatabase>(database, dontWarnAboutMissingData)
{
    public bool IsBaseStoryCompleted => false;
}
