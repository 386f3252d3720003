/*
 * Checks how reported pointer input becomes presses, clicks, drags and drops. Tests put objects
 * into the running scene with Scenes.Keep, report positions and button states through Input, and
 * let Runtime.Step work them off; Tap does this for a click in one place. Listener components
 * write what they are told into the shared list _heard, so that the order across several objects
 * can be compared. Other tests count the clicks of real buttons, and there the run time that
 * passes between two taps decides what counts.
 */
using System.Numerics;
using Engine;

namespace Tarvello.Engine.Tests.Pointer;

public class PointerTests
{
    /// <summary>
    /// xUnit makes a new instance for each test case, so this list starts empty and the constructor
    /// starts the runtime anew.
    /// </summary>
    private readonly List<string> _heard = [];

    public PointerTests() => Runtime.Start();

    [Fact]
    public void AHigherCanvasTakesTheTapWhereverItStandsInTheTree()
    {
        // The popup is the earlier sibling and both fill the same place, so the tap lies on both.
        // The popup gets it through its canvas order of 120, not through its place in the tree.
        var popup = new SceneObject("popup", new Listener("popup", _heard), new Canvas { OverridesSorting = true, Order = 120 }).Fill();
        Scenes.Keep(new SceneObject("interface") { popup, new SceneObject("button", new Listener("button", _heard)).Fill() }.Fill());
        Tap(100, 100);
        Assert.Equal(["popup down", "popup up", "popup click"], _heard);
        _heard.Clear();
        // The order stays at 120, but a group that doesn't block raycasts lets the tap through to
        // the button beneath.
        popup.Add(new CanvasGroup { BlocksRaycasts = false });
        Tap(100, 100);
        Assert.Equal(["button down", "button up", "button click"], _heard);
    }

    [Fact]
    public void WhatIsNotDrawnWhereItStandsGetsNoPointer()
    {
        var camera = new WorldCamera();
        var canvas = new Canvas { OverridesSorting = true, Order = 5 };
        // The sign has a canvas with an order of its own, and even that must not lift it out of
        // the offscreen view: the creature is found, neither sign nor actor.
        Scenes.Keep(new SceneObject("stage", new OffscreenView()) { new SceneObject("actor", new HitArea()).Fill(), new SceneObject("sign", new HitArea(), canvas).Fill() }.Fill());
        var world = Scenes.Keep(new SceneObject("world", camera) { new SceneObject("creature", new HitArea()).Fill() }.Fill());
        Assert.Equal("creature", HitTest.Find(new Vector2(50, 50))?.Name);
        // Only the camera goes off. The world stays active, as the last assertion makes sure, and
        // yet its creature can't be found any more.
        camera.IsEnabled = false;
        Assert.Null(HitTest.Find(new Vector2(50, 50)));
        Assert.True(world.IsActive);
    }

    [Fact]
    public void ADragIsNoClickAndEndsWithADropOnWhatLiesBelow()
    {
        Scenes.Keep(new SceneObject("zone", new Listener("zone", _heard)).Size(100, 100).At(Anchor.BottomRight));
        var item = Scenes.Keep(new SceneObject("item", new Listener("item", _heard)).Size(100, 100).At(Anchor.BottomLeft));
        Input.ReportPointer(new Vector2(50, 50));
        Input.ReportButton(true);
        Runtime.Step(0.02);
        // From here on the item can't be hit, so the release at 680 finds the zone. The item still
        // hears the drag, which belongs to the object that was pressed.
        item.Get<Listener>()!.CatchesPointer = false;
        // Going from 50 to 55 is too short to begin a drag. 300 brings "begin" and the first
        // "drag", 680 the second, so three moves give two drags.
        foreach (var x in new[] { 55, 300, 680 })
        {
            Input.ReportPointer(new Vector2(x, 50));
            Runtime.Step(0.02);
        }

        Input.ReportButton(false);
        Runtime.Step(0.02);
        // The order counts: the pressed object hears "up", then the zone its drop, and only then
        // does the drag end. There is no "item click".
        Assert.Equal(["item down", "item begin", "item drag", "item drag", "item up", "zone drop", "item end"], _heard);

        item.Get<Listener>()!.CatchesPointer = true;
        Input.ReportPointer(new Vector2(50, 50));
        Input.ReportButton(true);
        Runtime.Step(0.02);
        Input.ReportPointer(new Vector2(300, 50));
        Runtime.Step(0.02);
        // An object switched off in the middle of its drag must still hear the end, or whatever it
        // began would stay open.
        item.SetActive(false);
        Input.ReportButton(false);
        Runtime.Step(0.02);
        Assert.Equal("item end", _heard[^1]);
    }

