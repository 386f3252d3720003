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

    private readonly Dictionary<int, SceneObject> _shown = [];
    private readonly Stack<SceneObject> _parked = new();
    private readonly List<float> _lineTops = [0];
    private IReadOnlyList<object> _items = [];
    private ScrollView _scroll = null!;
    private float _knownWidth = -1;
    private float _knownHeight = -1;
    private int? _wantedIndex;

    public required Template Cell { get; init; }

    /// <summary>Height of every cell, when <see cref="HeightOf"/> is not given.</summary>
    public float CellHeight { get; set; } = 100;

    /// <summary>Height of each entry's cell, for lists of unequal ones.</summary>
    public Func<object, float>? HeightOf { get; set; }

    public int Columns { get; set; } = 1;

    public Vector2 Spacing { get; set; }

    public Padding Padding { get; set; }

    public IReadOnlyList<object> Items => _items;

    /// <summary>The cells that exist now, by entry.</summary>
    public IReadOnlyDictionary<int, SceneObject> Cells => _shown;

    /// <summary>Raised when the set of visible cells has changed.</summary>
    public event Action? CellsChanged;

    /// <summary>Shows these entries from the first one.</summary>
    public void RefillFromStart(IEnumerable<object> items)
    {
        Take(items);
        _wantedIndex = null;
        if (IsRunning)
            _scroll.Offset = Vector2.Zero;
        Refresh(all: true);
    }

    /// <summary>Shows these entries with the last one at the lower edge, as chats do.</summary>
    public void RefillFromEnd(IEnumerable<object> items)
    {
        Take(items);
        ScrollTo(_items.Count - 1);
        Refresh(all: true);
    }

    /// <summary>Replaces the entries and stays where the player is.</summary>
    public void Replace(IEnumerable<object> items)
    {
        Take(items);
        Refresh(all: true);
    }

    /// <summary>Gives every visible cell its entry again.</summary>
    public void RefreshCells()
    {
        foreach (var (index, cell) in _shown.ToArray())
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

        Measure();
        Refresh(all: false);
        GoToWanted();
    }

    private void OnScrolled() => Refresh(all: false);

    private void Take(IEnumerable<object> items)
    {
        _items = [.. items];
        if (IsRunning)
            Measure();
    }

    /// <summary>The entry stays wanted until the list has got its final size.</summary>
    private void GoToWanted()
    {
        if (_wantedIndex is not { } index || _items.Count == 0)
            return;
        var line = Math.Clamp(index, 0, _items.Count - 1) / Columns;
        var (top, bottom) = (_lineTops[line], _lineTops[line + 1] - Spacing.Y);
        var offset = _scroll.Offset.Y;
        _scroll.Offset = new Vector2(0, top < offset ? top - Padding.Top : Math.Max(offset, bottom - Box.Height + Padding.Bottom));
    }

    private void Measure()
    {
        _knownWidth = Box.Width;
        _knownHeight = Box.Height;
        _lineTops.Clear();
        var top = Padding.Top;
        _lineTops.Add(top);
        for (var i = 0; i < _items.Count; i += Columns)
        {
            var height = CellHeight;
            if (HeightOf != null)
            {
                height = 0;
                for (var j = i; j < Math.Min(i + Columns, _items.Count); j++)
                    height = Math.Max(height, HeightOf(_items[j]));
            }

            top += height + Spacing.Y;
            _lineTops.Add(top);
        }

        var content = _scroll.Content.Box;
        content.Size = content.Size with { Y = top + Padding.Bottom - (_items.Count > 0 ? Spacing.Y : 0) };
    }

    private void Refresh(bool all)
    {
        if (!IsRunning)
            return;
        var from = LineAt(_scroll.Offset.Y - Beyond) * Columns;
        var to = Math.Min(_items.Count, (LineAt(_scroll.Offset.Y + Box.Height + Beyond) + 1) * Columns);
        var hasChanged = false;
        foreach (var (index, cell) in _shown.ToArray())
        {
            if (index >= from && index < to)
                continue;
            _shown.Remove(index);
            _parked.Push(cell);
            cell.SetActive(false);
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

    private void Fill(SceneObject cell, int index)
    {
        foreach (var listener in cell.GetAll<IListCell>().ToArray())
            listener.ScrollCellIndex(index, _items[index]);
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
