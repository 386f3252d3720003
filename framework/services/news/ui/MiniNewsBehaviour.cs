using Engine;
using SkiaSharp;

namespace OrrisKit;

/// <summary>A card with the beginning of an article. What it shows whole counts as read.</summary>
public sealed class MiniNewsBehaviour(Label shortenDescriptionOrFirstParagraph, SceneObject buttonReadMore) : AbstractNewsBehaviour
{
    internal readonly Label _shortenDescriptionOrFirstParagraph = shortenDescriptionOrFirstParagraph;
    internal readonly SceneObject _buttonReadMore = buttonReadMore;
    internal Panel? _headerBg;
    internal Panel? _bodyBg;
    internal SceneObject? _badgeNew;
    internal BaseNewsBehaviour? _baseNewsBehaviour;

    private PanelStyle? _usualHeader;
    private PanelStyle? _usualBody;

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
        Tint(_bodyBg, news.BodyColor, ref _usualBody);
        Tint(_headerBg, news.HeaderColor, ref _usualHeader);
        news.MarkAsOld();
        if (!hasMore)
            news.MarkSeen();
    }

    public void SetupBadge() => _badgeNew.ChangeActive(_news is { IsSeen: false });

    /// <summary>A card is used again for other articles, so it remembers its own look.</summary>
    private static void Tint(Panel? ground, SKColor? color, ref PanelStyle? usual)
    {
        if (ground == null)
            return;
        usual ??= ground.Style;
        ground.Style = color is { } fill ? usual with { Fill = fill, FillBottom = null } : usual;
    }
}
