/*
 * Puts the framework's widgets on one page, many of them several times over so that their states
 * can be compared side by side. Create lists the cards, Card gives each a heading and a layout,
 * and Captioned puts a name under a single widget. The remaining methods each build one widget by
 * wiring its parts into the behaviour's fields and adding the same parts to the scene tree. States
 * that a widget wouldn't show by itself are forced, through a wrapper such as Forbidden or through
 * Once when the page starts.
 */
using Engine;
using SkiaSharp;
using static OrrisKit.Samples.SampleLook;

namespace OrrisKit.Samples;

/// <summary>Every widget of the framework in each of its states, on one page that also works under the finger.</summary>
internal static class WidgetSamples
{
    [Sample("framework widgets")]
    public static SceneObject Create() => new SceneObject("Widgets", new Panel(Night), new SampleServices())
    {
        Text("WIDGETS", Title).FillTop(48, top: 18),
        new SceneObject("Cards", new Column { Spacing = 12, Padding = new Padding(16, 0) })
        {
            // The card heights are set by hand and have to fit the tallest widget inside; see Card
            // for the sum.
            Card("SWITCHES AND TOGGLES", 118, new Row { Spacing = 18 },
                Captioned("off", Switch(false)),
                Captioned("on", Switch(true)),
                Captioned("not allowed", Forbidden(Switch(true))),
                Captioned("half way", HalfWay()),
                Captioned("pill", PillButton("Buy", "BUY", GreenPill).Size(106, 46)),
                Captioned("too dear", TooDear(PillButton("Buy", "BUY", GreenPill).Size(106, 46)))),
            Card("PROGRESS", 158, new Row { Spacing = 28 },
                new SceneObject("Bars", new Column { Spacing = 12 }) { Progress(0, Green), Progress(0.05f, Green), Progress(0.64f, Green), Progress(1, Orange) }.Size(260, 100),
                Captioned("vertical", new SceneObject("Flasks", new Row { Spacing = 12 }) { Flask(0), Flask(0.4f), Flask(1) }.Size(120, 72)),
                Captioned("with a label", LabelledProgress(0.64f))),
            Card("TABS", 96, new Row(), Tabs()),
            Card("DROPDOWN", 222, new Row { Spacing = 20, CrossAlign = Align.Start }, Dropdown(isOpen: false), Dropdown(isOpen: true)),
            Card("SELECTOR", 208, new Row(), Selector()),
            Card("SNAPPED TO THE THIRD CARD", 146, new Row(), SnappedList()),
            Card("LABELS", 100, new Row { Spacing = 23 },
                Captioned("translated", Translated("YES")),
                Captioned("without a text", Translated("")),
                Captioned("countdown", Countdown(3725)),
                Captioned("days", Countdown(183_845)),
                Captioned("event is over", FinishedEvent())),
        }.Fill(top: 78),
    }.Fill();

    /// <summary>
    /// The content loses 36 at the top for the heading and 10 at the bottom. A height of 118 leaves
    /// 72, enough for a 46-high pill that Captioned has made 68 high.
    /// </summary>
    private static SceneObject Card(string title, float height, Line layout, params ReadOnlySpan<SceneObject> widgets)
    {
        var content = new SceneObject("Content", layout);
        foreach (var widget in widgets)
            content.Add(widget);
        return new SceneObject(title, new Panel(SampleLook.Card)) { Text(title, Heading).FillTop(24, top: 8, left: 18), content.Fill(18, 36, 18, 10) }.Size(0, height);
    }

    /// <summary>
    /// Reads the widget's size at once, so the widget has to be sized before it is passed in; a
    /// later change wouldn't reach the wrapper. A switch of 84 by 46 gives 84 by 68.
    /// </summary>
    private static SceneObject Captioned(string caption, SceneObject widget) =>
        new SceneObject(caption, new Column { Spacing = 2, CrossAlign = Align.Center }) { widget, Text(caption, Caption).Size(150, 24) }.Size(widget.Box.Size.X, widget.Box.Size.Y + 22);

