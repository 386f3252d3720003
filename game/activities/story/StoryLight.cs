namespace Tarvello;

/// <summary>Where a light leads after a story, and until when. Names are those of the scene's objects.</summary>
public sealed class StoryLight
{
    /// <summary>The story that asked for it.</summary>
    public int StoryLine { get; set; }

    /// <summary>The player has done it. Without a rule it is enough that he has opened the screen.</summary>
    public Requirements? Until { get; set; }

    public PopAbleType? Screen { get; set; }

    /// <summary>The ways to the screen, the best one first. A badge stands for its button, and counts only while it shows.</summary>
    public List<string> Way { get; set; } = [];

    /// <summary>What to press on the screen.</summary>
    public string Button { get; set; } = "";

    /// <summary>While he can't pay for it yet, the light is on the world: taps earn Jules.</summary>
    public bool IsPaidByTaps { get; set; }

    /// <summary>It shines also when the main story is over.</summary>
    public bool IsSideQuest { get; set; }
}
