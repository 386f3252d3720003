/*
 * Runs the daily screen: the sun's way with its chests, the score, the countdown and the list of
 * tasks in two tabs. Setup rebuilds all of it from GameManager.DailyTasks and serves opening, tab
 * changes and DailyTaskChanged alike. Lesser state changes only mark the rows stale, and OnUpdate
 * refreshes them. A claimed task takes a slower path: OnTaskClaimed sends its sun flying,
 * SetupTopBar moves bar and score when it lands, and Fold then closes the gap in the list.
 */
using System.Globalization;
using System.Numerics;
using OrrisKit.Tweens;

namespace Tarvello;

/// <summary>The tasks of the day under the sun's way, on which the chests stand.</summary>
public sealed class DailyTasksPanel : PopableObject
{
    /// <summary>
    /// Counted from the screen's upper edge, like ContentTop, which Create subtracts to place the
    /// sheet inside the content.
    /// </summary>
    private const float SkyHeight = 648;
    private const float TabsHeight = 54;
    private const float SmallestProgress = 0.035f;
    private const float SecondsToFold = 0.2f;
    private const double FoldsAfter = 0.34;

    /// <summary>The next row comes up below the finger, which didn't mean it.</summary>
    private const double SecondsOfCare = 0.25;

    /// <summary>
    /// A pointer that has moved at least this far from the claiming tap is taken as meant, even
    /// within the time of care.
    /// </summary>
    private const float FarEnough = 24;

    /// <summary>From the screen's upper edge to the place of the content, and from its left one.</summary>
    private const float ContentTop = Look.TopBarHeight + 88;
    private const float ContentLeft = 16;

    internal readonly Label _timerLabel = new("", Look.Heading with { Size = 21, Align = TextAlign.Center, SmallestSize = 14 }) { FitsWidth = true };
    internal readonly Label _scoreText = new("", Look.Floating with { Size = 96, Outline = 8, Shadow = 5 });
    internal readonly VirtualList _scrollRect = new()
    {
        Cell = DailyTaskSlotBehaviour.Create, CellHeight = DailyTaskSlotBehaviour.Height, Spacing = new Vector2(0, 8), Padding = new Padding(0, 0, 0, 16),
    };
    internal readonly SunsWay _progressBar = new() { CatchesPointer = false };

    private readonly CountingLabel _score;
    private readonly ButtonLoader _all;
    private readonly ButtonLoader _pinned;
    private readonly List<DailyMilestoneBehaviour> _milestones = [];
    private readonly SceneObject _chests = new SceneObject("Chests").Fill();
    private readonly SceneObject _nothing = QuietPlace.DailyTasks().Hidden();
    private readonly SceneObject _noPins = Look.Empty("pin", "DAILY_TASKS_NO_PINS", "No Pins").Hidden();
    private Vector2 _finger;
    private double _takesTapsFrom;

    /// <summary>Whoever closed the calendar finds today's present here.</summary>
    private readonly SceneObject _present = Look.IconButton("Present", "calendar", static () => Screens.Open(PopAbleType.DailyCalendar), Look.Orange, 40).Hidden();
    private bool _isShowingPinnedQuests;
    private bool _isStale;
    /// <summary>
    /// Starts at a value that no countdown shows, so the first update writes the label even when 0
    /// seconds are left.
    /// </summary>
    private int _lastSeconds = -1;

    private DailyTasksPanel()
    {
        (IsTopBarVisible, HideAll) = (true, true);
        _score = new CountingLabel(_scoreText, static score => Math.Round(score).ToString("0", CultureInfo.InvariantCulture)) { Seconds = 0.6f };
        _all = new ButtonLoader("DAILY_TASKS_ALL", ButtonColor.Tab, OnClickShowAllQuests);
        _pinned = new ButtonLoader("DAILY_TASKS_PINNED", ButtonColor.Tab, OnClickShowPinnedQuests);
    }

    /// <summary>A row has just come up below a finger that rests.</summary>
    internal bool IsTapByChance => Time.UnscaledNow < _takesTapsFrom && Vector2.Distance(_finger, Input.PointerPosition) < FarEnough;

    private static DailyTasks Tasks => GameManager.DailyTasks;