    private static SceneObject Forbidden(SceneObject widget)
    {
        // The group covers the whole widget, so it is dimmed and locked from outside while the
        // widget keeps its own look. TooDear instead switches off the button itself, which brings
        // up the disabled look.
        widget.Add(new CanvasGroup { IsInteractable = false, Alpha = 0.55f });
        return widget;
    }

    private static SceneObject TooDear(SceneObject button)
    {
        // Expects the button on the object itself and not on a child, which is where PillButton
        // puts it.
        button.Get<Button>()!.IsInteractable = false;
        return button;
    }

    private static SceneObject Switch(bool value)
    {
        // Made beforehand because each group is needed twice, as a component of its half and as a
        // field of the switch.
        var (on, off) = (new CanvasGroup(), new CanvasGroup());
        // The two halves fill the same area and stand for the two values. Initializers run in the
        // order written, so Value comes last, when the objects and groups it concerns are
        // assigned.
        var looks = new SwitchBehaviour
        {
            _trueObject = new SceneObject("On", on, new Panel(SwitchOn)) { new SceneObject("Knob", new Panel(Knob)).Size(36, 36).At(Anchor.Right, -5) }.Fill(),
            _falseObject = new SceneObject("Off", off, new Panel(SwitchOff)) { new SceneObject("Knob", new Panel(Knob)).Size(36, 36).At(Anchor.Left, 5) }.Fill(),
            _trueObjectCanvasGroup = on,
            _falseObjectCanvasGroup = off,
            Value = value,
        };
        // A click asks for the opposite of the current value, so the switch keeps the state and
        // the button holds none.
        return new SceneObject("Switch", looks, new HitArea(), new Button(() => looks.SetValue(!looks.Value, animate: true))) { looks._trueObject, looks._falseObject }.Size(84, 46);
    }

    private static SceneObject HalfWay()
    {
        var halfWay = Switch(true);
        var looks = halfWay.Get<SwitchBehaviour>()!;
        // Waits for OnStart so that the mixed state is set after the building is over and the
        // value true from Switch has been given.
        halfWay.Add(new Once(() =>
        {
            // The value is true, so the off half has to be activated by hand; then both halves
            // show at half strength, as in the middle of a change.
            looks._falseObject.Activate();
            looks._trueObjectCanvasGroup!.Alpha = looks._falseObjectCanvasGroup!.Alpha = 0.5f;
        }));
        return halfWay;
    }

    /// <summary>
    /// Bar brings the track and the fill here, so no _image is handed over as it is in Flask and
    /// LabelledProgress.
    /// </summary>
    private static SceneObject Progress(float value, BarStyle style) => new SceneObject("Bar", new Bar(style), new UIProgressBar { Value = value }).Size(260, 16);

    private static SceneObject Flask(float value)
    {
        var fill = new SceneObject("Fill", new Panel(Orange.Fill));
        return new SceneObject("Flask", new Panel(Hollow), new UIProgressBar { _image = fill, _marginOfMask = 4, _vertical = true, Value = value }) { fill }.Size(32, 72);
    }

    private static SceneObject LabelledProgress(float value)
    {
        // The corners of 14 follow from the frame's 18 less the margin of 4, which keeps the two
        // curves parallel.
        var (fill, label) = (new SceneObject("Fill", new Panel(Green.Fill with { Corners = 14 })), new Label("", SampleLook.Button with { Outline = 2 }));
        var bar = new UIProgressBarWithLabel { _image = fill, _marginOfMask = 4, _label = label, Value = value };
        // P0 multiplies by 100 and rounds to a whole number, so 0.64 reads as 64 percent; the sign
        // and its spacing follow the current culture. The text is set once and doesn't follow
        // later changes of the value.
        bar.SetLabel($"{value:P0}");
        return new SceneObject("Labelled bar", new Panel(Hollow with { Corners = 18 }), bar) { fill, new SceneObject("Text", label).Fill() }.Size(200, 36);
    }

