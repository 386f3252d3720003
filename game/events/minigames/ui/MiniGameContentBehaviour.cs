namespace Tarvello;

/// <summary>Where the horse waits for its start.</summary>
public sealed class MiniGameContentBehaviour : EventPopupComponent
{
    public static SceneObject Create() => new SceneObject("Runner", new MiniGameContentBehaviour()).Fill();
}
