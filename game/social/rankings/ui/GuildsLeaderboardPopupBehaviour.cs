/*
 * Shows a ranking of guilds, the best three on a podium and the rest in a list below it. Setup
 * picks the type and Refresh calls Load, which shows a waiting state unless the answer comes at
 * once. The answer is kept in _leaderboard, from which SetupLeaderboard fills podium, list and own
 * place, and then SetupTitle writes the title. OnUpdate keeps the countdown.
 * GuildPartyLeaderboardPopup builds on this with pots, fires and seasons, and steps in through the
 * virtual methods.
 */
using SkiaSharp;

namespace Tarvello;

/// <summary>The best guilds. Three of them stand on blocks; how, the kind of ranking says.</summary>
public class GuildsLeaderboardPopupBehaviour : PopableObject
{
    private const float PodiumHeight = 790;
    private const int BestOnBlocks = 3;
    private const float Moon = 176;
    private const float MoonHeight = 420;
    private const float MoonReach = 405;

    /// <summary>Room for a second line of a long name.</summary>
    private const float HigherBlocks = 57;

    /// <summary>There is more to say about a guild that has cooked.</summary>
    private const float HigherBlocksForCooks = 84;

    /// <summary>
    /// Looked up by index, which throws for a missing key, so a new type needs an entry here.
    /// Unknown has one because Setup falls back to it.
    /// </summary>
    private static readonly Dictionary<GuildLeaderboardType, (string Title, string Empty)> Kinds = new()
    {
        [GuildLeaderboardType.Experience] = ("GUILD_LEADERBOARD", "RANKING_EMPTY_GUILDS"),
        [GuildLeaderboardType.Party] = ("GUILD_PARTY", "RANKING_EMPTY_PARTY"),
        [GuildLeaderboardType.Unknown] = ("UNKNOWN", ""),
    };

    internal readonly Label _leaderboardTitleLabel = new();
    internal readonly Label _leaderboardRefreshLabel = new();
    /// <summary>
    /// The podium is the list's first entry and scrolls with it. It brings its own height, while
    /// the others are one Stratum high.
    /// </summary>
    internal readonly VirtualList _loopScroll = new()
    {
        Cell = GuildLeaderboardSlotBehaviour.Create, HeightOf = static entry => entry is RankingHead head ? head.Height : Stratum.Height,
    };

    private protected GuildLeaderboard? _leaderboard;
    private protected GuildLeaderboardType _type;
    /// <summary>
    /// What the countdown shows now; -1 makes UpdateTimer write it anew for a new ranking.
    /// </summary>
    private protected int _lastSeconds = -1;

    /// <summary>The player has turned to a later ranking (1) or to an earlier one (-1).</summary>
    private protected int _turnedTo;

    private readonly GuildEmblemBehaviour[] _emblems = [.. Enumerable.Range(0, BestOnBlocks).Select(static _ => new GuildEmblemBehaviour())];
    /// <summary>
    /// With pots these are three glows, then the three blazes that Top adds; without pots it stays
    /// empty.
    /// </summary>
    private readonly List<SceneObject> _fires = [];

    /// <summary>Beside the crown, and the first of them when it lands.</summary>
    private protected readonly Fireworks _fireworks = new((-215, 258, 232), (245, 290, 214), (318, 112, 120)) { OpensAfter = 1.4f };
    private readonly OwnPlace _own;
    private readonly Podium _podium;

    /// <param name="hasPots">They have cooked for their places.</param>
    /// <param name="foot">Room below the list.</param>
    private protected GuildsLeaderboardPopupBehaviour(bool hasPots, float foot)
    {
        (IsBottomMenuVisible, TakesPlaceOfWorld) = (false, true);
        // Has to come before the calls of Top below, which add to the same list: the podium takes
        // the first three, and those must be the glows.
        if (hasPots)
            _fires.AddRange(Fire(510), Fire(200), Fire(200));
        // Refresh is wrapped in a function, so it runs when the podium asks for it and not while
        // the popup is being built. A podium with pots has no moon but higher blocks, as its texts
        // take more lines.
        _podium = new Podium(PaintedLand.ArenaAtNight, PodiumHeight, [Top(0, 330, hasPots), Top(1, 214, hasPots), Top(2, 198, hasPots)], hasPots ? (96, 222) : (92, 188),
            hasPots ? null : (SkyLamp.Moon(Moon, "#FFE8B4", MoonReach), MoonHeight), _leaderboardRefreshLabel, () => Refresh(), hasPots ? HigherBlocksForCooks : HigherBlocks, hasPots ? [.. _fires.Take(BestOnBlocks)] : null);
        if (hasPots)
            _fireworks.In(_podium.Scene);
        _own = new OwnPlace(_loopScroll, GuildLeaderboardSlotBehaviour.Create(), foot);
    }

