/*
 * Builds a still life of the main screen out of fixed values, without a running game behind it.
 * Create lays the scenery at the back and the interface over it, and the private methods each
 * build one region: top bar, bonuses, list of families and menu. One SampleBehaviour sits on the
 * root and drives what moves: it runs the bars named "Cycle" and lets a gain float up wherever the
 * tap area is touched. It finds its bars and the "Interface" object by name, so those names are
 * part of how the sample works.
 */
using System.Collections;
using System.Numerics;
using Engine;
using SkiaSharp;

namespace Tarvello;

/// <summary>The main screen with sample values, built from the real widgets: the picture that every other screen is held against.</summary>
internal static class MainScreenSample
{
    /// <summary>
    /// One entry for each row, in the order of the list. Texts are already formatted and nothing is
    /// computed from them; Cycle and Enhance are shares from 0 to 1. The first three can be paid
    /// for and the last three can't, so both states of the buy button are on view.
    /// </summary>
    private static readonly (string Name, string Picture, string Amount, string Gain, string Time, float Cycle, float Enhance, string Price, bool CanPay)[] Families =
    [
        ("Archeans", "archeans", "x412", "+1.26 Ta", "00:02", 0.72f, 0.8f, "3.1 Ta", true),
        ("Bacteria", "bacteria", "x305", "+884 B", "00:05", 0.35f, 0.4f, "9.7 Ta", true),
        ("Animals", "animals", "x188", "+12.9 Ta", "00:11", 0.9f, 1, "61 Ta", true),
        ("Plants", "plants", "x97", "+98.1 Ta", "00:24", 0.15f, 0.25f, "812 Ta", false),
        ("Fungi", "fungi", "x41", "+310 Ta", "00:40", 0.6f, 0.5f, "4.9 Qa", false),
        ("Protists", "protists", "x12", "+702 Ta", "01:05", 0.4f, 0.1f, "21 Qa", false),
    ];

    [Sample("main screen")]
    public static SceneObject Create()
    {
        // Made before the tree, because the root and the tap area must share this one instance:
        // the root runs it, the tap area calls Throw on it.
        var sample = new SampleBehaviour();
        // The tap area is the first child of the interface, so that the widgets after it lie in
        // front and get their own touches.
        return new SceneObject("Main Screen", sample)
        {
            WorldTemplate.CreateScenery(AgeType.Jura),
            new SceneObject("Interface")
            {
                new SceneObject("Tap Area", new HitArea(), new TapArea(sample)).Fill(),
                Bonuses(),
                TopBar(),
                Panel(),
                Menu(),
            }.Fill(),
        }.Fill();
    }

    /// <summary>
    /// The balances stand at fixed places with gaps of 8: the first runs from 120 to 306, the next
    /// from 314 to 464, the last starts at 472. Whoever widens one must move those to its right.
    /// </summary>
    private static SceneObject TopBar() => new SceneObject("Top Bar", new Panel(Look.TopBar))
    {
        new SceneObject("Avatar", new Panel(new PanelStyle { Fill = SKColor.Parse("#4A292A"), Corners = 38, Border = Look.Gold, BorderWidth = 4 }), new Button())
        {
            Look.Icon("avatar astronaut", 56).At(Anchor.Center),
            Look.Badge("27", Look.GreenBadge, "Level").At(Anchor.BottomRight, 26, -6),
        }.Size(76, 76).At(Anchor.Left, 12, 0),
        Balance("Jules", "jules", "4.73 Qa", "+18.2 Ta/s").Size(186, 56).At(Anchor.Left, 120),
        Balance("Watts", "watts", "92.4 M", null).Size(150, 56).At(Anchor.Left, 314),
        Balance("Gems", "gems", "1,250", null).Size(140, 56).At(Anchor.Left, 472),
        new SceneObject("Settings", new HitArea(), new Button()) { Look.Icon("settings", 52).At(Anchor.Center) }.Size(64, 64).At(Anchor.Right, -14),
    }.FillTop(92, 14, 8, 12);

    /// <summary>
    /// Without a perSecond the amount has the whole height of the slot; with one, both lines share
    /// it.
    /// </summary>
    private static SceneObject Balance(string name, string picture, string amount, string? perSecond)
    {
        var slot = new SceneObject(name, new Panel(Look.Hollow))
        {
            Look.Icon(picture, 44).At(Anchor.Left, 4),
        };
        if (perSecond == null)
        {
            slot.Add(Look.Text(amount, Look.Amount, "Amount").Fill(52, 0, 8, 0));
        }
        else
        {
            // In a slot 56 high, the amount takes 4 to 34 and the line below it 30 to 52. The two
            // boxes overlap by 4.
            slot.Add(Look.Text(amount, Look.Amount, "Amount").Fill(52, 4, 8, 22));
            slot.Add(Look.Text(perSecond, Look.Small with { Color = Look.Gold, Size = 15 }, "Per Second").Fill(52, 30, 8, 4));
        }

        return slot;
    }

