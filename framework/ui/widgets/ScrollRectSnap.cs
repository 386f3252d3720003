/*
 * Snap stops the running tween, runs the layout and works out an offset by walking over the active
 * items and adding up padding, spacing and sizes. Rows, columns and grids each have a walk of
 * their own, and the result goes to the scroll view at once or through a tween. A snap to a child
 * first turns it into an index with GetTargetIndex. The content needs a layout component and there
 * must be an active item, else nothing scrolls.
 */
using System.Numerics;
using Engine;
using OrrisKit.Tweens;

namespace OrrisKit;

/// <summary>Scrolls a chosen item of a list or grid into view, at once or with a short movement.</summary>
public sealed class ScrollRectSnap : Component
{
    internal bool _snapOnStart;
    internal int _startingIndex;
    internal AnimationCurve _curve = Curves.EaseInOut;
    internal float Time = 0.3f;

    /// <summary>Children whose name begins with the prefix are no items.</summary>
    internal bool _neglectSomeChildren;

    internal string _neglectedChildrenPrefix = "_";

    /// <summary>For lists that grow the other way.</summary>
    internal bool _invertContentShiftDirection;

    /// <summary>Holds the items when they are not the content's own children.</summary>
    internal SceneObject? _otherSlotsParent;

    internal bool _isGrid;
    /// <summary>
    /// Also the row count from which PositionInGrid starts to add height. It is used as a divisor,
    /// so it must not be 0.
    /// </summary>
    internal int _numberOfItemsInVerticalRow = 1;

    /// <summary>In a vertical list the item comes to stand in the last of so many rows.</summary>
    internal int _numberOfVisibleRows = 1;

    internal ScrollView? _scroll;

    private Tween? _positionTween;

    public ScrollView? Scroll => _scroll ?? Get<ScrollView>();

    public SceneObject? Content => Scroll?.Content;

    public SceneObject? Viewport => Scroll?.SceneObject;

    public bool IsHorizontal => Scroll?.IsHorizontal == true;

    /// <summary>The height of a grid's cells.</summary>
    public float CellSize => Content?.Get<Grid>()?.CellSize.Y ?? 1;

    public void Setup()
    {
        if (_snapOnStart)
            Snap(_startingIndex);
    }

    /// <param name="onFinish">Not called when another snap takes over.</param>
    public void Snap(int index, bool instant = false, Action? onFinish = null)
    {
        _positionTween?.StopAndDestroy();
        var layout = Content?.Get<LayoutGroup>();
        if (Content != null && layout == null)
            Log.Exception("Content doesn't have layout component");
        if (Scroll is not { } scroll || layout == null || Items(_otherSlotsParent ?? scroll.Content) is not { Count: > 0 } items)
        {
            // Nothing to scroll still counts as finished, so a caller that waits for onFinish goes
            // on.
            onFinish?.Invoke();
            return;
        }

        // A list that was filled in this same frame has no size yet, and could not be scrolled.
        Layout.Run();
        var start = scroll.Offset;
        // A copy of the start, so the axis that is not scrolled keeps its present offset.
        var end = start;
        if (IsHorizontal)
            end.X = PositionInRow(layout, items, index);
        else
            end.Y = _isGrid ? PositionInGrid(layout, items, index) : PositionInColumn(layout, items, index);
        if (instant)
        {
            scroll.Offset = end;
            onFinish?.Invoke();
            return;
        }

        _positionTween = new Tween
        {
            Creator = this,
            Time = Time,
            AnimationCurve = _curve,
            OnDoProgress = progress => scroll.Offset = Vector2.Lerp(start, end, Math.Clamp(progress, 0, 1)),
            OnFinished = onFinish,
        };
        _positionTween.Play();
    }

    public void Snap(SceneObject child, bool instant = false, Action? onFinish = null) => Snap(GetTargetIndex(child), instant, onFinish);

