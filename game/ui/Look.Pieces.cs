using OrrisKit.SelectorBehaviour;
using Tarvello.Project.Scripts.UI;
using SkiaSharp;

namespace Tarvello;

/// <summary>The pieces that screens are put together from.</summary>
internal static partial class Look
{
    /// <summary>Room that the top bar and the bottom menu take.</summary>
    public const float TopBarHeight = 114;
    public const float MenuHeight = 96;

    /// <summary>Enough to cover the widest window from inside the interface's column.</summary>
    public const float BeyondTheColumn = 3000;

    private const float KnobSize = 42;

    private static readonly PanelStyle Track = new() { Fill = SKColor.Parse("#1B1049"), Corners = 22, Border = SKColor.Parse("#5B45AE"), BorderWidth = 2 };
    private static readonly PanelStyle TrackFill = new() { Fill = SKColor.Parse("#5FDE8A"), FillBottom = SKColor.Parse("#34C26B"), Corners = 18 };
    private static readonly PanelStyle Knob = new()
    {
        Fill = SKColors.White, FillBottom = SKColor.Parse("#D9D0F7"), Corners = 21, Shadow = new SKColor(0, 0, 0, 0x50), ShadowBlur = 4, ShadowDrop = 2,
    };
    private static readonly ControlLook Cross = Pill("#F97587", "#D93A53", "#98243A", 18);

    /// <summary>
    /// A whole screen between the top bar and the bottom menu, or over the place of those that it hides: header, close button
    /// and, below them, its content.
    /// </summary>
    public static SceneObject Page(string name, PopableObject screen, string headerTag, params ReadOnlySpan<SceneObject> content) =>
        Page(name, screen, headerTag, null, content);

    /// <summary>The same over a painted place or sky, which reaches up behind the top bar.</summary>
    public static SceneObject Place(string name, PopableObject screen, string headerTag, SceneObject ground, params ReadOnlySpan<SceneObject> content) =>
        Page(name, screen, headerTag, ground, content);

    private static SceneObject Page(string name, PopableObject screen, string headerTag, SceneObject? ground, ReadOnlySpan<SceneObject> content)
    {
        screen._isSheet = true;
        var top = screen.IsTopBarVisible ? TopBarHeight : 16;
        var page = new SceneObject("Page")
        {
            Header(headerTag, screen),
            Holder("Content", content).Fill(16, 88, 16, screen.IsBottomMenuVisible ? MenuHeight + 16 : 16),
        }.Fill(0, top);
        if (screen.IsBottomMenuVisible)
            page.Find("Content")!.Add(new MenuRoom());
        if (ground != null)
            return Popup(name, screen,
                new SceneObject("Ground", new Mask(), new RoundInColumn { BehindTopBar = screen.IsTopBarVisible ? ground : null }, new HitArea()) { ground.Fill() }.Fill(), page);
        page.Add(new Panel(Sheet));
        page.Add(new RoundInColumn());
        return Popup(name, screen, page);
    }

    /// <summary>
    /// The lower part of the screen, over which the world can still be seen and tapped. Its handle folds it down to one line.
    /// </summary>
    /// <param name="top">Distance of its upper edge from the screen's.</param>
    public static SceneObject Drawer(string name, MinimizablePopup screen, float top, params ReadOnlySpan<SceneObject> content)
    {
        screen._downArrowObj = new SceneObject("Fold", new Panel(SKColor.Parse("#6B6095"), 4)).Size(100, 7).At(Anchor.Center);
        screen._upArrowObj = new SceneObject("Unfold", new Panel(Gold, 4)).Size(100, 7).At(Anchor.Center).Hidden();
        screen._isSheet = true;
        var panel = new SceneObject("Panel", new Panel(Sheet), new RoundInColumn())
        {
            new SceneObject("Handle", new HitArea(), new Button(screen.OnClickMinimize) { PressedScale = 1, IsMeantOnce = true }, new DrawerHandle(screen))
            {
                screen._downArrowObj, screen._upArrowObj,
            }.FillTop(28),
            Holder("Content", content).Fill(0, 28, 0, MenuHeight),
        }.FillBottom(Screen.DesignSize.Y - top);
        screen._wrapperRect = panel.Box;
        screen._normalHeight = Screen.DesignSize.Y - top;
        screen._minimizedHeight = MenuHeight + 90;
        return Popup(name, screen, panel);
    }

