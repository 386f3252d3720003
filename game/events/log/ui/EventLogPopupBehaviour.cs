/*
 * Lists an event's log in a scrolling list of rows, newest first. The popup keeps its lines oldest
 * first; Setup replaces them, a received line is appended, and Fill turns them into entries in
 * reverse order. The list hands each entry to a row through ScrollCellIndex, which chooses the
 * small or large leaf and fits stem, foot and ant to the row's index. Opening also unfolds the
 * rows one after another, while later lines appear without that.
 */
using System.Numerics;
using OrrisKit.Tweens;

namespace Tarvello;

/// <summary>All lines of an event's log on one plant, the youngest leaf at the top.</summary>
public sealed class EventLogPopupBehaviour : PopableObject
{
    private const float SecondsBetweenLeaves = 0.03f;

    private static readonly SoundSource Page = new("page");

    private readonly List<IEventLogLine> _logs = [];
    private readonly VirtualList _parent;

    private EventLogPopupBehaviour()
    {
        (IsBottomMenuVisible, TakesPlaceOfWorld) = (false, true);
        _parent = new VirtualList
        {
            Cell = EventLogRow.Create,
            HeightOf = static entry => ((EventLogRow.Entry)entry).IsNewest ? EventLogRow.LargeHeight : EventLogRow.Height,
            Padding = new Padding(0, 10, 0, 40),
        };
    }

    public static SceneObject Create()
    {
        var popup = new EventLogPopupBehaviour();
        var screen = Look.Place("Event Log", popup, "EVENT_LOG_HEADER",
            new SceneObject("Dusk", new Panel(Look.Night)) { new SceneObject("Meadow", new Cover("things/leafcutters/dusk", 720 / 1280f)).Fill() });
        screen.Find("Content")!.Fill(0, 96, 0, 0);
        screen.Find("Content")!.Add(Look.List("Lines", popup._parent).Fill());
        return screen;
    }

    /// <param name="parameter">The lines as they came, the oldest first.</param>
    public override void Setup(object? parameter)
    {
        _logs.Clear();
        // The lines are copied, so adding one later leaves the caller's list as it was. A
        // parameter of another type gives an empty log.
        _logs.AddRange(parameter as IEnumerable<IEventLogLine> ?? []);
        Fill();
        Page.Play();
        // Runs after Fill, since the cells must hold the new entries first. Row 0 starts at once,
        // row 2 after 0.06 seconds.
        foreach (var (index, row) in _parent.Cells)
            row.Get<EventLogRow>()!.Unfold(index * SecondsBetweenLeaves);
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        Listen(EventManager.OnEventLogReceived, line =>
        {
            // The first line tells which event this log belongs to; an empty log has none to
            // compare with and therefore ignores news.
            if (_logs.Count == 0 || _logs[0].EventId != line.EventId)
                return;
            _logs.Add(line);
            Fill();
        });
    }

    /// <summary>
    /// Indexes are given before the reversal: of three lines, index 2 is the newest and 0 the
    /// oldest. A single line is both, so it gets the large leaf and the foot.
    /// </summary>
    private void Fill() => _parent.Replace(_logs.Select((line, index) => new EventLogRow.Entry(line, index == _logs.Count - 1, index == 0)).Reverse());
}

/// <summary>One leaf, and its piece of the stem.</summary>
internal sealed class EventLogRow : Component, IListCell
{
    public const float Height = 82;
    public const float LargeHeight = 148;

    private const float SecondsToUnfold = 0.25f;
    private const float AntsSpeed = 20;
    private const float AntsWay = 150;

    private readonly EventLogBehaviour _small = new(false, 20) { _showTime = true };
    private readonly EventLogBehaviour _large = new(true, 25) { _showTime = true };
    private readonly Drawing _stem;
    private readonly SceneObject _ant = Ant.Create(72, isWalking: true).PivotAt(0.5f, 0);

    /// <summary>Below the oldest leaf the stem goes down into the grass, however far that is.</summary>
    private readonly SceneObject _foot = new SceneObject("Foot", new Drawing(PlantArt.DrawFoot) { CatchesPointer = false }).Size(20, 1400);

    private Pace _pace = new(20);
    private Tween? _growth;
    private float _edge;
    private int _row;

