/*
 * Feeds pointer, button and key input to a simulated game and checks how swipes, world buttons,
 * nested scroll views and handed-over drags respond. Input reported through Input takes effect
 * when _game steps, so a gesture is a series of reports with a frame after each. Drag plays such a
 * gesture from a fixed starting point, while the other tests report their own. What was recognised
 * is noted in _told, counted by Dragged or read from a scroll offset.
 */
using System.Numerics;
using Engine;

namespace OrrisKit.Tests.Ui;

public sealed class TouchTests : IDisposable
{
    private readonly TestGame _game = new();
    /// <summary>
    /// xUnit creates a new instance for each case, so a case begins with an empty list.
    /// </summary>
    private readonly List<string> _told = [];

    public TouchTests()
    {
        EventManager.OnSwipeUpDetected += () => _told.Add("up");
        EventManager.OnSwipeDownDetected += () => _told.Add("down");
        EventManager.OnSwipeLeftDetected += () => _told.Add("left");
        EventManager.OnSwipeRightDetected += () => _told.Add("right");
    }

    /// <summary>
    /// More than 20 units along one axis make a swipe: 20 gives nothing, 21 does. In "0,25 0,40
    /// 0,46" the first swipe comes at 25; 40 is 15 further and too little, 46 is 21 further and
    /// tells the second. Measured on release there is one way of 46, hence one swipe. "25,25"
    /// favours neither axis and tells none.
    /// </summary>
    [Theory]
    [InlineData(false, "0,25 0,40 0,46", "up up")]
    [InlineData(true, "0,25 0,40 0,46", "up")]
    [InlineData(false, "25,25", "")]
    [InlineData(false, "0,20", "")]
    [InlineData(false, "-30,5 0,5", "left right")]
    [InlineData(false, "3,-21", "down")]
    public void SwipesAreMeasuredFromTheLastOne(bool onlyAfterRelease, string ways, string told)
    {
        _game.Add(new SwipeManager { detectSwipeOnlyAfterRelease = onlyAfterRelease });
        Drag(ways);
        Assert.Equal(told, string.Join(' ', _told));
    }

    [Fact]
    public void NoSwipeIsToldWhileAnybodyBlocks()
    {
        var swipes = _game.Add(new SwipeManager());
        var blocker = _game.Add(new SwipeBlockComponent());
        blocker.SceneObject.Size(1000, 1000).At(Anchor.Center);
        // Now two things block at once: the component in the scene and this event.
        EventManager.OnSwipeBlock.Invoke();
        Drag("0,50");
        swipes.SceneObject.SetActive(false);
        // The unblocking is told while the swipe manager is inactive. It must not be missed, or
        // the last drag would stay blocked too.
        EventManager.OnSwipeUnblock.Invoke();
        _game.Frame();
        swipes.SceneObject.SetActive(true);
        // The event's block is gone, but the component still blocks until it is switched off
        // below.
        Drag("0,50");
        Assert.Empty(_told);
        blocker.SceneObject.SetActive(false);
        _game.Frame();
        Drag("0,50");
        Assert.Equal(["up"], _told);
    }

    /// <summary>
    /// The hold time lies between the two durations. A pointer that has left before the release
    /// brings no click.
    /// </summary>
    [Theory]
    [InlineData(0.1, false, "click")]
    [InlineData(0.5, false, "hold end")]
    [InlineData(0.1, true, "")]
    public void AShapeInTheWorldTellsAClickFromAHold(double seconds, bool leaves, string told)
    {
        var button = new PhysicsBasedButton
        {
            _isUsingClick = true, _isUsingHold = true,
            _onClickedEvent = () => _told.Add("click"), _onHoldStarted = () => _told.Add("hold"), _onHoldFinished = () => _told.Add("end"),
        };
        _game.Add(button, new HitShape()).SceneObject.Size(100, 100).At(Anchor.BottomLeft);
        Press();
        Assert.Equal(told, string.Join(' ', _told));
        // Repeats the same press on a button that is not interactable, which must stay silent for
        // clicks and holds alike.
        button.Interactable = false;
        _told.Clear();
        Press();
        Assert.Empty(_told);

        void Press()
        {
            Input.ReportPointer(new Vector2(50, 50));
            Input.ReportButton(true);
            _game.Wait(seconds);
            if (leaves)
                Input.ReportPointer(new Vector2(300, 300));
            // Lets the button notice where the pointer is before the release is reported.
            _game.Frame();
            Input.ReportButton(false);
            _game.Frame();
        }
    }

