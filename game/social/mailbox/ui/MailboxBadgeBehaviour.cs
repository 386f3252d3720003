namespace Tarvello;

/// <summary>Letters wait.</summary>
public sealed class MailboxBadgeBehaviour : BadgeBehaviour
{
    public override DelegateValues GetDelegates() => new(Checker: BadgeActions.IsMailWaiting);

    protected override void OnEnable()
    {
        base.OnEnable();
        Listen(EventManager.OnUserRefreshed, Refresh);
        Listen(EventManager.OnMailboxRefreshed, Refresh);
        // Whoever leaves the mailbox may leave a gift there.
        Listen(OrrisKit.EventManager.OnPopupsStateChanged, Refresh);
    }
}
