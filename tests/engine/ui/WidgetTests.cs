using System.Numerics;
using Engine;
using static Tarvello.Engine.Tests.Player;

namespace Tarvello.Engine.Tests.Ui;

public class WidgetTests
{
    public WidgetTests() => Runtime.Start();

    [Fact]
    public void AButtonClicksOnlyWhileItselfAndItsGroupsAllowIt()
    {
        var clicks = new List<string>();
        var button = new Button(() => clicks.Add("first"));
        button.Clicked += () => clicks.Add("second");
        var group = new CanvasGroup();
        Scenes.Keep(new SceneObject("group", group) { new SceneObject("button", button, new HitArea()).Size(100, 100).At(Anchor.BottomLeft) }.Fill());
        Tap(50, 50);
        Assert.Equal(["first", "second"], clicks);
        group.IsInteractable = false;
        Tap(50, 50);
        Assert.Equal(ControlState.Disabled, button.State);
        group.IsInteractable = true;
        button.IsInteractable = false;
        Tap(50, 50);
        button.IsInteractable = true;
        button.RemoveAllListeners();
        Tap(50, 50);
        Assert.Equal(2, clicks.Count);
    }

    [Fact]
    public void AButtonTurnsGreyOnlyWhenItIsSwitchedOffItself()
    {
        var (light, grey) = (new PanelStyle { Corners = 1 }, new PanelStyle { Corners = 2 });
        var (button, panel, group) = (new Button { Look = new ControlLook(light) { Disabled = grey } }, new Panel(light), new CanvasGroup { IsInteractable = false });
        Scenes.Keep(new SceneObject("group", group) { new SceneObject("button", button, panel) });
        Runtime.Step(0.1);
        Assert.Equal((ControlState.Disabled, light), (button.State, panel.Style));
        button.IsInteractable = false;
        Assert.Equal(grey, panel.Style);
        group.IsInteractable = true;
        Runtime.Step(0.1);
        Assert.Equal(grey, panel.Style);
        button.IsInteractable = true;
        Assert.Equal(light, panel.Style);
    }

    [Fact]
    public void AListReusesItsCellsWhileItScrollsAndStopsAtItsEnds()
    {
        var cells = 0;
        var scroll = new ScrollView { Content = new SceneObject("content") };
        var list = new VirtualList
        {
            Cell = () =>
            {
                cells++;
                return new SceneObject("cell", new Cell());
            },
            HeightOf = static item => (int)item % 2 == 0 ? 50 : 100,
        };
        Scenes.Keep(new SceneObject("list", scroll, list, new Mask(), new HitArea()).Size(300, 400).At(Anchor.BottomLeft));
        list.RefillFromStart(Enumerable.Range(0, 1000).Cast<object>());
        Assert.InRange(scroll.Content.Box.Height, 60_000, 90_000);
        Assert.Equal("0", list.Cells[0].Name);
        Input.ReportPointer(new Vector2(50, 50));
        Input.ReportWheel(new Vector2(0, -30));
        for (var i = 0; i < 120; i++)
            Runtime.Step(1 / 60.0);
        Assert.Equal(3300, scroll.Offset.Y, 1);
        Assert.All(list.Cells, static cell => Assert.Equal(cell.Key.ToString(), cell.Value.Name));
        Assert.InRange(list.Cells.Count, 5, 9);
        list.ScrollTo(999);
        Assert.Equal(0, scroll.VerticalPosition, 0.001);
        Assert.InRange(cells, 5, 12);

        Drag(new Vector2(50, 50), new Vector2(0, 300));
        for (var i = 0; i < 120; i++)
            Runtime.Step(1 / 60.0);
        Assert.Equal(0, scroll.VerticalPosition, 0.001);
        list.RefillFromStart([]);
        Assert.Empty(list.Cells);
        Assert.Equal(0, scroll.Offset.Y);
    }

