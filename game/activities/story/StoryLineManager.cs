using Tarvello.Scriptables;

namespace Tarvello;

/// <summary>Tells the story as the player gets on.</summary>
public sealed class StoryLineManager(StoryLineDatabase? database, bool dontWarnAboutMissingData)
    : DataObject<StoryLineDatabase>(database, dontWarnAboutMissingData)
{
    /// <summary>There is no story yet that new players would have to see first.</summary>
    public bool IsBaseStoryCompleted => true;

    public Story? GetById(int id) => null;
}

/// <summary>One entry of the story.</summary>
public sealed class Story
{
    public bool IsDisplayed => false;
}