    private static SceneObject Bonuses()
    {
        // The height of 0 is only a start, since the column fits its content. It begins at 124,
        // which is 18 below the top bar's end at 14 + 92 = 106.
        var column = new SceneObject("Bonuses", new Column { Spacing = 8, FitsContent = true }).Size(66, 0).At(Anchor.TopLeft, 16, -124);
        foreach (var (picture, left) in new[] { ("fire", "04:12"), ("rocket", "28:40"), ("potion red", "1:59:03") })
        {
            // The picture's name serves as the object's name too.
            column.Add(new SceneObject(picture, new Panel(Look.Plaque))
            {
                Look.Icon(picture, 38).At(Anchor.Top, 0, -7),
                Look.Text(left, Look.Tiny with { Color = SKColor.Parse("#FFE9B0") }, "Time Left").FillBottom(20, 2),
            }.Size(66, 66));
        }

        return column;
    }

    private static SceneObject Panel()
    {
        // The rows must fit their content, for the scroll view needs their full height to know how
        // far it can go.
        var rows = new SceneObject("Rows", new Column { Spacing = 8, Padding = new Padding(16, 0, 16, 12), FitsContent = true });
        foreach (var family in Families)
            rows.Add(Row(family));
        // The panel ends 96 above the bottom, which is the height of the menu; change both
        // together. The list starts at 100, below the buttons, which end at 32 + 54 = 86.
        return new SceneObject("World Panel", new Panel(Look.Sheet))
        {
            new SceneObject("Handle", new Panel(SKColor.Parse("#6B6095"), 4)).Size(100, 7).At(Anchor.Top, 0, -10),
            Look.PillButton("Buy Mode", "BUY x10", Look.Purple, static () => { }).Size(150, 54).At(Anchor.TopLeft, 20, -32),
            Look.PillButton("Max All", "MAX ALL <sprite=\"text_icons\" index=2>", Look.Orange, static () => { }).Size(148, 54).At(Anchor.TopRight, -180, -32),
            Look.PillButton("Enhance", "ENHANCE", Look.Blue, static () => { }).Size(150, 54).At(Anchor.TopRight, -20, -32),
            new SceneObject("List", new ScrollView { Content = rows }, new Mask(), new HitArea()).Fill(0, 100, 0, 0),
        }.Fill(0, 668, 0, 96);
    }

    private static SceneObject Row((string Name, string Picture, string Amount, string Gain, string Time, float Cycle, float Enhance, string Price, bool CanPay) family)
    {
        // The label has a line break in it, hence the two lines allowed. The price is set larger
        // by its own tag.
        var buy = Look.PillButton("Buy", $"CREATE x10\n<size=115%><sprite=\"text_icons\" index=0> {family.Price}</size>", Look.Green, static () => { },
            Look.ButtonText with { Size = 18, MaxLines = 2 });
        // Only the button is switched off for a family that can't be paid for; the rest of the row
        // looks the same.
        buy.Get<Button>()!.IsInteractable = family.CanPay;
        // The bar called "Cycle" is found by that name and set in motion. "To Enhance" is left out
        // there and keeps its sample value.
        return new SceneObject(family.Name, new Panel(Look.Card))
        {
            new SceneObject("Icon", new Panel(Look.IconHollow))
            {
                Look.Icon(family.Picture, 60, "Picture").At(Anchor.Center),
                Look.Badge(family.Amount, Look.GreenBadge, "Amount").At(Anchor.BottomRight, 10, -4),
            }.Size(78, 78).At(Anchor.Left, 10),
            Look.Text(family.Name, Look.Heading, "Name").Size(270, 32).At(Anchor.TopLeft, 104, -7),
            Look.Text(family.Time, Look.Small with { Align = TextAlign.Right }, "Time Left").Size(100, 28).At(Anchor.TopLeft, 374, -11),
            Look.Text(family.Gain, Look.Body with { Color = Look.Gold }, "Gain").Size(240, 26).At(Anchor.TopLeft, 104, -38),
            new SceneObject("Cycle", new Bar(Look.GreenBar) { Fraction = family.Cycle }).Size(250, 14).At(Anchor.BottomLeft, 104, 14),
            new SceneObject("To Enhance", new Bar(Look.GoldBar) { Fraction = family.Enhance }).Size(110, 14).At(Anchor.BottomLeft, 364, 14),
            buy.Size(180, 68).At(Anchor.Right, -14),
        }.Size(0, 96);
    }