    [Fact]
    public void APressAtTheEdgeStaysOnAButtonThatGivesWay()
    {
        var clicks = 0;
        var button = new Button(() => clicks++);
        Scenes.Keep(new SceneObject("button", button, new HitArea()).Size(200, 60).At(Anchor.BottomLeft));
        for (var frames = 1; frames <= 4; frames++)
        {
            Input.ReportPointer(new Vector2(199, 30));
            Input.ReportButton(true);
            for (var i = 0; i < frames; i++)
            {
                Runtime.Step(1 / 60.0);
                Assert.Equal(ControlState.Pressed, button.State);
            }

            Input.ReportButton(false);
            Runtime.Step(1 / 60.0);
            Assert.Equal((frames, Vector2.One), (clicks, button.Box.Scale));
        }
    }

    [Fact]
    public void AListFilledFromItsEndBeforeItIsShownOpensThereAtAnySize()
    {
        var scroll = new ScrollView { Content = new SceneObject("content") };
        var list = new VirtualList { Cell = static () => new SceneObject("cell") };
        list.RefillFromEnd(Enumerable.Range(0, 100).Cast<object>());
        var top = Scenes.Keep(new SceneObject("list", scroll, list).Size(300, 400).At(Anchor.BottomLeft));
        Assert.Equal(0, scroll.VerticalPosition, 0.001);
        Assert.Contains(99, list.Cells.Keys);
        top.Box.Size = new Vector2(300, 700);
        Runtime.Step(1 / 60.0);
        Assert.Equal(0, scroll.VerticalPosition, 0.001);
    }

    [Fact]
    public void TheWheelOverAStripMovesThePageAroundIt()
    {
        var strip = new ScrollView { Content = new SceneObject("pictures").Size(900, 100), IsHorizontal = true, IsVertical = false };
        var page = new ScrollView { Content = new SceneObject("rows") { new SceneObject("strip", strip, new HitArea()).Size(300, 100).At(Anchor.TopLeft) }.Size(300, 2000) };
        Scenes.Keep(new SceneObject("page", page, new HitArea()).Size(300, 400).At(Anchor.BottomLeft));
        Input.ReportPointer(new Vector2(50, 350));
        Input.ReportWheel(new Vector2(0, -1));
        for (var i = 0; i < 60; i++)
            Runtime.Step(1 / 60.0);
        Assert.Equal((0, 110), (strip.Offset.X, page.Offset.Y));
    }

    [Fact]
    public void AFieldTakesTextSelectionClipboardAndLimit()
    {
        var field = new TextField { CharacterLimit = 8 };
        var submitted = "";
        field.Submitted += text => submitted = text;
        Scenes.Keep(new SceneObject("field", field).Size(300, 50).At(Anchor.BottomLeft));
        Tap(20, 20);
        Assert.True(field.IsFocused);
        Input.ReportText("Hi <b>\n");
        Press(Key.Left, shift: true);
        Press(Key.Left, shift: true);
        Press(Key.X, control: true);
        Assert.Equal(("Hi <", "b>"), (field.Text, Clipboard.Read()));
        Press(Key.Home);
        Press(Key.V, control: true);
        Press(Key.V, control: true);
        Press(Key.V, control: true);
        Assert.Equal("b>b>Hi <", field.Text);
        Press(Key.A, control: true);
        Input.ReportText("👩‍🚀é");
        Press(Key.Backspace);
        field.Submitted += static _ => throw new InvalidOperationException("meant");
        Press(Key.Enter);
        Assert.Equal("👩‍🚀", submitted);
        Clipboard.Write("a\nb\r\n");
        Press(Key.V, control: true);
        Assert.Equal("👩‍🚀a b", field.Text);
        Press(Key.A, control: true);
        Press(Key.Delete, shift: true);
        Assert.Equal(("", "👩‍🚀a b"), (field.Text, Clipboard.Read()));
        Press(Key.Insert, shift: true);
        Assert.Equal("👩‍🚀a b", field.Text);
        Press(Key.Z, control: true);
        foreach (var letter in "so it")
            Input.ReportText(letter.ToString());
        foreach (var (key, text) in new[] { (Key.End, "so it"), (Key.Z, "so"), (Key.Y, "so it"), (Key.Z, "so"), (Key.Z, ""), (Key.Z, "👩‍🚀a b") })
        {
            Press(key, control: true);
            Assert.Equal(text, field.Text);
        }

        Tap(500, 500);
        Assert.False(field.IsFocused);
    }

