using Engine;

namespace OrrisKit;

/// <summary>A card with the beginning of an article. What it shows whole counts as read.</summary>
public sealed class MiniNewsBehaviour(Label shortenDescriptionOrFirstParagraph, SceneObject buttonReadMore) : AbstractNewsBehaviour
{
    internal readonly Label _shortenDescriptionOrFirstParagraph = shortenDescriptionOrFirstParagraph;
    internal readonly SceneObject _buttonReadMore = buttonReadMore;
    internal Graphic? _headerBg;
    internal Graphic? _bodyBg;
    internal SceneObject? _badgeNew;
    internal BaseNewsBehaviour? _baseNewsBehaviour;

    /// <summary>Stands on the card's own object unless the card was given another.</summary>
    public BaseNewsBehaviour? BaseNewsBehaviour => _baseNewsBehaviour ??= Get<BaseNewsBehaviour>();

    public override void Setup(News news)
    {
        BaseNewsBehaviour?.Setup(news);
        _news = news;
        _shortenDescriptionOrFirstParagraph.Text = news.ShortParagraph;
        var hasMore = news.IsReadMoreAvailable();
        _buttonReadMore.ChangeActive(news.IsHtml || hasMore);
        SetupBadge();
        if (news.BodyColor is { } body)
            _bodyBg?.Color = body;
        if (news.HeaderColor is { } header)
            _headerBg?.Color = header;
        news.MarkAsOld();
        if (!hasMore)
            news.MarkSeen();
    }

    public void SetupBadge() => _badgeNew.ChangeActive(_news is { IsSeen: false });
}
