/*
 * Runs a drawer with two tabs, each with its own list, and a foot for claiming all at once. Setup
 * chooses the tab when the drawer opens, then fills button, quests and events; each filling method
 * hides its part if the other tab is selected. Most changes in the game only set _isStale, and
 * OnUpdate refills the quests once _changesAfter has passed. So several changes in one frame cost
 * one refill, and a claimed scroll has time to roll up. OnUpdate also sets the height of the
 * drawer.
 */
using System.Numerics;
using OrrisKit.Tweens;
using SkiaSharp;
using Tarvello.Project.Scripts.UI;

namespace Tarvello;

/// <summary>What there is to do: in this run, and in the events that run beside it.</summary>
public sealed class QuestsPanelBehaviour : MinimizablePopup
{
    private const float HeadHeight = 126;
    private const float FootHeight = 96;
    private const float Gap = 8;
    private const float Sides = 16;
    private const float EventGap = 10;
    /// <summary>
    /// Height kept for the notice when a list is empty.
    /// </summary>
    private const float RoomForNotice = 404;

    internal readonly VirtualList _loopVerticalScroll = new() { Cell = QuestCell.Create, Spacing = new Vector2(0, Gap), Padding = new Padding(Sides, 6, Sides, 12) };
    internal readonly VirtualList _eventQuestsScroll = new() { Cell = EventQuestSlotBehaviour.Create, Spacing = new Vector2(0, EventGap), Padding = new Padding(Sides, 6, Sides, 12) };
    internal readonly ButtonLoader _claimAllButton;
    internal readonly Button _normalQuestTablOverlay;
    internal readonly Button _eventQuestTablOverlay;
    internal readonly SceneObject _nothingToDo = QuietPlace.Quests().Hidden();
    internal readonly SceneObject _noEvents = QuietPlace.Events().Hidden();

    /// <summary>What is said in place of a list.</summary>
    private readonly CanvasGroup _rest = new() { BlocksRaycasts = false };

    private readonly SceneObject _list;
    private readonly SceneObject _eventList;
    private readonly SceneObject _foot;
    private readonly SceneObject _light;
    /// <summary>
    /// Quests that could not be claimed yet at the last refill. SetSlots uses them to see that the
    /// first one has become ready in the meantime.
    /// </summary>
    private readonly HashSet<Quest> _unfinished = [];
    /// <summary>
    /// Worked out when the events are filled in and read by OnUpdate in each frame.
    /// </summary>
    private float _roomForEvents;
    /// <summary>
    /// True until the first Setup after opening. OnDisable sets it again.
    /// </summary>
    private bool _isOpening = true;
    private bool _isEventTabSelected;
    private bool _isMuchToClaim;
    private bool _isStale;
    /// <summary>
    /// Unscaled time before which OnUpdate does not refill the list, because a row is still rolling
    /// up.
    /// </summary>
    private double _changesAfter;

    private QuestsPanelBehaviour()
    {
        (IsTopBarVisible, HideAll) = (true, true);
        _loopVerticalScroll.HeightOf = HeightOf;
        _claimAllButton = new ButtonLoader("QUESTS_CLAIM_ALL", ButtonColor.Ocean, ClaimAllButton) { _iconToSet = TextIcon.Premium };
        _normalQuestTablOverlay = new Button(OnClickNormalQuestsTab) { Look = Look.Tab };
        _eventQuestTablOverlay = new Button(OnClickEventQuestsTab) { Look = Look.Tab };
        _list = Look.List("List", _loopVerticalScroll).Fill(0, HeadHeight, 0, FootHeight);
        _eventQuestsScroll.HeightOf = HeightOfEvent;
        _eventList = Look.List("Event Quests", _eventQuestsScroll).Fill(0, HeadHeight, 0, 0);
        _foot = new SceneObject("Foot", new Panel(Look.Menu)) { new SceneObject("Claim All", _claimAllButton).Size(340, 68).At(Anchor.Center, 0, 2) }.FillBottom(FootHeight);
        _light = new SceneObject("Light", new Mask())
        {
            new SceneObject("Sun") { new Rays(SKColor.Parse("#FFC564").WithAlpha(0xB8), 20, softness: 0.3f).Create().Size(640, 640).At(Anchor.Center) }.Size(10, 10).At(Anchor.Top, 0, -120),
        }.Fill(0, HeadHeight, 0, FootHeight);
    }