    private static SceneObject Tabs()
    {
        // The four tabs share the width equally: 652 less 8 for the padding and 12 for the three
        // gaps leaves 632, or 158 each.
        var tabs = new SceneObject("Tabs", new Panel(Hollow), new Row { Padding = new Padding(4), Spacing = 4, CrossAlign = Align.Stretch }).Size(652, 50);
        var menu = new TabMenu.TabMenu();
        foreach (var (index, name) in new[] { "WORLD", "RESEARCH", "QUESTS", "EONS" }.Index())
        {
            var button = new Button { Look = Tab };
            tabs.Add(new SceneObject(name, new Panel(Tab.Normal), button, new LayoutElement { Flexible = 1 }) { Text(name, SampleLook.Button).Fill() });
            menu._settings.Add(new(index, button));
        }

        // Comes after the loop because the settings have to be complete by then. The 1 is the
        // index given to RESEARCH.
        menu.Setup(null, 1);
        tabs.Add(menu);
        return tabs;
    }

    private static SceneObject Dropdown(bool isOpen)
    {
        // The main button comes from the same builder as the choices, so it can show the chosen
        // one in the same form.
        var main = Option();
        var options = new SceneObject("Options", new Panel(Hollow), new Column { Padding = new Padding(4), FitsContent = true });
        var (open, close) = (Text("▼", SampleLook.Button), Text("▲", SampleLook.Button));
        // The template is the method itself and not a finished object, so each choice can be a
        // fresh one.
        var dropdown = new DropdownToggleButtonBehaviour
        {
            _mainButton = main.Get<FoldableToggleButtonBehaviour>()!, _template = Option, _content = options, _contentHolder = options,
            _showButtonsButton = open, _hideButtonsButton = close, BaseButtonHeight = 40,
        };
        // Both arrows take the same 40 at the right edge; the dropdown holds them as its show and
        // hide buttons, one for each state.
        main.Add(open.FillRight(40));
        main.Add(close.FillRight(40));
        dropdown.Setup([new(1, "By name", Nothing), new(2, "By income", Nothing), new(3, "By price", Nothing)], 2);
        dropdown._mainButton.SetOnClick(dropdown.OnClickChangeState);
        // Set after Setup, when there are choices to fold. Being instant, it lets the page open
        // with one dropdown already unfolded and the other shut.
        dropdown.ChangeDropdownState(isOpen, instant: true);
        // Three choices of 40 and a padding of 4 above and below make the 128. They begin at 50,
        // which is 4 under the main button, and the pivot on the upper edge makes the list grow
        // and shrink downwards.
        return new SceneObject(isOpen ? "Open" : "Closed", dropdown) { main.FillTop(46), options.FillTop(128, top: 50).PivotAt(0.5f, 1) }.Size(316, 190);

        static void Nothing()
        {
        }
    }

    /// <summary>One choice of the dropdown; its text is cut off while it folds.</summary>
    private static SceneObject Option()
    {
        var label = new Label("", Body with { SmallestSize = 0 });
        // The two looks lie on top of each other for the behaviour to choose between, and the text
        // is added after them so that it isn't covered.
        var button = new FoldableToggleButtonBehaviour
        {
            _buttonText = label,
            _selectedLook = new SceneObject("Selected", new Panel(Chosen)).Fill(),
            _unselectedLook = new SceneObject("Unselected", new Panel(Hollow)).Fill(),
        };
        return new SceneObject("Option", button, new Mask()) { button._selectedLook, button._unselectedLook, new SceneObject("Text", label).Fill(14, 0, 14) }.Size(300, 40);
    }

    private static SceneObject Selector()
    {
        var lines = new SceneObject("Lines", new Column { Spacing = 6 }).Fill();
        // As in the dropdown, the template is a method that makes a new line; the finished lines
        // belong under the column given as the parent.
        var selector = new SelectorBehaviour.SelectorBehaviour { _template = SelectorLine, _parent = lines };
        // Shared by the two lambdas below: one writes it when a line is picked, the other compares
        // each line with it. Starting at "animals" marks the second line. Equals compares the text
        // and not the reference, so the Data has to be a string, as the cast also demands.
        var chosen = "animals";
        selector.Setup(
            [
                new() { Data = "plants", ToDisplay = "Plants", DontTranslate = true, Icon = "plants" },
                new() { Data = "animals", ToDisplay = "Animals", DontTranslate = true, Icon = "animals" },
                new() { Data = "", ToDisplay = "No icon", DontTranslate = true },
            ],
            element => chosen = (string)element.Data!,
            element => chosen.Equals(element.Data));
        // Three lines of 48 and two gaps of 6 make exactly 156; a fourth element would need more
        // height here and in the card.
        return new SceneObject("Selector", selector) { lines }.Size(652, 156);
    }

