namespace TarvelloLogic;

/// <summary>A game of skill: what a round costs and brings.</summary>
public sealed class EventMinigame(int eventId, EventMinigameConfig? model) : DataObject<EventMinigameConfig>(model)
{
    /// <summary>From here on a retry is worth a question.</summary>
    private const double MuchForARetry = 500;

    private static Currency Gems => GameManager.Pocket.Premium;

    public EventMinigameProgress? Progress => GameManager.Backend.NewEvents.EventsProgress.GetById(eventId)?.MinigameProgress;

    public int PointsLimit => Data?.PointsLimit ?? 0;

    public int AutoplayPrice => Data?.AutoPlayGemsPrice ?? 0;

    public int AverageAutoplayScore => Data?.AverageAutoplayScore ?? 0;

    /// <summary>Of one round. It is asked for at the start and taken with the score.</summary>
    public ServerItem? Price => field ??= Data?.TryPrice is { } price && Item.Create(price.Amount, price.TemplateId) is { } item ? new ServerItem(item) : null;

    /// <summary>What points are paid in, as much as the player has.</summary>
    public ServerItem? Token => Event.GetToken(eventId, Data?.TokenId);

    /// <summary>Rounds of which the server has not heard yet are paid, too.</summary>
    public bool IsAbleToPlay()
    {
        if (Price is not { } price || !price.IsEnough(true))
            return false;
        if (GameManager.Backend.LoggedInUser!.Inventory.GetAmount(price.Id) - GameManager.Backend.OpenCalls.SpokenFor(price.Id) >= price.Amount)
            return true;
        AlertManager.Show("ALERT_ROUNDS_WILL_FOLLOW");
        return false;
    }

    public bool IsAbleToAutoplay() => IsAbleToPlay() && Gems.IsEnoughWithAlert(AutoplayPrice);

    /// <summary>Whether he has what a round costs, and what the autopilot asks besides. Nobody is told.</summary>
    public (bool Round, bool Autoplay) IsAffordable => Price?.IsEnough(false) == true ? (true, Gems.IsEnough(AutoplayPrice)) : default;

    public bool TryAutoplay()
    {
        if (!IsAbleToAutoplay())
            return false;
        Gems.Spend(AutoplayPrice);
        return true;
    }

    /// <summary>Of the next retry. The last price goes on.</summary>
    public double CurrentGemsPrice() =>
        Data is { GemsPrices: { Count: > 0 } prices } ? Math.Truncate(prices[Math.Clamp(Progress?.GemsRetryCount ?? 0, 0, prices.Count - 1)]) : 0;

    /// <summary>Sends the points of a round. Without an answer they are sent again until there is one.</summary>
    /// <param name="onFinish">Runs whatever came of it.</param>
    /// <param name="call">Id under which the round is written down already.</param>
    public async void RegisterGameFinished(int score, bool forVideo, Action? onFinish, string? call = null)
    {
        try
        {
            using (InputBlocker.While())
            {
                var reply = await new FinishMiniGameRequest(eventId, forVideo, score, id: call).AskAsync();
                if (reply is not { Status: ResponseStatus.Ok })
                    AlertManager.Show(reply == null ? "ALERT_SCORE_WILL_FOLLOW" : "ALERT_COULDNT_REPORT_SCORE");
            }
        }
        finally
        {
            onFinish?.Invoke();
        }
    }

    /// <summary>A round that brought nothing costs nothing.</summary>
    internal (int Item, double Amount) PriceOf(int score) => score > 0 && Price is { } price ? (price.Id, price.Amount) : default;

    /// <param name="onFinish">Hears whether the retry is paid.</param>
    public void TryForGems(Action<bool> onFinish)
    {
        var price = CurrentGemsPrice();
        if (!Gems.IsEnoughWithAlert(price))
        {
            onFinish(false);
        }
        else if (price < MuchForARetry)
        {
            Retry(price, onFinish);
        }
        else
        {
            GameMaster.PopupManager.Show(PopAbleType.ConfirmPopup, new ConfirmPopup.SetupConfig(isAgreed =>
            {
                if (isAgreed)
                    Retry(price, onFinish);
                else
                    onFinish(false);
            }, "CONFIRM_EVENT_GAME_RETRY", price));
        }
    }

    public async void Retry(double price, Action<bool> onFinish)
    {
        var isPaid = false;
        try
        {
            using (InputBlocker.While())
                isPaid = await new MinigameRetry(eventId) { Agreed = price }.AskAsync() is { Status: ResponseStatus.Ok };
            if (isPaid)
                Gems.Spend(price);
            else
                AlertManager.Show("EVENT_PROBLEM_OCCURED_SCREEN");
        }
        finally
        {
            onFinish(isPaid);
        }
    }
}
