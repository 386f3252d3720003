using SkiaSharp;

namespace Tarvello;

/// <summary>The hole in the rock that holds the field. All slabs lie over one ground, which comes to light where they are gone.</summary>
internal sealed class MinePit : Graphic
{
    private const float Wall = 20;
    private const float Gap = 7;
    private const float Radius = 20;

    private MineConfig? _look;
    private string _shape = "";

    /// <param name="isOpen">For each cell, row by row, whether it can be dug.</param>
    public void Show(MineConfig look, IEnumerable<bool> isOpen)
    {
        Set(ref _look, look);
        Set(ref _shape, string.Concat(isOpen.Select(static open => open ? 'x' : '.')));
    }

    protected override void Draw(Painter painter, SKRect bounds)
    {
        if (_look is not { } look || !_shape.Contains('x'))
            return;
        var around = new SKRect(bounds.Left - Wall - 4, bounds.Top - Wall - 4, bounds.Right + Wall + 4, bounds.Bottom + Wall + FieldView.Front + 4);
        var ground = PictureStore.Current.Get(look.WindowGraphics, bounds.Height * painter.Scale);
        painter.Cached((nameof(MinePit), _shape, look.WindowGraphics, ground?.UniqueId), around, (canvas, size) =>
        {
            canvas.Translate(Wall + 4, Wall + 4);
            Draw(canvas, look, ground);
        });
    }

    private void Draw(SKCanvas canvas, MineConfig look, SKImage? ground)
    {
        using var wall = Outline(Wall);
        using var hole = Outline(Gap);
        using var round = SKPathEffect.CreateCorner(Radius);
        using var paint = new SKPaint { IsAntialias = true, PathEffect = round, Color = SKColor.Parse(look.WallColor) };
        canvas.DrawPath(wall, paint);
        paint.IsStroke = true;
        (paint.StrokeWidth, paint.Color) = (3.5f, SKColor.Parse(look.BorderColor));
        canvas.DrawPath(wall, paint);

        // The corner effect rounds what is drawn, not what clips: for that the outline has to be round itself.
        (paint.IsStroke, paint.StrokeWidth) = (false, 0);
        using var rounded = paint.GetFillPath(hole) ?? new SKPath();
        canvas.Save();
        canvas.ClipPath(rounded, SKClipOperation.Intersect, antialias: true);
        if (ground != null)
            canvas.DrawImage(ground, SKRect.Create(-6, -6, 568, 752), Sampling.Small);
        using var shade = new SKPaint
        {
            IsAntialias = true, IsStroke = true, StrokeWidth = 34, Color = SKColor.Parse(look.BackgroundColor).WithAlpha(0xD8), PathEffect = round,
            MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 9),
        };
        canvas.Translate(0, 5);
        canvas.DrawPath(hole, shade);
        canvas.Restore();
    }

    /// <summary>Rows and columns of a field have no gaps, so it goes down on one side and up on the other.</summary>
    private SKPath Outline(float margin)
    {
        var rows = Enumerable.Range(0, _shape.Length / FieldView.Columns)
            .Select(row => (Row: row, Cells: _shape.Substring(row * FieldView.Columns, FieldView.Columns)))
            .Where(static row => row.Cells.Contains('x'))
            .Select(static row => (row.Row, Left: row.Cells.IndexOf('x'), Right: row.Cells.LastIndexOf('x') + 1)).ToList();
        using var outline = new SKPathBuilder();
        outline.MoveTo(Right(rows[0].Right), Top(rows[0].Row));
        for (var i = 1; i < rows.Count; i++)
        {
            if (rows[i].Right != rows[i - 1].Right)
                Step(Right(rows[i - 1].Right), Right(rows[i].Right), rows[i].Row, isLowerWider: rows[i].Right > rows[i - 1].Right);
        }

        outline.LineTo(Right(rows[^1].Right), Bottom(rows[^1].Row + 1));
        outline.LineTo(Left(rows[^1].Left), Bottom(rows[^1].Row + 1));
        for (var i = rows.Count - 1; i > 0; i--)
        {
            if (rows[i].Left != rows[i - 1].Left)
                Step(Left(rows[i].Left), Left(rows[i - 1].Left), rows[i].Row, isLowerWider: rows[i].Left < rows[i - 1].Left);
        }

        outline.LineTo(Left(rows[0].Left), Top(rows[0].Row));
        outline.Close();
        return outline.Detach();

        // The wider of two rows decides where the edge between them lies.
        void Step(float from, float to, int row, bool isLowerWider)
        {
            var y = isLowerWider ? Top(row) : Bottom(row);
            outline.LineTo(from, y);
            outline.LineTo(to, y);
        }

        float Left(int column) => (column * FieldView.StepX) - margin;

        float Right(int column) => ((column - 1) * FieldView.StepX) + FieldView.CellWidth + margin;

        float Top(int row) => (row * FieldView.StepY) - margin;

        float Bottom(int row) => (row * FieldView.StepY) + FieldView.Front + margin;
    }
}
