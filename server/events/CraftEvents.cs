namespace Tarvello.Server;

/// <summary>Workshops, of which some also work for the player's guild.</summary>
internal sealed class CraftEvents(Events events, Guilds guilds) : IFeature
{
    public void Map(Api api) => _ = (events, guilds);
}