    public static SceneObject Create()
    {
        var panel = new DailyTasksPanel();
        return Look.Place("Daily Tasks", panel, "DAILY_TASKS_HEADER",
            new SceneObject("Evening") { new SceneObject("Picture", new Picture("things/daily/evening")).Size(960, 672).At(Anchor.Top) },
            new SceneObject("Day") { panel._progressBar.Create("Way").At(Anchor.Bottom), panel._chests }.Size(720, 364 + 26).At(Anchor.Top),
            panel._present.Size(64, 60).At(Anchor.TopLeft, 0, 73),
            new SceneObject("Score", panel._scoreText, panel._score).Size(400, 110).At(Anchor.Top, 0, -188),
            new SceneObject("Time Left", new Panel(Look.Plaque with { Corners = 22 }), new Row { FitsContent = true, Padding = new Padding(30, 0), CrossAlign = Align.Stretch })
            {
                new SceneObject("Text", panel._timerLabel),
            }.Size(0, 44).At(Anchor.Top, 0, -310),
            new SceneObject("Tasks", new Panel(Look.Sheet))
            {
                new SceneObject("Tabs", new Row { Spacing = 8, CrossAlign = Align.Stretch })
                {
                    new SceneObject("All", panel._all, new LayoutElement { Flexible = 1 }),
                    new SceneObject("Pinned", panel._pinned, new LayoutElement { Flexible = 1 }) { Look.Icon("pin", 27).At(Anchor.Center, -84, 1) },
                }.FillTop(TabsHeight, 16, ContentLeft, ContentLeft),
                Look.List("List", panel._scrollRect).Fill(ContentLeft, TabsHeight + 32, ContentLeft, 0),
                panel._nothing, panel._noPins,
            }.Fill(-ContentLeft, SkyHeight - ContentTop, -ContentLeft, -16));
    }

    public override void Setup(object? parameter)
    {
        // Puts out the badge's exclamation mark, which compares this with the start of the day. As
        // each refresh passes here, a new day that begins while the screen is open counts as seen
        // too.
        GameMaster.Settings.DailyTaskViewTimestamp = Timer.ServerTimestamp();
        SetupButtons();
        SetupScroll();
        SetupChests();
        SetupProgressBar();
        SetScore();
        ShowPresent();
    }

    public void SetupButtons()
    {
        // The tab being shown is the disabled one, so only the other can be tapped.
        _all.IsEnabled = _isShowingPinnedQuests;
        _pinned.IsEnabled = !_isShowingPinnedQuests;
    }

    public void SetupScroll()
    {
        var tasks = TasksToShow();
        _scrollRect.RefillFromStart(tasks);
        // Each tab has its own sign for an empty list, and at most one of the two shows. Fold
        // repeats this pair, since its list may have become empty.
        _nothing.SetActive(tasks.Count == 0 && !_isShowingPinnedQuests);
        _noPins.SetActive(tasks.Count == 0 && _isShowingPinnedQuests);
    }

    public void SetupProgressBar()
    {
        _progressBar.IsEvent = Tasks.IsEventRewardCollectingActive;
        // The lower limit keeps the sun a little way in at the start: a progress of 0 is drawn as
        // 0.035, half as 0.5, and anything above the maximum as 1. It rolls there only while the
        // panel is fully opaque; otherwise, or without a canvas group, it is placed at once.
        _progressBar.Show(Math.Clamp((float)Tasks.Progress / GameManager.Config.DailyTasksMaxProgress, SmallestProgress, 1), isRolling: CanvasGroup?.Alpha == 1);
    }

    public void SetScore()
    {
        if (CanvasGroup?.Alpha == 1)
            _score.CountTo(Tasks.GetCollectedDailyPoints());
        else
            _score.Write(Tasks.GetCollectedDailyPoints());
    }

    public void SetupTopBar()
    {
        SetupProgressBar();
        SetScore();
    }

    public void Refresh() => Setup(null);

    public void OnClickShowPinnedQuests() => Show(isPinned: true);

    public void OnClickShowAllQuests() => Show(isPinned: false);

    protected override void OnEnable()
    {
        base.OnEnable();
        Listen(EventManager.OnDailyTaskClaimed, OnTaskClaimed);
        // A new day, or a chest.
        Listen(EventManager.DailyTaskChanged, Refresh);
        // Only a mark, so that many changes between two updates cost one refresh of the rows.
        Listen(EventManager.DailyTaskStateChanged, _ => _isStale = true);
        Listen(EventManager.OnUserRefreshed, ShowPresent);
    }

    protected override void OnUpdate()
    {
        base.OnUpdate();
        if (_isStale)
        {
            // Cleared before the refresh, so that a change reported during it is kept for the next
            // update.
            _isStale = false;
            _scrollRect.RefreshCells();
        }

        // Counted by the clock that ends the day, also where the device's own is wrong.
        var seconds = Timer.DailyResetSecondsLeft(true);
        // The label is written only when the second changes, not at every update. Its choice
        // between the two texts is renewed at the same pace.
        if (seconds == _lastSeconds)
            return;
        _lastSeconds = seconds;
        // What is not claimed by then is gone.
        var text = Tasks.IsAnyDailyTaskAbleToBeClaimed() || Tasks.IsAnyMilestoneAbleToBeClaimed() ? "DAILY_TASKS_CLAIM_TODAY" : "DAILY_RESET_IN_TIMER";
        _timerLabel.Text = GameManager.Language.Get(text, IconStringGetter.GetIcon(TextIcon.Clock), StringFormatter.TimeWithSymbols(seconds));
    }