    private static SceneObject Menu()
    {
        var row = new SceneObject("Menu", new Panel(Look.Menu), new Row { CrossAlign = Align.Stretch, Padding = new Padding(3, 6) }).FillBottom(96);
        // The number is what the badge shows; at 0 there is none, so only Quests has one.
        foreach (var (name, picture, count) in new[] { ("World", "world", 0), ("Research", "researches", 0), ("Quests", "quests", 3), ("Eons", "eons", 0), ("Species", "species", 0), ("Big Bang", "big bang", 0), ("More", "more", 0) })
        {
            var isHere = name == "World";
            // Every button has the same flexible share, so they divide the width evenly whatever
            // their names.
            var button = new SceneObject(name, new Panel(isHere ? Look.MenuChosen : new PanelStyle()), new Button(), new LayoutElement { Flexible = 1 })
            {
                Look.Icon(picture, isHere ? 54 : 46).At(Anchor.Top, 0, isHere ? -3 : -7),
                Look.Text(name, Look.Tiny with { Size = 16, Color = isHere ? SKColors.White : Look.Lilac }).FillBottom(24, 2),
            };
            if (count > 0)
                button.Add(Look.Badge(count.ToString(), Look.RedBadge).At(Anchor.TopRight, -6, 5));
            row.Add(button);
        }

        return row;
    }

    /// <summary>Lets the sample's bars run, so that the picture moves as the game does.</summary>
    private sealed class SampleBehaviour : Component
    {
        /// <summary>
        /// Each running bar with the seconds it takes from empty to full.
        /// </summary>
        private readonly List<(Bar Bar, float Seconds)> _bars = [];

        /// <summary>
        /// Stops the bars where they are. Gains already floating go on, because they run in
        /// routines of their own.
        /// </summary>
        public bool IsStill { get; set; }

        protected override void OnStart()
        {
            // Multiplied before it is stored, so the first bar takes 3.4 seconds, the second 5.78,
            // the third about 9.8. Different speeds keep the bars from moving in step.
            var seconds = 2f;
            foreach (var bar in SceneObject.GetInChildren<Bar>().Where(static bar => bar.SceneObject.Name == "Cycle"))
                _bars.Add((bar, seconds *= 1.7f));
        }

        protected override void OnUpdate()
        {
            if (IsStill)
                return;
            // The remainder carries what goes past the end into the next round: 0.99 + 0.02
            // becomes 0.01, not 0.
            foreach (var (bar, seconds) in _bars)
                bar.Fraction = (bar.Fraction + (Time.Delta / seconds)) % 1;
        }

        /// <summary>
        /// Every call starts its own routine with its own text, so quick taps float side by side.
        /// </summary>
        public void Throw(Vector2 place) => StartRoutine(Float(place));

        private IEnumerator Float(Vector2 place)
        {
            // The text must not catch the pointer, or it would swallow the next tap at the same
            // place.
            var group = new CanvasGroup { BlocksRaycasts = false };
            var text = new SceneObject("Gain", new Label("+1.28K <sprite=\"text_icons\" index=0>", Look.Floating), group).Size(400, 60).At(Anchor.BottomLeft);
            SceneObject.Find("Interface")!.Add(text);
            // With the pivot in the middle, the text is centred on the touched point and grows
            // from there.
            text.Box.Pivot = new Vector2(0.5f);
            // t goes from 0 to 1 in 1.1 seconds.
            for (var t = 0f; t < 1; t += Time.Delta / 1.1f)
            {
                // Fast at first, then slower: at t = 0.5 it has risen 90 of its 120.
                text.Box.Position = place + new Vector2(0, 120 * (1 - ((1 - t) * (1 - t))));
                // Grows from 0.6 to full size by t = 0.08.
                text.Box.Scale = new Vector2(Math.Min(1, 0.6f + (t * 5)));
                // Stays opaque until t = 2/3 and then fades; at t = 0.9 the alpha is 0.3.
                group.Alpha = Math.Min(1, (1 - t) * 3);
                yield return null;
            }

            text.Destroy();
        }
    }

    private sealed class TapArea(SampleBehaviour sample) : Component, IPointerDown
    {
        public void OnPointerDown(PointerEvent pointer) => sample.Throw(pointer.Position);
    }
}