    private EventLogRow()
    {
        _large.Leaf.IsYoung = true;
        _stem = new Drawing((painter, bounds) =>
        {
            // The stem is cached by its row in the bend, not by the list index: index 0 has its
            // own end piece, 1 to 12 follow the bend, and 13 uses the picture of 1 again.
            var row = RowOf(_row);
            painter.Cached((nameof(EventLogRow), row), bounds, (canvas, size) => PlantArt.DrawRow(canvas, size, row));
        }) { CatchesPointer = false };
    }

    public static SceneObject Create()
    {
        var row = new EventLogRow();
        return new SceneObject("Line", row)
        {
            new SceneObject("Stem", row._stem).Fill(), row._foot,
            row._small.Create("Leaf").PivotAt(0, 0.5f), row._large.Create("Youngest Leaf").PivotAt(0, 0.5f).Fill(44, 14, 34, 14),
            row._ant,
        };
    }

    /// <summary>The leaf grows out of the stem.</summary>
    public void Unfold(float delay)
    {
        if (!IsRunning)
            return;
        // Closes the leaf right away, otherwise it would stand open until its delay is over.
        Grow(0);
        _growth = new TweenFloat(Grow, 0, 1)
        {
            Creator = this, Delay = delay, Time = SecondsToUnfold, UnscaledTime = true, AnimationCurve = Curves.EaseOut, OnFinished = () => Grow(1),
        };
        _growth.Play();
    }

    public void ScrollCellIndex(int index, object data)
    {
        // A row may be given another entry later, so each visible state is set both ways here and
        // nothing is left from the last one.
        var entry = (Entry)data;
        _row = index;
        _stem.Redraw();
        _foot.SetActive(entry.IsOldest);
        // The foot is 20 wide, so 10 less centres it on the stem's lower end; it starts 2 above
        // the row's bottom to leave no gap.
        _foot.At(Anchor.TopLeft, PlantArt.StemAt(RowOf(index), 1) - 10, -(entry.IsNewest ? LargeHeight : Height) + 2);
        _small.SceneObject.SetActive(!entry.IsNewest);
        _large.SceneObject.SetActive(entry.IsNewest);
        (entry.IsNewest ? _large : _small).Setup(entry.Line);
        // No two leaves beside each other are equally long; which one it is follows from the line alone.
        var length = (int)(entry.Line.Timestamp % 5);
        // The leaf starts 38 to the right of the stem's middle at half the row's height, so it
        // follows the bend. A length of 2 leaves 38 free on the right.
        var left = PlantArt.StemAt(RowOf(index), 0.5f) + 38;
        _small.SceneObject.Fill(left, 9, 22 + (length * 8), 9);
        _ant.SetActive(!entry.IsNewest && length == 2);
        _edge = -40 - (length * 8);
        // Places the ant for its new row at once instead of waiting for the next due update.
        Walk();
    }

    protected override void OnUpdate()
    {
        if (_ant.IsActiveSelf && _pace.IsDue())
            Walk();
    }

    protected override void OnDisable()
    {
        // Stopping the growth midway would leave a narrow leaf without text, so it is opened fully
        // for its next showing.
        _growth?.StopAndDestroy(dontInvokeOnFinishDelegate: true);
        Grow(1);
    }

    /// <summary>Something is written only on a leaf that has opened.</summary>
    private void Grow(float share)
    {
        foreach (var leaf in (ReadOnlySpan<EventLogBehaviour>)[_small, _large])
        {
            // Create sets the pivot at the left edge, so the width grows away from the stem.
            leaf.Box.Scale = new Vector2(share, 1);
            leaf._logText.SceneObject.SetActive(share >= 1);
        }
    }

    /// <summary>The ant goes along the leaf's edge and comes back.</summary>
    private void Walk()
    {
        // One round is 300 long and takes 15 seconds. At 100 the ant is 50 short of the edge and
        // heading for it; at 200 it is 50 short again, but mirrored and on its way back. Adding
        // the row sets ants in different rows apart.
        var way = (float)((Time.UnscaledNow + _row) * AntsSpeed % (2 * AntsWay));
        var isBack = way > AntsWay;
        _ant.At(Anchor.TopRight, _edge - (isBack ? way - AntsWay : AntsWay - way), 28);
        _ant.PivotAt(0.5f, 0).Box.Scale = new Vector2(isBack ? -1 : 1, 1);
    }

    /// <summary>The stem repeats itself, but for its end.</summary>
    private static int RowOf(int index) => index == 0 ? 0 : 1 + ((index - 1) % PlantArt.Bend);

    internal sealed record Entry(IEventLogLine Line, bool IsNewest, bool IsOldest);
}
