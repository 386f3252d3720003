/*
 * Runs a carousel of articles that have a header picture and are due. Setup picks them, gives each
 * a card and a dot, and goes to the first page. Swipes and the timer in OnUpdate both change
 * CurrentIndex, whose setter wraps the number and has ChangeVisibility pass it to cards and dots.
 * Cards and dots are kept in dictionaries and switched off between setups.
 */
using Engine;

namespace OrrisKit;

/// <summary>Shows the newest articles by turns, with a dot for each. Swipes turn the page too.</summary>
public sealed class NewsScrollBehaviour(Template template, Template paginationIndicatorTemplate, SceneObject contentParent, SceneObject paginationParent)
    : Component
{
    internal readonly Template _template = template;
    internal readonly Template _paginationIndicatorTemplate = paginationIndicatorTemplate;
    internal readonly SceneObject _contentParent = contentParent;
    internal readonly SceneObject _paginationParent = paginationParent;
    internal int _maxNewsCount = 5;

    /// <summary>0 leaves the turning to the player.</summary>
    internal int _secondsBetweenNews = 5;

    /// <summary>
    /// Both dictionaries are keyed by the article's place in the list given to Setup, which can
    /// differ from its page.
    /// </summary>
    private readonly Dictionary<int, NewsScrollPaginationIndicatorBehaviour> _paginationIndicators = [];
    private readonly Dictionary<int, ScrollNewsBehaviour> _news = [];
    /// <summary>
    /// Its length is the number of pages, and a position in it is a page number.
    /// </summary>
    private readonly List<News> _highlightedNews = [];
    private int _currentIndex;
    private float _currentTime;

    /// <summary>Goes round at both ends.</summary>
    public int CurrentIndex
    {
        get => _currentIndex;
        set
        {
            if (value == _currentIndex)
                return;
            // With 5 pages, going on from 4 asks for 5 and gives 0; going back from 0 asks for -1
            // and gives 4. Without pages the result is 0.
            _currentIndex = value >= _highlightedNews.Count ? 0 : value < 0 ? Math.Max(0, _highlightedNews.Count - 1) : value;
            ChangeVisibility();
        }
    }

    public void Setup(IReadOnlyList<News> news)
    {
        // Whatever follows counts as another page.
        _currentIndex = int.MaxValue;
        // Cards and dots are only switched off here; Add switches on those that this list needs.
        _highlightedNews.Clear();
        foreach (var card in _news.Values)
            card.SceneObject.Deactivate();
        foreach (var dot in _paginationIndicators.Values)
            dot.SceneObject.Deactivate();
        for (var i = 0; i < news.Count; i++)
        {
            // Skipped articles use up no page, so the limit counts only those that are shown.
            if (!news[i].HasHeaderImage || !news[i].IsTimeAppear())
                continue;
            Add(i, news[i]);
            if (_highlightedNews.Count >= _maxNewsCount)
                break;
        }

        CurrentIndex = 0;
        ChangeVisibility();
    }

    /// <summary>
    /// Exactly the dots whose index matches the page become active; cards get the page number and
    /// settle their own visibility.
    /// </summary>
    public void ChangeVisibility()
    {
        foreach (var card in _news.Values)
            card.SetupVisibility(_currentIndex);
        foreach (var dot in _paginationIndicators.Values)
            dot.IsActive = dot.Index == _currentIndex;
    }

    /// <summary>
    /// The number is the key that Add passes, the place in the list, not the article's id.
    /// Instantiate gets the dictionary too, which is filled nowhere else in this class.
    /// </summary>
    public ScrollNewsBehaviour? GetNewsBehaviour(int id) => ResourceLoader.Instantiate(_template, _contentParent, id, _news);

    public NewsScrollPaginationIndicatorBehaviour? GetPaginationBehaviour(int id) =>
        ResourceLoader.Instantiate(_paginationIndicatorTemplate, _paginationParent, id, _paginationIndicators);

    public void OnSwipeLeftDetected() => CurrentIndex++;

    public void OnSwipeRightDetected() => CurrentIndex--;

    protected override void OnEnable()
    {
        Listen(EventManager.OnSwipeLeftDetected, OnSwipeLeftDetected);
        Listen(EventManager.OnSwipeRightDetected, OnSwipeRightDetected);
    }

    protected override void OnUpdate()
    {
        if (_secondsBetweenNews <= 0)
            return;
        // Adds up frame times until the pause is over, then starts again from zero and turns one
        // page.
        _currentTime += (float)Time.Delta;
        if (_currentTime < _secondsBetweenNews)
            return;
        _currentTime = 0;
        CurrentIndex++;
    }

    private void Add(int key, News news)
    {
        // Taken before the article is added, so it is the page the article will have. If the
        // second of three articles has no picture, keys 0 and 2 become pages 0 and 1.
        var index = _highlightedNews.Count;
        _highlightedNews.Add(news);
        if (GetNewsBehaviour(key) is not { } card || GetPaginationBehaviour(key) is not { } dot)
            return;
        card.SceneObject.Activate();
        dot.SceneObject.Activate();
        card.Setup(news);
        card.Index = index;
        dot.SetIndex(index, index == 0);
    }
}
