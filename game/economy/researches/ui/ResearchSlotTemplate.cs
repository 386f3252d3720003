/*
 * Lays out a research card with picture, texts, time and a column of buttons, and ties its parts
 * to a slot. Create makes the slot first, then the buttons that call it, and last the tree that
 * holds them. Chip and Label store or hand out their parts while the tree is being built.
 */
using SkiaSharp;

namespace Tarvello;

internal static class ResearchSlotTemplate
{
    /// <summary>
    /// The text column is measured to fit this: name from 8 to 38, description from 40 to 82,
    /// unlocks from 84 to 104, and the time row from 106 to 146. Change one and the others have to
    /// move.
    /// </summary>
    public const float Height = 150;

    private static readonly TextStyle Description = Look.Body with { Size = 16, Color = SKColor.Parse("#CFC3FA"), Place = TextPlace.Top, SmallestSize = 12 };
    private static readonly TextStyle Unlocks = Look.Small with { Size = 15, SmallestSize = 10 };
    private static readonly TextStyle TimeLeft = Look.Body with { Size = 18, SmallestSize = 12, Wraps = false };

    public static SceneObject Create()
    {
        var slot = new ResearchSlotBehaviour { _card = new Panel(Look.Card), _progressBar = new UIProgressBar(), _preview = new Picture(), _familyIcon = new FamilyIconBehaviour() };
        // The buttons need the slot's own methods, so they can only be made once the slot exists.
        slot._buttonInvent = new ButtonLoader("", ButtonColor.Green, slot.OnClickInvent) { IsPriceBelow = true };
        slot._buttonSkipForTicket = new ButtonLoader("", ButtonColor.Ocean, slot.OnClickInstantResearch) { IsPriceBelow = true };
        slot._buttonAccelerate = new ButtonLoader("", ButtonColor.Ocean, slot.OnClickAccelerate) { IsPriceBelow = true };
        slot._buttonWideoAd = new ButtonLoader("", ButtonColor.Gold, slot.OnClickWatchAdButton) { IsPriceBelow = true };
        slot._buttonVipOnly = new ButtonLoader("", ButtonColor.Gold, slot.OnClickVipOnlyButton);
        // Starts hidden, as the progress bar does. Its width of 40 fits into the 50 that the bar
        // leaves free at the right.
        slot._buttonCancel = Look.IconButton("Cancel", "close", slot.OnClickCancel, Look.Red, 20).Size(40, 40).At(Anchor.BottomRight, 0, 0).Hidden();
        return new SceneObject("Research", slot._card, slot)
        {
            Look.Framed(slot._preview, 96).At(Anchor.TopLeft, 12, -12),
            new SceneObject("Family", new Picture { CatchesPointer = false }, slot._familyIcon).Size(34, 34).At(Anchor.TopLeft, 4, -4),
            Chip(slot).Size(96, 26).At(Anchor.TopLeft, 12, -114),
            new SceneObject("About")
            {
                Label("Name", Look.Heading with { Size = 23, SmallestSize = 13 }, out slot._nameLabel).FillTop(30, 8),
                Label("Description", Description, out slot._descriptionLabel).FillTop(42, 40),
                (slot._unlocksGo = Label("Unlocks", Unlocks, out slot._unlocksLabel)).FillTop(20, 84),
                new SceneObject("Time")
                {
                    Look.Icon("clock", 24).At(Anchor.Left),
                    Label("Time Left", TimeLeft, out slot._timeLeftLabel).FillLeft(96, 30),
                    new SceneObject("Progress", new Bar(Look.GreenBar), slot._progressBar).Fill(128, 13, 50, 13).Hidden(),
                    slot._buttonCancel,
                }.FillBottom(40, 4),
            }.Fill(120, 0, 200, 0),
            new SceneObject("Choices", new Column { Spacing = 8, Align = Align.Center })
            {
                // The column is 134 high inside its insets. Two buttons of 62 with the gap of 8
                // take 132, but all five at these heights would not fit.
                new SceneObject("Invent", slot._buttonInvent).Size(0, 78),
                new SceneObject("Use Ticket", slot._buttonSkipForTicket).Size(0, 78),
                new SceneObject("Finish", slot._buttonAccelerate).Size(0, 62),
                new SceneObject("Watch Video", slot._buttonWideoAd).Size(0, 62),
                new SceneObject("Finish as VIP", slot._buttonVipOnly).Size(0, 58),
            }.FillRight(176, 12, 8, 8),
        }.Size(0, Height);
    }

    private static SceneObject Chip(ResearchSlotBehaviour slot) =>
        slot._familyModGo = new SceneObject("Multiplier", new Panel(Look.GreenBadge) { CatchesPointer = false })
        {
            new SceneObject("Text", slot._familyModLabel = new Label("", Look.Tiny with { Size = 17, SmallestSize = 11 })).Fill(4, 0, 4, 0),
        };

    /// <summary>
    /// Hands out the label along with its object, so that a caller can keep it in a field in the
    /// middle of building the tree.
    /// </summary>
    private static SceneObject Label(string name, TextStyle style, out Label label) => new(name, label = new Label("", style));
}
