/*
 * Checks the interface widgets by building small scene trees in code, acting on them as a user or
 * caller would, and reading back sizes, offsets, activity and callbacks. Each test has its own
 * `TestGame`, whose clock moves only when the test waits or asks for a frame, so animations can be
 * inspected halfway. Widgets are wired through their underscore fields before they enter a scene
 * with `Scenes.Keep` or `_game.Add`. Callbacks write into local lists or counters, which shows
 * both their order and that none came too often.
 */
using System.Numerics;
using Engine;
using OrrisKit.ScreenWidthParentSwitcher;
using OrrisKit.Tweens;

namespace OrrisKit.Tests.Ui;

public sealed class FrameworkWidgetTests : IDisposable
{
    private readonly TestGame _game = new();

    [Fact]
    public void ASwitchFadesBetweenItsLooksAndTheLastValueWins()
    {
        var (on, off) = (new CanvasGroup(), new CanvasGroup());
        var fading = new SwitchBehaviour { _trueObjectCanvasGroup = on, _falseObjectCanvasGroup = off };
        // Each look is assigned to its field and added as a child in one expression, so the switch
        // and the tree share the same objects.
        var holder = new SceneObject("switch", fading) { (fading._trueObject = new SceneObject("on", on)), (fading._falseObject = new SceneObject("off", off)) };
        Scenes.Keep(holder);
        Assert.Equal((false, true), (fading._trueObject.IsActive, fading._falseObject.IsActive));
        fading.SetValue(true, animate: true);
        // The look that is leaving stops taking input at once, not when its fade ends.
        Assert.False(off.IsInteractable);
        _game.Wait(0.1);
        // After 0.1 both looks are about half visible, so the whole fade takes about 0.2.
        Assert.InRange(on.Alpha, 0.4f, 0.6f);
        Assert.InRange(off.Alpha, 0.4f, 0.6f);
        // Set in the middle of the fade to true. The wait of 0.3 outlasts that fade, so if it were
        // still running it would show up in the assertion.
        fading.Value = false;
        _game.Wait(0.3);
        Assert.Equal((false, true, 1f), (fading._trueObject.IsActive, fading._falseObject.IsActive, off.Alpha));
        holder.SetActive(false);
        // A value set while the switch is inactive must show as soon as it is active again, at
        // full alpha and with no time passing.
        fading.Value = true;
        holder.SetActive(true);
        Assert.Equal((true, false, 1f), (fading._trueObject.IsActive, fading._falseObject.IsActive, on.Alpha));
    }

    /// <summary>
    /// The bar is 200 by 40 with a margin of 5 on each side. The fill is the value times the full
    /// length, less both margins: 0.25 * 200 - 10 = 40, and upright 0.5 * 40 - 10 = 10. Values are
    /// held between 0 and 1, so 1.7 gives 190, and -0.2 gives 0 instead of a negative width.
    /// </summary>
    [Theory]
    [InlineData(0.25f, false, 40, 30)]
    [InlineData(1.7f, false, 190, 30)]
    [InlineData(-0.2f, false, 0, 30)]
    [InlineData(0.5f, true, 190, 10)]
    public void ABarsFillKeepsItsMargin(float value, bool vertical, float width, float height)
    {
        var fill = new SceneObject("fill");
        var bar = new UIProgressBar { _image = fill, _marginOfMask = 5, _vertical = vertical, Value = value };
        Scenes.Keep(new SceneObject("bar", bar) { fill }.Size(200, 40));
        Assert.Equal(new Vector2(width, height), fill.Box.ActualSize);
    }

    [Fact]
    public void AValueSetByHandEndsABarsAnimation()
    {
        var bar = _game.Add(new UIProgressBar());
        var finished = 0;
        bar.TweenToValue(1, 1, () => finished++);
        _game.Wait(0.5);
        Assert.Equal(0.5f, bar.Value, 0.02f);
        // Setting the value by hand ends the running animation without calling its callback, so
        // `finished` is still 0 after more than the remaining time.
        bar.Value = 0.1f;
        _game.Wait(2);
        Assert.Equal((0.1f, 0), (bar.Value, finished));
        // A later animation starts from the 0.1 set by hand and reports its end once.
        bar.TweenToValue(1, 1, () => finished++);
        _game.Wait(1.1);
        Assert.Equal((1f, 1), (bar.Value, finished));
    }