    [Fact]
    public void AReleaseElsewhereIsHeardByThePressedObjectButIsNoClick()
    {
        Scenes.Keep(new SceneObject("button", new Listener("button", _heard)).Size(100, 100).At(Anchor.BottomLeft));
        Input.ReportPointer(new Vector2(50, 50));
        // All reports come before the first step. The press must still count at 50, 50, although
        // the pointer is already at 500, 500 when the runtime gets to it.
        Input.ReportButton(true);
        Input.ReportPointer(new Vector2(500, 500));
        Input.ReportButton(false);
        Runtime.Step(0.02);
        Runtime.Step(0.02);
        Assert.Equal(["button down", "button begin", "button drag", "button up", "button end"], _heard);
    }

    /// <summary>Hardly anybody holds a mouse still while he clicks.</summary>
    [Theory]
    [InlineData(400, 15, 15, "click")]
    [InlineData(400, 90, 10, "click")]
    [InlineData(400, 0, 30, "drag")]
    [InlineData(400, 200, 0, "")]
    [InlineData(100, 0, 30, "click")]
    public void AShakyClickInAListIsAClick(float rows, float x, float y, string expected)
    {
        var clicks = 0;
        // On the screen the button covers x 0 to 120 and y 140 to 200. The list is 200 high, so
        // rows of 400 can be scrolled and rows of 100 can't.
        var list = new ScrollView { Content = new SceneObject("rows") { new SceneObject("buy", new HitArea(), new Button(() => clicks++)).Size(120, 60).At(Anchor.TopLeft) }.Size(200, rows) };
        Scenes.Keep(new SceneObject("list", list, new HitArea()).Size(200, 200).At(Anchor.BottomLeft));
        // The second vector is the way, not the goal. 90, 10 ends at 100, 160, still on the
        // button; 200, 0 ends at 210, 150, beside it, and does nothing. 0, 30 scrolls the long
        // list, but clicks in the short one, which has nowhere to go.
        Player.Drag(new Vector2(10, 150), new Vector2(x, y));
        Assert.Equal(expected, clicks > 0 ? "click" : list.Offset.Y > 0 ? "drag" : "");
    }

    [Fact]
    public void ADragEndsWhereTheFingerWas()
    {
        var slider = new Slider();
        Scenes.Keep(new SceneObject("slider", slider, new HitArea()).Size(100, 20).At(Anchor.BottomLeft));
        Input.ReportPointer(new Vector2(10, 10));
        Input.ReportButton(true);
        Runtime.Step(0.02);
        Input.ReportPointer(new Vector2(50, 10));
        Runtime.Step(0.02);
        // The last move and the release fall into the same frame. The slider must take 90 of its
        // 100 units before the drag ends, and not stay at 0.5.
        Input.ReportPointer(new Vector2(90, 10));
        Input.ReportButton(false);
        Runtime.Step(0.02);
        Assert.Equal(0.9f, slider.Value);
    }

    /// <summary>Eight taps, a fifth of a second apart.</summary>
    [Theory]
    [InlineData("CREATE", 8)]
    [InlineData("a lamp that lights", 1)]
    [InlineData("a switch", 3)]
    [InlineData("a reward", 8)]
    [InlineData("LATER until it is RESEARCH", 4)]
    public void AQuickSecondTapDoesOnlyWhatTheFirstDid(string kind, int expected)
    {
        var clicks = 0;
        Button? button = null;
        // The variable is declared before, because the lambda uses the button it is being passed
        // to.
        button = new Button(() =>
        {
            // The increment stands first in the condition, so clicks are counted for every kind,
            // while only the lamp gets a new look from its own click.
            if (++clicks > 0 && kind == "a lamp that lights")
                button!.Look = new ControlLook(new PanelStyle());
        }) { IsMeantOnce = kind == "a switch", TakesEveryTap = kind == "a reward" };
        Scenes.Keep(new SceneObject(kind, new HitArea(), button).Fill());
        for (var i = 0; i < 8; i++)
        {
            // For the first four taps the button can't be used. At the fifth it can and looks
            // different, but that change came from no click, so taps 4 to 7 all count.
            if (kind.StartsWith("LATER", StringComparison.Ordinal))
                (button.IsInteractable, button.Look) = (i >= 4, i == 4 ? new ControlLook(new PanelStyle()) : button.Look);
            Tap(100, 100);
            // Tap itself takes 0.04 seconds, which makes 0.2 from one tap to the next. The
            // switch's 3 clicks fit taps 0, 3 and 6: 0.4 seconds are too soon for it, 0.6 are
            // enough.
            Runtime.Step(0.16);
        }

        Assert.Equal(expected, clicks);
    }

    [Fact]
    public void WhoeverTapsUntilAButtonCanBeUsedIsHeardAtOnce()
    {
        var clicks = 0;
        var button = new Button(() => clicks++) { IsInteractable = false };
        Scenes.Keep(new SceneObject("world", new Listener("world", _heard)) { new SceneObject("CREATE", new HitArea(), button).Size(200, 200).At(Anchor.BottomLeft) }.Fill());
        Tap(400, 400);
        for (var i = 0; i < 4; i++)
        {
            Runtime.Step(0.16);
            // The taps for i = 0 and 1 meet a button that can't be used. They must not start a
            // wait, so those for 2 and 3 both count.
            button.IsInteractable = i >= 2;
            Tap(100, 100);
        }

        Assert.Equal(2, clicks);
    }

