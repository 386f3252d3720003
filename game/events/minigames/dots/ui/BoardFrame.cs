/*
 * Paints a rounded rim with a shadow around the filled cells of a board, holes and odd shapes
 * included. Show takes the board and writes its shape as text, which is the key for the cached
 * picture, so the outline is built anew for a new shape or size. Call Show again when cells become
 * empty or filled.
 */
using OrrisKit.MiniGames.Dots;
using SkiaSharp;

namespace Tarvello.MiniGames;

/// <summary>The rim around all cells of a board, whatever shape they have together.</summary>
internal sealed class BoardFrame : Graphic
{
    /// <summary>
    /// Room around the cells for the rim, which reaches 15 outwards, and for the blurred shadow.
    /// </summary>
    public const float Margin = 40;

    public static readonly SKColor Rim = SKColor.Parse("#4A3393");

    private const float Width = 11;
    private const float Round = 20;

    private static readonly SKColor Edge = SKColor.Parse("#8C70E8");

    private Board? _board;
    private string _shape = "";

    public BoardFrame() => CatchesPointer = false;

    public void Show(Board board)
    {
        _board = board;
        // A 2 by 2 board with one filled cell at (0,0) gives "x- -- ". The space ends a column, so
        // boards of different height cannot share a key.
        _shape = string.Concat(board.GameBoard.Select(column => string.Concat(column.Take(board.Height).Select(static dot => dot is { IsEmpty: false } ? 'x' : '-')) + ' '));
        MarkDirty();
    }

    protected override void Draw(Painter painter, SKRect bounds)
    {
        if (_board is { } board)
            painter.Cached((nameof(BoardFrame), _shape), bounds, (canvas, _) => Draw(canvas, board));
    }

    private static void Draw(SKCanvas canvas, Board board)
    {
        using var outline = new SKPathBuilder();
        for (var x = 0; x < board.Width; x++)
        {
            for (var y = 0; y < board.Height; y++)
            {
                // Row 0 is the lowest, while drawing counts downwards, hence the flip.
                if (board.GetDot(x, y) is { IsEmpty: false })
                    outline.AddRect(SKRect.Create(Margin + (x * CellDot.Pitch), Margin + ((board.Height - 1 - y) * CellDot.Pitch), CellDot.Pitch, CellDot.Pitch));
            }
        }

        using var all = outline.Detach();
        // Merges the squares into one outline; otherwise the lines between neighbouring cells
        // would be stroked and rounded too.
        using var cells = all.Simplify();
        using var round = SKPathEffect.CreateCorner(Round);
        using var shade = new SKPaint
        {
            IsAntialias = true, Color = new SKColor(0, 0, 0, 0x70), MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 8),
            Style = SKPaintStyle.StrokeAndFill, StrokeJoin = SKStrokeJoin.Round, StrokeWidth = Width * 2, PathEffect = round,
        };
        using var rim = new SKPaint
        {
            IsAntialias = true, Color = Edge, Style = SKPaintStyle.StrokeAndFill, StrokeJoin = SKStrokeJoin.Round, StrokeWidth = (Width + 4) * 2, PathEffect = round,
        };
        canvas.Save();
        canvas.Translate(0, 8);
        canvas.DrawPath(cells, shade);
        canvas.Restore();
        // Half of a stroke lies outside the path: first 15 of the lighter edge, then 11 of the rim
        // on top, which leaves 4 of the edge showing.
        canvas.DrawPath(cells, rim);
        (rim.Color, rim.StrokeWidth) = (Rim, Width * 2);
        canvas.DrawPath(cells, rim);
    }
}