    /// <summary>Its sun flies to the one on the way, and the row folds up when it has left.</summary>
    private void OnTaskClaimed()
    {
        // Only rows that exist as cells are searched, and the list still holds the claimed task,
        // since it is not replaced before Fold. An index beyond the list is passed over. Without a
        // match the default pair has no value, and the plain refresh below takes over.
        var claimed = _scrollRect.Cells
            .FirstOrDefault(cell => cell.Key < _scrollRect.Items.Count && ((DailyTask)_scrollRect.Items[cell.Key]).IsClaimed).Value?.Get<DailyTaskSlotBehaviour>();
        if (claimed == null)
        {
            Refresh();
            return;
        }

        // A pending refresh would run Setup on this row and bring back the sun that is about to
        // leave it.
        _isStale = false;
        claimed.GiveSun(_progressBar.Sun, SetupTopBar);
        // The care that starts here lasts 0.34 + 0.2 + 0.25 = 0.79 seconds: the wait, the folding
        // and a moment after it.
        RoutineInvoker.RunAfterSeconds(FoldsAfter, Fold);
        (_finger, _takesTapsFrom) = (Input.TapPosition, Time.UnscaledNow + FoldsAfter + SecondsToFold + SecondsOfCare);
    }

    private void Fold()
    {
        var gone = _scrollRect.Items.Count(static task => ((DailyTask)task).IsClaimed);
        // The panel may have closed during the wait, or a refresh may already have taken the
        // claimed rows out. Then there is no gap to close.
        if (!IsRunning || gone == 0)
            return;
        // Must be counted before Replace, while the claimed row is still in the list. Its index is
        // where the first row below it moves up to.
        var first = _scrollRect.Items.TakeWhile(static task => !((DailyTask)task).IsClaimed).Count();
        var tasks = TasksToShow();
        _scrollRect.Replace(tasks);
        _nothing.SetActive(tasks.Count == 0 && !_isShowingPinnedQuests);
        _noPins.SetActive(tasks.Count == 0 && _isShowingPinnedQuests);
        // Read after Replace, so these are the final places. ToArray fixes them: read lazily, each
        // Shift would start from places already shifted, and the rows would drift away.
        var rows = _scrollRect.Cells.Where(cell => cell.Key >= first).Select(static cell => (cell.Value.Box, cell.Value.Box.Position)).ToArray();
        // The 8 is the list's Spacing and has to change with it. If the second of four tasks is
        // claimed, the rows from index 1 on start 106 + 8 = 114 lower and slide up to their
        // places.
        var height = gone * (DailyTaskSlotBehaviour.Height + 8);
        // Done once by hand, so the rows don't stand at their final places before the tween takes
        // its first step.
        Shift(height);
        new TweenFloat(Shift, height, 0) { Creator = this, Time = SecondsToFold, AnimationCurve = Curves.EaseOut, UnscaledTime = true }.Play();

        void Shift(float below)
        {
            foreach (var (row, place) in rows)
                row.Position = place with { Y = place.Y - below };
        }
    }
    private void ShowPresent() => _present.SetActive(GameManager.DailyLoginCalendar.IsPresentWaiting);

    private void Show(bool isPinned)
    {
        // Set before Setup, because the tabs, the list and the signs for an empty list all read it
        // there.
        _isShowingPinnedQuests = isPinned;
        Setup(null);
    }

    private List<DailyTask> TasksToShow()
    {
        var tasks = _isShowingPinnedQuests ? Tasks.GetPinnedTasksForDisplay() : Tasks.GetAllTasksForDisplay();
        tasks.Sort();
        return tasks;
    }

    /// <summary>Each where its score lies on the way.</summary>
    private void SetupChests()
    {
        // Chests are made when there are too few and never removed; those beyond the current count
        // are only hidden and can be used again. A score above the day's maximum is held at share
        // 1, the right end of the way.
        var milestones = Tasks.GetMilestones();
        while (_milestones.Count < milestones.Count)
        {
            var made = DailyMilestoneBehaviour.Create();
            _chests.Add(made);
            _milestones.Add(made.Get<DailyMilestoneBehaviour>()!);
        }

        foreach (var (index, chest) in _milestones.Index())
        {
            chest.SceneObject.SetActive(index < milestones.Count);
            if (index < milestones.Count)
                chest.Show(milestones[index], index, milestones.Count, (float)Math.Min(1, milestones[index].RequiredScore / GameManager.Config.DailyTasksMaxProgress));
        }
    }
}