    [Fact]
    public void AFieldOfSeveralLinesBreaksWrapsAndScrolls()
    {
        var submitted = "";
        var field = new TextField { HasLines = true, EnterSubmits = true, Style = new TextStyle { Size = 20 } };
        field.Submitted += text => submitted = text;
        Scenes.Keep(new SceneObject("field", field).Size(200, 80).At(Anchor.BottomLeft));
        Tap(20, 70);
        Input.ReportText("one");
        Press(Key.Enter, control: true);
        Input.ReportText("three");
        Press(Key.Enter, shift: true);
        Press(Key.Enter, shift: true);
        Assert.Equal(("one\nthree\n\n", ""), (field.Text, submitted));

        // Up over the empty line to the end of "three", and on to "one", which is shorter.
        Input.ReportText("fourth");
        Press(Key.Up);
        Input.ReportText("2");
        Press(Key.Up);
        Press(Key.End);
        Input.ReportText("!");
        Press(Key.Up);
        Press(Key.Home);
        Input.ReportText(">");
        Assert.Equal(">one\nthree!\n2\nfourth", Typed());
        Press(Key.Down, shift: true);
        Press(Key.C, control: true);
        Assert.Equal("one\nt", Clipboard.Read());
        Press(Key.Enter);
        Assert.Equal(field.Text, submitted);

        Clipboard.Write("a\r\nb\n" + string.Join(' ', Enumerable.Repeat("word", 30)));
        Press(Key.A, control: true);
        Press(Key.V, control: true);
        Assert.StartsWith("a\nb\nword", field.Text);
        SceneRenderer.Shot().Dispose();
        Assert.InRange(field.CaretPlace.Foot.Y, 0, 20);
        Press(Key.Home, control: true);
        SceneRenderer.Shot().Dispose();
        Assert.InRange(field.CaretPlace.Foot.Y, 45, 60);
        Input.ReportWheel(new Vector2(0, -2));
        Frames(1);
        SceneRenderer.Shot().Dispose();
        Assert.InRange(field.CaretPlace.Foot.Y, 160, 180);

        string Typed()
        {
            Frames(1);
            return field.Text;
        }
    }

    [Fact]
    public void ASliderReportsRealChangesOnceAndAClipNeverLosesItsEnd()
    {
        var heard = new List<float>();
        var slider = new Slider { IsWhole = true, Max = 10 };
        slider.Changed += heard.Add;
        Scenes.Keep(new SceneObject("slider", slider, new HitArea()).Size(100, 20).At(Anchor.BottomLeft));
        Drag(new Vector2(21, 10), new Vector2(80, 0));
        slider.Value = 10;
        slider.Value = 99;
        Assert.Equal([2, 4, 6, 8, 10], heard);
        foreach (var (most, from, next) in (ReadOnlySpan<(float, float, float)>)[(10, 0, 1), (1000, 2, 3), (24_000_000, 0, 1), (24_000_000, 500, 510), (24_000_000, 12_000_000, 12_240_000)])
        {
            slider.SetRange(0, most);
            slider.Value = from;
            Input.ReportPointer(new Vector2(50, 10));
            Input.ReportWheel(Vector2.UnitY);
            Frames(1);
            Assert.Equal(next, slider.Value);
        }

        var calls = new List<string>();
        var player = new ClipPlayer { ["spin"] = new Clip(1) { Marks = [new(0.5f, () => calls.Add("half")), new(1, () => calls.Add("full"))], Ended = () => calls.Add("end") } };
        var wheel = Scenes.Keep(new SceneObject("wheel", player));
        player.Trigger("spin");
        Runtime.Step(0.6);
        Assert.Equal(["half"], calls);
        wheel.SetActive(false);
        Assert.Equal(["half", "full", "end"], calls);
        player.Trigger("spin");
        Assert.Equal(6, calls.Count);

        player["broken"] = new Clip(0.1f, static _ => throw new InvalidOperationException("meant")) { Ended = () => calls.Add("end all the same") };
        wheel.SetActive(true);
        player.Trigger("broken");
        Runtime.Step(0.1);
        Assert.Equal("end all the same", calls[^1]);
    }

    private sealed class Cell : Component, IListCell
    {
        public void ScrollCellIndex(int index, object data) => SceneObject.Name = data.ToString()!;
    }
}
