/*
 * Builds the parts that ranking screens share: a row, the title, the clock plate, the arrows, and
 * the texts for scores and time left. Row sets styles and positions on labels that the caller owns
 * and goes on filling; MarkOwn then colours two of them, with IsOwn as the test for whose entry it
 * is. IsOwn compares ids with the logged-in user, so without one no entry counts as own. Nothing
 * here remembers a screen or an entry: the fields are fixed styles, and user and language are read
 * from GameManager at each call.
 */
using System.Globalization;
using SkiaSharp;

namespace Tarvello;

/// <summary>What the screens of the rankings have in common.</summary>
internal static class RankingPieces
{
    private static readonly TextStyle Name = GuildPieces.Name with { Size = 25, Outline = 3.5f, SmallestSize = 18 };
    private static readonly TextStyle Facts = Look.Small with { Size = 18, Outline = 3, Color = SKColor.Parse("#F0DDF4"), SmallestSize = 18 };
    private static readonly TextStyle Score = Look.Heading with { Size = 26, Outline = 3.5f, Color = Warm, Align = TextAlign.Right, SmallestSize = 18 };

    /// <summary>On amber it would drown.</summary>
    private static readonly SKColor Warm = SKColor.Parse("#FFE08A");
    private static readonly SKColor OnAmber = SKColor.Parse("#FFF6D8");

    private static readonly PanelStyle Plate = new() { Fill = SKColor.Parse("#1E1450"), Corners = 19, Border = SKColor.Parse("#8A6A80"), BorderWidth = 3 };

    /// <summary>Beyond this nobody counts digits.</summary>
    private const double LongestWritten = 1e12;

    /// <summary>The thing that a ranking counts; none where only words say it.</summary>
    public static string? SignOf(LeaderboardType type) => type switch
    {
        LeaderboardType.Experience or LeaderboardType.WeeklyExperience => IconStringGetter.GetIcon(TextIcon.Experience),
        LeaderboardType.Event => Picture("events"),
        LeaderboardType.Mine or LeaderboardType.MineFriendsAndGuild => Picture("pickaxe"),
        _ => null,
    };

    /// <summary>
    /// A party has its own sign; all other guild types fall through to the experience icon, and so
    /// would a type added later.
    /// </summary>
    public static string SignOf(GuildLeaderboardType type) => type == GuildLeaderboardType.Party ? Picture("things/party/sign") : IconStringGetter.GetIcon(TextIcon.Experience);

    /// <summary>
    /// Wraps the id in an inline sprite tag. The result belongs inside a label's text and is no
    /// picture id by itself.
    /// </summary>
    private static string Picture(string id) => $"<sprite name=\"{id}\">";

    /// <summary>In groups of three, as the pattern has them.</summary>
    public static string Write(double score, string format) => score < LongestWritten
        ? Math.Round(score, MidpointRounding.ToEven).ToString(format, CultureInfo.InvariantCulture).Trim().Replace(' ', '\u00a0')
        : StringFormat.FormatCurrency(score);

    /// <summary>A place with whose it is and what he has reached.</summary>
    public static SceneObject Row(Label rank, SceneObject picture, Label name, Label facts, Label score, Label scoreType)
    {
        (rank.Style, name.Style, facts.Style) = (Look.Heading with { Size = 27, Outline = 3.5f, Align = TextAlign.Center, SmallestSize = 18 }, Name, Facts);
        (score.Style, scoreType.Style) = (Score, Look.Heading with { Size = 30, Align = TextAlign.Center });
        // The widths fit together from the right edge: the sign ends at 14 + 44 = 58, the score
        // begins at 59 and ends at 59 + 220 = 279, and the name keeps 282 free. Widening the sign
        // or the score means moving the name's margin too.
        return new SceneObject("Row")
        {
            new SceneObject("Rank", rank).FillLeft(82, 10), picture.At(Anchor.Left, 96, -3),
            new SceneObject("Name", name).FillTop(34, 13, 176, 282), new SceneObject("Facts", facts).FillBottom(26, 10, 176, 262),
            new SceneObject("Score", score).Size(220, 36).At(Anchor.Right, -59, -3), new SceneObject("Sign", scoreType).Size(44, 40).At(Anchor.Right, -14, -3),
        };
    }

