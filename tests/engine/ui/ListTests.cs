using System.Numerics;
using Engine;
using static Tarvello.Engine.Tests.Player;

namespace Tarvello.Engine.Tests.Ui;

/// <summary>Long lists under the player's finger, wheel and keys.</summary>
public class ListTests
{
    private readonly ScrollView _scroll = new() { Content = new SceneObject("content") };
    private readonly VirtualList _list;
    private int _clicks;
    private int _measured;

    public ListTests()
    {
        Runtime.Start();
        _list = new VirtualList { Cell = () => new SceneObject("cell", new Row(), new Button(() => _clicks++), new HitArea()) };
    }

    [Fact]
    public void ATouchThatStopsARollingListBuysNothing()
    {
        Show(1000);
        Drag(new Vector2(50, 50), new Vector2(0, 300));
        Frames(5);
        Assert.True(_scroll.IsMoving);
        Tap(50, 200);
        Assert.Equal(0, _clicks);
        var stopped = _scroll.Offset;
        Frames(30);
        Assert.Equal(stopped, _scroll.Offset);
        Tap(50, 200);
        Assert.Equal(1, _clicks);
    }

    [Fact]
    public void AFlickWithinOneFrameScrollsAndIsNoClick()
    {
        Show(1000);
        PressAt(new Vector2(50, 50));
        Input.ReportPointer(new Vector2(50, 150));
        Release();
        Assert.Equal(0, _clicks);
        Assert.InRange(_scroll.Offset.Y, 100, 200);
    }

    [Fact]
    public void WhatIsPressedIsLetGoWhenTheListTakesTheDrag()
    {
        Show(1000);
        PressAt(new Vector2(50, 50));
        var button = _list.Cells[3].Get<Button>()!;
        Assert.Equal(ControlState.Pressed, button.State);
        MoveTo(new Vector2(50, 98));
        Assert.NotEqual(ControlState.Pressed, button.State);
        Release();
        Assert.Equal(0, _clicks);
    }

    [Fact]
    public void AListThatBecomesShorterShowsItsEndAtOnce()
    {
        Show(1000);
        _list.ScrollTo(999);
        _list.Replace(Entries(0, 20));
        Assert.Contains(19, _list.Cells.Keys);
        Assert.Equal(2000 - 400, _scroll.Offset.Y);

        var content = new SceneObject("rows", new Column { FitsContent = true }) { new SceneObject("a").Size(0, 900), new SceneObject("b").Size(0, 900) };
        var page = new ScrollView { Content = content };
        Scenes.Keep(new SceneObject("page", page).Size(300, 400));
        Frames(1);
        page.VerticalPosition = 0;
        Assert.Equal(1400, page.Offset.Y);
        content.Children[1].SetActive(false);
        Frames(1);
        Assert.Equal(500, page.Offset.Y);
    }

    [Fact]
    public void WhoStandsAtTheTopSeesWhatComesInThere()
    {
        _list.HeightOf = static entry => (int)entry < 0 ? 300 : 50;
        Show(100);
        _list.Replace(Entries(0, 100).Prepend((object)-1));
        Frames(1);
        Assert.Equal(0, _scroll.Offset.Y);
    }

    [Fact]
    public void EntriesComeAtTheEndWithoutMovingTheReader()
    {
        _list.HeightOf = entry =>
        {
            _measured++;
            return 50 + ((int)entry % 3 * 30);
        };
        Show(100);
        _list.ScrollTo(50);
        Frames(1);
        var seen = Seen();
        _measured = 0;
        _list.Append(Entries(100, 40));
        Frames(30);
        Assert.Equal((seen, 40), (Seen(), _measured));
        Assert.False(_list.IsAtEnd);
        _list.Replace(_list.Items.ToArray());
        Assert.Equal(seen, Seen());
        Assert.InRange(_measured, 40, 55);
        _list.Replace([]);
        Assert.Equal((0, 0), (_list.Cells.Count, _scroll.Offset.Y));
    }