    /// <summary>A page comes up under the finger. The same when a gamepad's choice has gone elsewhere by itself, but not when the finger has.</summary>
    [Fact]
    public void WhatComesUnderATappingFingerWaits()
    {
        var clicks = new List<string>();
        Scenes.Keep(new SceneObject("page", new HitArea()) { Button("near", 0), Button("far", 400) }.Fill());
        Tap(300, 300);
        Tap(100, 100);
        Tap(110, 100);
        Tap(500, 100);
        // Taps in quick succession count even on different buttons, as long as the finger itself
        // went there.
        Assert.Equal(["near", "near", "far"], clicks);
        // Now the pointer's place is set without a finger having moved, so the next tap on "near"
        // is held back.
        Pointers.StayAt(new Vector2(100, 100));
        Tap(100, 100);
        Assert.Equal(3, clicks.Count);
        // A key taken as a tap keeps the wait going: the tap right after it is ignored, and only
        // the one after 1.2 quiet seconds counts.
        Input.ReportKey(Key.Enter, true);
        Runtime.Step(0.7);
        Assert.True(Pointers.TakeKeyAsTap());
        Tap(100, 100);
        Assert.Equal(3, clicks.Count);
        Runtime.Step(1.2);
        Tap(100, 100);
        Assert.Equal(4, clicks.Count);
        // Whoever has tapped a reward away doesn't buy what lay beneath, though he taps at his ease.
        var reward = Scenes.Keep(new SceneObject("reward", new HitArea()).Fill());
        // Added afterwards, because the callback needs the finished reward. It covers the page
        // until its first tap switches it off.
        reward.Add(new Button(() => reward.SetActive(false)) { TakesEveryTap = true });
        Tap(500, 100);
        Runtime.Step(0.7);
        Tap(500, 100);
        Assert.Equal(4, clicks.Count);
        // The tap 0.7 seconds after the reward was ignored; the next one, as long after that, is
        // heard.
        Runtime.Step(0.7);
        Tap(500, 100);
        Assert.Equal(5, clicks.Count);

        // Called without "new" this is the local function; "new Button" inside it still means the
        // component.
        SceneObject Button(string name, float x) => new SceneObject(name, new HitArea(), new Button(() => clicks.Add(name))).Size(200, 200).At(Anchor.BottomLeft, x);
    }

    [Fact]
    public void ADoubleClickThatOpensAFieldDoesntLeaveIt()
    {
        var (field, clicks) = (new TextField(), 0);
        Scenes.Keep(new SceneObject("page", new HitArea(), new Button(() =>
        {
            // Only the first click focuses, so a later click on the page can take the focus away
            // without giving it back.
            if (++clicks == 1)
                field.Focus();
        })) { new SceneObject("field", field).Size(100, 50).At(Anchor.TopLeft) }.Fill());
        Tap(300, 300);
        // This second tap follows at once and must not count as a click beside the field. After
        // 0.7 seconds the same tap does leave it.
        Tap(300, 300);
        Assert.True(field.IsFocused);
        Runtime.Step(0.7);
        Tap(300, 300);
        Assert.False(field.IsFocused);
    }

    /// <summary>
    /// Press and release are reported together, and the two steps let 0.04 seconds pass, on which
    /// the tests that measure pauses rely.
    /// </summary>
    private static void Tap(float x, float y)
    {
        Input.ReportPointer(new Vector2(x, y));
        Input.ReportButton(true);
        Input.ReportButton(false);
        Runtime.Step(0.02);
        Runtime.Step(0.02);
    }

    /// <summary>
    /// Hears every pointer event there is a test for and notes it under its name. The list belongs
    /// to the test and is shared by all its listeners.
    /// </summary>
    private sealed class Listener(string name, List<string> heard) : Component, IHitTarget, IPointerDown, IPointerUp, IPointerClick, IBeginDrag, IDrag, IEndDrag, IDrop
    {
        public bool CatchesPointer { get; set; } = true;

        public bool IsHit(Vector2 worldPoint) => Box.Contains(worldPoint);

        public void OnPointerDown(PointerEvent pointer) => heard.Add($"{name} down");

        public void OnPointerUp(PointerEvent pointer) => heard.Add($"{name} up");

        public void OnPointerClick(PointerEvent pointer) => heard.Add($"{name} click");

        public void OnBeginDrag(PointerEvent pointer) => heard.Add($"{name} begin");

        public void OnDrag(PointerEvent pointer) => heard.Add($"{name} drag");

        public void OnEndDrag(PointerEvent pointer) => heard.Add($"{name} end");

        public void OnDrop(PointerEvent pointer) => heard.Add($"{name} drop");
    }
}
