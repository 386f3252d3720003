/*
 * Counts the achievements that can be claimed and hands that count to the badge as its counter.
 * While enabled, it recounts on changes of age, research, income or currency, on a big bang and
 * after a claim, since nothing here polls.
 */
namespace Tarvello;

/// <summary>How many achievements have a reward waiting.</summary>
public sealed class AchievementsBadgeBehaviour : BadgeBehaviour
{
    public override DelegateValues GetDelegates() => new(Counter: BadgeActions.AchievementsToClaim);

    protected override void OnEnable()
    {
        base.OnEnable();
        Listen(EventManager.OnAgeStateChanged, Refresh);
        Listen(EventManager.OnBigBangDone, Refresh);
        Listen(EventManager.OnResearchesStateChanged, Refresh);
        Listen(EventManager.OnIncomeStateChanged, Refresh);
        Listen(EventManager.OnCurrencyChanged, Refresh);
        Listen(EventManager.OnAchievementClaimed, Refresh);
    }
}

public static partial class BadgeActions
{
    /// <summary>
    /// Nothing is stored between calls, so a claimed achievement drops out with the next count.
    /// </summary>
    public static int AchievementsToClaim()
    {
        var count = 0;
        foreach (var achievement in GameManager.Achievements.GetAll())
            count += achievement.IsAbleToBeClaimed ? 1 : 0;
        return count;
    }
}
