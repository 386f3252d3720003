using System.Numerics;
using Tarvello.Project.Scripts.UI;

namespace Tarvello;

/// <summary>What is being researched, and what the player could do next, the cheapest first.</summary>
public sealed class ResearchesPanelBehaviour : MinimizablePopup
{
    private const float Gap = 6;
    private const float HeaderHeight = 62;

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
    private int _waiting;
    private float _headRoom;
    private bool _isResearching;

    public ResearchesPanelBehaviour()
    {
        (IsTopBarVisible, HideAll) = (true, true);
        _header = Look.DrawerHead("RESEARCHES_HEADER", new SceneObject("Eons", new ButtonLoader("RESEARCHES_SHOW_EONS", ButtonColor.Blue, ShowAges)).Size(150, 48));
        Lens = ResearchLens.Create(ShowAges, out _lens).FillTop(ResearchLens.Height);
        _list = Look.List("List", _loopVerticalScroll);
        _bot = new AutoresearchBotBehaviour().Create();
    }

    private SceneObject Lens { get; }

    private float Head => _isResearching ? ResearchLens.Height - 28 + Sunk : HeaderHeight;

    private static float RoomForBot => GameManager.Autoresearch.IsActive() ? AutoresearchBotBehaviour.Height : 0;

    /// <summary>In a wide window no world is above the drawer, so the lens lies in it whole.</summary>
    private static float Sunk => RootCanvasBehaviour.IsColumn ? 56 : 0;

    public static SceneObject Create()
    {
        var panel = new ResearchesPanelBehaviour();
        return Look.Drawer("Researches", panel, HighestTop, panel._header, panel._list.Fill(0, HeaderHeight, 0, 0), panel._bot, panel.Lens,
            panel._emptyInfo.Fill(0, HeaderHeight, 0, 0), panel._allDoneInfo.Fill(0, HeaderHeight, 0, 0));
    }

    public override void Setup(object? parameter) => RefreshSlots();

    public void ShowAges() => GameMaster.PopupManager.Show(PopAbleType.Age);

    public void RefreshSlots()
    {
        var researches = GameManager.Researches.GetAbleToBeInvented();
        var running = researches.Find(static research => research.IsInProgress);
        _isResearching = running != null;
        _lens.Show(running);
        _header.SetActive(running == null);
        List<Research> waiting = running == null ? researches : researches.FindAll(research => research != running);
        _waiting = waiting.Count;
        _loopVerticalScroll.CellHeight = ResearchSlotBehaviour.Height;
        _loopVerticalScroll.Replace(waiting);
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

    private void Arrange()
    {
        _headRoom = Head + RoomForBot;
        _bot.FillTop(AutoresearchBotBehaviour.Height, Head);
        _list.Fill(0, _headRoom, 0, 0);
    }

    /// <summary>As high as what it holds, so that the world stays in sight.</summary>
    protected override void OnUpdate()
    {
        var rows = _waiting == 0 ? _isResearching ? 0 : 260 : (_waiting * (_loopVerticalScroll.CellHeight + Gap)) + 6;
        if (_headRoom != Head + RoomForBot)
            Arrange();
        SetHeight(Look.MenuHeight + 28 + _headRoom + rows);
    }

    /// <summary>A tap meant for a row must not reach the one that has taken its place in this very frame.</summary>
    private void KeepFromTaps()
    {
        if (CanvasGroup is { BlocksRaycasts: true } group)
            group.Refresh();
    }
}
