/*
 * Builds the scene tree of a family's card in a fixed layout: picture, texts and buy button in one
 * row, and below it a hidden strip for automatic creation. Create makes the slot and its two
 * buttons, then lets one helper build each block. The helpers hand every label, bar and animation
 * the slot has to update to its fields, directly or through out parameters, so that tree and slot
 * share the same objects.
 */
using SkiaSharp;

namespace Tarvello;

internal static class IncomeObjectSlotTemplate
{
    /// <summary>
    /// Covers the row alone. The strip runs from 94 to 120, so a card that shows it needs Height +
    /// CreationHeight = 126, which leaves 6 below the strip.
    /// </summary>
    public const float Height = 100;

    /// <summary>Added below for a family that grows by itself.</summary>
    public const float CreationHeight = 26;

    /// <summary>
    /// Used for the enhancing block and for the count in it, so the right-aligned count ends at the
    /// block's edge.
    /// </summary>
    public const float EnhanceWidth = 130;

    private static readonly TextStyle Name = Look.Heading with { Size = 24, SmallestSize = 14 };
    private static readonly TextStyle Gain = Look.Body with { Size = 20, Color = Look.Gold, Wraps = false };
    private static readonly TextStyle Detail = Look.Small with { Size = 15, Wraps = false, SmallestSize = 0 };
    private static readonly TextStyle Description = Look.Body with { Size = 17, Color = SKColor.Parse("#CFC3FA"), Place = TextPlace.Top, SmallestSize = 12 };

    public static SceneObject Create()
    {
        var slot = new IncomeObjectSlotBehaviour();
        // Both buttons have to be made before the tree, because the initialiser below and
        // Enhancing put them in as children.
        slot._buttonBuy = new ButtonLoader("", ButtonColor.Green, slot.OnClickBuyButton) { IsPriceBelow = true };
        slot._enhanceButton = new ButtonLoader("ENHANCE", ButtonColor.Gold, slot.OnClickEnhance);
        return new SceneObject("Family", new Panel(Look.Card), slot)
        {
            new SceneObject("Row")
            {
                // The picture ends at 10 + 80 = 90 and the texts begin at 102. Their right inset
                // of 198 is the buy button's 174, its margin of 12 and a gap of 12.
                Being(slot).Size(80, 80).At(Anchor.Left, 10),
                new SceneObject("About")
                {
                    Label("Name", Name, out slot._nameLabel).FillTop(30, 7, 0, 76),
                    Label("Description", Description, out slot._descriptionLabel).Fill(0, 38, 4, 8).Hidden(),
                    Earnings(slot).Fill(),
                }.Fill(102, 0, 198, 0),
                new SceneObject("Buy", slot._buttonBuy).Size(174, 74).At(Anchor.Right, -12),
            }.FillTop(Height),
            Creation(slot).FillTop(CreationHeight, Height - 6, 102, 14),
        }.Size(0, Height);
    }

    private static SceneObject Being(IncomeObjectSlotBehaviour slot)
    {
        // Neither picture nor badge catches the pointer, so a tap on them reaches the button on
        // the whole block.
        slot._preview = new Picture { CatchesPointer = false };
        slot._previewBounce = new Bounce();
        slot._familyIcon = new FamilyIconBehaviour();
        var amount = new Label("", Look.Tiny with { Size = 16, SmallestSize = 0 }) { FitsWidth = true };
        // Rounds what it shows, so a value between two whole numbers appears without a fraction.
        slot._ownedAmount = new CountingLabel(amount, static value => Math.Round(value).ToString("0", null));
        return new SceneObject("Being", new Panel(Look.IconHollow), new Button(slot.OnClickPreview))
        {
            new SceneObject("Picture", slot._preview, slot._previewBounce).Size(57, 57).At(Anchor.Center, 0, 8),
            new SceneObject("Family", new Picture { CatchesPointer = false }, slot._familyIcon).Size(28, 28).At(Anchor.TopLeft, -6, 6),
            new SceneObject("Badge", new Panel(Look.GreenBadge) { CatchesPointer = false }, new Row { FitsContent = true, Padding = new Padding(8, 0), CrossAlign = Align.Stretch })
            {
                // The label and the counter that writes to it sit on the same object. The badge
                // starts with width 0 and its row fits the content, so it widens with the number.
                new SceneObject("Amount", amount, slot._ownedAmount),
            }.Size(0, 24).At(Anchor.BottomRight, 8, -5),
            Floating("Gain", 20, out slot._textAnimation).Size(104, 30).At(Anchor.Center, 0, 8),
            Floating("Watts", 20, out slot._wattsAnimation).Size(104, 30).At(Anchor.Center, 0, 26),
            Floating("Created", 20, out slot._objectCreatedAnimation).Size(220, 30).At(Anchor.Left, 0, -10),
        };
    }

