/*
 * Keeps the current articles by id and links them to the player's reading history and to the
 * game's own screens. A downloaded configuration arrives in OnDataRefreshed, which builds a News
 * for each entry; screens then take these from GetNewsList. Articles call back here to learn or
 * change whether they were read or shown, and to be opened.
 */
namespace OrrisKit;

/// <summary>
/// The news feed. A game that wants one creates this with its own side of it, asks it for the configuration
/// (<see cref="JsonConfigDownloadManager{T}.CheckDependencies(bool, bool)"/>) and places the cards.
/// </summary>
public sealed class NewsSystem(INewsSystemConfiguration configuration) : JsonConfigDownloadManager<NewsesModel>
{
    public const string JSON_CONFIG_NAME = "Newses";

    private readonly UniqueObjectsStorage<int, News> _newses = new();
    private readonly NewsStorage _newsStorage = new();

    public INewsSystemConfiguration Configuration => configuration;

    public override string GetJsonConfigName() => JSON_CONFIG_NAME;

    /// <summary>Replaces all articles.</summary>
    public override void OnDataRefreshed(NewsesModel? config)
    {
        // The old articles are disposed of, so a screen that still holds some must be set up again
        // with the new list. A null configuration leaves the feed empty.
        _newses.Clear(disposeOnClear: true);
        foreach (var model in config?.News ?? [])
            if (model != null)
                _newses.Add(model.Id, new News(model, this));
    }

    public News? GetNews(int id)
    {
        if (_newses.TryGetValue(id, out var news))
            return news;
        Log.Error($"News with id {id} not found");
        return null;
    }

    public List<News> GetNewsList() => _newses.GetAsList() ?? [];

    public bool IsRead(int newsId) => !_newsStorage.IsDisposed && _newsStorage.SeenNews.Contains(newsId);

    /// <summary>
    /// After disposal both this and IsRead answer false, so an article then counts neither as new
    /// nor as read.
    /// </summary>
    public bool IsNew(int newsId) => !_newsStorage.IsDisposed && !_newsStorage.OldNews.Contains(newsId);

    public void MarkAsSeen(int newsId)
    {
        // An article already read is skipped, which spares saving the whole set again.
        if (!_newsStorage.IsDisposed && !IsRead(newsId))
            _newsStorage.MarkNewsAsSeen(newsId);
    }

    public void MarkAsOld(int id) => _newsStorage.MarkNewsAsOld(id);

    /// <summary>
    /// Articles whose time has not come are left out, so a badge doesn't announce something the
    /// player can't find yet.
    /// </summary>
    public bool IsSomethingNew() => GetNewsList().Exists(static news => news.IsNew && news.IsTimeAppear());

    /// <summary>In the game, or in the system's browser.</summary>
    public void OpenNews(int id)
    {
        // GetNews has already logged an unknown id.
        if (GetNews(id) is not { } news)
            return;
        if (news.IsHtml)
            PlatformServices.Current.Browser.OpenPage(GetFormattedUrl(news.HtmlUrl));
        else
            configuration.OpenNews(id);
    }

    public string GetFormattedUrl(string newsHtmlUrl) => WebAddress.WithQuery(newsHtmlUrl, configuration.GetHtmlParameters());

    protected override void Dispose(bool disposing)
    {
        if (disposing)
        {
            _newses.Dispose();
            _newsStorage.Dispose();
        }

        base.Dispose(disposing);
    }
}
