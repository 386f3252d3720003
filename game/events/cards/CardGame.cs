namespace Tarvello;

/// <summary>
/// A board of cards that lie face down. The server knows which are turned; what lies under one belongs to the player from the moment of
/// the answer, whatever becomes of the screen.
/// </summary>
public sealed class CardGame(int eventId, EventCardsBackendConfig? model) : DataObject<EventCardsBackendConfig>(model)
{
    private readonly Dictionary<int, Card> _cards = [];

    /// <summary>The card that is being turned is the last one: then a new board is dealt. The screen takes note and clears it.</summary>
    public bool ShuffleAfterLastCardRecived { get; set; }

    public EventProgress? Progress => GameManager.Backend.NewEvents.EventsProgress.GetById(eventId);

    public bool IsBoardPrepared => Progress?.EventCardsProgress.IsBoardPrepared == true;

    public bool AreAllCardsDiscovered => Progress?.EventCardsProgress.AreAllCardsDiscovered() == true;

    public bool IsAnythingRevelead => Progress?.EventCardsProgress.IsAnythingRevealed == true;

    public int ReveleadCardsAmount => Progress?.EventCardsProgress.GetRevealedCardsAmount() ?? 0;

    public ServerItem? Token => Event.GetToken(eventId, Data?.TokenId);

    /// <summary>Of the first, second, ... card.</summary>
    public List<int>? Prices => Data?.OpenCardPrices;

    /// <summary>Of the next card, in action items.</summary>
    public int CurrentPrice
    {
        get
        {
            if (Prices is { Count: > 0 } prices)
                return prices[Math.Min(ReveleadCardsAmount, prices.Count - 1)];
            Log.Error("Prices are null");
            return 0;
        }
    }

    public ServerItem? ActionItem => Data?.ActionItem is { } item ? GetServerItem(item.TemplateId, CurrentPrice) : null;

    public ServerItem? ResetItem => Data?.ResetBoardPrice is { } price ? GetServerItem(price.TemplateId, price.Amount) : null;

    public double GetResetPrice => Data?.ResetBoardPrice?.Amount ?? 0;

    public Item? VideoReward => field ??= Data?.VideoReward is { } reward ? Item.Create(reward.Amount, reward.TemplateId) : null;

    /// <summary>Seconds until the next video.</summary>
    public int VideoCooldown => Timer.GetRestLeft(Progress?.EventCardsProgress.LastVideoTs ?? 0, Data?.VideoCooldown ?? 0, true);

    public static ServerItem? GetServerItem(int id, double? amount = null) => GameManager.Backend.LoggedInUser?.Inventory.GetItem(id, amount);

    public int GetVideoCooldown() => VideoCooldown;

    public int GetDiscoveredCardsNumber() => ReveleadCardsAmount;

    public bool IsEnoughForCardReveal() => ActionItem?.IsEnough(false) == true;

    /// <summary>Tells the player when he lacks something.</summary>
    public bool IsEnoughItemsForReset() => ResetItem?.IsEnough(true) == true;

    /// <summary>Where there is no board yet, or nothing is left on it, a new one is free.</summary>
    public bool IsAbleToReset() => !IsBoardPrepared || (IsAnythingRevelead && (AreAllCardsDiscovered || IsEnoughItemsForReset()));

    /// <summary>The cards as they lie.</summary>
    public List<Card?>? GetBoard()
    {
        if (IsBoardPrepared)
            return Progress!.EventCardsProgress.Board!.ConvertAll(entry => GetCardById(entry.CardId));
        Log.Error("Can't return board, it's not prepared.");
        return null;
    }

    public Card? GetCardByIndex(int position)
    {
        if (Progress?.EventCardsProgress.Board is { } board)
            return board.ElementAtOrDefault(position) is { } entry ? GetCardById(entry.CardId) : null;
        Log.Error("Event Progress is null");
        return null;
    }

    public Card? GetCardById(int id)
    {
        if (_cards.TryGetValue(id, out var known))
            return known;
        return Data.PossibleCards.FindLast(card => card.Id == id) is { } possible ? _cards[id] = new Card(eventId, possible) : null;
    }

    /// <summary>Deals anew. That costs something, unless there is no board yet.</summary>
    /// <param name="onFinish">Hears whether there is a new board.</param>
    public async void ResetBoard(Action<bool> onFinish)
    {
        if (!GameManager.Backend.IsLoggedIn)
        {
            AlertManager.Show("WE_CANT_CONNECT_TO_SERVER_NOT_LOGGED_IN");
            onFinish(false);
            return;
        }

        if (IsBoardPrepared && !IsAnythingRevelead)
        {
            AlertManager.Show("ALERT_NOTHING_WAS_REVEALED_CARDBOARD");
            onFinish(false);
            return;
        }

        if (!IsAbleToReset())
        {
            onFinish(false);
            return;
        }

        RequestResponse? reply;
        using (InputBlocker.While())
            reply = await new ResetCardsBoardRequest(eventId).AskAsync();
        var isDealt = reply is { Status: ResponseStatus.Ok };
        if (!isDealt)
            AlertManager.Show("ALERT_COULDNT_REFRESH_CARD");
        onFinish(isDealt);
    }

    public async void SendGetRewardVideoRequest(bool isWatched)
    {
        if (!isWatched)
            return;
        using (InputBlocker.While())
        {
            if (await new GetCardsVideoRewardRequest(eventId).AskAsync() is not { Status: ResponseStatus.Ok })
                Log.Warning("Card Event video respose failed");
        }

        EventManager.OnEventsProgressesRefreshed.Invoke();
    }

    /// <summary>Claims what lay under a card.</summary>
    internal static void Book(RequestResponse reply, OpenCall call)
    {
        if (call.Event?.CardGame?.GetCardById(call.Whole("cardId"))?.CreateItem() is { } found)
            Reward.ClaimItem(found, 1, true);
    }
}
