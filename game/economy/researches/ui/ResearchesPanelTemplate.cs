/*
 * Builds the drawer for the researches. The behaviour is made first and holds the empty notice and
 * the scrolling list; the same two objects are then placed in the drawer, so what the behaviour
 * does to them shows on screen.
 */
using System.Numerics;

namespace Tarvello;

internal static class ResearchesPanelTemplate
{
    private const float Top = 330;

    public static SceneObject Create()
    {
        var panel = new ResearchesPanelBehaviour
        {
            IsTopBarVisible = true, HideAll = true,
            _emptyInfo = Look.Empty("telescope", "RESEARCHES_EMPTY", "Nothing Left").Fill(0, 64, 0, 0).Hidden(),
            _loopVerticalScroll = new VirtualList
            {
                Cell = ResearchSlotBehaviour.Create, CellHeight = ResearchSlotBehaviour.Height, Spacing = new Vector2(0, 8), Padding = new Padding(16, 0, 16, 12),
            },
        };
        // The button takes ShowAges from the panel, so the panel has to exist before this call.
        return Look.Drawer("Researches", panel, Top,
            Look.Translated("RESEARCHES_HEADER", Look.Title with { Align = TextAlign.Left, Size = 30 }, "Title").FillTop(50, 0, 22, 200),
            Look.Translated("RESEARCHES_RULE", Look.Small, "Rule").FillTop(50, 2, 206, 190),
            new SceneObject("Eons", new ButtonLoader("RESEARCHES_SHOW_EONS", ButtonColor.Blue, panel.ShowAges)).Size(160, 50).At(Anchor.TopRight, -16, 0),
            Look.List("List", panel._loopVerticalScroll).Fill(0, 62, 0, 0),
            panel._emptyInfo);
    }
}
