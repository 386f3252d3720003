namespace Tarvello;

/// <summary>Where the guild's ants work.</summary>
public sealed class GuildCraftEventContent : EventPopupComponent
{
    public static SceneObject Create() => new SceneObject("Leafcutters", new GuildCraftEventContent()).Fill();
}
