namespace TarvelLogic;

/// <summary>An offer of an event's stall. The server counts how often the player took it.</summary>
public sealed class EventShopOffer(int eventId, ShopOfferModel? model) : ShopOffer(model)
{
    public Event? Event => GameManager.Backend.NewEvents.GetEventById(eventId);

    public override int BoughtCount => Event?.Progress?.ShopProgress.GetBuyCount(OfferId) ?? 0;

    public override async void Buy(Action? onFinish)
    {
        if (Event?.IsActiveOrTold() == false)
        {
            onFinish?.Invoke();
            return;
        }

        if (!IsAbleToBuy(onFinish, true))
            return;

        RequestResponse? reply;
        using (InputBlocker.While())
            reply = await new BuyEventShopOfferRequest(eventId, OfferId) { Price = PriceItem is { IsServerItem: true } price ? (price.Id, price.Amount) : default }.AskAsync();
        onFinish?.Invoke();
        if (reply is not { Status: ResponseStatus.Ok })
            AlertManager.Show("ALERT_COULDNT_BUY_EVENT_SHOP_OFFER");
    }

    /// <summary>
    /// A price that lies on this device goes with the answer, also when the game was started anew before it came. The event's own money
    /// the server takes.
    /// </summary>
    internal static void TakePurchase(RequestResponse answer, OpenCall call)
    {
        if (int.TryParse(call.EventId, out var eventId) && GameManager.Backend.NewEvents.GetEventById(eventId)?.Shop?.ShopOffers.Find(offer => offer.OfferId == call.Whole("offerId"))
            is { PriceItem: { IsServerItem: false } price })
            GuildParty.Pay(price.Id, price.Amount);
    }
}