    /// <summary>
    /// Sets both colours in either case, so labels that showed the player's own entry before do not
    /// keep its colours when they are given somebody else's.
    /// </summary>
    public static void MarkOwn(Label rank, Label score, bool isOwn)
    {
        rank.Color = isOwn ? OnAmber : SKColors.White;
        score.Color = isOwn ? OnAmber : Warm;
    }

    /// <summary>An entry of a ranking: the player himself, or his guild.</summary>
    public static bool IsOwn(object entry) => GameManager.Backend.LoggedInUser is { } user && entry switch
    {
        LeaderboardSlotBehaviour.Config player => player.UserScore.UserId == user.UserId,
        GuildLeaderboardSlotBehaviour.Config guild => guild.GuildRank.GuildId == user.GuildId,
        _ => false,
    };

    /// <summary>Gives a page a title that its screen writes itself.</summary>
    public static void TakeTitle(SceneObject page, Label title)
    {
        title.Style = Look.Title;
        // The page must have a Header with a Title in it; if either is missing, the call fails
        // here. The old title goes first, so that only one child of that name remains.
        var header = page.Find("Header")!;
        header.Find("Title")!.Destroy();
        header.Add(new SceneObject("Title", title).Fill(150, 0, 150, 0));
    }

    /// <summary>When it is counted again: a plate on the turf.</summary>
    public static SceneObject Clock(Label text)
    {
        (text.Style, text.FitsWidth) = (Look.Body with { Size = 18, Align = TextAlign.Center, MaxLines = 1, Color = SKColors.White, SmallestSize = 18 }, true);
        // The width of 0 is only a start: the row fits its content, so the text and the padding of
        // 34 on each side decide how wide the plate gets, while the height stays 38.
        return new SceneObject("Counted Again", new Panel(Plate) { CatchesPointer = false }, new Row { FitsContent = true, Padding = new Padding(34, 0), CrossAlign = Align.Stretch }) { new SceneObject("Text", text) }.Size(0, 38);
    }

    /// <summary>Leads to the ranking before or after this one.</summary>
    public static SceneObject Arrow(string name, bool isForward, Action onClick) => new SceneObject(name, new Panel(Look.Purple.Normal), new Button(onClick) { Look = Look.Purple })
    {
        // The drawing lets the pointer through, so a press on the arrow still reaches the button
        // beneath it.
        new SceneObject("Arrow", new Drawing((painter, bounds) =>
        {
            // Swapping the two sides mirrors the arrow. In bounds of 12 by 24, forward runs from
            // (0, 0) to the tip at (12, 12) and back to (0, 24); backward starts at (12, 0) and
            // has its tip at (0, 12).
            var (back, tip) = isForward ? (bounds.Left, bounds.Right) : (bounds.Right, bounds.Left);
            painter.Line(back, bounds.Top, tip, bounds.MidY, SKColors.White, 7);
            painter.Line(tip, bounds.MidY, back, bounds.Bottom, SKColors.White, 7);
        }) { CatchesPointer = false }).Size(12, 24).At(Anchor.Center, 0, 2),
    }.Size(60, 60);

    /// <summary>
    /// Zero and negative seconds both give the finished text, so a countdown that has run past its
    /// end shows no negative time.
    /// </summary>
    public static string WriteTimeLeft(int seconds) => seconds <= 0
        ? GameManager.Language.Get("LEADERBOARDS_TIMER_FINISHED")
        : $"{IconStringGetter.GetIcon(TextIcon.Clock)} {GameManager.Language.Get("LEADERBOARDS_TIMER", StringFormat.Stoper(seconds, false))}";
}
