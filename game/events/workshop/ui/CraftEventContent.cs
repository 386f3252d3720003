namespace Tarvello;

/// <summary>A workshop with a window.</summary>
public sealed class CraftEventContent : EventPopupComponent
{
    public static SceneObject Create() => new SceneObject("Workshop", new CraftEventContent()).Fill();
}
