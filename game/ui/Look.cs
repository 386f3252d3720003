/*
 * Static fields hold the shared colours, text styles, panel styles and control looks, and the
 * methods turn them into scene objects such as buttons, badges and icons. Static initialisers run
 * from top to bottom, so a style that copies a colour or another style must be declared below it.
 * Pill, NotNow and BarOf build whole looks from a few colours and read no static field, so
 * initialisers can call them in any order.
 */
using Engine;
using SkiaSharp;

namespace Tarvello;

/// <summary>The game's one look: its colours, type, surfaces, and the pieces that every screen is made of.</summary>
internal static partial class Look
{
    /// <summary>
    /// Six hex digits parse to an opaque colour. A malformed string throws, and in a static
    /// initialiser that makes the whole class unusable.
    /// </summary>
    public static readonly SKColor Night = SKColor.Parse("#170C42");
    public static readonly SKColor Ink = SKColor.Parse("#1E123C");
    public static readonly SKColor Gold = SKColor.Parse("#FFD46B");
    public static readonly SKColor Lilac = SKColor.Parse("#BFB0F6");
    public static readonly SKColor Good = SKColor.Parse("#6FE79B");
    public static readonly SKColor Bad = SKColor.Parse("#FF8095");

    /// <summary>Type in five sizes. Headlines and numbers are the heaviest weight.</summary>
    public static readonly TextStyle Title = new() { Size = 34, Weight = 900, Align = TextAlign.Center, Outline = 2, Shadow = 2, SmallestSize = 20, MaxLines = 1 };
    public static readonly TextStyle Heading = new() { Size = 25, Weight = 900, SmallestSize = 16, MaxLines = 1 };
    /// <summary>
    /// Sets no MaxLines, unlike the one-line styles around it, because it carries running text such
    /// as the question of ConfirmPopup.
    /// </summary>
    public static readonly TextStyle Body = new() { Size = 20, Weight = 800, Color = SKColor.Parse("#E9E2FF"), SmallestSize = 14 };
    /// <summary>
    /// Takes Lilac's value while the class is initialised; if Lilac were declared further down,
    /// this would get the default SKColor, which is fully transparent.
    /// </summary>
    public static readonly TextStyle Small = new() { Size = 17, Weight = 800, Color = Lilac, SmallestSize = 12, MaxLines = 1 };
    public static readonly TextStyle Tiny = new() { Size = 14, Weight = 900, Align = TextAlign.Center, SmallestSize = 10, MaxLines = 1 };
    /// <summary>
    /// Keeps Tiny's centring, weight, smallest size of 10 and single line. Badge replaces the 16
    /// with its own type argument.
    /// </summary>
    public static readonly TextStyle BadgeText = Tiny with { Size = 16, Outline = 2, OutlineColor = new SKColor(0x10, 0x20, 0x30, 0x90) };
    public static readonly TextStyle Amount = new() { Size = 24, Weight = 900, SmallestSize = 14, MaxLines = 1 };
    public static readonly TextStyle ButtonText = new()
    {
        Size = 21, Weight = 900, Align = TextAlign.Center, Outline = 2.5f, OutlineColor = new SKColor(0x10, 0x20, 0x30, 0xA0),
        SmallestSize = 12, MaxLines = 1, PictureSize = 1.55f,
    };
    public static readonly TextStyle Floating = new()
    {
        Size = 42, Weight = 900, Color = SKColor.Parse("#FFF3B8"), Outline = 5, Shadow = 3, Align = TextAlign.Center, Wraps = false,
    };

    /// <summary>
    /// Both ends of the gradient have alpha 0xF0, 240 of 255, so about 6% of what lies behind shows
    /// through.
    /// </summary>
    public static readonly PanelStyle TopBar = new()
    {
        Fill = SKColor.Parse("#2E1D6D").WithAlpha(0xF0), FillBottom = SKColor.Parse("#170C42").WithAlpha(0xF0), Corners = 22,
        Shadow = new SKColor(0, 0, 0, 0x60), ShadowBlur = 10, ShadowDrop = 4,
    };

    /// <summary>Dark hollow for amounts and icons.</summary>
    public static readonly PanelStyle Hollow = new() { Fill = SKColor.Parse("#170C42"), Corners = 20 };

    public static readonly PanelStyle IconHollow = new() { Fill = SKColor.Parse("#2A1C63"), Corners = 18 };

    public static readonly PanelStyle Plaque = new() { Fill = SKColor.Parse("#301D6C").WithAlpha(0xE8), Corners = 18 };

