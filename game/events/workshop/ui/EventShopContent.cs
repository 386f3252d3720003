namespace Tarvello;

/// <summary>A stall on the sea bed.</summary>
public sealed class EventShopContent : EventPopupComponent
{
    public static SceneObject Create() => new SceneObject("Market", new EventShopContent()).Fill();
}