    public int GetTargetIndex(SceneObject target)
    {
        // Counts only active items that are not neglected: with neglecting on and the prefix "_",
        // b has index 1 among _title, a and b.
        var items = Content == null ? [] : Items(Content).Where(item => !IsNeglected(item)).ToList();
        if (items.IndexOf(target) is var index and >= 0)
            return index;
        Log.Error(_neglectSomeChildren
            ? "Can't find target within not neglected childrens, neglected children prefix is: " + _neglectedChildrenPrefix
            : "Can't find target within content childrens.");
        // After the error an unknown target counts as index 0, so a snap to it still scrolls.
        return 0;
    }

    protected override void OnStart()
    {
        if (Content == null)
            Log.Exception("content rect transform is null");
        else
            Setup();
    }

    private static List<SceneObject> Items(SceneObject parent) => [.. parent.Children.Where(static child => child.IsActiveSelf && !child.IsDestroyed)];

    private bool IsNeglected(SceneObject item) => _neglectSomeChildren && item.Name.StartsWith(_neglectedChildrenPrefix, StringComparison.Ordinal);

    /// <summary>
    /// With padding 10, spacing 5, heights of 100 and one visible row, index 2 gives 10 + 2 * 105 =
    /// 220. Inverted it gives 10 - 210 = -200, because the padding keeps its sign.
    /// </summary>
    private float PositionInColumn(LayoutGroup layout, List<SceneObject> items, int index)
    {
        var direction = _invertContentShiftDirection ? -1 : 1;
        var spacing = direction * SpacingOf(layout);
        var y = layout.Padding.Top;
        var counted = 0;
        for (var k = 0; k < items.Count; k++)
        {
            if (k > 0)
                y += spacing;
            if (IsNeglected(items[k]))
            {
                y += spacing;
                continue;
            }

            // Tested before the item's own height is added. An index that no item has, such as -1,
            // never stops the loop, and y ends behind the last item.
            if (counted == index)
                break;
            counted++;
            // The first _numberOfVisibleRows - 1 counted items add no height, only spacing: with
            // two visible rows, index 2 gives 120 instead of 220.
            if (counted >= _numberOfVisibleRows)
                y += direction * items[k].Box.Height;
        }

        return Checked(y, layout);
    }

    private float PositionInRow(LayoutGroup layout, List<SceneObject> items, int index)
    {
        var x = layout.Padding.Left;
        var counted = 0;
        for (var k = 0; k < items.Count; k++)
        {
            if (k > 0)
                x += SpacingOf(layout);
            var isNeglected = IsNeglected(items[k]);
            // The counter moves only for items that are not neglected, as && skips the rest; a
            // neglected one still adds its width.
            if (!isNeglected && counted++ == index)
                break;
            x += items[k].Box.Width * (_invertContentShiftDirection && !isNeglected ? -1 : 1);
        }

        if (x > layout.Box.Width)
            Log.Exception("position from left shouldn't be bigger than widht");
        return x;
    }

    /// <summary>The first rows fit into the view together; only from the row after them on does the grid move.</summary>
    private float PositionInGrid(LayoutGroup layout, List<SceneObject> items, int index)
    {
        var spacing = SpacingOf(layout) * (_invertContentShiftDirection ? -1 : 1);
        var y = layout.Padding.Top;
        var rows = 1;
        // A row boundary adds a step only once enough rows are counted, and not when it falls on
        // index - 1. With 3 to a row, 12 items, padding 10, spacing 5 and cells of 100, index 7
        // stays at 10, index 8 gives 115 and index 11 gives 220.
        for (var i = 1; i < Math.Min(index, items.Count); i++)
        {
            if (i % _numberOfItemsInVerticalRow != 0)
                continue;
            rows++;
            if (i != index - 1 && rows >= _numberOfItemsInVerticalRow)
                y += spacing + CellSize;
        }

        return Checked(y, layout);
    }

    private static float Checked(float y, LayoutGroup layout)
    {
        // Only reports: y is not clamped, and one equal to the height passes.
        if (y > layout.Box.Height)
            Log.Exception("position from top shouldn't be bigger than height");
        return y;
    }

    private static float SpacingOf(LayoutGroup layout) => layout switch
    {
        Line line => line.Spacing,
        Grid grid => grid.Spacing.Y,
        _ => 0,
    };
}