    /// <summary>
    /// A column item is 100 high with 5 between items and 10 of padding, giving 10, 115 and 220.
    /// With two visible rows the later places lie one item height earlier: 115 - 100 = 15 and 220 -
    /// 100 = 120, while the first stays at 10. A row steps by 50 + 10, and the grid's places grow
    /// by 100 + 10.
    /// </summary>
    [Theory]
    [InlineData("column", 1, "10 115 220")]
    [InlineData("column", 2, "10 15 120")]
    [InlineData("neglected", 1, "10 125 230")]
    [InlineData("row", 1, "0 60 120")]
    [InlineData("grid", 1, "0 0 0 0 0 0 0 0 110 110 110 220 220 220")]
    public void SnappingBringsAnItemToItsPlace(string kind, int visibleRows, string places)
    {
        LayoutGroup layout = kind switch
        {
            "row" => new Row { Spacing = 10 },
            "grid" => new Grid { CellSize = new Vector2(100), Spacing = new Vector2(10), Columns = 3, FitsContent = true },
            _ => new Column { Spacing = 5, Padding = new Padding(0, 10, 0, 0) },
        };
        var content = new SceneObject("content", layout).Size(2000, 2000);
        var scroll = new ScrollRectEx { Content = content, IsHorizontal = kind == "row", IsVertical = kind != "row" };
        var snap = new ScrollRectSnap
        {
            _isGrid = kind == "grid",
            _numberOfItemsInVerticalRow = 3,
            _numberOfVisibleRows = visibleRows,
            _neglectSomeChildren = true,
        };
        Scenes.Keep(new SceneObject("list", scroll, snap).Size(320, 100));
        var expected = places.Split(' ').Select(float.Parse).ToArray();
        for (var i = 0; i < (kind == "grid" ? 30 : expected.Length); i++)
        {
            content.Add(new SceneObject("item" + i).Size(50, 100));
            // The extra child moves the later places by only 10, from 115 to 125 and from 220 to
            // 230, and not by a whole item.
            if (kind == "neglected" && i == 0)
                content.Add(new SceneObject("_line").Size(50, 100));
        }

        // Lets a frame pass so that the layout can place the new items before their positions are
        // used.
        _game.Frame();
        for (var i = 0; i < expected.Length; i++)
        {
            snap.Snap(content.Find("item" + i)!, instant: true);
            Assert.Equal(expected[i], kind == "row" ? scroll.Offset.X : scroll.Offset.Y);
        }

        var finished = new List<int>();
        // The second snap starts while the first is still moving. It replaces the first, whose
        // callback must then never come.
        snap.Snap(1, onFinish: () => finished.Add(1));
        snap.Snap(0, onFinish: () => finished.Add(0));
        _game.Wait(1);
        Assert.Equal([0], finished);
        Assert.Equal(expected[0], kind == "row" ? scroll.Offset.X : scroll.Offset.Y);
    }

    [Fact]
    public void OnlyTheOtherTabsCanBeClicked()
    {
        var buttons = Enumerable.Range(0, 3).Select(_ => _game.Add(new Button())).ToArray();
        // The fourth tab has no button, which setup and selection must tolerate.
        var menu = _game.Add(new TabMenu.TabMenu { _settings = [new(1, buttons[0]), new(2, buttons[1]), new(3, buttons[2]), new(4, null)] });
        var reported = new List<int>();
        menu.Setup(reported.Add, 2);
        Assert.Equal([true, false, true], buttons.Select(static button => button.IsInteractable));
        buttons[2].Click();
        // After the first click tab 3 is the current one, so the second click, the direct call
        // with 3 and the unknown id 7 must all go unreported.
        buttons[2].Click();
        menu.OnClickButton(3);
        menu.OnClickButton(7);
        Assert.Equal([3], reported);
        // Choosing from code moves the locked button to tab 1 but does not call the callback.
        menu.SetCurrentId(1);
        Assert.Equal([false, true, true], buttons.Select(static button => button.IsInteractable));
        Assert.Equal([3], reported);
    }

