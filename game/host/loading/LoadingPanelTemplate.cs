/*
 * Builds a loading screen as a tree of objects: a night-coloured panel with a shield over its
 * whole area, the game's name and a progress bar. Canvas, group, bar and catcher are made first,
 * because the behaviour and the tree must hold the same instances.
 */
namespace Tarvello;

internal static class LoadingPanelTemplate
{
    public static SceneObject Create(int depth, SceneObject screens, SceneObject tapArea)
    {
        var canvas = new Canvas { OverridesSorting = true, Order = depth };
        var group = new CanvasGroup();
        var bar = new Bar(Look.GoldBar);
        // Lies in the shield and in _toDisable, so the behaviour can switch off the very area that
        // catches taps.
        var catcher = new HitArea();
        var panel = new LoadingPanelBehaviour
        {
            _loadingPanelCanvas = canvas,
            _canvasGroup = group,
            _progressBar = bar,
            _clickableAreaBehaviour = tapArea,
            _uuiRoot = screens,
            _popupsToPrepare = Screens.Popups,
            _templates = Screens.Parts,
            _toDisable = [catcher],
        };
        return new SceneObject("Loading", canvas, group, new Panel(Look.Night), panel)
        {
            new SceneObject("Shield", catcher).Fill(),
            Look.Text("Tarvello", Look.Title with { Size = 84 }, "Name").Size(660, 110).At(Anchor.Center, 0, 120),
            new SceneObject("Progress", bar).Size(420, 18).At(Anchor.Bottom, 0, 150),
        }.Fill();
    }
}
