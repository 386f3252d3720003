using System.Numerics;
using Engine;
using SkiaSharp;
using static Tarvello.Engine.Tests.Player;

namespace Tarvello.Engine.Tests.Ui;

/// <summary>Things carried out of a list on the left to places on the right.</summary>
public class DragTests
{
    private readonly ScrollView _list;
    private readonly SceneObject _icon;
    private readonly List<string> _told = [];

    public DragTests()
    {
        Runtime.Start();
        var thing = new Draggable { Cargo = "sword" };
        thing.Carried += isCarried => _told.Add(isCarried ? "lifted" : "down");
        _icon = new SceneObject("icon", thing, new Drawing(static (painter, bounds) => painter.Fill(bounds, SKColors.Red))).Size(100, 100).At(Anchor.TopLeft);
        _list = new ScrollView { Content = new SceneObject("things") { _icon }.Size(200, 3000) };
        Scenes.Keep(new SceneObject("list", _list, new Mask(), new HitArea()).Size(200, 400).At(Anchor.BottomLeft));
        var outer = Place("bag", _ => true);
        outer.Size(300, 400).At(Anchor.BottomRight);
        outer.Add(Place("shield", static cargo => cargo is "shield").Size(100, 100).At(Anchor.TopRight));
        Scenes.Keep(outer);
    }

    [Fact]
    public void AcrossTheListLiftsAndAlongTheListScrolls()
    {
        Drag(new Vector2(50, 350), new Vector2(0, 40));
        Frames(60);
        Assert.Empty(_told);
        Assert.True(_list.Offset.Y >= 40);
        _list.Offset = Vector2.Zero;
        PressAt(new Vector2(50, 350));
        MoveTo(new Vector2(80, 352));
        MoveTo(new Vector2(300, 200));
        // The copy is seen where no mask of the list lets it.
        using (var shot = SceneRenderer.Shot())
        using (var pixels = SKBitmap.FromImage(shot))
            Assert.Equal(SKColors.Red, pixels.GetPixel(300, (int)Screen.Size.Y - 200));
        Release();
        Frames(60);
        Assert.Equal(["lifted", "down"], _told);
        Assert.Equal(0, _list.Offset.Y);
        Assert.Null(Scenes.Root.Find("Carried"));
    }

    [Fact]
    public void PlacesHearOnlyOfWhatTheyAcceptAlsoWhenItsRowIsGone()
    {
        PressAt(new Vector2(50, 350));
        MoveTo(new Vector2(80, 350));
        _icon.Destroy();
        MoveTo(new Vector2(500, 100));
        MoveTo(new Vector2(300, 100));
        MoveTo(new Vector2(700, 380));
        Release();
        Frames(2);
        Assert.Equal(["lifted", "bag True", "bag False", "bag True", "bag False", "bag takes sword", "down"], _told);
        Assert.Null(Scenes.Root.Find("Carried"));
    }

    private SceneObject Place(string name, Func<object, bool> accepts) => new(name, new HitArea(),
        new DropPlace(cargo => _told.Add($"{name} takes {cargo}")) { Accepts = accepts, Hovered = isOver => _told.Add($"{name} {isOver}") });
}