    /// <summary>
    /// Rounds only the upper corners and throws its shadow upwards with a drop of -4, since the
    /// free edge of pages and drawers is the top one.
    /// </summary>
    public static readonly PanelStyle Sheet = new()
    {
        Fill = SKColor.Parse("#35246F"), FillBottom = SKColor.Parse("#1E144B"), Corners = Corners.Top(30),
        Shadow = new SKColor(0, 0, 0, 0x50), ShadowBlur = 14, ShadowDrop = -4,
    };

    /// <summary>A whole screen's or dialog's ground.</summary>
    public static readonly PanelStyle Window = new()
    {
        Fill = SKColor.Parse("#3A2878"), FillBottom = SKColor.Parse("#20164F"), Corners = 30, Border = SKColor.Parse("#5B45AE"), BorderWidth = 2,
        Shadow = new SKColor(0, 0, 0, 0x80), ShadowBlur = 22, ShadowDrop = 8,
    };

    /// <summary>What comes up by itself and has to be noticed.</summary>
    public static readonly PanelStyle Notice = Window with { Corners = 26, Border = Gold, ShadowBlur = 14, ShadowDrop = 5 };

    public static readonly PanelStyle Card = new() { Fill = SKColor.Parse("#4D3896"), FillBottom = SKColor.Parse("#3E2B81"), Corners = 20 };

    /// <summary>
    /// Differs from Card only in its border, and must stay below Card, which it copies at
    /// initialisation.
    /// </summary>
    public static readonly PanelStyle CardChosen = Card with { Border = Gold, BorderWidth = 3 };

    public static readonly PanelStyle Menu = new() { Fill = SKColor.Parse("#2A1A65"), FillBottom = SKColor.Parse("#180E41") };

    /// <summary>
    /// The corners are half of a badge's default height, 16 * 1.5 = 24, which makes the ends half
    /// circles.
    /// </summary>
    public static readonly PanelStyle GreenBadge = new() { Fill = SKColor.Parse("#2FBF71"), Corners = 12 };

    public static readonly PanelStyle RedBadge = new() { Fill = SKColor.Parse("#FF4D62"), Corners = 13 };

    public static readonly BarStyle GreenBar = BarOf("#70E7A5", "#37C478");
    public static readonly BarStyle GoldBar = BarOf("#FDD577", "#F7A929");
    public static readonly BarStyle VioletBar = BarOf("#B69BFF", "#7B5AE6");

    public static readonly ControlLook Green = Pill("#43C977", "#25A055", "#156B3B");
    public static readonly ControlLook Blue = Pill("#37B3DE", "#1C80C2", "#115385");
    public static readonly ControlLook Orange = Pill("#F9A22F", "#DC7211", "#95460A");
    public static readonly ControlLook Purple = Pill("#896AE8", "#6B4CD4", "#44339E");
    public static readonly ControlLook Red = Pill("#F97587", "#D93A53", "#98243A");

    /// <summary>Not now: a flat dark plate, which one can tell from every button also without its colour.</summary>
    public static readonly ControlLook Grey = new(NotNow(20));

    /// <summary>Where the current one can't be tapped, it stands out instead of turning grey.</summary>
    public static readonly ControlLook Tab = new(new PanelStyle { Fill = SKColor.Parse("#2A1C63"), Corners = 18 })
    {
        Hovered = new PanelStyle { Fill = SKColor.Parse("#3A2A7C"), Corners = 18 },
        Disabled = new PanelStyle { Fill = SKColor.Parse("#896AEE"), FillBottom = SKColor.Parse("#6D4CDA"), Corners = 18, Border = SKColor.Parse("#B69BFF"), BorderWidth = 2 },
    };

    /// <summary>Looks of the shared text button.</summary>
    public static readonly IReadOnlyList<TarvelloButton.Config> Buttons =
    [
        new(ButtonColor.Blue, Purple), new(ButtonColor.Gold, Orange), new(ButtonColor.Green, Green),
        new(ButtonColor.Red, Red), new(ButtonColor.Tab, Tab), new(ButtonColor.Ocean, Blue), new(ButtonColor.Grey, Grey),
    ];

    /// <summary>Says that an object carries a text. The text lies in a child, so that the object's other components keep their own places.</summary>
    public static SceneObject Text(string text, TextStyle style, string name = "Text") => new(name, new Label(text, style));

    /// <summary>The list of conditions comes in colours for light paper; on the night they need light ones.</summary>
    public static string Conditions(Requirements requirements) => requirements.ToString().TrimEnd()
        .Replace(Requirements.IsMeetingRequirementsColor, "#8FF0B1", StringComparison.Ordinal)
        .Replace(Requirements.IsNotMeetingRequirementsColor, "#FFC9A6", StringComparison.Ordinal);

