/*
 * Fills a pooled list with one card for each article given; setting up a card also marks its
 * article as old, and as seen if the card shows all of it.
 */
using Engine;
using OrrisKit.PoolingSystem;

namespace OrrisKit.Behaviours;

/// <summary>All articles one below the other, as cards.</summary>
public sealed class NewsFeedBehaviour(Template miniNewsTemplate, SceneObject newsFeed) : Component
{
    internal readonly Template _miniNewsTemplate = miniNewsTemplate;
    internal readonly SceneObject _newsFeed = newsFeed;

    private readonly PooledList<MiniNewsBehaviour, News> _pooledList = new();

    public void SetupNewses(IEnumerable<News> newses) => _pooledList.SetupSlots(_miniNewsTemplate, _newsFeed, newses, static (card, news) => card.Setup(news));
}
