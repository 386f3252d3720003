/*
 * Holds the colours, text styles, panel styles and button looks that the sample pages share, with
 * two builders, Text and PillButton, that turn them into scene objects. Pages take a style as it
 * is or copy it with a changed value by means of "with", so the shared one stays as it was. Pill
 * and BarOf derive a whole family of styles from a few colours. Static fields are filled in from
 * top to bottom, so one that uses another has to stand below it.
 */
using Engine;
using SkiaSharp;

namespace OrrisKit.Samples;

/// <summary>What the samples look like: the family of the game's screens, in the few pieces that the framework's widgets need.</summary>
internal static class SampleLook
{
    public static readonly SKColor Lilac = SKColor.Parse("#BFB0F6");
    public static readonly SKColor Gold = SKColor.Parse("#FFD46B");

    public static readonly TextStyle Title = new() { Size = 34, Weight = 900, Align = TextAlign.Center, Outline = 2, Shadow = 2 };
    /// <summary>
    /// Needs Lilac to be declared above; otherwise it would pick up the default colour, which is
    /// fully transparent.
    /// </summary>
    public static readonly TextStyle Heading = new() { Size = 18, Weight = 900, Color = Lilac, MaxLines = 1 };
    public static readonly TextStyle Body = new() { Size = 20, Weight = 800, MaxLines = 1, SmallestSize = 12 };
    public static readonly TextStyle Caption = new() { Size = 15, Weight = 800, Color = Lilac, Align = TextAlign.Center, MaxLines = 1, SmallestSize = 10 };
    public static readonly TextStyle Button = new() { Size = 20, Weight = 900, Align = TextAlign.Center, Outline = 2, MaxLines = 1, SmallestSize = 12 };

    public static readonly PanelStyle Night = new() { Fill = SKColor.Parse("#35246F"), FillBottom = SKColor.Parse("#1E144B") };
    public static readonly PanelStyle Card = new() { Fill = SKColor.Parse("#4D3896"), FillBottom = SKColor.Parse("#3E2B81"), Corners = 20 };
    public static readonly PanelStyle Hollow = new() { Fill = SKColor.Parse("#22164F"), Corners = 16 };
    public static readonly PanelStyle Chosen = new() { Fill = SKColor.Parse("#896AEE"), FillBottom = SKColor.Parse("#6D4CDA"), Corners = 14 };
    public static readonly PanelStyle Knob = new() { Fill = SKColors.White, FillBottom = SKColor.Parse("#DCD3FF"), Corners = 20, Shadow = new SKColor(0, 0, 0, 0x50), ShadowBlur = 4, ShadowDrop = 2 };
    public static readonly PanelStyle SwitchOn = new() { Fill = SKColor.Parse("#37C478"), FillBottom = SKColor.Parse("#5FDE8A"), Corners = 22 };
    public static readonly PanelStyle SwitchOff = new() { Fill = SKColor.Parse("#22164F"), FillBottom = SKColor.Parse("#2E2064"), Corners = 22 };

    public static readonly PanelStyle Window = new()
    {
        Fill = SKColor.Parse("#3A2878"), FillBottom = SKColor.Parse("#20164F"), Corners = 30, Border = SKColor.Parse("#5B45AE"), BorderWidth = 2,
        Shadow = new SKColor(0, 0, 0, 0x80), ShadowBlur = 22, ShadowDrop = 8,
    };

    /// <summary>
    /// Pages also borrow the Fill of these on its own, with other corners, for bars they put
    /// together by hand.
    /// </summary>
    public static readonly BarStyle Green = BarOf("#70E7A5", "#37C478");
    public static readonly BarStyle Orange = BarOf("#FDD577", "#F7A929");

    public static readonly ControlLook GreenPill = Pill("#5FDE8A", "#34C26B", "#1C8A4C");
    public static readonly ControlLook OrangePill = Pill("#FFB53D", "#F2861A", "#B35C0B");
    public static readonly ControlLook VioletPill = Pill("#896AEE", "#6D4CDA", "#45309A");
    public static readonly ControlLook RedPill = Pill("#FF8494", "#E6455C", "#A3253B");

    /// <summary>The current tab can't be clicked, and shows it by being lit rather than grey.</summary>
    public static readonly ControlLook Tab = new(new PanelStyle { Corners = 14 })
    {
        // An alpha of 0x18 is 24 of 255, a veil of about 9 percent over whatever lies behind. The
        // resting look has no fill set, so the bar under the tabs can show through.
        Hovered = new PanelStyle { Fill = new SKColor(255, 255, 255, 0x18), Corners = 14 },
        Disabled = Chosen,
    };

    public static SceneObject Text(string text, TextStyle style) => new("Text", new Label(text, style));

    /// <summary>
    /// Without an onClick the button gets an action that does nothing, so it still reacts to a
    /// press. The panel starts with the look's normal style, the same one the button holds for its
    /// resting state.
    /// </summary>
    public static SceneObject PillButton(string name, string text, ControlLook look, Action? onClick = null, float textSize = 20) =>
        new(name, new Panel(look.Normal), new Button(onClick ?? (static () => { })) { Look = look })
        {
            // The insets are left, top, right and bottom. The 4 extra at the bottom lift the text
            // by 2, so that it sits in the middle of the face and not of the face plus its lower
            // edge.
            Text(text, Button with { Size = textSize }).Fill(10, 2, 10, 6),
        };

    /// <summary>
    /// Takes the two ends of the gradient and the colour of the lower edge, and derives the other
    /// states from the resting one, so a change to corners or highlight there reaches them all.
    /// </summary>
    private static ControlLook Pill(string top, string bottom, string edge)
    {
        var normal = new PanelStyle
        {
            Fill = SKColor.Parse(top), FillBottom = SKColor.Parse(bottom), Corners = 20,
            Highlight = new SKColor(255, 255, 255, 0x2E), LowerEdge = SKColor.Parse(edge), LowerEdgeHeight = 5,
        };
        // Hovering only raises the highlight's alpha from 46 to 72. Pressing sets the top colour
        // to the bottom one, which flattens the gradient, and shrinks the edge from 5 to 2, so the
        // pill looks pushed in. Disabled swaps all three colours for the same greys, whatever the
        // pill's own colour.
        return new ControlLook(normal)
        {
            Hovered = normal with { Highlight = new SKColor(255, 255, 255, 0x48) },
            Pressed = normal with { Fill = SKColor.Parse(bottom), LowerEdgeHeight = 2 },
            Disabled = normal with { Fill = SKColor.Parse("#8985A6"), FillBottom = SKColor.Parse("#6F6B8E"), LowerEdge = SKColor.Parse("#4F4B6B") },
        };
    }

    /// <summary>
    /// The corners of 8 are half the height of the 16-high bars on the widget page, which gives
    /// them round ends.
    /// </summary>
    private static BarStyle BarOf(string light, string dark) => new()
    {
        Track = new PanelStyle { Fill = SKColor.Parse("#22164F"), Corners = 8 },
        Fill = new PanelStyle { Fill = SKColor.Parse(light), FillBottom = SKColor.Parse(dark), Corners = 8 },
    };
}