    /// <summary>The same without the boxes before each condition, where the colours say enough.</summary>
    public static string Conditions(Requirements requirements, SKColor met, SKColor unmet) => requirements.ToString().TrimEnd()
        .Replace(requirements.GetIconCorrectIcon(true) + " ", "", StringComparison.Ordinal)
        .Replace(requirements.GetIconCorrectIcon(false) + " ", "", StringComparison.Ordinal)
        .Replace(Requirements.IsMeetingRequirementsColor, HexOf(met), StringComparison.Ordinal)
        .Replace(Requirements.IsNotMeetingRequirementsColor, HexOf(unmet), StringComparison.Ordinal);

    /// <summary>
    /// Leaves the pointer to what lies behind, so a tap on a button's icon still reaches the
    /// button.
    /// </summary>
    public static SceneObject Icon(string picture, float size, string name = "Icon") =>
        new SceneObject(name, new Picture(picture) { CatchesPointer = false }).Size(size, size);

    /// <summary>A pill button with a text that may hold inline icons.</summary>
    public static SceneObject PillButton(string name, string text, ControlLook look, Action onClick, TextStyle? style = null)
    {
        // The panel starts with the look's normal style, while the button gets the whole look for
        // its other states. Both must come from the same look, or the first change of state would
        // swap the colours.
        var button = new Button(onClick) { Look = look };
        // The text keeps 6 from the bottom but only 2 from the top: a pill's lower edge is 5 high,
        // and the words belong on the face above it.
        return new SceneObject(name, new Panel(look.Normal), button)
        {
            Text(text, style ?? ButtonText).Fill(10, 2, 10, 6),
        };
    }

    /// <summary>A number on a small coloured plaque; it grows with its text and is hidden when there is nothing to say.</summary>
    public static SceneObject Badge(string text, PanelStyle style, string name = "Badge", float type = 16)
    {
        // The width follows the text, with the row adding 8 at either side, so the 0 passed to
        // Size below doesn't limit it. The height depends on the type alone: 16 gives 24, 12 gives
        // 18.
        var label = new Label(text, BadgeText with { Size = type }) { FitsWidth = true };
        return new SceneObject(name, new Panel(style) { CatchesPointer = false }, new Row { FitsContent = true, Padding = new Padding(8, 0), CrossAlign = Align.Stretch })
        {
            new SceneObject("Text", label),
        }.Size(0, type * 1.5f);
    }

    /// <summary>
    /// X2 pads each channel to two digits, so a red of 5 becomes 05 and the result always has six;
    /// Gold gives #FFD46B. Alpha is dropped.
    /// </summary>
    private static string HexOf(SKColor color) => $"#{color.Red:X2}{color.Green:X2}{color.Blue:X2}";

    private static ControlLook Pill(string top, string bottom, string edge, float corners = 20)
    {
        var normal = new PanelStyle
        {
            Fill = SKColor.Parse(top), FillBottom = SKColor.Parse(bottom), Corners = corners,
            Highlight = new SKColor(255, 255, 255, 0x24), HighlightInset = 5, LowerEdge = SKColor.Parse(edge), LowerEdgeHeight = 5,
        };
        // Hovering only raises the highlight's alpha from 0x24 to 0x40. Pressing gives both ends
        // of the gradient the lower colour and shrinks the edge from 5 to 2, so the pill looks
        // pushed in. The disabled style isn't copied from the normal one, since it would then keep
        // the highlight and edge that mark a button.
        return new ControlLook(normal)
        {
            Hovered = normal with { Highlight = new SKColor(255, 255, 255, 0x40) },
            Pressed = normal with { Fill = SKColor.Parse(bottom), LowerEdgeHeight = 2 },
            Disabled = NotNow(corners),
        };
    }

    /// <summary>
    /// Stays flat because it sets no FillBottom, Highlight or LowerEdge. Grey and the disabled
    /// state of every pill share it, so with corners of 20 the two look the same.
    /// </summary>
    private static PanelStyle NotNow(float corners) =>
        new() { Fill = SKColor.Parse("#2A1C63"), Corners = corners, Border = SKColor.Parse("#5B45AE"), BorderWidth = 2 };

    /// <summary>
    /// Track and fill have the same corners, so that a full bar covers its track to the ends;
    /// change both together.
    /// </summary>
    private static BarStyle BarOf(string light, string dark) => new()
    {
        Track = new PanelStyle { Fill = SKColor.Parse("#22164F"), Corners = 7 },
        Fill = new PanelStyle { Fill = SKColor.Parse(light), FillBottom = SKColor.Parse(dark), Corners = 7 },
    };
}
