using TarvelLogic;

namespace Tarvello.Contract;

/// <summary>What a quest of an event asks for, and how far a player has come.</summary>
public static class EventQuestRule
{
    /// <summary>In the order in which they are told.</summary>
    private static readonly (string Tag, Func<EventQuestRequirementModel, double> Of)[] Counters =
    [
        ("EVENT_REQUIREMENT_GAINED_XP", static one => one.XpToGainWithinEvent),
        ("EVENT_REQUIREMENT_COLLECTED_XP_POTS", static one => one.CollectedExpPots),
        ("EVENT_REQUIREMENT_COLLECTED_STAMINA_POTS", static one => one.CollectedStaminaPots),
        ("EVENT_REQUIREMENT_USED_STAMINA", static one => one.UsedStamina),
        ("EVENT_REQUIREMENT_ENHANCE_TRIES", static one => one.EnhanceTries),
        ("EVENT_REQUIREMENT_DONATE_GUILD", static one => one.DonateGuild),
        ("EVENT_REQUIREMENT_CRAFTED_ENHANCE_STONES", static one => one.CraftedEnhanceStones),
        ("EVENT_REQUIREMENT_CLAIM_DAILY_TASKS_MILESTONES", static one => one.ClaimedDailyTasks),
        ("EVENT_REQUIREMENT_COLLECT_PARTY_POINTS", static one => one.CollectedPartyPoints),
        ("EVENT_REQUIREMENT_CLAIM_PARTY_MILESTONES", static one => one.ClaimedPartyMilestones),
    ];

    /// <summary>Each counter that the quest asks for, with what is reached of it. A player without progress has reached nothing.</summary>
    /// <returns>The text that tells it, the amount asked for, the amount reached.</returns>
    public static IEnumerable<(string Tag, double Required, double Reached)> Of(EventQuestRequirementModel required, EventQuestRequirementModel? reached) =>
        from counter in Counters
        let amount = counter.Of(required)
        where amount > 0
        select (counter.Tag, amount, reached == null ? 0 : counter.Of(reached));

    /// <summary>A quest that asks for nothing is never done.</summary>
    public static bool IsMet(EventQuestRequirementModel required, EventQuestRequirementModel reached)
    {
        var counters = Of(required, reached).ToList();
        return counters.Count > 0 && counters.TrueForAll(static counter => counter.Reached >= counter.Required);
    }
}