    [Fact]
    public void ADragAcrossAnInnerViewBelongsToTheOuterOne()
    {
        // The inner view scrolls sideways only and fills the visible part of the page, so a drag
        // from (200, 200) starts on it even when it is meant for the outer view.
        var inner = new ScrollRectEx { Content = new SceneObject("cards").Size(3000, 200), IsHorizontal = true, IsVertical = false };
        var page = new SceneObject("page") { new SceneObject("inner", inner, new HitArea()).Size(400, 400).At(Anchor.TopLeft) }.Size(400, 3000);
        var outer = new ScrollRectEx { Content = page };
        inner._parentScroll = outer;
        // The inner view notes the beginning of a drag and the outer one the end, so _told shows
        // which of them took the gesture.
        inner.OnBeginDragEvent = () => _told.Add("inner");
        outer.OnEndDragEvent = () => _told.Add("outer");
        Scenes.Keep(new SceneObject("outer", outer, new HitArea()).Size(400, 400).At(Anchor.BottomLeft));
        Drag("2,50 2,80");
        // The drag runs mostly upwards, 80 against 2, so the inner view passes it on and does not
        // report a beginning.
        Assert.Equal(["outer"], _told);
        Assert.True(outer.Offset.Y > 0 && inner.Offset.X == 0);
        Drag("-50,2 -80,2");
        Assert.Equal(["outer", "inner"], _told);
        Assert.True(inner.Offset.X > 0);
    }

    [Fact]
    public void ADragCanBeHandedOverAndAKeyIsReleasedForOneOnly()
    {
        var taker = new Dragged();
        _game.Add(new DragInputModule());
        _game.Add(taker);
        // This second object lies under the pointer and receives the press; the taker has no area
        // and can be reached just by the handover.
        _game.Add(new Dragged(), new HitArea()).SceneObject.Size(400, 400).At(Anchor.BottomLeft);
        Input.ReportPointer(new Vector2(50, 50));
        Input.ReportButton(true);
        _game.Frame();
        // The pointer has not moved yet, so there is no drag to hand over, and the following move
        // does not reach the taker.
        DragInputModule.SetDraggedObject(taker);
        _game.Frame();
        Move(100);
        Assert.Equal(0, taker.Drags);
        // Now a drag is under way, and both moves after it arrive at the taker.
        DragInputModule.SetDraggedObject(taker);
        Move(150);
        Move(200);
        Assert.Equal(2, taker.Drags);

        Input.ReportKey(Key.Escape, true);
        _game.Frame();
        Assert.False(OrriskitInputWrapper.GetKeyUp(Key.Escape));
        Input.ReportKey(Key.Escape, false);
        _game.Frame();
        // The first query uses up the release, so the second gets false although both fall in the
        // same frame. The tuple is evaluated from left to right.
        Assert.Equal((true, false), (OrriskitInputWrapper.GetKeyUp(Key.Escape), OrriskitInputWrapper.GetKeyUp(Key.Escape)));

        void Move(float x)
        {
            Input.ReportPointer(new Vector2(x, 50));
            _game.Frame();
        }
    }

    [Fact]
    public void AListThatIsHandedADragMovesWithIt()
    {
        var list = new ScrollView { Content = new SceneObject("rows").Size(400, 3000) };
        _game.Add(new DragInputModule());
        // The list lies in another corner than the pressed area, so the drag has to come to it
        // through SetDraggedObject.
        _game.Add(list).SceneObject.Size(400, 400).At(Anchor.TopLeft);
        _game.Add(new Dragged(), new HitArea()).SceneObject.Size(400, 400).At(Anchor.BottomLeft);
        Input.ReportPointer(new Vector2(50, 50));
        Input.ReportButton(true);
        _game.Frame();
        foreach (var y in new[] { 80, 120, 160 })
        {
            Input.ReportPointer(new Vector2(50, y));
            // The handover comes before the frame that handles the move to 120, so that move
            // already counts for the list.
            if (y == 120)
                DragInputModule.SetDraggedObject(list);
            _game.Frame();
        }

        // The moves from 80 to 120 and from 120 to 160 make 40 + 40 = 80. The first 30, from 50 to
        // 80, belong to the other object.
        Assert.Equal(80, list.Offset.Y);
    }

    public void Dispose()
    {
        _game.Dispose();
    }

    /// <summary>Presses at (200, 200) and moves to places measured from there, one a frame.</summary>
    private void Drag(string ways)
    {
        var start = new Vector2(200, 200);
        Input.ReportPointer(start);
        // The pointer rests at the start for a frame before the press, so the way there is not
        // taken for part of the gesture.
        _game.Frame();
        Input.ReportButton(true);
        _game.Frame();
        foreach (var way in ways.Split(' '))
        {
            var parts = way.Split(',');
            // Places count from the start and not from the place before: "0,25 0,40" moves 25 and
            // then 15.
            Input.ReportPointer(start + new Vector2(float.Parse(parts[0]), float.Parse(parts[1])));
            _game.Frame();
        }

        Input.ReportButton(false);
        _game.Frame();
    }

    private sealed class Dragged : Component, IDrag
    {
        public int Drags { get; private set; }

        public void OnDrag(PointerEvent pointer) => Drags++;
    }
}
