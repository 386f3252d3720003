using System.Numerics;
using OrrisKit.Tweens;
using Tarvello.Project.Scripts.UI;

namespace Tarvello;

/// <summary>What is being researched, and what the player could do next, the cheapest first.</summary>
public sealed class ResearchesPanelBehaviour : MinimizablePopup
{
    private const float Gap = 6;
    private const float HeaderHeight = 62;
    private const float SecondsToGlide = 0.25f;

    internal readonly VirtualList _loopVerticalScroll = new()
    {
        Cell = ResearchSlotBehaviour.Create, CellHeight = ResearchSlotBehaviour.Height, Spacing = new Vector2(0, Gap), Padding = new Padding(12, 0, 12, 10),
    };

    /// <summary>Shown when everything is researched that can be in this eon.</summary>
    internal readonly SceneObject _emptyInfo = QuietPlace.Research("RESEARCHES_EMPTY", "Nothing Left").Hidden();

    /// <summary>Takes its place when no eon is left that could bring more.</summary>
    internal readonly SceneObject _allDoneInfo = QuietPlace.Research("RESEARCHES_ALL_DONE", "All Found Out").Hidden();

    private readonly ResearchLens _lens;
    private readonly SceneObject _header;
    private readonly SceneObject _list;
    private readonly SceneObject _bot;
    private readonly CanvasGroup _headerView = new();
    private readonly CanvasGroup _lensView = new();
    private List<Research> _waiting = [];
    private float _headRoom;
    private bool _isResearching;

    /// <summary>When the lens has gone, the drawer glides: since when, and from which room and height.</summary>
    private double _glide = double.NegativeInfinity;
    private (float Head, float Height) _from;

    public ResearchesPanelBehaviour()
    {
        (IsTopBarVisible, HideAll) = (true, true);
        _header = Look.DrawerHead("RESEARCHES_HEADER", new SceneObject("Eons", new ButtonLoader("RESEARCHES_SHOW_EONS", ButtonColor.Blue, ShowAges)).Size(150, 48));
        Lens = ResearchLens.Create(ShowAges, out _lens).FillTop(ResearchLens.Height);
        _list = Look.List("List", _loopVerticalScroll);
        _bot = new AutoresearchBotBehaviour().Create();
        _header.Add(_headerView);
        Lens.Add(_lensView);
    }

    private SceneObject Lens { get; }

    private float Head => _isResearching ? ResearchLens.Height - 28 + Sunk : HeaderHeight;

    private static float RoomForBot => GameManager.Autoresearch.IsActive() ? AutoresearchBotBehaviour.Height : 0;

    /// <summary>In a wide window no world is above the drawer, so the lens lies in it whole.</summary>
    private static float Sunk => RootCanvasBehaviour.IsColumn ? 56 : 0;

    public static SceneObject Create()
    {
        var panel = new ResearchesPanelBehaviour();
        return Look.Drawer("Researches", panel, HighestTop, panel._header, ColumnFoot.Below(panel._list, QuietPlace.Pool()), panel._list.Fill(0, HeaderHeight, 0, 0), panel._bot, panel.Lens,
            panel._emptyInfo.Fill(0, HeaderHeight, 0, 0), panel._allDoneInfo.Fill(0, HeaderHeight, 0, 0));
    }

    public override void Setup(object? parameter)
    {
        RefreshSlots();
        // A page that opens has nothing to glide from.
        _glide = double.NegativeInfinity;
        Arrange();
    }

    public void ShowAges() => GameMaster.PopupManager.Show(PopAbleType.Age);

    public void RefreshSlots()
    {
        var researches = GameManager.Researches.GetAbleToBeInvented();
        var running = researches.Find(static research => research.IsInProgress);
        var isLeaving = running == null && _lens.Leave();
        // All eyes follow who leaves the lens: until he has landed, everything stays where it is.
        if (isLeaving && !_waiting.Exists(static research => research.IsCompleted))
            return;
        if (!isLeaving)
            ShowLens(running);
        _waiting = researches.FindAll(research => research != running);
        _loopVerticalScroll.CellHeight = ResearchSlotBehaviour.Height;
        _loopVerticalScroll.Replace(_waiting);
        Lens.FillTop(ResearchLens.Height, Sunk);
        Arrange();
        var isMoreToCome = GameManager.Ages.GetNextAge() is { IsComingSoon: false };
        _emptyInfo.SetActive(researches.Count == 0 && isMoreToCome);
        _allDoneInfo.SetActive(researches.Count == 0 && !isMoreToCome);
        KeepFromTaps();
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        Listen(EventManager.OnDeactivateResearchSlot, RefreshSlots);
        Listen(EventManager.OnResearchesStateChanged, RefreshSlots);
        Listen(Screen.SizeChanged, RefreshSlots);
    }

    private void ShowLens(Research? running)
    {
        // What the player has just begun stands there at once.
        if (_isResearching != (running != null))
            (_glide, _from) = (IsRunning && running == null ? Time.UnscaledNow : double.NegativeInfinity, (_headRoom, _normalHeight));
        _isResearching = running != null;
        _lens.Show(running);
    }

    /// <summary>As high as what it holds, so that the world stays in sight.</summary>
    private void Arrange()
    {
        var at = Curves.EaseInOut((float)Math.Min(1, (Time.UnscaledNow - _glide) / SecondsToGlide));
        var rows = _waiting.Count == 0 ? _isResearching ? 0 : 260 : (_waiting.Count * (_loopVerticalScroll.CellHeight + Gap)) + 6;
        var room = Head + RoomForBot;
        var height = float.Lerp(_from.Height, Look.MenuHeight + 28 + room + rows, at);
        room = float.Lerp(_from.Head, room, at);
        // One after the other, for they lie in the same place.
        (_headerView.Alpha, _lensView.Alpha) = _isResearching ? (0, 1) : (Math.Max(0, (2 * at) - 1), Math.Max(0, 1 - (2 * at)));
        _header.SetActive(_headerView.Alpha > 0);
        Lens.SetActive(_lensView.Alpha > 0);
        if (_headRoom != room)
        {
            _headRoom = room;
            _bot.FillTop(AutoresearchBotBehaviour.Height, room - RoomForBot);
            _list.Fill(0, room, 0, 0);
        }

        SetHeight(height);
    }

    protected override void OnUpdate()
    {
        if (_lens.IsLeaving)
            return;
        // What begins by itself tells nobody.
        if (!_isResearching && GameManager.Researches.GetCurrentlyInvented()?.IsAbleToBeResearchedOrInProgress() == true)
            RefreshSlots();
        Arrange();
    }

    /// <summary>A tap meant for a row must not reach the one that has taken its place in this very frame.</summary>
    private void KeepFromTaps()
    {
        if (CanvasGroup is { BlocksRaycasts: true } group)
            group.Refresh();
    }
}