    [Fact]
    public void ChoosingAnOptionFoldsTheDropdownAndShowsTheChoice()
    {
        var calls = new List<int>();
        var (label, holder, content) = (new Label(), new SceneObject("holder"), new SceneObject("content"));
        var main = _game.Add(new FoldableToggleButtonBehaviour { _buttonText = label });
        var dropdown = new DropdownToggleButtonBehaviour
        {
            _mainButton = main, _content = content, _contentHolder = holder, _stickerTweenIn = Curves.Linear, _stickerTweenOut = Curves.Linear, TweenSpeed = 0.2f,
            _template = static () =>
            {
                var option = new FoldableToggleButtonBehaviour { _selectedLook = new SceneObject("selected") };
                return new SceneObject("option", option) { option._selectedLook };
            },
        };
        holder.Add(content);
        Scenes.Keep(new SceneObject("dropdown", dropdown) { holder });
        // Setup runs the chosen option's action at once, so `calls` already holds 2 before
        // anything is clicked.
        dropdown.Setup([Option(1), Option(2), Option(3)], 2);
        Assert.Equal((2, "two", false), (calls.Single(), label.Text, holder.IsActive));
        // The holder is folded, so nothing in it is active in the scene; only an object's own flag
        // tells which mark is on.
        Assert.Equal([false, true, false], Options().Select(static option => option._selectedLook!.IsActiveSelf));

        dropdown.OnClickChangeState();
        // The main button is locked while the list moves and is released once it has unfolded.
        Assert.False(main.IsInteractable);
        _game.Wait(0.1);
        // The curves are linear and the movement takes 0.2, so after 0.1 an option has half its
        // height: 55 / 2 = 27.5.
        Assert.All(Options(), static option => Assert.Equal(27.5f, option.Box.Height, 0.5f));
        _game.Wait(0.2);
        Assert.True(main.IsInteractable);
        Options()[2].Click();
        _game.Wait(0.3);
        Assert.Equal([2, 3], calls);
        Assert.Equal(("three", false, 0f), (label.Text, holder.IsActive, Options()[0].Box.Height));

        // Set up anew while it unfolds, or right after it was closed again, it stays closed.
        foreach (var clicks in new[] { 1, 2 })
        {
            for (var i = 0; i < clicks; i++)
            {
                dropdown.OnClickChangeState();
                _game.Wait(0.05);
            }

            dropdown.Setup([Option(1), Option(2), Option(3)], 3);
            _game.Wait(0.3);
            Assert.Equal((false, 0f), (holder.IsActive, Options()[0].Box.Height));
        }

        dropdown.OnClickChangeState();
        _game.Frame();
        // Switching off in mid-movement must not leave the button locked or the options half high:
        // on return the list stands fully unfolded.
        dropdown.SceneObject.SetActive(false);
        dropdown.SceneObject.SetActive(true);
        Assert.Equal((true, 55f), (main.IsInteractable, Options()[0].Box.Height));
        _game.TakeLog();
        // An unknown id is logged, and the earlier choice stays on the label.
        dropdown.Setup([Option(1)], 9);
        Assert.StartsWith("Tried to switch current seleceted config id but configs are not setup, or this id is missing.", _game.TakeLog());
        Assert.Equal("three", label.Text);

        DropdownToggleButtonBehaviour.DropdownToggleConfig Option(int id) => new(id, id switch { 1 => "one", 2 => "two", _ => "three" }, () => calls.Add(id));
        // Read anew on each call, since setup can change which buttons the list holds.
        List<FoldableToggleButtonBehaviour> Options() => dropdown.Buttons.BehavioursObjectsList;
    }

