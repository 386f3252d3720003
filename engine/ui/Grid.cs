/*
 * Places children of one size line by line, filling each line from the left before starting the
 * next. A property that really changes marks the group dirty through the base's Set, and the
 * layout pass then calls Arrange. The width decides the columns, and the columns decide the
 * height, so only the height is fitted to the content.
 */
using System.Numerics;

namespace Engine;

/// <summary>Children of one size in lines that break at the group's width.</summary>
public sealed class Grid : LayoutGroup
{
    private Vector2 _cellSize = new(100);
    private Vector2 _spacing;
    private int _columns;
    private Align _align = Align.Start;

    public Vector2 CellSize
    {
        get => _cellSize;
        set => Set(ref _cellSize, value);
    }

    public Vector2 Spacing
    {
        get => _spacing;
        set => Set(ref _spacing, value);
    }

    /// <summary>Fixed number of columns; 0 takes as many as fit.</summary>
    public int Columns
    {
        get => _columns;
        set => Set(ref _columns, value);
    }

    /// <summary>Where the lines stand when the columns leave room at the side.</summary>
    public Align Align
    {
        get => _align;
        set => Set(ref _align, value);
    }

    protected override void Arrange(IReadOnlyList<SceneObject> children)
    {
        var width = Box.Width - Padding.Left - Padding.Right;
        // One spacing is added because the last cell has no gap after it: width 320, cells of 100
        // and spacing 10 give 330.01 / 110, so 3 columns. The 0.01 keeps rounding from losing a
        // column that just fits.
        var columns = _columns > 0 ? _columns : Math.Max(1, (int)((width + _spacing.X + 0.01f) / (_cellSize.X + _spacing.X)));
        var lines = (children.Count + columns - 1) / columns;
        if (FitsContent)
        {
            var height = Padding.Top + Padding.Bottom + (lines * _cellSize.Y) + (Math.Max(0, lines - 1) * _spacing.Y);
            Box.ActualSize = new Vector2(Box.Width, height);
        }

        // Fewer children than columns are aligned by the cells they really fill.
        var inALine = Math.Min(columns, Math.Max(1, children.Count));
        var used = (inALine * _cellSize.X) + ((inALine - 1) * _spacing.X);
        var left = Padding.Left + _align switch { Align.Center => (width - used) / 2, Align.End => width - used, _ => 0 };
        for (var i = 0; i < children.Count; i++)
            Place(children[i], left + (i % columns * (_cellSize.X + _spacing.X)), Padding.Top + (i / columns * (_cellSize.Y + _spacing.Y)), _cellSize);
    }
}
