namespace OrrisKit;

/// <summary>Remembers which articles the player has read, and which were shown to him.</summary>
public sealed class NewsStorage : GameplaySettings
{
    public const string NEWS_SEEN_IDS = "news_system_seen_ids";
    public const string NEWS_OLD_IDS = "news_system_old_ids";

    private HashSet<int>? _seenNews;
    private HashSet<int>? _oldNews;

    public HashSet<int> SeenNews => _seenNews ??= Read(NEWS_SEEN_IDS);

    public HashSet<int> OldNews => _oldNews ??= Read(NEWS_OLD_IDS);

    public void MarkNewsAsSeen(int newsId)
    {
        SeenNews.Add(newsId);
        Save(SeenNews, NEWS_SEEN_IDS);
    }

    public void MarkNewsAsOld(int newsId)
    {
        OldNews.Add(newsId);
        Save(OldNews, NEWS_OLD_IDS);
    }

    protected override void ReleaseUnmanagedResources()
    {
        _seenNews = null;
        _oldNews = null;
    }

    /// <summary>A damaged text reads as nothing.</summary>
    private static HashSet<int> Read(string key) => Load<HashSet<int>?>(key, null) ?? [];
}