    [Fact]
    public void OnlyWhatIsSeenIsMeasuredAndNothingJumpsWhenMoreIs()
    {
        _list.HeightOf = entry =>
        {
            _measured++;
            return (int)entry % 100 < 50 ? 40 : 160;
        };
        _list.RefillFromEnd(Entries(0, 5000));
        Show();
        Assert.True(_list.IsAtEnd);
        Assert.Equal(80, _list.Cells[4999].Box.WorldCenter.Y);
        Assert.InRange(_measured, 3, 30);
        MoveTo(new Vector2(50, 50));
        for (var i = 0; i < 100; i++)
        {
            var (index, cell) = _list.Cells.MinBy(static cell => MathF.Abs(cell.Value.Box.WorldCenter.Y - 200));
            var (place, offset) = (cell.Box.WorldCenter.Y, _scroll.Offset.Y);
            _scroll.Offset -= new Vector2(0, 90);
            Assert.Equal(place - 90, _list.Cells[index].Box.WorldCenter.Y, 0.5);
        }

        _list.ScrollTo(2500);
        Assert.Contains(2500, _list.Cells.Keys);
        Assert.InRange(_list.Cells[2500].Box.WorldCenter.Y, 0, 400);
        Assert.InRange(_measured, 100, 400);
    }

    [Fact]
    public void WhoReadsTheEndOfAChatFollowsIt()
    {
        _list.FollowsEnd = true;
        Show(0);
        for (var i = 0; i < 20; i++)
        {
            _list.Append(i);
            Frames(i % 3);
        }

        Frames(60);
        Assert.True(_list.IsAtEnd);
        Assert.Contains(19, _list.Cells.Keys);
        _scroll.Offset = new Vector2(0, 300);
        _list.Append(20);
        Frames(60);
        Assert.Equal((300, false), (_scroll.Offset.Y, _list.IsAtEnd));
    }

    [Fact]
    public void WhoIsAnsweredWhileHisOwnLineIsConfirmedSeesTheAnswer()
    {
        (_list.FollowsEnd, _list.HeightOf) = (true, static entry => (int)entry % 2 == 0 ? 150 : 50);
        _list.RefillFromEnd(Entries(0, 40));
        Show();
        for (var own = 40; own < 50; own += 2)
        {
            _list.Append(own);
            Frames(own - 30);
            _list.RefreshEntry(own);
            Frames(2);
            _list.Append(own + 1);
            Frames(60);
            Assert.Equal((true, 25f), (_list.IsAtEnd, _list.Cells[own + 1].Box.WorldCenter.Y));
        }
    }

    [Fact]
    public void ACellThatFailsLeavesTheOthersFull()
    {
        _list.RefillFromStart([0, "none", 2]);
        Scenes.Keep(new SceneObject("list", _scroll, _list).Size(300, 400).At(Anchor.BottomLeft));
        Assert.Equal(["0", "cell", "2"], _list.Cells.OrderBy(static cell => cell.Key).Select(static cell => cell.Value.Name));
    }

    [Fact]
    public void KeysAndTheBarReachFarPlaces()
    {
        Show(5000);
        MoveTo(new Vector2(50, 50));
        Press(Key.PageDown);
        Press(Key.PageDown);
        Frames(60);
        Assert.Equal(720, _scroll.Offset.Y);
        Press(Key.End);
        Frames(60);
        Assert.True(_list.IsAtEnd);
        Press(Key.PageUp);
        Press(Key.Home);
        Frames(60);
        Assert.Equal(0, _scroll.Offset.Y);

        MoveTo(new Vector2(290, 390));
        Frames(20);
        Drag(new Vector2(294, 390), new Vector2(0, -179));
        Assert.Equal(0.5, _scroll.VerticalPosition, 0.01);
        Assert.Equal(0, _clicks);
    }

    private static IEnumerable<object> Entries(int first, int count) => Enumerable.Range(first, count).Cast<object>();

    private void Show(int entries)
    {
        _list.RefillFromStart(Entries(0, entries));
        Show();
    }

    private void Show()
    {
        Scenes.Keep(new SceneObject("list", _scroll, _list, new Mask(), new HitArea()).Size(300, 400).At(Anchor.BottomLeft));
        Frames(1);
    }

    /// <summary>The entries in the view, with their places in it.</summary>
    private string Seen() => string.Join(' ', _list.Cells.Values.Where(cell => cell.Box.WorldCenter.Y is > 0 and < 400)
        .OrderByDescending(static cell => cell.Box.WorldCenter.Y).Select(static cell => $"{cell.Name}:{cell.Box.WorldCenter.Y:0}"));

    private sealed class Row : Component, IListCell
    {
        public void ScrollCellIndex(int index, object data) => SceneObject.Name = ((int)data).ToString();
    }
}
