/*
 * Runs an event's card boards: a player pays to turn cards, has a new board dealt, or takes a
 * reward for a video. Each call goes through events.Action, which hands over an EventVisit with
 * the event's configuration and the player's progress, where the board is kept. Open needs a board
 * of exactly events.CardsOnBoard cards; Reset deals one, and so does Open itself after the last
 * card.
 */
using TarvelLogic;

namespace Tarvello.Server;

/// <summary>Boards of cards that lie face down.</summary>
internal sealed class CardEvents(Events events) : IFeature
{
    public void Map(Api api)
    {
        api.Get("users/newEvents/openCard", events.Action(EventModelType.CardsEvent, Open));
        api.Get("users/newEvents/resetBoard", events.Action(EventModelType.CardsEvent, Reset));
        api.Get("users/newEvents/cardsVideo", events.Action(EventModelType.CardsEvent, TakeVideoReward, Events.SecondsForVideos));
    }

    /// <summary>A fresh board: different cards out of all possible ones.</summary>
    public static List<EventCardProgressModel> Deal(EventCardsBackendConfig config, int cards, Random chance)
    {
        // PossibleCards needs at least as many entries as the board has places: a shorter board
        // fails the count check in Open.
        var ids = config.PossibleCards.Select(static card => card.Id).ToArray();
        chance.Shuffle(ids);
        return [.. ids.Take(cards).Select(static id => new EventCardProgressModel { CardId = id })];
    }

    /// <summary>The game shows what lies under the card and claims it, unless the server keeps such things.</summary>
    private Reply Open(EventVisit visit)
    {
        var (config, progress) = (visit.Config.CardsConfig!, visit.Progress.CardsProgressModel!);
        var id = visit.Call.Fields.Whole("cardId");
        if (progress.Board.Count != events.CardsOnBoard)
            throw Refuse("The board has to be dealt first.");
        if (progress.Board.Find(card => card.CardId == id) is not { IsDiscovered: false } card)
            throw Refuse("No such card lies face down.");
        // The price follows from the cards already turned, so it is read before this one is
        // marked. With prices 10, 20 and 30 the first card costs 10, and the third and all later
        // ones 30. The list needs at least one price.
        var price = config.OpenCardPrices[Math.Min(progress.Board.Count(static one => one.IsDiscovered), config.OpenCardPrices.Count - 1)];
        // Only a price above zero is compared; otherwise the player pays whatever the server has
        // worked out.
        if (visit.Call.Fields.Price("price") is > 0 and var agreed && agreed != price)
            throw Refuse("A card costs something else by now.");
        visit.Take(new ItemAmountModel { TemplateId = config.ActionItem!.TemplateId, Amount = price });
        card.IsDiscovered = true;
        visit.Grant(config.PossibleCards.Find(possible => possible.Id == id)?.Item);
        // The game deals the next board without asking.
        if (progress.Board.TrueForAll(static one => one.IsDiscovered))
            progress.Board = Deal(config, events.CardsOnBoard, visit.Call.Luck);
        return new Reply();
    }

    private Reply Reset(EventVisit visit)
    {
        var (config, progress) = (visit.Config.CardsConfig!, visit.Progress.CardsProgressModel!);
        // Only a full-sized board with a card still face down costs something to replace, and one
        // card of it must be turned already. An empty board, one of another size or one fully
        // turned is replaced for nothing.
        if (progress.Board.Count == events.CardsOnBoard && progress.Board.Exists(static card => !card.IsDiscovered))
        {
            if (!progress.Board.Exists(static card => card.IsDiscovered))
                throw Refuse("No card of this board was turned yet.");
            visit.Take(config.ResetBoardPrice!);
        }
        progress.Board = Deal(config, events.CardsOnBoard, visit.Call.Luck);
        return new Reply();
    }

    private static Reply TakeVideoReward(EventVisit visit)
    {
        var (config, progress) = (visit.Config.CardsConfig!, visit.Progress.CardsProgressModel!);
        progress.LastVideoTs = visit.AfterRest(progress.LastVideoTs, config.VideoCooldown);
        return new Reply(Reward: visit.Grant(config.VideoReward));
    }

    private static Refusal Refuse(string reason) => Refusal.Conflict(reason).With(Carry.EventsProgress);
}
