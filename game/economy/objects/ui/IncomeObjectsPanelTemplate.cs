/*
 * Assembles a world panel whose cards stand in a single column below a fixed top edge. Create
 * makes the behaviour first, because buttons and placeholders call its methods, then fills its
 * fields and hangs everything into a drawer. BuyMode and Locked each build one control of the bar
 * above the list.
 */
namespace Tarvello;

internal static class IncomeObjectsPanelTemplate
{
    /// <summary>Leaves the sky, the land and the first waves to see and to tap.</summary>
    private const float Top = 640;

    public static SceneObject Create()
    {
        var panel = new IncomeObjectsPanelBehaviour
        {
            IsTopBarVisible = true, HideAll = true,
            _contentParent = new SceneObject("Rows", new Column { Spacing = 8, Padding = new Padding(16, 0, 16, 12), FitsContent = true }),
        };
        // Text, icon and price are left to the panel's Setup.
        panel._buttonMaxAll = new ButtonLoader("", ButtonColor.Gold, panel.OnClickMaxAll);
        panel._buttonEnhanceAll = new ButtonLoader("", ButtonColor.Ocean, panel.OnClickEnhanceAll);
        panel._noSlot = new SceneObject("No Life")
        {
            Look.Icon("first cell", 90).At(Anchor.Top, 0, -24),
            Look.Translated("WORLD_NO_LIFE", Look.Body with { Size = 22, Align = TextAlign.Center }).FillTop(64, 124, 60, 60),
            new SceneObject("Research", new ButtonLoader("WORLD_GO_TO_RESEARCHES", ButtonColor.Green, panel.ShowResearches))
                .Size(280, 68).At(Anchor.Top, 0, -204),
        }.Fill(0, 64, 0, 0).Hidden();
        panel._moreLife = new SceneObject("More Life", new Panel(Look.IconHollow))
        {
            Look.Icon("telescope", 52).At(Anchor.Left, 26),
            Look.Translated("WORLD_MORE_LIFE", Look.Body with { Size = 18, Color = Look.Lilac }).Fill(102, 6, 210, 6),
            new SceneObject("Research", new ButtonLoader("RESEARCHES_HEADER", ButtonColor.Blue, panel.ShowResearches)).Size(174, 54).At(Anchor.Right, -12),
        }.Size(0, 84).Hidden();
        // Being the first child, it is pushed down by each card that GetSlot inserts and so ends
        // the column.
        panel._contentParent.Add(panel._moreLife);
        return Look.Drawer("World Panel", panel, Top,
            BuyMode().Size(152, 54).At(Anchor.TopLeft, 16, 0),
            new SceneObject("Shortcuts", new Row { Spacing = 10, CrossAlign = Align.Stretch })
            {
                // Locked also fills the panel's locker field, which Setup needs to set the level;
                // the button must have been assigned before.
                Locked("Max All", panel._buttonMaxAll, out panel._featureLockerMaxAll),
                Locked("Enhance All", panel._buttonEnhanceAll, out panel._featureLockerEnhanceAll),
            }.FillTop(54, 0, 178, 16),
            Look.List("List", panel._contentParent).Fill(0, 64, 0, 0),
            panel._noSlot);
    }

    private static SceneObject BuyMode()
    {
        // Made before the button, whose click calls it. Afterwards it receives the button's own
        // label and becomes part of the button.
        var mode = new BuyModeButtonBehaviour();
        var button = Look.PillButton("Buy Mode", "", Look.Purple, mode.OnClickChangeBuyMode);
        mode._currentBuyMode = button.Find("Text")!.Get<Label>()!;
        button.Add(mode);
        return button;
    }

    private static SceneObject Locked(string name, ButtonLoader button, out FeatureLockerSwitch locker)
    {
        var open = new SceneObject("Open", button).Fill();
        var closed = Look.Closed(out var level).Fill();
        // Open and closed faces fill the same place, and the locker holds both, together with the
        // label for the level.
        locker = new FeatureLockerSwitch { _trueObject = open, _falseObject = closed, _requairementLevel = level };
        // Relies on the closed face carrying a Button; without one this line would throw.
        closed.Get<Button>()!.Clicked += locker.OnClick;
        return new SceneObject(name, locker, new LayoutElement { Flexible = 1 }) { open, closed };
    }
}