    private static SceneObject Earnings(IncomeObjectSlotBehaviour slot)
    {
        // Made apart from the tree because two places need it: the counter, which writes to it,
        // and the "Income" object, which shows it.
        var gain = new Label("", Gain) { FitsWidth = true };
        slot._incomeJules = new CountingLabel(gain);
        slot._progressBar = new UIProgressBar();
        // Assigned within the return, so the slot can later hide the same object that goes into
        // the tree.
        return slot._earnings = new SceneObject("Earnings")
        {
            Label("Time Left", Detail with { Align = TextAlign.Right, Size = 17 }, out slot._timerLabel).Size(74, 26).At(Anchor.TopRight, 0, -10),
            new SceneObject("Per Cycle", new Row { Spacing = 6, FitsContent = true })
            {
                new SceneObject("Income", gain, slot._incomeJules).Size(0, 26),
                Fitting("Cycle Time", Detail, out slot._timeToGetLabel),
                Fitting("Faster", Detail with { Color = Look.Good }, out slot._timeModifier),
            }.Size(0, 26).At(Anchor.TopLeft, 0, -38),
            new SceneObject("Cycle", new Bar(Look.GreenBar), slot._progressBar).FillBottom(14, 13, 0, 0),
            Enhancing(slot).Size(EnhanceWidth, 54).At(Anchor.BottomRight, 0, 8),
        };
    }

    private static SceneObject Enhancing(IncomeObjectSlotBehaviour slot)
    {
        slot._progressBarToNextEnhance = new UIProgressBar();
        // Progress and button share this place, and the button starts hidden. Of the height of 54,
        // the texts take 6 to 26 and the bar 35 to 49.
        return slot._enhanceObjects = new SceneObject("Enhancing")
        {
            (slot._enhanceProgress = new SceneObject("Progress")
            {
                Label("Level", Detail with { Color = SKColors.White, SmallestSize = 10 }, out slot._enhanceLevel).Size(50, 20).At(Anchor.TopLeft, 0, -6),
                Label("Count", Detail with { Align = TextAlign.Right, SmallestSize = 10 }, out slot._progressEnhanceText).Size(EnhanceWidth, 20).At(Anchor.TopRight, 0, -6),
                new SceneObject("To Enhance", new Bar(Look.GoldBar), slot._progressBarToNextEnhance).FillBottom(14, 5),
            }).Fill(),
            new SceneObject("Enhance", slot._enhanceButton).Fill(0, 4, 0, 0).Hidden(),
        };
    }

    private static SceneObject Creation(IncomeObjectSlotBehaviour slot)
    {
        slot._progressBarToNextObject = new UIProgressBar();
        // Hidden from the start, as only families created automatically need it. The text is 180
        // wide and the bar begins at 188, which leaves 8 between them.
        return slot._automaticCreationObjects = new SceneObject("Creation")
        {
            Label("Next", Detail, out slot._textTillNextCreation).Size(180, 22).At(Anchor.Left),
            new SceneObject("To Next", new Bar(Look.VioletBar), slot._progressBarToNextObject).Fill(188, 7, 0, 7),
        }.Hidden();
    }

    /// <summary>
    /// Gives back the scene object and, through the out parameter, the label on it. The text is
    /// empty until the slot writes it.
    /// </summary>
    private static SceneObject Label(string name, TextStyle style, out Label label) => new(name, label = new Label("", style));

    /// <summary>
    /// For labels in a row: the width starts at 0 and follows the text, so an empty label takes no
    /// width of its own.
    /// </summary>
    private static SceneObject Fitting(string name, TextStyle style, out Label label) =>
        new SceneObject(name, label = new Label("", style) { FitsWidth = true }).Size(0, 24);

    /// <summary>A text that rises and fades over its place.</summary>
    private static SceneObject Floating(string name, float size, out TextAnimation animation) =>
        Look.FloatingText(name, Look.Floating with { Size = size, Outline = 4, Shadow = 0 }, out animation);
}