    public static SceneObject Create()
    {
        var panel = new QuestsPanelBehaviour();
        return Look.Drawer("Quests", panel, HighestTop,
            panel._light,
            Look.DrawerHead("QUESTS_HEADER", new SceneObject("Eons", new ButtonLoader("RESEARCHES_SHOW_EONS", ButtonColor.Blue, panel.OnClickGoToAges)).Size(160, 50)),
            new SceneObject("Tabs", new Row { Spacing = 8, CrossAlign = Align.Stretch })
            {
                // Each badge leaves out the other kind, so a tab shows only what waits behind it.
                Tab("This Run", "QUESTS_THIS_RUN", panel._normalQuestTablOverlay, new QuestsBadgeBehaviour { IncludeEvents = false }),
                Tab("Events", "QUESTS_EVENTS", panel._eventQuestTablOverlay, new QuestsBadgeBehaviour { IncludeNormalQuests = false }, "events"),
            }.FillTop(54, 64, 16, 16),
            ColumnFoot.Below(panel._list, QuietPlace.Branch()),
            ColumnFoot.Below(panel._eventList, QuietPlace.Branch()),
            panel._list,
            panel._eventList,
            panel._foot,
            new SceneObject("Notices", panel._rest) { panel._nothingToDo.Fill(0, HeadHeight, 0, 0), panel._noEvents.Fill(0, HeadHeight, 0, 0) }.Fill());
    }

    public override void Setup(object? parameter)
    {
        // Select also comes through here. Without this check ChooseTab could overrule the tab that
        // the player has just tapped.
        if (_isOpening)
            ChooseTab();
        _isOpening = false;
        SetupButton();
        SetSlots();
        SetEventSlots();
    }

    public void SetupButton()
    {
        _claimAllButton.UpdatePrice(StringFormat.FormatPremiumCurrency(TarvelLogic.Quests.GetPriceOfClaimAll()));
        // The tab that is already open cannot be pressed; only the other one reacts.
        _normalQuestTablOverlay.IsInteractable = _isEventTabSelected;
        _eventQuestTablOverlay.IsInteractable = !_isEventTabSelected;
    }

    public void SetSlots()
    {
        _isStale = false;
        _list.SetActive(!_isEventTabSelected);
        // With the events open an empty list is used, which switches off the light and the foot
        // without further cases.
        var quests = _isEventTabSelected ? [] : GameManager.Quests.GetAvailable();
        var isReady = quests is [{ IsAbleToBeClaimed: true }, ..];
        _light.SetActive(isReady);
        _nothingToDo.SetActive(!_isEventTabSelected && quests.Count == 0);
        // For a single one it would only cost gems.
        _isMuchToClaim = quests.Count(static quest => quest.IsAbleToBeClaimed) > 1;
        ArrangeFoot();
        // The old rows and _unfinished stay as they are, to be compared when this tab is filled
        // again.
        if (_isEventTabSelected)
            return;
        // The index of the first claimed quest among the old rows, or their count if there is
        // none. It has to be found before Replace discards those rows.
        var claimed = _loopVerticalScroll.Items.TakeWhile(static quest => !((Quest)quest).IsClaimed).Count();
        // The height of the row that is about to vanish. A claimed quest no longer passes the test
        // for a large one, so its place decides: a claimed quest at index 0 lay there as a scroll.
        var gap = claimed < _loopVerticalScroll.Items.Count ? HeightOf((Quest)_loopVerticalScroll.Items[claimed], isLarge: claimed == 0) : 0;
        _loopVerticalScroll.Replace(quests);
        if (gap > 0)
            CloseUp(claimed, gap);
        // Only a quest that was seen unfinished unrolls. After opening the set is empty, so a
        // scroll that was ready beforehand simply lies open.
        if (isReady && _unfinished.Contains(quests[0]))
            First?.Unroll();
        _unfinished.Clear();
        _unfinished.UnionWith(quests.Where(static quest => !quest.IsAbleToBeClaimed));
        // A tap meant for a row must not reach the one that has taken its place in this very frame.
        if (CanvasGroup is { BlocksRaycasts: true } group)
            group.Refresh();
    }

