using System.Numerics;

namespace Engine;

/// <summary>A component of a list's cell that is told which entry the cell shows now.</summary>
public interface IListCell
{
    void ScrollCellIndex(int index, object data);
}

/// <summary>
/// A long list of which only the visible cells exist; cells that leave the view are given to the entries that enter it.
/// Stands on the same object as its <see cref="ScrollView"/>.
/// </summary>
public sealed class VirtualList : Component
{
    private const float Beyond = 80;
    private const float NearEnd = 4;
    private const int MostPasses = 8;

    private readonly Dictionary<int, SceneObject> _shown = [];
    private readonly Stack<SceneObject> _parked = new();
    private readonly List<float> _lineTops = [0];
    private readonly List<object> _items = [];
    // One for each entry, not a number until it was measured.
    private readonly List<float> _heights = [];
    private ScrollView _scroll = null!;
    private float _knownWidth = -1;
    private float _knownHeight = -1;
    // Height of what has not been in view yet. Thousands of texts can't be measured when a chat opens.
    private float? _usualHeight;
    private bool _isMeasuring;
    private bool _isAtEnd;
    private int? _wantedIndex;

    public required Template Cell { get; init; }

    /// <summary>Height of every cell, when <see cref="HeightOf"/> is not given.</summary>
    public float CellHeight { get; set; } = 100;

    /// <summary>Height of each entry's cell, for lists of unequal ones. Asked once for each entry and width of the list, when it comes near the view.</summary>
    public Func<object, float>? HeightOf { get; set; }

    public int Columns { get; set; } = 1;

    public Vector2 Spacing { get; set; }

    public Padding Padding { get; set; }

    /// <summary>Whoever looks at the last entry goes on to the ones that are appended, as in chats.</summary>
    public bool FollowsEnd { get; set; }

    public IReadOnlyList<object> Items => _items;

    /// <summary>The cells that exist now, by entry.</summary>
    public IReadOnlyDictionary<int, SceneObject> Cells => _shown;

    /// <summary>The last entry is in view.</summary>
    public bool IsAtEnd => _wantedIndex is { } index ? index == _items.Count - 1 : _isAtEnd || _items.Count == 0;

    /// <summary>Raised when the set of visible cells has changed.</summary>
    public event Action? CellsChanged;

    /// <summary>Shows these entries from the first one.</summary>
    public void RefillFromStart(IEnumerable<object> items)
    {
        _wantedIndex = null;
        Take(items, areNew: true);
        if (IsRunning)
            _scroll.Offset = Vector2.Zero;
        Refresh(all: true);
    }

    /// <summary>Shows these entries with the last one at the lower edge, as chats do.</summary>
    public void RefillFromEnd(IEnumerable<object> items)
    {
        Take(items, areNew: true);
        ScrollTo(_items.Count - 1);
        Refresh(all: true);
    }

    /// <summary>Replaces the entries and stays where the player is.</summary>
    public void Replace(IEnumerable<object> items)
    {
        Take(items, areNew: false);
        if (IsRunning)
            MeasureView(again: true);
        Refresh(all: true);
    }

    /// <summary>Puts entries behind the others; the player goes on seeing what he sees, unless he follows the end.</summary>
    public void Append(params IEnumerable<object> items)
    {
        var follows = FollowsEnd && IsAtEnd;
        var first = _items.Count;
        _items.AddRange(items);
        _heights.AddRange(Enumerable.Repeat(float.NaN, _items.Count - first));
        if (IsRunning)
        {
            MeasureEntries(first, _items.Count);
            Measure(first);
        }

        if (follows && IsRunning && first > 0 && _wantedIndex == null)
            _scroll.GlideTo(_scroll.Range);
        else if (follows)
            ScrollTo(_items.Count - 1);
        Refresh(all: false);
    }

    /// <summary>Gives every visible cell its entry again.</summary>
    public void RefreshCells()
    {
        foreach (var (index, cell) in _shown.ToArray())
            Fill(cell, index);
    }

    /// <summary>An entry has changed within and may need another height.</summary>
    public void RefreshEntry(int index)
    {
        _heights[index] = float.NaN;
        if (!IsRunning)
            return;
        // A guess would move the end of the list for a moment, and who follows it would be left behind.
        MeasureEntries(index, index + 1);
        MeasureInPlace();
        Refresh(all: false);
        if (_shown.TryGetValue(index, out var cell))
            Fill(cell, index);
    }

