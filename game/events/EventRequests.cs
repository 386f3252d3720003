/*
 * Holds the player's actions inside a single event as calls to the server, from buying and
 * crafting to spins, cards and mini games. EventsRequest fixes the route prefix and puts the event
 * id in a header, so a subclass gives only its last route segment and its own parameters. Where a
 * price was shown, the caller sets Agreed while creating the request, and the card, spin and retry
 * calls pass it on. Keeping is Wish unless a subclass overrides it, so a new action has to choose
 * deliberately.
 */
namespace TarvelLogic;

/// <summary>An action in one event, which a header names.</summary>
public abstract class EventsRequest(int eventId, Action<RequestResponse?>? onFinish) : Request(onFinish)
{
    public override Keeping Keeping => Keeping.Wish;

    /// <summary>Prices that rise with each use: as the player saw his, so that he never pays another.</summary>
    internal double Agreed { get; init; }

    public sealed override string Route() => "/users/newEvents/" + GetEventActionRoute();

    /// <summary>
    /// Adds to the headers of the base instead of replacing them, and is sealed so that no action
    /// can lose its event id.
    /// </summary>
    public sealed override Params GetHeaders()
    {
        var headers = base.GetHeaders();
        headers[HEADER_EVENT_ID] = Text(eventId);
        return headers;
    }

    protected abstract string GetEventActionRoute();

    /// <summary>
    /// Changes the given Params and returns the same object. At 0, the default, the name is left
    /// out altogether, so the server gets no price instead of a price of 0.
    /// </summary>
    private protected Params WithAgreed(Params values, string name)
    {
        if (Agreed > 0)
            values[name] = Text(Agreed);
        return values;
    }
}

public sealed class BuyEventShopOfferRequest(int eventId, int offerId, Action<RequestResponse?>? onFinish = null) : EventsRequest(eventId, onFinish)
{
    public override Params GetParams() => new() { ["offerId"] = Text(offerId) };

    protected override string GetEventActionRoute() => "buyShopOffer";
}

/// <summary>
/// The card id comes before the event id, as in the quest and craft requests, while the shop
/// request takes the event id first. Both are ints, so swapped arguments compile without a word.
/// </summary>
public sealed class CardEventOpenCardRequest(int cardId, int eventId, Action<RequestResponse?>? onFinish = null) : EventsRequest(eventId, onFinish)
{
    /// <summary>
    /// Card 3 with 50 agreed sends cardId 3 and price 50; with nothing agreed only cardId goes out.
    /// </summary>
    public override Params GetParams() => WithAgreed(new() { ["cardId"] = Text(cardId) }, "price");

    protected override string GetEventActionRoute() => "openCard";
}

public sealed class ClaimEventQuestRequest(int questId, int eventId, Action<RequestResponse?>? onFinish = null) : EventsRequest(eventId, onFinish)
{
    public override Params GetParams() => new() { ["questId"] = Text(questId) };

    protected override string GetEventActionRoute() => "claimEventQuest";
}

public sealed class CraftEventItemRequest(int craftId, int eventId, Action<RequestResponse?>? onFinish = null) : EventsRequest(eventId, onFinish)
{
    /// <summary>
    /// The other actions here leave the method and the need for a save to the base; crafting sets
    /// both itself.
    /// </summary>
    public override Method GetMethod() => Method.Post;

    public override bool IsSaveRequired() => true;

    public override Params GetParams() => new() { ["craftId"] = Text(craftId) };

    protected override string GetEventActionRoute() => "craft";
}

/// <summary>With no gems agreed it is paid with the event's tokens, and says so: the first games left it open.</summary>
public sealed class EventSpinRequest(int eventId, int amount, Action<RequestResponse?>? onFinish = null) : EventsRequest(eventId, onFinish)
{
    /// <summary>
    /// WithAgreed wouldn't do, since it drops the name at 0: 10 spins for tokens must go out as
    /// amount 10 and gems 0.
    /// </summary>
    public override Params GetParams() => new() { ["amount"] = Text(amount), ["gems"] = Text(Agreed) };

    protected override string GetEventActionRoute() => "spin";
}

public sealed class EventSpinVideoRequest(int eventId, Action<RequestResponse?>? onFinish = null) : EventsRequest(eventId, onFinish)
{
    protected override string GetEventActionRoute() => "spinVideo";
}

public sealed class FinishMiniGameRequest : EventsRequest
{
    /// <summary>
    /// Kept here as well because Price needs the event id, and the base doesn't share its own.
    /// </summary>
    private readonly int _eventId;
    private readonly bool _forVideo;
    private readonly int _score;

    /// <param name="id">Under which the same round is written down already.</param>
    public FinishMiniGameRequest(int eventId, bool forVideo, int score, Action<RequestResponse?>? onFinish = null, string? id = null)
        : base(eventId, onFinish) => (_eventId, _forVideo, _score, Id) = (eventId, forVideo, score, id ?? Id);

    public override Keeping Keeping => Keeping.Report;

    /// <summary>
    /// Looked up at each read, not fixed when the round ended. An event that is gone, or is no mini
    /// game, gives the default pair of zeros.
    /// </summary>
    internal override (int Item, double Amount) Price => GameManager.Backend.NewEvents.GetEventById(_eventId)?.MiniGame?.PriceOf(_score) ?? default;

    /// <summary>
    /// The choice to watch a video goes out under the name double.
    /// </summary>
    public override Params GetParams() => new() { ["score"] = Text(_score), ["double"] = Text(_forVideo) };

    protected override string GetEventActionRoute() => "reportScore";
}

public sealed class GetCardsVideoRewardRequest(int eventId, Action<RequestResponse?>? onFinish = null) : EventsRequest(eventId, onFinish)
{
    protected override string GetEventActionRoute() => "cardsVideo";
}

public sealed class MinigameRetry(int eventId, Action<RequestResponse?>? onFinish = null) : EventsRequest(eventId, onFinish)
{
    public override Keeping Keeping => Keeping.WhileWaited;

    /// <summary>
    /// Without an agreed price the result is null, not an empty set, so callers have to allow for
    /// null.
    /// </summary>
    public override Params? GetParams() => Agreed > 0 ? WithAgreed([], "price") : null;

    protected override string GetEventActionRoute() => "minigameRetry";
}

/// <summary>
/// CollectWorldItem writes this down first and sends the same object later from a routine. It has
/// no parameters of its own; the header alone says which event is meant.
/// </summary>
public sealed class ReportEventItemCollectionRequest(int eventId, Action<RequestResponse?>? onFinish = null) : EventsRequest(eventId, onFinish)
{
    public override Keeping Keeping => Keeping.Report;

    protected override string GetEventActionRoute() => "collectWorldItem";
}

/// <summary>Sent later, it would sweep away a board that has been opened meanwhile.</summary>
public sealed class ResetCardsBoardRequest(int eventId, Action<RequestResponse?>? onFinish = null) : EventsRequest(eventId, onFinish)
{
    public override Keeping Keeping => Keeping.WhileWaited;

    protected override string GetEventActionRoute() => "resetBoard";
}