    /// <summary>A small window in the middle; everything else grows dark. Without a header tag it has no header and no close button.</summary>
    public static SceneObject Dialog(string name, PopableObject screen, string? headerTag, float height, params ReadOnlySpan<SceneObject> content)
    {
        screen.IsBottomMenuVisible = false;
        var window = screen._window = new SceneObject("Window", new Panel(Window)).Size(620, height).At(Anchor.Center);
        if (headerTag != null)
            window.Add(Header(headerTag, screen));
        window.Add(Holder("Content", content).Fill(28, headerTag == null ? 28 : 88, 28, 28));
        return Popup(name, screen, Shade(0xB0), window);
    }

    /// <summary>A dialog with a picture above its title; the picture's box says how high it is.</summary>
    public static SceneObject PaintedDialog(
        string name, PopableObject screen, string headerTag, float height, SceneObject picture, params ReadOnlySpan<SceneObject> content)
    {
        var room = picture.Box.Size.Y;
        var dialog = Dialog(name, screen, headerTag, height + room, content);
        screen._window!.Find("Header")!.FillTop(72, room - 1);
        screen._window.Find("Content")!.Fill(28, room + 78, 28, 28);
        screen._window.Add(picture.FillTop(room, 2, 2, 2));
        // Not within the picture: its mask would cut both in the middle of a pixel, and the picture would shine through there.
        var fade = FadeOf(room / (height + room)).FillTop(ViewFade, room + 3 - ViewFade, 2, 2);
        screen._window.Add(fade);
        fade.MakeFirstSibling();
        picture.MakeFirstSibling();
        return dialog;
    }

    /// <summary>A dialog in which somebody lives. It is as high as its content, which the host is told.</summary>
    public static SceneObject Hosted(string name, PopableObject screen, string headerTag, WindowHost host, params ReadOnlySpan<SceneObject> content)
    {
        var dialog = Dialog(name, screen, headerTag, 0, content);
        host.MoveInto(screen._window!);
        return dialog;
    }

    /// <summary>A view of a world in full life, as wide as the dialog that it crowns.</summary>
    public static SceneObject ViewOf(AgeType eon, float height)
    {
        var world = new WorldStill { Shore = new(0.46f, 0.86f), Scale = 0.6f, CatchesPointer = false };
        world.Show(eon, WorldLife.Full);
        return new SceneObject("View", new Mask { Corners = Corners.Top(28) }) { new SceneObject("World", world).Fill() }.Size(0, height);
    }

    /// <summary>Darkens all that lies behind a screen, also beside the interface's column.</summary>
    public static SceneObject Shade(byte strength) =>
        new SceneObject("Shade", new Panel(Night.WithAlpha(strength))).Fill(-BeyondTheColumn, -BeyondTheColumn, -BeyondTheColumn, -BeyondTheColumn);

    /// <summary>What every screen stands on. It is switched off until the popup manager shows it.</summary>
    public static SceneObject Popup(string name, PopableObject screen, params ReadOnlySpan<SceneObject> content)
    {
        var popup = Holder(name, content);
        popup.Add(new Canvas());
        popup.Add(new CanvasGroup());
        popup.Add(screen);
        return popup.Fill().Hidden();
    }

    /// <summary>Lets words be read over any sky, up to the window's edge however low the interface begins.</summary>
    public static SceneObject DuskAbove(string name, PanelStyle dusk, float height) => new SceneObject(name)
    {
        new SceneObject("Even", new Panel(dusk with { FillBottom = null }) { CatchesPointer = false })
            .FillTop(BeyondTheColumn, -BeyondTheColumn, -BeyondTheColumn, -BeyondTheColumn),
        new SceneObject("Falling", new Panel(dusk) { CatchesPointer = false }).FillTop(height, 0, -BeyondTheColumn, -BeyondTheColumn),
    }.Fill();

    /// <summary>A short text that rises over its place and fades, such as a gain.</summary>
    public static SceneObject FloatingText(string name, TextStyle style, out TextAnimation animation)
    {
        animation = new TextAnimation(style);
        return animation.Create(name);
    }

    /// <summary>Stands where a button will be once the player has come far enough. The label tells how far.</summary>
    public static SceneObject Closed(out Label reason)
    {
        reason = new Label("", Small with { SmallestSize = 11, MaxLines = 2 });
        return new SceneObject("Closed", new Panel(Hollow), new Button())
        {
            Icon("lock", 28).At(Anchor.Left, 12),
            new SceneObject("Reason", reason).Fill(48, 4, 12, 4),
        };
    }

    private const char ThinGap = '\u200A';

