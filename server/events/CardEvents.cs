using TarvelLogic;

namespace Tarvello.Server;

/// <summary>Boards of cards that lie face down.</summary>
internal sealed class CardEvents(Events events) : IFeature
{
    public void Map(Api api) => _ = events;

    /// <summary>A fresh board: different cards out of all possible ones.</summary>
    public static List<EventCardProgressModel> Deal(EventCardsBackendConfig config, int cards, Random chance)
    {
        var ids = config.PossibleCards.Select(static card => card.Id).ToArray();
        chance.Shuffle(ids);
        return [.. ids.Take(cards).Select(static id => new EventCardProgressModel { CardId = id })];
    }
}
