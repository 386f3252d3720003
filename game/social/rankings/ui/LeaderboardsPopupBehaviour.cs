/*
 * Shows a ranking as a podium for the first three with a scrolling list beneath. Setup takes the
 * type to open with, chooses scene and tabs, and Refresh asks the backend. An answer goes to
 * SetupLeaderboard, which has the list filled; GetRows writes the podium on the way and leaves
 * _ownEntry for the player's own place. The ranking of friends and guild comes by a request of its
 * own and is wrapped as a Leaderboard to join the same path. _leaderboardType is what was chosen,
 * _leaderboard what was answered, null while waiting or after a failure.
 */
using SkiaSharp;

namespace Tarvello;

/// <summary>The best players: of all time, of this week, in an event, or in the mine.</summary>
public sealed class LeaderboardsPopupBehaviour : UserScoresPopup
{
    private const float PodiumHeight = 782;
    private const float TitleAbove = 122;
    private const float TabsAbove = 196;
    private const float Sun = 190;
    private const float SunHeight = 306;
    private const float SunReach = 560;
    private const int BestOnBlocks = 3;

    /// <summary>
    /// Language keys for the title and for the reason shown when nobody is ranked. Refresh reads it
    /// by the chosen type, so a new type needs an entry here.
    /// </summary>
    private static readonly Dictionary<LeaderboardType, (string Title, string Empty)> Kinds = new()
    {
        [LeaderboardType.Unknown] = ("UNKNOWN", ""),
        [LeaderboardType.Experience] = ("HALL_OF_FAME", "RANKING_EMPTY_EXPERIENCE"),
        [LeaderboardType.WeeklyExperience] = ("WEEKLY_RANKING", "RANKING_EMPTY_EXPERIENCE"),
        [LeaderboardType.Event] = ("EVENT_LEADERBOARD", "RANKING_EMPTY_EVENT"),
        [LeaderboardType.Mine] = ("MINE_GLOBAL", "RANKING_EMPTY_MINE"),
        [LeaderboardType.MineFriendsAndGuild] = ("MINE_FRIENDS_AND_GUILD", "RANKING_EMPTY_MINE"),
    };

    /// <summary>
    /// The keys are the tab ids given to Look.Tabs in Create: 1 to 3 in the first menu, 4 and 5 in
    /// the mine's. Both places must agree.
    /// </summary>
    private static readonly OrderedDictionary<int, LeaderboardType> Tabs = new()
    {
        [1] = LeaderboardType.WeeklyExperience,
        [2] = LeaderboardType.Experience,
        [3] = LeaderboardType.Event,
        [4] = LeaderboardType.Mine,
        [5] = LeaderboardType.MineFriendsAndGuild,
    };

    internal readonly Label _leaderboardRefreshLabel = new();
    internal readonly TabMenu _tabMenu = new();
    internal readonly TabMenu _mineTabMenu = new();

    /// <summary>
    /// Indexed by place from 0. Face builds them into the podium once, and GetRows refills them for
    /// each ranking.
    /// </summary>
    private readonly AvatarBehaviour[] _best = [.. Enumerable.Range(0, BestOnBlocks).Select(static _ => new AvatarBehaviour { _isUsedAsOtherPlayerAvatar = true })];
    private readonly OwnPlace _own;

    /// <summary>Who digs is honoured where he digs.</summary>
    private readonly SceneObject _mine = PaintedLand.Mine.Place(Lantern());
    private readonly Podium _podium;
    private LeaderboardSlotBehaviour.Config? _ownEntry;
    /// <summary>
    /// The seconds last written on the clock; -1 makes OnUpdate write them anew.
    /// </summary>
    private int _lastSeconds = -1;
    private LeaderboardType _leaderboardType;

