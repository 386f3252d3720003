/*
 * Drives a list, drag and drop, a text field and a button through reports to Input, the way a
 * finger, wheel or keyboard would reach them. The constructor starts the runtime with the settings
 * screen, the tests report input, and Steps lets the game run so that it can respond. Runtime,
 * Screen and Input are static, so Dispose shuts the runtime down before another test starts its
 * own.
 */
using System.Numerics;

namespace Tarvello.Tests;

/// <summary>Plays on the real interface with a real pointer.</summary>
public sealed class PointerTests : IDisposable
{
    private readonly SceneObject _screen;

    public PointerTests()
    {
        Runtime.Start();
        Screen.SetPixels(720, 1280);
        _screen = Scenes.Keep(SettingsSamples.New());
        Steps(30);
    }

    public void Dispose() => Runtime.Shutdown();

    [Fact]
    public void AListScrollsUnderTheFingerAndTheWheel()
    {
        var list = _screen.Find("Settings/Slots")!;
        var scroll = list.Get<ScrollView>()!;
        Drag(list.Find("Battery")!.Box.WorldCenter, new Vector2(0, 150));
        Assert.InRange(scroll.Offset.Y, 100, 160);
        Input.ReportWheel(new Vector2(0, -50));
        Steps(90);
        // 0 is the end of the list: the last row must then lie inside the view.
        Assert.Equal(0, scroll.VerticalPosition, 0.01);
        Assert.True(list.Box.Contains(list.Find("Rows")!.Children[^1].Box.WorldCenter));
    }

    [Fact]
    public void AnItemIsDraggedOntoAZoneAndAFieldIsFilled()
    {
        var zone = new DropZone();
        var field = new TextField();
        var item = new SceneObject("Item", new Picture("gift"), new Carried()).Size(80, 80).At(Anchor.TopLeft, 100, -300);
        Scenes.Keep(new SceneObject("Table", new Canvas { OverridesSorting = true, Order = 900 })
        {
            new SceneObject("Zone", new HitArea(), zone).Size(120, 120).At(Anchor.TopRight, -20, -300),
            new SceneObject("Field", field).Size(300, 50).At(Anchor.Top, 0, -200),
            item,
        }.Fill());
        Steps(1);
        Drag(item.Box.WorldCenter, zone.Box.WorldCenter - item.Box.WorldCenter);
        Assert.Same(item, zone.Dropped);

        Tap(field.Box.WorldCenter);
        Input.ReportText("Life!");
        Steps(2);
        Assert.Equal("Life!", field.Text);
    }

    [Fact]
    public void AButtonUnderAHigherCanvasGetsNoTap()
    {
        var taps = 0;
        var button = _screen.Find("Top Bar/Settings")!;
        button.Get<Button>()!.Clicked += () => taps++;
        Tap(button.Box.WorldCenter);
        var cover = Scenes.Keep(new SceneObject("Cover", new Canvas { OverridesSorting = true, Order = 900 }, new HitArea()).Fill());
        // As first sibling the cover would lie below the rest, so only its Order of 900 can keep
        // the tap from the button.
        cover.MakeFirstSibling();
        Tap(button.Box.WorldCenter);
        cover.SetActive(false);
        Tap(button.Box.WorldCenter);
        Assert.Equal(2, taps);
    }

    private static void Tap(Vector2 place)
    {
        // Press and release are reported without a step between them, so the game must notice both
        // in one step.
        Input.ReportPointer(place);
        Input.ReportButton(true);
        Input.ReportButton(false);
        Steps(3);
    }

    private static void Drag(Vector2 from, Vector2 way)
    {
        Input.ReportPointer(from);
        Input.ReportButton(true);
        Steps(1);
        for (var i = 1; i <= 10; i++)
        {
            // A tenth of the way for each step; with i = 10 the finger stands at from + way.
            Input.ReportPointer(from + (way * i / 10));
            Steps(1);
        }

        // The finger rests before it lets go, so the release doesn't follow straight upon
        // movement.
        Steps(10);
        Input.ReportButton(false);
        Steps(2);
    }

    private static void Steps(int count)
    {
        for (var i = 0; i < count; i++)
            Runtime.Step(1 / 60.0);
    }

    private sealed class DropZone : Component, IDrop
    {
        public SceneObject? Dropped { get; private set; }

        public void OnDrop(PointerEvent pointer) => Dropped = pointer.Dragged;
    }

    private sealed class Carried : Component, IDrag, IBeginDrag
    {
        /// <summary>
        /// Otherwise the picture, which follows the finger, would catch the pointer itself and the
        /// zone under it would get no drop.
        /// </summary>
        public void OnBeginDrag(PointerEvent pointer) => Get<Picture>()!.CatchesPointer = false;

        public void OnDrag(PointerEvent pointer) => Box.Position += pointer.Delta;
    }
}