    private static SceneObject SelectorLine()
    {
        var (icon, label) = (new Picture(), new Label("", Body));
        // No canvas groups are given, unlike in Switch. The two marks have the same size and
        // place, so the tick appears just where the empty box was.
        var mark = new SwitchBehaviour
        {
            _trueObject = new SceneObject("Chosen", new Panel(SwitchOn)) { Text("✓", SampleLook.Button).Fill() }.Size(32, 32).At(Anchor.Right, -10),
            _falseObject = new SceneObject("Free", new Panel(SwitchOff with { Border = Lilac, BorderWidth = 2 })).Size(32, 32).At(Anchor.Right, -10),
        };
        var line = new SelectionElementBehaviour { _icon = icon, _text = label, _isSelected = mark };
        // The line, its mark and the button share one object, and a click goes to the line, which
        // holds the mark through _isSelected.
        return new SceneObject("Line", line, mark, new Panel(Hollow), new Button(line.OnClickSelectDeselect))
        {
            new SceneObject("Icon", icon).Size(38, 38).At(Anchor.Left, 10),
            new SceneObject("Text", label).Fill(60, 0, 60),
            mark._trueObject,
            mark._falseObject,
        }.Size(0, 48);
    }

    private static SceneObject SnappedList()
    {
        // Nine cards of 130 and eight gaps of 10 come to 1250, well over the 652 of the view, so
        // there is something to scroll and to snap.
        var cards = new SceneObject("Cards", new Row { Spacing = 10, FitsContent = true });
        for (var i = 1; i <= 9; i++)
            cards.Add(new SceneObject("Card " + i, new Panel(i == 3 ? Chosen : Hollow)) { Text(i.ToString(), Title).Fill() }.Size(130, 96));
        // The starting index counts from 0, so 2 is the card numbered 3, the one painted
        // differently above. Its left edge is at 2 * 140 = 280, within the 598 that the row can
        // scroll.
        return new SceneObject("Snapped", new ScrollRectEx { Content = cards, IsHorizontal = true, IsVertical = false },
            new ScrollRectSnap { _snapOnStart = true, _startingIndex = 2 }, new Mask { Corners = 16 }, new HitArea())
            .Size(652, 96);
    }

    private static SceneObject Translated(string key) => Line(Body.Color, new TranslatorBehaviour(key));

    private static SceneObject Countdown(double seconds)
    {
        var timer = new TimerBehaviour();
        // The timer takes a moment in server time and not a duration, hence the sum. In the calls
        // above, 3725 seconds are 1 hour, 2 minutes and 5 seconds, and 183,845 are 2 days, 3
        // hours, 4 minutes and 5 seconds.
        timer.StartTimer(Timer.ServerTimestamp() + seconds);
        return Line(Gold, timer);
    }

    private static SceneObject FinishedEvent()
    {
        // The line is built first because the timer needs its label, which Line creates. No start
        // or end time is set on the timer.
        var line = Line(Gold);
        line.Add(new StartFinishTimerBehaviour { _finishTimer = line.Get<Label>() });
        return line;
    }

    /// <summary>
    /// The label goes ahead of the other parts, so it is already listed when they are added to the
    /// same object.
    /// </summary>
    private static SceneObject Line(SKColor color, params ReadOnlySpan<Component> parts) =>
        new SceneObject("Line", [new Label("", Body with { Align = TextAlign.Center, Color = color }), .. parts]).Size(118, 28);

    /// <summary>Does something when the page has come to life.</summary>
    private sealed class Once(Action action) : Component
    {
        protected override void OnStart() => action();
    }
}
