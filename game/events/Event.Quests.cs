/*
 * Joins the quest ids and rewards of the backend configuration with the authored quest definitions
 * to make the quests of an event.
 */
namespace TarvelLogic;

public sealed partial class Event
{
    /// <summary>
    /// Filled by the first read of Quests and then kept; the state of each quest is still looked up
    /// live.
    /// </summary>
    private List<EventQuest>? _quests;

    /// <summary>None when the event has no quests at all.</summary>
    public List<EventQuest>? Quests => Config?.IsQuestCollectable == true ? _quests ??= MakeQuests() : null;

    /// <summary>Those that can be worked at.</summary>
    public List<EventQuest>? ActiveQuests => Quests?.FindAll(static quest => quest is { IsUnlocked: true, IsClaimed: false, IsWithinReach: true });

    public BackendReward? GetQuestReward(int id)
    {
        if (Config is not { IsQuestCollectable: true, EventQuestsBackendConfig.Quests: { Count: > 0 } quests })
            return null;
        if (quests.Find(quest => quest.Quest == id) is { } found)
            return new BackendReward(found.Reward);
        Log.Error($"Didn't found reward for event quest with id: {id}");
        return null;
    }

    private List<EventQuest> MakeQuests()
    {
        var catalogue = GameMaster.ScriptableObjectConfigsManager.EventsConfig.Quests;
        // The catalogue logs an unknown id and returns null, which OfType drops: of ids 1, 2 and 3
        // with 2 unknown, two quests remain.
        return [.. (Config?.EventQuestsBackendConfig?.Quests ?? []).Select(quest => catalogue.Get(quest.Quest)).OfType<EventQuestModel>().Select(model => new EventQuest(_eventId, model))];
    }
}