    /// <summary>
    /// The podium is itself an entry of the list, so it scrolls with the rows. HeightOf gives it
    /// its own 782 and other entries Stratum.Height.
    /// </summary>
    private LeaderboardsPopupBehaviour()
        : base(new VirtualList
        {
            Cell = LeaderboardSlotBehaviour.Create, HeightOf = static entry => entry is RankingHead head ? head.Height : Stratum.Height,
        })
    {
        (IsTopBarVisible, TakesPlaceOfWorld) = (true, true);
        // Index 0 is the block in the middle, so the largest face comes first. The crown floats at
        // 30 for the turf + 249 for the block + 144 = 423.
        _podium = new Podium(PaintedLand.Arena, PodiumHeight, [Face(0, 174), Face(1, 122), Face(2, 122)], (88, 144),
            (SkyLamp.Sun(Sun, "#FFD682", SunReach), SunHeight), _leaderboardRefreshLabel, Refresh);
        // Somebody looks on.
        var guest = new SceneObject("Guest", new StandingPicture { Id = "things/party/dinosaur", CatchesPointer = false })
            .Size(330, 313).At(Anchor.Bottom, 372, 44).PivotAt(0.5f, 0);
        guest.Box.Scale = new System.Numerics.Vector2(-1, 1);
        _podium.Scene.Add(guest);
        _podium.Object.Add(_mine.Fill());
        // Added last, the mine would cover the blocks. At index 1 it lies just above the podium's
        // scene and behind lights and blocks.
        _mine.SiblingIndex = 1;
        _own = new OwnPlace(_loopScroll, LeaderboardSlotBehaviour.Create());
    }

    public static new SceneObject Create()
    {
        var popup = new LeaderboardsPopupBehaviour();
        var ground = new SceneObject("Ranking", new Drawing(static (painter, bounds) => painter.Cached("Rankings", bounds, DrawDepths)))
        {
            new SceneObject("Places", new MenuRoom()) { Look.List("Scores", popup._loopScroll).Fill(), popup._own.Object }.Fill(0, 0, 0, Look.MenuHeight),
        };
        var page = Look.Place("Rankings", popup, "HALL_OF_FAME", ground);
        // They scroll away with the podium.
        page.Find("Page/Header/Title")!.Destroy();
        popup._leaderboardTitleLabel.Style = Look.Title with { Outline = 4 };
        popup._podium.Object.Add(new SceneObject("Title", popup._leaderboardTitleLabel).FillTop(72, TitleAbove, 150, 150));
        popup._podium.Object.Add(Look.Tabs("Tabs", popup._tabMenu, (1, "RANKING_THIS_WEEK", 0), (2, "RANKING_ALL_TIME", 0), (3, "RANKING_EVENT", 0))
            .Size(520, 52).At(Anchor.Top, 0, -TabsAbove));
        popup._podium.Object.Add(Look.Tabs("Mine Tabs", popup._mineTabMenu, (4, "RANKING_EVERYBODY", 0), (5, "RANKING_FRIENDS", 0)).Size(520, 52).At(Anchor.Top, 0, -TabsAbove));
        // These clicks load the mine's rankings, because OnMineTabChanged only notes the type.
        // Setting 0 is tab 4, setting 1 is tab 5.
        popup._mineTabMenu._settings[0].Button!.OnClick.AddListener(popup.OnClickMineLeaderboards);
        popup._mineTabMenu._settings[1].Button!.OnClick.AddListener(popup.OnClickMineFreindsAndGuildLeaderboards);
        return page;
    }

    public override void Setup(object? parameter)
    {
        // Anything but a LeaderboardType opens as Unknown, for which neither menu is shown.
        _leaderboardType = parameter is LeaderboardType type ? type : LeaderboardType.Unknown;
        var isMine = _leaderboardType is LeaderboardType.Mine or LeaderboardType.MineFriendsAndGuild;
        _mine.SetActive(isMine);
        _podium.Scene.SetActive(!isMine);
        SetupHellMineMenu();
        SetupExperienceMenu();
        Refresh();
    }

    public void SetupHellMineMenu() => SetupMenu(_mineTabMenu, _leaderboardType is LeaderboardType.Mine or LeaderboardType.MineFriendsAndGuild, OnMineTabChanged);

    /// <summary>
    /// Opened for an event, the popup shows no tabs. An event chosen by tab 3 keeps them, since
    /// OnTabChanged does not set up the menus again.
    /// </summary>
    public void SetupExperienceMenu() => SetupMenu(_tabMenu, _leaderboardType is LeaderboardType.Experience or LeaderboardType.WeeklyExperience, OnTabChanged);

