namespace Tarvello.Server;

/// <summary>Games of skill. A round is played on the device; here it is paid, judged and rewarded.</summary>
internal sealed class MiniGameEvents(Events events) : IFeature
{
    public void Map(Api api) => _ = events;
}
