/*
 * Counts the researches that can be started now, and counts again when age, big bang, researches
 * or currency change, for the answer hangs on them.
 */
namespace Tarvello;

/// <summary>How many researches can be paid and started.</summary>
public sealed class ResearchesBadgeBehaviour : BadgeBehaviour
{
    public override DelegateValues GetDelegates() => new(BadgeActions.ResearchesToStart);

    protected override void OnEnable()
    {
        base.OnEnable();
        Listen(EventManager.OnAgeStateChanged, Refresh);
        Listen(EventManager.OnBigBangDone, Refresh);
        Listen(EventManager.OnResearchesStateChanged, Refresh);
        Listen(EventManager.OnCurrencyChanged, Refresh);
    }
}

public static partial class BadgeActions
{
    public static int ResearchesToStart()
    {
        // Whoever has his researches begin by themselves need not be called, so the badge gets 0.
        if (GameManager.Autoresearch.IsAbleToUseAutoResearch())
            return 0;
        var count = 0;
        foreach (var research in GameManager.Researches.GetAll())
        {
            if (research.IsAbleToBeResearched() && research.InventCanBeStarted())
                count++;
        }

        return count;
    }
}
