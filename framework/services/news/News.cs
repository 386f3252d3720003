/*
 * Wraps one feed entry so that screens can ask for ready texts, colours, pictures and times
 * without touching the raw model. News builds its NewsComponent parts from the model and hands
 * each one the NewsSystem, which supplies the configured cut length. Derived values are worked out
 * on first use and then kept in fields. What the player has seen is not stored here: the article
 * asks the system, and through it NewsStorage, and passes marks back the same way. TimeFrame turns
 * the start and end of a countdown into texts measured against server time.
 */
using System.Globalization;
using OrrisKit.Networking;
using SkiaSharp;

namespace OrrisKit;

/// <summary>One article.</summary>
public sealed class News : DataObject<NewsModel>
{
    private NewsSystem? _system;
    private List<NewsComponent>? _components;
    /// <summary>
    /// IsKnown tells a colour not yet read from one that was read and came out as none, so a bad
    /// text is parsed only once.
    /// </summary>
    private (bool IsKnown, SKColor? Color) _bodyColor;
    private (bool IsKnown, SKColor? Color) _headerColor;
    private int? _amountOfParagraphs;
    private TimeFrame? _timeFrame;
    private bool _isSeen;

    public News(NewsModel model, NewsSystem system)
        : base(model)
    {
        // Parts take the system at the moment they are built, so it has to be set before the model
        // is refreshed.
        _system = system;
        Refresh(model);
    }

    public int Id => Data?.Id ?? 0;

    public string Title => Data?.Title ?? "";

    public bool HasAppearTime => Data is { HasAppearTime: true };

    public double NewsAppearTime => Data?.NewsAppearTime ?? 0;

    public bool IsHtml => Data is { IsHtml: true };

    public string HtmlUrl => Data?.HtmlUrl ?? "";

    public string CheckSum => Data?.Checksum?.Checksum ?? "";

    public List<NewsComponent> Components => _components ??= GetComponents();

    public TimeFrame TimeFrame => _timeFrame ??= new TimeFrame(Data?.Time);

    /// <summary>None where the screen is to keep its own colour.</summary>
    public SKColor? BodyColor => Color(ref _bodyColor, Data?.BodyColorHash);

    public SKColor? HeaderColor => Color(ref _headerColor, Data?.TitleColorHash);

    public string ShortParagraph => GetFirstParagraph()?.TextShortcut ?? "";

    public bool HasHeaderImage => GetHeader()?.Image != null;

    /// <summary>
    /// The getter also writes: once the system has said yes, the answer stays true here and the
    /// storage is not asked again.
    /// </summary>
    public bool IsSeen => _isSeen = _isSeen || _system?.IsRead(Id) == true;

    public bool IsNew => _system?.IsNew(Id) == true;

    /// <summary>
    /// Null entries in the feed are dropped, and a missing list gives an empty one, so callers can
    /// search the result without checks.
    /// </summary>
    public List<NewsComponent> GetComponents() =>
        [.. (Data?.Components ?? []).Where(static model => model != null).Select(model => new NewsComponent(model, _system))];

    /// <summary>
    /// An article without an appear time counts as due at once; with one, it is due from that very
    /// second of server time.
    /// </summary>
    public bool IsTimeAppear() => !HasAppearTime || Timer.ServerTimestamp() >= NewsAppearTime;

    public bool HasTimer() => Data is { HasTimeFrame: true };

    /// <summary>
    /// The time is turned into the player's local time, but written in the short form of the game's
    /// chosen language.
    /// </summary>
    public string PublishDate() => Timer.DateFromTimestamp(Data?.NewsTimestamp ?? 0, DateTimeKind.Local).ToString("g", Translations.Culture);

    /// <summary>
    /// Both failures are logged and give null; ShortParagraph turns that into an empty text and
    /// IsFirstParagraphLong into false.
    /// </summary>
    public NewsComponent? GetFirstParagraph()
    {
        if (Data == null)
        {
            Log.Error("News data is null");
            return null;
        }

        if (Components.Find(static component => component.Type == NewsComponentType.Paragraph) is { } paragraph)
            return paragraph;
        Log.Error("News doesn't have any paragraphs");
        return null;
    }