    public void SetEventSlots()
    {
        _eventList.SetActive(_isEventTabSelected);
        // The backend is asked only when the events are selected, and RequireLogin stands before
        // that choice in OnClickEventQuestsTab.
        var quests = _isEventTabSelected ? GameManager.Backend.NewEvents.GetQuests() : [];
        _noEvents.SetActive(_isEventTabSelected && quests.Count == 0);
        if (!_isEventTabSelected)
            return;
        _eventQuestsScroll.Replace(quests);
        // Added up after Replace, because HeightOfEvent looks at the first item of the list to
        // know which one is large. Two events of 100 make 220.
        _roomForEvents = quests.Count == 0 ? RoomForNotice : quests.Sum(quest => HeightOfEvent(quest) + EventGap);
        // A tap meant for a row must not reach the one that has taken its place in this very frame.
        if (CanvasGroup is { BlocksRaycasts: true } group)
            group.Refresh();
    }

    public void ClaimAllButton()
    {
        // Must be read before ClaimAll; afterwards the claimed quests no longer count.
        var count = GameManager.Quests.CountQuestsToClaim();
        if (GameManager.Quests.ClaimAll())
            RewardPopupBehaviour.ShowTogether(GameManager.Language.Get("QUESTS_PAID", count), GameManager.Language.Get("QUESTS_PAID_TEXT"));
        // Who has too few gems was told so.
        else if (GameManager.Pocket.Premium.IsEnough(TarvelLogic.Quests.GetPriceOfClaimAll()))
            AlertManager.Show("QUESTS_ALERT_NOTHING_TO_CLAIM");
    }

    public void OnClickNormalQuestsTab() => Select(isEventTab: false);

    /// <summary>
    /// The tab is selected by the callback, so nothing changes here until the login is settled.
    /// </summary>
    public void OnClickEventQuestsTab() => BottomMenuBehaviour.RequireLogin(OnClickEventQuestsTabInternal);

    public void OnClickEventQuestsTabInternal() => Select(isEventTab: true);

    public void OnClickGoToAges() => GameMaster.PopupManager.Show(PopAbleType.Age);

    protected override void OnEnable()
    {
        base.OnEnable();
        // Only this event can mean a claimed row, so it has its own handler. The others just ask
        // for a refill, and the events are refilled at once.
        Listen(EventManager.OnQuestsStateChanged, OnQuestsStateChanged);
        Listen(EventManager.OnEventsProgressesRefreshed, SetEventSlots);
        Listen(EventManager.OnResearchesStateChanged, MarkStale);
        Listen(EventManager.OnAgeStateChanged, MarkStale);
        Listen(EventManager.OnIncomeStateChanged, MarkStale);
        Listen(Screen.SizeChanged, MarkStale);
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        // A quest that gets done while the drawer is closed must not count as done before the
        // player's eyes at the next opening.
        _unfinished.Clear();
        _isOpening = true;
    }

    /// <summary>As high as what it holds, so that the world stays in sight.</summary>
    protected override void OnUpdate()
    {
        // Folded, only its title is left.
        _rest.Alpha = IsFolded ? 0 : 1;
        // After a claim at second 10 the list keeps its old rows until 10.3, whatever else changes
        // in between.
        if (_isStale && Time.UnscaledNow >= _changesAfter)
            SetSlots();
        // Notices folding and unfolding, which raise no event here. The comparison avoids a new
        // layout in each frame.
        if (_foot.IsActiveSelf != (_isMuchToClaim && !IsFolded))
            ArrangeFoot();
        // Quests count with the height of a plain card: three of them need 3 * (134 + 8) = 426,
        // and what a scroll or longer text needs beyond that is left to scrolling. Events bring
        // their real sum.
        var rows = _isEventTabSelected ? _roomForEvents : _loopVerticalScroll.Items.Count == 0 ? RoomForNotice : _loopVerticalScroll.Items.Count * (QuestCell.Height + Gap);
        SetHeight(Look.MenuHeight + 28 + HeadHeight + (_isMuchToClaim ? FootHeight : 0) + 10 + rows);
    }

    /// <summary>
    /// Without a picture the text fills the tab; with one, both stand side by side in the middle,
    /// and the label is as wide as its text. Equal flexibility gives both tabs the same share of
    /// the row.
    /// </summary>
    private static SceneObject Tab(string name, string tag, Button button, QuestsBadgeBehaviour badge, string? picture = null)
    {
        var text = new SceneObject("Text", new Label("", Look.ButtonText with { Size = 20, Outline = 0 }) { FitsWidth = picture != null }, new TranslatorBehaviour(tag));
        return new SceneObject(name, new Panel(Look.Tab.Normal), button, new LayoutElement { Flexible = 1 })
        {
            picture == null
                ? text.Fill(10, 2, 10, 2)
                : new SceneObject("Middle", new Row { Spacing = 8, FitsContent = true, CrossAlign = Align.Center }) { Look.Icon(picture, 32), text }.Size(0, 50).At(Anchor.Center),
            badge.Create().At(Anchor.TopRight, -4, 8),
        };
    }

