namespace Tarvello;

/// <summary>What a party has to give depends on who has thrown in what, which arrives after the party itself.</summary>
public abstract class PartyBadge : BadgeBehaviour
{
    protected override void OnEnable()
    {
        base.OnEnable();
        Listen(EventManager.OnGuildRefreshed, Refresh);
        Listen(EventManager.OnGuildPartyRefreshed, Refresh);
        Listen(EventManager.OnGuildPartyLogRefreshed, _ => Refresh());
        Listen(EventManager.GuildPartyMilestoneClaimsStateChanged, Refresh);
    }
}

/// <summary>On the party's place in heaven: a reward that waits, or the party itself.</summary>
public sealed class GuildPartyBadgeBehaviour : PartyBadge
{
    public override DelegateValues GetDelegates() => new(Checker: BadgeActions.IsAnyGuildPartyMilestoneToClaim, Exclamation: BadgeActions.IsGuildPartyActive);
}

/// <summary>On the way to the party's rewards, and on its pot over the world.</summary>
public sealed class GuildPartyMilestoneBadge : PartyBadge
{
    public override DelegateValues GetDelegates() => new(Checker: BadgeActions.IsAnyGuildPartyMilestoneToClaim);
}

/// <summary>On the way to heaven, as long as the player isn't there: a party, its rewards, somebody at the guild's door, or the glutton's Watts.</summary>
public sealed class HeavenBadgeBehaviour : PartyBadge
{
    private Pace _clock = new(1);

    public override DelegateValues GetDelegates() => new(Checker: BadgeActions.HeavenBadgeChecker, Exclamation: BadgeActions.HeavenBadgeExclamation);

    protected override void OnEnable()
    {
        base.OnEnable();
        Listen(GameMaster.Events.OnGameSceneChanged, _ => Refresh());
    }

    /// <summary>When the glutton is done, and when a party ends, only the clock says so.</summary>
    protected override void OnUpdate()
    {
        if (_clock.IsDue())
            Refresh();
    }
}

public static partial class BadgeActions
{
    private static GuildParty Party => GameManager.Backend.GuildParty;

    public static bool IsGuildPartyActive() => GameManager.Backend.Guilds.IsInGuild && Party.IsActive;

    public static bool IsAnyGuildPartyMilestoneToClaim() => GameManager.Backend.Guilds.IsInGuild && Party.IsOpened && (Party.IsActive || Party.IsAnyIngredientInsertedByUser)
        && Party.Milestones?.Exists(static milestone => milestone.GetIsAbleToBeClaimed()) == true;

    public static bool HeavenBadgeChecker() => !GameMaster.SceneManager.IsVisible(GameSceneType.Heaven) && (IsAnyGuildPartyMilestoneToClaim() || GameManager.Backend.Gluttony is { IsStarted: true, IsFinished: true });

    public static bool HeavenBadgeExclamation() => !GameMaster.SceneManager.IsVisible(GameSceneType.Heaven) && (IsGuildPartyActive() || IsAnybodyAtGuildDoor());
}
