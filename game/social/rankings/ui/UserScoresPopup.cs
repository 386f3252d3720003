/*
 * Lists players with their scores in a virtual list; on its own it is a full page with a pot of
 * soup behind the rows. The public Setup takes the scores from its parameter, the inner one turns
 * them into row configs and refills the list, and then the title is set and the visible cook cells
 * are pushed. A derived class can supply its own list, set _leaderboard, which goes before the
 * passed scores, and override the score tag, the title or the rows. DrawPot paints the background
 * in layers from back to front.
 */
using SkiaSharp;

namespace Tarvello;

/// <summary>Players by their score. By itself it shows the cooks of a guild's party, around their pot.</summary>
public class UserScoresPopup : PopableObject
{
    /// <summary>
    /// Measured from the top of the pot; y counts downwards and is negated when the picture is
    /// placed.
    /// </summary>
    private static readonly (string Name, float X, float Y)[] Swimming = [("banana", 210, 710), ("carrot", 96, 832), ("mushroom", 160, 1076), ("grapes", 60, 1190)];

    internal readonly Label _leaderboardTitleLabel = new();
    internal readonly VirtualList _loopScroll;

    /// <summary>
    /// Must be set before the inner Setup runs, which takes entries and type from it. While it is
    /// null, the passed scores are shown with an unknown type.
    /// </summary>
    private protected Leaderboard? _leaderboard;

    private List<UserScore>? _scores;

    private UserScoresPopup()
        : this(new VirtualList { Cell = CookSlotBehaviour.Create, CellHeight = CookSlotBehaviour.Height, Padding = new Padding(0, 184, 0, 40) }) =>
        (IsBottomMenuVisible, TakesPlaceOfWorld) = (false, true);

    private protected UserScoresPopup(VirtualList rows) => _loopScroll = rows;

    public static SceneObject Create()
    {
        var popup = new UserScoresPopup();
        var pot = new SceneObject("Pot", new Drawing(static (painter, bounds) => painter.Cached("Pot from above", bounds, DrawPot)));
        foreach (var (name, x, y) in Swimming)
            pot.Add(new SceneObject(name, new Picture("things/rankings/" + name) { CatchesPointer = false }).Size(85, 49).At(Anchor.Top, x, -y));
        var page = Look.Place("Cooks", popup, "GUILD_PARTY_BTN", new SceneObject("Kitchen", new Panel(PartyPlace.Dark)) { pot.Fill() }, Look.List("Scores", popup._loopScroll).Fill());
        RankingPieces.TakeTitle(page.Find("Page")!, popup._leaderboardTitleLabel);
        // The list now reaches up behind the header, and its top padding of 184 keeps the first
        // row clear of it.
        page.Find("Content")!.Fill();
        // With the content filling the page, the header has to come last to lie above the rows.
        page.Find("Header")!.MakeLastSibling();
        return page;
    }

    public override void Setup(object? parameter)
    {
        // Has to come before the inner Setup, which reads the field. A parameter of another type
        // gives null and so an empty list.
        _scores = parameter as List<UserScore>;
        Setup();
        SetupTitle();
        foreach (var cell in _loopScroll.Cells.Values)
            cell.Get<CookSlotBehaviour>()?.Push();
    }

    public virtual string GetScoreTag() => "GUILD_PARTY_GUILD_MEMBERS_LEADERBOARD_SCORE_TYPE";

    public virtual void SetupTitle() => _leaderboardTitleLabel.Text = GameManager.Language.Get("GUILD_PARTY_BTN");

    /// <summary>Fills the list with the ranking, or else with the scores that came with the call.</summary>
    private protected void Setup()
    {
        var (entries, type) = _leaderboard != null ? (_leaderboard.Ranking, _leaderboard.GetLeaderboardType()) : (_scores ?? [], LeaderboardType.Unknown);
        // Passed scores serve for one filling. The local variable still holds them for the rest of
        // this call.
        _scores = null;
        // Max fails on an empty list, hence the zero.
        var best = entries.Count == 0 ? 0 : entries.Max(static entry => entry.Score);
        // Each config also carries the highest score of the whole list, so a row can be measured
        // against it without knowing the others.
        _loopScroll.RefillFromStart(GetRows(entries.ConvertAll(entry => new LeaderboardSlotBehaviour.Config(entry, GetScoreTag(), type, best))));
        CanvasGroup?.Refresh();
    }

