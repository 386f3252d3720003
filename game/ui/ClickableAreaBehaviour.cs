namespace Tarvello;

/// <summary>The part of the world that can be tapped.</summary>
public sealed class ClickableAreaBehaviour : Component
{
    public static SceneObject Create() => new SceneObject("Tap Area", new HitArea(), new ClickableAreaBehaviour()).Fill();
}
