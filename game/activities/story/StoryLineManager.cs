using Tarvello.Scriptables;

namespace Tarvello;

/// <summary>Tells the story as the player gets on, and knows what he has heard of it.</summary>
public sealed class StoryLineManager(StoryLineDatabase? database, bool dontWarnAboutMissingData)
    : DataObject<StoryLineDatabase>(database, dontWarnAboutMissingData)
{
    private const int FirstStory = 1;

    private readonly Dictionary<int, Story> _storiesById = [];
    private readonly List<Story> _stories = [];
    private readonly List<Story> _notCompletedStories = [];
    private Story? _mainStoryLineFinish;

    /// <summary>The player has heard how everything begins. Much of the game waits for it.</summary>
    public bool IsBaseStoryCompleted => GetMainStoryFinish() is { IsDisplayed: true };

    public Story? GetMainStoryFinish()
    {
        _mainStoryLineFinish ??= _stories.Find(static story => story.IsMainStoryFinish);
        if (_mainStoryLineFinish == null)
            Log.Error("Not defined main story finish");
        return _mainStoryLineFinish;
    }

    public Story? GetById(int id)
    {
        if (_storiesById.TryGetValue(id, out var story))
            return story;
        Log.Warning($"Can't find storyline by id: ${id}");
        return null;
    }

    /// <summary>For a screen that has a story of its own.</summary>
    public void DisplayManuallyTheStory(int id)
    {
        if (GetById(id) is { IsManuallyDisplayed: true, IsAbleToBeShown: true } story && IsBaseStoryCompleted)
            story.Display();
    }

    /// <summary>Tells at most one story. When several are due, the latest comes first.</summary>
    public void Update()
    {
        for (var i = _notCompletedStories.Count - 1; i >= 0; i--)
        {
            var story = _notCompletedStories[i];
            if (story.IsDisplayed)
            {
                _notCompletedStories.RemoveAt(i);
            }
            else if (!story.IsManuallyDisplayed && story.IsAbleToBeShown)
            {
                _notCompletedStories.RemoveAt(i);
                Tell(story);
                return;
            }
        }
    }

    protected override void OnDataRefreshed()
    {
        base.OnDataRefreshed();
        _notCompletedStories.Clear();
        _storiesById.Clear();
        _stories.Clear();
        _mainStoryLineFinish = null;
        foreach (var story in Story.GetList(Data.StoryLine))
        {
            _stories.Add(story);
            _storiesById[story.Id] = story;
            _notCompletedStories.Add(story);
        }
    }

    private static void Tell(Story story)
    {
        story.Display();
        if (story.IsMainStoryFinish)
        {
            GameMaster.Analytics?.SendEvent("tutorial_complete");
            EventManager.OnMainStoryCompleted.Invoke();
            // He is asked for his name when nobody else speaks.
            NpcsManager.WhenQuiet(ChooseNamePopupBehaviour.TryShowPopupIfNickNotChosen);
        }

        if (story.Id == FirstStory)
            GameMaster.Analytics?.SendEvent("tutorial_begin");
    }
}
