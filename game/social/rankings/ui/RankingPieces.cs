using System.Globalization;
using SkiaSharp;

namespace Tarvello;

/// <summary>What the screens of the rankings have in common.</summary>
internal static class RankingPieces
{
    public const float RowHeight = 81;

    public static readonly TextStyle Name = GuildPieces.Name with { Size = 24 };
    public static readonly TextStyle Score = Look.Heading with { Size = 25, Color = Look.Gold, Align = TextAlign.Right };

    private static readonly PanelStyle Own = Look.Card with { Border = Look.Gold, BorderWidth = 3 };

    /// <summary>Beyond this nobody counts digits.</summary>
    private const double LongestWritten = 1e12;

    /// <summary>In groups of three, as the pattern has them.</summary>
    public static string Write(double score, string format) => score < LongestWritten
        ? Math.Round(score, MidpointRounding.ToEven).ToString(format, CultureInfo.InvariantCulture).Trim().Replace(' ', '\u00a0')
        : StringFormat.FormatCurrency(score);

    /// <summary>A place with whose it is and what he has reached.</summary>
    public static SceneObject Row(Label rank, SceneObject picture, Label name, Label facts, Label score, Label scoreType)
    {
        (rank.Style, name.Style, facts.Style) = (Look.Heading with { Size = 27, Align = TextAlign.Center }, Name, Look.Small);
        (score.Style, scoreType.Style) = (Score, Look.Small with { Align = TextAlign.Right });
        return new SceneObject("Row", new Panel(Look.Card))
        {
            new SceneObject("Rank", rank).FillLeft(64, 8), picture.At(Anchor.Left, 78),
            new SceneObject("Name", name).FillTop(34, 9, 160, 210), new SceneObject("Facts", facts).FillBottom(26, 10, 160, 96),
            new SceneObject("Score", score).Size(196, 34).At(Anchor.TopRight, -16, -9), new SceneObject("Score Type", scoreType).Size(120, 26).At(Anchor.BottomRight, -16, 10),
        };
    }

    /// <summary>The player's own place has a golden edge.</summary>
    public static void MarkOwn(SceneObject row, Label rank, bool isOwn)
    {
        row.Get<Panel>()!.Style = isOwn ? Own : Look.Card;
        rank.Color = isOwn ? Look.Gold : SKColors.White;
    }

    /// <summary>Gives a page a title that its screen writes itself.</summary>
    public static void TakeTitle(SceneObject page, Label title)
    {
        title.Style = Look.Title;
        var header = page.Find("Header")!;
        header.Find("Title")!.Destroy();
        header.Add(new SceneObject("Title", title).Fill(150, 0, 150, 0));
    }

    /// <summary>When it is counted again; nothing hides it.</summary>
    public static SceneObject Clock(Label text)
    {
        text.Style = Look.Body with { Size = 18, Align = TextAlign.Center, MaxLines = 1, Outline = 3 };
        return new SceneObject("Counted Again", text);
    }

    /// <summary>Leads to the ranking before or after this one.</summary>
    public static SceneObject Arrow(string name, bool isForward, Action onClick) => new SceneObject(name, new Panel(Look.Purple.Normal), new Button(onClick) { Look = Look.Purple })
    {
        new SceneObject("Arrow", new Drawing((painter, bounds) =>
        {
            var (back, tip) = isForward ? (bounds.Left, bounds.Right) : (bounds.Right, bounds.Left);
            painter.Line(back, bounds.Top, tip, bounds.MidY, SKColors.White, 7);
            painter.Line(tip, bounds.MidY, back, bounds.Bottom, SKColors.White, 7);
        }) { CatchesPointer = false }).Size(12, 24).At(Anchor.Center, 0, 2),
    }.Size(60, 60);

    public static string WriteTimeLeft(int seconds) => seconds <= 0
        ? GameManager.Language.Get("LEADERBOARDS_TIMER_FINISHED")
        : $"{IconStringGetter.GetIcon(TextIcon.Clock)} {GameManager.Language.Get("LEADERBOARDS_TIMER", StringFormat.Stoper(seconds, false))}";
}