    /// <summary>Brings an entry into view.</summary>
    public void ScrollTo(int index)
    {
        _wantedIndex = index;
        if (IsRunning && Box.Height > 0)
            GoToWanted();
    }

    protected internal override void OnCreate() =>
        _scroll = Get<ScrollView>() ?? throw new InvalidOperationException($"The list '{SceneObject.Path}' needs a ScrollView on the same object.");

    protected internal override void OnEnable()
    {
        _scroll.Scrolled += OnScrolled;
        Measure();
        _scroll.Settle();
        GoToWanted();
        Refresh(all: true);
    }

    protected internal override void OnDisable() => _scroll.Scrolled -= OnScrolled;

    protected internal override void OnLateUpdate()
    {
        if (Box.Width == _knownWidth && Box.Height == _knownHeight)
        {
            _wantedIndex = null;
            return;
        }

        if (FollowsEnd && _isAtEnd)
            _wantedIndex ??= _items.Count - 1;
        MeasureInPlace();
        Refresh(all: false);
        GoToWanted();
    }

    private void OnScrolled() => Refresh(all: false);

    /// <param name="areNew">Otherwise those that stay keep the heights that are known of them, so that what lies between them keeps its place.</param>
    private void Take(IEnumerable<object> items, bool areNew)
    {
        var taken = items.ToArray();
        var known = new Dictionary<object, float>();
        for (var i = 0; i < _items.Count && HeightOf != null && !areNew; i++)
            known[_items[i]] = _heights[i];
        _items.Clear();
        _items.AddRange(taken);
        _heights.Clear();
        foreach (var item in taken)
            _heights.Add(known.GetValueOrDefault(item, float.NaN));
        if (!IsRunning)
            return;
        Measure();
        _scroll.Settle();
    }

    /// <summary>The entry stays wanted until the list has got its final size.</summary>
    private void GoToWanted()
    {
        if (_wantedIndex is not { } index || _items.Count == 0)
            return;
        var line = Math.Clamp(index, 0, _items.Count - 1) / Columns;
        // On the way there the list learns how high the entries around it really are.
        for (var pass = 0; pass < MostPasses; pass++)
        {
            MeasureView();
            var (top, bottom) = (_lineTops[line], _lineTops[line + 1] - Spacing.Y);
            var offset = _scroll.Offset.Y;
            _scroll.Offset = new Vector2(0, top < offset ? top - Padding.Top : Math.Max(offset, bottom - Box.Height + Padding.Bottom));
            if (_scroll.Offset.Y == offset)
                return;
        }
    }

    private (int From, int To) EntriesInView() => (
        LineAt(_scroll.Offset.Y - Beyond) * Columns,
        Math.Min(_items.Count, (LineAt(_scroll.Offset.Y + Box.Height + Beyond) + 1) * Columns));

    /// <summary>Measures what comes into view for the first time. What the player sees already stays where it is.</summary>
    /// <param name="again">The entries in view may have changed within.</param>
    private void MeasureView(bool again = false)
    {
        if (HeightOf == null || _isMeasuring)
            return;
        _isMeasuring = true;
        for (var pass = 0; pass < MostPasses; pass++)
        {
            var (from, to) = EntriesInView();
            var seen = LineAt(_scroll.Offset.Y) * Columns;
            while (seen < to && float.IsNaN(_heights[seen]))
                seen++;
            if (!MeasureEntries(from, to, again && pass == 0))
                break;
            MeasureInPlace((seen < to ? seen : from) / Columns);
        }

        _isMeasuring = false;
    }

    /// <returns>Whether any height was not known before.</returns>
    private bool MeasureEntries(int from, int to, bool again = false)
    {
        var hasNew = false;
        for (var i = from; i < to && HeightOf != null; i++)
        {
            var known = _heights[i];
            if (!again && !float.IsNaN(known))
                continue;
            if (!Guard(_ => _heights[i] = HeightOf(_items[i])))
                _heights[i] = CellHeight;
            hasNew |= _heights[i] != known;
        }

        if (hasNew)
            _usualHeight ??= _heights.Where(static height => !float.IsNaN(height)).Average();
        return hasNew;
    }

