/*
 * Fills the shared top of an article and forwards a press on it to the article. Setup keeps the
 * article and then calls SetupTime, which can also be called alone to refresh the date and
 * countdown. The two time displays are optional fields, to be set before Setup if they are to be
 * filled.
 */
using Engine;

namespace OrrisKit;

/// <summary>What cards and whole articles have above their text: title, picture, and date or countdown.</summary>
public sealed class BaseNewsBehaviour(Label title, ImageAssetLoaderBehaviour headerImage) : Component
{
    internal readonly Label _title = title;
    internal readonly ImageAssetLoaderBehaviour _headerImage = headerImage;
    internal StartFinishTimerBehaviour? _timerBehaviour;
    internal Label? _publishDate;
    internal bool _showTimerAndPublishDateAtOnce;

    private News? _news;

    /// <summary>An article whose time has not come hides its object.</summary>
    public void Setup(News news)
    {
        _news = news;
        _title.Text = news.Title;
        _headerImage.SetupBundle(news.GetHeaderBundle());
        SceneObject.ChangeActive(news.IsTimeAppear());
        SetupTime();
    }

    public void SetupTime()
    {
        // Without an article there is nothing to show yet, so an early call does no harm.
        if (_news is not { } news)
            return;
        if (_publishDate != null)
        {
            _publishDate.Text = news.PublishDate();
            // The date gives way to a countdown unless both are wanted at once.
            _publishDate.SceneObject.ChangeActive(!news.HasTimer() || _showTimerAndPublishDateAtOnce);
        }

        if (_timerBehaviour == null)
            return;
        _timerBehaviour.SceneObject.ChangeActive(news.HasTimer());
        if (news.HasTimer())
            _timerBehaviour.Setup(news.TimeFrame.StartTs, news.TimeFrame.FinishTs);
    }

    public void Open() => _news?.ReadMore();
}

/// <summary>
/// Common ground of cards and whole articles. Setup has to store the article in _news itself.
/// </summary>
public abstract class AbstractNewsBehaviour : Component
{
    protected News? _news;

    public abstract void Setup(News news);
}