    /// <summary>An amount whose unit stands a little apart: "9.79g" must not read like 9.799, and a "g" is worth a thousand "m".</summary>
    public static string AmountText(double amount) => AmountText(StringFormat.FormatCurrency(amount));

    public static string GemsText(double amount) => AmountText(StringFormat.FormatPremiumCurrency(amount));

    private static string AmountText(string text)
    {
        var digits = text.AsSpan().TrimEnd("abcdefghijklmnopqrstuvwxyz").Length;
        return digits == text.Length || digits == 0 ? text : $"{text[..digits]}<size=90%>{ThinGap}{text[digits..]}</size>";
    }

    /// <summary>A price in three digits, rounded up: who has what it says can pay.</summary>
    public static string PriceText(double price)
    {
        if (price < 1000 || !double.IsFinite(price))
            return StringFormat.FormatCurrency(price);
        var step = Math.Pow(10, Math.Floor(Math.Log10(price)) - 2);
        return StringFormat.FormatCurrency(Math.Ceiling((price / step) - 1e-9) * step);
    }

    /// <summary>Room for so many lines of a text in the present window.</summary>
    public static float HeightOf(TextStyle style, int lines) => TextLayout.Get("x", style).Height * lines;

    /// <summary>A text by its translation key; it follows the chosen language.</summary>
    public static SceneObject Translated(string tag, TextStyle style, string name = "Text") => new(name, new Label("", style), new TranslatorBehaviour(tag));

    /// <summary>A round button that shows only a picture.</summary>
    public static SceneObject IconButton(string name, string picture, Action onClick, ControlLook? look = null, float iconSize = 36) =>
        new(name, new Panel((look ?? Purple).Normal), new Button(onClick) { Look = look ?? Purple })
        {
            Icon(picture, iconSize).At(Anchor.Center, 0, 2),
        };

    /// <summary>A picture in its hollow, as cards show what they are about.</summary>
    public static SceneObject Framed(Picture picture, float size, string name = "Icon")
    {
        picture.CatchesPointer = false;
        return new SceneObject(name, new Panel(IconHollow) { CatchesPointer = false })
        {
            new SceneObject("Picture", picture).Fill(size * 0.1f, size * 0.1f, size * 0.1f, size * 0.1f),
        }.Size(size, size);
    }

    /// <summary>A list that scrolls. Give it a <see cref="Column"/> that fits its content, or a <see cref="VirtualList"/> when it is long.</summary>
    public static SceneObject List(string name, SceneObject rows, bool isHorizontal = false) =>
        new(name, new ScrollView { Content = rows, IsHorizontal = isHorizontal, IsVertical = !isHorizontal, HasBar = !isHorizontal }, new Mask(), new HitArea());

    public static SceneObject List(string name, VirtualList rows) => new(name, new ScrollView { Content = new SceneObject("Rows") }, rows, new Mask(), new HitArea());

    /// <summary>Shown where a list has nothing to show yet.</summary>
    public static SceneObject Empty(string picture, string tag, string name = "Empty") => new SceneObject(name)
    {
        Icon(picture, 110).At(Anchor.Center, 0, 50),
        Translated(tag, Body with { Size = 22, Align = TextAlign.Center, Color = Lilac, Place = TextPlace.Top }).Size(480, 120).At(Anchor.Center, 0, -84),
    }.Fill();

    /// <summary>Tabs side by side. The menu must be set up by its screen.</summary>
    public static SceneObject Tabs(string name, TabMenu menu, params ReadOnlySpan<(int Id, string Tag, int MinimumLevel)> tabs)
    {
        var row = new SceneObject(name, menu, new Row { Spacing = 8, CrossAlign = Align.Stretch });
        foreach (var (id, tag, level) in tabs)
        {
            var button = new ButtonLoader("", ButtonColor.Tab);
            var tab = new SceneObject(tag, button, new LayoutElement { Flexible = 1 });
            SwitchBehaviour? closed = null;
            if (level > 0)
            {
                closed = new SwitchBehaviour { _trueObject = Icon("lock", 28).At(Anchor.TopRight, 6, 8).Hidden() };
                tab.Add(new SceneObject("Lock", closed) { closed._trueObject }.Fill());
            }

            menu._settings.Add(new TabMenu.TabSetting(id, tag, level, closed, button));
            row.Add(tab);
        }

        return row;
    }

