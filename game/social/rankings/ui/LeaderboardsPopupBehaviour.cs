using System.Numerics;

namespace Tarvello;

/// <summary>The best players: of all time, of this week, in an event, or in the mine.</summary>
public sealed class LeaderboardsPopupBehaviour : UserScoresPopup
{
    private const float PodiumHeight = 658;
    private const int BestOnBlocks = 3;

    private static readonly Dictionary<LeaderboardType, (string Title, string? ScoreType, string Empty)> Kinds = new()
    {
        [LeaderboardType.Unknown] = ("UNKNOWN", null, ""),
        [LeaderboardType.Experience] = ("HALL_OF_FAME", "EXPERIENCE_SCORE_TYPE", "RANKING_EMPTY_EXPERIENCE"),
        [LeaderboardType.WeeklyExperience] = ("WEEKLY_RANKING", "EXPERIENCE_SCORE_TYPE", "RANKING_EMPTY_EXPERIENCE"),
        [LeaderboardType.Event] = ("EVENT_LEADERBOARD", "EVENT_SCORE_TYPE", "RANKING_EMPTY_EVENT"),
        [LeaderboardType.Mine] = ("MINE_GLOBAL", "MINE_SCORE_TYPE", "RANKING_EMPTY_MINE"),
        [LeaderboardType.MineFriendsAndGuild] = ("MINE_FRIENDS_AND_GUILD", "MINE_SCORE_TYPE", "RANKING_EMPTY_MINE"),
    };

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

    private readonly AvatarBehaviour[] _best = [.. Enumerable.Range(0, BestOnBlocks).Select(static _ => new AvatarBehaviour { _isUsedAsOtherPlayerAvatar = true })];
    private readonly OwnPlace _own;
    private readonly Podium _podium;
    private int _lastSeconds = -1;
    private LeaderboardType _leaderboardType;

    private LeaderboardsPopupBehaviour()
        : base(new VirtualList
        {
            Cell = LeaderboardSlotBehaviour.Create, HeightOf = static entry => entry is RankingHead head ? head.Height : RankingPieces.RowHeight, Spacing = new Vector2(0, 8), Padding = new Padding(16, 0, 16, 16),
        })
    {
        (IsTopBarVisible, TakesPlaceOfWorld) = (true, true);
        _podium = new Podium(PaintedLand.Arena, PodiumHeight, [Face(0, 174), Face(1, 122), Face(2, 122)], (88, 144), RankingPieces.Clock(_leaderboardRefreshLabel), Refresh);
        _own = new OwnPlace(_loopScroll, LeaderboardSlotBehaviour.Create());
    }

    public static new SceneObject Create()
    {
        var popup = new LeaderboardsPopupBehaviour();
        var page = GuildPieces.Page("Rankings", popup, "HALL_OF_FAME", Look.List("Scores", popup._loopScroll).Fill(), popup._own.Object);
        RankingPieces.TakeTitle(page.Find("Page")!, popup._leaderboardTitleLabel);
        popup._podium.Object.Add(Look.Tabs("Tabs", popup._tabMenu, (1, "RANKING_THIS_WEEK", 0), (2, "RANKING_ALL_TIME", 0), (3, "RANKING_EVENT", 0)).Size(520, 52).At(Anchor.Top, 0, -82));
        popup._podium.Object.Add(Look.Tabs("Mine Tabs", popup._mineTabMenu, (4, "RANKING_EVERYBODY", 0), (5, "RANKING_FRIENDS", 0)).Size(520, 52).At(Anchor.Top, 0, -82));
        popup._mineTabMenu._settings[0].Button!.OnClick.AddListener(popup.OnClickMineLeaderboards);
        popup._mineTabMenu._settings[1].Button!.OnClick.AddListener(popup.OnClickMineFreindsAndGuildLeaderboards);
        return page;
    }

    public override void Setup(object? parameter)
    {
        _leaderboardType = parameter is LeaderboardType type ? type : LeaderboardType.Unknown;
        SetupHellMineMenu();
        SetupExperienceMenu();
        Refresh();
    }

