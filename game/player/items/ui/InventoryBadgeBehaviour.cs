namespace Tarvello;

/// <summary>How many kinds of items the player has got and not yet looked at.</summary>
public sealed class InventoryBadgeBehaviour : BadgeBehaviour
{
    public override DelegateValues GetDelegates() => new(Counter: BadgeActions.NotSeenItems);

    protected override void OnEnable()
    {
        base.OnEnable();
        Listen(EventManager.InventoryStateChanged, Refresh);
        Listen(EventManager.OnItemListRefresh, Refresh);
    }
}

public static partial class BadgeActions
{
    public static int NotSeenItems() => GameManager.Player.GetInventory().CountUnseen(GameMaster.Settings.SeenItems);
}
