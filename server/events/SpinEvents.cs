namespace Tarvello.Server;

/// <summary>Wheels with prizes.</summary>
internal sealed class SpinEvents(Events events) : IFeature
{
    public void Map(Api api) => _ = events;
}