    public static SceneObject Create()
    {
        var popup = new GuildsLeaderboardPopupBehaviour(hasPots: false, foot: 0);
        return popup.Make("Guild Rankings");
    }

    public override void Setup(object? parameter)
    {
        // A parameter of any other kind, or none, gives Unknown.
        _type = parameter is GuildLeaderboardType type ? type : GuildLeaderboardType.Unknown;
        Refresh();
    }

    public virtual void Refresh() => Load(null);

    /// <summary>
    /// Goes by the type that the answer itself has, whereas WriteTitle goes by the one asked for.
    /// </summary>
    public virtual void SetupTitle() =>
        _leaderboardTitleLabel.Text = GameManager.Language.Get(_leaderboard == null ? "LEADERBOARDS_MISSING" : Kinds[_leaderboard.GetLeaderboardType()].Title);

    /// <summary>Every frame.</summary>
    public virtual void UpdateTimer()
    {
        if (_leaderboard == null)
        {
            _leaderboardRefreshLabel.Text = "";
            return;
        }

        var seconds = _leaderboard.SecondsLeftTillRefresh();
        // Called every frame, but the text changes once a second at most.
        if (seconds == _lastSeconds)
            return;
        _lastSeconds = seconds;
        _leaderboardRefreshLabel.Text = RankingPieces.WriteTimeLeft(seconds);
    }

    protected override void OnUpdate()
    {
        base.OnUpdate();
        UpdateTimer();
        // An empty label takes what it stands on out of sight with it.
        _leaderboardRefreshLabel.SceneObject.Parent!.ChangeActive(_leaderboardRefreshLabel.Text.Length > 0);
    }

    /// <param name="more">Lies above the list.</param>
    private protected SceneObject Make(string name, params ReadOnlySpan<SceneObject> more)
    {
        var page = Look.Place(name, this, "GUILD_LEADERBOARD", new SceneObject("Night", new Panel(Stratum.Deepest)),
            Look.List("Guilds", _loopScroll).Fill(),
            _own.Object);
        RankingPieces.TakeTitle(page.Find("Page")!, _leaderboardTitleLabel);
        var content = page.Find("Content")!.Fill(0, -16, 0, 0);
        content.Add(new Mask());
        content.Add(new RoundInColumn());
        foreach (var piece in more)
            content.Add(piece);
        // Goes behind the content among its siblings again, after the pieces have been added.
        page.Find("Header")!.MakeLastSibling();
        return page;
    }

    /// <param name="season">Of the party.</param>
    private protected void Load(int? season)
    {
        // Kept for the callback, since _type may have changed by the time it runs.
        var (asked, isAnswered) = (_type, false);
        // What stood there belongs to another ranking.
        _leaderboard = null;
        GameManager.Backend.GuildLeaderboards.GetLeaderboard(_type, leaderboard =>
        {
            isAnswered = true;
            // Drops an answer for a closed popup, another type or another season. What is on the
            // screen then belongs to a later call, which fills it itself.
            if (IsDestroyed || asked != _type || !IsWanted(season))
                return;
            (_leaderboard, _lastSeconds) = (leaderboard, -1);
            // Comes before the title, whose override in the party popup sets off fireworks in the
            // podium's scene.
            SetupLeaderboard();
            SetupTitle();
        }, season);
        // A ranking that is already known is handed over before GetLeaderboard returns. Going on
        // would cover it with the waiting state.
        if (isAnswered)
            return;
        WriteTitle();
        _podium.Wait();
        _own.Setup(null);
        // Free places fill the list until the answer comes.
        _loopScroll.RefillFromStart([_podium.Head, .. FreePlace.Earth()]);
    }

    /// <summary>It is known before the ranking is.</summary>
    private protected virtual void WriteTitle() => _leaderboardTitleLabel.Text = GameManager.Language.Get(Kinds[_type].Title);

    /// <summary>A late answer must not replace what was chosen meanwhile.</summary>
    private protected virtual bool IsWanted(int? season) => true;

    /// <summary>Under pots that have cooked long ago there is no fire.</summary>
    private protected void Light(bool isBurning)
    {
        foreach (var fire in _fires)
            fire.SetActive(isBurning);
    }

