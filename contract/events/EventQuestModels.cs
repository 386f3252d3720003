namespace TarvelLogic;

/// <summary>All quests that events can use.</summary>
public sealed class EventQuestsModel
{
    public List<EventQuestModel> Quests { get; set; } = [];
}

public sealed class EventQuestModel
{
    public int Id { get; set; }

    /// <summary>For authors; nobody sees it.</summary>
    public string DevName { get; set; } = "";

    /// <summary>Has to be claimed before, in the same event. 0 is none.</summary>
    public int RequiredEventQuest { get; set; }

    public EventQuestRequirementModel? Requirement { get; set; }
}

/// <summary>The quests of one event and what each pays there.</summary>
public sealed class EventQuestsBackendConfig
{
    public List<EventQuestBackendConfig> Quests { get; set; } = [];
}

public sealed class EventQuestBackendConfig
{
    /// <summary>Id of the quest.</summary>
    public int Quest { get; set; }

    public RewardModel? Reward { get; set; }
}