    public int AmountOfParagraphs() => _amountOfParagraphs ??= Components.Count(static component => component.Type == NewsComponentType.Paragraph);

    public bool IsFirstParagraphLong() => GetFirstParagraph() is { IsLong: true };

    /// <summary>
    /// With a cut length of 100, a single paragraph of 100 characters offers no more to read, one
    /// of 101 does, and so do two short ones.
    /// </summary>
    public bool IsReadMoreAvailable() => AmountOfParagraphs() > 1 || IsFirstParagraphLong();

    public NewsComponent? GetHeader() => GetComponents().Find(static component => component.Type == NewsComponentType.HeaderGraphic);

    /// <summary>
    /// The configured default stands in only where the article has no header part.
    /// </summary>
    public ImageBundle? GetHeaderBundle() =>
        Components.Find(static component => component.Type == NewsComponentType.HeaderGraphic) is { } header
            ? header.Image
            : _system?.Configuration.DefaultHeaderBundle;

    public void MarkSeen()
    {
        if (IsSeen)
            return;
        _system?.MarkAsSeen(Id);
        // Kept here as well, so the next call returns early even if the system has been let go.
        _isSeen = true;
    }

    public void MarkAsOld() => _system?.MarkAsOld(Id);

    public void ReadMore() => _system?.OpenNews(Id);

    protected override void OnDataRefreshed()
    {
        if (Data != null)
            _components = GetComponents();
        base.OnDataRefreshed();
    }

    /// <summary>
    /// Letting go of the system makes later marks and openings do nothing, as each of those calls
    /// checks for null.
    /// </summary>
    protected override void ReleaseUnmanagedResources()
    {
        _system = null;
        _components = null;
        (_bodyColor, _headerColor, _amountOfParagraphs) = (default, default, null);
        base.ReleaseUnmanagedResources();
    }

    protected override void Dispose(bool disposing)
    {
        // The field is used, not the property, which would create a time frame just to dispose of
        // it.
        if (disposing)
            _timeFrame?.Dispose();
        base.Dispose(disposing);
    }

    private static SKColor? Color(ref (bool IsKnown, SKColor? Color) color, string? hash)
    {
        // The feed leaves out the "#", so "FF8000" is parsed as "#FF8000". An empty or unreadable
        // text gives null.
        if (!color.IsKnown)
            color = (true, !string.IsNullOrEmpty(hash) && SKColor.TryParse("#" + hash, out var read) ? read : null);
        return color.Color;
    }
}

/// <summary>The time over which an article counts down.</summary>
public sealed class TimeFrame(TimeFrameModel? model) : DataObject<TimeFrameModel>(model, true)
{
    private int _lastSecStart;
    private int _lastSecEnd;
    private string _secondsLeftToStart = "";
    private string _secondsLeftToEnd = "";

    public double StartTs => Data?.StartTs ?? 0;

    public double FinishTs => Data?.EndTs ?? 0;

    /// <summary>
    /// Both ends belong to the span.
    /// </summary>
    public bool IsActive => Timer.ServerTimestamp() is var now && StartTs <= now && now <= FinishTs;

    public string SecondsLeftToStart() => GetSecondsLeftString(ref _lastSecStart, ref _secondsLeftToStart, StartTs);

    public string SecondsLeftToEnd() => GetSecondsLeftString(ref _lastSecEnd, ref _secondsLeftToEnd, FinishTs);

    /// <summary>
    /// Meant to be called again and again while counting down: a new text is made only when the
    /// whole number of seconds differs from the last one. Each countdown needs its own pair of
    /// fields, or start and end would overwrite each other.
    /// </summary>
    public string GetSecondsLeftString(ref int lastSeconds, ref string lastSecondsString, double ts)
    {
        var seconds = Timer.GetSecondsLeft(ts);
        if (lastSeconds != seconds)
            (lastSeconds, lastSecondsString) = (seconds, Timer.GetSecLeftString(seconds));
        return lastSecondsString;
    }
}
