using System.Numerics;
using Engine;

namespace Tarvello.Engine.Tests.Ui;

public class BoxTests
{
    public BoxTests() => Runtime.Start();

    [Fact]
    public void AnchorsPivotsAndOffsetsPlaceARectangle()
    {
        var corner = new SceneObject("corner").Size(100, 50).At(Anchor.TopRight, -20, -10);
        var filled = new SceneObject("filled").Fill(left: 10, top: 20, right: 30, bottom: 40);
        var parent = Scenes.Keep(new SceneObject("parent") { corner, filled }.Size(400, 300).At(Anchor.BottomLeft));
        Assert.Equal(new Vector2(280, 240), Vector2.Transform(Vector2.Zero, corner.Box.ToWorld));
        Assert.Equal(new Vector2(360, 240), filled.Box.ActualSize);
        Assert.Equal(new Vector2(10, 40), Vector2.Transform(Vector2.Zero, filled.Box.ToWorld));
        Assert.Equal((new Vector2(10, 40), new Vector2(-30, -20)), (filled.Box.OffsetMin, filled.Box.OffsetMax));
        parent.Size(800, 300);
        Assert.Equal(new Vector2(680, 240), Vector2.Transform(Vector2.Zero, corner.Box.ToWorld));
        Assert.Equal(760, filled.Box.Width);
        filled.Box.WorldPosition = new Vector2(123, 45);
        Assert.Equal(new Vector2(123, 45), filled.Box.WorldPosition);
    }

    [Fact]
    public void PointsAndDrawingAgreeUnderScaleAndRotation()
    {
        var turned = new SceneObject("turned").Size(100, 40).At(Anchor.Center, 30, 60);
        turned.Box.Rotation = 90;
        turned.Box.Scale = new Vector2(2);
        Scenes.Keep(turned);
        // The upper left corner of the unturned rectangle lies lower left after a quarter turn to the left.
        var corner = Vector2.Transform(new Vector2(0, 40), turned.Box.ToWorld);
        Assert.Equal(new Vector2(390 - 40, 700 - 100), Round(corner));
        var drawn = turned.Box.ToPicture(Screen.Size.Y).MapPoint(0, 0);
        Assert.Equal(new Vector2(corner.X, Screen.Size.Y - corner.Y), Round(new Vector2(drawn.X, drawn.Y)));
        Assert.True(turned.Box.Contains(new Vector2(390, 700 + 99)));
        Assert.False(turned.Box.Contains(new Vector2(390 + 41, 700)));
    }

    [Fact]
    public void RowsColumnsAndGridsArrangeTheirActiveChildren()
    {
        var first = new SceneObject("first").Size(50, 20);
        var off = new SceneObject("off").Size(500, 500).Hidden();
        var rest = new SceneObject("rest", new LayoutElement { Flexible = 1 }).Size(0, 30);
        var row = new SceneObject("row", new Row { Spacing = 10, Padding = new Padding(5) }) { first, off, rest }.Size(200, 40);
        var below = new SceneObject("below").Size(10, 60);
        var column = Scenes.Keep(new SceneObject("column", new Column { FitsContent = true, Spacing = 4 }) { row, below }.Size(300, 0).At(Anchor.TopLeft));
        Runtime.Step(0.1);
        Assert.Equal(new Vector2(300, 104), column.Box.ActualSize);
        Assert.Equal((300 - 10 - 10 - 50, 30), (rest.Box.Width, rest.Box.Height));
        Assert.Equal(5 + 50 + 10, rest.Box.WorldPosition.X - (rest.Box.Width / 2), 0.01);

        off.SetActive(true);
        below.Destroy();
        Runtime.Step(0.1);
        Runtime.Step(0.1);
        Assert.Equal(40, column.Box.Height);

        var grid = new SceneObject("grid", new Grid { CellSize = new Vector2(40), Spacing = new Vector2(10), FitsContent = true }).Size(150, 0);
        for (var i = 0; i < 7; i++)
            grid.Add(new SceneObject($"cell{i}"));
        Scenes.Keep(grid);
        Runtime.Step(0.1);
        Assert.Equal(3 * 40 + 2 * 10, grid.Box.Height);
        Assert.Equal(grid.Children[0].Box.WorldPosition.X, grid.Children[6].Box.WorldPosition.X, 0.01);
    }

    [Fact]
    public void TextsOfAnyLengthStandRightInTheirFirstFrame()
    {
        var text = new SceneObject("text", new Label(string.Join(' ', Enumerable.Repeat("evolution", 40)), TextStyle.Default) { FitsHeight = true });
        var card = new SceneObject("card", new Column { FitsContent = true, Padding = new Padding(10) }) { text };
        var column = Scenes.Keep(new SceneObject("column", new Column { FitsContent = true }) { card }.Size(300, 0).At(Anchor.TopLeft));
        Runtime.Step(0.1);
        Assert.Equal(TextLayout.Get(text.Get<Label>()!.Text, TextStyle.Default, 280).Height, text.Box.Height, 1f);
        Assert.Equal(text.Box.Height + 20, column.Box.Height);
        column.Size(500, 0);
        Runtime.Step(0.1);
        Assert.Equal(TextLayout.Get(text.Get<Label>()!.Text, TextStyle.Default, 480).Height, text.Box.Height, 1f);
        Assert.Equal(text.Box.Height + 20, column.Box.Height);
    }

    private static Vector2 Round(Vector2 v) => new(MathF.Round(v.X, 2), MathF.Round(v.Y, 2));
}
