namespace Tarvello;

/// <summary>How many faces the player has won since he last looked at them.</summary>
public sealed class AvatarsBadgeBehaviour : BadgeBehaviour
{
    public override DelegateValues GetDelegates() => new(Counter: BadgeActions.NotSeenAvatars);

    protected override void OnEnable()
    {
        base.OnEnable();
        Listen(EventManager.InventoryStateChanged, Refresh);
        Listen(EventManager.OnItemListRefresh, Refresh);
    }
}

public static partial class BadgeActions
{
    /// <summary>Who has never been in the theatre finds all of them new, and needs no mark for that.</summary>
    public static int NotSeenAvatars() => GameMaster.Settings.SeenAvatars is { Count: > 0 } seen
        ? GameManager.Items.GetAvatars().Count(avatar => avatar.IsAvatarUnlocked() && !seen.Contains(avatar.Id)) : 0;
}
