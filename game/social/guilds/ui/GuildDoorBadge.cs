namespace Tarvello;

/// <summary>At the guild's castle: somebody waits at its door, for those who may open.</summary>
public sealed class GuildDoorBadge : BadgeBehaviour
{
    public override DelegateValues GetDelegates() => new(Exclamation: BadgeActions.IsAnybodyAtGuildDoor);

    protected override void OnEnable()
    {
        base.OnEnable();
        Listen(EventManager.OnGuildRefreshed, Refresh);
    }
}

public static partial class BadgeActions
{
    public static bool IsAnybodyAtGuildDoor() =>
        GameManager.Backend.Guilds is { MyGuild.PendingApplications.Count: > 0 } guilds && (guilds.IsLeader || guilds.IsOfficer);
}