    /// <summary>
    /// A derived class can put other objects among the entries or leave some out; here they pass
    /// unchanged.
    /// </summary>
    private protected virtual IEnumerable<object> GetRows(List<LeaderboardSlotBehaviour.Config> entries) => entries;

    private static void DrawPot(SKCanvas canvas, SKSize size)
    {
        canvas.Clear(SKColor.Parse("#1B0F4A"));
        canvas.Save();
        // What is below is soup.
        canvas.ClipRect(new SKRect(0, 0, size.Width, 420));
        using (var heat = new SKPaint { IsAntialias = true, Color = SKColor.Parse("#FF9A50").WithAlpha(0x10) })
        {
            // 23 faint shapes, with tops from 28 to 94, lie over one another, so the glow grows
            // stronger towards the rim.
            for (var top = 28; top < 96; top += 3)
                Fill(top, heat);
        }

        // Rim and inside are both filled whole, the later over the earlier. What remains in the
        // middle is a rim of 120 - 88 = 32, then 16 of dark wall down to the soup at 136.
        using (var ring = new SKPaint { IsAntialias = true, Shader = Shades.Down(88, 240, "#FFF2B0", "#FFD98A") })
            Fill(88, ring);
        using (var inside = new SKPaint { IsAntialias = true, Color = SKColor.Parse("#52174A") })
            Fill(120, inside);
        // Clips only ever narrow, so the one at 420 has to be lifted before the soup is clipped to
        // its own opening.
        canvas.Restore();
        canvas.Save();
        using (var edge = Opening(size, 136))
            canvas.ClipPath(edge, SKClipOperation.Intersect, true);

        using (var fill = new SKPaint { Shader = SKShader.CreateRadialGradient(new SKPoint(size.Width * 0.62f, size.Height * 0.5f), size.Height * 0.62f,
            [SKColor.Parse("#FFB85C"), SKColor.Parse("#F88C4C"), SKColor.Parse("#E8607A"), SKColor.Parse("#C4408C")], [0, 0.42f, 0.78f, 1], SKShaderTileMode.Clamp) })
            canvas.DrawAir(size, fill);
        // A fixed seed gives the same soup at each drawing. The calls share one sequence, so an
        // added or removed one moves everything after it.
        var chance = new Random(6);
        using var shine = new SKPaint { IsAntialias = true };
        for (var i = 0; i < 22; i++)
        {
            shine.Color = SKColor.Parse("#FFE0B0").WithAlpha((byte)chance.Next(24, 56));
            canvas.DrawOval(chance.NextSingle() * size.Width, 300 + (chance.NextSingle() * (size.Height - 300)), 40 + (chance.NextSingle() * 70), 8 + (chance.NextSingle() * 12), shine);
        }

        for (var i = 0; i < 9; i++)
        {
            // Bubbles keep to the right, from 55 percent of the width outwards.
            var (x, y, radius) = (size.Width * (0.55f + (0.45f * chance.NextSingle())), 300 + (chance.NextSingle() * (size.Height - 320)), 7 + (chance.NextSingle() * 10));
            shine.Color = SKColor.Parse("#FFD08A").WithAlpha(0xB0);
            canvas.DrawCircle(x, y, radius, shine);
            shine.Color = SKColors.White.WithAlpha(0xD0);
            canvas.DrawCircle(x - (radius * 0.3f), y - (radius * 0.3f), radius * 0.28f, shine);
        }

        canvas.Restore();

        void Fill(float top, SKPaint paint)
        {
            using var opening = Opening(size, top);
            canvas.DrawPath(opening, paint);
        }
    }

    /// <summary>So near that only its far edge is in view.</summary>
    private static SKPath Opening(SKSize size, float top)
    {
        using var outline = new SKPathBuilder();
        // Half the width of the oval, which is thus 1.2 times as wide as the canvas and has its
        // sides out of view.
        var wide = size.Width * 0.6f;
        outline.AddOval(new SKRect((size.Width / 2) - wide, top, (size.Width / 2) + wide, top + 600));
        // Goes on straight down from the oval's widest point, 300 below its top, so that the
        // opening never narrows again. For a top of 120 that is at 420.
        outline.AddRect(new SKRect(0, top + 300, size.Width, size.Height));
        return outline.Detach();
    }
}
