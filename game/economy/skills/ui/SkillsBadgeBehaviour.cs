/*
 * Counts the reached levels that offer skills but have none chosen, and refreshes the badge when
 * skills change or OnBigBangDone fires.
 */
namespace Tarvello;

/// <summary>How many levels still have a skill to choose.</summary>
public sealed class SkillsBadgeBehaviour : BadgeBehaviour
{
    public override DelegateValues GetDelegates() => new(Counter: BadgeActions.SkillsToChoose);

    protected override void OnEnable()
    {
        base.OnEnable();
        Listen(EventManager.OnSkillsStateChanged, Refresh);
        Listen(EventManager.OnBigBangDone, Refresh);
    }
}

public static partial class BadgeActions
{
    /// <summary>
    /// Both ends are inclusive: a player on level 12 with a maximum of 10 is asked about levels 1
    /// to 10.
    /// </summary>
    public static int SkillsToChoose() => Enumerable.Range(1, Math.Min(GameManager.Player.GetCurrentLevel(), GameManager.Player.GetMaximalLevel()))
        .Count(static level => GameManager.Skills.AreSkillsAvailableForLevel(level) && !GameManager.Player.IsSkillChosenOnLevel(level));
}
