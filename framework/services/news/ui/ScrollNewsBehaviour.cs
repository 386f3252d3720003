/*
 * Fades one news card in or out through its canvas group. Setup passes the news on and disables
 * the group; after that SetupVisibility, Show and Hide all end in Animate, which keeps the latest
 * fade in a field.
 */
using Engine;
using OrrisKit.Tweens;

namespace OrrisKit;

/// <summary>One card of the news that come by turns.</summary>
public sealed class ScrollNewsBehaviour : AbstractNewsBehaviour
{
    private const float FadeTime = 0.5f;

    internal MiniNewsBehaviour? _miniNews;
    internal CanvasGroup? _canvasGroup;
    private TweenCanvasGroup? _alphaTween;

    /// <summary>The page that this card is.</summary>
    public int Index { get; set; }

    private CanvasGroup Group => _canvasGroup ??= Get<CanvasGroup>() ?? SceneObject.AddComponent<CanvasGroup>();

    /// <summary>Stays invisible until its page comes.</summary>
    public override void Setup(News news)
    {
        _news = news;
        (_miniNews ??= Get<MiniNewsBehaviour>())?.Setup(news);
        Group.Disable();
    }

    public void SetupVisibility(int currentIndex) => Animate(currentIndex == Index);

    public void Show() => Animate(true);

    public void Hide() => Animate(false);

    public void Animate(bool visible)
    {
        // Stopping the old fade first keeps two of them from pulling at the same alpha.
        _alphaTween?.StopAndDestroy(dontInvokeOnFinishDelegate: true);
        Group.IsInteractable = Group.BlocksRaycasts = visible;
        var to = visible ? 1 : 0;
        if (Group.Alpha == to)
            return;
        // Starts from the present alpha: a card turned round at 0.3 goes from 0.3 to 0, still over
        // FadeTime.
        _alphaTween = new TweenCanvasGroup(Group, Group.Alpha, to) { Creator = this, Time = FadeTime };
        _alphaTween.Play();
    }
}
