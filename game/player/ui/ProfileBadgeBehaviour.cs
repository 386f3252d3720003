namespace Tarvello;

/// <summary>How many skills, rewards and new things in the backpack wait behind the player's face.</summary>
public sealed class ProfileBadgeBehaviour : BadgeBehaviour
{
    public override DelegateValues GetDelegates() => new(Counter: static () => BadgeActions.SkillsToChoose() + BadgeActions.AchievementsToClaim() + BadgeActions.NotSeenItems());

    /// <summary>It is always in sight: what changes with every tap is left to the badges inside.</summary>
    protected override void OnEnable()
    {
        base.OnEnable();
        Listen(EventManager.OnSkillsStateChanged, Refresh);
        Listen(EventManager.OnAchievementClaimed, Refresh);
        Listen(EventManager.InventoryStateChanged, Refresh);
        Listen(EventManager.OnItemListRefresh, Refresh);
        Listen(EventManager.OnBigBangDone, Refresh);
        Listen(EventManager.OnAgeStateChanged, Refresh);
        Listen(EventManager.OnResearchesStateChanged, Refresh);
        Listen(EventManager.OnGameStarted, Refresh);
    }
}