    public void SetupHellMineMenu() => SetupMenu(_mineTabMenu, _leaderboardType is LeaderboardType.Mine or LeaderboardType.MineFriendsAndGuild, OnMineTabChanged);

    public void SetupExperienceMenu() => SetupMenu(_tabMenu, _leaderboardType is LeaderboardType.Experience or LeaderboardType.WeeklyExperience, OnTabChanged);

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
        GameManager.Backend.Leaderboards.GetLeaderboard(asked, leaderboard =>
        {
            // A late answer must not replace what was chosen meanwhile.
            if (!IsDestroyed && asked == _leaderboardType)
                SetupLeaderboard(leaderboard);
        });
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
        SetupTitle();
        _lastSeconds = -1;
    }

    public override string GetScoreTag() => Kinds[_leaderboardType].ScoreType ?? "";

    public override void SetupTitle() =>
        _leaderboardTitleLabel.Text = GameManager.Language.Get(_leaderboard == null ? "LEADERBOARDS_MISSING" : Kinds[_leaderboard.GetLeaderboardType()].Title);

    private protected override IEnumerable<object> GetRows(List<LeaderboardSlotBehaviour.Config> entries)
    {
        var best = entries.Where(static entry => entry.UserScore.Rank <= BestOnBlocks).Take(BestOnBlocks).ToArray();
        var own = GameManager.Backend.LoggedInUser?.UserId;
        foreach (var (index, (entry, scoreTag, _, _)) in best.Index())
        {
            _best[index].Setup(entry.Avatar, entry.GetFrame());
            _podium.Write(index, entry.NickName, GameManager.Language.Get("LEADERBOARDS_LEVEL", entry.GetCurrentLevel()), LeaderboardSlotBehaviour.WriteScore(entry.Score),
                GameManager.Language.Get(scoreTag!), entry.UserId == own);
        }

        if (_leaderboard == null)
            _podium.Show(0, GameManager.Language.Get("RANKING_FAILED"), mayTryAgain: true);
        else
            _podium.Show(best.Length, GameManager.Language.Get("RANKING_EMPTY"), GameManager.Language.Get(Kinds[_leaderboardType].Empty));
        _podium.Arrive(this);
        var beyond = entries.Find(entry => entry.UserScore.UserId == own && entry.UserScore.Rank > entries.Count);
        _own.Setup(beyond);
        return [_podium.Head, .. entries.Skip(best.Length).Where(entry => entry != beyond), .. _leaderboard == null ? [] : FreePlace.After(entries.Count, BestOnBlocks)];
    }

    protected override void OnUpdate()
    {
        base.OnUpdate();
        var isCounted = _leaderboard is { DontHaveTimer: false };
        _leaderboardRefreshLabel.SceneObject.ChangeActive(isCounted);
        if (!isCounted)
        {
            _leaderboardRefreshLabel.Text = "";
            return;
        }

        var seconds = _leaderboard!.SecondsLeftTillRefresh();
        if (seconds == _lastSeconds)
            return;
        _lastSeconds = seconds;
        _leaderboardRefreshLabel.Text = RankingPieces.WriteTimeLeft(seconds);
    }

    private void SetupMenu(TabMenu menu, bool isShown, Action<int> onTabChanged)
    {
        menu.SceneObject.ChangeActive(isShown);
        if (isShown)
            menu.Setup(onTabChanged, GetTabIdByLeaderboardType(_leaderboardType));
    }

    private SceneObject Face(int place, float size)
    {
        var face = _best[place].Create("Face", size, () => LeaderboardSlotBehaviour.ShowPlayer(_leaderboard?.Ranking.ElementAtOrDefault(place)), hasLevel: false);
        if (place > 0)
            face.Add(Look.Icon(place == 1 ? "medal silver" : "medal bronze", 50, "Medal").At(Anchor.BottomRight, 14, -4));
        return face;
    }
}
