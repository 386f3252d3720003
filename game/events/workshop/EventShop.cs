namespace TarvelLogic;

/// <summary>A stall that takes the event's own money.</summary>
public sealed class EventShop(int eventId, EventShopBackendConfig? model) : DataObject<EventShopBackendConfig>(model)
{
    public List<EventShopOffer> ShopOffers => field ??= (Data?.Offers ?? []).ConvertAll(offer => new EventShopOffer(eventId, offer));

    public ServerItem? Token => Event.GetToken(eventId, Data?.TokenId);
}