    [Fact]
    public void EveryLineOfASelectorFollowsTheChoice()
    {
        var parent = new SceneObject("lines");
        var selector = new SelectorBehaviour.SelectorBehaviour
        {
            _parent = parent,
            _template = static () =>
            {
                var (icon, mark) = (new Picture(), new SwitchBehaviour());
                return new SceneObject("line", new SelectionElementBehaviour { _icon = icon, _text = new Label(), _isSelected = mark }, mark) { new SceneObject("icon", icon) };
            },
        };
        Scenes.Keep(new SceneObject("selector", selector) { parent });
        var chosen = 0;
        ElementToSelect[] elements = [.. Enumerable.Range(0, 5).Select(static i => new ElementToSelect { Data = i, ToDisplay = "line " + i, DontTranslate = true, Icon = i == 0 ? "leaf" : null })];
        selector.Setup(elements, element => chosen = (int)element.Data!, element => (int)element.Data! == chosen);
        var slots = selector.GetSpawnedSlots();
        slots[3].OnClickSelectDeselect();
        Assert.Equal([false, false, false, true, false], Enumerable.Range(0, 5).Select(i => slots[i]._isSelected!.Value));
        Assert.Equal((true, false, "line 1"), (slots[0]._icon.SceneObject.IsActive, slots[1]._icon.SceneObject.IsActive, slots[1]._text!.Text));
        // Three of the five lines are left over and must be hidden; a missing predicate is
        // accepted.
        selector.Setup(elements[..2], static _ => { }, null);
        Assert.Equal(2, parent.Children.Count(static line => line.IsActive));
        // Without a callback for the choice no line is shown, even though five elements are given.
        selector.Setup(elements, null, null);
        Assert.Equal(0, parent.Children.Count(static line => line.IsActive));
    }

    [Theory]
    [InlineData(800, "wide")]
    [InlineData(600, "narrow")]
    public void AnElementMovesWhereTheScreenIsWideEnough(float width, string parent)
    {
        var (element, narrow, wide) = (new SceneObject("element"), new SceneObject("narrow"), new SceneObject("wide"));
        narrow.Add(element);
        // The width of `_parentWidth` is compared with the element's 700, so 800 moves the element
        // to the wide parent and 600 leaves it in the narrow one.
        var switcher = new WidthParentSwitcher { _parentWidth = new SceneObject("measured").Size(width, 10), _elements = [new(element, 700, narrow, wide, true)] };
        Scenes.Keep(new SceneObject("screen", switcher) { narrow, wide, switcher._parentWidth });
        _game.Wait(0.1);
        Assert.Equal(parent, element.Parent!.Name);
    }

    [Fact]
    public void TheTreeAnswersForItsComponents()
    {
        var deep = new HitArea();
        var direct = new HitArea();
        var tree = Scenes.Keep(new SceneObject("top")
        {
            new SceneObject("B") { new SceneObject("deep", deep) }, new SceneObject("a", direct), new SceneObject("A"),
        });
        // Nearer levels come first: `direct` is a child of the top, so it wins over `deep`, which
        // lies a level lower in an earlier branch.
        Assert.Same(direct, tree.FindFirstFromTop<HitArea>());
        Assert.Same(deep.SceneObject, tree.FindRecursive("deep"));
        tree.SortChilds();
        // Sorting goes by character code, which puts capitals before small letters.
        Assert.Equal(["A", "B", "a"], tree.Children.Select(static child => child.Name));
        tree.Size(100, 100);
        var inner = direct.SceneObject.Fill().Box;
        inner.SetLeft(10);
        inner.SetRight(10);
        // Filling 100 and moving each side in by 10 leaves 80. Equal margins keep both centres
        // together, so the difference plus 50 is 50.
        Assert.Equal((80f, 50f), (inner.Width, inner.WorldCenter.X - tree.Box.WorldCenter.X + 50));
        tree.Destroy();
        Assert.True(deep.IsDestroyed());
        // The extension method accepts null and counts it as destroyed, so callers need no null
        // check of their own.
        Assert.True(((Component?)null).IsDestroyed());
    }

    public void Dispose() => _game.Dispose();
}
