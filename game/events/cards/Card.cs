namespace Tarvello;

/// <summary>One of the possible cards of a board, and what lies under it.</summary>
public sealed class Card(int eventId, EventCardBackendConfig? model) : DataObject<EventCardBackendConfig>(model)
{
    public int Id => Data.Id;

    public ItemAmountModel? Item => Data.Item;

    public Event? Event => GameManager.Backend.NewEvents.GetEventById(eventId);

    public CardGame? Cards => Event?.CardGame;

    public bool IsDiscovered => Event?.Progress?.EventCardsProgress.IsDiscovered(Id) == true;

    public int ReveleadCardsAmount => Cards?.ReveleadCardsAmount ?? 0;

    public List<int>? Prices => Cards?.Prices;

    /// <summary>Each card costs what the next one costs.</summary>
    public int CurrentPrice => Cards?.CurrentPrice ?? 0;

    public ServerItem? ActionItem => Cards?.ActionItem;

    public Item? CreateItem() => Item is { } item ? TarvelLogic.Item.Create(item.Amount, item.TemplateId) : null;

    /// <summary>Turns it over.</summary>
    /// <param name="onFinish">Hears whether it lies face up now. In an event that is over nobody is called.</param>
    public async void Choose(Action<bool> onFinish)
    {
        if (Event?.IsActiveOrTold() != true || Cards is not { } game)
            return;
        if (IsDiscovered)
        {
            Log.Warning("Card is already discovered");
            onFinish(false);
            return;
        }

        if (game.ActionItem is not { } price)
        {
            Log.Error($"Can't get action item for card game in event {eventId}");
            onFinish(false);
            return;
        }

        if (!price.IsEnough(true))
        {
            onFinish(false);
            return;
        }

        game.ShuffleAfterLastCardRecived = game.ReveleadCardsAmount == GameMaster.Firebase.Config.GetLongValue(FirebaseRemoteDefaultConfig.BOARD_CARDS_AMOUNT) - 1;
        var isTurned = await new CardEventOpenCardRequest(Id, eventId) { Agreed = price.Amount, Price = (price.Id, price.Amount) }.AskAsync() is { Status: ResponseStatus.Ok };
        game.ShuffleAfterLastCardRecived &= isTurned;
        if (!isTurned)
            AlertManager.Show("ALERT_COULDNT_REVEAL_CARD");
        onFinish(isTurned);
    }
}
