namespace Tarvello;

/// <summary>A short speech, and when it is due.</summary>
public sealed class StoryModel
{
    /// <summary>What its authors call it.</summary>
    public string DevName { get; set; } = "";

    public int Id { get; set; }

    /// <summary>Who speaks.</summary>
    public int Npc { get; set; }

    /// <summary>It waits until a screen asks for it.</summary>
    public bool ManuallyStarted { get; set; }

    /// <summary>Translation keys, one for each line.</summary>
    public List<string> StorylineTags { get; set; } = [];

    public Requirements Requirement { get; set; } = new();

    /// <summary>From here on the player knows the game: life goes on without him, and gifts fly.</summary>
    public bool IsMainStoryFinish { get; set; }
}

public sealed class Story(StoryModel? model) : DataObject<StoryModel>(model)
{
    public int Id => Data.Id;

    public bool IsManuallyDisplayed => Data.ManuallyStarted;

    public bool IsMainStoryFinish => Data.IsMainStoryFinish;

    /// <summary>Who went through an older game's tutorial has heard all that comes by itself.</summary>
    public bool IsDisplayed => GameManager.PlayerOrNone is { } player
        && ((!IsManuallyDisplayed && (player.IsTutorialFinished || player.TutorialStep > 0)) || player.DisplayedStories?.Contains(Id) == true);

    /// <summary>What it speaks of is there. After a big bang that can be long ago for a story that was told.</summary>
    public bool IsDue => Data.Requirement.IsUnlocked();

    public bool IsAbleToBeShown => !IsDisplayed && IsDue;

    public SingleDialog Dialog => field ??= new SingleDialog
    {
        NpcId = Data.Npc, DialogTags = [.. Data.StorylineTags],
        Until = GameMaster.ScriptableObjectConfigsManager.StoryLights.Find(light => light.StoryLine == Id)?.Until,
    };

    public static List<Story> GetList(List<StoryModel> models) => [.. models.Select(static model => new Story(model))];

    public void Display()
    {
        (GameManager.Player.DisplayedStories ??= []).Add(Id);
        GameMaster.Analytics?.SendEvent($"story_displayed_{Id}");
        GameMaster.Analytics?.SendEvent("story_displayed", new Parameter("id", Id), new Parameter("name", Data.DevName));
        EventManager.OnDialogReceived.Invoke(Dialog);
    }
}