    /// <summary>
    /// Searches Tabs backwards, from type to id: WeeklyExperience gives 1. A type without a tab
    /// gives 0 and a warning; SetupMenu asks only for types that have one.
    /// </summary>
    public int GetTabIdByLeaderboardType(LeaderboardType type)
    {
        foreach (var (id, tab) in Tabs)
        {
            if (tab == type)
                return id;
        }

        Log.Warning("Didn't found id for type: " + type);
        return 0;
    }

    public void Refresh()
    {
        var asked = _leaderboardType;
        // What stood there belongs to another ranking.
        var isAnswered = false;
        // With null the clock stops and a click on a face finds nobody until the answer is there.
        _leaderboard = null;
        GameManager.Backend.Leaderboards.GetLeaderboard(asked, leaderboard =>
        {
            // A late answer must not replace what was chosen meanwhile.
            isAnswered = true;
            if (!IsDestroyed && asked == _leaderboardType)
                SetupLeaderboard(leaderboard);
        });
        // The backend may answer within the call itself. Then the ranking already stands, and the
        // waiting state below would wipe it out.
        if (isAnswered)
            return;
        _leaderboardTitleLabel.Text = GameManager.Language.Get(Kinds[asked].Title);
        _podium.Wait();
        _own.Setup(null);
        _loopScroll.RefillFromStart([_podium.Head, .. FreePlace.Earth()]);
    }

    public void OnTabChanged(int tab)
    {
        _leaderboardType = Tabs[tab];
        Refresh();
    }

    public void OnMineTabChanged(int tab) => _leaderboardType = Tabs[tab];

    public void OnClickMineLeaderboards()
    {
        _leaderboardType = LeaderboardType.Mine;
        SetupHellMineMenu();
        Refresh();
    }

    /// <summary>
    /// The type changes only once the ranking is there, so a missing answer leaves the shown one in
    /// place. No timer belongs to this ranking, hence dontHaveTimer.
    /// </summary>
    public void OnClickMineFreindsAndGuildLeaderboards() => GameManager.Backend.HellMine.GetSortedMiniRanking(ranking =>
    {
        if (IsDestroyed || ranking == null)
            return;
        _leaderboardType = LeaderboardType.MineFriendsAndGuild;
        SetupHellMineMenu();
        SetupLeaderboard(new Leaderboard(new LeaderboardModel { Type = "MineFriendsAndGuild", Ranking = ranking, NextRefreshTs = 999999999 }, dontHaveTimer: true));
    });

    public void SetupLeaderboard(Leaderboard? leaderboard)
    {
        _leaderboard = leaderboard;
        Setup();
        // Must follow Setup, as GetRows finds _ownEntry and OwnPlace looks it up among the list's
        // items. Rank 3 already stands on a block and gives null; rank 4 gets the row.
        _own.Setup(_ownEntry is { UserScore.Rank: > BestOnBlocks } ? _ownEntry : null);
        SetupTitle();
        _lastSeconds = -1;
    }

    /// <summary>
    /// An event's own name comes first, then the text for a failed answer, then the title of the
    /// type that was answered.
    /// </summary>
    public override void SetupTitle() =>
        _leaderboardTitleLabel.Text = _leaderboard?.Event?.Name
            ?? GameManager.Language.Get(_leaderboard == null ? "LEADERBOARDS_MISSING" : Kinds[_leaderboard.GetLeaderboardType()].Title);

