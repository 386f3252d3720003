/*
 * Builds the tile that lies under one cell of the board. Create makes a chequered fill, four
 * corner pieces and an arrow for the exit, and hands them to the base class through its fields and
 * the Images list. The drawings are cached shapes, and none of the parts catches the pointer, so
 * that presses reach the cells.
 */
using System.Numerics;
using SkiaSharp;

namespace Tarvello.MiniGames;

/// <summary>The ground below one cell. The board's own corners are round.</summary>
internal sealed class CellTile : BoardBackgroundSlotBehaviour
{
    private const float Round = 16;

    private static readonly SKColor[] Chequers = [SKColor.Parse("#23135A"), SKColor.Parse("#2C1B6B")];

    /// <summary>
    /// There is just one drawing, for the upper left corner. The others are that one turned by the
    /// angle given here.
    /// </summary>
    private static readonly (BoardBackgroundSlotComponent Corner, Anchor Place, float Turn)[] Corners =
    [
        (BoardBackgroundSlotComponent.TopLeftCorner, Anchor.TopLeft, 0), (BoardBackgroundSlotComponent.TopRightCorner, Anchor.TopRight, -90),
        (BoardBackgroundSlotComponent.BottomRightCorner, Anchor.BottomRight, 180), (BoardBackgroundSlotComponent.BottomLeftCorner, Anchor.BottomLeft, 90),
    ];

    /// <summary>
    /// The same steps as in CellDot. CellBoard also gives both parents the same position, so each
    /// tile lies exactly under its cell.
    /// </summary>
    protected override Vector2 SingleYMoveVector => new(0, -CellDot.Pitch);

    protected override Vector2 SingleXMoveVector => new(-CellDot.Pitch, 0);

    public static SceneObject Create()
    {
        var ground = new Ground { CatchesPointer = false };
        // Hangs below the tile's lower edge rather than inside it, where the cell would cover it.
        var exit = new SceneObject("Exit", new Drawing(DrawExit) { CatchesPointer = false }).Size(34, 22).At(Anchor.Bottom, 0, -26);
        var tile = new CellTile { _backgroundToColor = ground, _colors = Chequers, _fallingDownIndicator = exit };
        var fill = new SceneObject("Fill", ground).Fill();
        tile.Images.Add(new(BoardBackgroundSlotComponent.Fill, fill));
        var made = new SceneObject("Tile", tile) { fill, exit }.Size(CellDot.Pitch, CellDot.Pitch);
        foreach (var (corner, place, turn) in Corners)
        {
            var image = new SceneObject(corner.ToString(), new Drawing(DrawCorner) { CatchesPointer = false }).Size(Round, Round).At(place);
            // Turned about its middle, the square piece still fills the same place. With another
            // pivot it would swing out of the corner.
            image.PivotAt(0.5f, 0.5f).Box.Rotation = turn;
            tile.Images.Add(new(corner, image));
            made.Add(image);
        }

        return made;
    }

    /// <summary>What a round corner leaves of a square one.</summary>
    private static void DrawCorner(Painter painter, SKRect bounds) => painter.Cached(nameof(DrawCorner), bounds, static (canvas, size) =>
    {
        using var outline = new SKPathBuilder();
        outline.MoveTo(0, 0);
        outline.LineTo(size.Width, 0);
        // The arc runs backwards on a circle twice the size of the piece. In a piece of 16 by 16
        // it goes from (16, 0) to (0, 16), and closing the path at (0, 0) leaves the sliver
        // between the square corner and the round one.
        outline.ArcTo(new SKRect(0, 0, size.Width * 2, size.Height * 2), 270, -90, false);
        outline.Close();
        using var path = outline.Detach();
        // Painted in the colour of the frame's rim, so the piece seems to belong to the frame.
        using var paint = new SKPaint { IsAntialias = true, Color = BoardFrame.Rim };
        canvas.DrawPath(path, paint);
    });

    private static void DrawExit(Painter painter, SKRect bounds) => painter.Cached(nameof(DrawExit), bounds, static (canvas, size) =>
    {
        using var outline = new SKPathBuilder();
        outline.MoveTo(2, 2);
        // An arrow pointing down. In 34 by 22 its corners are (2, 2), (32, 2) and (17, 20); the 2
        // units left free hold the outer half of the 2.4 wide stroke, which would otherwise be cut
        // off.
        outline.LineTo(size.Width - 2, 2);
        outline.LineTo(size.Width / 2, size.Height - 2);
        outline.Close();
        using var path = outline.Detach();
        using var fill = new SKPaint { IsAntialias = true, Color = Look.Gold };
        using var edge = new SKPaint { IsAntialias = true, Color = SKColor.Parse("#8A4A10"), Style = SKPaintStyle.Stroke, StrokeWidth = 2.4f, StrokeJoin = SKStrokeJoin.Round };
        canvas.DrawPath(path, fill);
        canvas.DrawPath(path, edge);
    });

    private sealed class Ground : Graphic
    {
        protected override void Draw(Painter painter, SKRect bounds) => painter.Fill(bounds, Color);
    }
}
