using Tarvello;

namespace TarvelLogic;

/// <summary>
/// A wheel with prizes: what a spin costs and brings. What the server has drawn belongs to the player from the moment of the answer, also
/// when the game is started anew before he sees it; screens only show it.
/// </summary>
public sealed class SpinEvent(int eventId, SpinEventBackendConfig? model) : DataObject<SpinEventBackendConfig>(model)
{
    private const int SpinsAtOnce = 10;

    public EventProgress? Progress => GameManager.Backend.NewEvents.EventsProgress.GetById(eventId);

    /// <summary>As they lie on the wheel. None stands for an item that does not exist.</summary>
    public List<Item?> Rewards => field ??= [.. Data.Items.Select(static prize => Item.Create(prize.Amount, prize.TemplateId))];

    public Item? VideoReward => field ??= Data.VideoReward is { } reward ? Item.Create(reward.Amount, reward.TemplateId) : null;

    public ServerItem? Token => Event.GetToken(eventId, Data.Token?.TemplateId);

    public ServerItem? TryPrice => PriceOf(1);

    public ServerItem? TryPriceX10 => PriceOf(SpinsAtOnce);

    /// <summary>The last price goes on.</summary>
    public double CurrentGemsPrice => Data.GemPrices[Math.Clamp(Progress?.EventSpinProgress.GemsBuyCount ?? 0, 0, Data.GemPrices.Count - 1)];

    /// <summary>Seconds until the next video.</summary>
    public int VideoCooldown => Timer.GetRestLeft(Progress?.EventSpinProgress.LastVideoTs ?? 0, Data.SecondsBeforeVideo, true);

    public int GetVideoCooldown() => VideoCooldown;

    /// <summary>Of a place on the wheel, to find the best of several.</summary>
    internal double WorthOf(int place) => Data.Worths.ElementAtOrDefault(place);

    public bool IsAvaiableForGems(bool notifyAlert)
    {
        if (Progress?.EventSpinProgress is { IsThere: true } progress && progress.GemsBuyCount < Data.GemPrices.Count)
            return true;
        if (notifyAlert)
            AlertManager.Show("EVENT_ACTIONS_FOR_GEM_LIMIT");
        return false;
    }

    public bool CanBeSpinnedForGems(bool notifyAlert) => IsAvaiableForGems(notifyAlert)
        && (notifyAlert ? GameManager.Pocket.Premium.IsEnoughWithAlert(CurrentGemsPrice) : GameManager.Pocket.Premium.IsEnough(CurrentGemsPrice));

    /// <param name="onFinish">Hears whether it succeeded, and the prizes' places on the wheel, one for each spin.</param>
    public async void SpinWheel(Action<bool, List<int>?> onFinish, bool isForGems, bool is10x)
    {
        if (!GameManager.Backend.IsLoggedIn)
        {
            AlertManager.Show("WE_CANT_CONNECT_TO_SERVER_NOT_LOGGED_IN");
            onFinish(false, null);
            return;
        }

        var price = is10x ? TryPriceX10 : TryPrice;
        if (price == null || (!isForGems && !price.IsEnough(false)))
        {
            onFinish(false, null);
            return;
        }

        var reply = await (isForGems
            ? new EventSpinRequest(eventId, (int)price.Amount) { Agreed = CurrentGemsPrice }
            : new EventSpinRequest(eventId, (int)price.Amount) { Price = (price.Id, price.Amount) }).AskAsync();
        EventManager.OnEventsProgressesRefreshed.Invoke();
        if (reply is { Status: ResponseStatus.Ok } && reply.GetData<SpinEventResult>() is { } result)
        {
            onFinish(true, result.ResultIndexes);
            return;
        }

        onFinish(false, null);
    }

    /// <summary>Tells of a prize that no screen has shown.</summary>
    public void ReciveRandomizedItem(int index)
    {
        if (Rewards.ElementAtOrDefault(index) is { } item)
            EventManager.OnItemClaimed.Invoke(item, item.Amount);
    }

    public async void GetVideoReward(bool isVideoWatched)
    {
        if (!isVideoWatched)
            return;
        using (InputBlocker.While())
        {
            if (await new EventSpinVideoRequest(eventId).AskAsync() is not { Status: ResponseStatus.Ok })
                Log.Warning($" video reward of event Id : {eventId} request failed");
        }

        EventManager.OnEventsProgressesRefreshed.Invoke();
    }

    /// <summary>Pays for a spin and claims what it has brought.</summary>
    internal static void Book(RequestResponse reply, OpenCall call)
    {
        if (reply.GetData<SpinEventResult>() is not { } result)
            return;
        GameManager.Pocket.Premium.Spend(result.GemsPrice);
        var prizes = call.Event?.Spin?.Rewards ?? [];
        foreach (var place in result.ResultIndexes)
        {
            if (prizes.ElementAtOrDefault(place) is { } prize)
                Reward.ClaimItem(prize, 1, true);
        }
    }

    private ServerItem? PriceOf(int spins) =>
        Data.Price is { } price ? GameManager.Backend.LoggedInUser?.Inventory.GetItem(price.TemplateId, price.Amount * spins) : null;
}