    private void SetupLeaderboard()
    {
        // When the ranking couldn't be had there are no entries, and all that follows works on an
        // empty list.
        var entries = _leaderboard?.Ranking.ConvertAll(guild => new GuildLeaderboardSlotBehaviour.Config(guild, _leaderboard.GetLeaderboardType())) ?? [];
        // Only an unbroken 1, 2, 3 from the top gets a block. Ranks 1, 2, 4 fill two blocks, and
        // the guild ranked fourth stays in the list.
        var best = entries.TakeWhile(static (entry, index) => index < BestOnBlocks && entry.GuildRank.Rank == index + 1).ToArray();
        var own = GameManager.Backend.LoggedInUser?.GuildId;
        foreach (var (index, (guild, type)) in best.Index())
        {
            // Asks the ranking shown when the emblem comes who stands on this block; a shorter
            // ranking gives null, and the emblem is dropped.
            GuildLeaderboardSlotBehaviour.SetupEmblem(_emblems[index], guild.GuildId, () => _leaderboard?.Ranking.ElementAtOrDefault(index)?.GuildId);
            _podium.Write(index, guild.Name, GuildLeaderboardSlotBehaviour.Describe(guild, type), GuildLeaderboardSlotBehaviour.WriteScore(guild.Score), RankingPieces.SignOf(type), guild.GuildId == own);
        }

        // No ranking at all offers another try, while one without guilds says that it is empty.
        if (_leaderboard == null)
            _podium.Show(0, GameManager.Language.Get("RANKING_FAILED"), mayTryAgain: true);
        else
            _podium.Show(best.Length, GameManager.Language.Get("RANKING_EMPTY"), GameManager.Language.Get(Kinds[_type].Empty));
        // Turning to another season slides the podium in from that side; opening or refreshing
        // lets it arrive.
        if (_turnedTo == 0)
            _podium.Arrive(this);
        else
            _podium.SlideIn(this, _turnedTo);
        // Forgotten after use, or the next refresh would slide as well.
        _turnedTo = 0;
        // The player's guild may be sent along from far below. With 101 entries and a rank of 500
        // it is no neighbour of the last row, so it is left out of the list and only the own place
        // shows it. Rank 4 of 8 stays in.
        var beyond = entries.Find(entry => entry.GuildRank.GuildId == own && entry.GuildRank.Rank > entries.Count);
        _loopScroll.RefillFromStart([_podium.Head, .. entries.Skip(best.Length).Where(entry => entry != beyond), .. _leaderboard == null ? FreePlace.Earth() : FreePlace.After(entries.Count, BestOnBlocks)]);
        // A guild on a block is seen already and needs no row of its own.
        _own.Setup(entries.Find(entry => entry.GuildRank.Rank > BestOnBlocks && RankingPieces.IsOwn(entry)));
        CanvasGroup?.Refresh();
    }

    /// <summary>An emblem, or a pot that has it on its belly.</summary>
    private SceneObject Top(int place, float width, bool hasPot)
    {
        // For the first place, 330 wide, that is 118.8 on a pot and 198 without one.
        var emblem = _emblems[place].Create("Emblem", hasPot ? width * 0.36f : width * 0.6f);
        // Looks the guild up on the click, so that the button, made only once, opens whoever
        // stands there now. While there is no ranking, Open gets null and does nothing.
        var top = new SceneObject("Guild", new HitArea(), new Button(() => GuildLeaderboardSlotBehaviour.Open(_leaderboard?.Ranking.ElementAtOrDefault(place))));
        if (!hasPot)
            return With(top.Size(emblem.Box.Size.X, emblem.Box.Size.Y), emblem.At(Anchor.Center));
        // The pieces are measured for a width of 410. At 330 the scale is about 0.8, and the pot
        // becomes about 390 wide.
        var size = width / 410;
        foreach (var (part, wide, high, foot) in (ReadOnlySpan<(string, float, float, float)>)[("blaze", 436, 214, -8), ("soup", 408, 98, 183), ("pot", 484, 235, 0)])
            top.Add(new SceneObject(part, new Picture("things/party/" + part) { CatchesPointer = false }).Size(wide * size, high * size).At(Anchor.Bottom, 0, (foot + 16) * size));
        // The blaze, because it is the first of the three pieces added above; Light switches it
        // together with the glows.
        _fires.Add(top.Children[0]);
        return With(top.Size(width, 300 * size), emblem.At(Anchor.Bottom, 0, 44 * size));
    }

    /// <summary>The light of one, from its pot's foot.</summary>
    private static SceneObject Fire(float reach) => new SceneObject("Fire") { new Glow(SKColor.Parse("#FFAA46").WithAlpha(0xD0)).Create(reach, LampLife.Flickers).At(Anchor.Bottom, 0, 65 - reach) }.Size(0, 0);

    /// <summary>
    /// Returns the top, so that Top can size, fill and return it in one expression.
    /// </summary>
    private static SceneObject With(SceneObject top, SceneObject emblem)
    {
        top.Add(emblem);
        return top;
    }
}
