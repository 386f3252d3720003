namespace Tarvello;

/// <summary>What authors say of a quest.</summary>
public class QuestModel
{
    /// <summary>Claimed and seen quests are kept by it.</summary>
    public int Id { get; set; }

    /// <summary>A picture of content/pictures.json or content/art; empty leaves its place to the text.</summary>
    public string Graphic { get; set; } = "";

    /// <summary>Key of its name.</summary>
    public string Name { get; set; } = "";

    public string Description { get; set; } = "";

    /// <summary>What there is to do. Once it holds, the reward can be claimed.</summary>
    public Requirements QuestRequirement { get; set; } = new();

    /// <summary>From when on the quest is listed.</summary>
    public Requirements UnlockInfo { get; set; } = new();

    /// <summary>Whole amounts.</summary>
    public RewardModel? NewReward { get; set; }

    /// <summary>A favour that somebody asks for once in a life; all others come back in every run.</summary>
    public bool IsGolden { get; set; }

    /// <summary>Who asks for it.</summary>
    public int NpcId { get; set; }
}

/// <summary>All goals as authors wrote them.</summary>
public sealed class QuestsAndAchievements
{
    public List<QuestModel> Quests { get; set; } = [];
    public List<AchievementModel> Achievements { get; set; } = [];
}