    /// <summary>Places all lines anew and leaves one, usually that at the upper edge of the view, where it stands.</summary>
    private void MeasureInPlace(int? line = null)
    {
        // Who stands at the top stays there, whatever comes in above what he saw.
        var kept = _scroll.Offset.Y <= 0 ? 0 : line ?? LineAt(_scroll.Offset.Y);
        var top = _lineTops[kept];
        Measure();
        _scroll.Shift(Math.Max(_lineTops[kept] - top, -Math.Max(0, _scroll.Offset.Y)));
        _scroll.Settle();
    }

    private void Measure(int first = 0)
    {
        if (_knownWidth != Box.Width)
        {
            first = 0;
            _usualHeight = null;
            for (var i = 0; i < _heights.Count; i++)
                _heights[i] = float.NaN;
        }

        _knownWidth = Box.Width;
        _knownHeight = Box.Height;
        var line = first / Columns;
        _lineTops.RemoveRange(line + 1, _lineTops.Count - line - 1);
        if (line == 0)
            _lineTops[0] = Padding.Top;
        for (var i = line * Columns; i < _items.Count; i += Columns)
        {
            var height = HeightOf == null ? CellHeight : 0;
            for (var j = i; j < Math.Min(i + Columns, _items.Count) && HeightOf != null; j++)
                height = Math.Max(height, float.IsNaN(_heights[j]) ? _usualHeight ?? CellHeight : _heights[j]);
            _lineTops.Add(_lineTops[^1] + height + Spacing.Y);
        }

        var content = _scroll.Content.Box;
        content.Size = content.Size with { Y = _lineTops[^1] + Padding.Bottom - (_items.Count > 0 ? Spacing.Y : 0) };
    }

    private void Refresh(bool all)
    {
        if (!IsRunning || _isMeasuring)
            return;
        MeasureView();
        _isAtEnd = _scroll.Range.Y - _scroll.Target.Y < NearEnd;
        var (from, to) = EntriesInView();
        var hasChanged = false;
        foreach (var (index, cell) in _shown.ToArray())
        {
            if (index >= from && index < to)
                continue;
            _shown.Remove(index);
            Park(cell);
            hasChanged = true;
        }

        for (var index = from; index < to; index++)
        {
            var isNew = !_shown.TryGetValue(index, out var cell);
            if (isNew)
            {
                cell = _shown[index] = _parked.TryPop(out var parked) ? parked : NewCell();
                hasChanged = true;
            }

            Place(cell!, index);
            if (isNew)
                cell!.SetActive(true);
            if (isNew || all)
                Fill(cell!, index);
        }

        if (hasChanged)
            CellsChanged?.Invoke();
    }

    private SceneObject NewCell()
    {
        var cell = Cell();
        cell.SetActive(false);
        _scroll.Content.Add(cell);
        return cell;
    }

    private void Park(SceneObject cell)
    {
        _parked.Push(cell);
        cell.SetActive(false);
    }

    private void Fill(SceneObject cell, int index)
    {
        foreach (var component in cell.Components.ToArray())
        {
            if (component is IListCell listener)
                component.Guard(_ => listener.ScrollCellIndex(index, _items[index]));
        }
    }

    private void Place(SceneObject cell, int index)
    {
        var width = (Box.Width - Padding.Left - Padding.Right - (Spacing.X * (Columns - 1))) / Columns;
        var line = index / Columns;
        var box = cell.Box;
        box.AnchorMin = box.AnchorMax = new Vector2(0, 1);
        box.Size = new Vector2(width, _lineTops[line + 1] - _lineTops[line] - Spacing.Y);
        var left = Padding.Left + (index % Columns * (width + Spacing.X));
        box.Position = new Vector2(left + (box.Pivot.X * width), -_lineTops[line] - ((1 - box.Pivot.Y) * box.Size.Y));
    }

    private int LineAt(float offset)
    {
        var found = _lineTops.BinarySearch(offset);
        return Math.Clamp(found >= 0 ? found : ~found - 1, 0, Math.Max(0, _lineTops.Count - 2));
    }
}
