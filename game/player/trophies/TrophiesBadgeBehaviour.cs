/*
 * Counts unlocked trophies whose ids are not in SeenTrophies, and counts again on two events.
 */
namespace Tarvello;

/// <summary>How many trophies the player has won and not yet looked at.</summary>
public sealed class TrophiesBadgeBehaviour : BadgeBehaviour
{
    public override DelegateValues GetDelegates() => new(Counter: BadgeActions.NotSeenTrophies);

    protected override void OnEnable()
    {
        base.OnEnable();
        Listen(EventManager.InventoryStateChanged, Refresh);
        // The cabinet invokes this after adding to SeenTrophies, which changes the count without
        // touching the inventory.
        Listen(EventManager.OnItemListRefresh, Refresh);
    }
}

public static partial class BadgeActions
{
    public static int NotSeenTrophies() => GameManager.Items.GetTrophies().Count(static trophy => trophy.IsTrophyUnlocked()
        && !GameMaster.Settings.SeenTrophies.Contains(trophy.Id));
}
