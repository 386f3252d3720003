namespace Tarvello;

/// <summary>How many quests have a reward waiting.</summary>
public sealed class QuestsBadgeBehaviour : BadgeBehaviour
{
    public override DelegateValues GetDelegates() => new(Counter: BadgeActions.NormalQuestsToClaim);

    protected override void OnEnable()
    {
        base.OnEnable();
        Listen(EventManager.OnAgeStateChanged, Refresh);
        Listen(EventManager.OnBigBangDone, Refresh);
        Listen(EventManager.OnResearchesStateChanged, Refresh);
        Listen(EventManager.OnQuestsStateChanged, Refresh);
        Listen(EventManager.OnIncomeStateChanged, Refresh);
        Listen(EventManager.OnDialogReceived, _ => Refresh());
    }
}

public static partial class BadgeActions
{
    public static int NormalQuestsToClaim() => GameManager.Quests.CountQuestsToClaim();
}
