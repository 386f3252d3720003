/*
 * Builds a page for the eons from two cards, the current eon above and the next one below. Create
 * makes the panel first, then the buttons that call its handlers, and then the tree of scene
 * objects. While the tree is built, the helpers and out parameters store labels, views and groups
 * in the panel's fields, so that the panel can fill them later. No text of an eon is set here;
 * only the translated captions are.
 */
namespace Tarvello;

internal static class AgePanelTemplate
{
    private static readonly TextStyle EonName = Look.Title with { Align = TextAlign.Left, Size = 36, SmallestSize = 18 };
    private static readonly TextStyle Caption = Look.Small with { Size = 17, Color = Look.Gold, Outline = 3, OutlineColor = Look.Ink };

    /// <summary>Lets texts be read over any landscape.</summary>
    private static readonly PanelStyle Dusk = new() { Fill = Look.Night.WithAlpha(0), FillBottom = Look.Night.WithAlpha(0xE0), Corners = Corners.Bottom(20) };

    public static SceneObject Create()
    {
        var panel = new AgePanelBehaviour { IsTopBarVisible = true, HideAll = true, _currentAgeImage = new Picture { CatchesPointer = false }, _progressBar = new UIProgressBar() };
        // The handlers belong to the panel instance, so it has to exist before the buttons, and
        // the buttons before the tree that takes them in.
        panel._buttonInvent = new ButtonLoader("", ButtonColor.Green, panel.OnClickInvent) { IsPriceBelow = true };
        panel._buttonAccelerate = new ButtonLoader("", ButtonColor.Ocean, panel.OnClickAccelerate) { IsPriceBelow = true };
        panel._buttonWideoAd = new ButtonLoader("", ButtonColor.Gold, panel.OnClickWatchAdButton) { IsPriceBelow = true };
        panel._buttonVipOnly = new ButtonLoader("", ButtonColor.Gold, panel.OnClickVipOnlyButton);
        // The upper card leaves 554 free at its foot and the lower one is 540 high, which makes a
        // gap of 14 between them. Change both numbers together.
        return Look.Page("Eons", panel, "EONS_HEADER",
            new SceneObject("Now", new Panel(Look.Card))
            {
                EonView.Create("View", 20, out panel._currentAgeView).Fill(3, 3, 3, 3),
                new SceneObject("Dusk", new Panel(Dusk)).Fill(3, 130, 3, 3),
                new SceneObject("Picture", panel._currentAgeImage).Size(96, 96).At(Anchor.BottomRight, -18, 18),
                Look.Translated("EON_CURRENT", Caption, "Caption").FillBottom(24, 98, 22, 130),
                Label("Name", EonName, out panel._currentAgeName).FillBottom(44, 56, 20, 130),
                Label("Description", Look.Body with { Size = 17, Place = TextPlace.Top, SmallestSize = 12 }, out panel._currentAgeDescription).FillBottom(44, 10, 22, 130),
            }.Fill(0, 0, 0, 554),
            new SceneObject("Next", new Panel(Look.Card))
            {
                EonView.Create("View", Corners.Top(20), out panel._nextAgeView).FillTop(210, 3, 3, 3),
                (panel._nextAgeGo = new SceneObject("Coming")
                {
                    Look.Translated("EON_NEXT", Caption, "Caption").FillTop(24, 118, 22, 20),
                    Label("Name", EonName, out panel._nextAgeName).FillTop(44, 140, 20, 20),
                    new SceneObject("Progress", new Bar(Look.GoldBar), panel._progressBar).FillTop(16, 228, 18, 18),
                    new SceneObject("Time")
                    {
                        Look.Icon("clock", 28).At(Anchor.Left),
                        Label("Time Left", Look.Amount with { Size = 23 }, out panel._timeLeftLabel).Fill(36, 0, 0, 0),
                    }.Size(220, 34).At(Anchor.TopLeft, 20, -256),
                    new SceneObject("Needs", new Panel(Look.IconHollow))
                    {
                        Label("Requirements", Look.Body with { Size = 19, SmallestSize = 10 }, out panel._requirement).Fill(14, 8, 12, 8),
                    }.Fill(18, 300, 300, 112),
                    Reward(panel).Size(270, 150).At(Anchor.TopRight, -16, -260),
                }).Fill(),
                (panel._noNextAgeGo = Look.Translated("EON_NONE_LEFT", Look.Body with { Size = 24, Align = TextAlign.Center }, "None Left")).Fill(60, 60, 60, 110),
                new SceneObject("Choices", new Row { Spacing = 14, Align = Align.Center, CrossAlign = Align.Stretch })
                {
                    // The row of buttons is 78 high and stands 18 above the card's foot, so it
                    // ends at 96. The requirements stop at 112 and the text for no next eon at
                    // 110, which keeps both clear of it.
                    new SceneObject("Process", panel._buttonInvent).Size(340, 78),
                    new SceneObject("Finish", panel._buttonAccelerate).Size(250, 78),
                    new SceneObject("Watch Video", panel._buttonWideoAd).Size(250, 78),
                    new SceneObject("Finish as VIP", panel._buttonVipOnly).Size(250, 78),
                }.FillBottom(78, 18, 16, 16),
            }.FillBottom(540));
    }

    /// <summary>
    /// Sets two of the panel's fields while it builds: the group, to be shown or hidden as a whole,
    /// and the chips in it. The caller makes it 270 wide at 16 from the right edge, which takes up
    /// 286; the requirements beside it stop at 300.
    /// </summary>
    private static SceneObject Reward(AgePanelBehaviour panel) => panel._rewardGo = new SceneObject("Reward")
    {
        Look.Translated("EON_REWARD", Look.Small with { Align = TextAlign.Center, Size = 17 }, "Caption").FillTop(26),
        RewardChips.Create("Items", 82, out panel._reward).FillTop(90, 32),
    };

    /// <summary>
    /// Makes an empty label and hands it out twice: within its scene object for the tree, and by
    /// itself for the field that is to set its text.
    /// </summary>
    private static SceneObject Label(string name, TextStyle style, out Label label) => new(name, label = new Label("", style));
}
