namespace Tarvello;

/// <summary>Letters wait.</summary>
public sealed class MailboxBadgeBehaviour : BadgeBehaviour
{
    public override DelegateValues GetDelegates() => new(Checker: BadgeActions.IsMailToDownload);

    protected override void OnEnable()
    {
        base.OnEnable();
        Listen(EventManager.OnUserRefreshed, Refresh);
        Listen(EventManager.OnMailboxRefreshed, Refresh);
    }
}
