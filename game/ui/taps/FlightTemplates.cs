/*
 * Builds full-size panels for the two kinds of flying icon. The shared builder makes the scene
 * object first, because the panel needs it as parent transform, then hands over the target and a
 * template that makes a new icon at each call.
 */
namespace Tarvello;

internal static class FlightTemplates
{
    public static SceneObject Energy(Box target) => Panel("Energy", new EnergyClickAnimationsPanelBehaviour(), "jules", target);

    public static SceneObject Powder(Box target) => Panel("Powder", new PowderClickAnimationBehaviour(), "watts", target);

    private static SceneObject Panel(string name, ClickAnimationsPanelBehaviour panel, string picture, Box target)
    {
        var place = new SceneObject(name, panel).Fill();
        panel._parentTransform = place;
        panel._target = target;
        panel._animationObjectTemplate = () =>
        {
            var icon = Look.Icon(picture, 46, "Flying").At(Anchor.Center);
            icon.Add(new ClickAnimationBehaviour { _rectTransform = icon.Box });
            return icon;
        };
        return place;
    }
}
