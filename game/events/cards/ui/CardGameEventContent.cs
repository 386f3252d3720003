namespace Tarvello;

/// <summary>Nine stones, and somebody in each.</summary>
public sealed class CardGameEventContent : EventPopupComponent
{
    public static SceneObject Create() => new SceneObject("Stones", new CardGameEventContent()).Fill();
}