    private protected override IEnumerable<object> GetRows(List<LeaderboardSlotBehaviour.Config> entries)
    {
        // Take holds ties to the three blocks: of ranks 1, 2, 3, 3 the fourth entry becomes a row.
        // Skip below relies on the best standing at the front of the entries.
        var best = entries.Where(static entry => entry.UserScore.Rank <= BestOnBlocks).Take(BestOnBlocks).ToArray();
        var own = GameManager.Backend.LoggedInUser?.UserId;
        foreach (var (index, (entry, _, type, _)) in best.Index())
        {
            _best[index].Setup(entry.Avatar, entry.GetFrame());
            _podium.Write(index, entry.NickName, GameManager.Language.Get("LEADERBOARDS_LEVEL", entry.GetCurrentLevel()), LeaderboardSlotBehaviour.WriteScore(entry.Score),
                RankingPieces.SignOf(type) ?? "", entry.UserId == own);
        }

        if (_leaderboard == null)
            _podium.Show(0, GameManager.Language.Get("RANKING_FAILED"), mayTryAgain: true);
        else
            _podium.Show(best.Length, GameManager.Language.Get("RANKING_EMPTY"), GameManager.Language.Get(Kinds[_leaderboardType].Empty));
        // Only after Show, because Arrive moves just those blocks and the crown that are active.
        _podium.Arrive(this);
        // The player's entry may be appended from far below: with 101 entries and rank 250 he is
        // left out of the rows, for he does not follow the one before him. _ownEntry still holds
        // him, so his own place shows him instead.
        var beyond = entries.Find(entry => entry.UserScore.UserId == own && entry.UserScore.Rank > entries.Count);
        _ownEntry = entries.Find(RankingPieces.IsOwn);
        return [_podium.Head, .. entries.Skip(best.Length).Where(entry => entry != beyond),
            .. _leaderboard == null ? FreePlace.Earth() : FreePlace.After(entries.Count, BestOnBlocks)];
    }

    protected override void OnUpdate()
    {
        base.OnUpdate();
        // False for a null leaderboard too, so the clock is hidden while waiting and after a
        // failure.
        var isCounted = _leaderboard is { DontHaveTimer: false };
        _leaderboardRefreshLabel.SceneObject.Parent!.ChangeActive(isCounted);
        if (!isCounted)
        {
            _leaderboardRefreshLabel.Text = "";
            return;
        }

        var seconds = _leaderboard!.SecondsLeftTillRefresh();
        // Runs at every update, but the text is written only when the number of seconds changes.
        if (seconds == _lastSeconds)
            return;
        _lastSeconds = seconds;
        _leaderboardRefreshLabel.Text = RankingPieces.WriteTimeLeft(seconds);
    }

    private static SceneObject Lantern() => new SceneObject("Lantern", new LampMotion(LampLife.Sways))
    {
        new Glow(SKColor.Parse("#FFBE46").WithAlpha(0xE8)).Create(460).At(Anchor.Bottom, 0, 40 - 460),
        new SceneObject("Cord", new Panel(SKColor.Parse("#3A2412")) { CatchesPointer = false }).Size(3, 170).At(Anchor.Top),
        new SceneObject("Lamp", new PaintedThing { Id = "things/mine/yellow-lantern", CatchesPointer = false }).Size(2, 2).At(Anchor.Top, 0, -150),
    }.Size(80, 380).At(Anchor.Top, 196, 0);

    /// <summary>Beyond the list's ends: above is sky, below is nothing but earth.</summary>
    private static void DrawDepths(SKCanvas canvas, SKSize size)
    {
        // Earth covers everything first, then sky the upper half: of a height of 1000 the first
        // 500.
        canvas.Clear(Stratum.Deepest);
        using var sky = new SKPaint { Color = PaintedLand.Arena.Above };
        canvas.DrawRect(0, 0, size.Width, size.Height / 2, sky);
    }

    private void SetupMenu(TabMenu menu, bool isShown, Action<int> onTabChanged)
    {
        menu.SceneObject.ChangeActive(isShown);
        if (isShown)
            menu.Setup(onTabChanged, GetTabIdByLeaderboardType(_leaderboardType));
    }

    private SceneObject Face(int place, float size)
    {
        // The ranking is read at the click, not when the face is built, so one face serves each
        // ranking in turn. An empty place gives null, which ShowPlayer ignores.
        var face = _best[place].Create("Face", size, () => LeaderboardSlotBehaviour.ShowPlayer(_leaderboard?.Ranking.ElementAtOrDefault(place)), hasLevel: false);
        // The first place has the crown instead of a medal.
        if (place > 0)
            face.Add(Look.Icon(place == 1 ? "medal silver" : "medal bronze", 50, "Medal").At(Anchor.BottomRight, 14, -4));
        return face;
    }
}
