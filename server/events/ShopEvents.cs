namespace Tarvello.Server;

/// <summary>Stalls that take an event's own money.</summary>
internal sealed class ShopEvents(Events events) : IFeature
{
    public void Map(Api api) => _ = events;
}
