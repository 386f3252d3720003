namespace Tarvello;

/// <summary>A badge of few words: when it shows its check mark, when its exclamation mark, and after which news it looks again.</summary>
internal sealed class PlaceBadge(BadgeBehaviour.GetIsTrue? checker, BadgeBehaviour.GetIsTrue? exclamation, params Notice[] news) : BadgeBehaviour
{
    public override DelegateValues GetDelegates() => new(Checker: checker, Exclamation: exclamation);

    protected override void OnEnable()
    {
        base.OnEnable();
        Listen(EventManager.OnUserRefreshed, Refresh);
        foreach (var notice in news)
            Listen(notice, Refresh);
    }
}
