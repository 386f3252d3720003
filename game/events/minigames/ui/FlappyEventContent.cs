namespace Tarvello;

/// <summary>Where the first bird takes off.</summary>
public sealed class FlappyEventContent : EventPopupComponent
{
    public static SceneObject Create() => new SceneObject("Flyer", new FlappyEventContent()).Fill();
}
