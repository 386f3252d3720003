/*
 * Gives access to the server's record of what the player has done in events. EventsProgress turns
 * the record into one EventProgress for each event and finds them by event id; each of those makes
 * its smaller records for spins, cards, crafts, mini game and shop when they are first read. A
 * refresh drops the list, so code should ask GetById again instead of holding on to an
 * EventProgress. Missing data reads as 0, false, null or an empty list, with IsDiscovered as the
 * exception.
 */
namespace TarvelLogic;

/// <summary>What the player has reached in the events. The server counts; each of its answers may bring all of it anew.</summary>
public sealed class EventsProgress(EventsProgressModel? model, bool dontWarnAboutMissingData)
    : DataObject<EventsProgressModel>(model, dontWarnAboutMissingData)
{
    /// <summary>
    /// Null means not built since the last refresh.
    /// </summary>
    private List<EventProgress>? _progresses;

    public List<EventProgress> Progresses => _progresses ??= [.. (Data?.Progress ?? []).Values.Select(static model => new EventProgress(model))];

    /// <summary>
    /// Null both before there is a record at all and for an event that the record doesn't mention.
    /// </summary>
    public EventProgress? GetById(int eventId) => Data == null ? null : Progresses.Find(progress => progress.EventId == eventId);

    protected override void OnDataRefreshed()
    {
        // Must come before the invoke: a listener may read Progresses at once and would otherwise
        // get the old list.
        _progresses = null;
        EventManager.OnEventsProgressesRefreshed.Invoke();
    }
}

/// <summary>The same for one event. What it doesn't have counts nothing.</summary>
public sealed class EventProgress(EventProgressModel? model) : DataObject<EventProgressModel>(model, true)
{
    public int EventId => Data?.EventId ?? 0;

    public EventQuestRequirementModel? QuestsProgress => Data?.QuestsProgress;

    /// <summary>
    /// A missing list is created and stored in the record, so what a caller adds to it stays there.
    /// Without a record each read gives a new empty list, and additions are lost.
    /// </summary>
    public List<int> ClaimedQuests => Data == null ? [] : Data.ClaimedQuests ??= [];

    /// <summary>
    /// The wrapper is made even when its part of the record is null, so callers needn't check for
    /// null here; the values inside fall back instead.
    /// </summary>
    public EventSpinProgress EventSpinProgress => field ??= new EventSpinProgress(Data?.EventSpinProgress);

    public EventCardsProgress EventCardsProgress => field ??= new EventCardsProgress(Data?.CardsProgressModel);

    public EventCraftProgress CraftProgress => field ??= new EventCraftProgress(Data?.CraftProgress);

    public EventMinigameProgress MinigameProgress => field ??= new EventMinigameProgress(Data?.MiniGameProgress);

    public ShopProgress ShopProgress => field ??= new ShopProgress(Data?.EventShopProgress);
}

public sealed class EventSpinProgress(EventSpinProgressModel? model) : DataObject<EventSpinProgressModel>(model, true)
{
    /// <summary>Without a record there are no spins for gems.</summary>
    public bool IsThere => Data != null;

    public int GemsBuyCount => Data?.GemsBuyCount ?? 0;

    public double LastVideoTs => Data?.LastVideoTs ?? 0;
}

public sealed class EventCardsProgress(EventCardsProgressModel? model) : DataObject<EventCardsProgressModel>(model, true)
{
    public int GemsBuyCount => Data?.GemsBuyCount ?? 0;

    public double LastVideoTs => Data?.LastVideoTs ?? 0;

    public List<EventCardProgressModel>? Board => Data?.Board;

    /// <summary>
    /// The size must match the remote setting exactly: with a setting of 12, a board of 11 cards
    /// isn't prepared and GetRevealedCardsAmount gives 0 for it.
    /// </summary>
    public bool IsBoardPrepared => Board is { } board && board.Count == GameMaster.Firebase.Config.GetLongValue(FirebaseRemoteDefaultConfig.BOARD_CARDS_AMOUNT);

    public bool IsAnythingRevealed => Board?.Exists(static card => card.IsDiscovered) == true;

    public bool AreAllCardsDiscovered() => Board?.TrueForAll(static card => card.IsDiscovered) == true;

    public int GetRevealedCardsAmount() => IsBoardPrepared ? Board!.Count(static card => card.IsDiscovered) : 0;

    public bool IsDiscovered(int cardId)
    {
        // An unknown card, or no board at all, is logged and counts as discovered, not as hidden.
        if (Board?.Find(card => card.CardId == cardId) is { } found)
            return found.IsDiscovered;
        Log.Error($"Didn't find card with id: {cardId}");
        return true;
    }
}

public sealed class EventCraftProgress(EventCraftProgressModel? model) : DataObject<EventCraftProgressModel>(model, true)
{
    /// <summary>
    /// 0 without a record, and also for an id that was never counted.
    /// </summary>
    public int GetCraftedAmount(int id) => Data?.CraftAmounts.GetValueOrDefault(id) ?? 0;
}

public sealed class EventMinigameProgress(EventMinigameProgressModel? model) : DataObject<EventMinigameProgressModel>(model, true)
{
    public int GemsRetryCount => Data?.GemsRetryCount ?? 0;
}

public sealed class ShopProgress(ShopProgressModel? model) : DataObject<ShopProgressModel>(model, true)
{
    public int GetBuyCount(int id) => Data?.ShopSlotToBuyCount.GetValueOrDefault(id) ?? 0;
}
