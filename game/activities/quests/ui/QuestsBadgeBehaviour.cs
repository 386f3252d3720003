/*
 * Counts the quests that can be claimed, for a badge that may cover the quests of the run, the
 * events or both. GetDelegates hands Count to the base class, and OnEnable listens just to those
 * events that can change the chosen part.
 */
namespace Tarvello;

/// <summary>How many quests have a reward waiting.</summary>
public sealed class QuestsBadgeBehaviour : BadgeBehaviour
{
    public bool IncludeNormalQuests { get; init; } = true;

    public bool IncludeEvents { get; init; } = true;

    public override DelegateValues GetDelegates() => new(Counter: Count);

    public int Count() => (IncludeNormalQuests ? BadgeActions.NormalQuestsToClaim() : 0) + (IncludeEvents ? BadgeActions.EventsQuestToClaim() : 0);

    protected override void OnEnable()
    {
        base.OnEnable();
        if (IncludeEvents)
            Listen(EventManager.OnEventsProgressesRefreshed, Refresh);
        // A badge for events alone needs none of the game's own changes.
        if (!IncludeNormalQuests)
            return;
        Listen(EventManager.OnAgeStateChanged, Refresh);
        Listen(EventManager.OnBigBangDone, Refresh);
        Listen(EventManager.OnResearchesStateChanged, Refresh);
        Listen(EventManager.OnQuestsStateChanged, Refresh);
        Listen(EventManager.OnIncomeStateChanged, Refresh);
        // This event brings an argument that Refresh does not take.
        Listen(EventManager.OnDialogReceived, _ => Refresh());
    }
}

public static partial class BadgeActions
{
    public static int NormalQuestsToClaim() => GameManager.Quests.CountQuestsToClaim();

    /// <summary>
    /// Without a login the events count as 0, and their list is not touched.
    /// </summary>
    public static int EventsQuestToClaim() => GameManager.Backend is { IsLoggedIn: true, NewEvents: var events } ? events.GetQuests().Count(static quest => quest.IsAbleToBeClaimed()) : 0;
}