    /// <summary>An on-off switch, 84 wide and 44 high.</summary>
    public static SceneObject Toggle(string name, FancyToggle toggle)
    {
        toggle._slider = NewSlider(34);
        toggle._slider.IsDraggable = false;
        toggle._slider.Fill!.Fill(-17, 0, -17, 0);
        toggle._slider.SetSilently(toggle.IsOn ? 1 : 0);
        return new SceneObject(name, new Panel(Track), Clicking(toggle.OnClickChange), toggle)
        {
            new SceneObject("Slide", toggle._slider) { toggle._slider.Fill!, toggle._slider.Handle! }.Fill(22, 5, 22, 5),
        }.Size(84, 44);
    }

    /// <summary>The same switch for a value that lies elsewhere: it shows what it is told, and a tap only asks for a change.</summary>
    public static SceneObject Switch(string name, SwitchBehaviour shown, Action onClick)
    {
        shown._trueObject = new SceneObject("On", new Panel(TrackFill) { CatchesPointer = false }) { SwitchKnob().At(Anchor.Right) }.Fill(5, 5, 5, 5);
        shown._falseObject = new SceneObject("Off") { SwitchKnob().At(Anchor.Left) }.Fill(5, 5, 5, 5);
        return new SceneObject(name, new Panel(Track), Clicking(onClick), shown) { shown._trueObject, shown._falseObject }.Size(84, 44);
    }

    /// <summary>It is heard after its work, so that sounds that it has just turned on answer.</summary>
    private static Button Clicking(Action onClick) => new(onClick + AudioManagerBehaviour.PlayButtonClick) { IsMeantOnce = true };

    /// <summary>A slider in its track; <see cref="NewSlider"/> makes it.</summary>
    public static SceneObject Slider(string name, Slider slider) => new SceneObject(name, slider)
    {
        // At both ends half of the knob stands over the track's end, and is to be grabbed there, too.
        new SceneObject("Reach", new HitArea()).Fill(-KnobSize / 2, 0, -KnobSize / 2, 0),
        new SceneObject("Track", new Panel(Track) { CatchesPointer = false }).FillTop(24, 10, -12, -12),
        slider.Fill!,
        slider.Handle!,
    }.Size(0, 44);

    public static Slider NewSlider(float knob = KnobSize) => new()
    {
        Fill = new SceneObject("Fill", new Panel(TrackFill) { CatchesPointer = false }).Fill(-8, 14, 0, 14),
        Handle = new SceneObject("Handle", new Panel(Knob) { CatchesPointer = false }).Size(knob, knob).At(Anchor.Center),
    };

    /// <summary>The red cross of a window.</summary>
    public static SceneObject CloseButton(PopableObject screen) => CloseButton(screen.OnClickExitButton);

    public static SceneObject CloseButton(Action onClick) =>
        new SceneObject("Close", new Panel(Cross.Normal), new Button(onClick) { Look = Cross, IsMeantOnce = true })
        {
            new SceneObject("Cross", new Drawing(static (painter, bounds) =>
            {
                painter.Line(bounds.Left, bounds.Top, bounds.Right, bounds.Bottom, SKColors.White, 6);
                painter.Line(bounds.Right, bounds.Top, bounds.Left, bounds.Bottom, SKColors.White, 6);
            }) { CatchesPointer = false }).Size(18, 18).At(Anchor.Center, 0, 2),
        }.Size(54, 54);

    /// <summary>A hollow in which the player writes.</summary>
    /// <param name="hintTag">Of what stands there until he does.</param>
    public static SceneObject Field(string name, TextField field, string? hintTag = null)
    {
        field.Style = Amount with { HasMarkup = false, Wraps = false, SmallestSize = 0, MaxLines = 0 };
        var text = new SceneObject("Text", field).Fill(20, 6, 20, 6);
        if (hintTag != null)
            text.Add(new TranslatorBehaviour(hintTag));
        return new SceneObject(name, new Panel(Track)) { text }.Size(0, 60);
    }

    private static SceneObject SwitchKnob() => new SceneObject("Knob", new Panel(Knob) { CatchesPointer = false }).Size(34, 34);

    /// <summary>Title and close button at the upper edge of a window. What the back key can't close, the button can't either.</summary>
    private static SceneObject Header(string tag, PopableObject screen)
    {
        var close = CloseButton(screen).At(Anchor.Right, -16, 0);
        close.SetActive(!screen.IsNotAbleToCloseWithBackButton);
        return new SceneObject("Header") { Translated(tag, Title, "Title").Fill(80, 0, 80, 0), close }.FillTop(72, 10);
    }

    private static SceneObject Holder(string name, ReadOnlySpan<SceneObject> content)
    {
        var holder = new SceneObject(name);
        foreach (var piece in content)
            holder.Add(piece);
        return holder;
    }
}