    /// <summary>
    /// Null while the list has no cell for its first row, and then nothing unrolls.
    /// </summary>
    private QuestCell? First => _loopVerticalScroll.Cells.GetValueOrDefault(0)?.Get<QuestCell>();

    /// <summary>
    /// Only the first item can be large, and only while it can be claimed, just as
    /// QuestCell.ScrollCellIndex decides it.
    /// </summary>
    private float HeightOf(object quest) =>
        HeightOf((Quest)quest, isLarge: _loopVerticalScroll.Items is [var first, ..] && first == quest && ((Quest)quest).IsAbleToBeClaimed);

    /// <summary>
    /// The width of a row is that of the list without its padding. The cell measures again with its
    /// own width, so the two have to agree.
    /// </summary>
    private float HeightOf(Quest quest, bool isLarge) => QuestCell.HeightOf(quest, _list.Box.Width - Sides - Sides, isLarge);

    private float HeightOfEvent(object quest) =>
        EventQuestSlotBehaviour.HeightOf((EventQuest)quest, isLarge: _eventQuestsScroll.Items is [var first, ..] && first == quest && ((EventQuest)quest).IsAbleToBeClaimed());

    /// <summary>The last one again, unless only the other has a reward waiting: the menu's number promised one.</summary>
    private void ChooseTab()
    {
        // If both kinds or neither have something to claim, the tab stays as it was.
        var (ofRun, ofEvents) = (BadgeActions.NormalQuestsToClaim() > 0, BadgeActions.EventsQuestToClaim() > 0);
        if (ofRun != ofEvents)
            _isEventTabSelected = ofEvents;
    }

    private void Select(bool isEventTab)
    {
        _isEventTabSelected = isEventTab;
        Setup(null);
    }

    /// <summary>The rows below the one that is gone come up.</summary>
    private void CloseUp(int from, float height)
    {
        // The places are copied once, before anything moves. Read anew in each step they would
        // already contain the last shift, and the shifts would add up.
        var rows = _loopVerticalScroll.Cells.Where(cell => cell.Key >= from).Select(static cell => (cell.Value.Box, cell.Value.Box.Position)).ToArray();
        // The first shift comes at once, so that no frame shows the rows in their final place
        // before the tween starts. From the index of the vanished row on, all stand lower by its
        // height and glide up to 0.
        Shift(height);
        new TweenFloat(Shift, height, 0) { Creator = this, Time = Motions.Short, AnimationCurve = Curves.EaseOut, UnscaledTime = true }.Play();

        void Shift(float below)
        {
            foreach (var (row, place) in rows)
                row.Position = place with { Y = place.Y - below };
        }
    }

    /// <summary>Folded, the drawer is as low as its title.</summary>
    private void ArrangeFoot()
    {
        _foot.SetActive(_isMuchToClaim && !IsFolded);
        // List and light reach down to the edge of the drawer when the foot is hidden, and end 96
        // above it otherwise.
        var room = _foot.IsActiveSelf ? FootHeight : 0;
        _list.Fill(0, HeadHeight, 0, room);
        _light.Fill(0, HeadHeight, 0, room);
    }

    private void MarkStale() => _isStale = true;

    /// <summary>The scroll whose reward is taken rolls up before the list closes.</summary>
    private void OnQuestsStateChanged()
    {
        // Set before the early return, so a change that comes during a roll-up is still picked up
        // when the wait is over.
        _isStale = true;
        // While a roll-up runs, a further change neither starts it again nor prolongs the wait.
        if (_isEventTabSelected || Time.UnscaledNow < _changesAfter)
            return;
        foreach (var (index, cell) in _loopVerticalScroll.Cells)
        {
            // The items are still those of the last refill, so a quest claimed since then is found
            // in its old row.
            if (index >= _loopVerticalScroll.Items.Count || _loopVerticalScroll.Items[index] is not Quest { IsClaimed: true })
                continue;
            // Holds back the refill in OnUpdate until the row has finished its animation.
            _changesAfter = Time.UnscaledNow + QuestCell.SecondsToRollUp;
            cell.Get<QuestCell>()!.RollUp();
        }
    }
}
